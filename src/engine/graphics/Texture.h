#pragma once

#include "engine/graphics/Image.h"

#include <memory>

namespace Engine {

// Where a picture is mostly opaque, on a coarse grid that is counted from its lower left.
struct CoverageMask {
    int Width = 0;
    int Height = 0;
    std::vector<bool> Cells;

    bool IsCovered(int x, int y) const {
        return x >= 0 && x < Width && y >= 0 && y < Height && Cells[std::size_t(y * Width + x)];
    }
};

// A picture for the graphics card. Whoever shows it owns it; it repeats beyond its edges.
//
// It needs no window: the pixels wait in memory until the picture is first drawn, so another thread may load it.
class Texture {
public:
    explicit Texture(Image image);
    // A sheet for letters: white, seen as far as is written on it.
    Texture(int width, int height);

    // A file that is missing or broken is logged, and a chequered picture stands in.
    static std::shared_ptr<const Texture> Load(const std::filesystem::path& path);
    static std::shared_ptr<const Texture> Placeholder();

    int Width() const { return _width; }
    int Height() const { return _height; }
    int Number() const { return _number; }                     // counts up; settles what is in front at equal depth
    const CoverageMask& Coverage() const { return _coverage; } // It outlasts the pixels. A sheet has none.

    // Writes on a sheet, counted from its upper left: for each pixel how far it is covered, the top row first.
    void Write(int x, int y, int width, int height, std::span<const std::uint8_t> coverage);

private:
    friend class Renderer;
    struct Handle; // what the graphics card holds
    static Image Chequers();

    const bool _isSheet;
    const int _width;
    const int _height;
    const int _number;
    CoverageMask _coverage;

    // The lower row first, as the graphics card counts. A picture brings itself at half the size, a quarter and so on,
    // and lets go of all once the card has them; a sheet keeps its pixels and sends the rows that changed.
    mutable std::vector<std::vector<std::uint8_t>> _levels;
    mutable int _changedFrom = 0;
    mutable int _changedTo = 0;
    mutable std::shared_ptr<Handle> _handle;
};

} // namespace Engine
