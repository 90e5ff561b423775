#pragma once

#include "common/Failures.h"
#include "engine/ContextHooks.h"
#include "engine/Service.h"

#include <concepts>
#include <cstddef>
#include <functional>
#include <memory>
#include <stdexcept>
#include <typeindex>
#include <unordered_map>
#include <vector>

namespace Engine {

template <class T>
concept Subscribable = requires(T& signal, typename T::Handler handler) {
    signal.Subscribe(handler);
};

// Holds one object of each type, built on first use and found by its class or its interfaces. A child context sees what
// its parents hold.
//
// A program lists its services once, in the order in which they work:
//
//     context.Add<Settings>();
//     context.Add<LocalStorage, SaveStorage>();        // a class, then the interfaces that it is found by
//     context.Initialize();
//
// A service takes `Context&` in its constructor and keeps what it needs as references:
//
//     class Autosave : public Service {
//     public:
//         explicit Autosave(Context& context) : _storage(context), _session(context) {}
//         void Initialize();                           // optional, as are the other `ContextHooks`
//
// An object's memory is reserved before it is built, so two services may refer to each other, and a constructor may get
// a service that is not built yet. Therefore a constructor only stores references and subscribes to free-standing
// signals. Whatever touches another service waits for `Initialize`. Subscribing to another service's own event in a
// constructor throws, whatever the order of the list.
class Context {
public:
    explicit Context(Context* parent = nullptr) : _parent(parent) {}
    Context(const Context&) = delete;
    Context& operator=(const Context&) = delete;
    ~Context() { Clear(); }

    // T is a `Service`, or has a default constructor.
    template <class T, class... Interfaces> void Add();

    // Makes an existing object known; its owner keeps it alive.
    template <class T, class... Interfaces> void Refer(T& object);

    template <class T> T& Get();

    template <class T> T* Find(); // none when nobody has added one

    // The context initializes a reference member by itself. For a member without its `&` the second conversion makes
    // the copy ambiguous, which is a compile error.
    template <class T>
    requires(!std::same_as<std::remove_const_t<T>, Context>) operator T&() { return Get<T>(); }
    template <class T>
    requires(!std::same_as<std::remove_const_t<T>, Context>)
    operator T&&(); // It is never defined. Clang would ignore a deleted one.

    // Ends what was built here, the youngest first. What was made known by `Refer` outlives it.
    void Clear();

    // Builds what is listed and not built yet, then calls `Initialize` of those that have one, in the listed order.
    void Initialize();
    void FixedTick();
    void Tick(float elapsedTime);
    void BetweenFrames(); // when nobody is at work: the time to free and to build
    void Draw(Canvas& canvas);

private:
    template <class T> struct Instance final : T {
        explicit Instance(Context& context) : T(context) {}
        void KeepAReferenceToThisService() override {}
    };

    struct Entry {
        const std::type_info& Type;
        std::size_t Size;
        bool IsSignal;
        std::function<void()> Build;
        std::function<void()> Destroy;
        ContextHooks Hooks;
        void* Object = nullptr;
    };
    struct Place {
        Entry* Owner;
        void* (*Cast)(void*); // from the object's class to the type by which it is found
    };
    class Construction;

    template <class T, class... Interfaces> Entry& AddEntry();
    template <class T, class Face> void AddPlace(Entry& entry);
    void Build(Entry& entry);
    void* Resolve(std::type_index type);

    Context* _parent;
    std::vector<std::unique_ptr<Entry>> _entries; // in the listed order
    std::vector<Entry*> _built;                   // in the order of creation
    std::unordered_map<std::type_index, Place> _places;
    std::size_t _initialized = 0;
};

template <class T, class... Interfaces> Context::Entry& Context::AddEntry() {
    auto& entry = *_entries.emplace_back(std::make_unique<Entry>(Entry{typeid(T), sizeof(T), Subscribable<T>}));
    AddPlace<T, T>(entry);
    (AddPlace<T, Interfaces>(entry), ...);
    return entry;
}

template <class T, class Face> void Context::AddPlace(Entry& entry) {
    static_assert(!std::is_constructible_v<Face, Context&>,
                  "A member of this type would compile without its &. Derive it from Engine::Service if it takes the "
                  "context, otherwise delete its copy constructor.");
    auto cast = [](void* object) -> void* { return static_cast<Face*>(static_cast<T*>(object)); };
    if (!_places.emplace(typeid(Face), Place{&entry, cast}).second)
        throw std::logic_error("The context has this type already: " + Common::TypeName(typeid(Face)));
}

template <class T, class... Interfaces> void Context::Add() {
    constexpr bool isService = std::derived_from<T, Service>;
    using Concrete = std::conditional_t<isService, Instance<T>, T>;

    auto& entry = AddEntry<T, Interfaces...>();
    entry.Build = [this, &entry] {
        std::allocator<Concrete> storage;
        Concrete* place = storage.allocate(1);
        entry.Object = static_cast<T*>(place);
        try {
            if constexpr (isService)
                new (place) Concrete(*this);
            else
                new (place) Concrete();
        } catch (...) {
            entry.Object = nullptr;
            storage.deallocate(place, 1);
            throw;
        }
        entry.Destroy = [place] {
            std::destroy_at(place);
            std::allocator<Concrete>().deallocate(place, 1);
        };
        entry.Hooks = ContextHooks::Of<T>(*place);
        _built.push_back(&entry);
    };
}

template <class T, class... Interfaces> void Context::Refer(T& object) {
    AddEntry<T, Interfaces...>().Object = &object;
}

template <class T> T* Context::Find() {
    return static_cast<T*>(Resolve(typeid(T)));
}

template <class T> T& Context::Get() {
    if (auto* object = Find<T>()) return *object;
    throw std::logic_error("The context has no " + Common::TypeName(typeid(T)));
}

} // namespace Engine
