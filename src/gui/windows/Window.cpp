#include "gui/windows/Window.h"

namespace Gui {

using enum WindowClass;

bool CantBeOpenedDueTo(WindowClass mine, WindowClass other) {
    if (mine == Balloon) return false;
    return other == ModalDialog || (other == TopLevel && mine != TopLevel && mine != ModalDialog);
}

bool MustBeClosedDueTo(WindowClass mine, WindowClass other) {
    if (mine == ModalDialog) return false;
    if (mine == Balloon) return other == Balloon;
    return other == TopLevel || (other == Singleton && (mine == Singleton || mine == Common));
}

bool MustBeDisabledDueTo(WindowClass mine, WindowClass other) {
    return mine != ModalDialog && mine != Balloon && (other == ModalDialog || other == TopLevel);
}

bool HasHigherClosePriority(WindowClass mine, WindowClass other) {
    return mine == Balloon || (other != Balloon && (mine == ModalDialog || other != ModalDialog));
}

bool MustBeOpenedAutomatically(WindowClass mine) {
    return mine == HudElement || mine == Singleton;
}

} // namespace Gui
