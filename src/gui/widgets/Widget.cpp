#include "gui/widgets/Widget.h"

#include "gui/Interface.h"
#include "services/ResourceLocator.h"
#include "services/text/Localization.h"

#include <stdexcept>

namespace Gui {

void Widget::TakeLook(const Engine::Vocabulary& vocabulary) {
    _context = vocabulary.Context;
}

template <class Service> Service& Widget::Get() const {
    if (!_context) throw std::logic_error("No layout of the game has built " + Describe());
    return _context->Get<Service>();
}

const UiTheme& Widget::Theme() const {
    return Get<Interface>().Theme();
}

const Services::Localization& Widget::Texts() const {
    return Get<Services::Localization>();
}

Services::ResourceLocator& Widget::Resources() const {
    return Get<Services::ResourceLocator>();
}

} // namespace Gui
