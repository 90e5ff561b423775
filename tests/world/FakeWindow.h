#pragma once

#include "gui/windows/GuiManager.h"

#include <optional>

// Stands in for a window of the screens, and keeps the arguments that it was last opened with.
class FakeWindow : public Gui::Window {
public:
    FakeWindow(Engine::Context& context, std::string id)
        : _windows(context),
          _opened(context),
          _closed(context),
          _id(std::move(id)) {
        _windows.Register({&_self, 1});
    }
    ~FakeWindow() override { _windows.Unregister({&_self, 1}); }

    std::optional<Gui::WindowArgs> Args;

    std::string Id() const override { return _id; }
    Gui::WindowClass Class() const override { return Gui::WindowClass::ModalDialog; }
    Gui::EscapeKeyAction EscapeAction() const override { return {}; }
    void Open(const Gui::WindowArgs& args) override {
        Args = args;
        _isVisible = true;
        _opened.Fire(_id);
    }
    void Close(Gui::WindowExitCode code) override {
        if (std::exchange(_isVisible, false)) _closed.Fire(_id, code);
    }
    bool IsVisible() const override { return _isVisible; }
    bool IsEnabled() const override { return true; }
    void SetEnabled(bool) override {}

private:
    Gui::GuiManager& _windows;
    Gui::WindowOpenedSignal& _opened;
    Gui::WindowClosedSignal& _closed;
    Gui::Window* _self = this;
    std::string _id;
    bool _isVisible = false;
};
