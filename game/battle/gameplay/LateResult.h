#pragma once

#include "game/battle/gameplay/GameSessionLink.h"
#include "game/battle/gameplay/ResultGate.h"
#include "game/common/threading/OwnedTimer.h"
#include "game/messaging/IMessageReceiver.h"

namespace battle {

/// After a match that its phone has left without the server's result: asks for it at each new connection, and reports
/// once when the session has it.
class LateResult : public Object, public messaging::IMessageReceiver {
public:
    LateResult(std::shared_ptr<BattleSession> session, Ref<messaging::IMessageService> channel,
               std::function<void()> onResult);
    ~LateResult() override { link_.Unsubscribe(); }

    void OnSubscribedToItemName(const std::string& itemName) override;
    void OnUnSubscribedFromItemName(const std::string&) override { link_.gameSessionConnected = false; }
    void OnMessageReceived(const std::string& message) override;

private:
    void KeepSilent();

    std::shared_ptr<BattleSession> session_;
    GameSessionLink link_;
    std::function<void()> onResult_;
    std::shared_ptr<ResultGate> gate_ = std::make_shared<ResultGate>();
    OwnedTimer silence_;
    int silentSeconds_ = 0;
};

}
