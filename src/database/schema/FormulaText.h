#pragma once

#include <cstdint>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace GameDatabase {

struct FormulaScope;

struct FormulaValue {
    enum class Type : std::uint8_t { Int, Float, Bool };

    Type Kind;
    union {
        int Int; // of a bool: 0 or 1
        float Float;
    };

    static FormulaValue Of(int value) { return {.Kind = Type::Int, .Int = value}; }
    static FormulaValue Of(float value) { return {.Kind = Type::Float, .Float = value}; }
    static FormulaValue Of(bool value) { return {.Kind = Type::Bool, .Int = value}; }

    int AsInt() const; // truncated; beyond the range: its end; not a number: 0
    float AsFloat() const { return Kind == Type::Float ? Float : static_cast<float>(Int); }
    bool AsBool() const { return Kind == Type::Float ? Float != 0 : Int != 0; }
};

// One formula of a record, compiled into a few instructions when it is first needed. That takes no lock: only the
// main thread evaluates formulas, and it runs no game logic while the pilots' worker makes its pass.
class FormulaText {
public:
    struct Signature {
        std::string_view Name;
        std::string_view Argument;
        double Least;
        double Greatest;
        bool GivesFloat;
        bool TakesFloat;
        bool KnowsSizes;
    };

    FormulaText(const FormulaScope& scope, const Signature& signature, std::string text);
    ~FormulaText();

    FormulaValue Evaluate(FormulaValue argument) const;

    const Signature& Is() const { return _signature; }

private:
    friend class FormulaCompiler;
    struct Instruction;
    struct Call; // what one evaluation has used up so far

    FormulaValue Run(FormulaValue argument, Call& call) const;
    FormulaValue Bound(FormulaValue result) const;
    void Compile() const;
    void Report(const std::string& fault) const;

    const FormulaScope& _scope;
    Signature _signature;
    std::string _text;
    mutable std::vector<Instruction> _program; // empty: not compiled yet
    mutable bool _isReported = false;
};

// What the formulas of one record see.
struct FormulaScope {
    struct Variable {
        std::string_view Name;
        FormulaValue Value;
    };

    std::string ModName; // of the mod that is being played, for the log
    std::vector<Variable> Variables;
    std::vector<std::unique_ptr<FormulaText>> Formulas;
};

} // namespace GameDatabase
