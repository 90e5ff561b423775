#pragma once

#include "engine/controls/interactive/Button.h"
#include "engine/controls/scrolling/List.h"
#include "engine/controls/scrolling/ScrollView.h"
#include "gui/widgets/ShipBadge.h"
#include "gui/widgets/Widget.h"
#include "world/battle/model/ShipInfo.h"

#include <functional>
#include <optional>
#include <span>

namespace Game {
class FleetModel;
}

namespace Screens {

// A fleet as a row of ships, of which one is selected. A row that is longer than its window selects as it is scrolled,
// from the first ship at its beginning to the last one at its end, and glides until it stands at one of them.
class ShipList : public Gui::Widget {
public:
    static constexpr int MaxShipCount = 24; // Of a larger fleet, those around that ship are listed.

    using Widget::Widget;

    std::function<void()> OnSelected;

    void Show(Game::FleetModel& fleet); // It selects the ship on the field, or the next one.
    Game::ShipInfo* SelectedShip() const { return _selected ? &_ships[*_selected] : nullptr; }
    void SelectNext(int step); // 1 or -1; it passes over destroyed ships.

protected:
    void LateTick(float elapsedTime) override;

private:
    struct Entry : Gui::ShipBadge {
        Engine::Button Choose{*this, "Choose"};
        Engine::Picture DestroyedMark{*this, "Destroyed"};
        Engine::Text Condition{*this, "Condition"};

        void TakeLook(const Engine::Vocabulary& vocabulary) override { Vocabulary = &vocabulary; }
        const Engine::Vocabulary* Vocabulary = nullptr;
    };

    void Fill(Entry& entry, const Game::ShipInfo& ship);
    void Select(std::optional<int> index);
    bool IsDestroyed(int index) const;
    float Range() const;               // how far the row can be scrolled
    float DistanceTo(int index) const; // from where the row stands to where it selects this ship
    std::optional<int> Nearest() const;

    std::span<Game::ShipInfo> _ships; // those that are listed
    std::optional<int> _selected;
    bool _isHeadingForSelected = false; // Otherwise the selection follows the scrolling.
    Engine::ScrollView _area{*this, "ShipsArea"};
    Engine::List<Entry, Engine::Row> _entries{*this, "Ships"};
};

} // namespace Screens
