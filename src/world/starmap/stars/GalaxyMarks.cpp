#include "world/starmap/stars/GalaxyMarks.h"

using Common::Color;
using Common::Vector2;

namespace Galaxy {
namespace {

constexpr Vector2 LabelOffset{0, -15};

// The letters that share a colour and a page of the font.
struct Batch {
    std::shared_ptr<const Engine::Texture> Page;
    Color Tint;
    std::vector<Engine::Mesh::Vertex> Vertices;
    std::vector<std::uint32_t> Triangles;

    void Add(const Engine::Shape& letters, Vector2 offset) {
        for (const auto& corner : letters.Corners) {
            const auto position = corner.Position + offset;
            const auto last = static_cast<std::uint32_t>(Vertices.size());
            Vertices.push_back({.Position = {position.X, position.Y, 0}, .Texture = corner.Texture});
            if (last % 4 == 3)
                Triangles.insert(Triangles.end(), {last - 3, last, last - 1, last - 1, last - 2, last - 3});
        }
    }
};

Batch& BatchFor(std::vector<Batch>& batches, const Engine::Shape& letters, Color tint) {
    for (auto& batch : batches)
        if (batch.Page == letters.Texture && batch.Tint == tint) return batch;
    return batches.emplace_back(Batch{letters.Texture, tint, {}, {}});
}

} // namespace

void GalaxyMarks::Clear() {
    _icons.clear();
    _labels.clear();
    _scales = {};
}

void GalaxyMarks::AddIcon(const Engine::Sprite& sprite, Vector2 position, float size, Color color) {
    _icons.push_back({sprite, position, size, color});
}

void GalaxyMarks::AddLabel(std::shared_ptr<const Engine::TextBlock> text, Vector2 position, Color color) {
    _labels.push_back({std::move(text), position, color});
}

void GalaxyMarks::Prepare(const MapView& view) {
    const Vector2 scales{view.UnitsPerScreenUnit(), view.PixelsPerScreenUnit};
    if (scales == _scales) return;
    _scales = scales;
    _origin = view.Center;

    std::vector<Batch> batches;
    for (const auto& label : _labels) {
        const auto offset = (label.Position - _origin) / view.UnitsPerScreenUnit() + LabelOffset;
        for (const auto& letters : label.Text->Shapes(view.PixelsPerScreenUnit))
            BatchFor(batches, letters, label.Color).Add(letters, offset);
    }
    _letters.clear();
    for (auto& batch : batches) {
        _letters.push_back({{std::move(batch.Vertices), std::move(batch.Triangles)}, batch.Tint});
        _letters.back().Mesh.Texture = batch.Page;
    }
}

void GalaxyMarks::DrawIcons(Engine::Canvas& canvas, const MapView& view, float opacity) const {
    if (opacity <= 0) return;
    const float scale = 1 / view.UnitsPerScreenUnit();
    const auto screenCenter = view.ScreenCenter();
    for (const auto& icon : _icons) {
        const auto point = screenCenter + (icon.Position - view.Center) * scale;
        if (point.X < -icon.Size || point.X > view.ScreenSize.X + icon.Size) continue;
        if (point.Y < -icon.Size || point.Y > view.ScreenSize.Y + icon.Size) continue;
        canvas.Draw(icon.Sprite, {point, 0, icon.Size}, {icon.Color.WithAlpha(icon.Color.A * opacity)});
    }
}

void GalaxyMarks::DrawLabels(Engine::Canvas& canvas, const MapView& view, float opacity) const {
    if (opacity <= 0) return;
    for (const auto& letters : _letters)
        canvas.Draw(letters.Mesh, {.Position = view.ToScreen(_origin)}, {letters.Color.WithAlpha(opacity)});
}

} // namespace Galaxy
