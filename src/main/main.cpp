#include "common/Trace.h"
#include "engine/platform/Platform.h"
#include "main/Program.h"
#include "services/GameInfo.h"

int main(int, char**) {
    try {
        Main::Program({.Title = Services::GameName, .NeedsScreen = true}).Run();
        return 0;
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
        Engine::ShowMessageBox(Services::GameName, error.what());
        return 1;
    }
}
