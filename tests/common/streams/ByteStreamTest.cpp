#include "common/streams/ByteStream.h"

#include "support/Mutation.h"

#include <gmock/gmock.h>

#include <map>

using namespace Common;
using testing::ElementsAre;
using testing::Pair;

namespace {

TEST(ByteStream, PutsTheCountInFront) {
    ByteWriter writer;
    writer.WriteString("\u00e9");
    writer.WriteMap(std::map<std::int64_t, int>{{1, 2}}, &ByteWriter::WriteLong, &ByteWriter::WriteInt);
    writer.WriteList(std::vector<std::string>{"a", ""}, &ByteWriter::WriteString);
    writer.WriteInt(-5);
    EXPECT_THAT(writer.Written(), ElementsAre(2, 0, 0, 0, 0xC3, 0xA9, 1, 0, 0, 0, 1, 0, 0, 0, 0, 0, 0, 0, 2, 0, 0, 0, 2,
                                              0, 0, 0, 1, 0, 0, 0, 'a', 0, 0, 0, 0, 0xFB, 0xFF, 0xFF, 0xFF));

    ByteReader reader(writer.Written());
    EXPECT_EQ(reader.ReadString(), "\u00e9");
    EXPECT_THAT(reader.ReadMap(&ByteReader::ReadLong, &ByteReader::ReadInt), ElementsAre(Pair(1, 2)));
    EXPECT_THAT(reader.ReadList(&ByteReader::ReadString), ElementsAre("a", ""));
    EXPECT_THAT(reader.ReadList(&ByteReader::ReadInt), ElementsAre()); // -5 items
    EXPECT_EQ(reader.Remaining(), 0u);
}

TEST(ByteStream, RefusesDamagedData) {
    const Bytes hugeCount = {0xFF, 0xFF, 0xFF, 0x7F, 1}, negativeCount = {0xFF, 0xFF, 0xFF, 0xFF},
                sameKeyTwice = {2, 0, 0, 0, 1, 0, 0, 0, 5, 0, 0, 0, 1, 0, 0, 0, 6, 0, 0, 0};
    EXPECT_THROW(ByteReader(hugeCount).ReadString(), std::out_of_range);
    EXPECT_THROW(ByteReader(hugeCount).ReadByteArray(), std::out_of_range);
    EXPECT_THROW(ByteReader(hugeCount).ReadList(&ByteReader::ReadInt), std::out_of_range);
    EXPECT_THROW(ByteReader(negativeCount).ReadString(), std::invalid_argument);
    EXPECT_THROW(ByteReader(sameKeyTwice).ReadMap(&ByteReader::ReadInt, &ByteReader::ReadInt), std::invalid_argument);
}

TEST(Mutation, PlainCollections) {
    ByteWriter writer;
    writer.WriteList(std::vector<std::string>{"one", "two", "three"}, &ByteWriter::WriteString);
    writer.WriteMap(std::vector<std::pair<int, int>>{{1, 2}, {3, 4}}, &ByteWriter::WriteInt, &ByteWriter::WriteInt);
    writer.WriteList(std::vector<Bytes>{{1, 2, 3}, {}}, &ByteWriter::WriteByteArray);

    ReadDamaged(writer.Take(), [](const Bytes& damaged) {
        ByteReader reader(damaged);
        reader.ReadList(&ByteReader::ReadString);
        reader.ReadMap(&ByteReader::ReadInt, &ByteReader::ReadInt);
        reader.ReadList(&ByteReader::ReadByteArray);
    });
}

} // namespace
