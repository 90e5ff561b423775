/*
 * Checks the geometry and bookkeeping behind the views without drawing anything: the points of
 * arcs, bolts and ropes, the count of trails, the shapes made from odd records, and the sharing of
 * materials. The geometry is called directly, while trails, templates and artwork are taken from
 * the context of a battlefield. Ropes and trails remember earlier updates, so the order of calls
 * in their tests is part of what is tested.
 */
#include "combat/Battlefield.h"
#include "combat/views/Artwork.h"
#include "combat/views/drawing/Bolt.h"
#include "combat/views/drawing/Trails.h"
#include "combat/views/kinds/ArcView.h"
#include "combat/views/kinds/CircleView.h"
#include "combat/views/kinds/RopeView.h"
#include "combat/views/Templates.h"
#include "support/ExpectedErrors.h"
#include "support/TextDatabase.h"

#include <gtest/gtest.h>

using namespace Combat;

namespace {

TEST(Views, ArcsRingsAndBoltsHaveTheirPoints) {
    EXPECT_EQ(TraceArc(0).size(), 19u);
    const auto arc = TraceArc(0.5f);
    ASSERT_EQ(arc.size(), 11u);
    // The arc belongs to a circle around {-1, 0}. Adding {1, 0} moves that center to the origin,
    // from where the last point is seen at 45 degrees.
    EXPECT_NEAR(Angle(arc.back() + Vector2{1, 0}), 45, 0.01f);

    EXPECT_EQ(CircleView::Segments(1, 0.1f, 1), 62);
    EXPECT_EQ(CircleView::Segments(1, 0.1f, 2), 32);
    EXPECT_EQ(CircleView::Segments(1, 0, 1), 0);
    EXPECT_EQ(CircleView::Segments(0, 0, 0), 0);
    // The finer the ring, the more segments it asks for, so a tiny value needs the cap of 1024.
    EXPECT_LE(CircleView::Segments(5, 1e-9f, 1), 1024);

    Common::PcgRandom random(1);
    const auto bolt = TraceBolt(10, {}, random);
    ASSERT_EQ(bolt.size(), 12u);
    EXPECT_NE(bolt[5].Y, 0);
    // The points between may stray from the axis, but the bolt has to end exactly at its length.
    EXPECT_EQ(bolt.back(), (Vector2{10, 0}));
    // The number of points must not follow the length without bounds, or a huge bolt would use up
    // the memory.
    EXPECT_LT(TraceBolt(1e9f, {}, random).size(), 300u);
}

TEST(Views, ARopeKeepsItsLongestStretch) {
    const auto launcher = std::make_shared<Body>(BodyOptions{});
    Body harpoon({.Position = {4, 0}});
    RopeView rope({}, {});
    // Sums up the stretches between neighboring points after one update of 0.02 s. The rope keeps
    // its state between calls, so each result also depends on the positions before.
    const auto lengthAt = [&](Vector2 position) {
        harpoon.Move(position);
        rope.Update(harpoon, 0.02f);
        float length = 0;
        for (std::size_t i = 1; i < RopeView::Segments; ++i) length += Distance(rope.Points()[i - 1], rope.Points()[i]);
        return length;
    };
    rope.SetRope(launcher.get(), 10);
    EXPECT_NEAR(lengthAt({4, 0}), 4, 0.01f);
    EXPECT_NEAR(lengthAt({2, 0}), 2, 0.01f);
    // This call and the next aren't checked, but they pull the rope out to 6. That is why it is
    // still about 6 long with its ends only 2 apart, whereas it simply shrank from 4 to 2 above.
    lengthAt({4.9f, 0});
    lengthAt({6, 0});
    EXPECT_NEAR(lengthAt({2, 0.5f}), 6, 0.4f);
}

TEST(Trails, ATrailFadesAfterItsEmitterHasGone) {
    Battlefield field;
    auto& trails = field.Context.Get<Trails>();
    // The optional lets the emitter end before the trails do.
    std::optional<TrailEmitter> emitter(std::in_place, trails, TrailEmitter::Options{.Duration = 0.5f});
    // With 0 as the fourth argument nothing is emitted, so no trail is begun.
    emitter->Update({}, 1, {}, 0, 0.02f);
    EXPECT_EQ(trails.Count(), 0u);
    for (float x = 0; x < 100; x += 0.5f) {
        emitter->Update({x, 0}, 1, {}, 1, 0.02f);
        field.Run(0.02f);
    }
    emitter.reset();
    // 0.4 s is within the duration of 0.5, so the trail remains without its emitter. Another 0.2 s
    // makes 0.6, and it has to be gone.
    field.Run(0.4f);
    EXPECT_EQ(trails.Count(), 1u);
    field.Run(0.2f);
    EXPECT_EQ(trails.Count(), 0u);

    field.Program.Get<Services::GameSettings>().QualityMode = -1;
    // The changed quality takes effect when the trails are initialized again. The same update that
    // would otherwise start a trail then leaves none.
    trails.Initialize();
    TrailEmitter(trails, {}).Update({}, 1, {}, 1, 0.02f);
    EXPECT_EQ(trails.Count(), 0u);
}

TEST(Templates, RecordsWithOddValuesGiveSoundShapesOrNothing) {
    const TextDatabase database({
        R"({"ItemType": 29, "Id": 1, "Type": 2, "ImageScale": 2})",
        R"({"ItemType": 29, "Id": 2, "Type": 2, "ImageScale": 0})",
        R"({"ItemType": 29, "Id": 3, "Type": 3, "Thickness": 0, "AspectRatio": 0})",
        R"({"ItemType": 29, "Id": 4})",
        R"({"ItemType": 27, "Id": 1, "Shape": 7, "Margins": 1})",
    });
    Battlefield field;
    auto& templates = field.Context.Get<Templates>();
    const auto object = [&](int id) { return templates.Find(database.Find<GameDatabase::GameObjectPrefab>(id)); };
    // The radius is 0.5 / 2 for an image scale of 2. A scale of 0 gives the plain 0.5 instead of a
    // division by zero.
    EXPECT_EQ(object(1)->Shape.Figure.Radius(), 0.25f);
    EXPECT_EQ(object(2)->Shape.Figure.Radius(), 0.5f);
    EXPECT_TRUE(object(3)->CreateView());
    EXPECT_TRUE(templates.FindBullet(database.Find<GameDatabase::BulletPrefab>(1))->Shape.Figure.IsEmpty());

    const ExpectedErrors errors{"prefab not found"};
    EXPECT_FALSE(object(4));
    // Asked twice on purpose: the failure has to be remembered, so that the error is logged once
    // and not on each request.
    EXPECT_FALSE(object(4));
    EXPECT_EQ(errors.Count("prefab not found"), 1);

    const GameDatabase::PrefabId unknown{"Unknown", GameDatabase::PrefabId::Type::Bullet};
    // For an unknown prefab the flag alone decides which kind of collider the substitute has.
    EXPECT_EQ(templates.GetBulletObsolete(unknown, true).Collider, ObjectTemplate::ColliderKind::Ray);
    EXPECT_EQ(templates.GetBulletObsolete(unknown, false).Collider, ObjectTemplate::ColliderKind::Shape);
}

TEST(Artwork, PaintsThatRoundAlikeShareAMaterial) {
    Battlefield field;
    auto& artwork = field.Context.Get<Artwork>();
    // Addresses are compared, as sharing is the point. Both values round to 0, which gives the
    // plain hull material.
    EXPECT_EQ(&artwork.Paint(0.001f, 0.001f), &Materials::Hull());
    // 0.4 and 0.401 round to the same step, and 2 counts as 1.
    EXPECT_EQ(&artwork.Paint(0.4f, 1), &artwork.Paint(0.401f, 2));
    // The same numbers in exchanged places must not be mistaken for each other.
    EXPECT_NE(&artwork.Paint(0.3f, 0), &artwork.Paint(0, 0.3f));
}

} // namespace
