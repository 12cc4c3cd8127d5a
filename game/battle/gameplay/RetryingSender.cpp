/*
 * Each try reports to Reset or OnFailure, and a failure books the next try on the one timer.
 */
#include "game/battle/gameplay/RetryingSender.h"

namespace battle {

void RetryingSender::Send(const Letter& letter) {
    channel_->SendMessage(*letter.message, true, WhileAlive(this, &RetryingSender::Reset),
                          WhileAlive(this, [this, letter] { OnFailure(letter); }));
}

void RetryingSender::Reset() {
    retry_.End();
    attempts_ = 0;
}

void RetryingSender::OnFailure(const Letter& letter) {
    if (letter.onFailure) letter.onFailure();
    // With attempts_ at 0, 1 and 2 another try is booked; at 3 the letter is given up.
    if (attempts_ < MaxAttempts) return retry_.After(1, WhileAlive(this, [this, letter] { Retry(letter); }));
    Reset();
    CustomLogger::LogError(letter.givenUp);
}

void RetryingSender::Retry(const Letter& letter) {
    if (!mayRetry_()) return;
    ++attempts_;
    Send(letter);
}

}
