/*
 * Converts the player's control layout between text and ControlPlace records, and moves it to and
 * from the settings. Presets are written in the same text form and pass through the same parser.
 * Load parses the stored text and falls back to a preset when no entry survives, while Save
 * formats the records again. One bad entry costs only itself.
 */
#include "gui/touch/ControlLayout.h"

#include "common/Trace.h"
#include "services/GameSettings.h"

#include <algorithm>
#include <charconv>
#include <cmath>
#include <optional>

namespace Gui {
namespace {

constexpr float LargestNumber = 100000; // far beyond any screen

// The pieces are views, so the text must outlive them. Empty pieces are dropped and keep no place:
// "Joystick,,160,300" yields three fields, which ParseControl refuses.
std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> pieces;
    while (!text.empty()) {
        const auto end = std::min(text.find(separator), text.size());
        if (end > 0) pieces.push_back(text.substr(0, end));
        // The last piece has no separator after it, so without the limit this would remove more
        // than is left.
        text.remove_prefix(std::min(end + 1, text.size()));
    }
    return pieces;
}

std::optional<ControlPlace> ParseControl(std::string_view entry) {
    const auto fields = Split(entry, ',');
    if (fields.size() < 4) return std::nullopt;

    // A missing fifth field stays 0, which leaves double taps on. Fields after the fifth are
    // ignored.
    float numbers[4] = {};
    for (std::size_t i = 0; i < std::size(numbers) && i + 1 < fields.size(); ++i) {
        const auto* end = fields[i + 1].data() + fields[i + 1].size();
        const auto result = std::from_chars(fields[i + 1].data(), end, numbers[i]);
        // The whole field must be a number, so "12px" fails. The negated comparison also refuses
        // NaN, which from_chars can read and which would pass a plain "greater than" test.
        if (result.ec != std::errc() || result.ptr != end || !(std::abs(numbers[i]) <= LargestNumber))
            return std::nullopt;
    }
    const auto [x, y, size, noDoubleTaps] = numbers;
    if (size <= 0) return std::nullopt;
    return ControlPlace{std::string(fields[0]), {x, y}, size, noDoubleTaps == 0};
}

} // namespace

// An index other than 1, 2 or 3 gives the default layout, so 0 is the thumb layout.
ControlLayout ControlLayout::Preset(int index) {
    const std::string inRow = "Action0,1430,100,180 Action1,1240,100,180 Action2,1050,100,180 Action3,860,100,180 "
                              "Action4,670,100,180 Action5,480,100,180 ";
    const std::string aroundThrust = "Thrust,1350,170,320 Action0,1150,70,120 Action1,1130,190,120 "
                                     "Action2,1174,305,120 Action3,1274,378,120 Action4,1397,386,120 "
                                     "Action5,1504,330,120";
    const std::string joystick = "Joystick,220,160,300 ";
    // An arc round the right thumb, with the main action in its middle. Both ships have the room between the thumbs.
    const std::string underThumbs =
        "Joystick,178,178,262 Action0,1476,126,173 Action1,1307,97,120 Action2,1326,209,120 "
        "Action3,1412,285,120 Action4,1526,290,120 Action5,1469,393,120";
    switch (index) {
    case 1: return {.Controls = ParseControls(inRow), .SlideToMove = true, .ThrustWithJoystick = true};
    case 2: return {.Controls = ParseControls("Left,180,120,220 Right,400,120,220 " + aroundThrust)};
    case 3: return {.Controls = ParseControls(joystick + aroundThrust)};
    default: return {.Controls = ParseControls(underThumbs), .ThrustWithJoystick = true};
    }
}

ControlLayout ControlLayout::Load(const Services::GameSettings& settings) {
    auto controls = ParseControls(settings.ControlsLayout.Get());
    // Here the movement flags come from the preset too, and those in the settings are ignored.
    if (controls.empty()) return Preset(0);
    return {std::move(controls), settings.SlideToMove, settings.ThrustWidthJoystick, settings.StopWhenWeaponActive};
}

void ControlLayout::Save(Services::GameSettings& settings) const {
    settings.ControlsLayout = FormatControls(Controls);
    settings.SlideToMove = SlideToMove;
    settings.ThrustWidthJoystick = ThrustWithJoystick;
    settings.StopWhenWeaponActive = StopWhenWeaponActive;
}

std::vector<ControlPlace> ParseControls(std::string_view text) {
    std::vector<ControlPlace> controls;
    for (const auto entry : Split(text, ' ')) {
        if (auto control = ParseControl(entry))
            controls.push_back(std::move(*control));
        else
            ReportUnknownControl(entry);
    }
    return controls;
}

// Numbers are rounded to whole units: a control at 220.4, 160 with size 300 and no double taps
// becomes "Joystick,220,160,300,1". A name must hold no space or comma, as those separate entries
// and fields.
std::string FormatControls(std::span<const ControlPlace> controls) {
    std::string text;
    for (const auto& control : controls) {
        text += (text.empty() ? "" : " ") + control.Name;
        for (const float number : {control.Position.X, control.Position.Y, control.Size})
            text += ',' + std::to_string(std::lrint(number));
        if (!control.DoubleTaps) text += ",1";
    }
    return text;
}

// ParseControls passes the whole entry, so the log can show its numbers as well as its name.
void ReportUnknownControl(std::string_view name) {
    Common::EngineLog().LogWarning("Button not found: " + std::string(name));
}

} // namespace Gui
