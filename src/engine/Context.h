#pragma once

#include "common/Failures.h"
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
//         void Initialize() override;                  // optional, as are the others of `Service`
//
// Whatever a constructor asks for is built first, so it may use that and subscribe to it at once. Services that ask for
// each other in a circle are an error, which names them. `Initialize` is for what has to wait until every service of
// the list is built.
class Context {
public:
    explicit Context(Context* parent = nullptr) : _parent(parent) {}
    Context(const Context&) = delete;
    Context& operator=(const Context&) = delete;
    ~Context() { Clear(); }

    // T is a `Service`, or has a default constructor and no part in the frames.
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

    // Builds what is listed and not built yet, then calls `Initialize` of the services, in the listed order.
    void Initialize();
    void FixedTick();
    void Tick(float elapsedTime);
    void BetweenFrames();
    void Draw(Canvas& canvas);

private:
    template <class T> struct Instance final : T {
        explicit Instance(Context& context) : T(context) {}
        void KeepAReferenceToThisService() override {}
    };

    struct Entry {
        const std::type_info& Type;
        std::function<void()> Build;
        std::function<void()> Destroy;
        void* Object = nullptr;
        Service* Own = nullptr; // the object, if it is a service that was built here
    };
    struct Place {
        Entry* Owner;
        void* (*Cast)(void*); // from the object's class to the type by which it is found
    };

    template <class T, class... Interfaces> Entry& AddEntry();
    template <class T, class Face> void AddPlace(Entry& entry);
    void Build(Entry& entry);
    void* Resolve(std::type_index type);

    Context* _parent;
    std::vector<std::unique_ptr<Entry>> _entries; // in the listed order
    std::vector<Entry*> _built;                   // in the order of creation
    std::vector<const Entry*> _inConstruction;    // each was asked for by the one before it
    std::unordered_map<std::type_index, Place> _places;
    std::size_t _initialized = 0;
};

template <class T, class... Interfaces> Context::Entry& Context::AddEntry() {
    auto& entry = *_entries.emplace_back(std::make_unique<Entry>(Entry{typeid(T)}));
    AddPlace<T, T>(entry);
    (AddPlace<T, Interfaces>(entry), ...);
    return entry;
}

template <class T, class Face> void Context::AddPlace(Entry& entry) {
    static_assert(std::is_aggregate_v<Face> || !std::is_constructible_v<Face, Context&>,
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
        Concrete* object;
        if constexpr (isService)
            entry.Own = object = new Concrete(*this);
        else
            object = new Concrete();
        entry.Object = static_cast<T*>(object);
        entry.Destroy = [object] { delete object; };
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
