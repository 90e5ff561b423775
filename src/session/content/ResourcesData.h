#pragma once

#include "common/values/Price.h"
#include "session/model/SaveGameData.h"
#include "session/Signals.h"

namespace Session {

// What the player can spend. Any amount is stored, also a negative one: whoever sells asks first.
class ResourcesData : IDataChangedCallback {
public:
    ResourcesData(Model::SaveGameData& model, const ContentSignals& signals) : _model(model), _signals(signals) {}

    std::int64_t Money() const { return _model.Resources.Money; }
    void SetMoney(std::int64_t amount) { Set(_model.Resources.Money, amount, _signals.Money); }
    std::int64_t Stars() const { return _model.Resources.Stars; }
    void SetStars(std::int64_t amount) { Set(_model.Resources.Stars, amount, _signals.Stars); }
    std::int32_t Fuel() const { return _model.Resources.Fuel; }
    void SetFuel(std::int32_t amount) { Set(_model.Resources.Fuel, amount, _signals.Fuel); }
    std::int32_t Tokens() const { return _model.Resources.Tokens; }
    void SetTokens(std::int32_t amount) { Set(_model.Resources.Tokens, amount, _signals.Tokens); }

    // Everything else, by id. What changes through it is signalled, too.
    ObservableInventory<std::int32_t> Resources() { return {_model.Resources.Resources, this}; }

    bool IsEnough(const Common::Price& price) const {
        if (price.Amount <= 0) return true;
        switch (price.Currency) {
        case Common::Currency::None:
        case Common::Currency::Money: return true; // real money is the store's business
        case Common::Currency::Credits: return price.Amount <= Money();
        case Common::Currency::Stars: return price.Amount <= Stars();
        case Common::Currency::Tokens: return price.Amount <= Tokens();
        case Common::Currency::Snowflakes: return price.Amount <= _model.Resources.Resources[SnowflakesId];
        }
        return false;
    }

    static constexpr std::int32_t SnowflakesId = 25; // among the `Resources`

private:
    template <class Amount, class Signal> void Set(Model::Value<Amount>& stored, Amount amount, Signal& changed) {
        if (stored == amount) return;
        stored = amount;
        changed.Fire(amount);
    }
    void OnDataChanged() override {
        _model.OnDataChanged();
        _signals.Resources.Fire();
    }

    Model::SaveGameData& _model;
    const ContentSignals& _signals;
};

} // namespace Session
