/*
 * Gathers the facts of a finished match into one MatchFacts, from the session's battle event or,
 * for the story, from whoever answers OfStory, so that a report need not ask which of the two was
 * played.
 */
#include "game/battle/bi/MatchFacts.h"

#include "game/battle/flow/BattleSession.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/GameData.h"

namespace battle {

MatchFacts MatchFacts::Of(const BattleSession& session) {
    // Story mode wins even when the session also holds an event. If nobody answers OfStory, a
    // default MatchFacts is used, with entryCurrency "0" and isTournament false, so EndWord gives
    // "pvp_game_end".
    if (session.IsStoryMode || !session.battleEvent) {
        MatchFacts stage = (*OfStory)().value_or(MatchFacts());
        // A stage takes its request id as session id too, replacing whatever the answer held
        // there.
        stage.sessionId = stage.requestId;
        return stage;
    }
    const gameContent::BattleEvent& event = *session.battleEvent;
    return {.eventId = ToText(event.id),
            .requestId = session.battleBiData.MatchRequestId,
            .sessionId = session.gameSessionId,
            .name = event.displayName.Str(),
            .battleType = event.GetBattleType(),
            .gameMode = event.GetGameMode(),
            .entryCurrency = event.GetBiEntryCurrency(),
            .rewardCurrency = event.GetBiRewardCurrency(),
            .entryFlag = event.GetEntryFlag(),
            .rewardFlag = event.GetBiRewardFlag(),
            .fee = event.GetFeeValue().ToFloat(),
            .reward = event.GetRewardValue(session.gameData->GetMaxPlayer()).ToFloat(),
            .isTournament = event.isAsyncTournament()};
}

}
