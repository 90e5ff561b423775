#include "services/saves/CloudStorage.h"
#include "services/online/Advertisements.h"
#include "services/saves/SaveStorage.h"
#include "services/ServicesContext.h"
#include "support/ExpectedErrors.h"
#include "support/Mutation.h"

#include <gtest/gtest.h>

using namespace Services;

namespace {

struct CloudGame : GameData {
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
        Get<Localization>().Initialize("English", nullptr, false);
    }
    DesktopSaveFolder Files{Folder.Path};
    SaveStorage Storage{Files};
};

TEST(CloudStorage, KeepsNamedCopies) {
    const ExpectedErrors errors{"Invalid mod id"};
    const TemporaryFolder folder;
    FolderSavedGames service(folder.Path / "Cloud");
    CloudContext<FolderSavedGames> context(service);
    auto& cloud = context.Get<CloudStorage>();
    CloudGame game;
    cloud.Save("too early", game);
    cloud.Synchronize(); // signs in, which fetches the list
    EXPECT_EQ(cloud.Status(), CloudStorageStatus::Idle);
    EXPECT_TRUE(cloud.Games().empty());

    cloud.Save("Before the war / it's fine", game);
    ASSERT_EQ(cloud.Games().size(), 1u);
    EXPECT_EQ(cloud.Games()[0].Name, "Before the war / it's fine");

    CloudGame loaded;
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

TEST(CloudStorage, AModsCopyLoadsInThatModAloneAndIsThenSavedOnTheDevice) {
    const ExpectedErrors errors{"Invalid mod id"};
    const TemporaryFolder folder;
    FolderSavedGames service(folder.Path);
    CloudContext<FolderSavedGames> context(service);
    auto& cloud = context.Get<CloudStorage>();
    CloudGame game;
    game.Is.ModId = "Foo";
    cloud.Synchronize();
    cloud.Save("copy", game);

    // The game in hand has the copy's version, and other content.
    const auto expectCopyOnTheDevice = [&](auto load) {
        game.Content = {9};
        context.Storage.OnGameReplaced();
        context.Storage.Save(game);
        load();
        context.Storage.Save(game);
        CloudGame saved;
        ASSERT_TRUE(SaveStorage(context.Files).TryLoad(saved, "Foo"));
        EXPECT_EQ(saved.Content[0], 1);
    };
    expectCopyOnTheDevice([&] { cloud.Load(cloud.Games().at(0), game, "Foo"); });
    expectCopyOnTheDevice([&] { cloud.TryLoadFromCopy(game, "Foo"); });
    EXPECT_FALSE(cloud.TryLoadFromCopy(game, ""));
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
    CloudGame game;

    cloud.Synchronize();
    EXPECT_EQ(cloud.Status(), CloudStorageStatus::Synchronizing);
    cloud.Save("too early", game);
    service.Finish();
    ASSERT_EQ(cloud.Games().size(), 1u);

    cloud.Save("new", game);
    EXPECT_EQ(cloud.Status(), CloudStorageStatus::Saving);
    cloud.Delete(cloud.Games()[0]);
    service.Finish("no network");
    EXPECT_EQ(failure, "Internal error (no network)");
    EXPECT_EQ(cloud.Status(), CloudStorageStatus::Idle);

    cloud.Synchronize();
    EXPECT_TRUE(cloud.Games().empty());
    service.Finish("no network");
    EXPECT_EQ(cloud.Status(), CloudStorageStatus::NotReady);
    EXPECT_EQ(cloud.LastErrorMessage(), failure);
}

TEST(CloudStorage, StaysUsableWhenItsServiceThrows) {
    const ExpectedErrors errors{"list", "write", "read", "delete"};
    struct Service : SlowService {
        void List(Receiver<std::vector<SavedGame>> receiver) override {
            if (IsDown) throw std::runtime_error("list");
            receiver("", {});
        }
        void Write(const SavedGame&, std::int64_t, const Common::Bytes&, Done) override {
            throw std::runtime_error("write");
        }
        void Read(const SavedGame&, Receiver<Common::Bytes>) override { throw std::runtime_error("read"); }
        void Delete(const SavedGame&, Done) override { throw std::runtime_error("delete"); }
        bool IsDown = true;
    } service;
    CloudContext<Service> context(service);
    auto& cloud = context.Get<CloudStorage>();
    std::string failures;
    const auto listener =
        context.Get<CloudOperationFailedSignal>().Subscribe([&](std::string text) { failures += text + " "; });
    CloudGame game;

    cloud.Synchronize();
    EXPECT_EQ(cloud.Status(), CloudStorageStatus::NotReady);
    service.IsDown = false;
    cloud.Synchronize();
    cloud.Save("new", game);
    cloud.Load({}, game, "");
    cloud.Delete({});
    EXPECT_EQ(failures, "write read delete ");
}

TEST(CloudStorage, ReadsTheFirstCopiesButNoneThatIsCutOrEmpty) {
    const ExpectedErrors errors{"Invalid mod id", "The data ends too early", "The copy has no game in it"};
    Common::ByteWriter writer;
    writer.WriteInt(1);
    for (int block = 0; block < 12; ++block) writer.WriteByteArray(Common::Bytes{7, std::uint8_t(block)});
    const auto old = writer.Take();
    CloudGame game;
    ASSERT_TRUE(TryLoadCloudData(game, "", old));

    Common::ByteReader reader(game.Content);
    EXPECT_EQ(reader.ReadInt(), 1);
    EXPECT_EQ(reader.ReadInt(), 12);
    std::string names;
    for (int block = 0; block < 12; ++block) {
        names += reader.ReadString() + " ";
        EXPECT_EQ(reader.ReadByteArray(), Common::Bytes({7, std::uint8_t(block)}));
    }
    EXPECT_EQ(names, "game starmap stores events boss regions wormholes objects research craft resources upgrades ");
    EXPECT_FALSE(TryLoadCloudData(game, "a mod", old));

    const auto before = game.Content;
    EXPECT_FALSE(TryLoadCloudData(game, "", std::span(old).first(10))) << "after the first block";
    EXPECT_FALSE(TryLoadCloudData(game, "", Common::Bytes(1000))) << "all zeros";
    Common::ByteWriter negative;
    negative.WriteInt(1);
    negative.WriteByteArray(Common::Bytes{7});
    for (int block = 1; block < 12; ++block) negative.WriteInt(-1);
    EXPECT_FALSE(TryLoadCloudData(game, "", negative.Take())) << "lengths below 0";
    EXPECT_EQ(game.Content, before);
}

TEST(CloudStorage, SurvivesHostileCopies) {
    CloudGame game;
    Common::ByteWriter old;
    old.WriteInt(1);
    for (int block = 0; block < 12; ++block) old.WriteByteArray(Common::Bytes{7, 8});
    for (const auto& copy : {ToCloudData(game), old.Take()})
        ReadDamaged(
            copy, [&](const Common::Bytes& bytes) { TryLoadCloudData(game, "", bytes); }, 150);
}

TEST(Advertisements, AVideoThatWasAskedForPlaysOnceItIsThere) {
    struct Service : AdService {
        bool Start() override { return true; }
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
