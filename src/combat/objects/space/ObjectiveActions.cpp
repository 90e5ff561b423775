/*
 * Docking turns a run of activations into one docked and one undocked message, by a countdown that
 * each activation refills. Destruction sends its message and answers false. Both hold a reference
 * to the messenger, which must outlive them.
 */
#include "combat/objects/space/ObjectiveActions.h"

#include "services/scenes/Messenger.h"

using Services::EventType;

namespace Combat {

namespace {

constexpr int StepsToUndock = 5;

class Docking : public Trigger {
public:
    Docking(Services::Messenger& messenger, int id)
        : Trigger(ConditionType::OnActivate),
          _messenger(messenger),
          _id(id) {}

    bool Invoke(ConditionType) override {
        // A count above zero means docked, so repeated contacts only refill it.
        if (_stepsLeft < 1) _messenger.Broadcast<EventType::PlayerShipDocked>(_id);
        _stepsLeft = StepsToUndock;
        return true;
    }

    bool Update(float) override {
        // After the last contact the count goes 4, 3, 2, 1, and the fifth update brings it to 0
        // and broadcasts. The next activation then counts as a new docking.
        if (--_stepsLeft > 0) return true;
        _messenger.Broadcast<EventType::PlayerShipUndocked>(_id);
        return false;
    }

private:
    Services::Messenger& _messenger;
    const int _id;
    int _stepsLeft = 0;
};

class Destruction : public Trigger {
public:
    Destruction(Services::Messenger& messenger, int id)
        : Trigger(ConditionType::OnDestroy),
          _messenger(messenger),
          _id(id) {}

    bool Invoke(ConditionType) override {
        _messenger.Broadcast<EventType::ObjectiveDestroyed>(_id);
        return false;
    }

private:
    Services::Messenger& _messenger;
    const int _id;
};

} // namespace

std::unique_ptr<Trigger> PlayerDockingAction(Services::Messenger& messenger, int stationId) {
    return std::make_unique<Docking>(messenger, stationId);
}

std::unique_ptr<Trigger> UnitDestroyedAction(Services::Messenger& messenger, int unitId) {
    return std::make_unique<Destruction>(messenger, unitId);
}

} // namespace Combat
