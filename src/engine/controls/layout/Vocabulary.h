#pragma once

#include "common/math/Color.h"
#include "engine/graphics/Sprite.h"
#include "engine/text/Text.h"

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace Engine {

class Context;
class Control;

struct Lettering {
    TextStyle Style;
    Common::Color Tint;
};

// What layouts and controls name and the game explains. Without its own explanations a layout still shows.
struct Vocabulary {
    Vocabulary();

    // A text for a key; keys begin with "$".
    std::function<std::string(std::string_view key)> Text;
    // A colour by its role, "Window" or "WarningButtonText". Throws for a role that there isn't.
    std::function<Common::Color(std::string_view role)> Color;
    std::function<Lettering(std::string_view style)> Style;
    std::function<Sprite(std::string_view picture)> Picture;
    std::function<void(std::string_view sound)> Play;
    // Attributes of the game's own: what closes or opens a window. Says whether it knows the attribute.
    std::function<bool(Control& control, std::string_view attribute, std::string_view value)> Attribute;
    // Elements of the game's own.
    std::map<std::string, std::function<std::unique_ptr<Control>()>, std::less<>> Elements;
    // The game's services, for forms that show more than their layout can say.
    Engine::Context* Context = nullptr;

    std::string Resolve(std::string_view text) const { return text.starts_with('$') ? Text(text) : std::string(text); }
};

} // namespace Engine
