#include "services/scenes/GameScene.h"

#include <array>
#include <stdexcept>

namespace Services {
namespace {

constexpr std::array<std::string_view, 13> Names = {
    "Undefined",         "Loader", "CommonGui",   "MainMenu", "StarMap", "Battle", "SkillTree", "ShipEditor",
    "ConfigureControls", "Combat", "Exploration", "Starlore", "Settings"};

} // namespace

std::string_view ToString(GameScene scene) {
    const auto index = static_cast<std::size_t>(scene);
    if (index >= Names.size()) throw std::invalid_argument("scene");
    return Names[index];
}

std::string ToSceneName(GameScene scene) {
    const auto name = ToString(scene);
    return scene == GameScene::Undefined ? std::string() : std::string(name) + "Scene";
}

GameScene ToGameScene(std::string_view sceneName) {
    for (std::size_t i = 1; i < Names.size(); ++i)
        if (sceneName == ToSceneName(static_cast<GameScene>(i))) return static_cast<GameScene>(i);
    return GameScene::Undefined;
}

} // namespace Services
