#pragma once

#include "common/Signal.h"
#include "engine/Context.h"

#include <string>
#include <string_view>
#include <vector>

namespace Services {

class Localization;

// Letters that the game's own font lacks come from fonts of the device, those that suit the language first.
class LanguageFonts : public Engine::Service {
public:
    explicit LanguageFonts(Engine::Context& context);

    // Those of the list that this device has, in order.
    static std::vector<std::string> FontsFor(std::string_view language);

private:
    void OnLocalizationChanged(const std::string& language);

    const Localization& _localization;
    std::string _language;
    Common::Subscription _localizationChanged;
};

} // namespace Services
