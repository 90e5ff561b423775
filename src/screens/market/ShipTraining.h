#pragma once

#include "constructor/ship/Experience.h"
#include "engine/controls/display/ProgressBar.h"
#include "engine/controls/layout/Groups.h"
#include "screens/fleet/ShipEntry.h"

#include <string>

namespace Constructor {
struct ShipSpecification;
}
namespace GameDatabase {
struct ShipSettings;
}
namespace Player {
class PlayerSkills;
}

namespace Screens {

// A ship as it is and as it will be after its training: the old numbers are pale, the new ones white.
class ShipTraining : public ShipEntry {
public:
    using ShipEntry::ShipEntry;

    // Without anything to learn, `trained` is the experience that the ship has.
    void Show(const Constructor::CommonShip& ship, Constructor::Experience trained, const Player::PlayerSkills& skills,
              const GameDatabase::ShipSettings& settings);

private:
    struct Numbers {
        float Armor, Shield, Damage, Ramming;
    };
    // Its layout is "StarMap/TrainedValue".
    struct Line : Form {
        using Form::Form;
        void Show(float before, float after, float typical, std::string (*write)(float));

        Engine::Row Old{*this, "Old"};
        Engine::Text Before{*this, "Before"};
        Engine::Text After{*this, "After"};
        Engine::ProgressBar Share{*this, "Share"};
        Engine::ProgressBar Gain{*this, "Gain"};
    };

    static Numbers NumbersOf(const Constructor::ShipSpecification& ship);

    Engine::Picture _picture{*this, "Picture"};
    Engine::Text _name{*this, "Name"};
    Engine::Row _oldLevel{*this, "OldLevel"};
    Engine::Text _levelBefore{*this, "LevelBefore"};
    Engine::Text _levelAfter{*this, "LevelAfter"};
    Line _armor{*this, "Armor"};
    Line _shield{*this, "Shield"};
    Line _damage{*this, "Damage"};
    Line _ramming{*this, "Ramming"};
};

} // namespace Screens
