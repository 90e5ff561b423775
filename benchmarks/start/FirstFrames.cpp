// Starts the game as a player does, and then a quick battle. It prints three moments of the steady clock, in seconds:
// the first frame of the main menu, the press that starts the battle, and the battle's first frame. Then it prints the
// seconds that the bare work of that frame takes.
#include "constructor/ship/CommonShip.h"
#include "database/records/Ships.h"
#include "engine/controls/ControlTree.h"
#include "engine/platform/Files.h"
#include "gui/Interface.h"
#include "main/Program.h"
#include "services/GameInfo.h"
#include "services/scenes/SceneManager.h"
#include "world/battle/model/CombatModel.h"
#include "world/states/GameStates.h"

#include <GLES3/gl3.h>
#include <SDL_image.h>

#include <algorithm>
#include <chrono>
#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <set>
#include <stdexcept>
#include <string>
#include <thread>

namespace {

using Clock = std::chrono::steady_clock;
using Game::StateType;

double Now() {
    return std::chrono::duration<double>(Clock::now().time_since_epoch()).count();
}

// Whether that state's scenes are built and the loading screen no longer covers them.
bool Shows(Engine::Context& context, StateType state) {
    if (context.Get<Game::StateMachine>().ActiveState() != state) return false;
    if (context.Get<Services::SceneManager>().State() != Services::SceneManagerState::Ready) return false;
    const auto isCover = [](const Engine::Control* control) {
        return control->Name() == "Cover" && control->IsShown();
    };
    for (const auto* scene : context.Get<Gui::Interface>().Controls().Children())
        for (const auto* window : scene->Children())
            if (std::ranges::any_of(window->Children(), isCover)) return false;
    return true;
}

void PlayUntil(Main::Program& program, const auto& isDone) {
    constexpr std::chrono::microseconds FrameLength(16667);
    for (auto last = Clock::now();;) {
        const auto now = Clock::now();
        program.Step(std::chrono::duration<float>(now - last).count());
        if (isDone()) break;
        last = now;
        std::this_thread::sleep_until(now + FrameLength);
    }
}

// Without a screen the driver only queues a frame, until somebody reads its pixels.
double FirstFrameOf(Main::Program& program, StateType state) {
    PlayUntil(program, [&] { return Shows(program.Context(), state); });
    program.Window().Capture(program.Frames().Canvas());
    return Now();
}

// The pictures of the running battle's ships and of the space behind them.
std::set<std::filesystem::path> PicturesOfTheBattle(Engine::Context& context) {
    std::set<std::string> names{"Textures/Backgrounds/nebula_1", "Textures/Backgrounds/stars",
                                "Textures/Backgrounds/stars_far"};
    const auto& model =
        context.Get<Services::SceneManager>().Find(Services::GameScene::Combat)->Get<Game::CombatModel>();
    for (const auto* fleet : {&model.PlayerFleet, &model.EnemyFleet})
        for (const auto& ship : fleet->Ships())
            names.insert("Sprites/Ship/" + ship.ShipData()->Model().OriginalShip().ModelImage.Id);
    std::set<std::filesystem::path> files;
    for (const auto& name : names) files.insert(context.Get<Engine::Assets>().Find(name).value());
    return files;
}

// Decodes a picture and sends it to the graphics card.
void LoadPicture(const std::filesystem::path& file) {
    auto* decoded = IMG_Load(file.string().c_str());
    auto* picture = SDL_ConvertSurfaceFormat(decoded, SDL_PIXELFORMAT_RGBA32, 0);
    if (!picture) throw std::runtime_error(SDL_GetError());
    GLuint texture = 0;
    glGenTextures(1, &texture);
    glBindTexture(GL_TEXTURE_2D, texture);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA8, picture->w, picture->h, 0, GL_RGBA, GL_UNSIGNED_BYTE, picture->pixels);
    SDL_FreeSurface(decoded);
    SDL_FreeSurface(picture);
}

// What it takes to load the pictures of the battle's ships and backdrop, and to draw the frame. It is done several
// times, so that it lasts about as long as the battle's start and meets as many disturbances.
double BareWork(Main::Program& program) {
    constexpr int Times = 3;
    const auto pictures = PicturesOfTheBattle(program.Context());
    const double start = Now();
    for (int i = 0; i < Times; ++i) {
        for (const auto& file : pictures) LoadPicture(file);
        program.Window().Capture(program.Frames().Canvas());
    }
    return (Now() - start) / Times;
}

} // namespace

int main() {
    Main::Program program({.Title = Services::GameName});
    const double menu = FirstFrameOf(program, StateType::MainMenu);
    PlayUntil(program, [&] { return Now() > menu + 0.5; });
    program.Window().Capture(program.Frames().Canvas()); // The menu's frames are not to count for the battle.

    const double press = Now();
    program.Context().Get<Game::StartQuickBattleSignal>().Fire(false, "");
    const double battle = FirstFrameOf(program, StateType::QuickCombat);
    std::printf("moments %f %f %f %f\n", menu, press, battle, BareWork(program));
    std::fflush(stdout);
    std::_Exit(0); // What the end costs is another question.
}
