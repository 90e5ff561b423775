/*
 * Collects what is drawn in a frame as vertices, in batches that share texture, material, z,
 * layer, clip and order. Begin empties the last frame. Use, UseScreen, BeginClip and EndClip set
 * the layer and clip for the draws that follow, and clear the batch cache, because its entries are
 * compared without either of them. Sprites and shapes are written into shared batches, text is
 * drawn as shapes, and a mesh gets a batch of its own with its pose. Sort puts the used batches
 * into drawing order.
 */
#include "engine/graphics/Canvas.h"

#include "common/math/Geometry.h"
#include "engine/graphics/CanvasFrame.h"
#include "engine/graphics/Material.h"
#include "engine/graphics/rendering/BatchGrouping.h"
#include "engine/text/Text.h"

#include <cmath>
#include <cstring>
#include <numbers>

namespace Engine {
namespace {

using Common::Vector2;

using Four = float __attribute__((vector_size(16))); // numbers that the processor works on at once

// Cosine and sine of degrees, to a millionth; several times as quick as the library's.
inline Vector2 Direction(float degrees) {
    const float turns = degrees * (1 / 360.0f);
    // At this size neighbouring floats are 1 apart, so adding it rounds to whole turns and
    // subtracting it leaves them. This holds up to about four million turns, and only if the
    // compiler may not reorder float sums.
    constexpr float Whole = 3 << 22; // next to it there are no fractions
    const float half = (turns - ((turns + Whole) - Whole)) * std::numbers::pi_v<float>;

    // The series of the half angle's sine and cosine side by side.
    const float square = half * half;
    const Four squares = {square, square, 0, 0};
    // Evaluated from the smallest term inwards. The first number becomes the sine divided by the
    // half angle, hence the multiplication by half at the end. Half angles stay within a quarter
    // turn, where these few terms suffice.
    Four sum = Four{1 / 362880.0f, 1 / 40320.0f, 0, 0} - squares * Four{1 / 39916800.0f, 1 / 3628800.0f, 0, 0};
    sum = Four{1 / 5040.0f, 1 / 720.0f, 0, 0} - squares * sum;
    sum = Four{1 / 120.0f, 1 / 24.0f, 0, 0} - squares * sum;
    sum = Four{1 / 6.0f, 1 / 2.0f, 0, 0} - squares * sum;
    sum = Four{1, 1, 0, 0} - squares * sum;
    const float sine = half * sum[0], cosine = sum[1];
    // Doubles the angle again. For 450 degrees a quarter turn remains, the half angle is 45
    // degrees with a squared sine of 0.5, and the result is {0, 1}.
    return {1 - 2 * sine * sine, 2 * sine * cosine};
}

Vector2 Turn(Vector2 vector, float degrees) {
    const auto right = Direction(degrees);
    return {vector.X * right.X - vector.Y * right.Y, vector.X * right.Y + vector.Y * right.X};
}

} // namespace

Vector2 Camera::ToWorld(Vector2 screenPoint, Vector2 screenSize) const {
    // Only the height sets the scale; a wider screen sees more. With a HalfHeight of 10 and a
    // screen 200 high, a pixel is 0.1 units. ToScreen undoes the same steps in reverse order.
    return Position + Turn(screenPoint - screenSize / 2, Rotation) * (2 * HalfHeight / screenSize.Y);
}

Vector2 Camera::ToScreen(Vector2 worldPoint, Vector2 screenSize) const {
    return Turn(worldPoint - Position, -Rotation) * (screenSize.Y / 2 / HalfHeight) + screenSize / 2;
}

void CanvasFrame::Reset() {
    // Batches that the last frame did not use are freed once there are many of them. A frame that drew nothing
    // says nothing about which are needed.
    if (!Used.empty() && Batches.size() > 2 * Used.size() + 64)
        std::erase_if(Batches, [](const auto& entry) { return entry.second->Count() == 0; });
    // The clearing out above must come first: it knows unused batches by their count of 0, which
    // this loop gives to all the others too. The vertices keep their memory for the next frame,
    // while textures and material states are let go.
    for (auto* batch : Used) {
        batch->Next = batch->Vertices.data();
        batch->Picture.reset();
        batch->Surface.reset();
    }
    Used.clear();
    Bodies.clear();
    // Layer 0 is the screen and clip 0 means no clip. Other code relies on both being there.
    Layers.assign(1, {.IsScreen = true});
    Layer = 0;
    Clips.assign(1, {});
    ClipStack.assign(1, 0);
    ClearBatchCache();
}

void CanvasFrame::Reserve(const std::shared_ptr<const Texture>& picture, const Material* material, float z,
                          std::size_t count) {
    const auto* surface = material ? &material->State() : nullptr;
    const auto bits = std::bit_cast<std::uint32_t>(z);
    auto& cached = CacheEntry(picture.get(), surface, bits);
    // The entry may belong to another combination, so all its parts are compared.
    if (cached.Batch == &NoBatch || cached.Z != bits || cached.Picture != picture.get() || cached.Surface != surface) {
        auto& layer = Layers[Layer];
        // On the screen a later batch must cover an earlier one of the same z, so it gets a higher
        // order. Under a camera the order stays the same, and equal things share a batch whenever
        // they are drawn.
        if (layer.IsScreen) ++layer.Order;
        const BatchKey key{picture.get(), surface, z, Layer, ClipStack.back(), layer.Order};
        auto& batch = Batches[key];
        if (!batch) batch = std::make_unique<CanvasBatch>(CanvasBatch{.Key = key});
        // First use in this frame. The key holds a bare address that Sort follows, so the batch
        // keeps the texture alive.
        if (batch->Count() == 0) {
            batch->Picture = picture;
            if (material) batch->Surface = material->Snapshot();
            Used.push_back(batch.get());
        }
        cached = {picture.get(), surface, bits, batch.get()};
    }
    auto& batch = *cached.Batch;
    if (std::size_t(batch.End - batch.Next) >= count) return;
    const auto used = batch.Count();
    // Growing may move the vertices, so both pointers are set anew and corners handed out earlier
    // no longer hold. A new batch for 4 corners starts with room for 64.
    batch.Vertices.resize(std::max(batch.Vertices.size() * 2, used + count + 60));
    batch.Next = batch.Vertices.data() + used;
    batch.End = batch.Vertices.data() + batch.Vertices.size();
}

float CanvasFrame::PixelsPerUnit() const {
    const auto& layer = Layers[Layer];
    // The screen has a fixed width in units, a camera a fixed height.
    return layer.IsScreen ? Width / Canvas::ScreenWidth : Height / (2 * layer.Camera.HalfHeight);
}

void CanvasFrame::Sort() {
    std::ranges::stable_sort(Used, {}, [](const CanvasBatch* batch) {
        const auto& key = batch->Key;
        const bool isLight = key.Surface && key.Surface->Blending == Blending::Additive;
        // False sorts before true: the screen comes after all cameras, and additive light after
        // the rest of its z and order. Batches that are equal in all this stay as they were drawn.
        return std::tuple(key.Layer == 0, key.Layer, key.Z, key.Order, isLight,
                          key.Picture ? key.Picture->Number() : 0);
    });
    // With the screen sorted to the end, this range holds just its batches.
    GroupBatches({std::ranges::find(Used, 0u, [](const CanvasBatch* batch) { return batch->Key.Layer; }), Used.end()});
}

Canvas::Canvas() : _frame(std::make_unique<CanvasFrame>()) {
    // Sets up the screen layer and the empty clip, so that drawing works even before the first
    // Begin.
    Begin(_frame->Width, _frame->Height);
}

Canvas::~Canvas() = default;

void Canvas::Begin(int width, int height, double time) {
    _frame->Reset();
    // Both are divided by later, so neither may be 0.
    _frame->Width = std::max(width, 1);
    _frame->Height = std::max(height, 1);
    _frame->Time = time;
}

void Canvas::Use(const Camera& camera) {
    auto& layers = _frame->Layers;
    const auto same =
        std::ranges::find_if(layers, [&](auto& layer) { return !layer.IsScreen && layer.Camera == camera; });
    // The index is taken before the layer is added, which may invalidate the iterator. For a new
    // camera it equals the old count, the very place that push_back fills.
    _frame->Layer = std::uint32_t(same - layers.begin());
    if (same == layers.end()) layers.push_back({camera});
    _frame->ClearBatchCache();
}

void Canvas::UseScreen() {
    _frame->Layer = 0;
    _frame->ClearBatchCache();
}

Vector2 Canvas::ScreenSize() const {
    return {ScreenWidth, ScreenWidth * _frame->Height / _frame->Width};
}

bool Canvas::Sees(Vector2 center, float radius) const {
    const auto& layer = _frame->Layers[_frame->Layer];
    if (layer.IsScreen) return true;
    const auto& camera = layer.Camera;
    // Turns the point into the camera's view, where the visible area is an upright box. The box is
    // widened by the radius, so a circle just off a corner still counts as seen.
    const auto offset =
        camera.Rotation == 0 ? center - camera.Position : Turn(center - camera.Position, -camera.Rotation);
    const float halfWidth = camera.HalfHeight * float(_frame->Width) / float(_frame->Height);
    return std::abs(offset.X) <= halfWidth + radius && std::abs(offset.Y) <= camera.HalfHeight + radius;
}

void Canvas::Draw(const Sprite& sprite, const Placement& placement, const Look& look) {
    auto* corners = _frame->TryAllocate(sprite.Texture.get(), look.Material, look.Z, 4);
    if (!corners) [[unlikely]] {
        // Reserve finds or makes the batch and its room, so the second attempt succeeds.
        _frame->Reserve(sprite.Texture, look.Material, look.Z, 4);
        return Draw(sprite, placement, look);
    }

    const auto right = Direction(placement.Rotation);
    const float width = sprite.Size.X * placement.Size.X, height = sprite.Size.Y * placement.Size.Y;
    const auto& region = sprite.Region;

    // Place and texture go along the sides together.
    const Four across = {right.X * width, right.Y * width, region.Width, 0};
    const Four up = {-right.Y * height, right.X * height, 0, region.Height};
    const Four pivot = {placement.Position.X, placement.Position.Y, region.X, region.Y};
    const Four inner = {sprite.Pivot.X, sprite.Pivot.X, 0, 0}, rise = {sprite.Pivot.Y, sprite.Pivot.Y, 0, 0};
    // The numbers are x, y and the texture's two coordinates. The pivot is a share of the sprite:
    // one 10 wide with pivot 0.5 at x = 100 reaches from 95 to 105. Its zeros leave the texture's
    // corner in place.
    const Four corner = pivot - across * inner - up * rise;
    const Four tint = {look.Tint.R, look.Tint.G, look.Tint.B, look.Tint.A};

    const Four values[] = {corner, tint, corner + across, tint, corner + across + up, tint, corner + up, tint};
    // The corners are copied as raw bytes, so Vertex must keep place, texture and tint in this
    // order. The check covers the size alone.
    static_assert(sizeof values == 4 * sizeof(Vertex));
    std::memcpy(static_cast<void*>(corners), values, sizeof values);
}

void Canvas::Draw(const Shape& shape, const Placement& placement, const Look& look) {
    if (shape.Corners.empty()) return;
    // A shape with neither texture nor material borrows a picture, and its corners all point to
    // one spot in it. So it can share a batch with other things from that picture.
    const auto plain = shape.Texture || look.Material ? PlainColor{shape.Texture, {}} : FindPlainColor();
    _frame->Reserve(plain.Picture, look.Material, look.Z, shape.Corners.size());
    auto* corners = _frame->TryAllocate(plain.Picture.get(), look.Material, look.Z, shape.Corners.size());
    std::ranges::copy(shape.Corners, corners);

    const std::span changed(corners, shape.Corners.size());
    if (plain.Picture != shape.Texture)
        for (auto& corner : changed) corner.Texture = plain.Point;
    if (look.Tint != Common::Color())
        for (auto& corner : changed) corner.Tint = corner.Tint * look.Tint;
    if (placement.Rotation != 0 || placement.Size.X != 1 || placement.Size.Y != 1) {
        // Where the shape's two axes end up, scaled first and then turned. With a size of {2, 1}
        // and 90 degrees, the corner {1, 0} goes to {0, 2}.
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
    if (look.Material) batch.Surface = look.Material->Snapshot();
    batch.Key = {mesh.Texture.get(), batch.Surface.get(), look.Z, _frame->Layer, _frame->ClipStack.back(), layer.Order};
    batch.Picture = mesh.Texture;
    batch.Body = mesh;
    batch.Pose = pose;
    batch.Tint = look.Tint;
    // Used keeps the address, so adding to Bodies must not move the batches already in it.
    _frame->Used.push_back(&batch);
    // What is drawn next must begin a new batch with a higher order; joining an earlier one would
    // put it under the mesh.
    if (layer.IsScreen) _frame->ClearBatchCache();
}

void Canvas::Draw(const TextBlock& text, const Placement& placement, const Look& look) {
    // Turned, scaled or camera text rounds this up to the next quarter power of two: 50 becomes
    // about 54. Letters are then shrunk a little rather than enlarged, and a small zoom asks for
    // no new ones. The lower limit keeps a size of 0 out of the logarithm.
    float pixels = _frame->PixelsPerUnit();
    auto snapped = placement;
    // At 2 pixels per unit, 10.3 becomes 10.5.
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

Common::Rect Canvas::BeginClip(const Common::Rect& area) {
    auto inner = area;
    if (const auto outer = _frame->ClipStack.back(); outer != 0) {
        const auto& limit = _frame->Clips[outer];
        inner.X = std::max(area.X, limit.X);
        inner.Y = std::max(area.Y, limit.Y);
        // Areas that don't meet give a width or height of 0, not a negative one.
        inner.Width = std::max(0.0f, std::min(area.Right(), limit.Right()) - inner.X);
        inner.Height = std::max(0.0f, std::min(area.Top(), limit.Top()) - inner.Y);
    }
    auto& clips = _frame->Clips;
    // The search skips entry 0, which stands for no clip. An area met before gets its old index,
    // so that its batches can be shared.
    const auto known = std::find(clips.begin() + 1, clips.end(), inner);
    _frame->ClipStack.push_back(std::uint32_t(known - clips.begin()));
    if (known == clips.end()) clips.push_back(inner);
    _frame->ClearBatchCache();
    return inner;
}

void Canvas::EndClip() {
    // The lowest entry stays, as drawing reads the top of the stack without asking.
    if (_frame->ClipStack.size() > 1) _frame->ClipStack.pop_back();
    _frame->ClearBatchCache();
}

} // namespace Engine
