#pragma once

#include <deque>

#include "game/backend/Backend.h"
#include "game/match/network/RoomReport.h"

namespace backend {

/// Asks the match server how matches stand: about many at once that wait for its word. It answers as it does to a phone
/// that it turns away, with the reason.
class Referee : public Service {
public:
    using OnReport = std::function<void(const match::RoomReport&)>;

    explicit Referee(Backend& backend);

    /// The match server's host. Nobody is asked while it is empty.
    std::string address;

    /// About the event's match, as `NetworkManager::Report` takes it. An empty report comes when the match server
    /// doesn't know it, or can't be reached.
    void Ask(const std::string& matchId, Json match, OnReport onReport) {
        questions_.push_back({matchId, std::move(match), std::move(onReport)});
    }

private:
    struct Question {
        std::string matchId;
        Json match;
        OnReport onReport;
    };

    void Turn();
    void AskAll();

    std::deque<Question> questions_;
    /// So many of the first ones are on their way.
    size_t asked_ = 0;
};

}
