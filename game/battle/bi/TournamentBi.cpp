/*
 * Supplies the slots that tournament reports share, and sends reports about one tournament entry.
 * The static methods derive texts, integers and floats from the event alone, so the matchmaking
 * and pre-tournament reports use them too. SendAbout joins them with the sender's own slots and
 * the data of the entry, while Standings prepares the integers of score, rank and slots.
 */
#include "game/battle/bi/TournamentBi.h"

#include <set>

#include "game/battle/flow/BattleUtility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/wallet_and_xp/XP.h"

namespace battle {

using gameContent::BattleEvent;

namespace {

// Rewards with the same pair of ranks count once: rewards for ranks 1 to 1, 2 to 3 and again 2 to
// 3 give the texts "11", "23" and "23", so the result is 2.
int32_t CountRankRanges(const BattleEvent& event) {
    std::set<std::string> ranges;
    for (const gameContent::RangedReward& reward : event.RewardList())
        ranges.insert(ToText(reward.minRank) + ToText(reward.maxRank));
    return static_cast<int32_t>(ranges.size());
}

}

StrParams TournamentBi::TournamentTexts(const BattleEvent& event) {
    return Merged(EventTexts(event),
                  {{Str17, BattleUtility::GetWinScoreLogicBi(event)}, {Str21, event.GetSecondaryRewardCode()}});
}

const char* TournamentBi::PlayWord(const BattleEvent& event) {
    // Only a flag equal to true gives "battle"; otherwise the answer is "async".
    return event.isSyncTournamentModeEnabled == true ? "battle" : "async";
}

IntParams TournamentBi::GetCommonIntParams(const BattleEvent& event) {
    IntParams integers{{Int2, wallet_and_xp::XP::Level()},
                       {Int6, event.forcedAsyncPlayerCount.value_or(0)},
                       {Int12, CountRankRanges(event)}};
    return Merged(Merged(integers, ScheduleTimes(event)), MoneyFlags(event));
}

FloatParams TournamentBi::GetCommonFloatParams(const BattleEvent& event) {
    return {{Float9, event.GetFeeValue().ToFloat()},
            {Float10, event.GetPrimaryTotalRewards().ToFloat()},
            {Float11, event.GetSecondaryTotalRewards().ToFloat()}};
}

void TournamentBi::SendAbout(const TournamentBiData& data, const BiSlots& own) {
    const BattleEvent& event = *data.Battle;
    StrParams texts = Merged(own.texts, {{Str9, data.RequestId}, {Str10, data.InstanceId}});
    if (isMultiEntry_) texts[Str14] = PlayWord(event);
    IntParams integers = Merged(own.integers, {{Int9, static_cast<int32_t>(data.RequestTime)},
                                               {Int10, static_cast<int32_t>(data.GameStartTime)}});
    // The common slots are merged last and win, the reverse of TournamentSlots in the
    // pre-tournament reports. An own integer in Int2, Int6 or Int12 is therefore replaced by the
    // common one.
    SendWith(*this, {Merged(texts, GetCommonStringParams(data)), Merged(integers, GetCommonIntParams(event)),
                     Merged(own.floats, GetCommonFloatParams(event))});
}

IntParams TournamentBi::Standings(const TournamentBiData& data) const {
    IntParams integers{{Int0, data.HighestScore()}, {Int4, data.UserRank()}, {Int7, data.SlotFilled()}};
    // The fee index and the slots still required are added for multi-entry tournaments only; for
    // others they are absent, not 0.
    if (!isMultiEntry_) return integers;
    return Merged(integers, {{Int5, data.Battle->entryFeeIndex}, {Int8, data.SlotRequiredToComplete()}});
}

}
