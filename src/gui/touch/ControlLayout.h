#pragma once

#include "common/math/Vector2.h"

#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Services {
class GameSettings;
}

namespace Gui {

// Where the player wants one on-screen control. Its middle counts from the screen's lower left corner.
struct ControlPlace {
    std::string Name;
    Common::Vector2 Position;
    float Size = 0;
    bool DoubleTaps = true;

    bool operator==(const ControlPlace&) const = default;
};

// The on-screen controls that are shown in flight, and how they move the ship.
struct ControlLayout {
    static constexpr int PresetCount = 4;

    std::vector<ControlPlace> Controls;
    bool SlideToMove = false;
    bool ThrustWithJoystick = false;
    bool StopWhenWeaponActive = false;

    static ControlLayout Preset(int index);
    // The first preset stands in for a setting that places no control at all.
    static ControlLayout Load(const Services::GameSettings& settings);
    void Save(Services::GameSettings& settings) const;
};

// The stored form is "Joystick,220,160,300 Action0,1150,70,120,1": name, x, y, size, and 1 to turn double taps off.
// An entry that can't be read is logged and skipped.
std::vector<ControlPlace> ParseControls(std::string_view text);
std::string FormatControls(std::span<const ControlPlace> controls);

void ReportUnknownControl(std::string_view name);

} // namespace Gui
