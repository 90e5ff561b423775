#include "session/coding/SessionDataReader.h"
#include "session/coding/SessionDataWriter.h"
#include "support/Figures.h"
#include "support/Seconds.h"

#include <benchmark/benchmark.h>

#include <random>

using namespace Common;
using namespace Session;

namespace {

// Numbers as a saved game has them: mostly small, some large, some negative.
std::vector<int> SessionValues() {
    std::mt19937 random(1);
    std::vector<int> values(1000000);
    for (auto& value : values) value = static_cast<int>(random() >> (1 + random() % 31)) * (random() % 8 ? 1 : -1);
    return values;
}

void WriteAndRead(const std::vector<int>& values, EncodingType encoding) {
    ByteWriter bytes;
    SessionDataWriter writer(bytes);
    for (const int value : values) writer.WriteInt(value, encoding);
    writer.Finish();

    ByteReader source(bytes.Written());
    SessionDataReader reader(source);
    for (const int value : values)
        if (reader.ReadInt(encoding) != value) throw std::logic_error("A value was not read as written");
}

// A million session values in gamma coding, as a ratio to the same values as plain bytes.
void GammaCoding(benchmark::State& state) {
    const auto values = SessionValues();
    double plain = 0, gamma = 0;
    for (auto _ : state) {
        plain += Seconds([&] { WriteAndRead(values, EncodingType::Plain); });
        gamma += Seconds([&] { WriteAndRead(values, EncodingType::EliasGamma); });
    }
    AtMost(8, "Saves: a million values in gamma coding / in plain bytes", gamma / plain);
}
BENCHMARK(GammaCoding)->Iterations(10);

} // namespace
