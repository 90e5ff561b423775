#include "engine/text/Text.h"

#include "common/text/Unicode.h"
#include "engine/graphics/CanvasFrame.h"
#include "engine/text/Fonts.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <unordered_map>
#include <utility>

namespace Engine {
namespace {

using Common::Vector2;

std::u32string Decode(std::string_view text) {
    std::u32string result;
    result.reserve(text.size());
    while (!text.empty()) result += Common::TakeCharacter(text);
    return result;
}

// Chinese and Japanese break anywhere, but for marks that belong to the letter before or after them.
bool IsIdeographic(char32_t letter) {
    return (letter >= 0x2E80 && letter < 0xA4D0) || (letter >= 0xF900 && letter < 0xFB00) ||
           (letter >= 0xFF00 && letter < 0xFFF0) || letter >= 0x20000;
}
bool StaysWithPrevious(char32_t letter) {
    return std::u32string_view(
               U"、。，．：；！？）」』】〕》〉”’ー々…‥・ぁぃぅぇぉっゃゅょァィゥェォッャュョ%％,.:;!?)]}")
               .find(letter) != std::u32string_view::npos;
}
bool StaysWithNext(char32_t letter) {
    return std::u32string_view(U"（「『【〔《〈“‘([{").find(letter) != std::u32string_view::npos;
}
bool MayBreakBetween(char32_t before, char32_t after) {
    if (after == ' ') return false; // a space ends its line
    if (before == ' ') return true;
    if (StaysWithPrevious(after) || StaysWithNext(before)) return false;
    return before == '-' || before == U'–' || before == U'—' || IsIdeographic(before) || IsIdeographic(after);
}

struct Line {
    std::size_t Begin, End;
    float Width; // in letter sizes, without the spaces at its end
};

} // namespace

// Sets one text. All widths are in letter sizes until the size is settled.
class Typesetter {
public:
    Typesetter(std::string_view text, const TextStyle& style) : _text(Decode(text)), _style(style) {
        _letters.reserve(_text.size());
        for (const auto letter : _text) _letters.push_back(Fonts::Shared().Find(letter, style.Bold));
    }

    TextBlock Set() {
        float size = _style.Size;
        if (_style.MinSize > 0 && _style.MinSize < size && !Fits(size)) {
            float low = _style.MinSize, high = size;
            while (high - low > 0.25f) {
                const float middle = (low + high) / 2;
                (Fits(middle) ? low : high) = middle;
            }
            size = low;
        }
        return Place(size);
    }

private:
    bool Fits(float size) {
        const auto lines = Break(size);
        const auto widest = std::ranges::max(lines, {}, &Line::Width).Width * size;
        return (_style.Area.X <= 0 || (!_cutsWords && widest <= _style.Area.X + 0.01f)) &&
               (_style.Area.Y <= 0 || float(lines.size()) * _style.LineHeight * size <= _style.Area.Y + 0.01f);
    }

    std::vector<Line> Break(float size) {
        const float limit = _style.Area.X > 0 ? _style.Area.X / size + 1e-4f : INFINITY;
        std::vector<Line> lines;
        _cutsWords = false;
        Line line{0, 0, 0}, lastWhole{0, 0, 0}; // the latter up to where the line may break
        float pen = 0;
        for (std::size_t i = 0; i < _text.size(); ++i) {
            if (_text[i] == '\n') {
                line.End = i;
                lines.push_back(line);
                line = lastWhole = {i + 1, i + 1, 0};
                pen = 0;
                continue;
            }
            if (i > line.Begin && MayBreakBetween(_text[i - 1], _text[i])) lastWhole = {line.Begin, i, line.Width};
            const float end = pen + _letters[i].Advance;
            if (end > limit && _text[i] != ' ' && i > line.Begin) {
                if (lastWhole.End == line.Begin) {
                    _cutsWords = true;
                    lastWhole = {line.Begin, i, line.Width};
                }
                lines.push_back(lastWhole);
                i = lastWhole.End - 1; // goes on behind the break
                line = lastWhole = {i + 1, i + 1, 0};
                pen = 0;
                continue;
            }
            pen = end + _style.LetterSpacing;
            if (_text[i] != ' ') line.Width = end;
        }
        line.End = _text.size();
        lines.push_back(line);
        return lines;
    }

    TextBlock Place(float size) {
        const auto lines = Break(size);
        TextBlock block;
        block._letterSize = size;
        block._lines = int(lines.size());
        const float lineHeight = _style.LineHeight * size;
        block._size = {std::ranges::max(lines, {}, &Line::Width).Width * size, float(lines.size()) * lineHeight};

        const float across = float(_style.Horizontal) / 2, down = float(_style.Vertical) / 2;
        const float top = _style.Area.Y * (1 - down) + block._size.Y * down;
        for (std::size_t i = 0; i < lines.size(); ++i) {
            // Capitals stand in the middle of their line.
            Vector2 pen{(_style.Area.X - lines[i].Width * size) * across,
                        top - lineHeight * (float(i) + 0.5f) - Fonts::CapitalHeight * size / 2};
            for (auto k = lines[i].Begin; k < lines[i].End; ++k) {
                const auto& letter = _letters[k];
                if (_text[k] > ' ') block._letters.push_back({letter.Font, letter.Glyph, pen});
                pen.X += (letter.Advance + _style.LetterSpacing) * size;
            }
        }
        return block;
    }

    std::u32string _text;
    const TextStyle& _style;
    std::vector<Fonts::Letter> _letters;
    bool _cutsWords = false;
};

const std::vector<Shape>& TextBlock::Shapes(float pixelsPerUnit) const {
    if (_pixelsPerUnit == pixelsPerUnit) return _shapes;
    _pixelsPerUnit = pixelsPerUnit;
    _shapes.clear();
    for (const auto& letter : _letters) {
        const Vector2 pen = letter.Position * pixelsPerUnit;
        const float left = std::floor(pen.X), baseline = std::round(pen.Y);
        const auto glyph = Fonts::Shared().Draw(letter.Font, letter.Glyph, _letterSize * pixelsPerUnit, pen.X - left);
        if (!glyph.Page) continue;
        auto shape = std::ranges::find(_shapes, glyph.Page, &Shape::Texture);
        if (shape == _shapes.end()) shape = _shapes.insert(shape, {glyph.Page});
        const auto& box = glyph.Box;
        shape->Add({(left + box.X) / pixelsPerUnit, (baseline + box.Y) / pixelsPerUnit, box.Width / pixelsPerUnit,
                    box.Height / pixelsPerUnit},
                   {}, glyph.Region);
    }
    return _shapes;
}

namespace {

// The texts of late. What one generation doesn't ask for is gone with the next.
class TextMemory {
public:
    std::shared_ptr<const TextBlock> Get(std::string_view text, const TextStyle& style) {
        const Key key{std::string(text), style};
        if (const auto found = _young.find(key); found != _young.end()) return found->second;
        if (_young.size() >= 1000) _old = std::exchange(_young, {});
        auto& place = _young[key];
        if (const auto found = _old.find(key); found != _old.end())
            place = found->second;
        else
            place = std::make_shared<const TextBlock>(Typesetter(text, style).Set());
        return place;
    }
    void Clear() {
        _young.clear();
        _old.clear();
    }

private:
    struct Key {
        std::string Text;
        TextStyle Style;
        bool operator==(const Key&) const = default;
    };
    struct Hash {
        std::size_t operator()(const Key& key) const {
            const std::hash<float> number;
            return std::hash<std::string>()(key.Text) ^ number(key.Style.Size) * 3 ^ number(key.Style.Area.X) * 5;
        }
    };
    using Blocks = std::unordered_map<Key, std::shared_ptr<const TextBlock>, Hash>;
    Blocks _young, _old;
};

TextMemory& Memory() {
    static TextMemory memory;
    return memory;
}

} // namespace

std::shared_ptr<const TextBlock> LayOut(std::string_view text, const TextStyle& style) {
    return Memory().Get(text, style);
}

Vector2 Measure(std::string_view text, const TextStyle& style) {
    return LayOut(text, style)->Size();
}

void SetFallbackFonts(std::vector<std::string> fonts) {
    Fonts::Shared().SetFallback(std::move(fonts));
    Memory().Clear();
}

PlainColor FindPlainColor() {
    return Fonts::Shared().Plain();
}

} // namespace Engine
