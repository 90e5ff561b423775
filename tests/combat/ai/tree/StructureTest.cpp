/*
 * Checks how a tree is built and walked: which children a composite evaluates, when a decorator
 * replaces its child, what the builder leaves out or refuses, and how orders reach the ship. Most
 * tests use probes, small sequences that write their name to the log before they give their
 * result, so the log tells what was evaluated and in which order. Reading the log also empties it,
 * which keeps ticks and cases apart. The builder's complaints go to the same log, so an unexpected
 * one spoils a comparison.
 */
#include "combat/ai/tree/TreeFixture.h"
#include "support/RecordingLog.h"

#include <set>

using namespace Combat;
using namespace TreeText;
using enum BehaviorTree::NodeState;
using Mode = GameDatabase::NodeExecutionMode;

namespace {

struct TreeStructureTest : TreeFixture {
    // SlowDown is the running node of the probes, and it runs only while the ship moves: at rest
    // it succeeds at once. Ticks don't change the speed, so it goes on running.
    TreeStructureTest() { SetVelocity(*Self, {5, 0}); }

    // A node that can't be folded: it logs its name, and succeeds (S), fails (F) or runs (R) by that name's first
    // letter.
    static Json Probe(const std::string& name) {
        const Kind result = name[0] == 'S' ? Kind::Success : name[0] == 'F' ? Kind::Failure : Kind::SlowDown;
        // The name is logged before the result is given, because a sequence would not get past a
        // failure to log it.
        return Group(Kind::Sequence, {Leaf(Kind::DebugLog, {{"Text", name}}), Leaf(result)});
    }
    static std::vector<Json> Probes(const std::string& results) {
        std::vector<Json> probes;
        for (const char result : results) probes.push_back(Probe({result}));
        return probes;
    }
    std::string Evaluated() {
        auto names = Log.Take();
        std::erase(names, '\n');
        return names;
    }
    // The results of so many ticks of a second. A small letter says that no probe was evaluated.
    std::string Trace(const Json& root, int ticks) {
        auto& pilot = Fly(*Self, root);
        std::string trace;
        for (int i = 0; i < ticks; ++i) {
            // The result is used as an index into "rsf", so the letters must stay in the order of
            // the NodeState values. Evaluated() empties the log every time, and a capital letter
            // therefore speaks of this tick only.
            const auto result = static_cast<int>(Tick(pilot, 1));
            trace += (Evaluated().empty() ? "rsf" : "RSF")[result];
        }
        return trace;
    }

    RecordingLog Log;
};

// Selector and Sequence stop at a running child, whereas Parallel evaluates all of them and a
// success outweighs a running one. ParallelSequence passes a running child but stops at a failure:
// "RFS" never gets to S. IfThenElse waits for a running condition without touching either branch.
TEST_F(TreeStructureTest, CompositesEvaluateTheirChildrenAsFarAsTheyMust) {
    const struct {
        Kind Composite;
        std::string Children;
        State Result;
        std::string Evaluated;
    } cases[] = {
        {Kind::Selector, "FRS", Running, "FR"},
        {Kind::Selector, "FF", Failure, "FF"},
        {Kind::Selector, "", Failure, ""},
        {Kind::Sequence, "SFS", Failure, "SF"},
        {Kind::Sequence, "SRS", Running, "SR"},
        {Kind::Sequence, "", Success, ""},
        {Kind::Parallel, "RF", Running, "RF"},
        {Kind::Parallel, "FSR", Success, "FSR"},
        {Kind::Parallel, "FF", Failure, "FF"},
        {Kind::ParallelSequence, "RFS", Failure, "RF"},
        {Kind::ParallelSequence, "RS", Running, "RS"},
        {Kind::ParallelSequence, "SS", Success, "SS"},
        {Kind::IfThenElse, "SRF", Running, "SR"},
        {Kind::IfThenElse, "FRS", Success, "FS"},
        {Kind::IfThenElse, "RSF", Running, "R"},
        {Kind::RandomSelector, "FF", Failure, "FF"},
    };
    for (const auto& test : cases) {
        SCOPED_TRACE(std::to_string(static_cast<int>(test.Composite)) + " " + test.Children);
        EXPECT_EQ(Once(Group(test.Composite, Probes(test.Children))), test.Result);
        EXPECT_EQ(Evaluated(), test.Evaluated);
    }
}

TEST_F(TreeStructureTest, DecoratorsReplaceTheirChildOnceItMeetsTheMode) {
    // The cooldown lasts two ticks here. In "SfSf" the child succeeds, the next tick returns the
    // set failure without asking it, and on the third the time is over and it is evaluated again.
    const auto cooldown = [](const Json& child, Mode mode) {
        return Wrap(Kind::Cooldown, child, {{"ExecutionMode", mode}, {"Cooldown", 2}, {"Result", false}});
    };
    // When the mode is met, the child's own result is still returned for that tick and the set one
    // from then on, as in "Fsss". Infinitely is different: the child is evaluated every tick and
    // its result is replaced each time, which gives "SSSS".
    const auto execute = [](const Json& child, Mode mode) {
        return Wrap(Kind::Execute, child, {{"ExecutionMode", mode}, {"Result", true}});
    };
    const std::pair<Json, std::string> cases[] = {
        {cooldown(Probe("S"), Mode::UntilSucceeds), "SfSf"},
        {cooldown(Probe("S"), Mode::UntilFails), "SSSS"},
        {cooldown(Probe("R"), Mode::UntilFinishes), "RRRR"},
        {cooldown(Probe("R"), Mode::OneTime), "RfRf"},
        {cooldown(Probe("S"), Mode::Infinitely), "SSSS"},
        {cooldown(Leaf(Kind::Success), Mode::UntilSucceeds), "sfsf"},
        {execute(Probe("F"), Mode::UntilFails), "Fsss"},
        {execute(Probe("F"), Mode::UntilSucceeds), "FFFF"},
        {execute(Probe("F"), Mode::UntilFinishes), "Fsss"},
        {execute(Probe("F"), Mode::Infinitely), "SSSS"},
        {execute(Leaf(Kind::Failure), Mode::Infinitely), "ffff"}, // A missing device stays a failure.
        {execute(Leaf(Kind::Failure), Mode::OneTime), "fsss"},
        {Wrap(Kind::Invertor, Probe("S")), "FFFF"},
        {Wrap(Kind::Invertor, Probe("R")), "RRRR"},
        {Wrap(Kind::Invertor, Leaf(Kind::ChargeWeapons)), "ssss"},
        {Leaf(Kind::Wait, {{"Cooldown", 3}}), "ffss"},
        {cooldown(Leaf(Kind::Wait, {{"Cooldown", 2}}), Mode::OneTime), "ffsf"},
        {cooldown(Leaf(Kind::Wait, {{"Cooldown", 2}, {"InRange", true}}), Mode::OneTime), "ffff"},
    };
    // In the last two cases the wait of 2 seconds is skipped on every second tick. Normally it is
    // over by the third tick, but with InRange the time before the gap doesn't count, so it never
    // ends.
    for (const auto& [tree, trace] : cases) EXPECT_EQ(Trace(tree, 4), trace) << tree;
}

TEST_F(TreeStructureTest, ARandomSelectorKeepsItsChoiceUntilItsCooldownIsOver) {
    auto& pilot =
        Fly(*Self, Group(Kind::RandomSelector, {Probe("S"), Probe("R"), Leaf(Kind::Failure)}, {{"Cooldown", 3}}));
    std::set<std::string> periods;
    // Three ticks of a second fill one cooldown of 3, so each period has to show a single choice
    // three times. If both probes are equally likely, the chance that twenty periods miss one of
    // them is about one in half a million. A period spent on the failing leaf would add an empty
    // string.
    for (int i = 0; i < 20; ++i) {
        for (int tick = 0; tick < 3; ++tick) Tick(pilot, 1);
        periods.insert(Evaluated());
    }
    EXPECT_EQ(periods, (std::set<std::string>{"RRR", "SSS"}));
}

TEST_F(TreeStructureTest, WhatCanNeverRunIsNotBuilt) {
    // An IfThenElse without children makes the builder refuse the whole tree if it gets to it.
    // That these trees fly at all proves that it was passed over.
    const Json malformed = Group(Kind::IfThenElse, {});
    const Json droneOnly = Group(Kind::IfThenElse, {}, {{"Requirement", Leaf(Need::IsDrone)}});
    // Nothing after a constant success in a selector can be reached, so the malformed node is
    // dropped. In the sequence below, the unmet requirement cuts off the rest in the same way.
    EXPECT_EQ(Once(Group(Kind::Selector, {droneOnly, Probe("F"), Leaf(Kind::Success), malformed})), Success);
    EXPECT_EQ(Once(Group(Kind::Sequence, {Probe("S"), droneOnly, malformed})), Failure);
    EXPECT_EQ(Once(Group(Kind::IfThenElse, {droneOnly, malformed, Probe("R")})), Running);
    // A parallel evaluates all its children, so the probe stays although the success is already
    // certain. It logs the last F of "FSRF".
    EXPECT_EQ(Once(Group(Kind::Parallel, {Leaf(Kind::Success), Probe("F")})), Success);
    EXPECT_EQ(Evaluated(), "FSRF");
}

TEST_F(TreeStructureTest, AFailingTreeLetsGoOfItsShipOnceAndThenLeavesItAlone) {
    auto& autopilot = Fly(*Self, Group(Kind::Sequence, {Leaf(Kind::IsNotControledByPlayer, {{"Cooldown", 3}}),
                                                        Targeted(Leaf(Kind::Chase))}));
    // The rows build on each other. At exactly 3 seconds the tree fails and the player's 0.5
    // stays; at 3.1 the chase takes over. The first failure after that resets the throttle to 0,
    // and the second leaves the player's setting alone.
    const std::pair<float, float> throttleByIdleTime[] = {{3, 0.5f}, {3.1f, 1}, {0, 0}, {0, 0.5f}};
    for (const auto& [idleTime, throttle] : throttleByIdleTime) {
        Self->Controls().SetThrottle(0.5f);
        Options.TimeSinceLastPlayerInput = idleTime;
        Tick(autopilot);
        EXPECT_EQ(Throttle(), throttle) << idleTime;
    }
}

TEST_F(TreeStructureTest, ACeasefireSilencesTheGunsAndLeavesTheHelm) {
    Arm(*Self, {});
    auto& pilot = Fly(*Self, Targeted(Group(Kind::Parallel, {Leaf(Kind::AttackMainTarget), Leaf(Kind::Chase)})));
    for (const bool ceaseFire : {false, true}) {
        Options.CeaseFire = ceaseFire;
        Tick(pilot);
        EXPECT_EQ(IsOn(0), !ceaseFire);
        EXPECT_EQ(Throttle(), 1);
    }
}

TEST_F(TreeStructureTest, TheOrdersOfATickThatThrewDoNotWinTheNextOne) {
    // The message comes after LookAtTarget, so the exception strikes when a course of 0 has
    // already been ordered.
    Self->Transmitter = [](Ship&, const std::string&, Common::Color) { throw std::runtime_error("No radio"); };
    auto& pilot = Fly(*Self, Targeted(Group(Kind::Parallel, {Leaf(Kind::LookAtTarget), Leaf(Kind::ShowMessage)})));
    EXPECT_THROW(Tick(pilot), std::runtime_error);

    Self->Transmitter = nullptr;
    // The first order for a course wins. If the old one of 0 were still waiting, it would beat the
    // new one of 90.
    Enemy->Body().Move({0, 20});
    Tick(pilot);
    EXPECT_NEAR(Course(), 90, 0.01f);
}

TEST_F(TreeStructureTest, ATreeIsAFailureInsideItselfAndMayBeUsedTwiceSideBySide) {
    // Tree 1 holds tree 2 twice, and tree 2 tries tree 1 first. That inner reference counts as a
    // failure, so each copy falls back on its probe, which gives "SS".
    const std::vector records{TreeRecord(1, Group(Kind::Parallel, {SubTree(2), SubTree(2)})),
                              TreeRecord(2, Group(Kind::Selector, {SubTree(1), Probe("S")}))};
    Pilot* pilot = Build(*Self, records);
    // The loop is met twice in each build and there are two builds, but it is reported once, even
    // though each build reads a database of its own.
    ASSERT_TRUE(pilot && Build(*Enemy, records));
    EXPECT_EQ(Log.Take(), "Behavior tree 1: It contains itself\n");
    EXPECT_EQ(Tick(*pilot), Success);
    EXPECT_EQ(Evaluated(), "SS");
}

TEST_F(TreeStructureTest, AMalformedOrMonstrousTreeIsRefusedWithOneLine) {
    // Each tree holds the next one so many times. They are listed from the last, so that reading them nests nothing.
    const auto chain = [](int length, int width) {
        std::vector records{TreeRecord(length, Leaf(Kind::Chase))};
        for (int id = length - 1; id > 0; --id)
            records.push_back(TreeRecord(id, Group(Kind::Parallel, std::vector<Json>(width, SubTree(id + 1)))));
        return records;
    };
    // In the chain of 300 each tree adds a parallel and a reference, about 600 levels against the
    // limit of 500. The chain of 60 is shallow but doubles with each tree: sixteen doublings
    // already make 65536. The builder has to give up while it counts, since the full tree could
    // never be built.
    const std::pair<std::vector<std::string>, std::string> cases[] = {
        {{TreeRecord(1, Group(Kind::IfThenElse, Probes("SS")))}, "IfThenElse node requires 3 child nodes"},
        {chain(300, 1), "It is more than 500 nodes deep"},
        {chain(60, 2), "It has more than 50000 nodes"},
    };
    for (const auto& [records, fault] : cases) {
        EXPECT_FALSE(Build(*Self, records));
        // The second refusal must add nothing to the log.
        EXPECT_FALSE(Build(*Enemy, records));
        EXPECT_EQ(Log.Take(), "Behavior tree 1: " + fault + "\n");
    }
}

} // namespace
