#include "screens/workshop/CraftDialog.h"

#include "common/math/Random.h"
#include "constructor/ship/ShipTools.h"
#include "database/records/Ships.h"
#include "services/audio/SoundPlayer.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/player/items/GuiHelper.h"
#include "world/player/markets/ProductFactory.h"
#include "world/player/research/Research.h"
#include "world/player/workshop/Workshop.h"

#include <algorithm>
#include <tuple>

using Player::CraftItemQuality;
using Player::Technology;

namespace Screens {

CraftDialog::CraftDialog(Engine::Context& context)
    : Screen(context),
      _localization(context),
      _guiHelper(context),
      _products(context),
      _research(context),
      _sounds(context),
      _workshop(context),
      _header(*this, "Header", context) {
    _group.OnChanged = [this](int) { Refresh(); };
    for (auto& panel : _panels) panel.CreateButton.OnClick = [this, quality = panel.Quality] { Craft(quality); };
}

void CraftDialog::Opened(const Gui::WindowArgs& args) {
    _header.Open(args);
    ListTechnologies();
    _group.SetSilently(-1);
    Refresh();
}

// The ships come first. Things of one kind stand together, in the order of their names.
void CraftDialog::ListTechnologies() {
    _technologies.clear();
    for (const auto* technology : _research.Technologies().All().ForWorkshop(*_header.Facility().Faction))
        if (_research.IsTechResearched(*technology)) _technologies.push_back(technology);
    std::ranges::stable_sort(_technologies, {}, [this](const Technology* technology) {
        return std::tuple(!technology->Ship(), technology->GetDescription(_localization),
                          technology->GetName(_localization));
    });

    _list.Show(_technologies, [this](CraftListItem& item, const Technology* technology) {
        const int level = _workshop.GetRequiredLevel(technology->GetWorkshopLevel(), CraftItemQuality::Common);
        item.Show(*technology, level, _header.Facility().Level);
    });
    _emptyLabel.SetActive(_technologies.empty());
}

const Technology* CraftDialog::Selected() const {
    const int index = _group.Value();
    return index < 0 ? nullptr : _technologies.at(std::size_t(index));
}

void CraftDialog::Refresh() {
    const auto* technology = Selected();
    _header.ShowPointsOf(technology ? technology->Faction() : *_header.Facility().Faction);
    _hint.SetActive(!technology);
    _selected.SetActive(technology);
    if (technology) {
        Common::Random random;
        _selected.Show(_products.CreateCraftedProduct(*technology, CraftItemQuality::Common, random).Type());
    }
    for (auto& panel : _panels) panel.Show(technology, _header.Facility().Level, _workshop);
}

void CraftDialog::Craft(CraftItemQuality quality) {
    const auto* technology = Selected();
    if (!technology) return;
    const auto product = _workshop.TryCraft(*technology, quality, _header.Facility().Level);
    Refresh();
    if (!product) return;
    _sounds.Play(Common::AudioClipId("buy"));
    _guiHelper.ShowItemInfoWindow(*product);
}

void CraftDialog::CraftListItem::Show(const Technology& technology, int requiredLevel, int workshopLevel) {
    auto description = technology.GetDescription(Texts());
    if (const auto* hull = technology.Ship()) description += " · " + Constructor::GetName(hull->SizeClass, Texts());
    _icon.Set(Resources().GetSprite(technology.GetImage()));
    _icon.SetTint(technology.Color());
    _name.Set(technology.GetName(Texts()));
    _description.Set(description);
    _requiredLevelPanel.SetActive(requiredLevel > workshopLevel);
    _requiredLevel.Set(std::to_string(requiredLevel));
}

} // namespace Screens
