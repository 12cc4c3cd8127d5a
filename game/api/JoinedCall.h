#pragma once

#include <functional>
#include <optional>
#include <vector>

#include "engine/object/Object.h"
#include "game/api/NetworkResponse.h"

namespace api {

/// One request for what many ask for, such as the counts that badges, cards and popups want at the same time.
///
///     counts_ = std::make_shared<JoinedCall>(30, [](JoinedCall::Callback onAnswer) {
///         UserCall("wallet", "shopUserMetadata", "Shop").Post(std::move(onAnswer));
///     });
class JoinedCall : public Object {
public:
    using Callback = std::function<void(const NetworkResponse&)>;

    /// Seconds between an answer and the next request that nobody waits for.
    JoinedCall(double pause, std::function<void(Callback onAnswer)> send) : pause_(pause), send_(std::move(send)) {}

    /// Joins the request that is under way, else sends one.
    void Ask(Callback onAnswer);
    /// For whoever shows what there is. None within the pause.
    void Refresh();
    /// Something has changed: one that is under way may bring what was before, so another follows it.
    void Renew();

private:
    bool IsUnderWay() const;
    void Send();
    void OnAnswer(const NetworkResponse& answer);

    double pause_, nextRefresh_ = 0;
    std::optional<double> sentAt_;
    std::function<void(Callback)> send_;
    std::vector<Callback> waiting_;
    bool isOutdated_ = false;
};

}
