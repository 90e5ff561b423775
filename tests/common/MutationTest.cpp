#include "common/Mutation.h"

#include "common/ObservableBitset.h"
#include "common/Scrambler.h"

using namespace Common;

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
