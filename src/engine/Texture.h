#pragma once

#include "engine/Image.h"

#include <memory>

namespace Engine {

// A picture for the graphics card. Whoever shows it owns it; it repeats beyond its edges.
//
// It needs no window: the pixels wait in memory until the picture is first drawn, so another thread may load it.
class Texture {
public:
    enum class Kind {
        Picture, // stays as it is; small on the screen it is still smooth
        Sheet,   // changes while it is in use, as pages of letters do
    };
    explicit Texture(const Image& image, Kind kind = Kind::Picture);

    // A file that is missing or broken is logged, and a chequered picture stands in.
    static std::shared_ptr<const Texture> Load(const std::filesystem::path& path);
    static std::shared_ptr<const Texture> Placeholder();

    int Width() const { return _width; }
    int Height() const { return _height; }
    int Number() const { return _number; } // counts up; settles what is in front at equal depth

    // Replaces a part of a sheet, counted from the upper left.
    void Write(int x, int y, const Image& part);

private:
    friend class Renderer;
    struct Handle; // what the graphics card holds

    const Kind _kind;
    const int _width;
    const int _height;
    const int _number;

    // A picture's pixels go once the graphics card has them; a sheet keeps its own and sends the rows that changed.
    mutable Image _pixels;
    mutable int _changedFrom = 0;
    mutable int _changedTo = 0;
    mutable std::shared_ptr<Handle> _handle;
};

} // namespace Engine
