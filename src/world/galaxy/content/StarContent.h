#pragma once

#include <memory>

namespace Game {
class CombatModel;
}

namespace Galaxy {

struct Fleet;
class Star;
class StarContents;

// The base of all that waits at a star. A content is a light value that `Star` hands out: it holds the star's id, and
// everything that it remembers is in the session.
//
//     if (!star.Boss().IsDefeated()) star.Boss().Attack();
//
// Starting what is not to be had, such as a fight with a defeated boss, throws `std::logic_error`.
class StarContent {
public:
    StarContent(int starId, const StarContents& world) : _starId(starId), _world(&world) {}

protected:
    Galaxy::Star Star() const;
    int Seed() const; // of the fleet at this star, in this game
    void NotifyChanged() const;
    void RecordDefeat() const; // of a boss, ruins or tree; a star holds only one of them

    int _starId;
    const StarContents* _world;
};

} // namespace Galaxy
