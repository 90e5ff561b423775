#include "support/Mutation.h"

#include "session/containers/ObservableBitset.h"

using namespace Common;
using namespace Session;

namespace {

constexpr auto Gamma = EncodingType::EliasGamma;

TEST(Mutation, SessionValues) {
    ByteWriter bytes;
    SessionDataWriter writer(bytes);
    ObservableBitset set;
    for (int key : {1, 2, 3, 50, 1000}) set.Add(key);
    for (int i = 0; i < 10; ++i) {
        writer.WriteInt(i * 1000, Gamma);
        writer.WriteString("some text", Gamma);
        set.Serialize(writer, Gamma);
        writer.WriteLong(-i, EncodingType::Plain);
    }
    writer.Finish();

    ReadDamaged(bytes.Take(), [](const Bytes& damaged) {
        ByteReader source(damaged);
        SessionDataReader reader(source);
        for (int i = 0; i < 10; ++i) {
            reader.ReadInt(Gamma);
            reader.ReadString(Gamma);
            const ObservableBitset read(reader, Gamma, nullptr);
            EXPECT_TRUE(read.GroupCount() == 0 || read.Get(read.LastIndex()));
            reader.ReadLong(EncodingType::Plain);
        }
    });
}

} // namespace
