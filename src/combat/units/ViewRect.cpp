#include "combat/units/ViewRect.h"

#include "combat/units/Unit.h"

namespace Combat {
namespace {

constexpr float MaxScreenHeight = 50;
constexpr float MinScale = 0.3f;
constexpr float Margin = 0.2f;
constexpr float ZoomRate = 0.3f;
constexpr float LookAhead = 0.1f; // of the screen's height

} // namespace

ViewRect::ViewRect(Kind kind, float screenAspect)
    : _kind(kind),
      _maxSize{screenAspect * MaxScreenHeight, MaxScreenHeight} {}

void ViewRect::UpdateZoom(float elapsedTime) {
    _zoom = std::clamp(_zoom + elapsedTime * ZoomRate, 0.0f, 1.0f);
}

// It follows the ships as they are drawn, or they would tremble on the screen.
void ViewRect::Update(float elapsedTime, const Unit* player, const Unit* enemy, bool playerInCenter) {
    UpdateZoom(elapsedTime);
    auto maxSize = _maxSize * _zoom;
    if (IsActive(player)) {
        const auto& body = player->Body();
        _playerPosition = body.VisualWorldPosition();
        if (_kind == Kind::Exploration) {
            _playerPosition += Direction(body.VisualWorldRotation()) * (_zoom * MaxScreenHeight * LookAhead);
            maxSize *= 1 - std::exp2(-body.Scale());
        }
    }
    if (IsActive(enemy)) _enemyPosition = enemy->Body().VisualWorldPosition();

    _x = Frame(_playerPosition.X, _enemyPosition.X, playerInCenter, _maxSize.X * MinScale, maxSize.X);
    _y = Frame(_playerPosition.Y, _enemyPosition.Y, playerInCenter, _maxSize.Y * MinScale, maxSize.Y);
}

ViewRect::Span ViewRect::Frame(float player, float enemy, bool playerInCenter, float minSize, float maxSize) {
    const float opposite = playerInCenter ? player - (enemy - player) : player;
    const float margin = Margin * std::abs(enemy - opposite);
    Span span{std::min(enemy, opposite) - margin, std::max(enemy, opposite) + margin};

    if (const float size = span.Size(); size > maxSize)
        span = {player - maxSize * (player - span.Low) / size, player + maxSize * (span.High - player) / size};
    else if (size < minSize)
        span = {span.Low - (minSize - size) / 2, span.High + (minSize - size) / 2};

    const float edge = Margin * span.Size();
    const float shift = std::max(edge - (span.High - player), 0.0f) - std::max(edge - (player - span.Low), 0.0f);
    return {span.Low + shift, span.High + shift};
}

void ViewRect::AddPointToViewRect(Vector2 point) {
    _x = {std::min(_x.Low, point.X), std::max(_x.High, point.X)};
    _y = {std::min(_y.Low, point.Y), std::max(_y.High, point.Y)};
}

void ViewRect::LookAt(Vector2 position, float width, float height) {
    _x = {position.X - width / 2, position.X + width / 2};
    _y = {position.Y - height / 2, position.Y + height / 2};
}

} // namespace Combat
