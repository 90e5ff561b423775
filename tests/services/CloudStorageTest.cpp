#include "services/CloudStorage.h"
#include "common/Mutation.h"
#include "services/Advertisements.h"
#include "services/SaveStorage.h"
#include "ServicesContext.h"

#include <gtest/gtest.h>

using namespace Services;

namespace {

struct TestGame : GameData {
    GameIdentity Identity() const override { return Is; }
    Common::Bytes Serialize() override { return Content; }
    bool TryDeserialize(const GameIdentity& identity, std::span<const std::uint8_t> bytes) override {
        Is = identity;
        Content.assign(bytes.begin(), bytes.end());
        return !Content.empty();
    }
    GameIdentity Is{.GameId = 5, .TimePlayed = 60, .DataVersion = 2, .ModId = ""};
    Common::Bytes Content{1, 2, 3};
};

template <class Service> struct CloudContext : ServicesContext {
    explicit CloudContext(Service& service) {
        Refer<Service, SavedGamesService>(service);
        Refer(Storage);
        Add<CloudStorageStatusChangedSignal>();
        Add<CloudSavedGamesReceivedSignal>();
        Add<CloudSavingCompletedSignal>();
        Add<CloudLoadingCompletedSignal>();
        Add<CloudOperationFailedSignal>();
        Add<CloudStorage>();
    }
    DesktopSaveFolder Files{Folder.Path};
    SaveStorage Storage{Files};
};

TEST(CloudStorage, KeepsNamedCopies) {
    const TemporaryFolder folder;
    FolderSavedGames service(folder.Path / "Cloud");
    CloudContext<FolderSavedGames> context(service);
    auto& cloud = context.Get<CloudStorage>();
    TestGame game;
    cloud.Save("too early", game);
    cloud.Synchronize(); // signs in, which fetches the list
    EXPECT_EQ(cloud.Status(), CloudStorageStatus::Idle);
    EXPECT_TRUE(cloud.Games().empty());

    cloud.Save("Before the war / it's fine", game);
    ASSERT_EQ(cloud.Games().size(), 1u);
    EXPECT_EQ(cloud.Games()[0].Name, "Before the war / it's fine");

    TestGame loaded;
    loaded.Content.clear();
    cloud.Load(cloud.Games()[0], loaded, "");
    EXPECT_EQ(loaded.Content, game.Content);
    EXPECT_EQ(loaded.Is.DataVersion, 2);
    loaded.Content.clear();
    EXPECT_TRUE(cloud.TryLoadFromCopy(loaded, ""));
    EXPECT_EQ(loaded.Content, game.Content);

    std::string failure;
    const auto listener =
        context.Get<CloudOperationFailedSignal>().Subscribe([&](std::string text) { failure = text; });
    cloud.Load(cloud.Games()[0], loaded, "a mod");
    EXPECT_FALSE(failure.empty());
    cloud.Delete(cloud.Games()[0]);
    EXPECT_TRUE(cloud.Games().empty());
}

// A service that answers when the test says so.
struct SlowService : SavedGamesService {
    void List(Receiver<std::vector<SavedGame>> receiver) override {
        Answer = [=](const std::string& error) { receiver(error, {{.File = "1", .Name = "first"}}); };
    }
    void Write(const SavedGame&, std::int64_t, const Common::Bytes&, Done done) override { Answer = done; }
    void Read(const SavedGame&, Receiver<Common::Bytes> receiver) override {
        Answer = [=](const std::string& error) { receiver(error, {}); };
    }
    void Delete(const SavedGame&, Done done) override { Answer = done; }
    void Finish(const std::string& error = "") { std::exchange(Answer, nullptr)(error); }

    Done Answer;
};

TEST(CloudStorage, DoesOneThingAtATimeAndExplainsFailures) {
    SlowService service;
    CloudContext<SlowService> context(service);
    auto& cloud = context.Get<CloudStorage>();
    context.Get<Localization>().Initialize("English", nullptr, false);
    std::string failure;
    const auto listener =
        context.Get<CloudOperationFailedSignal>().Subscribe([&](std::string text) { failure = text; });
    TestGame game;

    cloud.Synchronize();
    EXPECT_EQ(cloud.Status(), CloudStorageStatus::Synchronizing);
    cloud.Save("too early", game);
    service.Finish();
    ASSERT_EQ(cloud.Games().size(), 1u);

    cloud.Save("new", game);
    EXPECT_EQ(cloud.Status(), CloudStorageStatus::Saving);
    cloud.Delete(cloud.Games()[0]);
    service.Finish("no network");
    EXPECT_EQ(failure, "Something went wrong on the other side (no network)");
    EXPECT_EQ(cloud.Status(), CloudStorageStatus::Idle);

    cloud.Synchronize();
    EXPECT_TRUE(cloud.Games().empty());
    service.Finish("no network");
    EXPECT_EQ(cloud.Status(), CloudStorageStatus::NotReady);
    EXPECT_EQ(cloud.LastErrorMessage(), failure);
}

TEST(CloudStorage, ReadsTheFirstCopiesEvenWhenTheyEndEarly) {
    Common::ByteWriter old;
    old.WriteInt(1);
    old.WriteByteArray(Common::Bytes{7, 8});
    old.WriteInt(100); // says more than there is
    old.WriteByte(9);
    TestGame game;
    ASSERT_TRUE(TryLoadCloudData(game, "", old.Written()));

    Common::ByteReader reader(game.Content);
    EXPECT_EQ(reader.ReadInt(), 1);
    EXPECT_EQ(reader.ReadInt(), 12);
    std::string names;
    for (const Common::Bytes& expected : {Common::Bytes{7, 8}, Common::Bytes{9}, Common::Bytes{}}) {
        names += reader.ReadString() + " ";
        EXPECT_EQ(reader.ReadByteArray(), expected);
    }
    EXPECT_EQ(names, "game starmap stores ");
    EXPECT_FALSE(TryLoadCloudData(game, "a mod", old.Written()));
}

TEST(CloudStorage, SurvivesHostileCopies) {
    TestGame game;
    Common::ByteWriter old;
    old.WriteInt(1);
    for (int block = 0; block < 12; ++block) old.WriteByteArray(Common::Bytes{7, 8});
    for (const auto& copy : {ToCloudData(game), old.Take()})
        ReadDamaged(
            copy, [&](const Common::Bytes& bytes) { TryLoadCloudData(game, "", bytes); },
            std::chrono::milliseconds(50));
}

TEST(Advertisements, AVideoThatWasAskedForPlaysOnceItIsThere) {
    struct Service : AdService {
        bool Initialize() override { return true; }
        void Load(const std::string&) override { Calls += "load "; }
        void Show(const std::string&) override { Calls += "show "; }
        std::string Calls;
    } service;
    Engine::Context context;
    context.Refer<Service, AdService>(service);
    context.Add<AdStatusChangedSignal>();
    context.Add<RewardedVideoCompletedSignal>();
    context.Add<Advertisements>();
    auto& ads = context.Get<Advertisements>();
    int rewards = 0;
    const auto listener = context.Get<RewardedVideoCompletedSignal>().Subscribe([&] { ++rewards; });
    ads.ShowRewardedVideo();
    EXPECT_EQ(service.Calls, "");
    ads.Initialize();
    ads.ShowRewardedVideo();
    ads.ShowRewardedVideo();
    ads.OnLoaded();
    EXPECT_EQ(service.Calls, "load show ");
    ads.OnShown(false);
    ads.ShowRewardedVideo();
    ads.CancelAd();
    ads.OnLoaded();
    EXPECT_EQ(service.Calls, "load show load ");
    ads.ShowRewardedVideo();
    ads.OnShown(true);
    EXPECT_EQ(rewards, 1);
}

} // namespace
