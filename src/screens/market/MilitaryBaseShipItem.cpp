#include "screens/market/MilitaryBaseShipItem.h"

#include "constructor/ship/CommonShip.h"

namespace Screens {

void MilitaryBaseShipItem::Show(const Constructor::CommonShip& ship, const Common::Price& price, bool isAffordable,
                                bool canLearn) {
    ShowPicture(_icon, ship);
    ShowName(_name, ship);
    ShowClass(_class, ship);
    _experience.Show(ship.Experience());
    _price.Show(canLearn ? price : Common::Price(), isAffordable);
    _maxLevel.SetActive(!canLearn);
}

} // namespace Screens
