#include "combat/ai/ControllerFactory.h"
#include "combat/ai/Helpers.h"
#include "combat/views/Stage.h"
#include "combat/weapons/Weapon.h"
#include "support/BareBattle.h"
#include "support/Figures.h"
#include "support/Seconds.h"

#include <benchmark/benchmark.h>

#include <malloc.h>

#include <algorithm>
#include <cmath>
#include <memory>
#include <vector>

using namespace Combat;

namespace {

constexpr float StepLength = Scene::StepLength;

// Two fleets of the content's builds, mixed over an area that grows with their number. Their pilots fight, and each
// ship that is lost is replaced.
class Melee {
public:
    Melee(int count, int seed)
        : Field({.Seed = seed}),
          _ships(static_cast<std::size_t>(count)),
          _width(Spacing * std::sqrt(static_cast<float>(count))) {
        for (const auto* build : Content().All<GameDatabase::ShipBuild>())
            if (build->Ship->ShipType == GameDatabase::ShipType::Common)
                _builds.push_back(std::make_shared<Shipyard::Specification>(Shipyard::Specify(*build)));
        Run(WarmUpSeconds);
    }

    // The processor time of one frame's parts, in seconds.
    struct Costs {
        double Physics = 0;
        double Pilots = 0;

        void operator+=(const Costs& other) {
            Physics += other.Physics;
            Pilots += other.Pilots;
        }
    };

    Costs Step() {
        Reinforce();
        Costs costs;
        costs.Physics = Seconds([&] { Field.Context.FixedTick(); });
        Field.Context.Tick(StepLength);
        Field.Program.Tick(StepLength); // The sound player empties its queue.
        costs.Pilots = Seconds([&] { Field.Program.Get<Engine::CanvasShowingSignal>().Fire(); });
        HoldTriggers();
        return costs;
    }
    void Run(float seconds) {
        for (auto steps = std::lround(seconds / StepLength); steps > 0; --steps) Step();
    }

    float Width() const { return _width; }

    Stage Field;

private:
    static constexpr float Spacing = 14;        // 200 ships fill the area of a battle in the game.
    static constexpr std::size_t MixSize = 200; // A larger battle has the same ships again.
    static constexpr float WarmUpSeconds = 3;

    void Reinforce() {
        auto& random = Field.Scene().Random();
        for (std::size_t i = 0; i < _ships.size(); ++i) {
            if (IsActive(_ships[i])) continue;
            const float x = _width * (random.NextFloat() - 0.5f);
            const float y = _width * (random.NextFloat() - 0.5f);
            const auto& build = _builds[i % MixSize / 2 % _builds.size()];
            const auto pilot = Field.Context.Get<ControllerFactory>().CreateDefaultAiController(100, build->CustomAi);
            _ships[i] = Field.Ships().CreateShip(build, pilot, i % 2 ? UnitSide::Enemy : UnitSide::Ally, {x, y}, 0);
        }
    }

    // All ships fire, whether their pilots have a target in reach or not.
    void HoldTriggers() {
        for (const auto& ship : _ships)
            for (const auto& slot : Helpers::Weapons(*ship))
                if (slot.Weapon.Info().WeaponType != WeaponType::RequiredCharging)
                    ship->Controls().SetSystem(slot.Index, true);
    }

    std::vector<Ship::SharedSpecification> _builds;
    std::vector<std::shared_ptr<Ship>> _ships;
    float _width;
};

// Ten seconds of a battle of 200 ships, and of one of 400 on twice the area. One seed is not enough: by chance, the
// larger battle has from 1.8 to 2.3 times as many shots in flight.
void Battle(benchmark::State& state) {
    constexpr int Turns = 10;
    constexpr int StepsInATurn = 50;
    Melee::Costs costs, twiceCosts;
    double bareCost = 0;
    int seed = 0, mostCalls = 0;
    for (auto _ : state) {
        ++seed;
        Melee melee(200, seed), twice(400, seed);
        BareBattle bare;
        // The battles take turns of a second, so that they share what disturbs the machine, but not the cache.
        for (int turn = 0; turn < Turns; ++turn) {
            for (int step = 0; step < StepsInATurn; ++step) {
                costs += melee.Step();
                bare.Follow(melee.Field.Scene(), melee.Field.Ships());
                bareCost += Seconds([&] { benchmark::DoNotOptimize(bare.Step()); });
            }
            for (int step = 0; step < StepsInATurn; ++step) twiceCosts += twice.Step();
        }
        melee.Field.Scene().Camera = {{}, melee.Width() / 2};
        melee.Field.Look("melee", 1600);
        mostCalls = std::max(mostCalls, Stage::Window().Calls());
    }

    AtMost(4, "Battle: a step of 200 ships / Box2D moving the same hulls and finding the hits",
           costs.Physics / bareCost);
    AtMost(2.5, "Battle: a step of 400 ships / a step of 200", twiceCosts.Physics / costs.Physics);
    AtMost(4, "Battle: the pilots of 200 ships / Box2D moving the same hulls and finding the hits",
           costs.Pilots / bareCost);
    AtMost(3, "Battle: the pilots of 400 ships / the pilots of 200", twiceCosts.Pilots / costs.Pilots);
    AtMost(150, "Battle: draw calls for 200 ships", mostCalls);
}
BENCHMARK(Battle)->Iterations(5);

// The most memory that is in use in a minute of the battle, in bytes.
double PeakOfAMinute(Melee& melee) {
    std::size_t peak = 0;
    for (int second = 0; second < 60; ++second) {
        melee.Run(1);
        const auto heap = mallinfo2();
        peak = std::max(peak, heap.uordblks + heap.hblkhd);
    }
    return static_cast<double>(peak);
}

// The memory of the tenth minute of a battle as a ratio to that of the second, about 1. What is left above it
// are pictures that are first needed late, and Box2D's pools at their fullest.
void TenMinutesOfBattle(benchmark::State& state) {
    for (auto _ : state) {
        Melee melee(40, 1);
        melee.Run(60);
        const double early = PeakOfAMinute(melee);
        melee.Run(7 * 60);
        const double late = PeakOfAMinute(melee);
        AtMost(SameMemory, "Battle: memory in the tenth minute / in the second", late / early);
    }
}
BENCHMARK(TenMinutesOfBattle)->Iterations(1);

} // namespace
