#include "engine/graphics/Canvas.h"
#include "engine/platform/NativeWindow.h"
#include "support/Figures.h"
#include "support/Seconds.h"

#include <benchmark/benchmark.h>

#include <algorithm>
#include <cmath>
#include <vector>

using namespace Engine;
using Common::Vector2;

namespace {

constexpr int Count = 10000;
constexpr float FrameTime = 1 / 60.0f;

// Things of a busy battle, on five depths.
class Rock {
public:
    Rock(int number, const Sprite& picture)
        : _position{float(number % 100), float(number / 100)},
          _speed{float(number % 7) - 3, float(number % 5) - 2},
          _rotation(float(number * 77 % 360)),
          _depth(float(number % 5)),
          _picture(picture) {}

    void Tick(float elapsedTime) {
        _position += _speed * elapsedTime;
        _rotation += 20 * elapsedTime;
    }
    void Draw(Canvas& canvas) const {
        canvas.Draw(_picture, {.Position = _position, .Rotation = _rotation, .Size = 3}, {.Z = _depth});
    }
    void Write(Vertex* corners) const {
        const float angle = _rotation * 0.017453293f, size = 1.5f;
        const Vector2 across{std::cos(angle) * size, std::sin(angle) * size}, up{-across.Y, across.X};
        corners[0] = {_position - across - up, {0, 0}, {}};
        corners[1] = {_position + across - up, {1, 0}, {}};
        corners[2] = {_position + across + up, {1, 1}, {}};
        corners[3] = {_position - across + up, {0, 1}, {}};
    }

private:
    Vector2 _position;
    Vector2 _speed;
    float _rotation;
    float _depth;
    const Sprite& _picture;
};

// 10,000 things that move, turn and draw themselves, as a ratio to a bare loop that writes the same corners.
void TenThousandThings(benchmark::State& state) {
    NativeWindow window({.Title = "Bench", .Width = 320, .Height = 180});
    Canvas canvas;
    const Sprite picture(Texture::Placeholder());
    std::vector<Rock> rocks;
    for (int i = 0; i < Count; ++i) rocks.emplace_back(i, picture);
    std::vector<Vertex> corners(4 * Count);

    const auto draw = [&] {
        window.Begin(canvas);
        canvas.Use({.Position = {50, 50}, .HalfHeight = 50});
        for (auto& rock : rocks) {
            rock.Tick(FrameTime);
            rock.Draw(canvas);
        }
    };
    draw();                     // the first frame finds its memory
    double drawn = 1, bare = 1; // the quickest frame of each, which no other program has disturbed
    for (auto _ : state) {
        drawn = std::min(drawn, Seconds(draw));
        bare = std::min(bare, Seconds([&] {
                            auto* next = corners.data();
                            for (auto& rock : rocks) {
                                rock.Tick(FrameTime);
                                rock.Write(next);
                                next += 4;
                            }
                            benchmark::DoNotOptimize(corners.data());
                            benchmark::ClobberMemory();
                        }));
    }
    window.Show(canvas);
    AtMost(1.6, "Canvas: 10,000 things that draw themselves / a loop that writes their vertices", drawn / bare);
    AtMost(1, "Canvas: draw calls for them", window.Calls());
}
BENCHMARK(TenThousandThings)->Iterations(2000);

} // namespace
