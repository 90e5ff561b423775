#pragma once

#include "engine/controls/display/Text.h"
#include "engine/controls/layout/Form.h"
#include "engine/controls/layout/Groups.h"

#include <optional>

namespace Screens {

// Points to the home star while that is off the screen. The marker runs along the edge of this form.
class HomeStarMarker : public Engine::Form {
public:
    using Form::Form;

    // The offset leads from the home star to the view's centre, in steps between stars. Without one the marker hides.
    void Show(std::optional<Common::Vector2> offset);

private:
    Engine::Column _panel{*this, "HomePanel"};
    Engine::Control _arrow{*this, "HomeArrow"};
    Engine::Text _distance{*this, "DistanceText"};
};

} // namespace Screens
