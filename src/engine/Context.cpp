#include "engine/Context.h"

#include "engine/Guard.h"

namespace Engine {
namespace {

// One failing service must not stop the frame for the others.
template <class Hook, class... Args> void Run(const Hook& hook, Args&&... args) {
    if (hook) Guard([&] { hook(std::forward<Args>(args)...); });
}

} // namespace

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
        if (!entry.Object) entry.Build();
        return found->second.Cast(entry.Object);
    }
    return nullptr;
}

void Context::Initialize() {
    for (const auto& entry : _entries)
        if (!entry->Object) entry->Build();
    while (_initialized < _entries.size()) Run(_entries[_initialized++]->Initialize);
}

void Context::FixedTick() {
    for (std::size_t i = 0; i < _initialized; ++i) Run(_entries[i]->FixedTick);
}

void Context::Tick(float elapsedTime) {
    for (std::size_t i = 0; i < _initialized; ++i) Run(_entries[i]->Tick, elapsedTime);
}

void Context::BetweenFrames() {
    for (std::size_t i = 0; i < _initialized; ++i) Run(_entries[i]->BetweenFrames);
}

void Context::Draw(Canvas& canvas) {
    for (std::size_t i = 0; i < _initialized; ++i) Run(_entries[i]->Draw, canvas);
}

} // namespace Engine
