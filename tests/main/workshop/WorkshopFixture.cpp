#include "main/workshop/WorkshopFixture.h"

#include "engine/controls/display/Text.h"
#include "world/player/workshop/Workshop.h"

#include <cctype>

using Engine::Control;

namespace {

Control* Below(const Control& control, std::string_view name) {
    for (auto* child : control.Children()) {
        if (!child->IsShown()) continue;
        if (child->Name() == name) return child;
        if (auto* found = Below(*child, name)) return found;
    }
    return nullptr;
}

} // namespace

Control* WorkshopFixture::At(Path path) {
    auto* control = Find(*path.begin());
    for (auto name = path.begin() + 1; control && name != path.end(); ++name) control = Below(*control, *name);
    return control;
}

std::string WorkshopFixture::TextAt(Path path) {
    const auto* text = dynamic_cast<Engine::Text*>(At(path));
    return text ? text->Get() : "";
}

bool WorkshopFixture::CanPress(Path path) {
    const auto* control = At(path);
    return control && control->IsInteractable();
}

void WorkshopFixture::ClickAt(Path path) {
    const auto* control = At(path);
    ASSERT_NE(control, nullptr) << testing::PrintToString(std::vector(path));
    ClickAt(control->ScreenArea().Center());
}

void WorkshopFixture::ClickAt(Common::Vector2 place) {
    SendMouse(true, place);
    Frames(1);
    SendMouse(false, place);
    Wait(0.5f);
}

void WorkshopFixture::GiveFunds(const GameDatabase::Faction& faction, const Player::CraftingPrice& funds) {
    Resources().SetMoney(funds.Credits);
    Resources().SetStars(funds.Stars);
    Research().AddResearchPoints(faction, funds.Techs - Research().GetAvailablePoints(faction));
}

Player::CraftingPrice WorkshopFixture::Funds(const GameDatabase::Faction& faction) {
    return Get<Player::Workshop>().Funds(faction);
}

Player::CraftingPrice WorkshopFixture::PriceIn(std::string_view panel) {
    const auto amount = [&](std::string_view part) {
        auto digits = "0" + TextAt({panel, part, "Amount"});
        std::erase_if(digits, [](unsigned char letter) { return !std::isdigit(letter); });
        return std::stoi(digits);
    };
    return {amount("Credits"), amount("Stars"), amount("Techs")};
}
