/*
 * Compiles formula texts into small stack programs and runs them. Formula's call operator wraps
 * its argument and hands it to Evaluate, which calls Run; Run has the text compiled on first use,
 * executes the program and bounds the result. FormulaCompiler reads the text by recursive descent
 * and resolves names against the scope, so variables become constants while other formulas become
 * calls by index. Faults in a text are thrown while compiling and caught in Compile; faults while
 * running travel back through the shared Call record. Either way the caller gets a bounded 0 and
 * the log gets one message per text.
 */
#include "database/schema/FormulaText.h"

#include "common/math/Random.h"
#include "common/Trace.h"
#include "database/schema/Formula.h"
#include "database/schema/FormulaChance.h"
#include "database/Types.h"

#include <charconv>
#include <cmath>
#include <limits>
#include <numbers>

namespace GameDatabase {
namespace {

using Value = FormulaValue;

constexpr std::size_t MaxQuoted = 1000; // bytes of a faulty text in the log
// The compiler enforces this limit, which is why Run can use a fixed array without checking it.
constexpr int MaxStack = 64;            // operands that wait for each other
constexpr int MaxNesting = 64;          // parentheses, and formulas that call formulas
// Depth alone would not limit the work: thirty formulas that each call the next one twice nest
// only 30 deep, yet the last would run 2^29 times.
constexpr std::size_t MaxSteps = 10000; // instructions of one evaluation, with those of the formulas that it calls

// The order matters: Run treats an operator from Negate on as having one operand and an earlier
// one as having two. Push, Argument, Call and the jumps have cases of their own there.
enum class Op : std::uint8_t {
    Push,
    Argument,
    Or,
    And,
    Equal,
    NotEqual,
    Less,
    LessOrEqual,
    Greater,
    GreaterOrEqual,
    Add,
    Subtract,
    Multiply,
    Divide,
    Remainder,
    Power,
    Min,
    Max,
    Random,
    RandomInt,
    ArcTangent2,
    LogarithmOf,
    // One operand from here on
    Negate,
    Round,
    Floor,
    Ceiling,
    Absolute,
    Sign,
    Sine,
    Cosine,
    Tangent,
    ArcTangent,
    ToDegrees,
    ToRadians,
    Logarithm,
    Not,
    Call,
    // Flow
    Jump,
    JumpUnless,
};

struct BuiltIn {
    std::string_view Name;
    Op Operation;
    int Arguments;
};
// A name may appear once for each number of arguments, as LOG does. IF, MIN and MAX are missing
// because they take a varying number and are compiled by methods of their own.
constexpr BuiltIn BuiltIns[] = {
    {"RANDOM", Op::Random, 2},     {"RANDOM_INT", Op::RandomInt, 2},
    {"ROUND", Op::Round, 1},       {"FLOOR", Op::Floor, 1},
    {"CEILING", Op::Ceiling, 1},   {"ABS", Op::Absolute, 1},
    {"SIGN", Op::Sign, 1},         {"SIN", Op::Sine, 1},
    {"COS", Op::Cosine, 1},        {"TAN", Op::Tangent, 1},
    {"ATAN", Op::ArcTangent, 1},   {"ATAN2", Op::ArcTangent2, 2},
    {"RAD2DEG", Op::ToDegrees, 1}, {"DEG2RAD", Op::ToRadians, 1},
    {"LOG", Op::Logarithm, 1},     {"LOG", Op::LogarithmOf, 2},
    {"NOT", Op::Not, 1},
};

constexpr std::pair<std::string_view, SizeClass> Sizes[] = {
    {"Undefined", SizeClass::Undefined}, {"Frigate", SizeClass::Frigate},       {"Destroyer", SizeClass::Destroyer},
    {"Cruiser", SizeClass::Cruiser},     {"Battleship", SizeClass::Battleship}, {"Titan", SizeClass::Titan},
    {"Starbase", SizeClass::Starbase},
};

int ToInt(double value) {
    // The cast of a NaN or of a value beyond the range of int would be undefined, so NaN becomes 0
    // and the rest is clamped first. The cast then cuts off the fraction: 2.9 gives 2 and -2.9
    // gives -2.
    if (std::isnan(value)) return 0;
    return static_cast<int>(std::clamp(value, -2147483648.0, 2147483647.0));
}

// Whole numbers wrap; the signed types would trap.
int Wrap(std::uint32_t value) {
    return static_cast<int>(value);
}

bool IsFloat(Value value) {
    return value.Kind == Value::Type::Float;
}
// A Bool is not an Int here, so arithmetic and order comparisons with a truth value take the float
// path.
bool AreInts(Value left, Value right) {
    return left.Kind == Value::Type::Int && right.Kind == Value::Type::Int;
}

// Two Ints are compared exactly. Through float, 16777217 and 16777216 would be the same number.
bool IsLess(Value left, Value right) {
    return AreInts(left, right) ? left.Int < right.Int : left.AsFloat() < right.AsFloat();
}
bool IsLessOrEqual(Value left, Value right) {
    return AreInts(left, right) ? left.Int <= right.Int : left.AsFloat() <= right.AsFloat();
}

bool AreEqual(Value left, Value right) {
    // Without a float the kinds must match as well, so TRUE == 1 is false.
    if (!IsFloat(left) && !IsFloat(right)) return left.Kind == right.Kind && left.Int == right.Int;
    const float a = left.AsFloat();
    const float b = right.AsFloat();
    // The tolerance grows with the operands: 1000000 and 1000000.5 differ by less than about 1 and
    // count as equal. The tiny floor is there for zero, since the comparison below is strict and 0
    // == 0 would otherwise fail.
    const float tolerance =
        std::max(0.000001f * std::max(std::abs(a), std::abs(b)), 8 * std::numeric_limits<float>::denorm_min());
    return std::abs(a - b) < tolerance;
}

Value Power(Value left, Value right) {
    const float power = std::pow(left.AsFloat(), right.AsFloat());
    // Whole operands give a whole result only up to 2^24, the range in which a float holds every
    // integer. So 3^2 is the Int 9, while 10^8 stays a float.
    const bool isWhole = !IsFloat(left) && !IsFloat(right) && std::abs(power) <= 16777216;
    return isWhole ? Value::Of(ToInt(power)) : Value::Of(power);
}

Value DrawInt(int low, int high) {
    // An empty or reversed range gives low without drawing, so the generator does not advance.
    return Value::Of(high > low ? FormulaChance::Current().Next(low, high) : low);
}

Value DrawFloat(float low, float high) {
    return Value::Of(low + (high - low) * FormulaChance::Current().NextFloat());
}

Value Combine(Op operation, Value left, Value right) {
    const bool areInts = AreInts(left, right);
    // The unsigned copies let sums, differences and products wrap: 2147483647 + 1 gives
    // -2147483648.
    const auto a = static_cast<std::uint32_t>(left.Int);
    const auto b = static_cast<std::uint32_t>(right.Int);
    switch (operation) {
    // OR and AND return one of their operands unchanged, not a Bool. Both sides have already been
    // worked out by then; only IF skips work.
    case Op::Or: return left.AsBool() ? left : right;
    case Op::And: return left.AsBool() ? right : left;
    case Op::Equal: return Value::Of(AreEqual(left, right));
    case Op::NotEqual: return Value::Of(!AreEqual(left, right));
    case Op::Less: return Value::Of(IsLess(left, right));
    case Op::LessOrEqual: return Value::Of(IsLessOrEqual(left, right));
    case Op::Greater: return Value::Of(IsLess(right, left));
    case Op::GreaterOrEqual: return Value::Of(IsLessOrEqual(right, left));
    case Op::Add: return areInts ? Value::Of(Wrap(a + b)) : Value::Of(left.AsFloat() + right.AsFloat());
    case Op::Subtract: return areInts ? Value::Of(Wrap(a - b)) : Value::Of(left.AsFloat() - right.AsFloat());
    case Op::Multiply: return areInts ? Value::Of(Wrap(a * b)) : Value::Of(left.AsFloat() * right.AsFloat());
    case Op::Divide:
        if (!areInts) return Value::Of(left.AsFloat() / right.AsFloat());
        // Whole division by zero gives 0 instead of trapping. A divisor of -1 is handled apart
        // because the lowest int divided by -1 does not fit an int; the wrapped negation gives the
        // lowest int again. The remainder below needs the same two guards.
        if (right.Int == 0) return Value::Of(0);
        return Value::Of(right.Int == -1 ? Wrap(0 - a) : left.Int / right.Int);
    case Op::Remainder:
        if (!areInts) return Value::Of(std::fmod(left.AsFloat(), right.AsFloat()));
        if (right.Int == 0) return left;
        return Value::Of(right.Int == -1 ? 0 : left.Int % right.Int);
    case Op::Power: return Power(left, right);
    // On a tie the left operand stays, with its kind.
    case Op::Min: return IsLess(right, left) ? right : left;
    case Op::Max: return IsLess(left, right) ? right : left;
    case Op::Random: return DrawFloat(left.AsFloat(), right.AsFloat());
    case Op::RandomInt: return DrawInt(left.AsInt(), right.AsInt());
    case Op::ArcTangent2: return Value::Of(std::atan2(left.AsFloat(), right.AsFloat()));
    default: // LogarithmOf
        // The second operand is the base: LOG(8, 2) is 3. With one argument LOG has base 10.
        return Value::Of(static_cast<float>(std::log(double(left.AsFloat())) / std::log(double(right.AsFloat()))));
    }
}

Value Apply(Op operation, Value operand) {
    const float value = operand.AsFloat();
    // A Bool counts as whole here, unlike in AreInts, so rounding a truth value gives an Int.
    const bool isWhole = !IsFloat(operand);
    switch (operation) {
    case Op::Negate: return isWhole ? Value::Of(Wrap(0u - static_cast<std::uint32_t>(operand.Int))) : Value::Of(-value);
    // Halves go to the even neighbour in the default rounding mode: 2.5 gives 2 and 3.5 gives 4.
    case Op::Round: return Value::Of(isWhole ? operand.Int : ToInt(std::nearbyint(value)));
    case Op::Floor: return Value::Of(isWhole ? operand.Int : ToInt(std::floor(value)));
    case Op::Ceiling: return Value::Of(isWhole ? operand.Int : ToInt(std::ceil(value)));
    case Op::Absolute:
        if (!isWhole) return Value::Of(std::abs(value));
        return operand.Int < 0 ? Apply(Op::Negate, operand) : Value::Of(operand.Int);
    case Op::Sign:
        return isWhole ? Value::Of((operand.Int > 0) - (operand.Int < 0)) : Value::Of(value < 0 ? -1.0f : 1.0f);
    case Op::Sine: return Value::Of(std::sin(value));
    case Op::Cosine: return Value::Of(std::cos(value));
    case Op::Tangent: return Value::Of(std::tan(value));
    case Op::ArcTangent: return Value::Of(std::atan(value));
    case Op::ToDegrees: return Value::Of(value * (180 / std::numbers::pi_v<float>));
    case Op::ToRadians: return Value::Of(value * (std::numbers::pi_v<float> / 180));
    case Op::Logarithm: return Value::Of(std::log10(value));
    default: return Value::Of(!operand.AsBool()); // Not
    }
}

bool IsDigit(char letter) {
    return letter >= '0' && letter <= '9';
}
bool IsNameLetter(char letter) {
    return IsDigit(letter) || letter == '_' || (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z');
}

} // namespace

int FormulaValue::AsInt() const {
    return Kind == Type::Float ? ToInt(Float) : Int;
}

// The operation tells which union member is valid: Constant for Push, Target for jumps and calls.
// The others use neither.
struct FormulaText::Instruction {
    Op Operation;
    union {
        FormulaValue Constant;
        int Target; // of a jump: an instruction; of a call: a formula of the record
    };
};

// One evaluation shares this record with the formulas that it calls. Depth falls again when a call
// returns, Steps only grows, and a Fault once set ends each Run on the way out.
struct FormulaText::Call {
    int Depth = 0;
    std::size_t Steps = 0;
    const char* Fault = nullptr;
};

// Turns the text into instructions for a stack, operands before their operator. Loosest binding first: OR, AND,
// equality, order, sums, products, powers (right to left), minus. A minus belongs to its number: -2^2 is 4.
class FormulaCompiler {
public:
    // The compiler only views the formula's text, so the formula must outlive it.
    explicit FormulaCompiler(const FormulaText& formula) : _formula(formula), _rest(formula._text) {}

    std::vector<FormulaText::Instruction> Compile() {
        Alternative();
        // The grammar stops at the first thing that it cannot use, so leftovers mean a faulty
        // text: "1 2" ends here with "unexpected '2'".
        if (Peek()) throw DatabaseException("unexpected '" + std::string(_rest) + "'");
        return std::move(_program);
    }

private:
    using Instruction = FormulaText::Instruction;

    // Each level first compiles the next tighter one, then its own operators after their right
    // operand. So 2 + 3 * 4 becomes 2, 3, 4, Multiply, Add.
    void Alternative() {
        Conjunction();
        while (TakeWord("OR")) Binary(Op::Or, &FormulaCompiler::Conjunction);
    }
    void Conjunction() {
        Equality();
        while (TakeWord("AND")) Binary(Op::And, &FormulaCompiler::Equality);
    }
    // There is no loop here or in Order, so comparisons do not chain: in "1 < 2 < 3" the second
    // "<" is left over and rejected.
    void Equality() {
        Order();
        if (Take("==")) return Binary(Op::Equal, &FormulaCompiler::Order);
        if (Take("!=")) return Binary(Op::NotEqual, &FormulaCompiler::Order);
    }
    void Order() {
        Sum();
        // The two-letter signs must be tried first; otherwise "<" would match the start of "<="
        // and leave the "=" behind.
        if (Take("<=")) return Binary(Op::LessOrEqual, &FormulaCompiler::Sum);
        if (Take(">=")) return Binary(Op::GreaterOrEqual, &FormulaCompiler::Sum);
        if (Take("<")) return Binary(Op::Less, &FormulaCompiler::Sum);
        if (Take(">")) return Binary(Op::Greater, &FormulaCompiler::Sum);
    }
    void Sum() {
        Product();
        while (true) {
            if (Take("+"))
                Binary(Op::Add, &FormulaCompiler::Product);
            else if (Take("-"))
                Binary(Op::Subtract, &FormulaCompiler::Product);
            else
                return;
        }
    }
    void Product() {
        Power();
        while (true) {
            if (Take("*"))
                Binary(Op::Multiply, &FormulaCompiler::Power);
            else if (Take("/"))
                Binary(Op::Divide, &FormulaCompiler::Power);
            else if (Take("%"))
                Binary(Op::Remainder, &FormulaCompiler::Power);
            else
                return;
        }
    }
    // Negate is emitted before "^" is looked for, which binds the minus to the base. The exponent
    // is again a Power, so 2^3^2 is 2^9, or 512.
    void Power() {
        const bool isNegative = Take("-");
        Factor();
        if (isNegative) Emit(Op::Negate, 0);
        if (Take("^")) Binary(Op::Power, &FormulaCompiler::Power);
    }

    void Factor() {
        const char next = Peek();
        if (IsDigit(next)) return Number();
        if (IsNameLetter(next)) return Name();
        // Whatever is neither number nor name must be a parenthesis. This is also where a text
        // that ends too early fails, since Peek then gives 0.
        Expect("(");
        Enclosed();
        Expect(")");
    }

    // What stands in parentheses: the only way down that has no end of its own.
    void Enclosed() {
        if (++_nesting > MaxNesting) throw DatabaseException("too many parentheses");
        Alternative();
        --_nesting;
    }

    void Number() {
        std::size_t length = 0;
        while (length < _rest.size() && IsDigit(_rest[length])) ++length;
        // A point belongs to the number only if a digit follows it.
        if (length + 1 < _rest.size() && _rest[length] == '.' && IsDigit(_rest[length + 1]))
            for (++length; length < _rest.size() && IsDigit(_rest[length]);) ++length;
        const auto digits = TakeFront(length);

        double number = std::numeric_limits<double>::infinity(); // stays when there are too many digits
        std::from_chars(digits.data(), digits.data() + digits.size(), number, std::chars_format::fixed);
        // The value decides the kind, not the spelling: "2.0" is the Int 2, and "3000000000"
        // becomes a float because it exceeds the int range.
        const bool isInt = number <= 2147483647 && number == std::floor(number);
        Push(isInt ? Value::Of(static_cast<int>(number)) : Value::Of(static_cast<float>(number)));
    }

    void Name() {
        std::size_t length = 0;
        while (length < _rest.size() && IsNameLetter(_rest[length])) ++length;
        const auto name = TakeFront(length);
        if (Take("(")) {
            Function(name);
            Expect(")");
        } else {
            Variable(name);
        }
    }

    void Variable(std::string_view name) {
        // The first match wins, so the constants hide an argument of the same name, the argument
        // hides a size class, and a size class hides a variable of the record.
        if (name == "TRUE") return Push(Value::Of(true));
        if (name == "FALSE") return Push(Value::Of(false));
        if (name == _formula._signature.Argument) return Emit(Op::Argument, 1);
        if (_formula._signature.KnowsSizes)
            for (const auto& [size, value] : Sizes)
                if (size == name) return Push(Value::Of(static_cast<int>(value)));
        for (const auto& variable : _formula._scope.Variables)
            if (variable.Name == name) return Push(variable.Value);
        throw DatabaseException("Variable '" + std::string(name) + "' not defined");
    }

    void Function(std::string_view name) {
        if (name == "IF") return Branches();
        if (name == "MIN") return Fold(Op::Min);
        if (name == "MAX") return Fold(Op::Max);

        const auto& formulas = _formula._scope.Formulas;
        const auto formula =
            std::find_if(formulas.begin(), formulas.end(), [&](const auto& other) { return other->Is().Name == name; });
        const bool isBuiltIn =
            std::any_of(std::begin(BuiltIns), std::end(BuiltIns), [&](auto& other) { return other.Name == name; });
        // The name is checked before the arguments are compiled, so an unknown function is
        // reported ahead of faults inside its parentheses.
        if (!isBuiltIn && formula == formulas.end())
            throw DatabaseException("Function '" + std::string(name) + "' not defined: Unknown name");

        const int arguments = Arguments();
        // The count picks between entries of the same name. The arguments leave one result, hence
        // the growth of 1 - arguments. A built-in name with the wrong count fails below even if
        // the record has a formula of that name.
        for (const auto& builtIn : BuiltIns)
            if (builtIn.Name == name && builtIn.Arguments == arguments) return Emit(builtIn.Operation, 1 - arguments);
        if (isBuiltIn || arguments != 1) throw WrongCount();
        Emit(Op::Call, 0);
        // The index is used again at each call, so the scope's list of formulas must keep its
        // order once a text is compiled.
        _program.back().Target = static_cast<int>(formula - formulas.begin());
    }

    int Arguments() {
        if (Peek() == ')') return 0;
        int count = 0;
        do {
            Enclosed();
            ++count;
        } while (Take(","));
        return count;
    }

    // Combines after each further argument: MIN(a, b, c) becomes a, b, Min, c, Min, which keeps
    // the stack low. A single argument is its own result.
    void Fold(Op operation) {
        if (Peek() == ')') throw WrongCount();
        Enclosed();
        while (Take(",")) Binary(operation, &FormulaCompiler::Enclosed);
    }

    // IF(condition, result, condition, result, ..., otherwise): only what is chosen is worked out.
    void Branches() {
        // Jump targets are filled in once they are known. IF(a, 1, 2) becomes 0: a, 1: JumpUnless
        // 4, 2: Push 1, 3: Jump 5, 4: Push 2, and 5 is the end. The exits of all branches wait
        // here until the end of the whole IF.
        std::vector<std::size_t> exits;
        if (Peek() == ')') throw WrongCount();
        Enclosed();
        if (Peek() != ',') throw WrongCount();
        while (Take(",")) {
            const auto skip = _program.size();
            Emit(Op::JumpUnless, -1);
            Enclosed();
            exits.push_back(_program.size());
            Emit(Op::Jump, -1); // the next branch takes the same place on the stack
            _program[skip].Target = static_cast<int>(_program.size());
            // A result must be followed by another condition or the final alternative, so an even
            // number of arguments is an error.
            if (!Take(",")) throw WrongCount();
            Enclosed();
        }
        for (const auto exit : exits) _program[exit].Target = static_cast<int>(_program.size());
    }

    static DatabaseException WrongCount() { return DatabaseException("Wrong parameters count"); }

    void Binary(Op operation, void (FormulaCompiler::*operand)()) {
        // Only nested operands add up: a sum finishes each operand before the next, while in a
        // chain of powers each exponent is compiled inside the one before.
        if (++_nesting > MaxNesting * 2) throw DatabaseException("too many powers");
        (this->*operand)();
        --_nesting;
        Emit(operation, -1);
    }

    // The growth is what the instruction adds to the stack at run time. It must match what Run
    // does, as this count is the only check on the stack's size.
    void Emit(Op operation, int growth) {
        _stack += growth;
        if (_stack > MaxStack) throw DatabaseException("too long");
        _program.push_back({operation, {}});
    }
    void Push(Value constant) {
        Emit(Op::Push, 1);
        _program.back().Constant = constant;
    }

    char Peek() {
        while (!_rest.empty() && std::string_view(" \t\r\n").find(_rest.front()) != std::string_view::npos)
            _rest.remove_prefix(1);
        return _rest.empty() ? '\0' : _rest.front();
    }
    std::string_view TakeFront(std::size_t length) {
        const auto front = _rest.substr(0, length);
        _rest.remove_prefix(length);
        return front;
    }
    bool Take(std::string_view symbol) {
        Peek();
        if (!_rest.starts_with(symbol)) return false;
        _rest.remove_prefix(symbol.size());
        return true;
    }
    bool TakeWord(std::string_view word) {
        Peek();
        // Keeps a longer name from being split: "ORDER" does not begin with the operator OR.
        const bool isWhole = _rest.size() <= word.size() || !IsNameLetter(_rest[word.size()]);
        return isWhole && Take(word);
    }
    void Expect(std::string_view symbol) {
        if (Take(symbol)) return;
        const auto found = _rest.empty() ? "the end" : "'" + std::string(_rest) + "'";
        throw DatabaseException("expected '" + std::string(symbol) + "' before " + found);
    }

    const FormulaText& _formula;
    std::string_view _rest;
    std::vector<Instruction> _program;
    int _stack = 0;
    int _nesting = 0;
};

FormulaText::FormulaText(const FormulaScope& scope, const Signature& signature, std::string text)
    : _scope(scope),
      _signature(signature),
      _text(std::move(text)) {}

// The destructor is defined here because destroying the program needs the complete Instruction
// type.
FormulaText::~FormulaText() = default;

void FormulaText::Compile() const {
    try {
        if (!_text.empty()) _program = FormulaCompiler(*this).Compile();
    } catch (const DatabaseException& error) {
        Report(error.what());
    }
    // An empty text and a faulty one both become a program that pushes 0. The program must not
    // stay empty: Run would compile it again each time and would find no result on the stack.
    if (_program.empty()) _program.push_back({Op::Push, {.Constant = Value::Of(0)}});
}

void FormulaText::Report(const std::string& fault) const {
    // Formulas may be evaluated very often, so only the first fault of a text is logged.
    if (_isReported) return;
    _isReported = true;
    const auto origin = _scope.ModName.empty() ? "" : " (mod " + _scope.ModName + ')';
    Common::EngineLog().LogException(DatabaseException("Failed to parse expression '" + _text.substr(0, MaxQuoted) +
                                                       "' of " + std::string(_signature.Name) + ": " +
                                                       fault.substr(0, MaxQuoted) + origin));
}

Value FormulaText::Evaluate(Value argument) const {
    Call call;
    const auto result = Run(argument, call);
    if (!call.Fault) return result;
    Report(call.Fault);
    // The bounds hold after a fault too: with a least value of 1 the result is 1, not 0.
    return Bound(Value::Of(0));
}

Value FormulaText::Run(Value argument, Call& call) const {
    if (_program.empty()) Compile();
    // The whole program is charged in advance, including branches that are not taken. Jumps only
    // lead forward, so one run cannot exceed its own length and only calls can multiply the work.
    call.Steps += _program.size();
    if (call.Steps > MaxSteps) {
        call.Fault = "it takes too many steps";
        return Value::Of(0);
    }
    // A calling formula may pass another kind than this one takes: 2.7 arrives as 2 in a formula
    // that takes an int.
    argument = _signature.TakesFloat ? Value::Of(argument.AsFloat()) : Value::Of(argument.AsInt());

    Value stack[MaxStack + 1];
    Value* top = stack; // the free place above the last operand
    for (std::size_t next = 0; next < _program.size();) {
        const auto& instruction = _program[next++];
        switch (instruction.Operation) {
        case Op::Push: *top++ = instruction.Constant; break;
        case Op::Argument: *top++ = argument; break;
        case Op::Jump: next = instruction.Target; break;
        case Op::JumpUnless:
            // Takes the condition off the stack whether or not it jumps.
            if (!(--top)->AsBool()) next = instruction.Target;
            break;
        case Op::Call:
            // The zeros returned with a fault are never used as results, since Evaluate discards
            // them.
            if (call.Depth >= MaxNesting) call.Fault = "it calls itself without end";
            if (call.Fault) return Value::Of(0);
            ++call.Depth;
            // The result replaces the argument in its place, already bounded by the called
            // formula's own limits.
            top[-1] = _scope.Formulas[instruction.Target]->Run(top[-1], call);
            --call.Depth;
            if (call.Fault) return Value::Of(0);
            break;
        default:
            // The kind of an operand is known only at run time, so the compiler cannot reject
            // this.
            if (instruction.Operation == Op::Negate && top[-1].Kind == Value::Type::Bool) {
                call.Fault = "a truth value has no negative";
                return Value::Of(0);
            }
            if (instruction.Operation >= Op::Negate) {
                top[-1] = Apply(instruction.Operation, top[-1]);
            } else {
                --top;
                // The left operand was pushed first and lies below the right one; the result takes
                // its place.
                top[-1] = Combine(instruction.Operation, top[-1], top[0]);
            }
        }
    }
    return Bound(top[-1]);
}

Value FormulaText::Bound(Value result) const {
    // The bounds pass through ToInt as well, so an upper bound of 2147483648 becomes the greatest
    // int.
    if (!_signature.GivesFloat)
        return Value::Of(std::clamp(result.AsInt(), ToInt(_signature.Least), ToInt(_signature.Greatest)));
    const float value = result.AsFloat();
    const auto least = static_cast<float>(_signature.Least);
    const auto greatest = static_cast<float>(_signature.Greatest);
    return Value::Of(value < least ? least : value > greatest ? greatest : value); // what is no number stays
}

template <class Result, class Argument> Result Formula<Result, Argument>::operator()(Argument argument) const {
    // A formula without a text gives 0 with no bounds applied, as the bounds belong to the text.
    if (!_text) return 0;
    if constexpr (std::is_same_v<Argument, float>) {
        return _text->Evaluate(Value::Of(argument)).AsFloat();
    } else {
        const auto result = _text->Evaluate(Value::Of(static_cast<int>(argument)));
        if constexpr (std::is_same_v<Result, float>)
            return result.AsFloat();
        else
            return result.AsInt();
    }
}

// The call operator is defined only in this file, so another pairing of result and argument needs
// its own line here to link.
template class Formula<int, int>;
template class Formula<float, int>;
template class Formula<float, float>;
template class Formula<int, SizeClass>;

} // namespace GameDatabase
