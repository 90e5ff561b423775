#pragma once

#include "database/sources/Source.h"

namespace GameDatabase {

// A mod as loose files that can be edited: records, pictures, sounds and texts in subfolders as their author likes.
// A file "id" with two lines gives the mod another name and id than the folder's.
class FolderSource : public Source {
public:
    explicit FolderSource(std::filesystem::path folder);

    void LoadContent(ContentReceiver& receiver) const override;
    std::string Name() const override { return _name; }
    std::string Id() const override { return _id; }
    GameDatabase::Version Version() const override { return _version; }
    bool IsEditable() const override { return true; }
    void UpdateItem(const std::string& name, const std::string& content) const override;

private:
    std::filesystem::path _folder;
    std::string _name;
    std::string _id;
    GameDatabase::Version _version;
};

} // namespace GameDatabase
