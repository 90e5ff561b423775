#pragma once

#include "engine/graphics/CanvasFrame.h"

#include <array>
#include <map>
#include <memory>
#include <string>
#include <unordered_map>
#include <vector>

namespace Engine {

class FontFile;

// The font files in use and the sheets on which their letters are drawn. Inside the engine; texts go through Text.h.
class Fonts {
public:
    static constexpr float CapitalHeight = 0.65f; // as a share of the letter size

    struct Letter {
        const FontFile* Font = nullptr; // none: a box stands in
        unsigned Glyph = 0;
        float Advance = 0; // as a share of the letter size
    };
    struct Glyph {
        std::shared_ptr<const Texture> Page; // none: nothing to see
        Common::Rect Region;                 // on the page
        Common::Rect Box;                    // in pixels from the pen
    };

    static Fonts& Shared();

    void SetFallback(std::vector<std::string> fonts);
    std::string FindFile(std::string name) const; // empty: there is none

    Letter Find(char32_t letter, bool bold);
    // The letter as drawn for this size in pixels, its pen this share of a pixel to the right.
    Glyph Draw(const FontFile* font, unsigned glyph, float size, float shift);
    PlainColor Plain();

private:
    Fonts();
    ~Fonts();

    const FontFile* Open(const std::string& name, bool emboldens);
    Glyph Paint(const FontFile* font, unsigned glyph, int quarters, int phase);
    Glyph Put(int width, int height, std::span<const std::uint8_t> coverage, Common::Vector2 corner);
    void AddPage();

    std::map<std::string, std::string> _files; // of the system, by name in capitals
    std::vector<std::string> _fallback;
    std::map<std::pair<std::string, bool>, std::unique_ptr<FontFile>> _fonts;
    std::array<std::unordered_map<char32_t, Letter>, 2> _letters;

    std::vector<std::shared_ptr<Texture>> _pages;
    int _x = 0, _y = 0, _rowHeight = 0; // where the next letter goes on the last page
    std::unordered_map<std::uint64_t, Glyph> _glyphs;
};

} // namespace Engine
