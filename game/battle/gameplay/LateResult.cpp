#include "game/battle/gameplay/LateResult.h"

#include "game/battle/flow/BattleSession.h"

namespace battle {

LateResult::LateResult(std::shared_ptr<BattleSession> session, Ref<messaging::IMessageService> channel,
                       std::function<void()> onResult)
    : session_(session), link_(session, channel), onResult_(std::move(onResult)) {
    link_.Subscribe(this);
}

/// The server answers the end of a match that is over with its result.
void LateResult::OnSubscribedToItemName(const std::string& itemName) {
    if (!link_.IsItem(itemName)) return;
    link_.gameSessionConnected = true;
    link_.SendGameEndsAgain();
}

void LateResult::OnMessageReceived(const std::string& message) {
    GamePlayResponse<SessionEndResponse> result;
    if (!onResult_ || !TryReadJson(message, result) || result.command != GPResponseCommandType::GAME_RESULT) return;
    // A tournament's table is fetched apart.
    if (!session_->IsAsyncTournament() && (!result.data || !result.data->sessionSummaries)) return;
    session_->UpdateGameResult(result);
    std::exchange(onResult_, nullptr)();
}

}
