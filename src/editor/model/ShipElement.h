#pragma once

#include <array>
#include <stdexcept>

namespace ShipEditor {

// The three things that carry components: the hull and its two satellites.
enum class ShipElementType { Ship, SatelliteL, SatelliteR };
enum class SatelliteLocation { Left, Right };

inline constexpr std::array AllElements{ShipElementType::Ship, ShipElementType::SatelliteL,
                                        ShipElementType::SatelliteR};
inline constexpr std::array BothLocations{SatelliteLocation::Left, SatelliteLocation::Right};

constexpr ShipElementType ToShipElement(SatelliteLocation location) {
    if (location == SatelliteLocation::Left) return ShipElementType::SatelliteL;
    if (location == SatelliteLocation::Right) return ShipElementType::SatelliteR;
    throw std::logic_error("There is no such place for a satellite");
}

constexpr SatelliteLocation ToSatelliteLocation(ShipElementType element) {
    if (element == ShipElementType::SatelliteL) return SatelliteLocation::Left;
    if (element == ShipElementType::SatelliteR) return SatelliteLocation::Right;
    throw std::logic_error("This element is no satellite");
}

// One value for each element of a ship.
template <class T> class ShipElementContainer {
public:
    T& operator[](ShipElementType element) { return _values.at(static_cast<std::size_t>(element)); }
    const T& operator[](ShipElementType element) const { return _values.at(static_cast<std::size_t>(element)); }
    T& operator[](SatelliteLocation location) { return (*this)[ToShipElement(location)]; }
    const T& operator[](SatelliteLocation location) const { return (*this)[ToShipElement(location)]; }

private:
    std::array<T, AllElements.size()> _values{};
};

} // namespace ShipEditor
