#pragma once

#include <cstddef>

namespace Session::Model {

// How the model is stored: each of its types names its members once, in the order in which a saved game holds them.
//
//     struct BossInfo {
//         std::int32_t DefeatCount = 0;
//         std::int32_t LastDefeatTime = 0;
//         using Fields = FieldList<&BossInfo::DefeatCount, &BossInfo::LastDefeatTime>;
//     };
template <auto... Members> struct FieldList {
    static constexpr std::size_t Count = sizeof...(Members);

    template <class Record, class Visit> static void ForEach(Record& record, Visit visit) {
        (visit(record.*Members), ...);
    }
};

template <class T>
concept HasFields = requires {
    typename T::Fields;
};

} // namespace Session::Model
