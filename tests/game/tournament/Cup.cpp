/*
 * Builds the tournament that the tests start from, along with small helpers for reward ranges,
 * result lines and prize texts. The constructor sets up the panel manager and the shared views,
 * fills the event from JSON, then gives it a start time and its rewards. Tests change that same
 * event, through StartIn, Pay or directly, before they hand it to a view.
 */
#include "tests/game/tournament/Cup.h"

#include "game/core/time/TimeUtility.h"
#include "game/tournament/prizes/TournamentLobbyPrizeRewardItem.h"
#include "game/ui/SharedViews.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace tournament {

Cup::Cup() {
    SceneObject::Make()->Add<PanelManager>();
    MakeSharedViews();
    wallet_and_xp::CurrencyIconConfig::Instance();
    ReadJson(R"({"id": 7, "displayName": "The Grand Midsummer Night Invitational", "winScoreLogic": "BEST",
                 "isAsyncEnabled": true, "forcedAsyncPlayerCount": 100, "maxEntryCount": 2,
                 "entryFeeList": [{"virtualAmountList": [{"amount": 50, "currencyType": "COINS"}]},
                                  {"virtualAmountList": [{"amount": 0, "currencyType": "COINS"}]}],
                 "gameIdToGameDataMap": {"ralvanto": {"bannerRulesText": {
                     "subtitle": "How it works", "smallDescription": "Hit the target.||||The best try counts.",
                     "textAttributes": [{"prefixView": 1, "text": "Ties share their prizes."},
                                        {"prefixView": 2, "text": "Prizes come when the last player has finished."}]}}}})",
             *event);
    StartIn(-10);
    // A total for all places counts just the first virtual prize of each range, whatever its
    // currency: 2500000 + 2 * 90000 + 7 * 5 + 90 * 10 = 2680935, which the card test expects. A
    // new range, or a new order of the prizes within one, changes that sum.
    Pay({Range(1, 1, {{2'500'000, "COINS"}, {100, "TICKETS"}}, 50), Range(2, 3, {{90'000, "COINS"}, {20, "TICKETS"}}),
         Range(4, 10, {{5, "TICKETS"}, {0, "COINS"}}), Range(11, 100, {{10, "COINS"}})});
}

gameContent::RangedReward Cup::Range(int first, int last, std::vector<gameContent::VirtualEntryFee> prizes,
                                     std::optional<Decimal> cash, std::optional<Decimal> bonus) {
    gameContent::RangedReward range{.minRank = first, .maxRank = last, .virtualRewards = std::move(prizes)};
    // A bonus without cash is dropped, so a test that wants a bonus alone has to pass a cash of 0.
    if (cash) range.realReward = {.winningAmount = RealAmount{cash, "QEL"}, .bonusAmount = RealAmount{bonus, "QEL"}};
    return range;
}

void Cup::StartIn(int64_t seconds) {
    int64_t start = TimeUtility::GetServerTime() + seconds;
    // The map is replaced as a whole, so references into the old one no longer hold. A negative
    // offset gives a tournament that already runs: -10 leaves 3590 seconds.
    event->repetitions = {{1, {.end = ToText(start + 3600), .start = ToText(start)}}};
}

std::vector<AsyncTournamentResult> Cup::Lines(int count, int ownRank) {
    std::vector<AsyncTournamentResult> lines;
    for (int rank = 1; rank <= count; ++rank) {
        authentication::LeanUser player;
        // An ownRank outside 1 to count, such as 0, yields a list without a line of the player's
        // own.
        player.UserId = rank == ownRank ? "42" : Fill("p{0}", rank);
        player.UserName = rank == ownRank ? "Me" : Fill("Player {0}", rank);
        player.ProfileImage = Fill("https://faces.test/{0}.png", rank);
        lines.push_back({.UserModel = player, .Score = 1000 - rank, .State = battle::PlayerState::ENDED, .Rank = rank});
    }
    return lines;
}

std::vector<std::string> Cup::PrizesIn(const Ref<Component>& view) {
    std::vector<std::string> amounts;
    for (const auto& item : view->Owner().GetAllInChildren<TournamentLobbyPrizeRewardItem>())
        amounts.push_back(item->rewardValueText->text);
    return amounts;
}

}
