#include "database/sources/ModLimits.h"

#include "database/schema/Reader.h"
#include "database/Types.h"

#include <vector>

namespace GameDatabase {
namespace {

constexpr std::size_t MaxFiles = 100'000;
constexpr std::size_t MaxRecordBytes = 256'000'000;
constexpr std::size_t MaxValues = 5'000'000;
constexpr std::size_t MaxContainers = 1'000'000;
constexpr std::size_t MaxKeys = 250;     // Each key of an object is compared with all before it.
constexpr std::size_t MaxNesting = 1000; // Deeper nesting would exhaust the stack wherever the object is walked.
constexpr std::size_t MaxLocalizationBytes = 16'000'000;

} // namespace

void ModLimits::CountFile() {
    Require(++_files, MaxFiles, "files", "");
}

// This is no parser. What it miscounts is no JSON, and the parser stops there.
void ModLimits::CountRecord(std::string_view json, const std::string& fileName) {
    Require(_recordBytes += json.size(), MaxRecordBytes, "bytes of records", fileName);
    std::vector<std::size_t> keys = {0}; // The count of each open object or list, the innermost last.
    for (std::size_t i = 0; i < json.size(); ++i) {
        switch (json[i]) {
        case '"':
            for (++i; i < json.size() && json[i] != '"'; ++i) i += json[i] == '\\';
            break;
        case '{':
        case '[':
            Require(keys.size(), MaxNesting, "levels of nesting", fileName);
            Require(++_containers, MaxContainers, "objects and lists", fileName);
            keys.push_back(0);
            break;
        case '}':
        case ']':
            if (keys.size() > 1) keys.pop_back();
            break;
        case ':': Require(++keys.back(), MaxKeys, "keys in one object", fileName); break;
        case ',': Require(++_values, MaxValues, "values", fileName); break;
        default: break;
        }
    }
}

void ModLimits::CheckLocalization(std::string_view xml, const std::string& fileName) const {
    Require(xml.size(), MaxLocalizationBytes, "bytes of texts in one language", fileName);
}

void ModLimits::Require(std::size_t count, std::size_t limit, const char* what, const std::string& fileName) const {
    if (count <= limit) return;
    throw DatabaseException(
        InFile("The mod " + _modName + " has more than " + std::to_string(limit) + ' ' + what, fileName));
}

} // namespace GameDatabase
