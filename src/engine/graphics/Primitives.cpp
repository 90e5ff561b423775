#include "engine/graphics/Primitives.h"

#include "common/math/Random.h"

#include <array>
#include <cmath>
#include <cstdint>

using Common::Vector2;
using Common::Vector3;

namespace Engine::Primitives {
namespace {

void AddSquare(std::vector<std::uint32_t>& triangles, std::uint32_t first) {
    triangles.insert(triangles.end(), {first, first + 1, first + 2, first + 2, first + 3, first});
}

// The slope at a crossing of the noise's grid, times the way from there.
float Slope(int x, int y, float dx, float dy) {
    auto hash = std::uint32_t(x) * 0x9E3779B1u ^ std::uint32_t(y) * 0x85EBCA77u;
    hash = (hash ^ hash >> 15) * 0x2C1B3C6Du;
    hash ^= hash >> 13;
    const float first = hash & 1 ? dx : -dx, second = hash & 2 ? dy : -dy;
    return hash & 4 ? first + second / 2 : first / 2 + second;
}

float Smooth(float share) {
    return share * share * share * (share * (share * 6 - 15) + 10);
}

} // namespace

float Noise(float x, float y) {
    const float left = std::floor(x), bottom = std::floor(y), dx = x - left, dy = y - bottom;
    const int column = int(left), row = int(bottom);
    const float lower = std::lerp(Slope(column, row, dx, dy), Slope(column + 1, row, dx - 1, dy), Smooth(dx));
    const float upper =
        std::lerp(Slope(column, row + 1, dx, dy - 1), Slope(column + 1, row + 1, dx - 1, dy - 1), Smooth(dx));
    return 0.5f + std::lerp(lower, upper, Smooth(dy)) * 0.66f;
}

Mesh CreateRectangle(float width, float height, float textureScale) {
    const float x = width / 2, y = height / 2, scale = 1 / textureScale;
    const float from = (1 - scale) / 2, to = (1 + scale) / 2;
    return Mesh({{.Position = {-x, y, 0}, .Texture = {from, to}},
                 {.Position = {x, y, 0}, .Texture = {to, to}},
                 {.Position = {x, -y, 0}, .Texture = {to, from}},
                 {.Position = {-x, -y, 0}, .Texture = {from, from}}},
                {0, 1, 2, 2, 3, 0});
}

Mesh CreatePlane(float width, float height, int subdivisions) {
    std::vector<Mesh::Vertex> vertices;
    std::vector<std::uint32_t> triangles;
    const auto add = [&](int column, int row) {
        const Vector2 place{float(column) / subdivisions, float(row) / subdivisions};
        vertices.push_back({.Position = {(place.X - 0.5f) * width, (place.Y - 0.5f) * height, 0}, .Texture = place});
    };
    for (int row = 0; row < subdivisions; ++row)
        for (int column = 0; column < subdivisions; ++column) {
            AddSquare(triangles, std::uint32_t(vertices.size()));
            add(column, row + 1);
            add(column + 1, row + 1);
            add(column + 1, row);
            add(column, row);
        }
    return Mesh(std::move(vertices), std::move(triangles));
}

Mesh CreateSphere(float radius, int size, float noiseFrequency, float noisePower, Common::Random& random) {
    std::array<float, 3> offsets;
    for (auto& offset : offsets) offset = random.NextFloat() * 200 - 100;

    const auto onCube = [](int face, float a, float c) -> Vector3 {
        switch (face) {
        case 0: return {c, a, -1};
        case 1: return {1, a, c};
        case 2: return {-c, a, 1};
        case 3: return {-1, a, -c};
        case 4: return {-c, -1, a};
        default: return {c, 1, a};
        }
    };
    const auto dent = [&](Vector3 point) {
        const auto place = point * (radius * noiseFrequency);
        const float x = offsets[0] + place.X, y = offsets[1] + place.Y, z = offsets[2] + place.Z;
        return (Noise(x, y) + Noise(y, z) - 2 * Noise(z, x)) * noisePower + 1;
    };

    std::vector<Mesh::Vertex> vertices;
    std::vector<std::uint32_t> triangles;
    const float step = 2.0f / size;
    for (int face = 0; face < 6; ++face) {
        float a = -1;
        for (int row = 0; row <= size; ++row, a += step) {
            float c = -1;
            for (int column = 0; column <= size; ++column, c += step) {
                const auto cube = onCube(face, a, c);
                const auto normal = cube * (1 / cube.Length());
                const auto point = normal * radius;
                const auto vertex = std::uint32_t(vertices.size()), above = vertex + std::uint32_t(size) + 1;
                vertices.push_back({point * dent(point), normal, {float(column) / size, float(row) / size}});
                if (row < size && column < size)
                    triangles.insert(triangles.end(), {vertex, above, above + 1, above + 1, vertex + 1, vertex});
            }
        }
    }
    return Mesh(std::move(vertices), std::move(triangles));
}

Mesh CreateLine(float length, float thickness, float borderSize) {
    const bool isShort = length <= 2 * borderSize;
    const float border = isShort ? length / 2 : borderSize;
    std::vector<Mesh::Vertex> vertices;
    const auto add = [&](float x, float u) {
        vertices.push_back({.Position = {x, thickness / 2, 0}, .Texture = {u, 1}});
        vertices.push_back({.Position = {x, -thickness / 2, 0}, .Texture = {u, 0}});
    };
    add(0, 0);
    add(border, border);
    add(length - border, 1 - border);
    add(length, 1);
    if (isShort) return Mesh(std::move(vertices), {0, 1, 3, 3, 2, 0, 4, 5, 7, 7, 6, 4});
    return Mesh(std::move(vertices), {0, 1, 3, 3, 2, 0, 2, 3, 5, 5, 4, 2, 4, 5, 7, 7, 6, 4});
}

Mesh CreateCircle(float radius, float thickness, int segments, float textureAspect) {
    const float repeats = std::nearbyint(radius * 6.2831855f * textureAspect / thickness);
    const float inner = 1 - thickness / radius;
    std::vector<Mesh::Vertex> vertices;
    std::vector<std::uint32_t> triangles;
    for (int i = 0; i <= segments; ++i) {
        const float angle = float(i) * 2 * 3.1415927f / float(segments), u = repeats / float(segments) * float(i);
        const Vector3 edge{std::cos(angle), std::sin(angle), 0};
        vertices.push_back({.Position = edge, .Texture = {u, 1}});
        vertices.push_back({.Position = edge * inner, .Texture = {u, 0}});
    }
    for (std::uint32_t b = 1; b < 2 * std::uint32_t(segments); b += 2)
        triangles.insert(triangles.end(), {b, b - 1, b + 1, b + 1, b + 2, b});
    return Mesh(std::move(vertices), std::move(triangles));
}

} // namespace Engine::Primitives
