#include "game/backend/games/Referee.h"

#include <ranges>

#include "engine/net/NetworkPeer.h"

namespace backend {

namespace {

/// In seconds. The phones wait for their result meanwhile.
constexpr float LongestWait = 1;
/// Question and answer must each fit into a message.
constexpr size_t MostAtOnce = 500;

}

Referee::Referee(Backend& backend) {
    backend.EachFrame([this] { Turn(); });
}

void Referee::Turn() {
    if (questions_.empty() || Network().IsClient()) return;
    if (asked_ == 0) return AskAll();
    match::RoomReports reports;
    // Without an answer those who came meanwhile needn't wait for another one.
    if (!TryReadJson(Network().DisconnectReason(), reports)) asked_ = questions_.size();
    while (asked_ > 0) {
        --asked_;
        Question answered = std::move(questions_.front());
        questions_.pop_front();
        answered.onReport(reports[answered.matchId]);
    }
}

void Referee::AskAll() {
    asked_ = std::min(questions_.size(), MostAtOnce);
    Json rooms;
    for (const Question& question : questions_ | std::views::take(asked_)) rooms.Set(question.matchId, question.match);
    std::string text = Json().Set("reportsOf", rooms).ToString();
    Network().connectionData = Bytes(text.begin(), text.end());
    Network().address = address;
    Network().approvalTimeout = LongestWait;
    Network().StartClient();
}

}
