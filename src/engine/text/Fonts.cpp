#include "engine/text/Fonts.h"

#include "common/text/Unicode.h"
#include "common/Trace.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_OUTLINE_H

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <filesystem>

namespace Engine {
namespace {

constexpr int PageSize = 1024;
constexpr std::size_t MaxPages = 8;
constexpr int MaxQuarters = 4 * 220; // larger letters are enlarged pictures

FT_Library FreeType() {
    static const FT_Library library = [] {
        FT_Library created = nullptr;
        if (FT_Init_FreeType(&created) != 0) throw std::runtime_error("FreeType doesn't start");
        return created;
    }();
    return library;
}

} // namespace

class FontFile {
public:
    FontFile(const std::string& path, int index, int number, bool emboldens) : Number(number), Emboldens(emboldens) {
        if (FT_New_Face(FreeType(), path.c_str(), index, &Handle) != 0) throw std::runtime_error("not a font");
    }
    ~FontFile() { FT_Done_Face(Handle); }
    FontFile(const FontFile&) = delete;
    FontFile& operator=(const FontFile&) = delete;

    FT_Face Handle = nullptr;
    const int Number;
    const bool Emboldens; // a regular font in a bold text
};

Fonts& Fonts::Shared() {
    static Fonts fonts;
    return fonts;
}

Fonts::Fonts() {
    FreeType(); // lives longer than the fonts
    const std::string home = std::getenv("HOME") ? std::getenv("HOME") : "";
    for (const auto& folder : {home + "/.local/share/fonts", home + "/.fonts", std::string("/usr/local/share/fonts"),
                               std::string("/usr/share/fonts"), std::string("/system/fonts")}) {
        std::error_code error;
        using Walk = std::filesystem::recursive_directory_iterator;
        for (Walk file(folder, std::filesystem::directory_options::skip_permission_denied, error), end;
             !error && file != end; file.increment(error))
            if (file->is_regular_file(error))
                _files.emplace(Common::ToUpperCase(file->path().filename().string()), file->path().string());
    }
}

Fonts::~Fonts() = default;

void Fonts::SetFallback(std::vector<std::string> fonts) {
    _fallback = std::move(fonts);
    for (auto& letters : _letters) letters.clear();
}

// "Name.ttc#2" is the third font of a collection.
std::string Fonts::FindFile(std::string name) const {
    name.resize(std::min(name.find('#'), name.size()));
    const auto found = _files.find(Common::ToUpperCase(name));
    if (found != _files.end()) return found->second;
    std::error_code error;
    return std::filesystem::is_regular_file(name, error) ? name : "";
}

const FontFile* Fonts::Open(const std::string& name, bool emboldens) {
    const auto [place, isNew] = _fonts.try_emplace({name, emboldens});
    if (!isNew) return place->second.get();
    const auto path = FindFile(name);
    try {
        if (path.empty()) throw std::runtime_error("no such file");
        const auto mark = name.find('#');
        const int index = mark == std::string::npos ? 0 : std::atoi(name.c_str() + mark + 1);
        place->second = std::make_unique<FontFile>(path, index, int(_fonts.size()), emboldens);
    } catch (const std::exception& error) {
        Common::EngineLog().LogError("No font " + name + ": " + error.what());
    }
    return place->second.get();
}

Fonts::Letter Fonts::Find(char32_t letter, bool bold) {
    const auto [place, isNew] = _letters[bold].try_emplace(letter);
    auto& found = place->second;
    if (!isNew) return found;
    if (letter < ' ') return found; // nothing to see and no width

    const auto take = [&](const std::vector<std::string>& names, bool emboldens) {
        for (const auto& name : names) {
            const auto* font = Open(name, emboldens);
            const auto glyph = font ? FT_Get_Char_Index(font->Handle, letter) : 0;
            if (glyph == 0) continue;
            FT_Load_Glyph(font->Handle, glyph, FT_LOAD_NO_SCALE);
            found = {font, glyph, float(font->Handle->glyph->advance.x) / font->Handle->units_per_EM};
            return true;
        }
        return false;
    };
    static const std::vector<std::string> regular = {"Play-Regular.ttf"}, strong = {"Play-Bold.ttf"};
    static const std::vector<std::string> complete = {"DejaVuSans.ttf", "NotoSansCJK-Regular.ttc"};
    if (take(bold ? strong : regular, false) || take(_fallback, bold) || take(complete, bold)) return found;

    char code[16];
    std::snprintf(code, sizeof code, "U+%04X", unsigned(letter));
    Common::EngineLog().LogWarning(std::string("No font has the letter ") + code);
    found.Advance = 0.6f;
    return found;
}

Fonts::Glyph Fonts::Draw(const FontFile* font, unsigned glyph, float size, float shift) {
    const int quarters = std::clamp(int(std::lround(size * 4)), 4, MaxQuarters);
    const int phase = quarters < 4 * 40 ? int(shift * 4) & 3 : 0; // small letters stand on quarters of a pixel
    const auto key = std::uint64_t(font ? font->Number : 0) << 48 | std::uint64_t(glyph) << 16 |
                     std::uint64_t(quarters) << 2 | unsigned(phase);
    auto found = _glyphs.find(key);
    if (found == _glyphs.end()) {
        const auto painted = Paint(font, glyph, quarters, phase);
        found = _glyphs.emplace(key, painted).first;
    }
    auto result = found->second;
    const float scale = quarters == MaxQuarters ? size * 4 / float(quarters) : 1;
    result.Box = {result.Box.X * scale, result.Box.Y * scale, result.Box.Width * scale, result.Box.Height * scale};
    return result;
}

Fonts::Glyph Fonts::Paint(const FontFile* font, unsigned glyph, int quarters, int phase) {
    if (!font) {
        const int width = std::max(3, quarters / 8), height = std::max(4, int(float(quarters) / 4 * CapitalHeight));
        std::vector<std::uint8_t> box(std::size_t(width) * height, 0);
        for (int y = 0; y < height; ++y)
            for (int x = 0; x < width; ++x)
                if (x == 0 || y == 0 || x == width - 1 || y == height - 1) box[std::size_t(y) * width + x] = 255;
        return Put(width, height, box, {1, float(height)});
    }

    const auto face = font->Handle;
    FT_Set_Char_Size(face, 0, quarters * 16, 72, 72);
    if (FT_Load_Glyph(face, glyph, FT_LOAD_TARGET_LIGHT | FT_LOAD_NO_BITMAP) != 0) return {};
    if (font->Emboldens) FT_Outline_Embolden(&face->glyph->outline, quarters * 16 / 28);
    FT_Outline_Translate(&face->glyph->outline, phase * 16, 0);
    if (FT_Render_Glyph(face->glyph, FT_RENDER_MODE_NORMAL) != 0) return {};
    const auto& bitmap = face->glyph->bitmap;
    if (bitmap.width == 0 || bitmap.rows == 0) return {};

    std::vector<std::uint8_t> coverage;
    coverage.reserve(std::size_t(bitmap.width) * bitmap.rows);
    for (int y = 0; y < int(bitmap.rows); ++y)
        coverage.insert(coverage.end(), bitmap.buffer + y * bitmap.pitch,
                        bitmap.buffer + y * bitmap.pitch + bitmap.width);
    return Put(int(bitmap.width), int(bitmap.rows), coverage,
               {float(face->glyph->bitmap_left), float(face->glyph->bitmap_top)});
}

// `corner` is the upper left one, in pixels from the pen.
Fonts::Glyph Fonts::Put(int width, int height, std::span<const std::uint8_t> coverage, Common::Vector2 corner) {
    if (_x + width + 1 > PageSize) {
        _x = 0;
        _y += _rowHeight + 1;
        _rowHeight = 0;
    }
    if (_pages.empty() || _y + height + 1 > PageSize) AddPage();
    _pages.back()->Write(_x, _y, width, height, coverage);
    constexpr float Unit = 1.0f / PageSize;
    Glyph glyph{_pages.back(),
                {_x * Unit, 1 - (_y + height) * Unit, width * Unit, height * Unit},
                {corner.X, corner.Y - height, float(width), float(height)}};
    _x += width + 1;
    _rowHeight = std::max(_rowHeight, height);
    return glyph;
}

// When letters of many sizes have filled the pages, it starts afresh. Texts in use keep the old pages while they need
// them.
void Fonts::AddPage() {
    if (_pages.size() == MaxPages) {
        _pages.clear();
        _glyphs.clear();
    }
    _pages.push_back(std::make_shared<Texture>(PageSize, PageSize));
    _pages.back()->Write(0, 0, 4, 4, std::vector<std::uint8_t>(16, 255));
    _x = 5;
    _y = 0;
    _rowHeight = 4;
}

PlainColor Fonts::Plain() {
    if (_pages.empty()) AddPage();
    return {_pages.front(), {2.0f / PageSize, 1 - 2.0f / PageSize}};
}

bool HasSystemFont(const std::string& name) {
    return !Fonts::Shared().FindFile(name).empty();
}

} // namespace Engine
