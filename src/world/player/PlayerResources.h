#pragma once

#include "common/values/Price.h"
#include "database/records/Forward.h"
#include "database/Types.h"
#include "engine/Context.h"

#include <vector>

namespace Session {
class SessionData;
}

namespace Player {

class PlayerSkills;

// The player's currencies, fuel and commodities. All of them live in the session, which signals every change.
class PlayerResources : public Engine::Service {
public:
    using ResourceId = GameDatabase::ItemId<GameDatabase::QuestItem>;

    explicit PlayerResources(Engine::Context& context);

    Common::Money Money() const; // credits
    void SetMoney(Common::Money amount);
    Common::Money Stars() const;
    void SetStars(Common::Money amount);

    // These setters take 64 bits and clamp, so that callers can add to the present amount without overflow.
    int Tokens() const;
    void SetTokens(std::int64_t amount);
    int Snowflakes() const;
    void SetSnowflakes(std::int64_t amount);
    int Fuel() const;
    void SetFuel(std::int64_t amount); // at most what the tank holds
    bool TryConsumeFuel(int amount);

    // Commodities and quest items. Snowflakes are among them.
    std::vector<ResourceId> Resources() const;
    int GetResource(ResourceId id) const;
    void AddResource(ResourceId id, int amount);
    void RemoveResource(ResourceId id, int amount);

    // Any of the game's four currencies. Real money and `None` have no balance, and these two throw for them.
    Common::Money Balance(Common::Currency currency) const;
    void SetBalance(Common::Currency currency, Common::Money amount);

    void Earn(const Common::Price& price);   // The player is paid.
    bool TryPay(const Common::Price& price); // The player pays. Real money is the store's business and passes.
    void Pay(const Common::Price& price);    // It throws when the player has too little.
    int TimesAffordable(const Common::Price& price) const; // how many times the player can pay it
    bool IsEnough(const Common::Price& price) const;

private:
    Session::SessionData& _session;
    const PlayerSkills& _skills;
};

} // namespace Player
