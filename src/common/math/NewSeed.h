#pragma once

namespace Common {

// Seeds for generators that were given none.
int NewSeed();       // It is another one each time.
int TickCountSeed(); // The milliseconds since the device started.

// From now on both kinds follow from the given seed on this thread, so that a test can repeat a whole game.
void RepeatNewSeeds(int seed);

} // namespace Common
