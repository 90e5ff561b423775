#pragma once

#include "engine/controls/display/Text.h"
#include "engine/controls/layout/Form.h"

namespace Gui {

// A line of a table of facts: "Armour  1,480".
struct LabeledValue : Engine::Form {
    Engine::Text Label{*this, "Label"};
    Engine::Text Value{*this, "Value"};

    // A pale label stays pale.
    void SetColor(Common::Color color) {
        for (auto* text : {&Label, &Value}) text->SetTint(color.WithAlpha(text->Tint().A));
    }
};

} // namespace Gui
