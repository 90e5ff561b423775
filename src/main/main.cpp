#include "common/Trace.h"
#include "engine/platform/Files.h"
#include "engine/platform/Platform.h"
#include "gui/windows/GuiManager.h"
#include "main/Program.h"
#include "services/GameInfo.h"
#include "world/game/GameStates.h"

#include <string_view>

namespace {

// Every window at the three shapes of screen that there are, as PNG files: `meridian --pictures FOLDER`.
void DrawPictures(const std::filesystem::path& folder) {
    const struct {
        const char* Name;
        int Width, Height;
    } shapes[] = {{"16x9", 1600, 900}, {"4x3", 1600, 1200}, {"20x9", 1600, 720}};

    std::filesystem::create_directories(folder);
    for (const auto& [shape, width, height] : shapes) {
        Main::Program program({.Title = Services::GameName, .Width = width, .Height = height});
        const auto wait = [&] {
            for (int frame = 0; frame < 10; ++frame) program.Step(0.1f);
        };
        const auto save = [&, shape = shape](const std::string& name) {
            program.Window().Save(program.Frames().Canvas(), folder / (name + "-" + shape + ".png"));
        };
        for (int frame = 0; frame < 2; ++frame) program.Step();
        save("Loading");
        wait(); // loads
        wait(); // shows
        save("MainMenu");

        program.Context().Get<Game::OpenGameSettingsSignal>().Fire();
        wait();
        save("Settings");

        const std::string text = "Somebody has parked an asteroid in your bay. Do you want to keep it?";
        const std::pair<const char*, Gui::WindowArgs> dialogs[] = {
            {"ConfirmationDialog", Gui::WindowArgs(text)},
            {"BuyConfirmationDialog", Gui::WindowArgs(text, Common::Price::Common(31400))},
            {"MessageBoxWindow", Gui::WindowArgs(text)},
            {"ShowMessageWindow", Gui::WindowArgs(text)},
            {"DebugLogWindow", Gui::WindowArgs(text, text)},
            {"SelectDifficultyDialog", Gui::WindowArgs()},
            {"LoadingWindow", Gui::WindowArgs()},
            {"SavingWindow", Gui::WindowArgs()},
            {"SignInWindow", Gui::WindowArgs()},
        };
        auto& windows = program.Context().Get<Gui::GuiManager>();
        for (const auto& [id, args] : dialogs) {
            windows.OpenWindow(id, args);
            wait();
            save(id);
            windows.CloseAllWindows();
            wait();
        }
    }
}

} // namespace

int main(int count, char** arguments) {
    try {
        if (count == 3 && arguments[1] == std::string_view("--pictures")) {
            DrawPictures(arguments[2]);
            return 0;
        }
        Main::Program({.Title = Services::GameName, .NeedsScreen = true}).Run();
        return 0;
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
        Engine::ShowMessageBox(Services::GameName, error.what());
        return 1;
    }
}
