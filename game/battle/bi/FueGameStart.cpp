#include "game/battle/bi/FueGameStart.h"

#include <stdexcept>

#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "game/bi/BiTables.h"
#include "game/core/remoteconfig/FirebaseManager.h"
#include "game/fue/FueManager.h"
#include "game/fue/bi/FueBi.h"
#include "game/gameContent/data/BattleEvent.h"

namespace battle {

void FueGameStart(const Text& tooltipText, const Text& stepName) {
    auto session = BattleFlowCoordinator::HasInstance() ? BattleFlowCoordinator::Instance()->battleSession : nullptr;
    if (!session || !session->battleEvent)
        return FirebaseManager::Instance()->SendNonFatalException(
            std::runtime_error("FueBi -- battleSession or battleEvent or battleBiData is null"));
    fue::FueBi report;
    SendWith(report, {{{Str0, "tooltip"},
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
                      {{Int0, fue::FueManager::GetViewNumber()}}});
}

}
