#include "apps/benchmark/Battles.h"

#include "apps/benchmark/Figures.h"
#include "apps/phone/ScriptedPhone.h"
#include "apps/phone/Story.h"
#include "game/rewards/RewardsFlowManager.h"

using namespace engine;

namespace {

constexpr int Matches = 20;

/// Only the matches that answer a question keep to the wall clock.
void MeasureWayIn(ScriptedPhone& phone, double secondsUntilBot, const char* what) {
    phone.Server()([&](backend::Backend& backend) { backend.GetRules().secondsUntilBot = secondsUntilBot; });
    double tapped = 0;
    StartFreeMatch(phone, [&] {
        phone.realTime = true;
        tapped = Milliseconds();
    });
    Print((Milliseconds() - tapped) / 1000, "s", what);
    phone.realTime = false;
}

void MeasureFlyingRewards(ScriptedPhone& phone) {
    using gameContent::RewardType;
    bool haveArrived = false;
    rewards::RewardsFlowManager::CollectRewards(
        {{.rewardType = RewardType::VirtualCurrency, .amount = 5000, .currencyType = "COINS"},
         {.rewardType = RewardType::VirtualCurrency, .amount = 50, .currencyType = "TICKETS"},
         {.rewardType = RewardType::BonusCurrency, .amount = 20}},
        [&] { haveArrived = true; });
    phone.Tap("Collect");
    double longest = phone.LastFrameCost();
    phone.WaitFor("the rewards", [&] {
        longest = std::max(longest, phone.LastFrameCost());
        return haveArrived;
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
            StartFreeMatch(phone, [] {});
        FinishMatch(phone);
        if (match == 1) MeasureFlyingRewards(phone);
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
