#pragma once

#include <functional>
#include <optional>

#include "game/api/UserCall.h"

// Calls whose answer is a record, or a list of them.
//
//     CallServer<UserStats>(call, [](int64_t code, const std::optional<UserStats>& stats) { ... });

namespace api {

/// The status for a server that reports success with an answer that can't be read.
constexpr int64_t UnreadableAnswer = 502;

/// The HTTP status, 0 without a network; and the answer exactly when the call has succeeded.
template <class T>
using OnAnswer = std::function<void(int64_t code, const std::optional<T>& answer)>;

template <class T>
UserCall::Callback Reading(OnAnswer<T> onAnswer) {
    return [onAnswer = std::move(onAnswer)](const NetworkResponse& response) {
        std::optional<T> answer;
        if (response.isSuccess) TryReadJson(response.data, answer);
        onAnswer(response.isSuccess && !answer ? UnreadableAnswer : response.responseCode, answer);
    };
}

/// GET
template <class T>
void CallServer(const UserCall& call, OnAnswer<T> onAnswer) {
    call.Get(Reading<T>(std::move(onAnswer)));
}
/// POST; the body may be nullptr.
template <class T, class Body>
void CallServer(const UserCall& call, const Body& body, OnAnswer<T> onAnswer) {
    call.Post(Reading<T>(std::move(onAnswer)), body);
}

}
