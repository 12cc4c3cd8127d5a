/*
 * Sends the onboarding event for the start of a first match, combining the caller's tooltip and
 * step with the ids of the session. A missing session or event is reported to Firebase as a
 * non-fatal exception, and no analytics event is sent.
 */
#include <stdexcept>

#include "game/battle/flow/BattleSession.h"
#include "game/bi/BiTables.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/fue/FueManager.h"
#include "game/fue/bi/FueBi.h"
#include "game/gameContent/data/BattleEvent.h"

namespace fue {

void FueBi::FueGameStart(const battle::BattleSession* session, const Text& tooltipText, const Text& stepName) {
    // The session is tested first, so its event is read only when there is a session. The ids
    // below rely on both.
    if (!session || !session->battleEvent)
        return FirebaseManager::Instance()->SendNonFatalException(
            std::runtime_error("FueBi -- battleSession or battleEvent or battleBiData is null"));
    // "fue" and "battle" are fixed words here, not read from the session's match type or event.
    SendWith(*this, {{{Str0, "tooltip"},
                      {Str1, "fue_game_start"},
                      {Str3, "onboarding"},
                      {Str4, "game_view"},
                      {Str5, tooltipText},
                      {Str6, stepName},
                      {Str8, ToText(session->battleEvent->id)},
                      {Str9, session->battleBiData.MatchRequestId},
                      {Str10, session->gameSessionId},
                      {Str14, "fue"},
                      {Str16, "battle"}},
                     {{Int0, FueManager::GetViewNumber()}}});
}

}
