#include "screens/items/ItemDescriptionPanel.h"

#include "constructor/components/ComponentModification.h"
#include "constructor/components/InstallableComponent.h"
#include "constructor/ship/CommonShip.h"
#include "constructor/ship/ShipTools.h"
#include "constructor/stats/ShipBuilder.h"
#include "database/Database.h"
#include "editor/stats/ComponentStatLines.h"
#include "editor/stats/WeaponSlotNames.h"
#include "engine/Context.h"
#include "engine/controls/layout/Vocabulary.h"
#include "gui/UiTheme.h"
#include "screens/items/HullStatLines.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/battle/model/FleetModel.h"
#include "world/player/items/ItemType.h"
#include "world/player/skills/PlayerSkills.h"

#include <algorithm>

namespace Screens {
namespace {

constexpr int TypicalShipSize = 100; // in cells; some stats of a component depend on the ship that carries it
constexpr auto AnyWeapon = "•";

void SetOrHide(Engine::Text& label, const std::string& text) {
    label.Set(text);
    label.SetActive(!text.empty());
}

} // namespace

void ItemDescriptionPanel::TakeLook(const Engine::Vocabulary& vocabulary) {
    Widget::TakeLook(vocabulary);
    _database = &vocabulary.Context->Get<GameDatabase::Database>();
    _skills = &vocabulary.Context->Get<Player::PlayerSkills>();
}

void ItemDescriptionPanel::Clear() {
    _icon.Set(Resources().GetSprite({"question", Common::SpriteId::Type::GuiIcon}));
    _icon.SetTint({});
    _name.Set("");
    _class.SetActive(false);
    _description.SetActive(false);
    _modification.SetActive(false);
    _bars.SetActive(false);
    _stats.SetActive(false);
    _weapons.SetActive(false);
    _scroll.SetPosition(Engine::Axis::Vertical, 0);
}

void ItemDescriptionPanel::Show(const Player::ItemType& item) {
    Clear();
    _icon.Set(Resources().GetSprite(item.Icon()));
    _icon.SetTint(item.Color());
    _name.Set(Texts().GetString(item.Name()));
    for (auto* text : {&_name, &_modification}) text->SetTint(Theme().GetQualityColor(item.Quality()));

    if (const auto* component = item.As<Constructor::ComponentInfo>()) {
        ShowComponent(*component);
    } else if (const auto* ship = item.As<Player::SharedShip>()) {
        ShowShip(**ship);
    } else if (const auto* satellite = item.As<const GameDatabase::Satellite*>()) {
        _stats.Show(GetSatelliteDescription(**satellite));
        ShowWeaponSlots((*satellite)->Barrels);
    } else {
        SetOrHide(_description, item.Description());
    }
}

void ItemDescriptionPanel::ShowComponent(const Constructor::ComponentInfo& component) {
    _name.Set(Texts().GetString(component.Data().Name));
    SetOrHide(_description, Texts().Localize(component.Data().Description));
    SetOrHide(_modification, component.CreateModification().GetDescription(Texts()));
    _stats.Show(ShipEditor::GetDescription(Constructor::InstallableComponent(component, TypicalShipSize), Texts(),
                                           _database->Settings<GameDatabase::LocalizationSettings>()));
}

void ItemDescriptionPanel::ShowShip(const Constructor::CommonShip& ship) {
    const auto& model = ship.Model();
    std::string modifications;
    for (const auto& modification : model.Modifications)
        modifications += (modifications.empty() ? "" : "\n") + modification.GetDescription(Texts());

    // The level stands here because the bars include its bonus.
    SetOrHide(_class, Constructor::GetClassAndLevel(ship, Texts()));
    SetOrHide(_description, Texts().Localize(model.OriginalShip().Description));
    SetOrHide(_modification, modifications);
    const auto& settings = _database->Settings<GameDatabase::ShipSettings>();
    _bars.Show(Game::ApplyPlayerSkills(ship.CreateBuilder(), *_skills).Build(settings).Stats);
    _bars.SetActive(true);
    _stats.Show(GetShipDescription(model, Texts()));
    ShowWeaponSlots(model.Stats().Barrels);
}

void ItemDescriptionPanel::ShowWeaponSlots(std::span<const GameDatabase::Barrel> barrels) {
    _weapons.SetActive(!barrels.empty());
    _weaponSlots.Show(barrels, [](WeaponSlot& slot, const GameDatabase::Barrel& barrel) {
        slot.Label.Set(barrel.WeaponClass.empty() ? AnyWeapon : barrel.WeaponClass);
    });
    SetOrHide(_slotNames, ShipEditor::ExplainWeaponSlots(*_database, Texts(), [barrels](char32_t letter) {
                  return std::ranges::any_of(barrels, [letter](const GameDatabase::Barrel& barrel) {
                      return !barrel.WeaponClass.empty() && barrel.Accepts(letter);
                  });
              }));
}

} // namespace Screens
