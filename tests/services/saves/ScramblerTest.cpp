/*
 * Scrambles byte arrays in place and checks that they come back unchanged, the empty one included,
 * and that a single flipped bit is noticed.
 */
#include "services/saves/Scrambler.h"

#include "support/ExpectedErrors.h"

#include <gmock/gmock.h>

using namespace Services;
using Common::Bytes;
using testing::ElementsAre;

namespace {

TEST(Scrambler, RestoresWhatItScrambledAndNoticesDamage) {
    const ExpectedErrors errors{"CheckSumm error"};
    const Bytes plain = {1, 2, 3, 4, 5};
    for (const auto& original : {plain, Bytes()}) {
        auto bytes = original;
        Scrambler::Encrypt(bytes);
        EXPECT_EQ(bytes.size(), original.size() + 1);
        // Returns the plain bytes but leaves its argument scrambled, so TryDecrypt below still has
        // something to turn back in place.
        EXPECT_EQ(Scrambler::DecryptArchive(bytes, bytes.size()), original);
        EXPECT_TRUE(Scrambler::TryDecrypt(bytes));
        EXPECT_EQ(bytes, original);
    }
    auto damaged = plain;
    Scrambler::Encrypt(damaged);
    EXPECT_THAT(damaged, ElementsAre(0x13, 0x06, 0x73, 0x17, 0x29, 0x3C)); // every stored file relies on it
    damaged[2] ^= 16;
    EXPECT_FALSE(Scrambler::TryDecrypt(damaged));
}

} // namespace
