#include "game/battle/gameplay/LateResult.h"

#include "game/battle/flow/BattleSession.h"
#include "game/messaging/LSMessageService.h"

namespace battle {

namespace {

/// The server takes a phone that listens for one that still plays, and one that is connected and has been silent for so
/// long has left.
constexpr int SecondsUntilGone = 8;

}

LateResult::LateResult(std::shared_ptr<BattleSession> session, Ref<messaging::IMessageService> channel,
                       std::function<void()> onResult)
    : session_(session), link_(session, channel), onResult_(std::move(onResult)) {
    gate_->ListenForRewards();
    if (link_.HasSentGameEnd(session_->selfUserId))
        link_.Subscribe(this);
    else // he has left amid the match, and must not keep his opponent waiting
        silence_.Every(1, WhileAlive(this, &LateResult::KeepSilent));
}

void LateResult::KeepSilent() {
    silentSeconds_ = messaging::LSMessageService::Instance()->Connected() ? silentSeconds_ + 1 : 0;
    if (silentSeconds_ < SecondsUntilGone) return;
    silence_.End();
    link_.Subscribe(this);
}

/// When the match is over, the server answers each of these with its result.
void LateResult::OnSubscribedToItemName(const std::string& itemName) {
    if (!link_.IsItem(itemName)) return;
    link_.gameSessionConnected = true;
    session_->gameEnds.IsEmpty() ? link_.SendReady() : link_.SendGameEndsAgain();
}

void LateResult::OnMessageReceived(const std::string& message) {
    GamePlayResponse<SessionEndResponse> result;
    if (!onResult_ || !TryReadJson(message, result) || result.command != GPResponseCommandType::GAME_RESULT) return;
    // A tournament's table is fetched apart.
    if (!session_->IsAsyncTournament() && (!result.data || !result.data->sessionSummaries)) return;
    session_->UpdateGameResult(result);
    gate_->Hold(std::exchange(onResult_, nullptr));
}

}
