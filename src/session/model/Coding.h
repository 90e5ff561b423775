#pragma once

#include "session/coding/SessionDataReader.h"
#include "session/coding/SessionDataWriter.h"
#include "session/containers/ObservableBitset.h"
#include "session/containers/ObservableInventory.h"
#include "session/containers/ObservableList.h"
#include "session/containers/ObservableSet.h"
#include "session/model/FieldList.h"
#include "session/model/Section.h"

#include <concepts>

// How the model becomes the bytes of a saved game, and is made from them.
namespace Session::Model {

class Writer {
public:
    explicit Writer(SessionDataWriter& target) : _target(target) {}

    // Small numbers take few bits, whatever their type. Texts and fractions are plain in any case.
    void Write(bool value) { _target.WriteBool(value, Gamma); }
    void Write(std::signed_integral auto value) { _target.WriteLong(value, Gamma); }
    void Write(std::unsigned_integral auto value) { _target.WriteUlong(value, Gamma); }
    void Write(float value) { _target.WriteFloat(value); }
    void Write(const std::string& value) { _target.WriteString(value); }
    template <class T> void Write(const Value<T>& value) { Write(static_cast<T>(value)); }

    template <class T> void Write(const std::vector<T>& list) { WriteAll(list, list.size()); }
    template <class T> void Write(const ObservableList<T>& list) { WriteAll(list, list.Count()); }
    template <class T> void Write(const ObservableSet<T>& set) { WriteAll(set, set.Count()); }
    template <class K, class T> void Write(const ObservableMap<K, T>& map) { WriteAll(map, map.Count()); }
    template <class T> void Write(const ObservableInventory<T>& items) { WriteAll(items, items.Count()); }
    void Write(const ObservableBitset& bitset) { bitset.Serialize(_target, Gamma); }

    template <HasFields T> void Write(const T& record) {
        T::Fields::ForEach(record, [this](const auto& field) { this->Write(field); });
    }

private:
    static constexpr auto Gamma = EncodingType::EliasGamma;

    template <class Items> void WriteAll(const Items& items, std::size_t count) {
        Write(static_cast<std::int32_t>(count));
        for (const auto& item : items) Write(item);
    }
    template <class K, class T> void Write(const std::pair<const K, T>& entry) {
        Write(entry.first);
        Write(entry.second);
    }

    SessionDataWriter& _target;
};

// Fills a new model. The data may be damaged, so nothing is taken for granted, least of all a count.
class Reader {
public:
    // Containers inside others report to `owner`.
    Reader(SessionDataReader& source, IDataChangedCallback* owner) : _source(source), _owner(owner) {}

    void Read(bool& value) { value = _source.ReadBool(Gamma); }
    template <std::signed_integral T> void Read(T& value) { value = static_cast<T>(_source.ReadLong(Gamma)); }
    template <std::unsigned_integral T> void Read(T& value) { value = static_cast<T>(_source.ReadUlong(Gamma)); }
    void Read(float& value) { value = _source.ReadFloat(); }
    void Read(std::string& value) { value = _source.ReadString(); }
    template <class T> void Read(Value<T>& value) { value = Read<T>(); }

    template <class T> void Read(std::vector<T>& list) {
        for (auto count = ReadListCount(); count > 0; --count) list.push_back(Read<T>());
    }
    template <class T> void Read(ObservableList<T>& list) {
        for (auto count = ReadListCount(); count > 0; --count) list.Add(Read<T>());
    }
    template <class T> void Read(ObservableSet<T>& set) {
        for (auto count = Read<std::int32_t>(); count > 0; --count) set.Add(Read<T>());
    }
    template <class K, class T> void Read(ObservableMap<K, T>& map) { ReadEntries<K, T>(map); }
    template <class T> void Read(ObservableInventory<T>& items) { ReadEntries<T, std::int32_t>(items); }
    void Read(ObservableBitset& bitset) { bitset = ObservableBitset(_source, Gamma, _owner); }

    // Earlier versions of a record end sooner.
    template <HasFields T> void Read(T& record, std::size_t fieldCount = T::Fields::Count) {
        T::Fields::ForEach(record, [&](auto& field) {
            if (fieldCount > 0) --fieldCount, Read(field);
        });
    }
    template <class... Values> void ReadAll(Values&... values) { (Read(values), ...); }

private:
    static constexpr auto Gamma = EncodingType::EliasGamma;

    template <class T> T Read() {
        if constexpr (requires(T container) { container.Clear(); }) {
            T value(_owner);
            Read(value);
            return value;
        } else {
            T value{};
            Read(value);
            return value;
        }
    }
    std::int32_t ReadListCount() {
        const auto count = Read<std::int32_t>();
        if (count < 0) throw std::out_of_range("A list of negative length");
        return count;
    }
    template <class K, class T, class Entries> void ReadEntries(Entries& entries) {
        for (auto count = Read<std::int32_t>(); count > 0; --count) {
            const auto key = Read<K>();
            entries.Add(key, Read<T>());
        }
    }

    SessionDataReader& _source;
    IDataChangedCallback* _owner;
};

} // namespace Session::Model
