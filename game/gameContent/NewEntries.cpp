/*
 * Waits in two stages: until the server's clock has passed the earliest coming start, and then
 * until a request for the entry fees is answered with 200. In the first stage a change in the
 * count of pushes fetches the fees again.
 */
#include "game/gameContent/NewEntries.h"

#include "game/common/threading/LoadBarrier.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"

namespace gameContent {

namespace {

constexpr double SecondsBetweenTries = 5;

}

Routine UntilNewEntries(EventList events) {
    int64_t next = Repetition::Never;
    for (const auto& event : events)
        if (event->GetStartTimeGap() > 0) next = std::min(next, event->GetNextStartTime());
    auto isOver = [next] { return TimeUtility::GetServerTime() > next; };
    auto payments = [] { return wallet_and_xp::UserWalletUseCase::Instance()->pushes; };
    for (int known = payments(); !isOver(); known = payments()) {
        co_await Until([=] { return isOver() || payments() != known; });
        // He may have entered on another phone, and then the next entry costs more.
        if (!isOver()) StaticDataUseCase::Instance()->FetchEntryFeeData();
    }
    // Shared with the callback, which may still come after this routine has been stopped.
    for (auto status = std::make_shared<int64_t>();;) {
        LoadBarrier barrier;
        StaticDataUseCase::Instance()->FetchEntryFeeData([status, arrived = barrier.Expect()](int64_t code) {
            *status = code;
            arrived();
        });
        co_await barrier.Wait();
        // Another status means a new try after the pause, with no limit on the number of tries.
        if (*status == 200) co_return;
        co_await RealSeconds(SecondsBetweenTries);
    }
}

}
