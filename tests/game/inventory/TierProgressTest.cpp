/*
 * Checks the arithmetic behind the tier bars and the spacing of the stats, without building a
 * screen. Read turns the segments of a grade into one line of text, so that a whole row of bars is
 * compared at once. The points of a tier are tested as parts of the way from its start to the
 * next.
 */
#include "game/character/CharacterModelInfoData.h"
#include "game/inventory/champ/levelup/TierProgress.h"
#include "game/inventory/champ/stats/CharacterStatHandler.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace character;

namespace {

/// "1@0+0.33 0.5@0.33+0.33*": how far each bar fills, when it begins and how long that takes; a star for rewards.
std::string Read(const std::vector<TierSegment>& segments) {
    std::string text;
    for (const TierSegment& segment : segments) {
        text += text.empty() ? "" : " ";
        if (!segment.isShown) {
            text += "-";
            continue;
        }
        text += fmt::format("{}", segment.value);
        // An empty bar or one that stands still has no time worth comparing, so it reads as its
        // bare value, such as "0" or "1".
        if (segment.value > 0 && segment.seconds > 0)
            text += fmt::format("@{:.2g}+{:.2g}", segment.delay, segment.seconds);
        if (segment.rewards != TierSegment::Rewards::None) text += "*";
    }
    return text;
}

TEST(TierProgress, TheBarsOfAGradeFillOneAfterAnotherWithinASecond) {
    struct Case {
        TierState state;
        const char* bars;
    };
    // The bars that fill share one second evenly. With tier 3 half filled three bars take a third
    // each, starting at 0, 0.33 and 0.67; with tier 2 still empty the first bar has the whole
    // second. Tiers above the highest are hidden, except when the champ is fully maxed.
    for (const Case& one :
         std::vector<Case>{{{.tier = 3, .highest = 5, .filled = 0.5f}, "1@0+0.33 1@0.33+0.33 0.5@0.67+0.33* 0 0"},
                           {{.tier = 1, .highest = 5, .filled = 0}, "0* 0 0 0 0"},
                           {{.tier = 2, .highest = 4, .filled = 0, .laterTierWithRewards = 4}, "1@0+1 0* 0 0* -"},
                           {{.tier = 5, .highest = 5, .filled = 1}, "1@0+0.2 1@0.2+0.2 1@0.4+0.2 1@0.6+0.2 1@0.8+0.2*"},
                           {{.tier = 1, .highest = 2, .filled = 0, .isFullyMaxed = true}, "1 1 1 1 1"}})
        EXPECT_EQ(Read(TierSegments(5, one.state)), one.bars);
}

TEST(TierProgress, PointsCountFromTheStartOfTheTier) {
    struct Case {
        int64_t start, previous, now, next;
        float before, after;
        bool isFull, wasFull;
    };
    // In the first row 470 of 400 to 500 is 0.7 and 480 is 0.8. Earlier points from below the
    // start count as 0, and a tier of no length gives 0 and is not full, with no division by zero.
    for (const Case& one : std::vector<Case>{{400, 470, 480, 500, 0.7f, 0.8f, false, false},
                                             {400, 0, 450, 500, 0, 0.5f, false, false},
                                             {400, 390, 410, 500, 0, 0.1f, false, false},
                                             {400, 490, 500, 500, 0.9f, 1, true, false},
                                             {400, 500, 500, 500, 1, 1, true, true},
                                             {500, 500, 500, 500, 0, 0, false, false}}) {
        CharacterModelInfoData champ;
        champ.currentLevelXp = one.start, champ.previousXp = one.previous, champ.xp = one.now;
        champ.nextLevelXp = one.next;
        TierXp xp = TierXp::Of(champ);
        EXPECT_FLOAT_EQ(xp.PreviousPart(), one.before);
        EXPECT_FLOAT_EQ(xp.CurrentPart(), one.after);
        EXPECT_EQ(xp.IsFull(), one.isFull) << one.now;
        EXPECT_EQ(xp.IsStartingFull(), one.wasFull) << one.now;
    }
}

TEST(ChampStats, TallScreensHaveMoreRoomBetweenTheRows) {
    // Spacing grows evenly with the shape: 2.0 is two thirds of the way from 1.6 to 2.2, and two
    // thirds of the 20 between -2 and 18 give 11.333.
    for (auto [shape, spacing] : {std::pair(1.6f, -2.0f), {2.0f, 11.333f}, {2.2f, 18.0f}})
        EXPECT_NEAR(CharacterStatHandler::SpacingFor(shape), spacing, 0.01f);
}

}
