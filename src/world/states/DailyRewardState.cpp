#include "world/states/DailyRewardState.h"

#include "world/player/loot/DailyReward.h"

namespace Game {
namespace {

Gui::WindowArgs Grant(Player::DailyReward& reward) {
    const auto products = reward.CollectReward();
    Player::Give(products);

    Gui::WindowArgs args;
    for (const auto& product : products) args.Add(product);
    return args;
}

} // namespace

DailyRewardState::DailyRewardState(Engine::Context& context)
    : WindowState(context, {.Type = StateType::DailyReward,
                            .Scenes = {Services::GameScene::MainMenu},
                            .Window = "DailyRewardWindow",
                            .Prepare = [&reward = context.Get<Player::DailyReward>()] { return Grant(reward); }}) {
    _exit = context.Get<ExitSignal>().Subscribe([this] { Unload(); });
}

} // namespace Game
