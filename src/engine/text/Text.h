#pragma once

#include "common/math/Vector2.h"
#include "engine/graphics/Shape.h"

#include <memory>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {

enum class Horizontal { Left, Center, Right };
enum class Vertical { Top, Middle, Bottom };

// How a text is set. Sizes are in the units of whoever draws it.
struct TextStyle {
    float Size = 24;
    float MinSize = 0; // the letters shrink as far as this to fit the area; 0: they keep their size
    bool Bold = false;
    float LetterSpacing = 0;  // as a share of the size
    float LineHeight = 1.25f; // as a share of the size

    // Lines break at its width and stand in it as aligned. A side of 0 has no bound: the text is aligned to a point.
    Common::Vector2 Area;
    Engine::Horizontal Horizontal = Horizontal::Left;
    Engine::Vertical Vertical = Vertical::Top;

    bool operator==(const TextStyle&) const = default;
};

// A text whose lines and letters have their places. It stays sharp: its letters are drawn anew for each size on the
// screen. The position that it is drawn at is the lower left corner of its area.
class TextBlock {
public:
    Common::Vector2 Size() const { return _size; } // of the lines, whatever the area
    float LetterSize() const { return _letterSize; }
    int Lines() const { return _lines; }

    // The letters for a screen that shows a unit as this many pixels.
    const std::vector<Shape>& Shapes(float pixelsPerUnit) const;

private:
    friend class Typesetter;
    struct Letter {
        const class FontFile* Font;
        unsigned Glyph;
        Common::Vector2 Position; // of its start on the baseline
    };

    Common::Vector2 _size;
    float _letterSize = 0;
    int _lines = 0;
    std::vector<Letter> _letters;
    mutable float _pixelsPerUnit = 0;
    mutable std::vector<Shape> _shapes;
};

// Texts that were asked for lately are remembered, so measuring one and drawing it costs one layout.
std::shared_ptr<const TextBlock> LayOut(std::string_view text, const TextStyle& style);
Common::Vector2 Measure(std::string_view text, const TextStyle& style);

// A letter is taken from the first font that has it: those of the game, then the fallback fonts, then the system's most
// complete ones. A font is a file's path or its bare name in the system's font folders, letter case aside; "Name.ttc#2"
// is the third font of a collection. A missing one is logged and left out.
void SetFallbackFonts(std::vector<std::string> fonts);
bool HasSystemFont(const std::string& name);

} // namespace Engine
