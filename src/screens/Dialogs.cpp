#include "screens/Dialogs.h"

#include "common/Price.h"
#include "gui/Interface.h"

namespace Screens {

void MessageDialog::Opened(const Gui::WindowArgs& args) {
    _text.Set(_localization.GetString(args.Get<std::string>(0)));
}

BuyConfirmationDialog::BuyConfirmationDialog(Engine::Context& context)
    : MessageDialog(context),
      _theme(context.Get<Gui::Interface>().Theme()) {}

void BuyConfirmationDialog::Opened(const Gui::WindowArgs& args) {
    MessageDialog::Opened(args);
    const auto& price = args.Get<Common::Price>(1);
    _price.Set(price.ToString());
    _price.SetTint(_theme.GetCurrencyColor(price.Currency));
}

void DebugLogWindow::Opened(const Gui::WindowArgs& args) {
    for (std::size_t i = 0; i < args.Count(); ++i) _messages.push_back(args.Get<std::string>(i));
    _lines.Show(_messages, [](Line& line, const std::string& message) { line.Message.Set(message); });
}

} // namespace Screens
