/*
 * Plays twenty friendly matches in a row through the app's own buttons, against a back end in the
 * same process. The first two carry the timings: the way in with the usual wait for an opponent
 * and then with none, the way back to the lobby, and rewards that fly. The rest repeat the round
 * so that growing memory shows. The phone keeps to the wall clock just while a way in or back is
 * timed.
 */
#include "apps/benchmark/Battles.h"

#include "apps/benchmark/Figures.h"
#include "apps/phone/Steps.h"
#include "game/rewards/RewardsFlowManager.h"

using namespace engine;

namespace {

constexpr int Matches = 20;

void TapFreeMatch(ScriptedPhone& phone) {
    WaitForLobby(phone);
    TapContest(phone, "Friendly Rally");
}

/// Only the matches that answer a question keep to the wall clock.
void MeasureWayIn(ScriptedPhone& phone, double secondsUntilBot, const char* what) {
    // The rule stays as set. After match 2 has put it to 0, the later matches wait for no person
    // either.
    phone.Server()([&](backend::Backend& backend) { backend.GetRules().secondsUntilBot = secondsUntilBot; });
    TapFreeMatch(phone);
    phone.realTime = true;
    // Read after TapFreeMatch has returned, so the wait for the lobby isn't part of the figure.
    double tapped = Milliseconds();
    WaitForFirstServe(phone);
    Print((Milliseconds() - tapped) / 1000, "s", what);
    phone.realTime = false;
}

void MeasureWayBack(ScriptedPhone& phone) {
    phone.realTime = true;
    double tapped = Milliseconds(), shown = 0;
    // One pass gives three figures: shown is noted halfway, when "Contests" is on the screen, and
    // the longest frame covers everything from leaving the result until the lobby is ready.
    double longest = phone.LongestFrameOf([&] {
        LeaveResult(phone);
        phone.WaitForText("Contests");
        shown = Milliseconds();
        WaitForLobby(phone);
    });
    Print(shown - tapped, "ms", "from the tap on a result until the lobby stands");
    Print(Milliseconds() - tapped, "ms", "until it takes touches");
    Print(longest, "ms", "the longest frame of that, without painting");
    phone.realTime = false;
}

void MeasureFlyingRewards(ScriptedPhone& phone) {
    using gameContent::RewardType;
    // The callback writes to this local, so the function has to wait for it before returning.
    bool haveArrived = false;
    rewards::RewardsFlowManager::CollectRewards(
        {{.rewardType = RewardType::VirtualCurrency, .amount = 5000, .currencyType = "COINS"},
         {.rewardType = RewardType::VirtualCurrency, .amount = 50, .currencyType = "TICKETS"},
         {.rewardType = RewardType::BonusCurrency, .amount = 20}},
        [&] { haveArrived = true; });
    // Waits outside the measurement, so that the frames in which the popup opens don't count.
    phone.WaitForButton("Collect");
    double longest = phone.LongestFrameOf([&] {
        phone.Tap("Collect");
        phone.WaitFor("the rewards", [&] { return haveArrived; });
    });
    Print(longest, "ms", "the longest frame while three rewards fly, without painting");
}

void MeasureMatches(ScriptedPhone& phone) {
    for (int match = 1; match <= Matches; ++match) {
        if (match == 1)
            MeasureWayIn(phone, backend::Rules().secondsUntilBot,
                         "from the tap to the serve's countdown, in a first match");
        else if (match == 2)
            MeasureWayIn(phone, 0, "the same later, when the back end waits for no person");
        else
            TapFreeMatch(phone), WaitForFirstServe(phone);
        WaitForLastPoint(phone);
        WaitForResult(phone);
        // Either branch leaves the result screen, so just one of them may run.
        match == 2 ? MeasureWayBack(phone) : LeaveResult(phone);
        WaitForLobby(phone);
        if (match == 1) MeasureFlyingRewards(phone);
        // Prints after matches 1, 10 and 20. The first figure is taken after the flying rewards,
        // so what they load is in it.
        if (match == 1 || match % 10 == 0)
            Print(HeapMegabytes(), "MB", fmt::format("in use after match {}, with the back end", match));
    }
}

}

void MeasureBattles() {
    ScriptedPhone phone({}, false);
    phone.Use([&] {
        SignInQuietly(phone);
        MeasureMatches(phone);
    });
}
