#pragma once

#include "common/Signal.h"
#include "editor/model/ShipEditorModel.h"
#include "engine/Context.h"
#include "gui/widgets/Widget.h"

namespace ShipEditor {

// A part of the editor's window. It is filled when it appears, and again on the events that it names.
class EditorPanel : public Gui::Widget {
protected:
    EditorPanel(Engine::Form& form, std::string_view name, Engine::Context& context)
        : Widget(form, name),
          _editor(context) {}

    virtual void Refresh() = 0;
    void Enabled() override { Refresh(); }

    // A hidden panel hears nothing.
    template <class... Args, class Handler> void Listen(const Common::Event<Args...>& event, Handler handler) {
        _subscriptions += event.Subscribe([this, handler](Args... args) {
            if (IsShown()) handler(args...);
        });
    }
    template <class... Events> void RefreshOn(const Events&... events) {
        const auto refresh = [this](const auto&...) { Refresh(); };
        (Listen(events, refresh), ...);
    }

    ShipEditorModel& _editor;

private:
    Common::Subscriptions _subscriptions;
};

} // namespace ShipEditor
