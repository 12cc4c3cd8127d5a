/*
 * Sends the events of the running match, taking slots from the session or, for a story mission's
 * opened view, from the story query. SendGamePlayBi has no story branch and so needs a session
 * with full match data.
 */
#include "game/battle/bi/GamePlayBi.h"

#include "game/battle/flow/BattleSession.h"
#include "game/bi/StrellBiConstants.h"

namespace battle {

void GamePlayBi::SendViewOpenBi(const BattleSession& session, Text state, Text section, Text context, Text trigger,
                                bool isStoryMode) {
    StrParams words = Words(StrellBiConstants::BI_VIEW_OPEN, state, section, context, trigger);
    if (isStoryMode) return SendWith(*this, MissionSlots(words, Text::None()));
    BiSlots slots = SessionSlots(words, session);
    // Only the start of a game tells the deviation, next to the mean already in Float0. The state
    // is read again here, so it must not be moved into Words above.
    if (state == "game_start") slots.floats[Float1] = SkillFor(session.battleBiData).deviation;
    SendWith(*this, std::move(slots));
}

void GamePlayBi::SendGamePlayBi(const BattleSession& session, Text action, Text state, Text section, Text context,
                                Text trigger) {
    SendWith(*this, SessionSlots(Words(action, state, section, context, trigger), session));
}

}
