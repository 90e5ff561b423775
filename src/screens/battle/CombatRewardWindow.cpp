#include "screens/battle/CombatRewardWindow.h"

#include "gui/Interface.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/battle/model/BattleSummary.h"
#include "world/player/loot/Reward.h"
#include "world/player/skills/PlayerSkills.h"

#include <algorithm>
#include <span>

using Engine::Axis;
using Player::ExperienceData;
using Player::Product;

namespace Screens {
namespace {

constexpr float CountingTime = 1.2f; // seconds
constexpr float RewardWidth = 1238, AdviceWidth = 800, ButtonWidth = 420;

struct Look {
    const char* Headline; // The "&" stands for capital letters.
    const char* Color;
};
constexpr Look Looks[] = {
    {"&BattleVictory", "Window"},
    {"&BattleDefeat", "WarningButton"},
    {"&BattleDraw", "HeaderText"},
    {"&BattlePractice", "HeaderText"},
};

bool IsCredits(const Product& product) {
    const auto* currency = product.Type().As<Common::Currency>();
    return currency && *currency == Common::Currency::Credits;
}

// Shows so many cards in each row, and so many rows before they scroll.
struct Arrangement {
    std::size_t CardsInRow;
    float RowHeight;
    float RowsInSight;
};
constexpr Arrangement Finds = {.CardsInRow = 4, .RowHeight = 84, .RowsInSight = 3};
constexpr Arrangement Ships = {.CardsInRow = 3, .RowHeight = 88, .RowsInSight = 2};

template <class Rows, class Item, class Fill>
void ShowInRows(const Arrangement& arrangement, Engine::ScrollView& scroll, Rows& rows, const std::vector<Item>& items,
                Fill&& fill) {
    constexpr float Gap = 10;
    std::vector<std::span<const Item>> parts;
    for (std::span<const Item> rest = items; !rest.empty(); rest = rest.subspan(parts.back().size()))
        parts.push_back(rest.first(std::min(rest.size(), arrangement.CardsInRow)));
    rows.Show(parts, [&](auto& row, std::span<const Item> part) { row.Cards.Show(part, fill); });

    const float count = std::min(static_cast<float>(parts.size()), arrangement.RowsInSight);
    scroll.SetActive(!items.empty());
    scroll.SetPosition(Axis::Vertical, 0);
    scroll.SetWish(Axis::Vertical, arrangement.RowHeight, count * (arrangement.RowHeight + Gap) - Gap);
}

} // namespace

CombatRewardWindow::CombatRewardWindow(Engine::Context& context)
    : Screen(context),
      _skills(context),
      _localization(context),
      _theme(context.Get<Gui::Interface>().Theme()),
      _resources(context) {}

void CombatRewardWindow::Opened(const Gui::WindowArgs& args) {
    const auto& reward = args.Get<Player::Reward>(0);
    ShowEnding(args.Get<Game::BattleSummary>(1));
    ShowGains(reward);
    ShowFinds(reward.Items);
    ShowShips(reward);
    _description.Set("");
    _description.SetActive(reward.Any());
    _panel.SetWidth(reward.Any() ? RewardWidth : _advice.IsActive() ? AdviceWidth : ButtonWidth);
    CountUp(0);
}

void CombatRewardWindow::ShowEnding(const Game::BattleSummary& summary) {
    const auto& look = Looks[static_cast<int>(summary.Ending)];
    _headline.Set(_localization.GetString(look.Headline));
    _headlineGlow.SetTint(_theme.GetColor(look.Color));
    _advice.Set(summary.Advice);
    _advice.SetActive(!summary.Advice.empty());
    std::vector<Engine::Sprite> hulls;
    for (const auto& wreck : summary.Wrecks) hulls.push_back(_resources.GetSprite(wreck));
    _wrecks.Show(std::move(hulls));
}

void CombatRewardWindow::ShowGains(const Player::Reward& reward) {
    const auto credits = std::ranges::find_if(reward.Items, IsCredits);
    _credits.SetActive(credits != reward.Items.end());
    if (_credits.IsActive()) _credits.Show(*credits);
    _credits.DescribeIn(_description);
    _playerExperience.ShowPlayer(reward.PlayerExperience, _skills.MaxExperience());
    _playerExperience.DescribeIn(_description);
    _gains.SetActive(_credits.IsActive() || _playerExperience.IsActive());
}

void CombatRewardWindow::ShowFinds(const Player::Products& items) {
    auto finds = items;
    std::erase_if(finds, IsCredits);
    ShowInRows(Finds, _findScroll, _finds, finds, [this](RewardTile& tile, const Product& product) {
        tile.Show(product);
        tile.DescribeIn(_description);
    });
}

void CombatRewardWindow::ShowShips(const Player::Reward& reward) {
    const auto limit = _skills.MaxShipExperience();
    auto learners = reward.Experience;
    std::erase_if(learners, [limit](const ExperienceData& data) { return data.ExperienceBefore >= limit; });
    ShowInRows(Ships, _shipScroll, _ships, learners, [&](ExperienceCard& card, const ExperienceData& data) {
        card.ShowShip(data, limit);
        card.DescribeIn(_description);
    });
}

void CombatRewardWindow::Tick(float elapsedTime) {
    Screen::Tick(elapsedTime);
    if (_time < CountingTime) CountUp(_time + elapsedTime);
}

// It begins quickly and slows down towards the end.
void CombatRewardWindow::CountUp(float time) {
    _time = std::min(time, CountingTime);
    const float left = 1 - _time / CountingTime;
    const float share = 1 - left * left * left;
    if (_credits.IsActive()) _credits.CountUp(share);
    if (_playerExperience.IsActive()) _playerExperience.CountUp(share);
    for (auto* row : _ships.Rows())
        for (auto* card : row->Cards.Rows())
            if (row->IsActive() && card->IsActive()) card->CountUp(share);
}

} // namespace Screens
