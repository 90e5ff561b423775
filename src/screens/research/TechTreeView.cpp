#include "screens/research/TechTreeView.h"

#include "gui/UiTheme.h"
#include "world/player/research/Research.h"

#include <algorithm>

using Common::Vector2;

namespace Screens {

namespace {

constexpr Vector2 SlotSize{300, 144};
constexpr Vector2 ItemSize{260, 80};

struct Dependency {
    const TechPlace* Dependant;
    const TechPlace* Requirement;
};

// A link leaves the top of the dependant and reaches the bottom of its requirement. Each end leans towards the other,
// so that several links of one item fan out.
std::pair<Vector2, Vector2> LinkEnds(Vector2 dependant, Vector2 requirement) {
    constexpr float reach = ItemSize.Y / 2;
    const float lean = reach / (dependant - requirement).Length();
    const Vector2 start{dependant.X + (requirement.X - dependant.X) * lean, dependant.Y - reach};
    return {start, {requirement.X + (start.X - requirement.X) * lean, requirement.Y + reach}};
}

} // namespace

TechTreeView::TechTreeView(Form& form, std::string_view name) : Widget(form, name) {
    _scroll.HangBarsOn(*this);
    _content.OnChanged = [this](int) { OnSelectionChanged(); };
}

void TechTreeView::Show(const GameDatabase::Faction& faction, const Player::Research& research) {
    _places = LayOutTechTree(research.Technologies().All(), faction, SlotSize);
    _size = {};
    for (const auto& place : _places) {
        const auto corner = place.Position + SlotSize / 2;
        _size = {std::max(_size.X, corner.X), std::max(_size.Y, corner.Y)};
    }
    _content.SetWidth(_size.X);
    _content.SetHeight(_size.Y);
    _content.SetSilently(-1);
    _emptyLabel.SetActive(_places.empty());
    Refresh(research);

    for (const auto axis : Engine::BothAxes) _scroll.SetPosition(axis, 0);
}

void TechTreeView::Refresh(const Player::Research& research) {
    _items.Show(_places, [&](TechItem& item, const TechPlace& place) {
        item.SetAnchor(Engine::Anchor::At({0, 1}, {place.Position.X, -place.Position.Y}));
        item.SetWidth(ItemSize.X);
        item.SetHeight(ItemSize.Y);
        item.Show(*place.Technology, research);
    });
    ShowLinks(research);
}

const Player::Technology* TechTreeView::Selected() const {
    const int index = _content.Value();
    return index < 0 ? nullptr : _places.at(std::size_t(index)).Technology;
}

void TechTreeView::ShowLinks(const Player::Research& research) {
    std::vector<Dependency> links;
    for (const auto& place : _places)
        for (const auto* requirement : place.Technology->Requirements)
            links.push_back({&place, &*std::ranges::find(_places, requirement, &TechPlace::Technology)});

    _links.Show(links, [&](LinkRow& row, const Dependency& link) {
        const auto [start, end] = LinkEnds(link.Dependant->Position, link.Requirement->Position);
        const auto& requirement = *link.Requirement->Technology;
        const bool isOpen = research.IsTechResearched(requirement) && research.IsTechAvailable(requirement);
        row.Curve.SetPoints({start.X, _size.Y - start.Y}, {end.X, _size.Y - end.Y});
        row.Curve.SetTint(Theme().GetTechColor(isOpen ? Gui::TechColor::Obtained : Gui::TechColor::NotAvailable));
    });
}

} // namespace Screens
