#include "session/SessionData.h"

#include "database/Database.h"
#include "session/Serializer.h"
#include "session/UnknownParts.h"

namespace Session {

SessionData::SessionData(Engine::Context& context)
    : _database(context),
      _signals(context),
      _loaded(context),
      _created(context) {}

SessionContent* SessionData::operator->() const {
    if (!_content) throw std::logic_error("There is no game yet");
    return _content.get();
}

void SessionData::CreateNewGame(std::string modId) {
    auto model = std::make_unique<Model::SaveGameData>();
    if (_nextSeed) model->Game.Seed = (*_nextSeed)++;
    Replace(std::move(model), {.GameId = Engine::Time::UtcTicks(), .ModId = std::move(modId)});
}

void SessionData::Tick(float elapsedTime) {
    if (!IsGameStarted()) return;
    _timePlayed += elapsedTime;
    CheckClock();
}

// Times can lie in the future only after the clock was set back.
void SessionData::CheckClock() {
    const auto now = Engine::Time::UtcTicks();
    if (std::exchange(_lastTime, now) > now) _content->EndFutureTimes(now);
}

Services::GameIdentity SessionData::Identity() const {
    auto identity = _identity;
    identity.TimePlayed = static_cast<std::int64_t>(_timePlayed);
    return identity;
}

void SessionData::SetTimePlayed(std::int64_t seconds) {
    constexpr auto Longest = std::int64_t(1) << 62; // a damaged file's time must still be a number after rounding
    _timePlayed = static_cast<double>(std::min(seconds, Longest));
}

Common::Bytes SessionData::Serialize() {
    const auto& model = (*this)->Data();
    _dataChanged = false;
    return Session::Serialize(model);
}

bool SessionData::TryDeserialize(const Services::GameIdentity& identity, std::span<const std::uint8_t> bytes) {
    auto model = Deserialize(bytes, _database);
    if (!model) return false;
    Unmount(*model, _database);
    Replace(std::move(model), identity);
    return true;
}

void SessionData::Replace(std::unique_ptr<Model::SaveGameData> model, const Services::GameIdentity& identity) {
    model->Parent = this;
    // The former game lives on until everybody has heard that it is gone.
    const auto former = std::exchange(_content, std::make_unique<SessionContent>(std::move(model), _signals));
    _identity = identity;
    SetTimePlayed(identity.TimePlayed);
    _dataChanged = false;
    _content->EndFutureTimes(Engine::Time::UtcTicks());
    _loaded.Fire();
    _created.Fire();
}

// The version tells whether there is anything to save, so one step between two saves is enough.
void SessionData::OnDataChanged() {
    if (_dataChanged) return;
    _dataChanged = true;
    // A damaged file may hold the largest version.
    _identity.DataVersion = static_cast<std::int64_t>(std::uint64_t(_identity.DataVersion) + 1);
}

void AddSession(Engine::Context& context) {
    context.Add<SessionDataLoadedSignal>();
    context.Add<SessionCreatedSignal>();
    context.Add<SessionAboutToSaveSignal>();
    context.Add<MoneyValueChangedSignal>();
    context.Add<StarsValueChangedSignal>();
    context.Add<FuelValueChangedSignal>();
    context.Add<TokensValueChangedSignal>();
    context.Add<ResourcesChangedSignal>();
    context.Add<PlayerPositionChangedSignal>();
    context.Add<NewStarSecuredSignal>();
    context.Add<PlayerSkillsResetSignal>();
    context.Add<SessionData, Services::GameData>();
}

} // namespace Session
