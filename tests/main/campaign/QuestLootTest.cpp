#include "database/Database.h"
#include "database/records/Loot.h"
#include "main/TestMod.h"
#include "main/TestPlayer.h"
#include "world/quests/loot/LootItemFactory.h"
#include "world/quests/QuestInfo.h"

#include <gmock/gmock.h>

#include <set>

using GameDatabase::LootModel;

namespace {

// An entry that gives this many credits, by which a test knows it.
std::string Entry(const std::string& weight, int credits) {
    const auto amount = std::to_string(credits);
    return R"({"Weight": )" + weight + R"(, "Loot": {"Type": 3, "MinAmount": )" + amount + R"(, "MaxAmount": )" +
           amount + "}}";
}

std::string Pick(int type, int amount, const std::string& first, const std::string& second, const std::string& third) {
    const auto count = std::to_string(amount);
    return R"({"Type": )" + std::to_string(type) + R"(, "MinAmount": )" + count + R"(, "MaxAmount": )" + count +
           R"(, "Items": [)" + Entry(first, 1) + "," + Entry(second, 2) + "," + Entry(third, 3) + "]}";
}

TEST(QuestLoot, EachKindOfListGivesWhatItMayAndASeedRepeats) {
    const std::pair<std::string, std::set<std::string>> cases[] = {
        {Pick(20, 2, "1", "1", "1"), {"", "1", "2", "3", "12", "13", "23"}},
        {Pick(20, 2, "0", "0", "0"), {"12", "13", "23"}},
        {Pick(20, 9, "0", "0", "0"), {"123"}},
        {Pick(21, 0, "0", "0", "0"), {"123"}},
        {Pick(22, 0, "1", "0", "0.5"), {"1", "13"}},
    };
    TestPlayer player;
    std::map<std::string, std::string> files;
    for (const auto& [content, outcomes] : cases) {
        const auto id = std::to_string(9000 + files.size());
        files[id + ".json"] = R"({"ItemType": 16, "Id": )" + id + R"(, "Loot": )" + content + "}";
    }
    InstallMod("loot", files);
    ChooseMod("loot");
    player.Start();

    const auto& database = player.Get<GameDatabase::Database>();
    const auto& factory = player.Get<Quests::LootItemFactory>();
    const auto draw = [&](int id, int seed) {
        std::string credits;
        const auto loot = factory.CreateLoot(*database.Find<LootModel>(id), {.Seed = seed});
        for (const auto& item : loot.Items) credits += std::to_string(item.Quantity);
        return credits;
    };
    int id = 9000;
    for (const auto& [content, outcomes] : cases) {
        std::set<std::string> seen;
        for (int i = 0; i < 300; ++i) seen.insert(draw(id, i * i * 7919));
        EXPECT_EQ(seen, outcomes) << content;
        EXPECT_EQ(draw(id, INT32_MAX), draw(id, INT32_MAX));
        ++id;
    }

    const auto loot = factory.CreateLoot(*database.Find<LootModel>(9003), {});
    loot.Give();
    EXPECT_TRUE(loot.CanBeRemoved());
    loot.Remove();
    EXPECT_FALSE(loot.CanBeRemoved());

    for (const auto* record : database.All<LootModel>())
        for (const auto& item : factory.CreateLoot(*record, {.Level = 50, .Seed = 1}).Items)
            EXPECT_NE(item.Type.Kind(), Player::ItemKind::Unknown) << record->Id.Value;
}

} // namespace
