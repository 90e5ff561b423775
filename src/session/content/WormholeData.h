/*
 * Stores each wormhole as two routes, one from either end, so that GetTarget finds the other star
 * with a single lookup.
 */
#pragma once

#include "session/model/SaveGameData.h"

#include <stdexcept>

namespace Session {

// Pairs of stars that a wormhole joins.
class WormholeData {
public:
    explicit WormholeData(Model::SaveGameData& model) : _routes(model.Wormholes.Routes) {}

    std::int32_t GetTarget(std::int32_t source) const { return _routes.ValueOr(source, -1); } // -1: none yet

    void SetTarget(std::int32_t source, std::int32_t target) {
        // Both ends are checked before either is written, so a refused pair leaves the routes as
        // they were.
        if (_routes.ContainsKey(source) || _routes.ContainsKey(target))
            throw std::logic_error("A wormhole leads to one star only");
        _routes.SetValue(source, target);
        _routes.SetValue(target, source);
    }

private:
    ObservableMap<std::int32_t, std::int32_t>& _routes;
};

} // namespace Session
