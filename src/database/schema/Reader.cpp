#include "database/schema/Reader.h"

#include "common/text/Unicode.h"
#include "database/Content.h"
#include "database/schema/Field.h"

#include <nlohmann/json.hpp>

namespace GameDatabase {
namespace {

// References and nested records both lead deeper; so does a chain of records each of which names the next.
constexpr int MaxDepth = 1000;

thread_local Reader* current = nullptr;
thread_local std::vector<FormulaScope::Variable> variables; // of all readers, innermost last

const Json* Find(const char* key) {
    return current ? current->Find(key) : nullptr;
}

[[noreturn]] void FailType(const char* key, const char* expected) {
    Fail('"' + std::string(key) + "\" is no " + expected);
}

double ReadNumber(const char* key, double fallback) {
    const auto* json = Find(key);
    if (!json) return fallback;
    if (json->is_boolean()) return json->get<bool>();
    if (!json->is_number()) FailType(key, "number");
    return json->get<double>();
}

std::string ReadText(const char* key, const char* fallback) {
    const auto* json = Find(key);
    if (!json) return fallback;
    if (!json->is_string()) FailType(key, "text");
    return json->get_ref<const std::string&>();
}

int Whole(double number) {
    return static_cast<int>(std::clamp(number, -2147483648.0, 2147483647.0));
}

} // namespace

Reader::Reader(const Json* object, GameDatabase::Content* content, const std::string* fileName)
    : _object(object),
      _content(content),
      _fileName(fileName || !current ? fileName : current->_fileName),
      _outer(current),
      _depth(current ? current->_depth + 1 : 0),
      _firstVariable(variables.size()) {
    const char* fault = object && !object->is_object() ? "A record is no JSON object"
                        : _depth > MaxDepth            ? "Records are nested too deeply"
                                                       : nullptr;
    if (fault) throw DatabaseException(InFile(fault, _fileName ? *_fileName : ""));
    current = this;
}

Reader::~Reader() {
    if (_formulas) _formulas->Variables.assign(variables.begin() + _firstVariable, variables.end());
    variables.resize(_firstVariable);
    current = _outer;
}

Reader* Reader::Current() {
    return current;
}

const Json* Reader::Find(const char* key) {
    if (!_object) return nullptr;
    // Files mostly keep the order in which records ask.
    const auto& members = _object->get_ref<const Json::object_t&>();
    for (std::size_t i = 0; i < members.size(); ++i) {
        const auto place = (_nextKey + i) % members.size();
        const auto& [name, value] = *(members.begin() + place);
        if (name != key) continue;
        _nextKey = place + 1;
        return value.is_null() ? nullptr : &value;
    }
    return nullptr;
}

int Reader::ReadId(const char* key) {
    const auto* json = Find(key);
    if (!json) return 0;
    if (!json->is_number()) FailType(key, "number");
    return Whole(json->get<double>());
}

std::vector<const Json*> Reader::FindList(const char* key) {
    const auto* list = Find(key);
    if (!list) return {};
    if (!list->is_array()) FailType(key, "list");
    std::vector<const Json*> elements;
    elements.reserve(list->size());
    for (const auto& element : *list) elements.push_back(element.is_null() ? nullptr : &element);
    return elements;
}

std::vector<int> Reader::ReadIds(const char* key) {
    std::vector<int> ids;
    for (const auto* element : FindList(key)) {
        if (!element || !element->is_number()) FailType(key, "list of numbers");
        ids.push_back(Whole(element->get<double>()));
    }
    return ids;
}

void Reader::Remember(const char* name, FormulaValue value) {
    variables.push_back({name, value});
}

const std::shared_ptr<FormulaScope>& Reader::Formulas() {
    if (_formulas) return _formulas;
    _formulas = std::make_shared<FormulaScope>();
    if (_content) _formulas->ModName = _content->ModName;
    return _formulas;
}

std::string InFile(const std::string& message, const std::string& fileName) {
    return fileName.empty() ? message : message + " (" + fileName + ")";
}

void Fail(const std::string& message) {
    const auto* fileName = current ? current->_fileName : nullptr;
    throw DatabaseException(fileName ? InFile(message, *fileName) : message);
}

Field::operator int() const {
    const int value = Whole(std::clamp(ReadNumber(_key, _value), _least, _greatest));
    if (current) current->Remember(_key, FormulaValue::Of(value));
    return value;
}

Field::operator float() const {
    const float value = std::clamp(static_cast<float>(ReadNumber(_key, _value)), static_cast<float>(_least),
                                   static_cast<float>(_greatest));
    if (current) current->Remember(_key, FormulaValue::Of(value));
    return value;
}

Field::operator bool() const {
    const bool value = ReadNumber(_key, _value) != 0;
    if (current) current->Remember(_key, FormulaValue::Of(value));
    return value;
}

int Field::Enumerator() const {
    return Whole(ReadNumber(_key, _value));
}

Field::operator std::string() const {
    return ReadText(_key, _text);
}

Field::operator Vector2() const {
    const auto* json = Find(_key);
    if (!json) return {};
    if (!json->is_object()) FailType(_key, "pair of x and y");
    const auto part = [&](const char* name) {
        const auto number = json->find(name);
        if (number == json->end() || number->is_null()) return 0.0f;
        if (!number->is_number()) FailType(_key, "pair of x and y");
        return number->get<float>();
    };
    return {part("x"), part("y")};
}

Field::operator Common::Color() const {
    return ParseColor(ReadText(_key, _text));
}

Field::operator Common::AudioClipId() const {
    return Common::AudioClipId(ReadText(_key, _text));
}

// The largest hull of the game has 729 cells. Searching one with a million would take minutes for each part.
Field::operator Layout() const {
    constexpr std::size_t MostCells = 10'000;
    const auto cells = ReadText(_key, _text);
    if (cells.size() > MostCells)
        Fail(ItemText(ItemType{current->ReadId("ItemType")}, current->ReadId("Id")) + " has more than " +
             std::to_string(MostCells) + " cells");
    return Layout(cells);
}

char32_t Letter(const char* key, char32_t fallback) {
    const auto text = ReadText(key, "");
    std::string_view rest = text;
    return rest.empty() ? fallback : Common::TakeCharacter(rest);
}

SpriteId Image(const char* key, SpriteId::Type category, const char* fallback) {
    return {ReadText(key, fallback), category};
}

PrefabId Prefab(const char* key, PrefabId::Type kind) {
    return {ReadText(key, ""), kind};
}

std::shared_ptr<const FormulaText> FormulaField::Read(bool givesFloat, bool takesFloat, bool knowsSizes) const {
    const auto scope = current ? current->Formulas() : std::make_shared<FormulaScope>();
    const FormulaText::Signature signature = {_key, _argument, _least, _greatest, givesFloat, takesFloat, knowsSizes};
    scope->Formulas.push_back(std::make_unique<FormulaText>(*scope, signature, ReadText(_key, _text)));
    return {scope, scope->Formulas.back().get()};
}

} // namespace GameDatabase
