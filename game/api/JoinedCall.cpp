/*
 * Lets many callers share one request: Ask queues a callback, and OnAnswer empties the queue with
 * one answer.
 */
#include "game/api/JoinedCall.h"

#include "engine/event/WhileAlive.h"

namespace api {

/// After so many seconds without an answer none is expected any more.
constexpr double LongestWait = 30;

bool JoinedCall::IsUnderWay() const { return sentAt_ && Time().realTime < *sentAt_ + LongestWait; }

void JoinedCall::Ask(Callback onAnswer) {
    waiting_.push_back(std::move(onAnswer));
    if (!IsUnderWay()) Send();
}

void JoinedCall::Refresh() {
    if (!IsUnderWay() && Time().realTime >= nextRefresh_) Send();
}

void JoinedCall::Renew() { IsUnderWay() ? void(isOutdated_ = true) : Send(); }

void JoinedCall::Send() {
    sentAt_ = Time().realTime;
    isOutdated_ = false;
    send_(WhileAlive(this, &JoinedCall::OnAnswer));
}

void JoinedCall::OnAnswer(const NetworkResponse& answer) {
    // This answer may predate the change, so it is dropped and the waiting callers get the next
    // one.
    if (isOutdated_) return Send();
    sentAt_.reset();
    nextRefresh_ = Time().realTime + pause_;
    // The list is emptied first and sentAt_ is already reset, so an Ask made inside a callback
    // starts a new round instead of changing the list being walked.
    for (const Callback& tell : std::exchange(waiting_, {}))
        if (tell) Guarded("joined call", [&] { tell(answer); });
}

}
