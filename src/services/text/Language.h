#pragma once

#include <atomic>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <unordered_map>
#include <vector>

namespace Engine {
class Assets;
}

namespace Services {

class ContentSource;

// One loaded language: its texts, and its rules for counting things.
//
// A text may hold parameters ("$1"), other texts ("$Base"), a choice by number ("$[day|Mon|Tue]") and plural forms
// ("${1|ship|ships}"). They are resolved only when the caller gives parameters.
class Language {
public:
    // None when there isn't a single text for it.
    static std::unique_ptr<Language> Load(std::string name, const Engine::Assets& assets,
                                          const ContentSource* database);

    const std::string& Name() const { return _name; }

    // The text of a key, without its "$". Throws when the text is written wrongly.
    std::optional<std::string> Find(const std::string& key, std::span<const std::string> parameters) const;

    // References can multiply a small text into gigabytes. This cuts a text that has grown beyond any honest length,
    // logs the first such text, and says whether it did cut.
    bool CutIfTooLong(std::string& text) const;

private:
    // Counts that take the same form: "2-4%10:2" is form 2 for 2 to 4, 22 to 24 and so on.
    struct PluralForm {
        int Id = 0, Min = 0, Max = 0, Basis = 0;

        static PluralForm Parse(std::string_view text);
        bool Matches(int value) const;
    };

    void Read(const std::string& xml);
    void ReadPluralForms();
    std::string Apply(std::string_view text, std::span<const std::string> parameters) const;
    std::string Choose(std::string_view group, std::span<const std::string> parameters) const;
    std::string Count(std::string_view group, std::span<const std::string> parameters) const;

    std::string _name;
    std::unordered_map<std::string, std::string> _texts;
    std::vector<PluralForm> _pluralForms;
    mutable std::atomic<bool> _hasCutText = false;
};

} // namespace Services
