#pragma once

#include <memory>

namespace Game {
class CombatModel;
}

namespace Galaxy {

struct Fleet;
class Star;
class Encounters;

// The base of all that waits at a star. It is a light value, made where it is needed: it holds the star's id, and
// everything that it remembers is in the session.
//
//     if (const Boss boss(star.Id(), _encounters); !boss.IsDefeated()) boss.Attack();
//
// Starting what is not to be had, such as a fight with a defeated boss, throws `std::logic_error`.
class Encounter {
public:
    Encounter(int starId, const Encounters& world) : _starId(starId), _world(&world) {}

protected:
    Galaxy::Star Star() const;
    int Seed() const; // of the fleet at this star, in this game
    void NotifyChanged() const;
    void RecordDefeat() const; // of a boss, ruins or tree; a star holds only one of them

    int _starId;
    const Encounters* _world;
};

} // namespace Galaxy
