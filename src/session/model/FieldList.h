#pragma once

#include <cstddef>
#include <type_traits>

namespace Session::Model {

// Counts the members of a struct, a base class among them: as many as its braces take values.
struct AnyValue {
    template <class T> operator T() const;
};
template <class Record, class... Values> consteval std::size_t CountMembers() {
    if constexpr (requires { Record{Values()..., AnyValue()}; })
        return CountMembers<Record, Values..., AnyValue>();
    else
        return sizeof...(Values);
}

struct Section;

// The struct in which a member stands.
template <class Record, class Field> Record* RecordOf(Field Record::*);

// How the model is stored: each of its types names its members once, in the order in which a saved game holds them.
//
//     struct BossInfo {
//         std::int32_t DefeatCount = 0;
//         std::int32_t LastDefeatTime = 0;
//         using Fields = FieldList<&BossInfo::DefeatCount, &BossInfo::LastDefeatTime>;
//     };
template <auto... Members> struct FieldList {
    static constexpr std::size_t Count = sizeof...(Members);

    template <class Visit> static void ForEach(auto& record, Visit visit) {
        using Record = std::remove_pointer_t<decltype((RecordOf(Members), ...))>;
        static_assert(CountMembers<Record>() == Count + std::is_base_of_v<Section, Record>,
                      "This record has a member that its Fields lack, so it would not be saved.");
        (visit(record.*Members), ...);
    }
};

template <class T>
concept HasFields = requires {
    typename T::Fields;
};

} // namespace Session::Model
