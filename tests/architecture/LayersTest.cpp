#include "support/ProjectFolder.h"

#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <utility>

namespace {

// Each library uses only those that stand before it.
const std::vector<std::string> Libraries = {"common", "engine", "services", "database", "constructor", "session",
                                            "combat", "gui",    "editor",   "world",    "screens",     "main"};

std::size_t Rank(const std::string& library) {
    return std::ranges::find(Libraries, library) - Libraries.begin();
}

TEST(Layers, NoIncludePointsDownTheTable) {
    const std::filesystem::path source = ProjectFolder() + "/src";
    const std::regex include(R"re(^\s*#include\s+"([a-z]+)/)re");
    const std::regex foreign(
        R"re(^\s*#include\s+[<"](SDL|GLES|EGL|box2d|ft2build|curl|vorbis|pugixml|nlohmann|zlib))re");
    int files = 0;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(source)) {
        if (!entry.is_regular_file()) continue;
        ++files;
        const auto own = std::filesystem::relative(entry.path(), source).begin()->string();
        ASSERT_LT(Rank(own), Libraries.size()) << entry.path();
        std::ifstream text(entry.path());
        std::smatch match;
        for (std::string line; std::getline(text, line);) {
            if (std::regex_search(line, match, include)) {
                EXPECT_LE(Rank(match[1]), Rank(own)) << entry.path() << ": " << line;
            } else if (std::regex_search(line, match, foreign) && own != "engine") {
                const auto name = match[1].str();
                EXPECT_TRUE(name == "pugixml" || name == "nlohmann" || name == "zlib") << entry.path() << ": " << line;
            }
        }
    }
    EXPECT_GT(files, 0);
}

// The largest library is a stack of its own: each folder uses only those that stand before it.
TEST(Layers, NoIncludeOfTheWorldPointsDownItsFloors) {
    const std::vector<std::string> floors = {"game",       "galaxy", "player",      "battle",  "arena",
                                             "encounters", "quests", "exploration", "starmap", "states"};
    const auto rank = [&](const std::string& folder) { return std::ranges::find(floors, folder) - floors.begin(); };
    const std::filesystem::path world = ProjectFolder() + "/src/world";
    const std::regex include(R"re(^#include "world/(\w+))re");
    for (const auto& entry : std::filesystem::recursive_directory_iterator(world)) {
        if (!entry.is_regular_file() || entry.path().parent_path() == world) continue; // the list of all services
        const auto own = std::filesystem::relative(entry.path(), world).begin()->string();
        ASSERT_LT(rank(own), std::ssize(floors)) << entry.path();
        std::ifstream text(entry.path());
        std::smatch match;
        for (std::string line; std::getline(text, line);) {
            if (!std::regex_search(line, match, include)) continue;
            EXPECT_LE(rank(match[1]), rank(own)) << entry.path() << ": " << line;
        }
    }
}

TEST(Layers, NeighbouringLibrariesShareNoTypeName) {
    const std::filesystem::path source = ProjectFolder() + "/src";
    const std::regex definition(R"re(^(?:template <.*> )?(?:class|struct|enum class) (\w+) (?:final )?[:{])re");
    std::map<std::string, std::string> lastOwner;
    for (const auto& library : Libraries) {
        if (!exists(source / library)) continue;
        for (const auto& entry : std::filesystem::recursive_directory_iterator(source / library)) {
            if (entry.path().extension() != ".h") continue;
            std::ifstream text(entry.path());
            std::smatch match;
            for (std::string line; std::getline(text, line);) {
                if (!std::regex_search(line, match, definition)) continue;
                const auto other = std::exchange(lastOwner[match[1]], library);
                EXPECT_FALSE(Rank(other) + 1 == Rank(library)) << match[1] << " is in " << other << " and " << library;
            }
        }
    }
}

} // namespace
