#include "game/api/JoinedCall.h"

#include "engine/event/WhileAlive.h"

namespace api {

void JoinedCall::Ask(Callback onAnswer) {
    waiting_.push_back(std::move(onAnswer));
    if (!isUnderWay_) Send();
}

void JoinedCall::Refresh() {
    if (!isUnderWay_ && Time().realTime >= nextRefresh_) Send();
}

void JoinedCall::Renew() { isUnderWay_ ? void(isOutdated_ = true) : Send(); }

void JoinedCall::Send() {
    isUnderWay_ = true;
    isOutdated_ = false;
    send_(WhileAlive(this, &JoinedCall::OnAnswer));
}

void JoinedCall::OnAnswer(const NetworkResponse& answer) {
    if (isOutdated_) return Send();
    isUnderWay_ = false;
    nextRefresh_ = Time().realTime + pause_;
    for (const Callback& tell : std::exchange(waiting_, {}))
        if (tell) tell(answer);
}

}
