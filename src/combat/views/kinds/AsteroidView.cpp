#include "combat/views/kinds/AsteroidView.h"

#include "combat/views/Artwork.h"
#include "combat/views/drawing/Drawing.h"
#include "combat/views/drawing/Materials.h"
#include "common/math/Random.h"
#include "engine/graphics/Primitives.h"

#include <array>
#include <cmath>
#include <map>

using Common::Vector3;

namespace Combat {
namespace {

constexpr int DetailLevel = 12;
constexpr float NoiseFrequency = 4.5f;
constexpr float NoisePower = 0.22f;
constexpr Common::Color GreyStone{0.8f, 0.8f, 0.85f};
constexpr Common::Color RustyStone{1, 0.76f, 0.58f};

// The sphere comes with the normals of a smooth ball, in whose light no dent would show.
Engine::Mesh WithTrueNormals(const Engine::Mesh& mesh) {
    auto vertices = mesh.Vertices();
    // The faces of the sphere have their own vertices along the seams, which must share a normal.
    std::map<std::array<long, 3>, Vector3> sums;
    const auto sumAt = [&](const Engine::Mesh::Vertex& vertex) -> Vector3& {
        const auto& at = vertex.Normal;
        return sums[{std::lround(at.X * 200), std::lround(at.Y * 200), std::lround(at.Z * 200)}];
    };
    const auto& corners = mesh.Triangles();
    for (std::size_t i = 0; i < corners.size(); i += 3) {
        const auto origin = vertices[corners[i]].Position;
        const auto a = vertices[corners[i + 1]].Position - origin, b = vertices[corners[i + 2]].Position - origin;
        Vector3 normal{a.Y * b.Z - a.Z * b.Y, a.Z * b.X - a.X * b.Z, a.X * b.Y - a.Y * b.X};
        if (normal.X * origin.X + normal.Y * origin.Y + normal.Z * origin.Z < 0) normal = normal * -1;
        for (std::size_t k = i; k < i + 3; ++k) {
            auto& sum = sumAt(vertices[corners[k]]);
            sum = sum + normal;
        }
    }
    for (auto& vertex : vertices) {
        const auto sum = sumAt(vertex);
        vertex.Normal = sum * (1 / sum.Length());
    }
    return {std::move(vertices), corners};
}

} // namespace

AsteroidView::AsteroidView(Artwork& artwork, float depth) : _depth(depth) {
    Common::Random random(artwork.NewRandom().Next());
    _tumble.X = static_cast<float>(random.Next(360));
    _tumble.Y = static_cast<float>(random.Next(360));
    _tumble.Z = random.Next(20.5f, 60.0f) / 2;
    _baseColor = Mix(GreyStone, RustyStone, random.NextFloat());
    _mesh = WithTrueNormals(Engine::Primitives::CreateSphere(0.5f, DetailLevel, NoiseFrequency, NoisePower, random));
    _mesh.Texture = artwork[Art::Stone].Texture;
}

void AsteroidView::Draw(Engine::Canvas& canvas, const Body& body) const {
    const auto place = PlaceOf(body);
    if (!canvas.Sees(place.Position, place.Size.X)) return;
    canvas.Draw(_mesh, {place.Position, {_tumble.X, _tumble.Y, _tumble.Z * _time}, place.Size.X},
                {Color * _baseColor, _depth, &Materials::Rock()});
}

} // namespace Combat
