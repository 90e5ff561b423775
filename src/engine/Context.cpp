#include "engine/Context.h"

#include "common/Signal.h"
#include "engine/Guard.h"

#include <cstdint>
#include <utility>

namespace Engine {
namespace {

// One failing service must not stop the frame for the others.
template <class Entry, class... Args>
void Run(const Entry& entry, std::function<void(Args...)> ContextHooks::*hook, const char* name,
         std::type_identity_t<Args>... args) {
    const auto& call = entry.Hooks.*hook;
    if (call) Guard([&] { call(args...); }, [&] { return Common::TypeName(entry.Type) + "::" + name; });
}

} // namespace

// Marks the time in which an object's constructor runs, and checks what is subscribed to meanwhile.
class Context::Construction {
public:
    Construction(const Context& context, const Entry& entry)
        : _context(context),
          _entry(entry),
          _outer(std::exchange(_current, this)) {
        Common::subscriptionCheck = [](const void* event) { _current->Check(event); };
    }
    ~Construction() {
        _current = _outer;
        if (!_current) Common::subscriptionCheck = nullptr;
    }

private:
    static bool Contains(const Entry& entry, const void* address) {
        const auto offset = reinterpret_cast<std::uintptr_t>(address) - reinterpret_cast<std::uintptr_t>(entry.Object);
        return entry.Object && offset < entry.Size;
    }

    void Check(const void* event) const {
        const Entry* owner = nullptr;
        for (const auto* context = &_context; context; context = context->_parent)
            for (const auto& entry : context->_entries) {
                if (!Contains(*entry, event)) continue;
                // A free-standing signal may be a member of whoever made it known.
                if (entry->IsSignal || entry.get() == &_entry) return;
                owner = entry.get();
            }
        if (!owner) return;
        throw std::logic_error("The constructor of " + Common::TypeName(_entry.Type) + " subscribes to an event of " +
                               Common::TypeName(owner->Type) + ". That has to wait for Initialize.");
    }

    static inline thread_local const Construction* _current = nullptr;
    const Context& _context;
    const Entry& _entry;
    const Construction* _outer;
};

void Context::Build(Entry& entry) {
    if (entry.Object) return;
    const Construction construction(*this, entry);
    entry.Build();
}

void Context::Clear() {
    _initialized = 0;
    while (!_built.empty()) {
        auto* entry = _built.back();
        _built.pop_back();
        entry->Destroy();
        entry->Object = nullptr;
    }
}

void* Context::Resolve(std::type_index type) {
    for (auto* context = this; context; context = context->_parent) {
        const auto found = context->_places.find(type);
        if (found == context->_places.end()) continue;
        auto& entry = *found->second.Owner;
        context->Build(entry);
        return found->second.Cast(entry.Object);
    }
    return nullptr;
}

void Context::Initialize() {
    for (const auto& entry : _entries) Build(*entry);
    while (_initialized < _entries.size()) Run(*_entries[_initialized++], &ContextHooks::Initialize, "Initialize");
}

void Context::FixedTick() {
    for (std::size_t i = 0; i < _initialized; ++i) Run(*_entries[i], &ContextHooks::FixedTick, "FixedTick");
}

void Context::Tick(float elapsedTime) {
    for (std::size_t i = 0; i < _initialized; ++i) Run(*_entries[i], &ContextHooks::Tick, "Tick", elapsedTime);
}

void Context::BetweenFrames() {
    for (std::size_t i = 0; i < _initialized; ++i) Run(*_entries[i], &ContextHooks::BetweenFrames, "BetweenFrames");
}

void Context::Draw(Canvas& canvas) {
    for (std::size_t i = 0; i < _initialized; ++i) Run(*_entries[i], &ContextHooks::Draw, "Draw", canvas);
}

} // namespace Engine
