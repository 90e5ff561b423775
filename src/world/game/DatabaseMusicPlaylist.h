#pragma once

#include "common/math/Variety.h"
#include "common/Signal.h"
#include "database/Types.h"
#include "engine/Service.h"
#include "services/audio/MusicPlayer.h"

#include <map>
#include <string>

namespace GameDatabase {
class Database;
struct SoundTrack;
} // namespace GameDatabase

namespace Game {

// The music that a mod brings along. A battle may have pieces of its own.
class DatabaseMusicPlaylist : public Engine::Service, public Services::IMusicPlaylist {
public:
    using Tracks = GameDatabase::List<GameDatabase::SoundTrack>;

    explicit DatabaseMusicPlaylist(Engine::Context& context);
    void Initialize() override;

    void SetCustomCombatPlaylist(Tracks tracks) { _customCombatMusic = std::move(tracks); }
    std::shared_ptr<Engine::SoundClip> GetAudioClip(Services::AudioTrackType type) override;

private:
    const GameDatabase::Database& _database;
    Common::PcgRandom _random;
    std::map<Services::AudioTrackType, Common::Variety> _variety;
    Tracks _customCombatMusic;
    std::map<std::string, std::shared_ptr<Engine::SoundClip>> _clips;
    Common::Subscription _databaseLoaded;
};

} // namespace Game
