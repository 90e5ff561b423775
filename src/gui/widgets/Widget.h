#pragma once

#include "engine/controls/layout/Form.h"

namespace Engine {
class Context;
}
namespace Services {
class Localization;
class ResourceLocator;
} // namespace Services

namespace Gui {

class UiTheme;

// A row or a panel that fills itself. It reaches the theme, the texts and the pictures once its layout has built it, so
// neither a list nor a screen has to hand them in:
//
//     struct ShipRow : Widget {
//         void Show(const GameDatabase::Ship& ship) {
//             _name.Set(Texts().GetString(ship.Name));
//             _icon.Set(Resources().GetSprite(ship.IconImage));
//         }
//         ...
//     };
class Widget : public Engine::Form {
public:
    using Form::Form;

    void TakeLook(const Engine::Vocabulary& vocabulary) override;

protected:
    // These throw if no layout has built the widget.
    const UiTheme& Theme() const;
    const Services::Localization& Texts() const;
    Services::ResourceLocator& Resources() const;

private:
    template <class Service> Service& Get() const;

    Engine::Context* _context = nullptr;
};

} // namespace Gui
