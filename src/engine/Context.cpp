#include "engine/Context.h"

#include "engine/Guard.h"

#include <algorithm>
#include <string>

namespace Engine {
namespace {

// One failing service must not stop the frame for the others.
template <class Entry, class... Args>
void Run(const Entry& entry, void (Service::*method)(Args...), const char* name, std::type_identity_t<Args>... args) {
    if (!entry.Own) return;
    Guard([&] { (entry.Own->*method)(args...); }, [&] { return Common::TypeName(entry.Type) + "::" + name; });
}

} // namespace

void Context::Build(Entry& entry) {
    if (entry.Object) return;
    if (std::ranges::find(_inConstruction, &entry) != _inConstruction.end()) {
        std::string circle;
        for (const auto* service : _inConstruction) circle += Common::TypeName(service->Type) + " -> ";
        throw std::logic_error("Services ask for each other in a circle: " + circle + Common::TypeName(entry.Type));
    }
    _inConstruction.push_back(&entry);
    try {
        entry.Build();
    } catch (...) {
        _inConstruction.pop_back();
        throw;
    }
    _inConstruction.pop_back();
}

void Context::Clear() {
    _initialized = 0;
    while (!_built.empty()) {
        auto* entry = _built.back();
        _built.pop_back();
        entry->Destroy();
        entry->Object = entry->Own = nullptr;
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
    while (_initialized < _entries.size()) Run(*_entries[_initialized++], &Service::Initialize, "Initialize");
}

void Context::FixedTick() {
    for (std::size_t i = 0; i < _initialized; ++i) Run(*_entries[i], &Service::FixedTick, "FixedTick");
}

void Context::Tick(float elapsedTime) {
    for (std::size_t i = 0; i < _initialized; ++i) Run(*_entries[i], &Service::Tick, "Tick", elapsedTime);
}

void Context::BetweenFrames() {
    for (std::size_t i = 0; i < _initialized; ++i) Run(*_entries[i], &Service::BetweenFrames, "BetweenFrames");
}

void Context::Draw(Canvas& canvas) {
    for (std::size_t i = 0; i < _initialized; ++i) Run(*_entries[i], &Service::Draw, "Draw", canvas);
}

} // namespace Engine
