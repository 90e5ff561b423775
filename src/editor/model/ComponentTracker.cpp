#include "editor/model/ComponentTracker.h"

#include "common/Trace.h"
#include "constructor/components/InstallableComponent.h"
#include "constructor/ship/ShipTools.h"

#include <algorithm>
#include <string>

using GameDatabase::ActivationType;
using GameDatabase::Component;

namespace ShipEditor {

namespace {

void ReportExcess(const std::string& what, int count, int limit) {
    if (count <= limit) return;
    Common::Trace::LogError("Too many " + what + " were installed: (" + std::to_string(count) + "/" +
                            std::to_string(limit) + ")");
}

} // namespace

bool ComponentTracker::IsCompatible(const GameDatabase::Satellite& satellite) const {
    return Constructor::IsSuitableSatelliteSize(_ship, satellite);
}

bool ComponentTracker::IsCompatible(const Component& component) const {
    return Constructor::IsCompatibleComponent(component, _ship.Model()) && !ComponentLimitReached(component);
}

bool ComponentTracker::ComponentLimitReached(const Component& component) const {
    const int limit = component.Restrictions.MaxComponentAmount;
    if (limit > 0 && _components.GetQuantity(&component) >= limit) return true;

    const auto* tag = component.Restrictions.ComponentGroupTag;
    return tag && _tags.GetQuantity(tag) >= tag->MaxInstallableComponents;
}

int ComponentTracker::GetDefaultKey(const Component& component) const {
    if (component.GetActivationType() == ActivationType::None) return 0;
    if (const auto known = _keyBindings.find(&component); known != _keyBindings.end()) return known->second;

    for (int key = 0; key < ActionKeyCount; ++key)
        if (std::ranges::none_of(_keyBindings, [key](const auto& binding) { return binding.second == key; }))
            return key;
    return 0;
}

void ComponentTracker::OnComponentAdded(const Component& component) {
    _components.Add(&component, 1);
    if (const int limit = component.Restrictions.MaxComponentAmount; limit > 0)
        ReportExcess(component.Name, _components.GetQuantity(&component), limit);
    if (const auto* tag = component.Restrictions.ComponentGroupTag) {
        _tags.Add(tag, 1);
        ReportExcess("components with the tag '" + tag->Id.ToString() + "'", _tags.GetQuantity(tag),
                     tag->MaxInstallableComponents);
    }
}

void ComponentTracker::OnComponentRemoved(const Component& component) {
    _tags.Remove(component.Restrictions.ComponentGroupTag, 1);
    _components.Remove(&component, 1);
    if (_components.GetQuantity(&component) == 0) _keyBindings.erase(&component);
}

void ComponentTracker::OnKeyBindingChanged(const Component& component, int keyBinding) {
    if (component.GetActivationType() != ActivationType::None) _keyBindings[&component] = keyBinding;
}

} // namespace ShipEditor
