#pragma once

#include <string>
#include <string_view>

namespace Services {

// The parts that the game builds up and takes down as a whole: a screen with its world and its windows.
enum class GameScene {
    Undefined,
    Loader,
    CommonGui,
    MainMenu,
    StarMap,
    Battle,
    SkillTree,
    ShipEditor,
    ConfigureControls,
    Combat,
    Exploration,
    Starlore,
    Settings,
};

std::string_view ToString(GameScene scene);

// "StarMapScene"; nothing for `Undefined`.
std::string ToSceneName(GameScene scene);
GameScene ToGameScene(std::string_view sceneName);

} // namespace Services
