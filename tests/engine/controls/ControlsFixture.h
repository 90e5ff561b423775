#pragma once

#include "engine/controls/ControlTree.h"
#include "engine/controls/layout/Layout.h"
#include "engine/input/Input.h"

#include <gtest/gtest.h>
#include <SDL.h>

namespace Engine {

// A screen of 1600 by 900 with a mouse and fingers that the test moves. One event makes one frame.
class ControlsFixture : public testing::Test {
protected:
    void Frame(float elapsedTime = 0.02f) {
        Tree.Tick(elapsedTime);
        Devices.BeginFrame();
    }
    void Send(SDL_Event event) {
        Devices.Handle(event);
        Frame();
    }

    void Mouse(Uint32 type, Common::Vector2 position) {
        SDL_Event event = {};
        event.type = type;
        if (type == SDL_MOUSEMOTION) {
            event.motion.x = int(position.X);
            event.motion.y = int(900 - position.Y);
        } else {
            event.button.button = SDL_BUTTON_LEFT;
            event.button.x = int(position.X);
            event.button.y = int(900 - position.Y);
        }
        Send(event);
    }
    void Press(Common::Vector2 position) { Mouse(SDL_MOUSEBUTTONDOWN, position); }
    void Move(Common::Vector2 position) { Mouse(SDL_MOUSEMOTION, position); }
    void Lift(Common::Vector2 position) { Mouse(SDL_MOUSEBUTTONUP, position); }
    void Click(const Control& control) {
        Press(control.ScreenArea().Center());
        Lift(control.ScreenArea().Center());
    }

    // Shows a layout's text in a form of its own.
    template <class T = Form> T& Open(std::string_view xml) {
        auto& form = Tree.Add<T>();
        Problems = Layout::Parse(xml, "test.xml").Build(form, Tree.Vocabulary());
        Frame();
        return form;
    }

    static Control* Find(Control& from, std::string_view name) {
        if (from.Name() == name) return &from;
        for (auto* child : from.Children())
            if (auto* found = Find(*child, name)) return found;
        return nullptr;
    }
    Control& operator[](std::string_view name) { return *Find(Tree, name); }

    Input Devices;
    ControlTree Tree{Devices};
    std::vector<std::string> Problems;
};

} // namespace Engine
