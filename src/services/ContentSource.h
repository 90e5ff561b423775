#pragma once

#include "common/Signal.h"

#include <optional>
#include <string>
#include <string_view>

namespace Services {

// What the loaded database brings along beside its records, as files, found by name in any letter case.
class ContentSource {
public:
    virtual ~ContentSource() = default;
    virtual std::optional<std::string> GetLocalization(std::string_view language) const = 0;
    virtual std::optional<std::string> GetImage(std::string_view name) const = 0;
    virtual std::optional<std::string> GetAudioClip(std::string_view name) const = 0;
    virtual const Common::Signal<>& ContentChanged() const = 0; // the files are others now
};

} // namespace Services
