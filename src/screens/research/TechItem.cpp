#include "screens/research/TechItem.h"

#include "engine/controls/display/Glass.h"
#include "gui/UiTheme.h"
#include "services/ResourceLocator.h"
#include "world/player/research/Research.h"

using Gui::TechColor;

namespace Screens {

namespace {

constexpr Common::Color Silhouette{0, 0, 0, 1};
constexpr float CornerCut = 10;
constexpr float OutlineWidth = 2;      // around the selected item
constexpr float TextWhiteness = 0.45f; // It keeps a text legible on glass of its own colour.

} // namespace

void TechItem::Show(const Player::Technology& technology, const Player::Research& research) {
    const bool isResearched = research.IsTechResearched(technology);
    const bool isSecret = technology.Hidden && !isResearched;
    const bool isKnown = isResearched || (!technology.Hidden && research.IsTechAvailable(technology));
    const auto color = Theme().GetTechColor(isResearched ? TechColor::Obtained
                                            : isSecret   ? TechColor::Hidden
                                            : isKnown    ? TechColor::Available
                                                         : TechColor::NotAvailable);
    _plate.SetColor(color);
    _plate.SetInteractable(isKnown);
    _plate.SetOpacity(1); // The colour of its state is pale enough, and a silhouette needs glass behind it.

    const Common::SpriteId secretIcon{"question", Common::SpriteId::Type::GuiIcon};
    _icon.Set(Resources().GetSprite(isSecret ? secretIcon : technology.GetImage()));
    _icon.SetTint(isKnown ? technology.Color() : Silhouette);
    _name.Set(isKnown ? technology.GetName(Texts()) : "?????");
    _description.Set(isKnown ? technology.GetDescription(Texts()) : "");
    _description.SetActive(isKnown);
    _price.Set(std::to_string(technology.Price));
    _price.SetActive(!technology.Hidden && !isResearched);
    _researchedMark.SetActive(isResearched);

    for (auto* text : {&_name, &_price}) text->SetTint(isKnown ? Mix(color, {}, TextWhiteness) : color);
    _researchedMark.SetTint(color);
}

void TechItem::Plate::SetColor(Common::Color color) {
    if (Changes(_stateColor, color)) NeedPaint();
}

void TechItem::Plate::Paint(std::vector<Engine::Shape>& picture) {
    Toggle::Paint(picture);
    for (auto& shape : picture)
        for (auto& corner : shape.Corners) corner.Tint = _stateColor.WithAlpha(corner.Tint.A);
    if (IsOn()) Engine::AddOutline(picture.emplace_back(), Area(), CornerCut, OutlineWidth, Engine::Even({}));
}

} // namespace Screens
