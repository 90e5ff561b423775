#pragma once

#include <type_traits>

namespace Combat {

// An enumeration whose values are bits says so with `template <> inline constexpr bool IsFlagSet<Name> = true;`.
template <class Enum> inline constexpr bool IsFlagSet = false;

template <class Enum>
concept FlagSet = IsFlagSet<Enum>;

template <FlagSet Flags> constexpr Flags operator|(Flags first, Flags second) {
    return static_cast<Flags>(static_cast<unsigned>(first) | static_cast<unsigned>(second));
}

template <FlagSet Flags> constexpr Flags& operator|=(Flags& flags, Flags other) {
    return flags = flags | other;
}

// Whether every bit of `other` is set. So everything contains `None`.
template <FlagSet Flags> constexpr bool Contains(Flags flags, Flags other) {
    return (flags | other) == flags;
}

template <FlagSet Flags> constexpr Flags Remove(Flags flags, Flags other) {
    return static_cast<Flags>(static_cast<unsigned>(flags) & ~static_cast<unsigned>(other));
}

} // namespace Combat
