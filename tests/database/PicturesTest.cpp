/*
 * Loads the database from the project's assets and checks that the PNG files its records name
 * exist on disk. Two small functions take the pictures from the records: one for pictures that may
 * be left out, one for those a record must have. Both write into one set of missing files, so a
 * single failure at the end names them together instead of stopping at the first.
 */
#include "database/Database.h"
#include "database/records/All.h"
#include "support/ProjectFolder.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <set>

using namespace GameDatabase;

namespace {

// Where the pictures of each category lie below the assets.
std::string FolderOf(SpriteId::Type category) {
    switch (category) {
    case SpriteId::Type::Ship: return "Sprites/Ship/";
    case SpriteId::Type::ShipIcon: return "Sprites/ShipIcon/";
    case SpriteId::Type::Component: return "Sprites/Component/";
    case SpriteId::Type::Satellite: return "Sprites/Satellite/";
    case SpriteId::Type::ActionButton: return "Sprites/ActionButton/";
    case SpriteId::Type::GuiIcon: return "Sprites/GuiIcon/";
    case SpriteId::Type::AvatarIcon: return "Textures/Avatars/";
    case SpriteId::Type::ArtifactIcon: return "Textures/Artifacts/";
    case SpriteId::Type::Ammunition: return "Textures/Bullets/";
    case SpriteId::Type::Effect: return "Textures/Effects/";
    // A category without a folder leaves the path directly below the assets, so its picture is
    // reported unless a file of that name lies there.
    default: return "";
    }
}

TEST(Content, EveryPictureThatARecordNamesExists) {
    Database database(std::make_unique<BuiltInSource>(ProjectFolder() + "/assets/Database"), "");
    std::string error;
    ASSERT_TRUE(database.TryLoad("", error)) << error;

    // A set, so a picture that several records share is listed once.
    std::set<std::string> missing;
    // A picture of the category Ship with the id "x" is looked up as assets/Sprites/Ship/x.png. An
    // unset picture is passed over.
    const auto mayHave = [&](const SpriteId& picture) {
        const std::string file = FolderOf(picture.Category) + picture.Id + ".png";
        if (picture && !std::filesystem::exists(ProjectFolder() + "/assets/" + file)) missing.insert(file);
    };
    // An unset picture is reported under the id of its record, since it has no file name to show.
    const auto needs = [&](const SpriteId& picture, const auto& record) {
        if (!picture) missing.insert("a picture for " + record.Id.ToString());
        mayHave(picture);
    };

    for (const auto* ship : database.All<Ship>()) {
        needs(ship->ModelImage, *ship);
        mayHave(ship->IconImage);
        for (const Barrel& barrel : ship->Barrels) mayHave(barrel.Image);
    }
    for (const auto* satellite : database.All<Satellite>()) {
        needs(satellite->ModelImage, *satellite);
        for (const Barrel& barrel : satellite->Barrels) mayHave(barrel.Image);
    }
    for (const auto* component : database.All<Component>()) needs(component->Icon, *component);
    for (const auto* weapon : database.All<Weapon>()) mayHave(weapon->Stats.ControlButtonIcon);
    for (const auto* device : database.All<Device>()) mayHave(device->Stats.ControlButtonIcon);
    for (const auto* bay : database.All<DroneBay>()) mayHave(bay->Stats.ControlButtonIcon);
    for (const auto* item : database.All<QuestItem>()) needs(item->Icon, *item);
    for (const auto* character : database.All<Character>()) needs(character->AvatarIcon, *character);
    for (const auto* bullet : database.All<BulletPrefab>()) mayHave(bullet->Image);
    for (const auto* effect : database.All<VisualEffect>())
        for (const VisualEffectElement& element : effect->Elements) mayHave(element.Image);
    for (const auto* thing : database.All<GameObjectPrefab>())
        thing->Form.Visit([&]<class Form>(const Form& form) {
            // The fields of a form decide at compile time what is checked, so a new form with an
            // Image is covered without a change here.
            if constexpr (requires { form.Image; }) mayHave(form.Image);
            // A form with a JointImage must have a BodyImage as well, or this does not compile.
            if constexpr (requires { form.JointImage; }) mayHave(form.BodyImage), mayHave(form.JointImage);
        });
    mayHave(database.Settings<UiSettings>().MainMenuBackgroundImage);
    mayHave(database.Settings<WeaponSlots>().DefaultSlotIcon);
    for (const WeaponSlot& slot : database.Settings<WeaponSlots>().Slots) mayHave(slot.Icon);

    std::string list;
    for (const std::string& file : missing) list += "\n  " + file;
    EXPECT_TRUE(missing.empty()) << "Missing:" << list;
}

} // namespace
