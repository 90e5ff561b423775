#pragma once

#include "combat/views/View.h"

#include <array>
#include <memory>

namespace Combat {

// Two views of one unit, such as a rocket and its trail. Both get its life and its colour.
class ComplexView final : public View {
public:
    ComplexView(std::unique_ptr<View> first, std::unique_ptr<View> second)
        : _views{std::move(first), std::move(second)} {}

    void SetRope(const Body* anchor, float maxLength) override {
        for (const auto& view : _views) view->SetRope(anchor, maxLength);
    }

    void Update(const Body& body, float elapsedTime) override {
        for (const auto& view : _views) {
            view->Life = Life;
            view->Color = Color;
            view->Update(body, elapsedTime);
        }
    }

    void Draw(Engine::Canvas& canvas, const Body& body) const override {
        for (const auto& view : _views) view->Draw(canvas, body);
    }

private:
    std::array<std::unique_ptr<View>, 2> _views;
};

} // namespace Combat
