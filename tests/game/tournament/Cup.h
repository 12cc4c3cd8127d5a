#pragma once

#include "engine/text/Fill.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/tournament/data/BattleSessionResult.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"

namespace tournament {

/// A player, the shared views, and a tournament of 100 places and two entries that runs for an hour.
class Cup : public SignedInPlayer {
protected:
    Cup();

    static gameContent::RangedReward Range(int first, int last, std::vector<gameContent::VirtualEntryFee> prizes,
                                           std::optional<Decimal> cash = {}, std::optional<Decimal> bonus = {});
    void Pay(std::vector<gameContent::RangedReward> ranges) { event->playerCountToRewardList[100] = std::move(ranges); }
    void StartIn(int64_t seconds);
    gameContent::OverridablePlatformGameModeData& Game() { return event->gameIdToGameDataMap["ralvanto"]; }
    /// So many who have played, the best first.
    static std::vector<AsyncTournamentResult> Lines(int count, int ownRank);
    /// The amounts of the prizes that show in it.
    static std::vector<std::string> PrizesIn(const Ref<Component>& view);

    std::shared_ptr<gameContent::BattleEvent> event = std::make_shared<gameContent::BattleEvent>();
};

}
