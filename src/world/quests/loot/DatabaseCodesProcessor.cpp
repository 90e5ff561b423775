#include "world/quests/loot/DatabaseCodesProcessor.h"

#include "database/Database.h"
#include "database/records/InterfaceSettings.h"
#include "world/player/items/GuiHelper.h"
#include "world/quests/loot/LootItemFactory.h"
#include "world/quests/QuestInfo.h"

#include <algorithm>
#include <charconv>
#include <optional>

using GameDatabase::DebugCode;
using GameDatabase::DebugSettings;

namespace Game {
namespace {

// White space may stand around the number, and a sign before it.
std::optional<int> ToNumber(std::string_view text) {
    constexpr std::string_view WhiteSpace = " \t\n\v\f\r";
    text.remove_prefix(std::min(text.find_first_not_of(WhiteSpace), text.size()));
    text = text.substr(0, text.find_last_not_of(WhiteSpace) + 1);
    if (text.starts_with('+') && !text.starts_with("+-")) text.remove_prefix(1);

    int number = 0;
    const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), number);
    if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
    return number;
}

} // namespace

DatabaseCodesProcessor::DatabaseCodesProcessor(Engine::Context& context)
    : _database(context),
      _loot(context),
      _guiHelper(context) {}

bool DatabaseCodesProcessor::HasCodes() const {
    return !_database.Settings<DebugSettings>().Codes.empty();
}

bool DatabaseCodesProcessor::TryExecuteDatabaseCommand(std::string_view command) {
    const auto number = ToNumber(command);
    if (!number) return false;
    const auto& codes = _database.Settings<DebugSettings>().Codes;
    const auto code = std::ranges::find(codes, *number, &DebugCode::Code);
    if (code == codes.end()) return false;

    const auto loot = _loot.CreateLoot(GameDatabase::LootModel::Of(code->Loot), Quests::QuestInfo());
    const auto products = loot.ToProducts();
    Player::Give(products);
    if (!products.empty()) _guiHelper.ShowLootWindow(products);
    return true;
}

} // namespace Game
