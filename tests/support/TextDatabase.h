#pragma once

#include "database/Database.h"

#include <stdexcept>

// A database whose records are written down in the test:
//
//     TextDatabase database({R"({"ItemType": 14, "Id": 1, "Name": "Pirates"})"});
//     database.Find<Faction>(1) ...
class TextSource : public GameDatabase::Source {
public:
    explicit TextSource(std::vector<std::string> records) : _records(std::move(records)) {}

    void LoadContent(GameDatabase::ContentReceiver& receiver) const override {
        for (const auto& record : _records) receiver.LoadJson("", record);
    }
    std::string Name() const override { return "Test"; }
    void UpdateItem(const std::string&, const std::string&) const override {}

private:
    std::vector<std::string> _records;
};

class TextDatabase : public GameDatabase::Database {
public:
    explicit TextDatabase(std::vector<std::string> records, const std::filesystem::path& mods = {},
                          const std::filesystem::path& oldModifications = {})
        : Database(std::make_unique<TextSource>(std::move(records)), mods, oldModifications) {
        std::string error;
        if (!TryLoad("", error)) throw std::runtime_error(error);
    }
};
