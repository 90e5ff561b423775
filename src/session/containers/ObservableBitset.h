#pragma once

#include "session/coding/SessionDataReader.h"
#include "session/coding/SessionDataWriter.h"
#include "session/containers/IDataChangedCallback.h"

#include <iterator>

namespace Session {

// Session numbers that come in long runs, such as the ids of all discovered stars. A handle like the other containers.
//
// It keeps only where membership changes: {3, 4, 9} is 3 5 9 10. The last boundary always ends a run, so an odd count
// says that the first run begins at 0: {0, 1} is 2.
class ObservableBitset {
public:
    class const_iterator;
    using iterator = const_iterator;
    using value_type = std::uint32_t;

    explicit ObservableBitset(IDataChangedCallback* owner = nullptr);
    ObservableBitset(SessionDataReader& reader, EncodingType encoding, IDataChangedCallback* owner);
    void Serialize(SessionDataWriter& writer, EncodingType encoding) const;

    bool Get(std::uint32_t key) const;
    int LastIndex() const; // -1 when empty
    int GroupCount() const { return static_cast<int>(_boundaries->size()); }
    std::string ToString() const; // the lengths of gaps and runs

    const_iterator begin() const;
    const_iterator end() const;

    // These say whether they changed anything. The largest 32-bit number cannot be a member.
    bool Add(std::uint32_t key) { return Set(key, true); }
    bool Remove(std::uint32_t key) { return Set(key, false); }
    bool Set(std::uint32_t key, bool value);

    void Clear();
    void Assign(const ObservableBitset& other);

    bool Equals(const ObservableBitset& other) const { return *_boundaries == *other._boundaries; }
    bool operator==(const ObservableBitset& other) const { return Equals(other); }

private:
    using Boundaries = std::vector<std::uint32_t>;
    void Toggle(std::uint32_t boundary);

    DataOwner _owner;
    std::shared_ptr<Boundaries> _boundaries = std::make_shared<Boundaries>();
};

class ObservableBitset::const_iterator {
public:
    using iterator_category = std::forward_iterator_tag;
    using value_type = std::uint32_t;
    using reference = std::uint32_t;
    using difference_type = std::ptrdiff_t;
    using pointer = void;

    const_iterator() = default;
    explicit const_iterator(const Boundaries& boundaries);

    std::uint32_t operator*() const { return _key; }
    const_iterator& operator++();
    const_iterator operator++(int) {
        auto before = *this;
        ++*this;
        return before;
    }
    bool operator==(const const_iterator& other) const { return _key == other._key; }

private:
    static constexpr std::uint32_t End = -1;

    const Boundaries* _boundaries = nullptr;
    std::size_t _runEnd = 0; // the boundary that ends the current run
    std::uint32_t _key = End;
};

} // namespace Session
