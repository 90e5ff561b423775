#include "screens/research/TechItem.h"

#include "common/values/Money.h"
#include "database/records/Factions.h"
#include "engine/controls/display/Glass.h"
#include "engine/graphics/Material.h"
#include "gui/UiTheme.h"
#include "services/ResourceLocator.h"
#include "world/player/research/Research.h"

using Gui::TechColor;

namespace Screens {

namespace {

constexpr float CornerCut = 10;
constexpr float OutlineWidth = 2;      // around the selected item
constexpr float TextWhiteness = 0.45f; // It keeps a text legible on glass of its own colour.
constexpr float ShapeOpacity = 0.6f;

// Nothing but the picture's outline, filled with the tint.
const Engine::Material& Silhouette() {
    static const Engine::Material material(Engine::Blending::Alpha,
                                           "vec4 Shade() { return vec4(tint.rgb, tint.a * Picture(uv).a); }");
    return material;
}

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
    _plate.SetOpacity(1); // The colour of its state is pale enough.

    const Common::SpriteId secretIcon{"question", Common::SpriteId::Type::GuiIcon};
    _icon.Set(Resources().GetSprite(isSecret ? secretIcon : technology.GetImage()));
    _icon.SetMaterial(isKnown || isSecret ? std::nullopt : std::optional(Silhouette()));
    _icon.SetTint(isKnown ? technology.Color() : Mix(color, technology.Faction().Color, 0.5f).WithAlpha(ShapeOpacity));
    _name.Set(isKnown ? technology.GetName(Texts()) : "?????");
    _description.Set(isKnown ? technology.GetDescription(Texts()) : "");
    _description.SetActive(isKnown);
    _price.Set(Common::Money(technology.Price).ToString());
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
