#pragma once

#include "gui/widgets/PricePanel.h"
#include "screens/dialogs/MessageDialog.h"

namespace Session {
class SessionData;
}

namespace Screens {

// A confirmation with a price. What the player can't pay can only be declined.
class BuyConfirmationDialog : public MessageDialog {
public:
    explicit BuyConfirmationDialog(Engine::Context& context);

protected:
    void Opened(const Gui::WindowArgs& args) override;

private:
    const Session::SessionData& _session;
    Gui::PricePanel _price{*this, "Price"};
    Button _confirm{*this, "Confirm"};
};

} // namespace Screens
