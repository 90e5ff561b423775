#pragma once

#include "common/streams/ByteStream.h"
#include "database/sources/Source.h"

namespace GameDatabase {

// A mod in one file, made to be handed around: scrambled, compressed, not editable.
class ArchiveSource : public Source {
public:
    explicit ArchiveSource(std::filesystem::path file); // reads no further than the header

    void LoadContent(ContentReceiver& receiver) const override;
    std::string Name() const override { return _header.Name; }
    std::string Id() const override { return _header.Id; }
    GameDatabase::Version Version() const override { return _header.Version; }
    void UpdateItem(const std::string& name, const std::string& content) const override;

private:
    struct Header {
        std::string Name;
        std::string Id;
        GameDatabase::Version Version;
    };

    // What the file holds behind its header; of a long one, not more than `limit` bytes.
    Common::Bytes Unpack(std::size_t limit, Header& header) const;

    std::filesystem::path _file;
    Header _header;
};

} // namespace GameDatabase
