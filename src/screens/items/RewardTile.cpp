#include "screens/items/RewardTile.h"

#include "constructor/ship/CommonShip.h"
#include "gui/UiTheme.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/player/loot/Reward.h"
#include "world/player/skills/Experience.h"

#include <algorithm>

namespace Screens {

void RewardTile::Show(const Player::Product& product) {
    const auto& type = product.Type();
    _description = type.Name();
    _color = Theme().GetQualityColor(type.Quality());
    _icon.Set(Resources().GetSprite(type.Icon()));
    _icon.SetTint(type.Color());
    _background.SetTint({_color.R / 2, _color.G / 2, _color.B / 2, (_color.A + 1) / 2});
    _amount.Set(product.Quantity() > 1 ? std::to_string(product.Quantity()) : "");
    _rankPanel.SetActive(false);
}

void RewardTile::ShowShipExperience(const Player::ExperienceData& data, std::int64_t limit) {
    const Constructor::Experience before = data.ExperienceBefore;
    const Constructor::Experience after = std::min(data.ExperienceAfter, limit);
    _description = Texts().GetString("$ShipExperience", Texts().GetString(data.ShipName), after - before);
    _color = Theme().GetColor("Text");
    _icon.Set(Resources().GetSprite(data.Ship->Model().OriginalShip().ModelImage));
    _icon.SetTint({});
    ShowGain(after - before, after.Level() - before.Level());
}

void RewardTile::ShowPlayerExperience(const Player::ExperienceData& data, std::int64_t limit) {
    const Player::Experience before = data.ExperienceBefore;
    const Player::Experience after = std::min(data.ExperienceAfter, limit);
    SetActive(after > before);
    _description = Texts().GetString("$PlayerExperience", after - before);
    _color = Theme().GetColor("HeaderText");
    _icon.Set(Resources().GetSprite({"experience", Common::SpriteId::Type::GuiIcon}));
    _icon.SetTint(_color);
    ShowGain(after - before, after.Level() - before.Level());
}

void RewardTile::DescribeIn(Engine::Text& text) {
    _select.SetSilently(false);
    const auto describe = [this, &text](bool isSelected) {
        text.Set(isSelected ? _description : Texts().GetString("$RewardSelectHint"));
        text.SetTint(isSelected ? _color : Theme().GetColor("PaleText"));
    };
    describe(false);
    _select.OnChanged = describe;
}

void RewardTile::ShowGain(std::int64_t points, int levels) {
    _background.SetTint({0, 0, 0, 0});
    _amount.Set("+" + std::to_string(points));
    _rank.Set("+" + std::to_string(levels));
    _rankPanel.SetActive(levels > 0);
}

} // namespace Screens
