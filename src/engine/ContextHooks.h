#pragma once

#include <functional>

namespace Engine {

class Canvas;

// The methods that a context calls on one of its objects. An object has any of them, or none.
//
// They are found by their names. A member of such a name that is private or has another signature would never run, so
// it is a compile error.
struct ContextHooks {
    std::function<void()> Initialize;
    std::function<void()> FixedTick;
    std::function<void(float)> Tick;
    std::function<void()> BetweenFrames;
    std::function<void(Canvas&)> Draw;

    template <class T> static ContextHooks Of(T& object);

private:
    struct Names {
        int Initialize, FixedTick, Tick, BetweenFrames, Draw;
    };
    // A name is ambiguous here exactly when T has a member of that name, whatever its access and signature.
    template <class T> struct WithNames : T, Names {};

    template <class... Args> struct Signature {
        template <class T> static void Accepts(void (T::*)(Args...));
        template <class T> static void Accepts(void (T::*)(Args...) const);
    };
};

template <class T> ContextHooks ContextHooks::Of(T& object) {
    ContextHooks hooks;
    if constexpr (!requires { &WithNames<T>::Initialize; }) {
        static_assert(
            requires { Signature<>::Accepts<T>(&T::Initialize); }, "The hook is a public void Initialize()");
        hooks.Initialize = [&object] { object.Initialize(); };
    }
    if constexpr (!requires { &WithNames<T>::FixedTick; }) {
        static_assert(
            requires { Signature<>::Accepts<T>(&T::FixedTick); }, "The hook is a public void FixedTick()");
        hooks.FixedTick = [&object] { object.FixedTick(); };
    }
    if constexpr (!requires { &WithNames<T>::Tick; }) {
        static_assert(
            requires { Signature<float>::Accepts<T>(&T::Tick); }, "The hook is a public void Tick(float)");
        hooks.Tick = [&object](float elapsedTime) { object.Tick(elapsedTime); };
    }
    if constexpr (!requires { &WithNames<T>::BetweenFrames; }) {
        static_assert(
            requires { Signature<>::Accepts<T>(&T::BetweenFrames); }, "The hook is a public void BetweenFrames()");
        hooks.BetweenFrames = [&object] { object.BetweenFrames(); };
    }
    if constexpr (!requires { &WithNames<T>::Draw; }) {
        static_assert(
            requires { Signature<Canvas&>::Accepts<T>(&T::Draw); }, "The hook is a public void Draw(Canvas&)");
        hooks.Draw = [&object](Canvas& canvas) { object.Draw(canvas); };
    }
    return hooks;
}

} // namespace Engine
