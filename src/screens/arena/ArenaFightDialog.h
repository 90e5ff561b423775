#pragma once

#include "gui/windows/Screen.h"
#include "world/arena/ArenaPlayer.h"

namespace Game {
class OfflineMultiplayer;
}

namespace Screens {

// Presents the opponent whose fleet has arrived, and starts the battle. Its argument is the `ArenaPlayer`.
class ArenaFightDialog : public Gui::Screen {
public:
    explicit ArenaFightDialog(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;
    void Closed() override { _enemy = {}; }

private:
    void Fight();

    Game::OfflineMultiplayer& _arena;
    Game::ArenaPlayer _enemy;

    Text _name{*this, "EnemyName"};
    Text _rating{*this, "EnemyRating"};
    Text _rankedHint{*this, "RankedHint"};
    Text _trainingHint{*this, "TrainingHint"};
    Button _fight{*this, "Fight"};
};

} // namespace Screens
