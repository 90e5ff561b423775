#pragma once

#include "world/galaxy/content/fights/Boss.h"
#include "world/galaxy/content/fights/Challenge.h"
#include "world/galaxy/content/fights/Hive.h"
#include "world/galaxy/content/fights/Ruins.h"
#include "world/galaxy/content/fights/Survival.h"
#include "world/galaxy/content/fights/XmasTree.h"
#include "world/galaxy/content/LocalEvent.h"
#include "world/galaxy/content/Occupants.h"
#include "world/galaxy/content/StarBase.h"
#include "world/galaxy/content/Wormhole.h"
#include "world/galaxy/stars/StarData.h"

namespace Galaxy {

// One star of the galaxy. It holds no more than its id, so pass it by value.
class Star {
public:
    Star(int id, StarData& data) : _id(id), _data(&data) {}

    int Id() const { return _id; }
    int Level() const { return _data->GetLevel(_id); }
    Common::Vector2 Position() const { return _data->GetPosition(_id); }
    std::string Name() const { return _data->GetName(_id); }
    Galaxy::Region& Region() const { return _data->GetRegion(_id); }

    StarObjects Objects() const { return _data->GetObjects(_id); }
    bool HasStarBase() const { return _data->HasStarBase(_id); }
    bool IsActive(StarObjectType type) const; // An object of that type here is not defeated, completed or dormant.
    void CaptureBase() const { StarBase().Attack(); }

    Galaxy::Occupants Occupant() const { return {_id, _data->Contents()}; }
    Galaxy::StarBase StarBase() const { return {_id, _data->Contents()}; }
    Galaxy::Boss Boss() const { return {_id, _data->Contents()}; }
    Galaxy::Ruins Ruins() const { return {_id, _data->Contents()}; }
    Galaxy::XmasTree Xmas() const { return {_id, _data->Contents()}; }
    Galaxy::Challenge Challenge() const { return {_id, _data->Contents()}; }
    Galaxy::LocalEvent LocalEvent() const { return {_id, _data->Contents()}; }
    Galaxy::Survival Survival() const { return {_id, _data->Contents()}; }
    Galaxy::Wormhole Wormhole() const { return {_id, _data->Contents()}; }
    Galaxy::Hive Pandemic() const { return {_id, _data->Contents()}; }

    bool IsQuestObjective() const { return _data->IsQuestObjective(_id); }
    bool IsVisited() const { return _data->IsVisited(_id); }
    void SetVisited() const { _data->SetVisited(_id); }

    bool HasBookmark() const { return _data->HasBookmark(_id); }
    std::string Bookmark() const { return _data->GetBookmark(_id); }
    void SetBookmark(const std::string& text) const { _data->SetBookmark(_id, text); }

private:
    int _id;
    StarData* _data;
};

} // namespace Galaxy
