#pragma once

#include "session/legacy/keyed/Block.h"
#include "session/legacy/keyed/ImportedGame.h"

// One reader for each key. It takes a block of any version that the table in KeyedSections.cpp accepts, and fills a
// section that is still at its defaults. Bytes behind the last field are ignored.
namespace Session::Legacy {

// GalaxySections.cpp: where the player has been, and what happened there.
void ReadStarMap(Block& block, ImportedGame& game);
void ReadRegions(Block& block, ImportedGame& game);
void ReadWormholes(Block& block, ImportedGame& game);
void ReadBosses(Block& block, ImportedGame& game);
void ReadEvents(Block& block, ImportedGame& game);
void ReadCommonObjects(Block& block, ImportedGame& game);
void ReadShop(Block& block, ImportedGame& game);

// PossessionSections.cpp: what the player owns.
void ReadFleet(Block& block, ImportedGame& game);
void ReadInventory(Block& block, ImportedGame& game);
void ReadResources(Block& block, ImportedGame& game);

// ProgressSections.cpp: how far the game has come.
void ReadGame(Block& block, ImportedGame& game);
void ReadResearch(Block& block, ImportedGame& game);
void ReadUpgrades(Block& block, ImportedGame& game);
void ReadQuests(Block& block, ImportedGame& game);
void ReadStatistics(Block& block, ImportedGame& game);
void ReadAchievements(Block& block, ImportedGame& game);
void ReadPvp(Block& block, ImportedGame& game);
void ReadSocial(Block& block, ImportedGame& game);

} // namespace Session::Legacy
