#pragma once

#include <concepts>
#include <cstddef>
#include <functional>
#include <memory>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace Engine {

class Canvas;

// Holds one object of each type, built on first use and found by its class or its interfaces.
//
// A program lists its services once, in the order in which they work:
//
//     context.Add<Settings>();
//     context.Add<LocalStorage, SaveStorage>();        // a class, then the interfaces that it is found by
//     context.Initialize();
//
// A service takes `Context&` in its constructor and keeps what it needs as references:
//
//     explicit Autosave(Context& context) : _storage(context), _session(context) {}
//
// A place is reserved before its object is built, so two services may refer to each other; therefore a constructor only
// stores references and subscribes. Work starts in `Initialize`. A child context sees what its parents hold.
class Context {
public:
    explicit Context(Context* parent = nullptr) : _parent(parent) {}
    Context(const Context&) = delete;
    Context& operator=(const Context&) = delete;
    ~Context() { Clear(); }

    template <class T, class... Interfaces> void Add();

    // Makes an existing object known; its owner keeps it alive.
    template <class T, class... Interfaces> void Refer(T& object);

    template <class T> T& Get();

    template <class T> T* Find(); // none when nobody has added one

    // So that a reference member is initialized by the context itself.
    template <class T>
    requires(!std::same_as<T, Context>) operator T&() { return Get<T>(); }

    // Ends what was built here, the youngest first. What was made known by `Refer` outlives it.
    void Clear();

    // Builds what is listed and not built yet, then calls `Initialize` of those that have one, in the listed order.
    void Initialize();
    void FixedTick();
    void Tick(float elapsedTime);
    void BetweenFrames(); // when nobody is at work: the time to free and to build
    void Draw(Canvas& canvas);

private:
    // Turns into a context and into nothing else. The context itself would also count as any object that can be copied.
    struct Probe {
        operator Context&() const;
    };

    struct Entry {
        std::function<void()> Build;
        std::function<void()> Initialize, FixedTick, BetweenFrames;
        std::function<void(float)> Tick;
        std::function<void(Canvas&)> Draw;
        std::function<void()> Destroy;
        void* Object = nullptr;
    };
    struct Place {
        Entry* Owner;
        void* (*Cast)(void*); // from the object's class to the type by which it is found
    };

    template <class T, class Face> void Know(Entry& entry) {
        auto cast = [](void* object) -> void* { return static_cast<Face*>(static_cast<T*>(object)); };
        if (!_places.emplace(typeid(Face), Place{&entry, cast}).second)
            throw std::logic_error(std::string("The context has this type already: ") + typeid(Face).name());
    }
    template <class T> void FindHooks(Entry& entry, T& object);
    void* Resolve(std::type_index type);

    Context* _parent;
    std::vector<std::unique_ptr<Entry>> _entries; // in the listed order
    std::vector<Entry*> _built;                   // in the order of creation
    std::unordered_map<std::type_index, Place> _places;
    std::size_t _initialized = 0;
};

template <class T> void Context::FindHooks(Entry& entry, T& object) {
    if constexpr (requires { object.Initialize(); }) entry.Initialize = [&object] { object.Initialize(); };
    if constexpr (requires { object.FixedTick(); }) entry.FixedTick = [&object] { object.FixedTick(); };
    if constexpr (requires { object.Tick(0.0f); }) entry.Tick = [&object](float time) { object.Tick(time); };
    if constexpr (requires { object.BetweenFrames(); }) entry.BetweenFrames = [&object] { object.BetweenFrames(); };
    if constexpr (requires(Canvas & canvas) { object.Draw(canvas); })
        entry.Draw = [&object](Canvas& canvas) { object.Draw(canvas); };
}

template <class T, class... Interfaces> void Context::Add() {
    auto& entry = *_entries.emplace_back(std::make_unique<Entry>());
    Know<T, T>(entry);
    (Know<T, Interfaces>(entry), ...);
    entry.Build = [this, &entry] {
        std::allocator<T> storage;
        T* place = storage.allocate(1);
        entry.Object = place;
        try {
            if constexpr (std::constructible_from<T, Probe>)
                new (place) T(*this);
            else
                new (place) T();
        } catch (...) {
            entry.Object = nullptr;
            storage.deallocate(place, 1);
            throw;
        }
        entry.Destroy = [place] {
            std::destroy_at(place);
            std::allocator<T>().deallocate(place, 1);
        };
        FindHooks(entry, *place);
        _built.push_back(&entry);
    };
}

template <class T, class... Interfaces> void Context::Refer(T& object) {
    auto& entry = *_entries.emplace_back(std::make_unique<Entry>());
    Know<T, T>(entry);
    (Know<T, Interfaces>(entry), ...);
    entry.Object = &object;
}

template <class T> T* Context::Find() {
    return static_cast<T*>(Resolve(typeid(T)));
}

template <class T> T& Context::Get() {
    if (auto* object = Find<T>()) return *object;
    throw std::logic_error(std::string("The context has no ") + typeid(T).name());
}

} // namespace Engine
