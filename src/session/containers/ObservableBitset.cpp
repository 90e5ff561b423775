#include "session/containers/ObservableBitset.h"

#include <algorithm>

namespace Session {

ObservableBitset::ObservableBitset(IDataChangedCallback* owner) : _owner(owner) {}

ObservableBitset::ObservableBitset(SessionDataReader& reader, EncodingType encoding, IDataChangedCallback* owner)
    : _owner(owner) {
    const auto count = reader.ReadInt(encoding);
    if (count < 0) throw std::out_of_range("A bitset of negative length");
    std::uint64_t boundary = 0;
    for (int i = 0; i < count; ++i) {
        boundary += std::uint64_t(reader.ReadUint(encoding)) + 1;
        if (boundary > UINT32_MAX) throw std::out_of_range("A bitset reaches beyond 32 bits");
        _boundaries->push_back(static_cast<std::uint32_t>(boundary));
    }
}

void ObservableBitset::Serialize(SessionDataWriter& writer, EncodingType encoding) const {
    writer.WriteInt(GroupCount(), encoding);
    std::uint32_t previous = 0;
    for (const auto boundary : *_boundaries) {
        writer.WriteUint(boundary - previous - 1, encoding);
        previous = boundary;
    }
}

bool ObservableBitset::Get(std::uint32_t key) const {
    const auto ahead = _boundaries->end() - std::upper_bound(_boundaries->begin(), _boundaries->end(), key);
    return ahead % 2 == 1;
}

int ObservableBitset::LastIndex() const {
    return _boundaries->empty() ? -1 : static_cast<int>(_boundaries->back() - 1);
}

std::string ObservableBitset::ToString() const {
    std::string text;
    std::uint32_t previous = 0;
    for (const auto boundary : *_boundaries) {
        text += std::to_string(boundary - previous) + ".";
        previous = boundary;
    }
    return text;
}

ObservableBitset::const_iterator ObservableBitset::begin() const {
    return const_iterator(*_boundaries);
}

ObservableBitset::const_iterator ObservableBitset::end() const {
    return {};
}

bool ObservableBitset::Set(std::uint32_t key, bool value) {
    if (Get(key) == value) return false;
    if (key == UINT32_MAX) throw std::out_of_range("A bitset cannot hold the largest number");
    // Flipping one member moves, splits, joins or adds runs; in terms of boundaries it is always the same.
    Toggle(key);
    Toggle(key + 1);
    _owner.Notify();
    return true;
}

void ObservableBitset::Toggle(std::uint32_t boundary) {
    if (boundary == 0) return; // not stored: the parity of the count tells it
    const auto place = std::lower_bound(_boundaries->begin(), _boundaries->end(), boundary);
    if (place != _boundaries->end() && *place == boundary) {
        _boundaries->erase(place);
    } else {
        _boundaries->insert(place, boundary);
    }
}

void ObservableBitset::Clear() {
    _boundaries->clear();
    _owner.Notify();
}

void ObservableBitset::Assign(const ObservableBitset& other) {
    *_boundaries = *other._boundaries;
    _owner.Notify();
}

ObservableBitset::const_iterator::const_iterator(const Boundaries& boundaries) : _boundaries(&boundaries) {
    if (boundaries.empty()) return;
    const bool fromZero = boundaries.size() % 2 == 1;
    _key = fromZero ? 0 : boundaries[0];
    _runEnd = fromZero ? 0 : 1;
}

ObservableBitset::const_iterator& ObservableBitset::const_iterator::operator++() {
    ++_key;
    if (_runEnd >= _boundaries->size()) {
        _key = End;
    } else if (_key >= (*_boundaries)[_runEnd]) {
        const auto next = _runEnd + 1;
        _key = next < _boundaries->size() ? (*_boundaries)[next] : End;
        _runEnd = next + 1;
    }
    return *this;
}

} // namespace Session
