#include "constructor/stats/ShipBuilder.h"
#include "database/LegacyNames.h"
#include "session/legacy/OldShip.h"
#include "session/ShipData.h"
#include "support/BuiltInContent.h"
#include "support/ExpectedErrors.h"
#include "support/Mutation.h"
#include "support/RecordingLog.h"
#include "TestSession.h"

#include <gmock/gmock.h>

using namespace Session;
using Common::ByteReader;
using Common::Bytes;
using Common::ByteWriter;
using Model::ShipInfo;
using testing::SizeIs;

namespace {

// A ship with everything that is stored: built-in equipment, satellites, paint, experience and modifications.
std::shared_ptr<Constructor::CommonShip> EquippedShip() {
    for (const auto* build : Content().All<GameDatabase::ShipBuild>()) {
        if (!build->LeftSatelliteBuild || build->Components.size() < 5) continue;
        auto ship = std::make_shared<Constructor::CommonShip>(*build, Content());
        ship->SetName("Gnat");
        ship->SetExperience(900);
        ship->ColorScheme.SetHue(0.5f);
        ship->Components[0]->KeyBinding = -1;
        ship->Components[0]->Behaviour = 2;
        Constructor::ModificationFactory factory(Content());
        ship->Model().Modifications.Assign({factory.Create(Constructor::ModificationType::HeatDefense), {}});
        ship->Model().DeserializeLayout(Bytes{1, 0, 1});
        return ship;
    }
    throw std::logic_error("No build has a satellite");
}

// Whatever could be read from damaged bytes must be fit to be saved and to be sent into a battle.
void Use(const std::shared_ptr<Constructor::CommonShip>& ship) {
    if (!ship) return;
    EXPECT_NO_THROW(ShipInfo::From(*ship));
    EXPECT_NO_THROW(ship->CreateBuilder().Build(Content().Settings<GameDatabase::ShipSettings>()));
}

template <class Record> Record WithUnknownComponent(Record record) {
    record.Components.push_back({.Id = 999999});
    return record;
}

TEST(ShipRecords, ShipsComeBackAsTheyWere) {
    const auto info = ShipInfo::From(*EquippedShip());
    EXPECT_THAT(info.Modifications, SizeIs(2));
    EXPECT_FALSE(info.LayoutModifications.empty());
    EXPECT_FALSE(info.Satellite1.Components.empty());
    const auto ship = info.ToShip(Content());
    EXPECT_EQ(ShipInfo::From(*ship), info);
    EXPECT_FALSE(ship->DataChanged());

    for (const auto* build : Content().All<GameDatabase::ShipBuild>()) {
        const auto builtIn = ShipInfo::From(Constructor::CommonShip(*build, Content()));
        EXPECT_EQ(ShipInfo::From(*builtIn.ToShip(Content())), builtIn) << build->Id.ToString();
    }
}

TEST(ShipRecords, OnlyATravellingShipHasItsPlacesRestored) {
    for (const auto* component : Content().All<GameDatabase::Component>()) {
        // X is -1 on a cell that was added before the hull; Y is what a signed byte made of 200.
        const Model::ShipComponentInfo info{.Id = component->Id.Value, .X = -1, .Y = -56};
        auto ship = ShipInfo::From(*EquippedShip());
        ship.Components = ship.Satellite1.Components = {info};
        EXPECT_EQ(ShipInfo::From(*ship.ToShip(Content())), ship) << component->Id.ToString();
        const auto arrived = ShipInfo::From(*FromShipData(Content(), ship));
        ship.Components[0].Y = ship.Satellite1.Components[0].Y = 200;
        EXPECT_EQ(arrived, ship) << component->Id.ToString();
    }
}

TEST(ShipRecords, OnlyTheStoreKeepsUpgradeLevels) {
    const auto& components = Content().All<GameDatabase::Component>();
    const auto* component =
        *std::ranges::find_if(components, [](const auto* one) { return !one->PossibleModifications.empty(); });
    const Constructor::ComponentInfo info(component, component->PossibleModifications[0],
                                          GameDatabase::ModificationQuality::P2, 7);
    EXPECT_EQ(Model::InventoryComponentInfo::From(info).ToComponentInfo(Content()), info);
    const auto installed = Model::ShipComponentInfo::From({.Info = info}).ToIntegratedComponent(Content())->Info;
    EXPECT_EQ(installed, Constructor::ComponentInfo(component, &info.ModificationType(), info.ModificationQuality()));
}

TEST(ShipRecords, WhatTheContentDoesNotKnowIsLeftOut) {
    auto info = ShipInfo::From(*EquippedShip());
    auto damaged = WithUnknownComponent(info);
    damaged.Satellite2.Id = 999999;
    damaged.Modifications.push_back(std::int64_t(7) << 32); // can't be made any more: an empty slot
    const ExpectedErrors errors{"Unknown component - 999999", "Unknown ship modification - 7"};
    const auto ship = damaged.ToShip(Content());
    EXPECT_EQ(ship->Components.Count(), static_cast<int>(info.Components.size()));
    EXPECT_FALSE(ship->SecondSatellite());
    EXPECT_EQ(ship->Model().Modifications.Count(), 3);

    info.Id = 999999;
    EXPECT_FALSE(info.ToShip(Content()));
    EXPECT_FALSE(Model::InventoryComponentInfo{.Id = 999999}.ToComponentInfo(Content()));
}

TEST(ShipRecords, TheSameFleetIsNoChange) {
    TestSession session;
    const auto ship = EquippedShip();
    const auto presets = std::vector{std::make_shared<Constructor::ShipPreset>(ship->Model().OriginalShip())};
    presets[0]->Components.Add(ship->Components[0]);
    const auto update = [&] {
        session.Session.Serialize();
        const auto before = session.Session.Identity().DataVersion;
        session->Fleet.UpdateShips({ship, ship});
        session->ShipPresets.UpdatePresets(presets);
        return session.Session.Identity().DataVersion > before;
    };
    EXPECT_TRUE(update());
    EXPECT_FALSE(update());
    ship->SetName("Wasp");
    EXPECT_TRUE(update());
    presets[0]->Name = "Fast";
    EXPECT_TRUE(update());
    EXPECT_EQ(Model::ShipPresetInfo::From(*session->ShipPresets.Presets()[0].ToShipPreset(Content())),
              session->ShipPresets.Presets()[0]);
}

TEST(ShipRecords, AShipTravelsByItself) {
    TestSession session;
    Play(session);
    ByteWriter played;
    WriteShipData(played, session->Fleet.Ships()[0]);
    const Bytes component = {5, 0, 0, 0, 2, 30, 4, 0xFF, 0xFF, 200, 0, 6, 0xFE, 3, 1};
    ByteWriter expected;
    expected.Write(Bytes{1, 12, 0, 0, 0, 4, 0, 0, 0, 'G', 'n', 'a', 't'});
    for (const int value : {0xFFFFFF, 900}) expected.WriteLong(value);
    for (const auto& part : {Bytes{2, 2, 0, 0, 0}, component, component}) expected.Write(part);
    expected.Write(Bytes{1, 3, 0, 0, 0, 1, 2, 255, 2, 0, 0, 0}); // added cells and modifications
    expected.WriteLong(-1);
    expected.WriteLong(std::int64_t(3) << 32);
    expected.Write(Bytes{1, 4, 0, 0, 0, 2, 1, 0, 0, 0}); // a satellite, and none
    expected.Write(component);
    expected.Write(Bytes{1, 0, 0, 0, 0, 2, 0, 0, 0, 0});
    EXPECT_EQ(played.Written(), expected.Written());

    const auto info = ShipInfo::From(*EquippedShip());
    ByteWriter writer;
    WriteShipData(writer, info);
    ByteReader reader(writer.Written());
    EXPECT_EQ(ReadShipData(reader), info);
    EXPECT_EQ(reader.Remaining(), 0u);
    RecordingLog quiet;
    ReadDamaged(writer.Written(), [](const Bytes& damaged) {
        ByteReader from(damaged);
        const auto ship = ReadShipData(from);
        EXPECT_NO_THROW(Use(FromShipData(Content(), ship)));
    });
}

TEST(ShipRecords, EarlierPartsOfAShip) {
    const auto component = EquippedShip()->Components[0]->Info.Data().Id.Value;
    ByteWriter writer;
    writer.WriteByte(1);
    writer.WriteInt(EquippedShip()->Id().Value);
    writer.Write(Bytes(4 + 16));
    const auto componentsVersion = writer.Position();
    writer.Write(Bytes{1, 1, 0, 0, 0});
    writer.WriteInt(component);
    writer.Write(Bytes{0, 0, 0, 200, 0xFF, 0xFF, 1, 0, 2}); // at x 200, y -1; locked is 1 and nothing else
    writer.Write(Bytes{1, 0, 0, 0, 0, 0xFF, 0xFF, 0xFF, 0xFF});
    for (int i = 0; i < 2; ++i) writer.Write(Bytes{1, 0, 0, 0, 0, 2, 0, 0, 0, 0});
    auto bytes = writer.Take();

    ByteReader reader(bytes);
    const auto ship = FromShipData(Content(), ReadShipData(reader));
    ASSERT_EQ(ship->Components.Count(), 1);
    const auto installed = ship->Components[0];
    EXPECT_EQ(installed->X, 200);
    EXPECT_EQ(installed->KeyBinding, 1);
    EXPECT_FALSE(installed->Locked);

    bytes[componentsVersion] = 3;
    ByteReader unknown(bytes);
    EXPECT_THAT([&] { ReadShipData(unknown); },
                testing::ThrowsMessage<std::invalid_argument>("ShipComponentsData: Unknown version - 3"));
}

TEST(ShipRecords, TheOldestShipsStillFly) {
    using Legacy::OldShip;
    using Legacy::OldShipVersion;
    const auto ship = EquippedShip();
    OldShip old{.Id = std::to_string(ship->Id().Value), .Name = "Gnat", .Experience = 900};
    for (const auto& component : ship->Components) old.Components.push_back(*component);
    old.FirstSatellite = {std::to_string(ship->FirstSatellite()->Information().Id.Value), old.Components};

    for (const auto version :
         {OldShipVersion::PackedComponents, OldShipVersion::ShortComponents, OldShipVersion::FullComponents}) {
        ByteWriter writer;
        old.Write(writer, version);
        ByteReader reader(writer.Written());
        const auto restored = OldShip::Read(reader, Content(), version).ToShip(Content());
        auto expected = ShipInfo::From(*ship).Components;
        if (version == OldShipVersion::PackedComponents) expected[0].Behaviour = 0;
        const auto info = ShipInfo::From(*restored);
        EXPECT_EQ(info.Components, expected);
        EXPECT_EQ(info.Satellite1.Components, expected);
        EXPECT_EQ(info.ColorScheme, Constructor::ShipColorScheme().Value());
        EXPECT_FALSE(restored->SecondSatellite());
        EXPECT_FALSE(restored->DataChanged());
        RecordingLog quiet;
        ReadDamaged(writer.Written(), [&](const Bytes& damaged) {
            ByteReader from(damaged);
            const auto read = OldShip::Read(from, Content(), version);
            EXPECT_NO_THROW(Use(read.ToShip(Content())));
        });
    }
    old.Id = GameDatabase::LegacyShipNames.GetName(12);
    EXPECT_EQ(old.ToShip(Content())->Id().Value, 12);
    old.Id = "no such ship";
    EXPECT_FALSE(old.ToShip(Content()));
}

TEST(ShipRecords, TheOldestShipsKeepTheOrderOfTheirFields) {
    ByteWriter writer;
    writer.WriteString("12");
    writer.WriteString("Gnat");
    writer.WriteLong(900);
    writer.WriteInt(0); // components
    writer.WriteList(std::vector{7, 8}, &ByteWriter::WriteLong);
    for (const auto* satellite : {"3", "4"}) {
        writer.WriteString(satellite);
        writer.WriteInt(0);
    }
    ByteReader reader(writer.Written());
    const auto old = Legacy::OldShip::Read(reader, Content(), Legacy::OldShipVersion::FullComponents);
    EXPECT_EQ(old.Id + old.Name + old.FirstSatellite.Id + old.SecondSatellite.Id, "12Gnat34");
    EXPECT_EQ(old.Experience, 900);
    EXPECT_THAT(old.Modifications, testing::ElementsAre(7, 8));
    EXPECT_EQ(reader.Remaining(), 0u);
}

TEST(ShipRecords, AnEditedShipStaysWithinWhatTheGameCanHandle) {
    auto info = ShipInfo::From(*EquippedShip());
    info.Modifications.assign(5000, std::int64_t(Constructor::ModificationType::Infected) << 32);
    info.Experience = std::numeric_limits<std::int64_t>::max();
    const ExpectedErrors errors{"A ship has 5000 modifications"};
    const auto ship = info.ToShip(Content());
    EXPECT_EQ(ship->Model().Modifications.Count(), 16);

    const auto stats = ship->CreateBuilder().Build(Content().Settings<GameDatabase::ShipSettings>()).Stats;
    EXPECT_TRUE(std::isfinite(stats.ArmorPoints()));
    EXPECT_TRUE(std::isfinite(stats.KineticResistance()));
}

} // namespace
