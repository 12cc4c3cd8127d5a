/*
 * Plays until the leaderboard is unlocked, wins a match within a fresh round, finds the player's
 * row and waits for the round to end with a prize. OpenBoard hands out the rows in the order that
 * the ranks are counted from, and PlayForCoins tells UntilWon whether to try again.
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "engine/scene/World.h"
#include "game/leaderboard/list/LeaderboardEntry.h"
#include "game/leaderboard/screen/LeaderboardLastRoundPanel.h"
#include "game/leaderboard/screen/LeaderboardUIHandler.h"
#include "game/wallet_and_xp/XP.h"

using namespace leaderboard;

namespace {

constexpr int RoundSeconds = 300, UnlockLevel = 3;

bool PlayForCoins(ScriptedPhone& phone) {
    TapContest(phone, "Club Match");
    PlayMatch(phone, Form::Best);
    bool hasWon = ReadTheResult(phone);
    LeaveResult(phone);
    GoHome(phone);
    return hasWon;
}

std::vector<Ref<LeaderboardEntry>> OpenBoard(ScriptedPhone& phone) {
    phone.Tap("Ranks");
    phone.Rest(2);
    // Old standings would cover the board, so they are claimed first.
    if (phone.Shows("Final standings")) phone.Tap("CLAIM REWARDS"); // of a round in which he has won by the way
    phone.Picture("ranks", 3);
    return FindAll<LeaderboardUIHandler>().at(0)->leaderboardScroller->holder->GetAllInChildren<LeaderboardEntry>();
}

}

void ClimbTheLeaderboard(ScriptedPhone& phone) {
    while (wallet_and_xp::XP::Level() < UnlockLevel) {
        Tell("It opens at level {}, so he plays on.", UnlockLevel);
        PlayForCoins(phone);
    }
    UntilWon([&] {
        // Each try starts just after a round begins. That leaves time for the match, and a lost
        // one is followed by a new round.
        phone.PassTimeUntil(RoundSeconds, 2);
        auto rows = OpenBoard(phone);
        Tell("A new round ranks {} players by the coins that they win. {} leads with {}, and he isn't among them.",
             rows.size(), Read(rows.at(0)->nameText), Read(rows.at(0)->amountText));
        GoHome(phone);
        return PlayForCoins(phone);
    });

    auto rows = OpenBoard(phone);
    // Rows are matched by the name they show. The first row has distance 0 from the start, hence
    // the 1 that is added for the rank below.
    auto own = std::ranges::find(rows, PlayerName(), [](const auto& row) { return Read(row->nameText); });
    if (own == rows.end()) throw std::runtime_error("The winner isn't on the leaderboard.");
    Tell("\nWith those {} coins he is number {} of {}.", Read((*own)->amountText), own - rows.begin() + 1, rows.size());

    int coins = Coins();
    phone.PassTimeUntil(RoundSeconds, 2);
    phone.WaitForText("Final standings");
    // The prize is paid before he taps the button, so this wait has to come before the tap.
    phone.WaitFor("his prize", [&] { return Coins() > coins; });
    phone.Picture("final-standings", 2);
    phone.Tap("CLAIM REWARDS");
    Tell("The round ends while he looks on. He claims its prize of {} coins.", Coins() - coins);
    phone.Picture("claimed", 3);
    GoHome(phone);
}
