#pragma once

#include "engine/controls/display/Text.h"
#include "engine/controls/layout/Form.h"
#include "engine/controls/scrolling/List.h"

#include <optional>
#include <vector>

namespace Screens {

// Point to stars that are off the screen: the home star, and those of the quests. The markers run along the edge of
// this form and make way for each other.
class StarMarkers : public Engine::Form {
public:
    using Form::Form;

    // Each way leads from the view's centre to a star, in steps between stars. The home star may need no marker.
    void Show(std::optional<Common::Vector2> wayHome, const std::vector<Common::Vector2>& waysToQuests);
    bool IsOneAt(Common::Vector2 point) const; // in screen units

private:
    struct Marker : Engine::Form {
        using Form::Form;

        Engine::Control Arrow{*this, "Arrow"};
        Engine::Text Distance{*this, "DistanceText"};
    };

    void Place(Marker& marker, Common::Vector2 way);
    Common::Vector2 FreePlace(Common::Vector2 way) const;

    Marker _home{*this, "HomePanel"};
    Engine::List<Marker, Engine::Control> _quests{*this, "QuestPanels"};
    std::vector<Common::Vector2> _places; // of the markers in this frame
};

} // namespace Screens
