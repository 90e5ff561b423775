#include "common/SessionDataReader.h"
#include "common/SessionDataWriter.h"

#include <benchmark/benchmark.h>

#include <chrono>
#include <random>

using namespace Common;

namespace {

// Numbers as a saved game has them: mostly small, some large, some negative.
std::vector<int> SessionValues() {
    std::mt19937 random(1);
    std::vector<int> values(1000000);
    for (auto& value : values) value = static_cast<int>(random() >> (1 + random() % 31)) * (random() % 8 ? 1 : -1);
    return values;
}

double WriteAndRead(const std::vector<int>& values, EncodingType encoding) {
    const auto start = std::chrono::steady_clock::now();
    ByteWriter bytes;
    SessionDataWriter writer(bytes);
    for (const int value : values) writer.WriteInt(value, encoding);
    writer.Finish();

    ByteReader source(bytes.Written());
    SessionDataReader reader(source);
    for (const int value : values)
        if (reader.ReadInt(encoding) != value) throw std::logic_error("A value was not read as written");
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
}

// A million session values in gamma coding, as a ratio to the same values as plain bytes. At most 8.
void GammaCoding(benchmark::State& state) {
    const auto values = SessionValues();
    double plain = 0, gamma = 0;
    for (auto _ : state) {
        plain += WriteAndRead(values, EncodingType::Plain);
        gamma += WriteAndRead(values, EncodingType::EliasGamma);
    }
    state.counters["ratio"] = gamma / plain;
}
BENCHMARK(GammaCoding)->Unit(benchmark::kMillisecond);

} // namespace
