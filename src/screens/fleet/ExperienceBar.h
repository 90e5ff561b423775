#pragma once

#include "common/values/Money.h"
#include "constructor/ship/Experience.h"
#include "engine/controls/display/ProgressBar.h"
#include "engine/controls/display/Text.h"
#include "engine/controls/layout/Form.h"

#include <string>

namespace Screens {

// A ship's level, and how far it has come towards the next one. Its layout is "Shared/ExperienceBar".
class ExperienceBar : public Engine::Form {
public:
    using Form::Form;

    void Show(Constructor::Experience experience) {
        const auto gained = experience.ExpFromLastLevel();
        const auto required = experience.NextLevelCost();
        _level.Set(std::to_string(experience.Level()));
        _points.Set(Common::Money(gained).ToString() + " / " + Common::Money(required).ToString());
        _bar.Set(static_cast<float>(gained) / static_cast<float>(required));
    }

private:
    Engine::Text _level{*this, "Level"};
    Engine::Text _points{*this, "Points"};
    Engine::ProgressBar _bar{*this, "Bar"};
};

} // namespace Screens
