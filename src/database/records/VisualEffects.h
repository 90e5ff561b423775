/*
 * Describes how effects and battle objects look, as records filled from JSON member by member. A
 * VisualEffect is a list of layers that each carry their own timing, size and colour. A
 * GameObjectPrefab instead takes one of several forms, picked by the number under "Type".
 */
#pragma once

#include "database/records/Forward.h"
#include "database/schema/Field.h"

namespace GameDatabase {

// One layer of an effect. Times are seconds.
struct VisualEffectElement {
    VisualEffectType Type = Field("Type");
    // The qualified name is needed because the member Image hides the function of the same name
    // inside the struct.
    SpriteId Image = GameDatabase::Image("Image", SpriteId::Type::Effect);
    GameDatabase::ColorMode ColorMode = Field("ColorMode");
    Common::Color Color = Field("Color");
    int Quantity = Field("Quantity", 1, 1, 100);
    // The lower bound keeps the size above zero: a 0 in the data becomes 0.001.
    float Size = Field("Size", 1, 0.001, 100);
    float GrowthRate = Field("GrowthRate", 0, -1, 100);
    float TurnRate = Field("TurnRate", 0, -1000, 1000);
    float StartTime = Field("StartTime", 0, 0, 1000);
    float Lifetime = Field("Lifetime", 1, 0, 1000);
    float ParticleSize = Field("ParticleSize", 1, 0.001, 100);
    Vector2 Offset = Field("Offset");
    float Rotation = Field("Rotation", 0, 0, 360);
    bool Loop = Field("Loop");
    bool Inverse = Field("Inverse");
    bool UseRealTime = Field("UseRealTime");
};

struct VisualEffect : Item<VisualEffect, ItemType::VisualEffect> {
    List<VisualEffectElement> Elements = Field("Elements");
};

// It has no fields, but OneOf always holds a form, so this type needs one too.
struct GameObjectPrefab_Undefined : Form<ObjectPrefabType::Undefined> {};
// The forms reuse general keys under names of their own: "Offset1" is JointOffset here, and
// "ImageScale" is JointImageScale.
struct GameObjectPrefab_WormTailSegment : Form<ObjectPrefabType::WormTailSegment> {
    SpriteId BodyImage = Image("Image1", SpriteId::Type::Satellite);
    SpriteId JointImage = Image("Image2", SpriteId::Type::Satellite);
    float JointImageScale = Field("ImageScale", 1, 0, 10);
    float JointImageOffset = Field("ImageOffset", 0, -1, 1);
    float BoneLength = Field("Length", 0, 0, 1);
    float JointOffset = Field("Offset1", 0, 0, 1);
    float HeadOffset = Field("Offset2", 0, -1, 1);
    float MaxRotation = Field("Angle1", 0, 0, 180);
    float MaxHeadRotation = Field("Angle2", 0, 0, 180);
};
struct GameObjectPrefab_CircularSpriteObject : Form<ObjectPrefabType::CircularSpriteObject> {
    SpriteId Image = GameDatabase::Image("Image1", SpriteId::Type::Effect);
    float ImageScale = Field("ImageScale", 1, 0, 10);
};
struct GameObjectPrefab_CircularOutlineObject : Form<ObjectPrefabType::CircularOutlineObject> {
    SpriteId Image = GameDatabase::Image("Image1", SpriteId::Type::Effect);
    float ImageScale = Field("ImageScale", 1, 0, 10);
    float Thickness = Field("Thickness", 0.1, 0, 1);
    float AspectRatio = Field("AspectRatio", 1, 0, 100);
};

// A visible thing of a battle that is neither ship nor bullet.
struct GameObjectPrefab : Item<GameObjectPrefab, ItemType::GameObjectPrefab> {
    ObjectPrefabType Type = Field("Type");
    // Visit and As go by the form that was chosen on reading, not by the Type member.
    OneOf<GameObjectPrefab_Undefined, GameObjectPrefab_WormTailSegment, GameObjectPrefab_CircularSpriteObject,
          GameObjectPrefab_CircularOutlineObject>
        Form = Choice("Type", "GameObjectPrefab");
};

} // namespace GameDatabase
