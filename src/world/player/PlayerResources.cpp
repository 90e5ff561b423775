#include "world/player/PlayerResources.h"

#include "session/SessionData.h"
#include "world/player/skills/PlayerSkills.h"

#include <algorithm>
#include <stdexcept>

using Common::Currency;
using Common::Price;

namespace Player {
namespace {

constexpr auto ToCount = Common::Money::ToInt;
constexpr int SnowflakesId = Session::ResourcesData::SnowflakesId;

bool HasBalance(Currency currency) {
    return currency == Currency::Credits || currency == Currency::Stars || currency == Currency::Tokens ||
           currency == Currency::Snowflakes;
}

bool IsPaidElsewhere(Currency currency) {
    return currency == Currency::None || currency == Currency::Money;
}

std::string NameOf(Currency currency) {
    constexpr const char* names[] = {"None", "Credits", "Stars", "Money", "Tokens", "Snowflakes"};
    const auto index = static_cast<std::size_t>(currency);
    return index < std::size(names) ? names[index] : std::to_string(static_cast<int>(currency));
}

} // namespace

PlayerResources::PlayerResources(Engine::Context& context) : _session(context), _skills(context) {}

Common::Money PlayerResources::Money() const {
    return _session->Resources.Money();
}

void PlayerResources::SetMoney(Common::Money amount) {
    _session->Resources.SetMoney(amount.Amount());
}

Common::Money PlayerResources::Stars() const {
    return _session->Resources.Stars();
}

void PlayerResources::SetStars(Common::Money amount) {
    _session->Resources.SetStars(amount.Amount());
}

int PlayerResources::Tokens() const {
    return _session->Resources.Tokens();
}

void PlayerResources::SetTokens(std::int64_t amount) {
    _session->Resources.SetTokens(ToCount(amount));
}

int PlayerResources::Snowflakes() const {
    return GetResource(SnowflakesId);
}

void PlayerResources::SetSnowflakes(std::int64_t amount) {
    if (ToCount(amount) != Snowflakes()) _session->Resources.Resources().SetValue(SnowflakesId, ToCount(amount));
}

int PlayerResources::Fuel() const {
    return _session->Resources.Fuel();
}

void PlayerResources::SetFuel(std::int64_t amount) {
    _session->Resources.SetFuel(ToCount(std::min<std::int64_t>(amount, _skills.MainFuelCapacity())));
}

bool PlayerResources::TryConsumeFuel(int amount) {
    if (Fuel() < amount) return false;
    SetFuel(std::int64_t(Fuel()) - amount);
    return true;
}

std::vector<PlayerResources::ResourceId> PlayerResources::Resources() const {
    const auto ids = _session->Resources.Resources().Keys();
    return {ids.begin(), ids.end()};
}

int PlayerResources::GetResource(ResourceId id) const {
    return _session->Resources.Resources()[id.Value];
}

void PlayerResources::AddResource(ResourceId id, int amount) {
    if (amount > 0) _session->Resources.Resources().SetValue(id.Value, ToCount(std::int64_t(GetResource(id)) + amount));
}

void PlayerResources::RemoveResource(ResourceId id, int amount) {
    _session->Resources.Resources().Remove(id.Value, amount);
}

Common::Money PlayerResources::Balance(Currency currency) const {
    switch (currency) {
    case Currency::Credits: return Money();
    case Currency::Stars: return Stars();
    case Currency::Tokens: return Tokens();
    case Currency::Snowflakes: return Snowflakes();
    default: throw std::invalid_argument("The player has no balance in " + NameOf(currency));
    }
}

void PlayerResources::SetBalance(Currency currency, Common::Money amount) {
    switch (currency) {
    case Currency::Credits: return SetMoney(amount);
    case Currency::Stars: return SetStars(amount);
    case Currency::Tokens: return SetTokens(amount.Amount());
    case Currency::Snowflakes: return SetSnowflakes(amount.Amount());
    default: throw std::invalid_argument("The player has no balance in " + NameOf(currency));
    }
}

void PlayerResources::Earn(const Price& price) {
    SetBalance(price.Currency, Balance(price.Currency) + price.Amount);
}

bool PlayerResources::TryPay(const Price& price) {
    if (!IsEnough(price)) return false;
    if (HasBalance(price.Currency)) SetBalance(price.Currency, Balance(price.Currency) - price.Amount);
    return true;
}

void PlayerResources::Pay(const Price& price) {
    if (!TryPay(price))
        throw std::logic_error("Price.Withdraw: not enough money - " + price.ToString() + " " + NameOf(price.Currency));
}

bool PlayerResources::IsEnough(const Price& price) const {
    return _session->Resources.IsEnough(price);
}

int PlayerResources::TimesAffordable(const Price& price) const {
    if (!HasBalance(price.Currency)) return IsPaidElsewhere(price.Currency) ? 1 : 0;
    return price.Amount == 0 ? INT32_MAX : static_cast<int>(Balance(price.Currency) / price.Amount);
}

} // namespace Player
