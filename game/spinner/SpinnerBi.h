#pragma once

#include "game/bi/BiEvent.h"

namespace launchpad {

/// What a player does at one wheel of the spinner.
class SpinnerBi : public BiEvent {
public:
    struct Wheel {
        Text spinId;
        /// "TRUE" or "FALSE".
        Text isJackpot;
        Text jackpotCurrency;
        int32_t totalDays = 0, totalSpins = 0, totalRewards = 0;
        int64_t spinStartTime = 0, spinEndTime = 0;
        float entryValue = 0, jackpotRewardvalue = 0;
    };
    struct Action {
        Text eventAction, eventValue;
        Text freeSpinStatus = "", entryCurrency = "", spinEntryMode = "";
        int32_t currentSpin = 0, currentSpinDay = 0, spinExpire = 0;
        float spinReward = 0;
        Text rewardList = "", rewardType = "", rewardPopText = "";
        /// Only sent with the value "lootbox".
        Text lootBoxType = "";
    };

    explicit SpinnerBi(Wheel wheel) : BiEvent("spinner"), wheel_(std::move(wheel)) {}

    void SendSpinnerEvents(const Action& action);

private:
    Wheel wheel_;
};

}
