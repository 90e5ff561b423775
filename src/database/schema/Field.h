#pragma once

#include "database/schema/Formula.h"
#include "database/Types.h"

#include <limits>
#include <tuple>
#include <type_traits>

// How records read themselves. A record is a struct whose members say where their values come from:
//
//     float FireRate = Field("FireRate", 0, 0, 100);            // key, default, least, greatest
//     const VisualEffect* Effect = Field("VisualEffect");       // the record with that id, or none
//     List<ImpactEffect> Effects = Field("Effects");            // nested records
//
// The members are read in their order from the JSON object that the database has at hand. Without one, as in
// `WeaponStats stats;`, they take their defaults. Numbers out of bounds are moved to the nearest one.
namespace GameDatabase {

inline constexpr int MaxInt = std::numeric_limits<int>::max();
inline constexpr float MaxFloat = 3.402823e38f; // "no upper bound", a little below the greatest float

class Field {
public:
    explicit constexpr Field(const char* key) : _key(key) {}
    constexpr Field(const char* key, const char* value) : _key(key), _text(value) {}
    template <class Number>
    requires std::is_arithmetic_v<Number>
    constexpr Field(const char* key, Number value) : _key(key), _value(value) {}
    template <class Number>
    requires std::is_arithmetic_v<Number>
    constexpr Field(const char* key, Number value, double least, double greatest)
        : _key(key),
          _value(value),
          _least(least),
          _greatest(greatest) {}

    operator int() const;
    operator float() const;
    operator bool() const;
    operator std::string() const;
    operator Vector2() const;
    operator Common::Color() const;
    operator Common::AudioClipId() const;
    operator Layout() const;

    template <class Enum>
    requires std::is_enum_v<Enum>
    operator Enum() const { return static_cast<Enum>(Enumerator()); }

    // References, nested records and lists.
    template <class T>
    requires(!std::is_enum_v<T> && !std::is_arithmetic_v<T>) [[gnu::used]] operator T() const;

private:
    int Enumerator() const;

    const char* _key;
    const char* _text = "";
    double _value = 0;
    double _least = -std::numeric_limits<double>::infinity();
    double _greatest = std::numeric_limits<double>::infinity();
};

// A reference without which the record is of no use. Messages call it by `name`.
class Required {
public:
    constexpr Required(const char* key, const char* name) : _key(key), _name(name) {}

    template <class T> [[gnu::used]] operator const T*() const;

private:
    const char* _key;
    const char* _name;
};

// The first character of a text, in any script.
char32_t Letter(const char* key, char32_t fallback = 0);

SpriteId Image(const char* key, SpriteId::Type category, const char* fallback = "");
PrefabId Prefab(const char* key, PrefabId::Type kind);

// The text of a formula: key, name of its argument, default, least and greatest result.
class FormulaField {
public:
    constexpr FormulaField(const char* key, const char* argument, const char* text, double least = -2147483648.0,
                           double greatest = 2147483648.0)
        : _key(key),
          _argument(argument),
          _text(text),
          _least(least),
          _greatest(greatest) {}

    template <class Result, class Argument> operator Formula<Result, Argument>() const {
        return Formula<Result, Argument>(
            Read(std::is_same_v<Result, float>, std::is_same_v<Argument, float>, std::is_same_v<Argument, SizeClass>));
    }

private:
    std::shared_ptr<const FormulaText> Read(bool givesFloat, bool takesFloat, bool knowsSizes) const;

    const char* _key;
    const char* _argument;
    const char* _text;
    double _least;
    double _greatest;
};

// What every record with an id begins with. The record is known from here on, so that others may refer back to it while
// it is still being read.
template <class T, ItemType type> struct Item {
    static constexpr ItemType RecordType = type;

    ItemId<T> Id;

    [[gnu::used]] Item();
};

// A record of which a database has one.
template <ItemType type> struct SettingsRecord { static constexpr ItemType RecordType = type; };

// Marks one of the forms that a record may take.
template <auto type> struct Form { static constexpr auto Type = type; };

// A record's part that comes in several forms, chosen by a number:
//
//     content.Form.Visit(Match{[&](const LootContent_Fuel& fuel) { ... }, [](const auto&) {}});
//     if (auto* spawn = trigger.Form.As<BulletTrigger_SpawnBullet>()) ...
template <class... Forms> class OneOf {
public:
    template <class T>
    requires(std::is_same_v<T, Forms> || ...) explicit OneOf(T form)
        : OneOf(std::make_shared<const T>(std::move(form)), IndexOf<T>()) {}
    OneOf(std::shared_ptr<const void> form, int index) : _form(std::move(form)), _index(index) {}

    template <class Visitor> decltype(auto) Visit(Visitor&& visitor) const {
        using First = std::tuple_element_t<0, std::tuple<Forms...>>;
        using Result = std::invoke_result_t<Visitor&, const First&>;
        static constexpr Result (*visits[])(const void*, std::remove_reference_t<Visitor>&) = {
            [](const void* form, std::remove_reference_t<Visitor>& visit) -> Result {
                return visit(*static_cast<const Forms*>(form));
            }...};
        return visits[_index](_form.get(), visitor);
    }
    template <class T> const T* As() const {
        return _index == IndexOf<T>() ? static_cast<const T*>(_form.get()) : nullptr;
    }

private:
    template <class T> static constexpr int IndexOf() {
        int index = 0;
        (void)((std::is_same_v<T, Forms> || (++index, false)) || ...);
        return index;
    }

    std::shared_ptr<const void> _form; // never none; copies share it
    int _index;
};

// Reads the form that the key's number names. Messages call the record by `family`.
class Choice {
public:
    constexpr Choice(const char* key, const char* family) : _key(key), _family(family) {}

    template <class... Forms> [[gnu::used]] operator OneOf<Forms...>() const;

private:
    const char* _key;
    const char* _family;
};

template <class... Visitors> struct Match : Visitors... { using Visitors::operator()...; };
template <class... Visitors> Match(Visitors...) -> Match<Visitors...>;

} // namespace GameDatabase
