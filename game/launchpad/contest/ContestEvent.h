#pragma once

#include "game/launchpad/contest/ContestTabEvent.h"

namespace launchpad {

/// The card of a match that begins with a tap. It promises the first rank's prizes.
class ContestEvent : public ContestTabEvent {
public:
    void OnClick() override { Select(nullptr); }

private:
    void EventStatusChangesHandler(Status status, bool changed) override;
    void UpdateUIEntryFee() override;
    void UpdatePlayerCount() override;
    void SetPriceAndBonusPool() override;
    void ShowCashPrize();
};

}
