#pragma once

#include "engine/controls/display/Picture.h"
#include "engine/controls/display/ProgressBar.h"
#include "engine/controls/display/Text.h"
#include "gui/widgets/Widget.h"
#include "screens/items/EngineFlames.h"

namespace Game {
class ShipInfo;
}

namespace Screens {

// Two ships face to face. Their values are bars that grow from the middle, and the better number is white.
class ShipComparison : public Gui::Widget {
public:
    using Widget::Widget;

    void Show(const Game::ShipInfo* own, const Game::ShipInfo* enemy); // A side without a ship stays empty.

private:
    struct Portrait : Gui::Widget {
        using Widget::Widget;
        void Show(const Game::ShipInfo& ship);

        EngineFlames Flames{*this, "Flames"};
        Engine::Picture Ship{*this, "Ship"};
        Engine::Text Name{*this, "Name"};
        Engine::Text Class{*this, "Class"};
        Engine::Text Stars{*this, "Stars"};
    };
    struct Values {
        float Armor = 0, Shield = 0, Energy = 0, Speed = 0, TurnRate = 0;
    };
    struct Line : Gui::Widget {
        using Widget::Widget;
        void Show(const Values* own, const Values* enemy, float Values::*value, int decimals);

        Engine::Text Own{*this, "Own"};
        Engine::Text Enemy{*this, "Enemy"};
        Engine::ProgressBar OwnShare{*this, "OwnShare"};
        Engine::ProgressBar EnemyShare{*this, "EnemyShare"};
    };

    static Values ValuesOf(const Game::ShipInfo& ship);

    Portrait _own{*this, "OwnShip"};
    Portrait _enemy{*this, "EnemyShip"};
    Line _armor{*this, "Armor"};
    Line _shield{*this, "Shield"};
    Line _energy{*this, "Energy"};
    Line _speed{*this, "Speed"};
    Line _turnRate{*this, "TurnRate"};
};

} // namespace Screens
