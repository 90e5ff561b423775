#include "gui/Device.h"

#include <algorithm>
#include <array>
#include <stdexcept>
#include <string>

#ifdef __APPLE__
#include <TargetConditionals.h>
#endif

namespace Gui {
namespace {

constexpr std::array<std::string_view, 7> Known = {"Editor", "Android", "Ios",   "Standalone",
                                                   "WebGL",  "Premium", "Online"};

constexpr std::array<std::string_view, 3> Own = {
#if defined(__ANDROID__)
    "Android",
#elif defined(__APPLE__) && TARGET_OS_IPHONE
    "Ios",
#elif defined(__EMSCRIPTEN__)
    "WebGL",
#else
    "Standalone",
#endif
    "Premium", "Online"};

} // namespace

std::span<const std::string_view> DeviceTraits() {
    return Own;
}

bool IsForDevice(std::string_view conditions, std::span<const std::string_view> traits) {
    bool isAsked = false, isMet = false;
    while (!conditions.empty()) {
        const auto end = std::min(conditions.find(' '), conditions.size());
        auto trait = conditions.substr(0, end);
        conditions.remove_prefix(std::min(end + 1, conditions.size()));

        const bool isMust = trait.starts_with('+'), isMustNot = trait.starts_with('-');
        if (isMust || isMustNot) trait.remove_prefix(1);
        if (std::ranges::find(Known, trait) == Known.end())
            throw std::invalid_argument("names an unknown device: " + std::string(trait));

        const bool has = std::ranges::find(traits, trait) != traits.end();
        if ((isMust && !has) || (isMustNot && has)) return false;
        if (isMust || isMustNot) continue;
        isAsked = true;
        isMet |= has;
    }
    return isMet || !isAsked;
}

} // namespace Gui
