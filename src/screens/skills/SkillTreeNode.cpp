#include "screens/skills/SkillTreeNode.h"

#include "engine/controls/display/Glass.h"
#include "engine/controls/display/Picture.h"
#include "gui/UiTheme.h"

#include <cmath>
#include <initializer_list>
#include <numbers>

using Common::Vector2;

namespace Screens {

namespace {

constexpr int Segments = 40;
constexpr float IconShare = 1.1f; // of the radius
constexpr float LockedOpacity = 0.42f;
constexpr float RimWidth = 3.5f;
constexpr float GlowWidth = 16;

struct Stop {
    float Radius;
    Common::Color Color;
};

// Adds rings whose colour fades from each stop to the next. Soft edges keep a circle round without multisampling.
void AddRings(Engine::Shape& shape, std::initializer_list<Stop> stops) {
    const auto direction = [](int segment) {
        const float angle = 2 * std::numbers::pi_v<float> * float(segment) / Segments;
        return Vector2{std::cos(angle), std::sin(angle)};
    };
    for (int segment = 0; segment < Segments; ++segment) {
        const auto from = direction(segment), to = direction(segment + 1);
        for (auto inner = stops.begin(), outer = inner + 1; outer != stops.end(); ++inner, ++outer)
            shape.Add({from * inner->Radius, {}, inner->Color}, {from * outer->Radius, {}, outer->Color},
                      {to * outer->Radius, {}, outer->Color}, {to * inner->Radius, {}, inner->Color});
    }
}

} // namespace

SkillTreeNode::SkillTreeNode(const Engine::Sprite& icon, float radius, bool isRoot)
    : _radius(radius),
      _isRoot(isRoot),
      _symbol(Add<Engine::Picture>()) {
    SetWidth(2 * radius);
    SetHeight(2 * radius);
    SetPointers(!isRoot);
    SetPadding({});
    SetAlignment(0.5f);
    _symbol.Set(icon);
    _symbol.SetWidth(radius * IconShare);
    _symbol.SetHeight(radius * IconShare);
}

void SkillTreeNode::SetState(State state, const Gui::UiTheme& theme) {
    const bool isLearnt = state == State::Learnt;
    const float opacity = state == State::Locked ? LockedOpacity : 1;
    _state = state;
    _glassColor = Engine::GlassTop(theme.GetColor("Window"));
    _rimColor = theme.GetColor(isLearnt ? "HeaderText" : "Window").WithAlpha(opacity);
    if (!_isRoot) _symbol.SetTint(theme.GetColor(isLearnt ? "HeaderText" : "Icon").WithAlpha(opacity));
    NeedPaint();
}

void SkillTreeNode::Paint(std::vector<Engine::Shape>& picture) {
    auto& shape = picture.emplace_back();
    const auto rim = [this](float opacity) { return _rimColor.WithAlpha(opacity); };
    const bool isLit = _state == State::Learnt || IsOn();
    if (isLit)
        AddRings(shape,
                 {{_radius - 1, rim(0.3f)}, {_radius + GlowWidth / 3, rim(0.1f)}, {_radius + GlowWidth, rim(0)}});

    const auto edge = Mix(_glassColor, rim(1), isLit ? 0.2f : 0.08f * _rimColor.A);
    AddRings(shape, {{0, _glassColor}, {_radius - RimWidth, edge}});
    const auto line = Mix(_glassColor, rim(1), _rimColor.A);
    AddRings(shape, {{_radius - RimWidth, edge},
                     {_radius - RimWidth + 1, line},
                     {_radius - 1, line},
                     {_radius + 0.3f, line.WithAlpha(0)}});

    if (!IsOn()) return;
    const Common::Color white, clear = white.WithAlpha(0);
    AddRings(shape, {{_radius + 4, clear}, {_radius + 5.2f, white}, {_radius + 6.8f, white}, {_radius + 8, clear}});
}

} // namespace Screens
