/*
 * Follows the prizes of a tournament from the sums over its ranges, through the prize table with
 * its info popup, to the popup that shows the result. The table and the result are both read back
 * through PrizesIn, which gives the amounts in the order shown: cash, then coins, then tickets.
 * Most tests replace the rewards with Pay and initialise the view again, since a view takes them
 * in at that point.
 */
#include "game/tournament/Standings.h"
#include "game/tournament/prizes/PrizeSums.h"
#include "game/tournament/prizes/TournamentLobbyPrizePoolInfo.h"
#include "game/tournament/results/TournamentCompleteInfoPopup.h"
#include "game/ui/build/Build.h"
#include "tests/game/tournament/Cup.h"
#include "tests/support/Touch.h"

namespace tournament {
namespace {

using testing::ElementsAre;

class Prizes : public Cup {
protected:
    // One text for each row of the table, with a star added where the trophy shows.
    std::vector<std::string> Places() const {
        std::vector<std::string> places;
        for (const auto& row : pool->addedEntries)
            places.push_back(row->placeText->text + (row->trophyImage->ActiveAndEnabled() ? "*" : ""));
        return places;
    }

    Page page = MakePage("Overview");
    Ref<TournamentLobbyPrizePoolInfo> pool = TournamentLobbyPrizePoolInfo::Make(page.body, page.root);
};

TEST_F(Prizes, ASummaryCountsEachRangeOnceAndATotalEveryPlaceWithItsFirstPrize) {
    PrizeSums::Ranges ranges{Range(1, 1, {{100, "coins"}, {3, "TICKETS"}}, 50), Range(2, 5, {{5, "TICKETS"}}, 10, 5)};
    auto amounts = [](const PrizeSums& sums) { return std::vector{sums.cash, sums.bonus, sums.coins, sums.tickets}; };
    // Cash 50 + 10, bonus 5, coins 100 and tickets 3 + 5. The currency is written "coins" here and
    // still counted, so case doesn't matter.
    EXPECT_THAT(amounts(PrizeSums::EachRangeOnce(ranges)), ElementsAre(60, 5, 100, 8));
    // Ranks 2 to 5 are four places: cash 50 + 4 * 10 = 90, bonus 4 * 5 = 20, tickets 4 * 5 = 20.
    // The 3 tickets of the first place are its second prize and don't count.
    EXPECT_THAT(amounts(PrizeSums::AllPlaces(ranges)), ElementsAre(90, 20, 100, 20));
}

TEST_F(Prizes, TheTableHasARowForEachRangeAndScrollsFromFourOn) {
    pool->Initialize(event);
    EXPECT_THAT(Places(), ElementsAre("1st place*", "2nd - 3rd place*", "4th - 10th place", "11th - 100th place"));
    // Places 4 to 10 add just "5", because their prize of 0 coins is left out.
    EXPECT_THAT(PrizesIn(pool), ElementsAre("50", "2500000", "100", "90000", "20", "5", "10"));
    EXPECT_TRUE(pool->rewardScrollView->ActiveAndEnabled());
    ExpectNoScreenFaults("prize-pool");

    // A range from 0 to 0 reads as the first place.
    Pay({Range(0, 0, {{1, "COINS"}})});
    pool->Initialize(event);
    EXPECT_THAT(Places(), ElementsAre("1st place*"));
    EXPECT_THAT(PrizesIn(pool), ElementsAre("1"));
    EXPECT_FALSE(pool->rewardScrollView->ActiveAndEnabled() || pool->lowerScrollOverlay->ActiveAndEnabled());
}

TEST_F(Prizes, AMatchForMoneyPromisesItsBonusAsWell) {
    Pay({Range(1, 1, {}, 4, Decimal::Parse("0.50"))});
    pool->Initialize(event);
    // Cash and bonus show as one amount, 4 + 0.50, without the trailing zero.
    EXPECT_THAT(PrizesIn(pool), ElementsAre("4.5"));
}

TEST_F(Prizes, ARunForOneListsItsScoresFromTheHighest) {
    event->forcedAsyncPlayerCount = 1;
    // Given from the lowest score up, while the table lists the highest first and names each row
    // by the lower bound of its range. The trophies go to the top three rows.
    Pay({Range(100, 199, {}), Range(200, 299, {}), Range(300, 399, {}), Range(400, 999, {})});
    pool->Initialize(event);
    EXPECT_THAT(Places(), ElementsAre("400 points*", "300 points*", "200 points*", "100 points"));
    EXPECT_FALSE(ButtonReading("i"));
}

TEST_F(Prizes, TheInfoComesEachTimeItIsAskedFor) {
    pool->Initialize(event);
    // The second round shows that closing the popup leaves it fit to be opened again.
    for (int time = 0; time < 2; ++time) {
        app.Run(0.1);
        TapButton("i");
        EXPECT_TRUE(LabelReading("ADDITIONAL INFO"));
        EXPECT_THAT(pool->prizePoolInfoPopup->infoText->text, testing::HasSubstr("2. <indent=8%>Prizes come"));
        ExpectNoScreenFaults("prize-info");
        TapButton("OKAY");
        app.Run(0.5);
        EXPECT_FALSE(LabelReading("OKAY"));
    }
}

// Rank 1 has its tickets listed before its coins, yet the popup shows coins first. Rank 10 is the
// last of its range, and its two coin prizes merge into 10 + 15 = 25. Rank 11 lies beyond the paid
// places, and rank 0 means that the player has no line at all, so place and score read "-".
TEST_F(Prizes, AFinishedTournamentShowsThoseOfTheOwnRange) {
    Pay({Range(1, 1, {{100, "TICKETS"}, {2'500'000, "COINS"}}, 50), Range(2, 10, {{10, "COINS"}, {15, "COINS"}})});
    struct Case {
        int rank;
        const char* place;
        std::vector<std::string> prizes;
    };
    for (const auto& [rank, place, prizes] :
         {Case{1, "1st", {"50", "2500000", "100"}}, {10, "10th", {"25"}}, {11, "11th"}, {0, "-"}}) {
        auto standings = std::make_shared<BattleSessionResult>();
        standings->PlayerResultDataList = Lines(12, rank);
        auto popup = TournamentCompleteInfoPopup::Make();
        popup->Initialise(TournamentSessionResponse{.BattleSessionResult = standings}, *event);
        EXPECT_EQ(popup->rank->text, place);
        EXPECT_EQ(popup->score->text, rank ? ToText(1000 - rank) : "-");
        EXPECT_EQ(PrizesIn(popup), prizes);
        EXPECT_EQ(popup->emptyRewardItem->ActiveSelf(), prizes.empty());
        rank == 1 ? ExpectNoScreenFaults("tournament-complete") : app.Run(0.5);
        TapButton("OKAY");
        app.Run(0.5);
        // The reference turns false once the popup is destroyed, so hiding it would not be enough.
        EXPECT_FALSE(popup);
    }
}

TEST_F(Prizes, AFinishedTournamentShowsWhatItHasPaidWhenABoostHasRaisedIt) {
    Pay({Range(1, 1, {{100, "COINS"}}, 50)});
    auto standings = std::make_shared<BattleSessionResult>();
    standings->PlayerResultDataList = Lines(3, 1);
    // What the player's line itself carries goes before the ranges of the event: 50 + 5 in cash
    // and 200 coins, where the event alone would give 50 and 100.
    for (AsyncTournamentResult& line : standings->PlayerResultDataList)
        if (IsOwn(line)) line.VirtualRewards = {{200, "COINS"}}, line.RealReward = Range(1, 1, {}, 50, 5).realReward;
    auto popup = TournamentCompleteInfoPopup::Make();
    popup->Initialise(TournamentSessionResponse{.BattleSessionResult = standings}, *event);
    EXPECT_THAT(PrizesIn(popup), ElementsAre("55", "200"));
}

}
}
