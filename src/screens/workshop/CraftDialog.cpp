#include "screens/workshop/CraftDialog.h"

#include "database/records/Components.h"
#include "database/records/Ships.h"
#include "services/audio/SoundPlayer.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"
#include "world/player/items/GuiHelper.h"
#include "world/player/research/Research.h"
#include "world/player/workshop/Workshop.h"

using Player::CraftItemQuality;
using Player::Technology;

namespace Screens {

CraftDialog::CraftDialog(Engine::Context& context)
    : Screen(context),
      _guiHelper(context),
      _research(context),
      _sounds(context),
      _workshop(context),
      _header(*this, "Header", context) {
    _group.OnChanged = [this](int) { Refresh(); };
    for (auto& panel : _panels) panel.CreateButton.OnClick = [this, quality = panel.Quality] { Craft(quality); };
}

void CraftDialog::Opened(const Gui::WindowArgs& args) {
    _header.Open(args);
    _technologies.clear();
    for (const auto* technology : _research.Technologies().All().ForWorkshop(*_header.Facility().Faction))
        if (_research.IsTechResearched(*technology)) _technologies.push_back(technology);

    _list.Show(_technologies, [this](CraftListItem& item, const Technology* technology) {
        const int level = _workshop.GetRequiredLevel(technology->GetWorkshopLevel(), CraftItemQuality::Common);
        item.Show(*technology);
        item.RequiredLevelPanel.SetActive(level > _header.Facility().Level);
        item.RequiredLevel.Set(std::to_string(level));
    });
    _emptyLabel.SetActive(_technologies.empty());
    _group.SetSilently(-1);
    Refresh();
}

const Technology* CraftDialog::Selected() const {
    const int index = _group.Value();
    return index < 0 ? nullptr : _technologies.at(std::size_t(index));
}

void CraftDialog::Refresh() {
    const auto* technology = Selected();
    _hint.SetActive(!technology);
    _selected.SetActive(technology);
    if (technology) _selected.Show(*technology);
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

void CraftDialog::Blueprint::Show(const Technology& technology) {
    _icon.Set(Resources().GetSprite(technology.GetImage()));
    _icon.SetTint(technology.Color());
    _name.Set(technology.GetName(Texts()));
    _description.Set(technology.GetDescription(Texts()));
}

void CraftDialog::BlueprintCard::Show(const Technology& technology) {
    Blueprint::Show(technology);
    const auto key = technology.Component() ? technology.Component()->Description
                     : technology.Ship()    ? technology.Ship()->Description
                                            : "";
    Story.Set(Texts().Localize(key));
    StoryScroll.SetActive(!key.empty());
    StoryScroll.SetPosition(Engine::Axis::Vertical, 0);
}

} // namespace Screens
