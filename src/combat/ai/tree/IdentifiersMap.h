#pragma once

#include <cstddef>
#include <map>
#include <string>

namespace Combat::BehaviorTree {

// Numbers names from 0 in the order of their first use, so that a running tree never compares texts.
class IdentifiersMap {
public:
    std::size_t IdOf(const std::string& name) { return _ids.try_emplace(name, _ids.size()).first->second; }

private:
    std::map<std::string, std::size_t> _ids;
};

} // namespace Combat::BehaviorTree
