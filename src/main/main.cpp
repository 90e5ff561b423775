#include "common/Trace.h"
#include "engine/platform/Platform.h"
#include "main/Program.h"
#include "services/GameInfo.h"

#include <cstdio>
#include <vector>

int main(int count, char** arguments) {
    const auto commandLine =
        Main::CommandLine::Parse(std::vector<std::string_view>(arguments + (count > 0), arguments + count));
    if (!commandLine || commandLine->ShowsHelp) {
        std::fputs(Main::CommandLine::Usage, commandLine ? stdout : stderr);
        return commandLine ? 0 : 2;
    }
    if (commandLine->ShowsVersion) {
        std::printf("%s %s\n", Services::GameName, Services::GameVersion);
        return 0;
    }

    try {
        Main::Program({.Title = Services::GameName, .NeedsScreen = true}, *commandLine).Run();
        return 0;
    } catch (const std::exception& error) {
        Common::EngineLog().LogException(error);
        Engine::ShowMessageBox(Services::GameName, error.what());
        return 1;
    }
}
