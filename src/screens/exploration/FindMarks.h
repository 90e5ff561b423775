#pragma once

#include "engine/controls/display/Text.h"
#include "engine/controls/scrolling/List.h"
#include "gui/widgets/Widget.h"
#include "screens/battle/hud/ShipsBelow.h"
#include "screens/battle/hud/ViewEdge.h"

#include <memory>
#include <vector>

namespace Gui {
class RoundControl;
}

namespace Screens {

// Marks at the edge of the screen that show the way to what is still to be found on a planet. The nearest three have a
// ring, an arrow and their distance, and the others are dots. It must fill the screen.
class FindMarks : public Gui::Widget {
public:
    FindMarks(Form& window, std::string_view name, const Combat::Scene& scene);

    void AddBeacon(Combat::Unit& unit);
    void RemoveBeacon(const Combat::Unit& unit);
    // They make way for what stands at the upper and the lower edge, and for the thumbs.
    void KeepClearOf(const std::vector<const Engine::Control*>& frame,
                     const std::vector<Gui::RoundControl*>& touchControls);

protected:
    void Tick(float elapsedTime) override;

private:
    struct Way {
        Common::Vector2 Direction; // in halves of the view
        float Distance;            // from the ship, in metres
    };

    struct Dot : Gui::Widget {
        void Paint(std::vector<Engine::Shape>& picture) override;
    };

    struct Arrow : Gui::Widget {
        using Widget::Widget;
        void Paint(std::vector<Engine::Shape>& picture) override;
    };

    struct Ring : Gui::Widget {
        void Paint(std::vector<Engine::Shape>& picture) override;

        Arrow Pointer{*this, "Arrow"};
        Engine::Column Label{*this, "Label"};
        Engine::Text Distance{*this, "Distance"};
    };

    std::vector<Way> WaysOutOfSight() const;
    void Show(Ring& ring, const Way& way);
    Common::Vector2 FreePlace(Common::Vector2 direction, Common::Vector2 halfSize) const;
    bool IsFree(Common::Vector2 place, Common::Vector2 halfSize) const;

    const Combat::Scene& _scene;
    const ShipsBelow _shipsBelow;
    ViewEdge _edge;
    std::vector<std::shared_ptr<Combat::Unit>> _finds;
    std::vector<Gui::RoundControl*> _touchControls;
    std::vector<Common::Vector2> _places; // of the rings in this frame
    Engine::List<Dot, Engine::Control> _dots{*this, "Dots"};
    Engine::List<Ring, Engine::Control> _rings{*this, "Rings"};
};

} // namespace Screens
