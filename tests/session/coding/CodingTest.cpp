#include "session/coding/SessionDataReader.h"
#include "session/coding/SessionDataWriter.h"

#include <gmock/gmock.h>

using namespace Common;
using namespace Session;
using testing::ElementsAre;
using testing::ElementsAreArray;

namespace {

constexpr auto Plain = EncodingType::Plain;
constexpr auto Gamma = EncodingType::EliasGamma;

template <class Write> Bytes Written(Write write) {
    ByteWriter bytes;
    SessionDataWriter writer(bytes);
    write(writer);
    writer.Finish();
    return bytes.Take();
}

TEST(SessionData, HasFixedBytesForEachNumber) {
    const struct {
        std::int64_t Value;
        Bytes Signed;
    } cases[] = {
        {0, {0x00}},  {1, {0x09}},  {-1, {0x0D}},       {5, {0x29}},
        {-3, {0x1D}}, {15, {0x79}}, {16, {0x03, 0x01}}, {INT64_MIN, {0xFF, 0xFF, 0x02, 0, 0, 0, 0, 0, 0, 0, 0x02}},
    };
    for (const auto& [value, bytes] : cases) {
        EXPECT_EQ(Written([value = value](auto& writer) { writer.WriteLong(value, Gamma); }), bytes) << value;
        ByteReader source(bytes);
        EXPECT_EQ(SessionDataReader(source).ReadLong(Gamma), value);
    }
    EXPECT_THAT(Written([](auto& writer) { writer.WriteUint(300, Gamma); }), ElementsAre(0xC7, 0x12));
    EXPECT_THAT(Written([](auto& writer) { writer.WriteUint(UINT32_MAX, Gamma); }),
                ElementsAre(0xFF, 0xFE, 0xFF, 0xFF, 0xFF, 0x01));
    EXPECT_THAT(Written([](auto& writer) { writer.WriteInt(-2, Plain); }), ElementsAre(0xFE, 0xFF, 0xFF, 0xFF));
    EXPECT_THAT(Written([](auto& writer) { writer.WriteFloat(1, Gamma); }), ElementsAre(0, 0, 0x80, 0x3F));
}

TEST(SessionData, PlainValuesBeginWithAByteOfTheirOwn) {
    const auto bytes = Written([](auto& writer) {
        writer.WriteInt(0, Gamma);
        writer.WriteInt(5, Gamma);
        writer.WriteInt(-3, Gamma);
        writer.WriteUint(300, Gamma);
        writer.WriteString("ab", Gamma);
        writer.WriteLong(-1, Gamma);
        writer.WriteInt(7, Plain);
        writer.WriteBool(true, Gamma);
        writer.WriteByte(200, Gamma);
    });
    const Bytes start = {0x52, 0x9D, 0x63, 0x09, 2, 0, 0, 0, 'a', 'b', 0x0D, 7, 0, 0, 0};
    EXPECT_THAT(Bytes(bytes.begin(), bytes.begin() + start.size()), ElementsAreArray(start));

    ByteReader source(bytes);
    SessionDataReader reader(source);
    EXPECT_EQ(reader.ReadInt(Gamma), 0);
    EXPECT_EQ(reader.ReadInt(Gamma), 5);
    EXPECT_EQ(reader.ReadInt(Gamma), -3);
    EXPECT_EQ(reader.ReadUint(Gamma), 300u);
    EXPECT_EQ(reader.ReadString(Gamma), "ab");
    EXPECT_EQ(reader.ReadLong(Gamma), -1);
    EXPECT_EQ(reader.ReadInt(Plain), 7);
    EXPECT_TRUE(reader.ReadBool(Gamma));
    EXPECT_EQ(reader.ReadByte(Gamma), 200);
    EXPECT_EQ(source.Remaining(), 0u);
    EXPECT_THROW(reader.ReadInt(Plain), std::out_of_range);
}

TEST(SessionData, NarrowTypesKeepTheLowBits) {
    const auto bytes = Written([](auto& writer) { writer.WriteLong((1LL << 32) + 5, Gamma); });
    ByteReader source(bytes);
    EXPECT_EQ(SessionDataReader(source).ReadInt(Gamma), 5);
}

} // namespace
