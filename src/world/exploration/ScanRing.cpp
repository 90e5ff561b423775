#include "world/exploration/ScanRing.h"

#include "combat/units/Scene.h"
#include "combat/units/Unit.h"
#include "combat/views/drawing/Depth.h"
#include "gui/Interface.h"
#include "gui/touch/Circles.h"
#include "services/scenes/Messenger.h"
#include "world/exploration/ExplorationSceneManager.h"

#include <algorithm>

using Services::EventType;

namespace Galaxy {

ScanRing::ScanRing(Engine::Context& scene)
    : _manager(scene),
      _scene(scene),
      _messenger(scene),
      _color(scene.Get<Gui::Interface>().Theme().GetColor("Icon")) {}

void ScanRing::Initialize() {
    _subscriptions += _messenger.AddListener<EventType::PlayerShipDocked>([this](int id) { Show(id); });
    _subscriptions += _messenger.AddListener<EventType::PlayerShipUndocked>([this](int) { _isScanning = false; });
    _subscriptions += _manager.ObjectiveCompleted.Subscribe([this](const auto&) { _isScanning = false; });
}

void ScanRing::Show(int objectiveId) {
    const auto& pending = _manager.PendingObjectives();
    const auto find = pending.find(objectiveId);
    if (find == pending.end()) return;
    _find = find->second;
    _isScanning = true;
}

void ScanRing::Tick(float elapsedTime) {
    constexpr float Speed = 5; // of the opacity, in a second
    _opacity = std::clamp(_opacity + (_isScanning ? Speed : -Speed) * elapsedTime, 0.0f, 1.0f);
}

void ScanRing::Draw(Engine::Canvas& canvas) {
    constexpr float AtRest = 0.5f;
    canvas.Use(_scene.Camera);
    for (const auto& [id, find] : _manager.PendingObjectives())
        if (find->Is(Combat::UnitClass::BackgroundObject))
            DrawRing(canvas, *find, find == _find ? std::max(_opacity, AtRest) : AtRest);
}

void ScanRing::DrawRing(Engine::Canvas& canvas, const Combat::Unit& find, float opacity) const {
    constexpr float Margin = 1.5f; // in metres; the ship scans as long as it touches the find
    const auto& body = find.Body();
    const auto& camera = _scene.Camera;
    if ((body.VisualWorldPosition() - camera.Position).Length() > 4 * camera.HalfHeight) return; // far out of sight

    // Lines keep their width on the screen, whatever the zoom.
    const float metersPerUnit = 2 * camera.HalfHeight / canvas.ScreenSize().Y;
    const float radius = (body.WorldScale() / 2 + Margin) / metersPerUnit;
    Engine::Shape ring;
    Gui::AddDisc(ring, {}, radius, _color.WithAlpha(0), _color.WithAlpha(0.16f));
    Gui::AddRing(ring, {}, radius, 2, _color.WithAlpha(0.8f));
    Gui::AddRing(ring, {}, 0.68f * radius, 1, _color.WithAlpha(0.3f));
    canvas.Draw(ring, {.Position = body.VisualWorldPosition(), .Size = metersPerUnit},
                {.Tint = {1, 1, 1, opacity}, .Z = Combat::Depth::Shadows});
}

} // namespace Galaxy
