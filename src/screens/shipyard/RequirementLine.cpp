#include "screens/shipyard/RequirementLine.h"

#include "gui/UiTheme.h"
#include "services/text/Localization.h"

namespace Screens {

void RequirementLine::Show(const std::string& required, const std::string& present, bool isMet) {
    _amount.Set(isMet ? required : Texts().GetString("$ShipyardLacking", required, present));
    _amount.SetTint(isMet ? _mark.Tint() : Theme().GetColor("WarningButton"));
    _mark.SetActive(isMet);
}

void RequirementLine::ShowUnknown() {
    _amount.Set("???");
    _amount.SetTint(Theme().GetColor("PaleText"));
    _mark.SetActive(true);
}

} // namespace Screens
