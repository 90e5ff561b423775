#pragma once

// The depths at which a battle is drawn, from the back to the front. There are few, because pictures share a draw call
// only within one depth.
namespace Combat::Depth {

constexpr float Backdrop = -5; // planets
constexpr float Ground = -4;
constexpr float Shadows = -3;
constexpr float Wrecks = -2;
constexpr float Trails = -1;   // also flames, and the joints of tails
constexpr float Smoke = -0.5f; // Clouds hide no ship.
constexpr float Ships = 0;
constexpr float Turrets = 1;
constexpr float Shields = 3;
constexpr float Shots = 4;
constexpr float Flashes = 5;
constexpr float Texts = 6;

} // namespace Combat::Depth
