#include "world/game/DatabaseMusicPlaylist.h"

#include "database/Database.h"
#include "database/records/InterfaceSettings.h"

using Services::AudioTrackType;

namespace Game {

DatabaseMusicPlaylist::DatabaseMusicPlaylist(Engine::Context& context) : _database(context) {}

void DatabaseMusicPlaylist::Initialize() {
    _databaseLoaded = _database.DatabaseLoaded.Subscribe([this] { _clips.clear(); });
}

std::shared_ptr<Engine::SoundClip> DatabaseMusicPlaylist::GetAudioClip(AudioTrackType type) {
    const auto& music = _database.Settings<GameDatabase::MusicPlaylist>();
    const auto choose = [&]() -> Tracks {
        switch (type) {
        case AudioTrackType::Menu: return music.MainMenuMusic;
        case AudioTrackType::Game: return music.GalaxyMapMusic;
        case AudioTrackType::Combat: return _customCombatMusic.empty() ? music.CombatMusic : _customCombatMusic;
        case AudioTrackType::Exploration: return music.ExplorationMusic;
        case AudioTrackType::None: break;
        }
        return {};
    };
    const auto tracks = choose();
    if (tracks.empty()) return nullptr;
    const int choice = _variety[type].Next(static_cast<int>(tracks.size()), _random);
    const auto& name = tracks[static_cast<std::size_t>(choice)].Audio.Id;
    const auto [clip, isNew] = _clips.try_emplace(name);
    if (isNew)
        if (auto file = _database.GetAudioClip(name))
            clip->second = std::make_shared<Engine::SoundClip>(name, std::move(*file));
    return clip->second;
}

} // namespace Game
