#pragma once

#include "engine/controls/Control.h"

namespace Engine {

// A piece of screen that a layout describes and a class brings to life: a window, a card, a row of a list. Its controls
// are members, put into place by the layout's elements of the same names:
//
//     class FuelCard : public Form {
//         Text _fuel{*this, "fuel"};
//     };
class Form : public Control {
public:
    using Control::Control;

private:
    friend class Control;
    friend class Builder;

    void Expect(Control& member) { _expected.push_back(&member); }

    std::vector<Control*> _expected; // members that no element has put into place yet
};

} // namespace Engine
