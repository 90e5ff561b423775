#include "screens/dialogs/BuyConfirmationDialog.h"

#include "common/values/Price.h"
#include "session/SessionData.h"

namespace Screens {

BuyConfirmationDialog::BuyConfirmationDialog(Engine::Context& context) : MessageDialog(context), _session(context) {}

void BuyConfirmationDialog::Opened(const Gui::WindowArgs& args) {
    MessageDialog::Opened(args);
    const auto& price = args.Get<Common::Price>(1);
    const bool isEnough = !_session.IsGameStarted() || _session->Resources.IsEnough(price);
    _price.Show(price, isEnough);
    _confirm.SetInteractable(isEnough);
}

} // namespace Screens
