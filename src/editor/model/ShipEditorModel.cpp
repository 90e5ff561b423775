#include "editor/model/ShipEditorModel.h"

#include "common/Trace.h"

#include <algorithm>
#include <utility>

using namespace Constructor;

namespace ShipEditor {

namespace {

// Loading is no change: a component that was left out stays in the ship's own list until something is edited.
void Load(ShipLayoutModel& layout, const ComponentCollection& components) {
    for (const auto& component : components) layout.TryLoad(*component);
    layout.DataChanged = false;
}

// The flag is cleared first, so that a mod's file that can't be written fails once and not at every later step.
void WriteBack(ShipLayoutModel& layout, ComponentCollection& components) {
    if (std::exchange(layout.DataChanged, false)) components.Assign(layout.ExportComponents());
}

} // namespace

ShipEditorModel::ShipEditorModel(IShipEditorContext& context) : _context(context) {
    SelectShip(context.Ship());
}

ShipEditorModel::~ShipEditorModel() {
    try {
        SaveShip();
    } catch (const std::exception& error) {
        Common::Trace::LogException(error);
    }
}

void ShipEditorModel::SelectShip(std::shared_ptr<CommonShip> ship) {
    SaveShip();

    _layouts = {};
    _satellites = {};
    _ship = std::move(ship);
    _shipName.reset();
    _formerName = _ship->Name();
    _tracker = std::make_unique<ComponentTracker>(*_ship);
    _layouts[ShipElementType::Ship] = std::make_unique<ShipLayoutModel>(_ship->Model(), *_tracker);
    Load(*_layouts[ShipElementType::Ship], _ship->Components);
    SetUpSatellite(SatelliteLocation::Left, _ship->FirstSatellite());
    SetUpSatellite(SatelliteLocation::Right, _ship->SecondSatellite());

    for (const auto location : BothLocations) _events.SatelliteChanged.Fire(location);
    _events.ShipChanged.Fire();
}

void ShipEditorModel::SaveShip() {
    if (!_ship) return;
    if (_shipName && !_shipName->empty()) _ship->SetName(*_shipName);
    SaveEquipment();
}

void ShipEditorModel::SetShipName(std::optional<std::string> name) {
    // With one of these in front, every screen would look the name up as the key of a text.
    if (name) name->erase(0, name->find_first_not_of("$&"));
    if (!_context.IsShipNameEditable()) return;
    _shipName = std::move(name);
    if (_context.WritesBackAtOnce()) _ship->SetName(_shipName.value_or("").empty() ? _formerName : *_shipName);
}

std::vector<ComponentHandle> ShipEditorModel::InstalledComponents() const {
    std::vector<ComponentHandle> all;
    for (const auto element : AllElements)
        if (const auto* layout = Layout(element))
            for (auto& component : layout->Components()) all.push_back(std::move(component));
    return all;
}

bool ShipEditorModel::TryInstallComponent(ShipElementType element, Cell position, const ComponentInfo& info,
                                          ComponentSettings settings) {
    auto* layout = _layouts[element].get();
    if (!layout || !layout->CanInstall(position, info.Data()) || !Inventory().TryRemoveComponent(info)) return false;

    const auto component = layout->InstallComponent(position, info, settings);
    if (auto* twin = TwinOf(element)) {
        if (!twin->CanInstall(position, info.Data())) { // The ship may carry one more, but not two.
            layout->RemoveComponent(*component);
            Inventory().AddComponent(info);
            return false;
        }
        _events.ComponentModified.Fire(twin->InstallComponent(position, info, settings));
    }
    KeepShipInStep();
    _events.ComponentAdded.Fire(component);
    return true;
}

void ShipEditorModel::RemoveComponent(ComponentHandle component) {
    if (component->Settings.Locked) throw std::logic_error("A locked component cannot be removed");

    LayoutOf(*component).RemoveComponent(*component);
    if (const auto twin = TwinOf(*component)) {
        LayoutOf(*twin).RemoveComponent(*twin);
        _events.ComponentModified.Fire(twin);
    }
    Inventory().AddComponent(component->Info);
    KeepShipInStep();
    _events.ComponentRemoved.Fire(component);
}

void ShipEditorModel::RemoveAllComponents() {
    for (const auto element : AllElements)
        if (_layouts[element]) ReturnComponents(*_layouts[element]);
    KeepShipInStep();
    _events.MultipleComponentsChanged.Fire();
}

void ShipEditorModel::SetComponentKeyBinding(const ComponentHandle& component, int key) {
    const auto& settings = component->Settings;
    if (key != settings.KeyBinding) Update(component, {key, settings.Behaviour, settings.Locked});
}

void ShipEditorModel::SetComponentBehaviour(const ComponentHandle& component, int behaviour) {
    const auto& settings = component->Settings;
    if (behaviour != settings.Behaviour) Update(component, {settings.KeyBinding, behaviour, settings.Locked});
}

bool ShipEditorModel::CanBeUnlocked(const ComponentModel& component) const {
    if (!component.Settings.Locked) return false;
    return component.Data().Availability == GameDatabase::Availability::Common ||
           _context.CanBeUnlocked(component.Data());
}

void ShipEditorModel::UnlockComponent(const ComponentHandle& component) {
    if (!LayoutOf(*component).HasComponent(*component) || !CanBeUnlocked(*component) ||
        !Inventory().TryPayForUnlock(component->Info))
        throw std::logic_error("The component cannot be unlocked");
    Update(component, {component->Settings.KeyBinding, component->Settings.Behaviour, false});
}

const GameDatabase::Satellite* ShipEditorModel::Satellite(SatelliteLocation location) const {
    return HasSatellite(location) ? &_satellites[location]->Information() : nullptr;
}

void ShipEditorModel::RemoveSatellite(SatelliteLocation location) {
    const auto satellite = _satellites[location];
    if (!satellite) return;

    WriteBackSatellites();
    ReturnComponents(*_layouts[location]);
    SetUpSatellite(location, nullptr);
    for (const auto other : BothLocations) // Its twin can now carry what the ship may have only once.
        if (_satellites[other] == satellite) SetUpSatellite(other, satellite);
    Inventory().AddSatellite(satellite->Information());

    KeepShipInStep();
    _events.MultipleComponentsChanged.Fire();
    _events.SatelliteChanged.Fire(location);
}

bool ShipEditorModel::TryInstallSatellite(SatelliteLocation location, const GameDatabase::Satellite* satellite) {
    RemoveSatellite(location);
    if (!satellite) return true;
    if (!_tracker->IsCompatible(*satellite) || !Inventory().TryRemoveSatellite(*satellite)) return false;

    InstallSatellite(location, std::make_shared<CommonSatellite>(*satellite, SharedComponents()));
    return true;
}

void ShipEditorModel::InstallSatellite(SatelliteLocation location, std::shared_ptr<CommonSatellite> satellite) {
    RemoveSatellite(location);
    WriteBackSatellites(); // It may be at the other side, with changes.
    SetUpSatellite(location, std::move(satellite));
    KeepShipInStep();
    _events.SatelliteChanged.Fire(location);
}

void ShipEditorModel::SaveShipToPreset(ShipPreset& preset) {
    preset.Components.Assign(_layouts[ShipElementType::Ship]->ExportComponents());
    preset.FirstSatellite = CopySatellite(SatelliteLocation::Left);
    preset.SecondSatellite = CopySatellite(SatelliteLocation::Right);
    preset.HasLostParts = false;
}

bool ShipEditorModel::LoadShipFromPreset(const ShipPreset& preset) {
    if (&preset.Ship != &_ship->Model().OriginalShip()) return false;

    // The satellites go first: a mod's satellite keeps its components.
    for (const auto location : BothLocations) RemoveSatellite(location);
    RemoveAllComponents();

    bool isComplete = InstallFromPreset(preset.Components, ShipElementType::Ship) && !preset.HasLostParts;
    for (const auto location : BothLocations) {
        const auto& satellite = location == SatelliteLocation::Left ? preset.FirstSatellite : preset.SecondSatellite;
        if (!satellite) continue;
        if (const auto original = _originals.find(satellite); original != _originals.end()) {
            original->second->Components.Assign({satellite->Components.begin(), satellite->Components.end()});
            InstallSatellite(location, original->second);
            continue;
        }
        isComplete &= TryInstallSatellite(location, &satellite->Information()) &&
                      InstallFromPreset(satellite->Components, ToShipElement(location));
    }

    KeepShipInStep();
    for (const auto location : BothLocations) _events.SatelliteChanged.Fire(location);
    _events.MultipleComponentsChanged.Fire();
    return isComplete;
}

void ShipEditorModel::SetUpSatellite(SatelliteLocation location, std::shared_ptr<CommonSatellite> satellite) {
    _satellites[location] = satellite;
    auto& layout = _layouts[location];
    if (layout) layout->RemoveAll(false); // Its parts must no longer count against the ship's limits.
    layout.reset();
    if (!satellite) return;

    layout = std::make_unique<ShipLayoutModel>(location, satellite->Information(), *_tracker);
    Load(*layout, satellite->Components);
}

void ShipEditorModel::ReturnComponents(ShipLayoutModel& layout) {
    for (const auto& component : layout.Components())
        if (!component->Settings.Locked) Inventory().AddComponent(component->Info);
    layout.RemoveAll(true);
}

void ShipEditorModel::Update(ComponentHandle component, ComponentSettings settings) {
    LayoutOf(*component).UpdateComponent(*component, settings);
    if (const auto twin = TwinOf(*component)) {
        LayoutOf(*twin).UpdateComponent(*twin, settings);
        _events.ComponentModified.Fire(twin);
    }
    KeepShipInStep();
    _events.ComponentModified.Fire(component);
}

ShipLayoutModel& ShipEditorModel::LayoutOf(const ComponentModel& component) {
    if (!_layouts[component.Location]) throw std::logic_error("The component's satellite is gone");
    return *_layouts[component.Location];
}

bool ShipEditorModel::InstallFromPreset(const ComponentCollection& components, ShipElementType element) {
    auto& layout = *_layouts[element];
    bool isComplete = true;
    // Parts that have kept their modification come first, so that no exchange takes one of them away.
    SharedComponents records(components.begin(), components.end());
    std::stable_partition(records.begin(), records.end(),
                          [](const auto& record) { return record->Info.IsValidModification(); });
    for (const auto& record : records) {
        const Cell position{record->X, record->Y};
        if (layout.FindComponent(position, record->Info)) continue; // a locked one that has stayed

        const bool hasRoom = layout.CanInstall(position, record->Info.Data());
        if (const auto info = hasRoom ? TakeFromStock(record->Info) : ComponentInfo())
            layout.InstallComponent(position, info, {record->KeyBinding, record->Behaviour});
        else
            isComplete = false;
    }
    return isComplete;
}

// A component that no longer offers its modification has another one of the same quality in the stock by now.
ComponentInfo ShipEditorModel::TakeFromStock(const ComponentInfo& saved) {
    if (Inventory().TryRemoveComponent(saved)) return saved;
    if (saved.IsValidModification()) return {};
    const auto& data = saved.Data();
    const ComponentInfo exchanged(&data, data.PossibleModifications.FirstOrDefault(), saved.ModificationQuality());
    for (const auto& owned : Inventory().Components())
        if (&owned.Data() == &data && owned.HasModification() == exchanged.HasModification() &&
            owned.ModificationQuality() == exchanged.ModificationQuality() && Inventory().TryRemoveComponent(owned))
            return owned;
    return {};
}

std::shared_ptr<CommonSatellite> ShipEditorModel::CopySatellite(SatelliteLocation location) {
    const auto& original = _satellites[location];
    if (!original) return nullptr;
    auto copy = std::make_shared<CommonSatellite>(original->Information(), FullerLayout(location).ExportComponents());
    const auto builds = Inventory().SatelliteBuilds();
    if (std::ranges::find(builds, original) != builds.end()) _originals[copy] = original;
    return copy;
}

// Both sides of a mod's build may carry the same satellite. It has one record, so what changes on one side changes on
// the other.
ShipLayoutModel* ShipEditorModel::TwinOf(ShipElementType element) {
    if (element == ShipElementType::Ship ||
        _satellites[SatelliteLocation::Left] != _satellites[SatelliteLocation::Right])
        return nullptr;
    return _layouts[element == ShipElementType::SatelliteL ? SatelliteLocation::Right : SatelliteLocation::Left].get();
}

ComponentHandle ShipEditorModel::TwinOf(const ComponentModel& component) {
    const auto* twin = TwinOf(component.Location);
    return twin ? twin->FindComponent(component.Position, component.Info) : nullptr;
}

// A part that the ship may carry only once is missing on one of two equal sides, and must not get lost with it.
ShipLayoutModel& ShipEditorModel::FullerLayout(SatelliteLocation location) {
    auto& layout = *_layouts[location];
    auto* twin = TwinOf(ToShipElement(location));
    return twin && twin->Components().size() > layout.Components().size() ? *twin : layout;
}

void ShipEditorModel::SaveEquipment() {
    _ship->SetFirstSatellite(_satellites[SatelliteLocation::Left]);
    _ship->SetSecondSatellite(_satellites[SatelliteLocation::Right]);
    _context.SaveSatellites(*_ship);
    WriteBack(*_layouts[ShipElementType::Ship], _ship->Components);
    WriteBackSatellites();
}

void ShipEditorModel::WriteBackSatellites() {
    for (const auto location : BothLocations)
        if (HasSatellite(location)) WriteBack(FullerLayout(location), _satellites[location]->Components);
}

void ShipEditorModel::KeepShipInStep() {
    if (_context.WritesBackAtOnce()) SaveEquipment();
}

} // namespace ShipEditor
