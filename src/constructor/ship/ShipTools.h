#pragma once

#include "constructor/components/ItemQuality.h"
#include "constructor/ship/CommonShip.h"

#include <span>

namespace Constructor {

Common::Money GetPrice(const CommonShip& ship);
int GetScraps(const CommonShip& ship);
ItemQuality GetQuality(const ShipModel& model); // by the number of its modifications
bool CanBeSold(const CommonShip& ship);
// What the victor learns from defeating the ship.
std::int64_t TotalExpForShip(const CommonShip& ship);

bool IsSuitableSatelliteSize(const CommonShip& ship, const GameDatabase::Satellite& satellite);
// The builds up to a difficulty class whose satellites suit the hull.
std::vector<const GameDatabase::SatelliteBuild*> GetSatelliteBuilds(const GameDatabase::Database& database,
                                                                    const GameDatabase::Ship& ship,
                                                                    GameDatabase::DifficultyClass maxClass);

// Shares hull and components with the original; the lists are its own.
std::shared_ptr<CommonShip> CreateCopy(const CommonShip& ship);
void SetLevel(CommonShip& ship, int level);
void Unlock(CommonShip& ship);
void RandomizeColor(CommonShip& ship, Common::Random& random);

// An enemy at a star of that distance. Its level varies, and it may have brought satellites.
std::shared_ptr<CommonShip> CreateEnemy(const GameDatabase::ShipBuild& build, int distance, Common::Random& random,
                                        const GameDatabase::Database& database);
// One for each build; what is missing is logged and left out.
std::vector<std::shared_ptr<CommonShip>> CreateEnemies(std::span<const GameDatabase::ShipBuild* const> builds,
                                                       int distance, Common::Random& random,
                                                       const GameDatabase::Database& database);

std::string GetName(GameDatabase::SizeClass size, const Services::Localization& localization);
std::string GetClassAndLevel(const CommonShip& ship, const Services::Localization& localization);
float IconSize(GameDatabase::SizeClass size);

} // namespace Constructor
