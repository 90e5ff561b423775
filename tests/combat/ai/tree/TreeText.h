/*
 * Builds behaviour tree records as JSON text: Group, Wrap and SubTree finish through Leaf, which
 * stamps the node type, and TreeRecord puts the finished root into a database item and dumps it.
 */
#pragma once

#include "database/Enums.h"

#include <nlohmann/json.hpp>

#include <string>
#include <vector>

// Behaviour trees as a mod would write them:
//
//     TreeRecord(1, Group(Kind::Sequence, {Leaf(Kind::FindEnemy, {{"MaxValue", 5}}), Leaf(Kind::Chase)}))
namespace TreeText {

using Json = nlohmann::json;
using Fields = Json::object_t;
using Kind = GameDatabase::BehaviorNodeType;
using Need = GameDatabase::BehaviorRequirementType;

// The type is written last, so a "Type" entry already in the fields is overwritten. Being a
// template, it takes node and requirement types alike.
template <class Type> Json Leaf(Type type, Fields fields = {}) {
    fields["Type"] = type;
    return fields;
}

inline Json Group(Kind kind, std::vector<Json> children, Fields fields = {}) {
    fields["Nodes"] = std::move(children);
    return Leaf(kind, std::move(fields));
}

inline Json Wrap(Kind kind, Json child, Fields fields = {}) {
    fields["Node"] = std::move(child);
    return Leaf(kind, std::move(fields));
}

inline Json SubTree(int id) {
    return Leaf(Kind::SubTree, {{"ItemId", id}});
}

inline std::string TreeRecord(int id, const Json& root) {
    return Json{{"ItemType", GameDatabase::ItemType::BehaviorTree}, {"Id", id}, {"RootNode", root}}.dump();
}

} // namespace TreeText
