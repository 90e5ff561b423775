#include "engine/platform/FileDialog.h"

#include "common/Trace.h"

#include <csignal>
#include <fcntl.h>
#include <spawn.h>
#include <sys/wait.h>
#include <unistd.h>
#include <utility>

namespace Engine {

void FileDialog::Close() {
    if (_process == 0) return;
    kill(_process, SIGTERM);
    waitpid(std::exchange(_process, 0), nullptr, 0);
    close(_output);
}

bool FileDialog::PickFile(Receiver receiver) {
    return Open({{"zenity", "--file-selection"}, {"kdialog", "--getopenfilename"}}, std::move(receiver));
}

bool FileDialog::PickPlace(const std::string& proposedName, Receiver receiver) {
    return Open({{"zenity", "--file-selection", "--save", "--confirm-overwrite", "--filename=" + proposedName},
                 {"kdialog", "--getsavefilename", "./" + proposedName}},
                std::move(receiver));
}

// Desktops have one program or the other.
bool FileDialog::Open(const std::vector<std::vector<std::string>>& programs, Receiver receiver) {
    if (_process != 0) return false;
    _isMissing = false;
    for (const auto& program : programs) {
        if (!TryStart(program)) continue;
        _answer.clear();
        _receiver = std::move(receiver);
        return true;
    }
    _isMissing = true;
    Common::EngineLog().LogError("No dialog for files was found: neither zenity nor kdialog is installed");
    return false;
}

bool FileDialog::TryStart(std::vector<std::string> command) {
    std::vector<char*> arguments;
    for (auto& argument : command) arguments.push_back(argument.data());
    arguments.push_back(nullptr);

    int ends[2];
    if (pipe2(ends, O_CLOEXEC) != 0) return false;
    posix_spawn_file_actions_t actions;
    posix_spawn_file_actions_init(&actions);
    posix_spawn_file_actions_adddup2(&actions, ends[1], STDOUT_FILENO);
    const bool started = posix_spawnp(&_process, arguments[0], &actions, nullptr, arguments.data(), environ) == 0;
    posix_spawn_file_actions_destroy(&actions);
    close(ends[1]);
    if (started) {
        fcntl(ends[0], F_SETFL, O_NONBLOCK);
        _output = ends[0];
    } else {
        _process = 0;
        close(ends[0]);
    }
    return started;
}

void FileDialog::Tick(float) {
    if (_process == 0) return;
    char bytes[1024];
    ssize_t count;
    while ((count = read(_output, bytes, sizeof bytes)) > 0) _answer.append(bytes, static_cast<std::size_t>(count));
    int status = 0;
    if (count < 0 || waitpid(_process, &status, WNOHANG) == 0) return; // the player is still choosing

    _process = 0;
    close(_output);
    if (_answer.ends_with('\n')) _answer.pop_back();
    const bool isChosen = WIFEXITED(status) && WEXITSTATUS(status) == 0;
    std::exchange(_receiver, nullptr)(isChosen ? std::filesystem::path(_answer) : std::filesystem::path());
}

} // namespace Engine
