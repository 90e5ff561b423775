#include "session/Serializer.h"
#include "support/Figures.h"
#include "support/Seconds.h"

#include <benchmark/benchmark.h>

#include <random>

using namespace Session::Model;
using Common::ByteWriter;

namespace {

// The same values as a saved game, each in as many bytes as its type has.
template <class T> void WritePlain(ByteWriter& writer, const T& value) {
    if constexpr (std::is_arithmetic_v<T> && sizeof value == 1) {
        writer.WriteByte(static_cast<std::uint8_t>(value));
    } else if constexpr (std::is_arithmetic_v<T>) {
        writer.Write({reinterpret_cast<const std::uint8_t*>(&value), sizeof value});
    } else if constexpr (HasFields<T>) {
        T::Fields::ForEach(value, [&](const auto& field) { WritePlain(writer, field); });
    } else if constexpr (std::is_same_v<T, std::string>) {
        writer.WriteString(value);
    } else if constexpr (std::is_same_v<T, Session::ObservableBitset>) {
        Session::SessionDataWriter plain(writer);
        value.Serialize(plain, Session::EncodingType::Plain);
    } else if constexpr (requires { value.first; }) {
        WritePlain(writer, value.first);
        WritePlain(writer, value.second);
    } else if constexpr (requires { value.begin(); }) {
        writer.WriteInt(static_cast<int>(std::ranges::distance(value)));
        for (const auto& item : value) WritePlain(writer, item);
    } else {
        writer.WriteLong(value);
    }
}

// 5,000 visited stars, 200 ships and 2,000 kinds of components in store.
void FillWell(SaveGameData& model) {
    std::mt19937 random(1);
    const auto below = [&](unsigned bound) { return static_cast<int>(random() % bound); };
    for (int stars = 0; stars < 5000;) stars += model.StarMap.DiscoveredStars.Add(below(12000));
    for (int i = 0; i < 200; ++i) {
        ShipInfo ship{.Id = below(300), .Name = "A ship's name", .Experience = below(1000000)};
        for (int k = 0; k < 50; ++k)
            ship.Components.push_back({.Id = below(500),
                                       .Quality = static_cast<std::int8_t>(below(6)),
                                       .Modification = below(20),
                                       .X = static_cast<std::int16_t>(below(20)),
                                       .Y = static_cast<std::int16_t>(below(20)),
                                       .BarrelId = static_cast<std::int8_t>(below(4) - 1)});
        model.Fleet.Ships.Add(ship);
    }
    for (unsigned i = 0; i < 2000; ++i)
        model.Inventory.Components.Add(
            {.Id = i / 4, .Quality = static_cast<std::uint8_t>(i % 4), .Modification = i % 4}, 1 + below(30));
}

// Saving a long game, as a ratio to writing the same values as plain bytes.
void SaveSession(benchmark::State& state) {
    SaveGameData model;
    FillWell(model);
    double plain = 0, saved = 0;
    for (auto _ : state) {
        plain += Seconds([&] {
            ByteWriter writer;
            WritePlain(writer, model);
            benchmark::DoNotOptimize(writer.Take());
        });
        saved += Seconds([&] { benchmark::DoNotOptimize(Session::Serialize(model)); });
    }
    AtMost(10, "Saves: serializing a long game / writing its values as plain bytes", saved / plain);
}
BENCHMARK(SaveSession)->Iterations(100);

} // namespace
