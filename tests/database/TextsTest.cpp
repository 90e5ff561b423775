/*
 * Checks the localization files against the places that use them and against each other. A
 * language is read into one map from key to text, and regular expressions then pull keys,
 * parameters and quoted labels out of files and texts. English is the measure: the keys named by
 * the data, layouts and sources must exist there, and the other languages must have the same keys
 * with the same parameters.
 */
#include "support/ProjectFolder.h"

#include <gtest/gtest.h>
#include <pugixml.hpp>

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <iterator>
#include <map>
#include <regex>
#include <set>
#include <sstream>

namespace {

namespace fs = std::filesystem;
using Texts = std::map<std::string, std::string>;

const fs::path Project = ProjectFolder();
// Built from Project, so it has to stay below it.
const fs::path Languages = Project / "assets/Localization";

std::string ReadFile(const fs::path& file) {
    std::ostringstream text;
    text << std::ifstream(file).rdbuf();
    return text.str();
}

// All texts of one language. A second text for a key would never be shown.
Texts Load(const std::string& language) {
    // The files of a language share one set of keys, so a key repeated in another file is reported
    // too. The first text is kept.
    Texts texts;
    for (const auto& file : fs::directory_iterator(Languages / language)) {
        pugi::xml_document document;
        EXPECT_TRUE(document.load_file(file.path().c_str())) << file;
        for (const auto& entry : document.child("resources").children("string")) {
            const std::string key = entry.attribute("name").value();
            EXPECT_TRUE(texts.try_emplace(key, entry.text().get()).second) << file << " repeats " << key;
        }
    }
    return texts;
}

// Returns the first group of each match without repeats, so a pattern needs a group.
std::set<std::string> FindAll(const std::string& text, const std::regex& pattern) {
    std::set<std::string> found;
    for (std::sregex_iterator match(text.begin(), text.end(), pattern), end; match != end; ++match)
        found.insert((*match)[1]);
    return found;
}

TEST(Texts, NoKeyEverShowsOnAScreen) {
    const Texts english = Load("English");
    const auto check = [&](const fs::path& folder, const std::regex& key) {
        if (!fs::exists(Project / folder)) return;
        for (const auto& file : fs::recursive_directory_iterator(Project / folder)) {
            if (!file.is_regular_file()) continue;
            // Whatever follows // on a line is cut off, so that a key named in a comment is not
            // demanded.
            const auto withoutComments = std::regex_replace(ReadFile(file.path()), std::regex("//[^\n]*"), "");
            for (const auto& name : FindAll(withoutComments, key))
                EXPECT_TRUE(english.contains(name)) << name << ", named by " << file.path().lexically_relative(Project);
        }
    };
    // A key starts with a letter, which keeps parameters such as $1 out.
    check("assets/Database", std::regex(R"(\$([A-Za-z]\w*))"));
    check("assets/Layouts", std::regex(R"((?:\$|&amp;)([A-Za-z]\w*))"));
    // The whole literal has to be the key. One followed by " +" or ") +" is the start of a longer
    // name and is passed over.
    check("src", std::regex(R"re("\$([A-Za-z]\w*)"(?!\)? \+))re")); // but for names that are put together
}

// The parameters that a text shows, chooses by or counts with.
std::set<std::string> Parameters(const std::string& text) {
    // Both $1 and ${1|ship|ships} give 1. The result is a set, so a translation may reorder or
    // repeat its parameters.
    auto parameters = FindAll(text, std::regex(R"(\$\{?(\d+))"));
    if (text.find("$[") != std::string::npos) parameters.insert("1");
    return parameters;
}

TEST(Texts, EveryLanguageSaysWhatTheEnglishSays) {
    const Texts english = Load("English");
    int languages = 0;
    for (const auto& folder : fs::directory_iterator(Languages)) {
        const auto language = folder.path().filename().string();
        if (!folder.is_directory() || language == "English") continue;
        ++languages;
        const Texts texts = Load(language);
        for (const auto& [key, text] : english) {
            const auto translated = texts.find(key);
            if (translated == texts.end()) {
                ADD_FAILURE() << language << " lacks " << key;
            } else if (key != "PluralFroms") {
                // PluralFroms is left out because its rules differ from language to language.
                EXPECT_EQ(Parameters(translated->second), Parameters(text)) << language << ": " << key;
            }
        }
        for (const auto& [key, text] : texts)
            EXPECT_TRUE(english.contains(key)) << language << " has a needless " << key;

        // A count needs a word for every plural form that the language knows.
        const auto rules = texts.find("PluralFroms");
        if (rules == texts.end()) continue;
        // The highest number behind a colon tells how many forms there are. It is the highest in
        // text order, which holds for numbers of one digit, and the rules must name at least one.
        const auto forms = std::stoi(*FindAll(rules->second, std::regex(R"(:(\d+))")).rbegin());
        for (const auto& [key, text] : texts)
            for (const auto& words : FindAll(text, std::regex(R"(\$\{\d+([^}]*)\})")))
                EXPECT_EQ(std::ranges::count(words, '|'), forms) << language << ": " << key;
    }
    // Without another language folder nothing would have been compared.
    EXPECT_GT(languages, 0);
}

TEST(Texts, ALessonQuotesOnlyWhatTheScreensSay) {
    // The marks are alternatives rather than a character class, because some take several bytes
    // and a class would match single ones. The shortest match ends a label at the first closing
    // mark.
    const std::regex quoted(R"re((?:"|„|«)(.+?)(?:"|“|»))re");
    for (const auto& folder : fs::directory_iterator(Languages)) {
        if (!folder.is_directory()) continue;
        std::set<std::string> known;
        // A label has to equal a whole text of the same language, not just a part of one.
        for (const auto& [key, text] : Load(folder.path().filename().string())) known.insert(text);
        pugi::xml_document lessons;
        ASSERT_TRUE(lessons.load_file((folder.path() / "opening.xml").c_str())) << folder;
        for (const auto& lesson : lessons.child("resources").children("string"))
            for (const auto& label : FindAll(lesson.text().get(), quoted))
                EXPECT_TRUE(known.contains(label)) << label << ", quoted by " << lesson.attribute("name").value();
    }
}

} // namespace
