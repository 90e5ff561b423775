#include "support/Mutation.h"

#include "session/containers/ObservableBitset.h"

using namespace Common;
using namespace Session;

namespace {

constexpr auto GammaCoding = EncodingType::EliasGamma;

TEST(Mutation, SessionValues) {
    ByteWriter bytes;
    SessionDataWriter writer(bytes);
    ObservableBitset set;
    for (int key : {1, 2, 3, 50, 1000}) set.Add(key);
    for (int i = 0; i < 10; ++i) {
        writer.WriteInt(i * 1000, GammaCoding);
        writer.WriteString("some text", GammaCoding);
        set.Serialize(writer, GammaCoding);
        writer.WriteLong(-i, EncodingType::Plain);
    }
    writer.Finish();

    ReadDamaged(bytes.Take(), [](const Bytes& damaged) {
        ByteReader source(damaged);
        SessionDataReader reader(source);
        for (int i = 0; i < 10; ++i) {
            reader.ReadInt(GammaCoding);
            reader.ReadString(GammaCoding);
            const ObservableBitset read(reader, GammaCoding, nullptr);
            EXPECT_TRUE(read.GroupCount() == 0 || read.Get(read.LastIndex()));
            reader.ReadLong(EncodingType::Plain);
        }
    });
}

} // namespace
