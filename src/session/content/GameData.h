#pragma once

#include "session/model/SaveGameData.h"

namespace Session {

// The game as a whole. Times are in ticks.
class GameData {
public:
    explicit GameData(Model::SaveGameData& model) : _game(model.Game) {}

    std::int32_t Seed() const { return _game.Seed; }
    void Regenerate();      // another seed
    std::int32_t Counter(); // 0, 1, 2 and so on: another number for each call in the life of the game

    std::int64_t GameStartTime() const { return _game.StartTime; } // 0 until the player sets out
    void SetGameStartTime(std::int64_t time) { _game.StartTime = time; }
    std::int64_t TotalPlayTime() const { return _game.TotalPlayTime; }
    void SetTotalPlayTime(std::int64_t time) { _game.TotalPlayTime = time; }

    std::int64_t SupplyShipStartTime() const { return _game.SupplyShipStartTime; }
    void StartSupplyShip() { _game.SupplyShipStartTime = Engine::Time::UtcTicks(); }

private:
    Model::GameData& _game;
};

} // namespace Session
