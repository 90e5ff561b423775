#pragma once

#include "common/math/Random.h"
#include "common/math/Vector2.h"

#include <functional>
#include <optional>
#include <string>
#include <vector>

namespace Engine {
class Control;
class ControlTree;
} // namespace Engine

// A place on the screen where a pointer reaches a control that answers to it.
struct Offer {
    enum Kind { Button, Field, Surface }; // A surface is whatever can be dragged, such as a map, a list or a slider.

    Kind What;
    std::string Name; // The names from its window down to the control. Rows and numbered controls share one.
    Common::Vector2 Place;
};

// Everything that the screen offers to a pointer. It is a snapshot, and holds only until the next frame.
class Offers {
public:
    using Weight = std::function<float(Offer::Kind, const std::string& name)>;

    explicit Offers(Engine::ControlTree& controls);

    // Picks by weight, which controls of one name share. It gives none if all that have a weight are covered.
    std::optional<Offer> Pick(const Weight& weight, Common::Random& random) const;

private:
    struct Entry {
        Offer::Kind What;
        std::string Name;
        std::vector<Engine::Control*> Controls;
    };

    void Add(Engine::Control& control, std::string name);
    std::optional<Common::Vector2> FindPlace(const Entry& entry, Common::Random& random) const;

    Engine::ControlTree& _tree;
    std::vector<Entry> _entries;
};

// Gives the position of one of the weights, each with a chance in proportion to it. At least one must be positive.
std::size_t PickByWeight(const std::vector<float>& weights, Common::Random& random);
