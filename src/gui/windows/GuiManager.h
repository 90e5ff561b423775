#pragma once

#include "common/values/Price.h"
#include "engine/Context.h"
#include "gui/windows/Window.h"

#include <functional>
#include <map>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Engine {
class Input;
class Time;
} // namespace Engine

namespace Gui {

// Knows every window of the running scenes and lets them stand side by side by the rules of their classes. What was
// pushed aside comes back as soon as nothing stands in its way. The escape key closes the foremost window that allows
// it.
class GuiManager : public Engine::Service {
public:
    using CloseAction = std::function<void(WindowExitCode)>;

    explicit GuiManager(Engine::Context& context);
    ~GuiManager() override;

    // A scene brings its windows and takes them away. Whoever waits for one of them to close hears `Cancel`.
    void Register(std::span<Window* const> windows);
    void Unregister(std::span<Window* const> windows);

    Window* FindWindow(std::string_view id) const;
    void OpenWindow(std::string_view id, const WindowArgs& args = WindowArgs(), CloseAction onClose = {});
    bool IsAnyOpen(WindowClass kind) const;
    bool IsDialogOpen() const { return IsAnyOpen(WindowClass::ModalDialog); } // It lets no other window open.
    void CloseAllWindows(const std::function<bool(const Window&)>& which = {});

    // Off while the mother ship is under way: nothing comes back by itself.
    bool AutoWindowsAllowed() const { return _autoWindowsAllowed; }
    void SetAutoWindowsAllowed(bool allowed);

    void ShowMessage(const std::string& message);
    void ShowMessageBox(const std::string& message);
    void ShowConfirmationDialog(const std::string& message, std::function<void()> action);
    void ShowBuyConfirmationDialog(const std::string& message, const Common::Price& price,
                                   std::function<void()> action);
    void CancelQuestions(); // Whoever has asked is going.

    void Escape(); // It does what the escape key does.
    void Tick(float elapsedTime) override;

private:
    void Ask(const char* dialog, const WindowArgs& args, std::function<void()> action);
    void OnOpened(const std::string& id);
    void OnClosed(const std::string& id, WindowExitCode code);
    void UpdateEnabled();
    void Queue(Window& window);
    void OpenQueued();
    void RunCloseAction(Window& window, WindowExitCode code);

    Engine::Input& _input;
    const Engine::Time& _time;
    EscapeKeyPressedSignal& _escapeKeyPressed;

    std::map<std::string, Window*, std::less<>> _windows;
    std::vector<Window*> _active; // in the order in which they have opened
    std::vector<Window*> _queued; // to be opened when possible
    std::map<Window*, CloseAction> _closeActions;
    bool _autoWindowsAllowed = true;
    double _escapedAt = -1; // in unscaled seconds
    Common::Subscriptions _subscriptions;
};

} // namespace Gui
