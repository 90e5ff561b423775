#pragma once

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
