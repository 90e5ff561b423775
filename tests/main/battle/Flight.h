#pragma once

#include "combat/ships/Ship.h"
#include "combat/units/Scene.h"
#include "engine/controls/ControlTree.h"
#include "gui/Interface.h"
#include "main/Hands.h"
#include "main/TestPlayer.h"
#include "services/scenes/SceneManager.h"

#include <gtest/gtest.h>

#include <SDL_events.h>

// A player with thumbs, for the scenes in which a ship is flown.
struct Flight : TestPlayer {
    using TestPlayer::TestPlayer;

    Services::GameScene Scene = Services::GameScene::Combat;

    template <class T> T& InScene() { return Get<Services::SceneManager>().Find(Scene)->template Get<T>(); }
    Combat::Ship& Ship() { return *InScene<Combat::Scene>().PlayerShip(); }
    bool IsFiring(int button) {
        return Ship().Controls().Systems().GetState(Ship().Systems().GetKeyBindings().at(button)[0]);
    }

    void Touch(SDL_EventType type, int finger, Common::Vector2 position) {
        const auto& screen = Get<Gui::Interface>().Controls();
        SDL_Event event{.tfinger = {.type = type,
                                    .touchId = 1,
                                    .fingerId = finger,
                                    .x = position.X / screen.Width(),
                                    .y = 1 - position.Y / screen.Height()}};
        SDL_PushEvent(&event);
        Frames(2);
    }

    void Tap(std::string_view nameOrText) {
        constexpr int Finger = 9;
        const auto place = PlaceOf(nameOrText);
        Touch(SDL_FINGERDOWN, Finger, place);
        Touch(SDL_FINGERUP, Finger, place);
        Wait(0.4f);
    }

    void SendPad(bool down, SDL_GameControllerButton button) { Hands::PadButton(button, down); }

    void PressPad(SDL_GameControllerButton button) {
        SendPad(true, button);
        Frames(3);
        SendPad(false, button);
        Wait(0.4f);
    }

    // It says whether the control came within ten seconds.
    bool WaitUntilShown(std::string_view nameOrText) {
        for (int i = 0; i < 40 && !Find(nameOrText); ++i) Wait(0.25f);
        Wait(0.3f);
        return Find(nameOrText) != nullptr;
    }
};
