#pragma once

#include <cstddef>
#include <iterator>
#include <stdexcept>
#include <type_traits>
#include <vector>

namespace Common {

// Steps through the elements of a container. Changing the container ends the walk with an error at its next step.
//
// Content offers Version, First(), Next(position) and At(position); positions end with EndOfWalk.
inline constexpr std::size_t EndOfWalk = -1;

template <class Content> class Walk {
public:
    using iterator_category = std::forward_iterator_tag;
    using reference = decltype(std::declval<const Content&>().At(0));
    using value_type = std::remove_cvref_t<reference>;
    using difference_type = std::ptrdiff_t;
    using pointer = std::add_pointer_t<reference>;

    Walk() = default;
    explicit Walk(const Content& content) : _content(&content), _position(content.First()), _version(content.Version) {}

    reference operator*() const { return _content->At(_position); }
    pointer operator->() const { return &_content->At(_position); }

    Walk& operator++() {
        if (_content->Version != _version) throw std::logic_error("A collection was changed while it was enumerated");
        _position = _content->Next(_position);
        return *this;
    }
    Walk operator++(int) {
        auto before = *this;
        ++*this;
        return before;
    }

    bool operator==(const Walk& other) const { return _position == other._position; }

private:
    const Content* _content = nullptr;
    std::size_t _position = EndOfWalk;
    unsigned _version = 0;
};

// A list that can be walked. Whoever changes the items raises the version.
template <class Item> struct WalkedList {
    std::vector<Item> Items;
    unsigned Version = 0;

    std::size_t First() const { return Next(EndOfWalk); }
    std::size_t Next(std::size_t position) const { return position + 1 < Items.size() ? position + 1 : EndOfWalk; }
    const Item& At(std::size_t position) const { return Items[position]; }
};

} // namespace Common
