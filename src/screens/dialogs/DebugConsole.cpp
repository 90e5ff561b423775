#include "screens/dialogs/DebugConsole.h"

#include "world/game/messages/DebugConsoleLogger.h"

namespace Screens {
namespace {

constexpr std::size_t MaxMessageCount = 100;

std::string TextOf(const Game::LogEntry& entry) {
    constexpr const char* Prefixes[] = {"", "[Warning] ", "[Error] ", "[Exception] "};
    return Prefixes[static_cast<int>(entry.Type)] + entry.Message;
}

} // namespace

DebugConsole::DebugConsole(Engine::Context& context) : Screen(context), _logger(context) {}

void DebugConsole::Opened(const Gui::WindowArgs&) {
    if (!IsVisible()) return; // Another dialog has kept it from opening, and reading would empty the record.
    _entries.Show(_logger.GetMessages(MaxMessageCount),
                  [](Entry& row, const Game::LogEntry& entry) { row.Show(entry); });
}

DebugConsole::Entry::Entry() {
    _unfold.OnChanged = [this](bool isOn) { _stackTrace.SetActive(isOn); };
}

void DebugConsole::Entry::Show(const Game::LogEntry& entry) {
    (entry.IsError() ? _error : _message).Set(TextOf(entry));
    _error.SetActive(entry.IsError());
    _message.SetActive(!entry.IsError());
    _unfold.SetActive(!entry.StackTrace.empty());
    _unfold.SetSilently(false);
    _stackTrace.Set(entry.StackTrace);
    _stackTrace.SetActive(false);
}

} // namespace Screens
