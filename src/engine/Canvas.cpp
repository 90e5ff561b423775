#include "engine/Canvas.h"

#include "engine/CanvasFrame.h"
#include "engine/Material.h"
#include "engine/Text.h"

#include <cmath>
#include <numbers>

namespace Engine {
namespace {

using Common::Vector2;

constexpr float Radians = std::numbers::pi_v<float> / 180;

Vector2 Turn(Vector2 vector, float degrees) {
    if (degrees == 0) return vector;
    const float sine = std::sin(degrees * Radians), cosine = std::cos(degrees * Radians);
    return {vector.X * cosine - vector.Y * sine, vector.X * sine + vector.Y * cosine};
}

} // namespace

Vector2 Camera::ToWorld(Vector2 screenPoint, Vector2 screenSize) const {
    return Position + Turn(screenPoint - screenSize / 2, Rotation) * (2 * HalfHeight / screenSize.Y);
}

Vector2 Camera::ToScreen(Vector2 worldPoint, Vector2 screenSize) const {
    return Turn(worldPoint - Position, -Rotation) * (screenSize.Y / 2 / HalfHeight) + screenSize / 2;
}

void CanvasFrame::Reset() {
    // What a whole frame hasn't used makes room.
    if (Batches.size() > 2 * Used.size() + 64)
        std::erase_if(Batches, [](const auto& entry) { return entry.second->Count == 0; });
    for (auto* batch : Used) {
        batch->Count = 0;
        batch->Picture.reset();
    }
    Used.clear();
    Bodies.clear();
    Layers.assign(1, {.IsScreen = true});
    Layer = 0;
    Clips.assign(1, {});
    ClipStack.assign(1, 0);
    Recent.fill(nullptr);
    LastControl = nullptr;
}

// The way of 10,000 sprites a frame: nearly always the batch is among the recent ones.
CanvasBatch& CanvasFrame::Find(const std::shared_ptr<const Texture>& picture, const Material* surface, float z) {
    auto& layer = Layers[Layer];
    BatchKey key{picture.get(), surface, z, Layer, ClipStack.back(), layer.Order};
    if (layer.IsScreen) {
        if (LastControl && LastControl->Key == key) return *LastControl;
        key.Order = ++layer.Order;
    }
    auto& recent = Recent[BatchKeyHash()(key) % Recent.size()];
    if (!recent || recent->Key != key) {
        auto& batch = Batches[key];
        if (!batch) batch = std::make_unique<CanvasBatch>();
        recent = batch.get();
        recent->Key = key;
        if (!recent->Picture) {
            recent->Picture = picture;
            Used.push_back(recent);
        }
    }
    if (layer.IsScreen) LastControl = recent;
    return *recent;
}

float CanvasFrame::PixelsPerUnit() const {
    const auto& layer = Layers[Layer];
    return layer.IsScreen ? Width / Canvas::ScreenWidth : Height / (2 * layer.Camera.HalfHeight);
}

void CanvasFrame::Sort() {
    std::ranges::stable_sort(Used, {}, [](const CanvasBatch* batch) {
        const auto& key = batch->Key;
        const bool isLight = key.Surface && key.Surface->Blending == Blending::Additive;
        return std::tuple(key.Layer == 0, key.Layer, key.Z, key.Order, isLight,
                          key.Picture ? key.Picture->Number() : 0);
    });
}

Canvas::Canvas() : _frame(std::make_unique<CanvasFrame>()) {
    Begin(_frame->Width, _frame->Height);
}

Canvas::~Canvas() = default;

void Canvas::Begin(int width, int height, double time) {
    _frame->Reset();
    _frame->Width = std::max(width, 1);
    _frame->Height = std::max(height, 1);
    _frame->Time = time;
}

void Canvas::Use(const Camera& camera) {
    auto& layers = _frame->Layers;
    const auto same =
        std::ranges::find_if(layers, [&](auto& layer) { return !layer.IsScreen && layer.Camera == camera; });
    _frame->Layer = std::uint32_t(same - layers.begin());
    if (same == layers.end()) layers.push_back({camera});
}

void Canvas::UseScreen() {
    _frame->Layer = 0;
}

Vector2 Canvas::ScreenSize() const {
    return {ScreenWidth, ScreenWidth * _frame->Height / _frame->Width};
}

void Canvas::Draw(const Sprite& sprite, const Placement& placement, const Look& look) {
    const float angle = placement.Rotation * Radians;
    const float sine = std::sin(angle), cosine = std::cos(angle);
    const float width = sprite.Size.X * placement.Size.X, height = sprite.Size.Y * placement.Size.Y;
    const Vector2 across{cosine * width, sine * width}, up{-sine * height, cosine * height};
    const Vector2 corner = placement.Position - across * sprite.Pivot.X - up * sprite.Pivot.Y;
    const auto& region = sprite.Region;

    auto* corners = _frame->Find(sprite.Texture, look.Material, look.Z).Claim(4);
    corners[0] = {corner, {region.X, region.Y}, look.Tint};
    corners[1] = {corner + across, {region.Right(), region.Y}, look.Tint};
    corners[2] = {corner + across + up, {region.Right(), region.Top()}, look.Tint};
    corners[3] = {corner + up, {region.X, region.Top()}, look.Tint};
}

void Canvas::Draw(const Shape& shape, const Placement& placement, const Look& look) {
    if (shape.Corners.empty()) return;
    const auto* material = look.Material ? look.Material : shape.Material;
    const auto plain = shape.Texture || material ? PlainColor{shape.Texture, {}} : FindPlainColor();
    auto* corners = _frame->Find(plain.Picture, material, look.Z).Claim(shape.Corners.size());
    std::ranges::copy(shape.Corners, corners);

    const std::span changed(corners, shape.Corners.size());
    if (plain.Picture != shape.Texture)
        for (auto& corner : changed) corner.Texture = plain.Point;
    if (look.Tint != Common::Color())
        for (auto& corner : changed) corner.Tint = corner.Tint * look.Tint;
    if (placement.Rotation != 0 || placement.Size.X != 1 || placement.Size.Y != 1) {
        const auto right = Turn({placement.Size.X, 0}, placement.Rotation);
        const auto up = Turn({0, placement.Size.Y}, placement.Rotation);
        for (auto& corner : changed) corner.Position = right * corner.Position.X + up * corner.Position.Y;
    }
    if (placement.Position != Vector2())
        for (auto& corner : changed) corner.Position += placement.Position;
}

void Canvas::Draw(const Mesh& mesh, const Pose& pose, const Look& look) {
    if (mesh.Triangles().empty()) return;
    auto& layer = _frame->Layers[_frame->Layer];
    auto& batch = _frame->Bodies.emplace_back();
    if (layer.IsScreen) ++layer.Order;
    batch.Key = {mesh.Texture.get(), look.Material, look.Z, _frame->Layer, _frame->ClipStack.back(), layer.Order};
    batch.Picture = mesh.Texture;
    batch.Body = mesh;
    batch.Pose = pose;
    batch.Tint = look.Tint;
    _frame->Used.push_back(&batch);
    _frame->LastControl = nullptr;
}

void Canvas::Draw(const TextBlock& text, const Placement& placement, const Look& look) {
    float pixels = _frame->PixelsPerUnit();
    auto snapped = placement;
    if (_frame->Layers[_frame->Layer].IsScreen && placement.Rotation == 0 && placement.Size.Y == 1) {
        // Whole pixels keep the letters sharp.
        snapped.Position = {std::round(placement.Position.X * pixels) / pixels,
                            std::round(placement.Position.Y * pixels) / pixels};
    } else {
        // A zooming camera draws its letters anew in steps only.
        pixels = std::exp2(std::ceil(std::log2(pixels * std::max(std::abs(placement.Size.Y), 1e-6f)) * 4) / 4);
    }
    for (const auto& shape : text.Shapes(pixels)) Draw(shape, snapped, look);
}

void Canvas::DrawText(std::string_view text, const TextStyle& style, const Placement& placement, const Look& look) {
    Draw(*LayOut(text, style), placement, look);
}

void Canvas::DrawLine(std::span<const Vector2> points, const Stroke& stroke, const Look& look) {
    float length = 0;
    for (std::size_t i = 1; i < points.size(); ++i) length += (points[i] - points[i - 1]).Length();
    if (length <= 0) return;

    const auto direction = [&](std::size_t from) {
        const auto step = points[from + 1] - points[from];
        const float size = step.Length();
        return size > 0 ? step / size : Vector2();
    };
    Shape shape{stroke.Texture, look.Material, {}};
    shape.Corners.reserve(4 * points.size());
    Vertex left, right;
    float way = 0;
    for (std::size_t i = 0; i < points.size(); ++i) {
        const auto before = i > 0 ? direction(i - 1) : direction(0);
        const auto after = i + 1 < points.size() ? direction(i) : before;
        if (i > 0) way += (points[i] - points[i - 1]).Length();
        const float share = way / length;

        // Where the line bends, its sides meet on the middle of the angle; a sharp bend is cut off.
        const auto both = before + after;
        const Vector2 side = Vector2{-both.Y, both.X} / std::max(both.SquaredLength() / 2, 0.5f);
        const auto offset = side * ((stroke.Width + (stroke.EndWidth - stroke.Width) * share) / 2);
        const auto tint = Mix(stroke.Tint, stroke.EndTint, share);
        const Vertex nextLeft{points[i] + offset, {share, 1}, tint}, nextRight{points[i] - offset, {share, 0}, tint};
        if (i > 0) shape.Add(right, nextRight, nextLeft, left);
        left = nextLeft;
        right = nextRight;
    }
    Draw(shape, {}, look);
}

void Canvas::BeginClip(const Common::Rect& area) {
    auto inner = area;
    if (const auto outer = _frame->ClipStack.back(); outer != 0) {
        const auto& limit = _frame->Clips[outer];
        inner.X = std::max(area.X, limit.X);
        inner.Y = std::max(area.Y, limit.Y);
        inner.Width = std::max(0.0f, std::min(area.Right(), limit.Right()) - inner.X);
        inner.Height = std::max(0.0f, std::min(area.Top(), limit.Top()) - inner.Y);
    }
    auto& clips = _frame->Clips;
    const auto known = std::find(clips.begin() + 1, clips.end(), inner);
    _frame->ClipStack.push_back(std::uint32_t(known - clips.begin()));
    if (known == clips.end()) clips.push_back(inner);
}

void Canvas::EndClip() {
    if (_frame->ClipStack.size() > 1) _frame->ClipStack.pop_back();
}

} // namespace Engine
