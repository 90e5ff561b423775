#include "screens/arena/ArenaFightDialog.h"

#include "world/arena/OfflineMultiplayer.h"

#include <string>
#include <utility>

namespace Screens {

ArenaFightDialog::ArenaFightDialog(Engine::Context& context) : Screen(context), _arena(context) {
    _fight.OnClick = [this] { Fight(); };
}

void ArenaFightDialog::Opened(const Gui::WindowArgs& args) {
    _enemy = args.Get<Game::ArenaPlayer>(0);
    _name.Set(_enemy.Name);
    _rating.Set(std::to_string(_enemy.Rating));
    _rankedHint.SetActive(_enemy.IsRanked());
    _trainingHint.SetActive(!_enemy.IsRanked());
}

// The opponent is taken out, so that a second press while the window fades starts no second battle.
void ArenaFightDialog::Fight() {
    const auto enemy = std::exchange(_enemy, {});
    if (enemy.Fleet.empty()) return;
    Close(Gui::WindowExitCode::Ok);
    _arena.Fight(enemy);
}

} // namespace Screens
