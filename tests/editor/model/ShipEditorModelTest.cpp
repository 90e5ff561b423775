#include "editor/context/DatabaseEditorContext.h"
#include "editor/model/CommandList.h"
#include "editor/Workshop.h"
#include "support/ExpectedErrors.h"

#include <optional>

using namespace ShipEditor;
using enum ShipElementType;
using enum SatelliteLocation;

namespace {

class ShipEditorModelTest : public Workshop {
protected:
    ShipEditorModel& Edit(Constructor::SharedComponents components = {}) {
        Stock.Edited = MakeShip(std::move(components));
        return Editor.emplace(Stock);
    }

    TestStock Stock;
    std::optional<ShipEditorModel> Editor;
};

TEST_F(ShipEditorModelTest, ComponentsComeFromTheStockAndReachTheShipRowByRowWithTheirBarrels) {
    Stock.Parts = {{Plate, 1}, {AnyGun, 1}};
    auto& editor = Edit();
    EXPECT_FALSE(editor.TryInstallComponent(SatelliteL, {0, 0}, Info(Plate), {}));
    EXPECT_FALSE(editor.TryInstallComponent(Ship, {1, 0}, Info(Plate), {}));
    EXPECT_TRUE(editor.TryInstallComponent(Ship, {0, 3}, Info(Plate), {}));
    EXPECT_FALSE(editor.TryInstallComponent(Ship, {1, 3}, Info(Plate), {}));
    EXPECT_TRUE(editor.TryInstallComponent(Ship, {3, 0}, Info(AnyGun), {.KeyBinding = 2}));
    editor.SetShipName("$&Gnat"); // These signs would make it the key of a text.
    EXPECT_EQ(Listed(Stock.Edited->Components), "");

    Editor.reset();
    EXPECT_EQ(Listed(Stock.Edited->Components), "4@3,0 1@0,3");
    EXPECT_EQ(Stock.Edited->Components[0]->BarrelId, 1);
    EXPECT_EQ(Stock.Edited->Components[0]->KeyBinding, 2);
    EXPECT_EQ(Stock.Edited->Name(), "Gnat");
}

TEST_F(ShipEditorModelTest, AShipThatMayBeSavedAtAnyTimeFollowsEveryChange) {
    Stock.IsSavedAtAnyTime = true;
    Stock.Hulls[Pod] = 1;
    auto& editor = Edit({At(Plate, 0, 2), At(Plate, 1, 2)});
    const auto& ship = *Stock.Edited;

    editor.RemoveComponent(editor.InstalledComponents()[0]);
    EXPECT_EQ(Listed(ship.Components), "1@1,2");
    editor.TryInstallSatellite(Right, Satellite(Pod));
    ASSERT_TRUE(ship.SecondSatellite());
    editor.TryInstallComponent(SatelliteR, {1, 1}, Info(Plate), {});
    EXPECT_EQ(Listed(ship.SecondSatellite()->Components), "1@1,1");
    editor.RemoveSatellite(Right);
    EXPECT_FALSE(ship.SecondSatellite());
    editor.RemoveAllComponents();
    EXPECT_EQ(Listed(ship.Components), "");
    EXPECT_EQ(Stock.Parts[Plate], 2);
}

TEST_F(ShipEditorModelTest, WhatDoesNotFitIsLeftOutButStaysOnAShipThatIsNotEdited) {
    const ExpectedErrors errors{"Invalid component Plate at [1,0]", "Invalid component Unique at [1,2]"};
    EXPECT_EQ(Edit({At(Plate, 1, 0), At(Unique, 0, 2), At(Unique, 1, 2)}).InstalledComponents().size(), 1u);
    Editor.reset();
    EXPECT_EQ(Stock.Edited->Components.Count(), 3);
}

TEST_F(ShipEditorModelTest, LockedComponentsStayUntilTheyArePaidFor) {
    auto& editor = Edit({At(Plate, 0, 2, true), At(Plate, 1, 2), At(Prototype, 2, 2, true)});
    const auto installed = editor.InstalledComponents();
    EXPECT_THROW(editor.RemoveComponent(installed[0]), std::logic_error);
    EXPECT_THROW(editor.UnlockComponent(installed[0]), std::logic_error);

    Stock.Unlocks = 2;
    EXPECT_THROW(editor.UnlockComponent(installed[2]), std::logic_error);
    editor.UnlockComponent(installed[0]);
    editor.RemoveAllComponents();
    EXPECT_EQ(editor.InstalledComponents(), std::vector{installed[2]});
    EXPECT_EQ(Stock.Parts, (std::map<int, int>{{Plate, 2}}));
    EXPECT_EQ(Stock.Unlocks, 1);
}

TEST_F(ShipEditorModelTest, ARefusedSatelliteStillRemovesTheOldOneWhoseLockedComponentsFreeTheirLimit) {
    Stock.Hulls[Barge] = 1;
    auto& editor = Edit();
    editor.InstallSatellite(Left, MakeSatellite(Pod, {At(Plate, 0, 0), At(Unique, 1, 0, true)}));
    EXPECT_FALSE(editor.CompatibilityChecker().IsCompatible(Data(Unique)));

    EXPECT_FALSE(editor.TryInstallSatellite(Left, Satellite(Barge)));
    EXPECT_FALSE(editor.HasSatellite(Left));
    EXPECT_EQ(Stock.Hulls, (std::map<int, int>{{Pod, 1}, {Barge, 1}}));
    EXPECT_EQ(Stock.Parts, (std::map<int, int>{{Plate, 1}}));
    EXPECT_TRUE(editor.CompatibilityChecker().IsCompatible(Data(Unique)));
}

TEST_F(ShipEditorModelTest, APresetLoadsAsFarAsTheStockReaches) {
    auto& editor = Edit({At(Plate, 0, 2, true), At(Plate, 1, 2), At(Unique, 2, 2)});
    editor.InstallSatellite(Right, MakeSatellite(Pod, {At(Plate, 1, 1)}));
    Constructor::ShipPreset preset(Stock.Edited->Model().OriginalShip());
    editor.SaveShipToPreset(preset);

    EXPECT_FALSE(editor.LoadShipFromPreset(Constructor::ShipPreset(*Database.Find<GameDatabase::Ship>(2))));
    EXPECT_EQ(editor.InstalledComponents().size(), 4u);
    Stock.Unlocks = 1;
    editor.UnlockComponent(editor.InstalledComponents()[0]);
    EXPECT_TRUE(editor.LoadShipFromPreset(preset));
    EXPECT_EQ(editor.InstalledComponents().size(), 4u);
    for (const auto& component : editor.InstalledComponents())
        EXPECT_FALSE(component->Settings.Locked) << "It was paid for";

    editor.RemoveAllComponents();
    Stock.Parts[Unique] = 0;
    EXPECT_FALSE(editor.LoadShipFromPreset(preset));
    editor.SaveShip();
    EXPECT_EQ(Listed(Stock.Edited->Components), "1@0,2 1@1,2");
    EXPECT_EQ(Listed(Stock.Edited->SecondSatellite()->Components), "1@1,1");
    EXPECT_EQ(Stock.Parts[Plate], 0);
}

TEST_F(ShipEditorModelTest, UndoTakesStepsBackAndDropsThoseThatNoLongerWork) {
    Stock.Parts[Unique] = 1;
    auto& editor = Edit({At(Plate, 0, 2)});
    editor.InstallSatellite(Left, MakeSatellite(Pod, {}));
    editor.SetComponentKeyBinding(editor.InstalledComponents()[0], 3);
    CommandList commands;

    EXPECT_FALSE(commands.TryExecute(InstallComponentCommand(editor, Ship, {0, 2}, Info(Unique), {})));
    EXPECT_TRUE(commands.IsEmpty());
    commands.TryExecute(RemoveComponentCommand(editor, editor.InstalledComponents()[0]));
    commands.TryExecute(InstallComponentCommand(editor, Ship, {1, 2}, Info(Plate), {}));
    commands.TryExecute(InstallComponentCommand(editor, SatelliteL, {0, 0}, Info(Unique), {}));
    commands.Clear(SatelliteL);
    commands.Undo();
    commands.Undo();
    EXPECT_TRUE(commands.IsEmpty());
    ASSERT_EQ(editor.InstalledComponents().size(), 2u);
    const auto plate = editor.Layout(Ship)->ComponentAt({0, 2});
    EXPECT_EQ(plate->Settings.KeyBinding, 3);

    commands.TryExecute(RemoveComponentCommand(editor, plate));
    Stock.Parts[Plate] = 0;
    commands.Undo();
    EXPECT_TRUE(commands.IsEmpty());
    EXPECT_EQ(editor.InstalledComponents().size(), 1u);
}

TEST_F(ShipEditorModelTest, AModderHasEverythingAndEditsEachBuildThroughOneShip) {
    const auto& build = *Database.Find<GameDatabase::ShipBuild>(1);
    DatabaseEditorContext context(Database, Constructor::CommonShip::CreateForEditor(build, Database));
    const auto& stock = context.Inventory();
    EXPECT_EQ(stock.Components().size(), 9u);
    EXPECT_TRUE(context.CanBeUnlocked(Data(Prototype)));
    EXPECT_FALSE(context.CanBeUnlocked(Data(Unique)));
    EXPECT_EQ(context.Ship()->FirstSatellite(), stock.SatelliteBuilds().at(0));

    ShipEditorModel editor(context);
    editor.TryInstallComponent(Ship, {0, 2}, Info(Plate), {});
    editor.SelectShip(stock.Ships().at(1));
    EXPECT_EQ(build.Components.size(), 1u);
    editor.SelectShip(stock.Ships().at(0));
    EXPECT_EQ(editor.InstalledComponents().size(), 1u);

    // The satellite of one side may hang on the other, too. It is still one.
    EXPECT_TRUE(editor.TryInstallComponent(SatelliteL, {0, 0}, Info(Plate), {}));
    editor.InstallSatellite(Right, stock.SatelliteBuilds().at(0));
    EXPECT_TRUE(editor.TryInstallComponent(SatelliteR, {1, 1}, Info(Plate), {}));
    EXPECT_FALSE(editor.TryInstallComponent(SatelliteR, {1, 0}, Info(Unique), {})) << "It would be there twice";
    editor.SetComponentKeyBinding(editor.Layout(SatelliteL)->ComponentAt({1, 1}), 3);
    EXPECT_EQ(editor.Layout(SatelliteR)->ComponentAt({1, 1})->Settings.KeyBinding, 3);
    editor.RemoveSatellite(Left);
    editor.SaveShip();
    EXPECT_FALSE(build.LeftSatelliteBuild);
    ASSERT_TRUE(build.RightSatelliteBuild);
    EXPECT_EQ(build.RightSatelliteBuild->Components.size(), 2u);
}

// The ship may carry one Unique, and two with the tag.
TEST_F(ShipEditorModelTest, OfTwoEqualSatellitesEitherCanGoAndNoPartIsLost) {
    const ExpectedErrors errors{"Invalid component Unique at [0,1]"}; // on the second one
    for (const auto first : BothLocations)
        for (const auto leaving : BothLocations) {
            DatabaseEditorContext context(Database, MakeShip());
            const auto pod = context.Inventory().SatelliteBuilds().at(0);
            pod->Components.Assign({At(Unique, 0, 1)});
            ShipEditorModel editor(context);
            editor.InstallSatellite(first, pod);
            editor.InstallSatellite(first == Left ? Right : Left, pod);
            EXPECT_TRUE(editor.TryInstallComponent(SatelliteL, {0, 0}, Info(TaggedOne), {}));
            EXPECT_FALSE(editor.CompatibilityChecker().IsCompatible(Data(TaggedTwo)));

            Constructor::ShipPreset preset(editor.Ship().Model().OriginalShip());
            editor.SaveShipToPreset(preset);
            EXPECT_TRUE(editor.LoadShipFromPreset(preset));
            EXPECT_EQ(Listed(pod->Components), "6@0,0 5@0,1");

            editor.RemoveSatellite(leaving);
            EXPECT_TRUE(editor.CompatibilityChecker().IsCompatible(Data(TaggedTwo)));
            EXPECT_EQ(editor.InstalledComponents().size(), 2u);
            editor.SaveShip();
            EXPECT_EQ(Listed(pod->Components), "6@0,0 5@0,1");
        }
}

} // namespace
