#pragma once

#include "database/Content.h"
#include "database/schema/Field.h"
#include "database/schema/Reader.h"

// How fields become values of their members' types. Only the files that make records include this.
namespace GameDatabase {

// What a reference that leads nowhere becomes.
template <class T> const T* Absent() {
    return nullptr;
}
template <> const Faction* Absent<Faction>();
template <> const ComponentMod* Absent<ComponentMod>();

// A nested record that the file leaves out.
template <class T> const T& Default() {
    static const T record = [] {
        Reader reader(nullptr, nullptr);
        return T();
    }();
    return record;
}

namespace Detail {

inline Content* CurrentContent() {
    auto* reader = Reader::Current();
    return reader ? reader->Content() : nullptr;
}

template <class T> const T* Resolve(int id) {
    auto* content = CurrentContent();
    const T* record = content ? content->Get<T>(id) : nullptr;
    return record ? record : Absent<T>();
}

inline int ReadId(const char* key) {
    auto* reader = Reader::Current();
    return reader ? reader->ReadId(key) : 0;
}

// By the type of the member. Any other type is a nested record.
template <class T> struct Conversion {
    static T Read(const Json* object) {
        if (!object) return Default<T>();
        Reader reader(object, CurrentContent());
        return T();
    }
    static T Read(const char* key) {
        auto* reader = Reader::Current();
        return Read(reader ? reader->Find(key) : nullptr);
    }
};

template <class T> struct Conversion<const T*> {
    static const T* Read(const char* key) { return Resolve<T>(ReadId(key)); }
};

template <class T> struct Conversion<List<T>> {
    static List<T> Read(const char* key) {
        std::vector<T> items;
        if (auto* reader = Reader::Current()) {
            const auto elements = reader->FindList(key);
            items.reserve(elements.size());
            for (const auto* element : elements) items.push_back(Conversion<T>::Read(element));
        }
        return List<T>(std::move(items));
    }
};

template <class T> struct Conversion<List<const T*>> {
    static List<const T*> Read(const char* key) {
        std::vector<const T*> items;
        if (auto* content = CurrentContent())
            for (const int id : Reader::Current()->ReadIds(key)) {
                const auto* absent = Absent<T>();
                const auto* record = absent ? content->Get<T>(id) : content->Demand<T>(id);
                items.push_back(record ? record : absent);
            }
        return List<const T*>(std::move(items));
    }
};

template <class T> struct Conversion<Set<T>> {
    static Set<T> Read(const char* key) {
        std::vector<T> items;
        if (auto* reader = Reader::Current())
            for (const int number : reader->ReadIds(key)) items.push_back(static_cast<T>(number));
        return Set<T>(std::move(items));
    }
};

template <class T> struct Conversion<std::shared_ptr<const T>> {
    static std::shared_ptr<const T> Read(const char* key) {
        auto* outer = Reader::Current();
        const auto* object = outer ? outer->Find(key) : nullptr;
        if (!object) return {std::shared_ptr<const T>(), &Default<T>()};
        Reader reader(object, outer->Content());
        return std::make_shared<const T>();
    }
};

} // namespace Detail

template <class T>
requires(!std::is_enum_v<T> && !std::is_arithmetic_v<T>) Field::operator T() const {
    return Detail::Conversion<T>::Read(_key);
}

template <class T> Required::operator const T*() const {
    const int id = Detail::ReadId(_key);
    const auto* record = Detail::Resolve<T>(id);
    if (!record && Detail::CurrentContent())
        Fail((Reader::Current()->ReadsForm ? "MutableObjectTemplate." : "ObjectTemplate.") + std::string(_name) +
             " cannot be null - " + std::to_string(id));
    return record;
}

template <class... Forms> Choice::operator OneOf<Forms...>() const {
    struct Maker {
        int Type;
        const void* (*Make)();
        void (*Delete)(const void*);
    };
    static constexpr Maker makers[] = {{static_cast<int>(Forms::Type), []() -> const void* { return new Forms(); },
                                        [](const void* form) { delete static_cast<const Forms*>(form); }}...};

    const int type = Detail::ReadId(_key);
    if (auto* reader = Reader::Current()) reader->ReadsForm = true;
    for (const auto& maker : makers)
        if (maker.Type == type)
            return {std::shared_ptr<const void>(maker.Make(), maker.Delete), static_cast<int>(&maker - makers)};
    Fail(std::string(_family) + ": Invalid content type - " + std::to_string(type));
}

template <class T, ItemType type> Item<T, type>::Item() : Id(Detail::ReadId("Id")) {
    if (auto* content = Detail::CurrentContent()) content->Add(Id.Value, static_cast<T*>(this));
}

template <class T> std::shared_ptr<void> Make() {
    return {static_cast<void*>(new T()), [](void* record) { delete static_cast<T*>(record); }};
}

} // namespace GameDatabase
