#pragma once

#include <string>
#include <string_view>

namespace Common {

// Names a picture. The category says where it is looked for.
struct SpriteId {
    enum class Type {
        Default,
        Ship,
        ShipIcon,
        Component,
        Satellite,
        ActionButton,
        GuiIcon,
        SkillIcon,
        AvatarIcon,
        ArtifactIcon,
        Ammunition,
        Effect,
    };

    std::string Id;
    Type Category = Type::Default;

    explicit operator bool() const { return !Id.empty(); }
    bool operator==(const SpriteId&) const = default;
};

// Names a sound. An asterisk in the written name marks a sound that repeats.
struct AudioClipId {
    std::string Id;
    bool Loop = false;

    AudioClipId() = default;
    explicit AudioClipId(std::string_view name) : Id(name) {
        if (const auto asterisk = Id.find('*'); asterisk != std::string::npos) {
            Id.erase(asterisk, 1);
            Loop = true;
        }
    }

    explicit operator bool() const { return !Id.empty(); }
    bool operator==(const AudioClipId&) const = default;
};

} // namespace Common
