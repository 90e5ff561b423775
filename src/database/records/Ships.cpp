/*
 * Pairs the barrels of a hull with the weapon cells of its layout, decides which weapon slots a
 * barrel takes, and instantiates the readers of four ship records. PlaceBarrels runs inside the
 * member initialisers of Ship and Satellite, which pass it their Layout, so Layout must stay
 * declared before Barrels there.
 */
#include "database/records/Ships.h"

#include "common/text/Unicode.h"
#include "common/Trace.h"
#include "database/records/Builds.h"
#include "database/records/Factions.h"
#include "database/schema/Make.h"

namespace GameDatabase {

bool Barrel::Accepts(char32_t weaponSlot) const {
    if (weaponSlot == 0 || WeaponClass.empty()) return true;
    for (std::string_view rest = WeaponClass; !rest.empty();)
        if (Common::TakeCharacter(rest) == weaponSlot) return true;
    return false;
}

const Faction* ShipBuild::Faction() const {
    return BuildFaction == &GameDatabase::Faction::Empty() ? Ship->Faction : BuildFaction;
}

// Scans the cells row by row and flood-fills from each unvisited weapon cell. With size 3 and
// weapon cells 1, 4 and 8, cell 1 takes in 4 below it and 8 stands alone, so the groups are 1 and
// 8.
List<Barrel> PlaceBarrels(const List<Barrel>& barrels, const Layout& layout, int shipId) {
    std::vector<int> groups; // the first cell of each
    std::vector<bool> isVisited(layout.Data().size());
    std::vector<int> open;
    const auto visit = [&](int x, int y) {
        const int cell = x + y * layout.Size();
        if (layout(x, y) != static_cast<char>(CellType::Weapon) || isVisited[cell]) return;
        isVisited[cell] = true;
        open.push_back(cell);
    };
    for (int start = 0; start < static_cast<int>(layout.Data().size()); ++start) {
        visit(start % layout.Size(), start / layout.Size());
        if (!open.empty()) groups.push_back(start);
        while (!open.empty()) {
            const int x = open.back() % layout.Size();
            const int y = open.back() / layout.Size();
            open.pop_back();
            visit(x - 1, y);
            visit(x + 1, y);
            visit(x, y - 1);
            visit(x, y + 1);
        }
    }

    if (groups.size() != barrels.size()) Common::Trace::LogError("barrels do not fit layout " + std::to_string(shipId));
    // When the counts differ, surplus barrels are dropped and surplus groups get none.
    std::vector<Barrel> placed(barrels.begin(), barrels.begin() + std::min(groups.size(), barrels.size()));
    for (std::size_t i = 0; i < placed.size(); ++i) placed[i].PositionInLayout = groups[i];
    return List<Barrel>(std::move(placed));
}

template std::shared_ptr<void> Make<Ship>();
template std::shared_ptr<void> Make<Satellite>();
template std::shared_ptr<void> Make<ShipBuild>();
template std::shared_ptr<void> Make<SatelliteBuild>();

} // namespace GameDatabase
