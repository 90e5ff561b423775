#include "services/ServicesContext.h"

#include <gtest/gtest.h>

using namespace Services;

namespace {

class SettingsTest : public testing::Test {
protected:
    ServicesContext _context;
    GameSettings& _settings = _context.Get<GameSettings>();
    Application& _application = _context.Get<Application>();
};

TEST_F(SettingsTest, ADefaultNeedsNoEntryButASwitchAlwaysHasOne) {
    _settings.MusicVolume = 0.3f;
    EXPECT_FLOAT_EQ(_settings.MusicVolume, 0.3f);
    _settings.MusicVolume = 1.0f;
    EXPECT_FALSE(_context.Store.Has("music_volume"));
    _settings.QualityMode = 1;
    EXPECT_FALSE(_context.Store.Has("graphicQuality"));
    _settings.SignedIn = true;
    EXPECT_EQ(_context.Store.GetInt("signedin"), 1);
    _context.Store.Set("mouse", 2);
    EXPECT_FALSE(_settings.UseMouse);
}

TEST_F(SettingsTest, TheStartCounterStopsAtItsLargestValue) {
    _settings.AppStartCounter = 2147483646;
    for (int start = 0; start < 2; ++start) _settings.Initialize();
    EXPECT_EQ(_settings.AppStartCounter, 2147483647);
}

TEST_F(SettingsTest, OutliveTheProgram) {
    _settings.EditorText = "ship 12";
    _settings.ExternalMods.Add("a");
    _settings.ExternalMods.Insert(0, "/a mod");
    _settings.ExternalMods.SetValue(1, "b");
    EXPECT_THROW(_settings.ExternalMods.RemoveAt(2), std::out_of_range);
    const auto id = _settings.UniqueId();
    const auto pause = _application.RequestPause(); // writes them

    Engine::KeyValueStore store(_context.Folder.Path / "settings.json");
    Engine::Context next;
    next.Refer(store);
    next.Add<GamePausedSignal>();
    next.Add<GameSettings>();
    auto& settings = next.Get<GameSettings>();
    EXPECT_EQ(settings.EditorText.Get(), "ship 12");
    EXPECT_EQ(settings.ExternalMods.Get(), (std::vector<std::string>{"/a mod", "b"}));
    EXPECT_EQ(settings.UniqueId(), id);
    EXPECT_EQ(id.size(), 36u);
}

TEST_F(SettingsTest, ThePlayerIsKnownAtOnceByTheInstallation) {
    auto& account = _context.Get<Account>();
    EXPECT_EQ(account.Id(), "");
    account.SignIn();
    EXPECT_EQ(account.Status(), AccountStatus::Connected);
    EXPECT_EQ(account.Id(), _settings.UniqueId());
    EXPECT_TRUE(account.Icon());
    account.SignOut();
    EXPECT_FALSE(_settings.SignedIn);
}

TEST_F(SettingsTest, TheGameStandsStillWhileSomebodyWantsAPause) {
    std::string heard;
    Common::Subscriptions listeners;
    listeners += _context.Get<GamePausedSignal>().Subscribe([&](bool paused) { heard += paused ? "paused " : "on "; });
    listeners +=
        _context.Get<AppActivatedSignal>().Subscribe([&](bool active) { heard += active ? "front " : "back "; });
    {
        auto first = _application.RequestPause();
        auto second = _application.RequestPause();
        first.End();
        EXPECT_EQ(_context.Clock.Scale(), 0);
    }
    EXPECT_EQ(_context.Clock.Scale(), 1);
    _application.OnFocusChanged(false);
    _settings.RunInBackground = true;
    _application.OnFocusChanged(true);
    _application.OnFocusChanged(false);
    EXPECT_EQ(_context.Clock.Scale(), 1);
    _application.OnBackgroundChanged(true);
    EXPECT_EQ(heard, "paused on back paused front on front on back paused ");
}

} // namespace
