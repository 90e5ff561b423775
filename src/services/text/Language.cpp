#include "services/text/Language.h"

#include "common/text/Unicode.h"
#include "common/Trace.h"
#include "engine/platform/Files.h"
#include "services/ContentSource.h"

#include <pugixml.hpp>

#include <algorithm>
#include <charconv>
#include <limits>
#include <stdexcept>

namespace Services {
namespace {

constexpr std::size_t MaxTextLength = 64 * 1024; // bytes

std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    for (;;) {
        const auto end = text.find(separator);
        pieces.push_back(text.substr(0, end));
        if (end == std::string_view::npos) return pieces;
        text.remove_prefix(end + 1);
    }
}

std::optional<int> ToInt(std::string_view text) {
    int value = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), value);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return value;
}

int RequireInt(std::string_view text) {
    if (const auto value = ToInt(text)) return *value;
    throw std::invalid_argument("not a number: '" + std::string(text) + "'");
}

std::string Invalid(std::string_view what) {
    return "[$" + std::string(what) + "]";
}

// What stands before the closing bracket; the text goes on behind it.
std::string_view TakeGroup(std::string_view& text, char closing) {
    const auto end = text.find(closing);
    if (end == std::string_view::npos) throw std::invalid_argument("a bracket is never closed");
    const auto group = text.substr(1, end - 1);
    text.remove_prefix(end + 1);
    return group;
}

} // namespace

Language::PluralForm Language::PluralForm::Parse(std::string_view text) {
    const auto colon = text.find(':');
    if (colon == std::string_view::npos)
        throw std::invalid_argument("a plural form without a number: " + std::string(text));
    PluralForm form{.Id = RequireInt(text.substr(colon + 1))};
    const auto parts = Split(text.substr(0, colon), '%');
    if (parts.size() > 1) form.Basis = RequireInt(parts[1]);
    if (parts[0] == "*") {
        form.Min = std::numeric_limits<int>::min();
        form.Max = std::numeric_limits<int>::max();
    } else {
        const auto range = Split(parts[0], '-');
        form.Min = RequireInt(range.front());
        form.Max = RequireInt(range.back());
    }
    return form;
}

bool Language::PluralForm::Matches(int value) const {
    if (Basis > 0) value %= Basis;
    return value >= Min && value <= Max;
}

std::unique_ptr<Language> Language::Load(std::string name, const Engine::Assets& assets,
                                         const ContentSource* database) {
    if (name.empty()) return nullptr;
    auto language = std::make_unique<Language>();
    const auto read = [&](const std::string& xml, const std::string& complaint) {
        try {
            language->Read(xml);
        } catch (const std::exception& error) {
            Common::EngineLog().LogError(complaint + error.what());
        }
    };
    for (const auto& file : assets.List("Localization/" + name))
        read(Engine::ReadFile(file).value_or(""),
             "Unable to load localization file: " + file.filename().string() + ": ");
    if (const auto texts = database ? database->GetLocalization(name) : std::nullopt; texts && !texts->empty())
        read(*texts, "Unable to load localization from database: ");
    if (language->_texts.empty()) return nullptr;
    language->_name = std::move(name);
    language->ReadPluralForms();
    return language;
}

void Language::Read(const std::string& xml) {
    pugi::xml_document document;
    const auto result = document.load_buffer(xml.data(), xml.size(), pugi::parse_default | pugi::parse_ws_pcdata);
    if (!result) throw std::runtime_error(result.description());
    const auto root = document.child("resources");
    if (!root) throw std::runtime_error("no <resources>");
    for (const auto& entry : root.children("string")) {
        const std::string name = entry.attribute("name").value();
        std::string text; // comments and CDATA cut it into pieces
        for (const auto& piece : entry.children()) text += piece.value();
        if (!_texts.try_emplace(name, std::move(text)).second)
            Common::EngineLog().Log("LocalizationManager: duplicate name - " + name);
    }
}

// The rules may come from a mod, so a bad one is left out and the language still works.
void Language::ReadPluralForms() {
    const auto rules = _texts.find("PluralFroms"); // written so in every language file
    if (rules == _texts.end()) return;
    for (const auto rule : Split(rules->second, ' ')) {
        if (rule.empty()) continue;
        try {
            _pluralForms.push_back(PluralForm::Parse(rule));
        } catch (const std::exception& error) {
            Common::EngineLog().LogError(_name + ": " + error.what());
        }
    }
}

std::optional<std::string> Language::Find(const std::string& key, std::span<const std::string> parameters) const {
    if (key.empty()) return "";
    const auto stored = _texts.find(key);
    if (stored == _texts.end()) return std::nullopt;

    std::string text;
    for (std::size_t i = 0; i < stored->second.size(); ++i) {
        if (stored->second[i] != '\\') {
            text += stored->second[i];
        } else if (stored->second.compare(i, 2, "\\n") == 0) {
            text += '\n';
            ++i;
        }
    }
    CutIfTooLong(text);
    return Apply(text, parameters);
}

bool Language::CutIfTooLong(std::string& text) const {
    if (text.size() <= MaxTextLength) return false;
    auto length = MaxTextLength;
    while (length > 0 && (text[length] & 0xC0) == 0x80) --length; // The cut must not split a UTF-8 character.
    text.resize(length);
    if (!_hasCutText.exchange(true))
        Common::EngineLog().LogError(_name + ": a text has grown too long and was cut: " + text.substr(0, 60));
    return true;
}

std::string Language::Apply(std::string_view text, std::span<const std::string> parameters) const {
    const auto first = text.find('$');
    if (parameters.empty() || first == std::string_view::npos) return std::string(text);
    if (first + 1 == text.size()) {
        Common::EngineLog().LogException(std::invalid_argument("wrong localized string: " + std::string(text)));
        return "";
    }

    std::string result(text.substr(0, first));
    text.remove_prefix(first);
    while (!CutIfTooLong(result) && !text.empty()) {
        if (text.size() == 1) return result + '$';
        text.remove_prefix(1);
        const auto isDigit = [](char letter) { return letter >= '0' && letter <= '9'; };
        if (text[0] == '[') {
            result += Choose(TakeGroup(text, ']'), parameters);
        } else if (text[0] == '{') {
            result += Count(TakeGroup(text, '}'), parameters);
        } else if (isDigit(text[0])) {
            const auto digits = text.substr(0, std::ranges::find_if_not(text, isDigit) - text.begin());
            const auto number = ToInt(digits).value_or(0);
            const bool exists = number >= 1 && static_cast<std::size_t>(number) <= parameters.size();
            result += exists ? parameters[static_cast<std::size_t>(number) - 1] : Invalid(digits);
            text.remove_prefix(digits.size());
        } else {
            auto rest = text;
            std::string name;
            for (auto ahead = rest; !ahead.empty(); rest = ahead) {
                const auto letter = Common::TakeCharacter(ahead);
                if (!Common::IsLetter(letter) && (name.empty() || letter < '0' || letter > '9')) break;
                Common::AppendCharacter(name, letter);
            }
            if (!name.empty()) {
                const auto other = _texts.find(name);
                result += other != _texts.end() ? other->second : Invalid(name);
                text = rest;
            }
        }
        const auto next = std::min(text.find('$'), text.size());
        result += text.substr(0, next);
        text.remove_prefix(next);
    }
    return result;
}

std::string Language::Choose(std::string_view group, std::span<const std::string> parameters) const {
    const auto pieces = Split(group, '|');
    if (pieces.size() < 2) return Invalid("0");
    const auto number = RequireInt(parameters[0]);
    if (number < 0) throw std::out_of_range("no choice has the number " + parameters[0]);
    return std::string(pieces[1 + static_cast<std::size_t>(number) % (pieces.size() - 1)]);
}

std::string Language::Count(std::string_view group, std::span<const std::string> parameters) const {
    const auto pieces = Split(group, '|');
    const auto parameter = ToInt(pieces[0]);
    if (!parameter) {
        Common::EngineLog().LogException(std::invalid_argument("Invalid string format - " + std::string(group)));
        return "";
    }
    if (*parameter < 1 || static_cast<std::size_t>(*parameter) > parameters.size()) return Invalid(pieces[0]);
    const auto value = RequireInt(parameters[static_cast<std::size_t>(*parameter) - 1]);
    const auto form =
        std::ranges::find_if(_pluralForms, [value](const PluralForm& rule) { return rule.Matches(value); });
    const auto id = form != _pluralForms.end() ? form->Id : 0;
    if (id < 1) return Invalid(std::to_string(id));
    return Apply(pieces.at(static_cast<std::size_t>(id)), parameters);
}

} // namespace Services
