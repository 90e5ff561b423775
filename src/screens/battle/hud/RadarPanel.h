#pragma once

#include "combat/Forward.h"
#include "engine/controls/display/Picture.h"
#include "engine/controls/scrolling/List.h"
#include "gui/widgets/Widget.h"
#include "screens/battle/hud/ViewEdge.h"

#include <memory>
#include <span>
#include <vector>

namespace Screens {

// Marks at the edge of the screen that point to ships outside it. A mark shrinks as its ship gets farther away, down
// to a quarter, and goes when the ship has left. An enemy's mark has a tip, and a dangerous one's a second ring. The
// layout is "Shared/Radar", and the panel must fill the screen.
class RadarPanel : public Gui::Widget {
public:
    RadarPanel(Form& window, std::string_view name, Engine::Context& scene);

    void Add(Combat::Ship& ship);
    void Initialize(std::span<const std::shared_ptr<Combat::Unit>> units); // It marks exactly the ships among them.
    void KeepClearOf(const std::vector<const Engine::Control*>& controls) { _edge.KeepClearOf(controls); }

protected:
    void Tick(float elapsedTime) override;

private:
    struct MarkStyle {
        Common::Color Color;
        bool IsEnemy = false;
        bool IsDangerous = false;

        bool operator==(const MarkStyle&) const = default;
    };

    struct Target {
        std::shared_ptr<Combat::Unit> Unit;
        Engine::Sprite Icon;
        float Radius;
        MarkStyle Style;
    };

    class Mark : public Engine::Form {
    public:
        void Show(const Target& target, Common::Vector2 position, float scale);

    private:
        void Paint(std::vector<Engine::Shape>& picture) override;

        MarkStyle _style;
        Engine::Picture _icon{*this, "Icon"};
    };

    void Update(Mark& mark, const Target& target) const;

    const Combat::Scene& _scene;
    ViewEdge _edge;
    std::vector<Target> _targets;
    Engine::List<Mark, Engine::Control> _marks{*this, "Marks"};
};

} // namespace Screens
