#pragma once

#include <cstddef>
#include <string>
#include <string_view>

namespace GameDatabase {

// Counts what a mod delivers, before any of it is parsed. A small archive can unpack into something that takes minutes
// and gigabytes to parse, so a mod beyond these limits is refused. They lie far above any honest mod.
//
// Every method throws a `DatabaseException` that names the mod.
class ModLimits {
public:
    explicit ModLimits(std::string modName) : _modName(std::move(modName)) {}

    void CountFile();
    void CountRecord(std::string_view json, const std::string& fileName);
    void CheckLocalization(std::string_view xml, const std::string& fileName) const;

private:
    void Require(std::size_t count, std::size_t limit, const char* what, const std::string& fileName) const;

    std::string _modName;
    std::size_t _files = 0;
    std::size_t _values = 0;
    std::size_t _containers = 0;
    std::size_t _recordBytes = 0;
};

} // namespace GameDatabase
