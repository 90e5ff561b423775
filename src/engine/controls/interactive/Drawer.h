#pragma once

#include "engine/controls/Control.h"
#include "engine/controls/Transition.h"

#include <functional>

namespace Engine {

// A part of a window that comes when it is asked for: the cargo beside a planet, the stop button of a practice fight.
class Drawer : public Control {
public:
    Drawer() { Prepare(); }
    Drawer(Form& form, std::string_view name) : Control(form, name) { Prepare(); }

    std::function<void()> OnOpened; // and stands still
    std::function<void()> OnClosing;
    std::function<void()> OnClosed; // and is gone

    void Open() { _transition.Show(true); }
    void Close() { _transition.Show(false); }
    void Toggle() { IsOpen() ? Close() : Open(); }
    bool IsOpen() const { return _transition.IsVisible(); }
    bool IsRunning() const { return _transition.IsRunning(); } // on its way in or out

    bool Apply(std::string_view attribute, std::string_view value, const Vocabulary& vocabulary) override {
        return _transition.Apply(attribute, value) || Control::Apply(attribute, value, vocabulary);
    }

protected:
    void Enabled() override { _transition.RestartTime(); }
    void Disabled() override { _transition.Finish(); }
    void Tick(float elapsedTime) override { _transition.Tick(elapsedTime); }

private:
    void Prepare() {
        SetActive(false);
        _transition.OnTimeOut = [this] { Close(); };
        _transition.OnLeaving = [this] {
            if (OnClosing) OnClosing();
        };
        _transition.OnFinished = [this] {
            if (const auto& report = IsOpen() ? OnOpened : OnClosed) report();
        };
    }

    Transition _transition{*this};
};

} // namespace Engine
