/*
 * Fills a new summary with one unranked entry for each player of a match.
 */
#include "game/common/gameInteraction/EmbeddedGameSummary.h"

#include "game/common/gameInteraction/MatchInfo.h"

namespace gameInteraction {

EmbeddedGameSummary::EmbeddedGameSummary(const MatchInfo* gameInfo, ZandorGameStatus gameState, EndTrigger endTrigger,
                                         int defaultScore)
    : status(gameState), endTrigger(endTrigger) {
    // Without a match, myInfo and opponentArray stay unset.
    if (!gameInfo) return;
    auto result = [&](const std::string& userId) { return EmbeddedGameBattleUser(userId, defaultScore, -1, 0, -1); };
    myInfo = result(gameInfo->myInfo ? gameInfo->myInfo->userId : "");
    // Set even when nobody else plays, so an empty list differs from a missing match.
    opponentArray.emplace();
    for (const UserInfo& opponent : gameInfo->Opponents()) opponentArray->push_back(result(opponent.userId));
}

}
