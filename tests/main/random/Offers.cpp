#include "main/random/Offers.h"

#include "common/Failures.h"
#include "engine/controls/ControlTree.h"
#include "engine/controls/gestures/DragAndDrop.h"
#include "engine/controls/gestures/GestureArea.h"
#include "engine/controls/interactive/PointerArea.h"
#include "engine/controls/interactive/Pressable.h"
#include "engine/controls/interactive/Slider.h"
#include "engine/controls/interactive/TextField.h"
#include "engine/controls/scrolling/ScrollBar.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "gui/touch/RoundControl.h"
#include "gui/windows/Screen.h"

#include <algorithm>
#include <numeric>

using namespace Engine;

namespace {

template <class... Kinds> bool IsOneOf(const Control& control) {
    return (dynamic_cast<const Kinds*>(&control) || ...);
}

std::optional<Offer::Kind> KindOf(const Control& control) {
    if (IsOneOf<Pressable>(control)) return Offer::Button;
    if (IsOneOf<TextField>(control)) return Offer::Field;
    if (IsOneOf<GestureArea, PointerArea, DragAndDrop, Slider, ScrollView, ScrollBar, Gui::RoundControl>(control))
        return Offer::Surface;
    return std::nullopt;
}

// The control that takes a press on this one.
const Control* Receiver(const Control* hit) {
    while (hit && !KindOf(*hit)) hit = hit->Parent();
    return hit;
}

} // namespace

Offers::Offers(ControlTree& controls) : _tree(controls) {
    Add(controls, "");
}

void Offers::Add(Control& control, std::string name) {
    if (!control.IsShown() || !control.TakesPointers()) return;
    if (const auto* screen = dynamic_cast<Gui::Screen*>(&control))
        name = screen->Id().empty() ? Common::TypeName(typeid(*screen)) : screen->Id();
    else if (!control.Name().empty())
        name += "/" + control.Name().substr(0, control.Name().find_first_of("0123456789"));

    const auto kind = KindOf(control);
    if (kind && control.IsInteractable() && _tree.ScreenArea().Contains(control.ScreenArea().Center())) {
        const auto isSame = [&](const Entry& entry) { return entry.What == *kind && entry.Name == name; };
        auto entry = std::ranges::find_if(_entries, isSame);
        if (entry == _entries.end()) entry = _entries.insert(entry, {*kind, name, {}});
        entry->Controls.push_back(&control);
    }
    for (auto* child : control.Children()) Add(*child, name);
}

std::optional<Offer> Offers::Pick(const Weight& weight, Common::Random& random) const {
    std::vector<float> weights;
    for (const auto& entry : _entries) weights.push_back(weight(entry.What, entry.Name));
    while (std::ranges::any_of(weights, [](float value) { return value > 0; })) {
        const auto index = PickByWeight(weights, random);
        const auto& entry = _entries[index];
        if (const auto place = FindPlace(entry, random)) return Offer{entry.What, entry.Name, *place};
        weights[index] = 0;
    }
    return std::nullopt;
}

// Places near the middle are likelier, because the star and the hull lie there.
std::optional<Common::Vector2> Offers::FindPlace(const Entry& entry, Common::Random& random) const {
    constexpr int Tries = 4;
    for (int i = 0; i < Tries; ++i) {
        const auto* control = Common::RandomElement(entry.Controls, random);
        const auto area = control->ScreenArea();
        auto place = area.Center();
        place.X += random.NextFloatNormal() * area.Size().X / 2;
        place.Y += random.NextFloatNormal() * area.Size().Y / 2;
        if (_tree.ScreenArea().Contains(place) && Receiver(_tree.ControlAt(place)) == control) return place;
    }
    return std::nullopt;
}

std::size_t PickByWeight(const std::vector<float>& weights, Common::Random& random) {
    std::vector<double> sums(weights.begin(), weights.end());
    std::partial_sum(sums.begin(), sums.end(), sums.begin());
    return static_cast<std::size_t>(std::ranges::upper_bound(sums, random.NextDouble() * sums.back()) - sums.begin());
}
