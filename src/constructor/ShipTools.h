#pragma once

#include "common/ItemQuality.h"
#include "constructor/Ship.h"

#include <span>

namespace Constructor {

Common::Money GetPrice(const Ship& ship);
int GetScraps(const Ship& ship);
Common::ItemQuality GetQuality(const ShipModel& model); // by the number of its modifications
bool CanBeSold(const Ship& ship);
// What the victor learns from defeating the ship.
std::int64_t TotalExpForShip(const Ship& ship);

bool IsSuitableSatelliteSize(const Ship& ship, const GameDatabase::Satellite& satellite);
// The builds up to a difficulty class whose satellites suit the hull.
std::vector<const GameDatabase::SatelliteBuild*> GetSatelliteBuilds(const GameDatabase::Database& database,
                                                                    const GameDatabase::Ship& ship,
                                                                    GameDatabase::DifficultyClass maxClass);

// Shares hull and components with the original; the lists are its own.
std::shared_ptr<Ship> CreateCopy(const Ship& ship);
void SetLevel(Ship& ship, int level);
void Unlock(Ship& ship);
void RandomizeColor(Ship& ship, Common::Random& random);

// An enemy at a star of that distance. Its level varies, and it may have brought satellites.
std::shared_ptr<Ship> CreateEnemy(const GameDatabase::ShipBuild& build, int distance, Common::Random& random,
                                  const GameDatabase::Database& database);
// One for each build; what is missing is logged and left out.
std::vector<std::shared_ptr<Ship>> CreateEnemies(std::span<const GameDatabase::ShipBuild* const> builds, int distance,
                                                 Common::Random& random, const GameDatabase::Database& database);

std::string GetName(GameDatabase::SizeClass size, const Services::Localization& localization);
float IconSize(GameDatabase::SizeClass size);

} // namespace Constructor
