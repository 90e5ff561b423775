#pragma once

#include "engine/controls/scrolling/ScrollView.h"
#include "gui/windows/Screen.h"
#include "services/text/Localization.h"

#include <string>

namespace Screens {

// A text and its answers: message boxes and confirmations. A text that is too long for the screen scrolls.
class MessageDialog : public Gui::Screen {
public:
    explicit MessageDialog(Engine::Context& context) : Screen(context), _localization(context) {}

protected:
    void Opened(const Gui::WindowArgs& args) override {
        _text.Set(_localization.GetString(args.Get<std::string>(0)));
        if (auto* scroll = dynamic_cast<Engine::ScrollView*>(_text.Parent()))
            scroll->SetPosition(Engine::Axis::Vertical, 0);
    }

private:
    const Services::Localization& _localization;
    Text _text{*this, "Text"};
};

} // namespace Screens
