#pragma once

#include "database/schema/FormulaText.h"

#include <nlohmann/json_fwd.hpp>

namespace GameDatabase {

class Content;

// Throws, naming the file of the record under construction.
[[noreturn]] void Fail(const std::string& message);
std::string InFile(const std::string& message, const std::string& fileName);

// Keys stay in the order of the file, so that a record that is written back reads as its author left it.
using Json = nlohmann::ordered_json;

// The JSON object from which the members of the record under construction read themselves. Readers nest as records do.
class Reader {
public:
    // Without an object every key is absent; without content every reference is.
    Reader(const Json* object, GameDatabase::Content* content, const std::string* fileName = nullptr);
    ~Reader();
    Reader(const Reader&) = delete;
    Reader& operator=(const Reader&) = delete;

    static Reader* Current();

    const Json* Find(const char* key); // none: absent or null
    int ReadId(const char* key);       // 0 when absent: ids begin there
    std::vector<int> ReadIds(const char* key);
    std::vector<const Json*> FindList(const char* key); // none where an element is null
    GameDatabase::Content* Content() const { return _content; }

    // Numbers and switches are variables of the record's formulas.
    void Remember(const char* name, FormulaValue value);
    const std::shared_ptr<FormulaScope>& Formulas();

    bool ReadsForm = false; // messages about the forms of a record begin in a way of their own

private:
    const Json* _object;
    GameDatabase::Content* _content;
    const std::string* _fileName;
    Reader* _outer;
    int _depth;
    std::size_t _nextKey = 0;
    std::size_t _firstVariable;
    std::shared_ptr<FormulaScope> _formulas;

    friend void Fail(const std::string& message);
};

} // namespace GameDatabase
