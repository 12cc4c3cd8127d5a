/*
 * Runs the client's side of a stream as a state machine over a line: off, opening, open or
 * pausing. User calls, line events and frames move it, and `AdvanceTo` supplies the time for
 * heartbeats, silence and retries. Items and messages are kept by id across a loss. With the
 * connection's name and the number of the last update, `OnOpened` can resume where it broke off;
 * otherwise `ForgetConnection` resets what was tied to the old connection.
 */
#include "engine/stream/StreamProtocol.h"

#include "engine/stream/StreamFrame.h"

namespace engine {

namespace {

// Silence of 10 seconds only changes the status; 15 seconds drop the line. The first must stay the
// smaller, or the stalled status would not show.
constexpr double StalledSeconds = 10;
constexpr double GiveUpSeconds = 15;
/// What the last attempt to resume is given before the server forgets the connection.
constexpr double LastAttemptSeconds = 2;

/// Else a listener that fails would end the client's thread, and with it the whole channel.
template <class Listener, class... Params, class... Args>
void Tell(const std::shared_ptr<Listener>& listener, void (Listener::*news)(Params...), const Args&... args) {
    // The arguments are deduced apart from the listener's parameters, so a plain character text
    // can turn into the `std::string` that a method expects.
    if (listener) Guarded("stream listener", [&] { ((*listener).*news)(args...); });
}

// A message gets one outcome because each caller either never stored it or lets go of it in
// `outgoing_`.
void Finish(const StreamMessage& message, MessageOutcome outcome) {
    Tell(message.listener, &IClientMessageListener::OnOutcome, outcome, message.text);
}

MessageOutcome OutcomeOf(std::string_view word) {
    if (word == "processed") return MessageOutcome::Processed;
    // A word that is not known counts as an error.
    return word == "denied" ? MessageOutcome::Denied : MessageOutcome::Error;
}

}

StreamProtocol::~StreamProtocol() {
    for (const auto& [id, outgoing] : outgoing_) Finish(outgoing.message, MessageOutcome::Aborted);
}

void StreamProtocol::Connect(StreamSettings settings) {
    // Compared before the new settings overwrite the old ones.
    bool moves = settings.serverAddress != settings_.serverAddress;
    settings_ = std::move(settings);
    if (moves) Tell(listener_, &IClientListener::OnPropertyChange, "serverAddress");
    // A waiting client doesn't sit out its pause: the next `AdvanceTo` opens the line.
    if (state_ == State::Pausing) retryAt_ = now_;
    if (state_ != State::Off) return;
    // After a refused token the name of the connection is still kept, but it means nothing to
    // another server.
    if (moves) ForgetConnection();
    pause_.Reset();
    Report(StreamStatus::Connecting);
    OpenLine();
}

void StreamProtocol::Disconnect() {
    // Forgetting first rules out a resume. Messages that were never sent stay and go out after a
    // later `Connect`.
    ForgetConnection();
    Stop();
}

void StreamProtocol::Subscribe(StreamSubscription subscription) {
    for (const auto& [id, item] : items_)
        if (item.subscription.item == subscription.item) return;
    int64_t id = ++lastId_;
    // Asked before the move below, which empties the subscription.
    if (state_ == State::Open) AskFor(id, subscription);
    items_[id] = {std::move(subscription)};
}

void StreamProtocol::Unsubscribe(const std::string& item) {
    auto found = std::ranges::find(items_, item, [](const auto& entry) { return entry.second.subscription.item; });
    if (found == items_.end()) return;
    // The id is remembered until the server confirms, so that a resumed connection repeats the
    // request if it was lost.
    if (!connection_.empty()) dropping_.insert(found->first);
    if (state_ == State::Open) AskToDrop(found->first);
    items_.erase(found);
}

void StreamProtocol::Send(StreamMessage message) {
    bool isOpen = state_ == State::Open;
    if (!isOpen && !message.waitForConnection) return Finish(message, MessageOutcome::Aborted);
    int64_t id = ++lastId_;
    std::string frame =
        StreamFrame("send").Set("id", id).Set("sequence", message.sequence).Set("text", message.text).ToString();
    // The limit applies to the whole frame, so a text of exactly 1,048,576 bytes is already too
    // large. The frame is kept as built, and a repeat carries the same id.
    if (frame.size() > MaxStreamFrameBytes) return Finish(message, MessageOutcome::Discarded);
    if (isOpen) line_.Send(frame);
    outgoing_[id] = {std::move(message), std::move(frame), isOpen};
}

void StreamProtocol::AdvanceTo(double now) {
    now_ = now;
    bool hasLine = state_ == State::Opening || state_ == State::Open;
    // Checked before the return for `Off`, since a connection kept after a refused token runs out
    // as well. An attempt under way is left to finish.
    if (!hasLine && !connection_.empty() && now_ >= forgetAt_) ForgetConnection();
    if (state_ == State::Off) return;
    if (state_ == State::Pausing) {
        if (now_ >= retryAt_) OpenLine();
    } else if (now_ - heardAt_ >= GiveUpSeconds) {
        Lose("The server is silent");
    } else if (state_ == State::Open) {
        KeepAlive();
    }
}

void StreamProtocol::KeepAlive() {
    if (now_ - heardAt_ >= StalledSeconds) Report(StreamStatus::Stalled);
    // `OnOpened` sets the first heartbeat one full interval ahead, so the pause below is not reset
    // before then.
    if (now_ < aliveAt_) return;
    aliveAt_ = now_ + settings_.heartbeatSeconds;
    line_.Send(StreamFrame("alive").ToString());
    // Only a connection that has lasted counts: one that breaks at once, again and again, is not tried in a loop.
    pause_.Reset();
}

void StreamProtocol::OpenLine() {
    state_ = State::Opening;
    // Silence is counted from the attempt. The old time would make the next `AdvanceTo` give up at
    // once.
    heardAt_ = now_;
    line_.Open(settings_);
}

void StreamProtocol::OnLineOpened() {
    Json frame = StreamFrame("open").Set("adapterSet", settings_.adapterSet).Set("user", settings_.user);
    // The state stays `Opening` until the server answers with "opened", which says whether the
    // resume worked.
    if (!connection_.empty()) frame.Set("connection", connection_).Set("last", lastUpdate_);
    line_.Send(frame.ToString());
}

// A refused token leaves the connection's name alone: with a renewed one it can still be resumed.
void StreamProtocol::OnLineClosed(int httpStatus, std::string_view reason) {
    // Only 401 and 403 end the attempts until the next `Connect`; any other close is retried.
    if (httpStatus != 401 && httpStatus != 403) return Lose(reason);
    Tell(listener_, &IClientListener::OnServerError, httpStatus, std::string(reason));
    Stop();
}

void StreamProtocol::Lose(std::string_view reason) {
    if (settings_.logger && settings_.logger->IsEnabled(IStreamLogger::Level::Warning))
        settings_.logger->Log(IStreamLogger::Level::Warning, "No connection:", reason);
    line_.Close();
    // Set only when an open connection breaks, so failed attempts don't extend the time for a
    // resume.
    if (state_ == State::Open) forgetAt_ = now_ + StreamResumeSeconds;
    state_ = State::Pausing;
    retryAt_ = now_ + pause_.Next();
    double lastAttempt = forgetAt_ - LastAttemptSeconds;
    // Lost at 100 seconds, the connection is forgotten at 130. If every attempt fails at once,
    // they come at 100, 101, 103, 107 and 115; the next would come at 131, too late, and is pulled
    // forward to 128.
    if (!connection_.empty() && now_ < lastAttempt) retryAt_ = std::min(retryAt_, lastAttempt);
    Report(StreamStatus::WillRetry);
}

void StreamProtocol::Stop() {
    line_.Close();
    state_ = State::Off;
    Report(StreamStatus::Disconnected);
}

// A message that was sent may have been processed, so a fresh connection never sends it again.
void StreamProtocol::ForgetConnection() {
    connection_.clear();
    lastUpdate_ = 0;
    dropping_.clear();
    // Refused items go back to `Asked` too, so a fresh connection tries them again. Only those
    // that were subscribed hear of the end.
    for (auto& [id, item] : items_)
        if (std::exchange(item.state, Item::State::Asked) == Item::State::Subscribed)
            Tell(item.subscription.listener, &ISubscriptionListener::OnUnsubscription);
    std::erase_if(outgoing_, [](const auto& entry) {
        if (entry.second.sent) Finish(entry.second.message, MessageOutcome::Aborted);
        return entry.second.sent;
    });
}

void StreamProtocol::Report(const char* status) {
    // Told only on a change, so `KeepAlive` and `OnFrame` may report the same status again and
    // again.
    if (std::exchange(status_, status) != status) Tell(listener_, &IClientListener::OnStatusChange, status);
}

void StreamProtocol::AskFor(int64_t id, const StreamSubscription& subscription) {
    line_.Send(StreamFrame("subscribe")
                   .Set("id", id)
                   .Set("item", subscription.item)
                   .Set("mode", subscription.mode)
                   .Set("fields", Json::Array(subscription.fields.begin(), subscription.fields.end()))
                   .Set("adapter", subscription.dataAdapter)
                   .Set("snapshot", subscription.snapshot)
                   .ToString());
}

void StreamProtocol::AskToDrop(int64_t id) { line_.Send(StreamFrame("unsubscribe").Set("id", id).ToString()); }

void StreamProtocol::OnFrame(std::string_view text) {
    struct Kind {
        std::string_view type;
        State when;
        void (StreamProtocol::*handle)(const Json&);
    };
    // A frame counts only in the state listed with its type; others are ignored, such as an update
    // before "opened".
    static constexpr Kind kinds[] = {
        {"opened", State::Opening, &StreamProtocol::OnOpened},
        {"error", State::Opening, &StreamProtocol::OnError},
        {"error", State::Open, &StreamProtocol::OnError},
        {"subscribed", State::Open, &StreamProtocol::OnSubscribed},
        {"refused", State::Open, &StreamProtocol::OnRefused},
        {"unsubscribed", State::Open, &StreamProtocol::OnUnsubscribed},
        {"update", State::Open, &StreamProtocol::OnUpdate},
        {"snapshotEnd", State::Open, &StreamProtocol::OnSnapshotEnd},
        {"result", State::Open, &StreamProtocol::OnResult},
    };
    std::optional<Json> frame = ReadStreamFrame(text);
    if (!frame) return Lose("Unreadable frame");
    if (state_ == State::Open) {
        // Any readable frame proves that the server lives, even one of an unknown type, and ends a
        // stall.
        heardAt_ = now_;
        Report(StreamStatus::Connected);
    }
    std::string type = (*frame)["type"].AsText();
    for (const Kind& kind : kinds)
        if (kind.type == type && kind.when == state_) return (this->*kind.handle)(*frame);
}

// Whatever has no answer yet is asked again, since it may have been lost with the socket. The server knows by the id
// what it has had.
void StreamProtocol::OnOpened(const Json& frame) {
    std::string connection = frame["connection"].AsText();
    if (connection.empty()) return Lose("Unreadable frame");
    // This must run before the new name is stored. It puts the items back to `Asked` and drops
    // sent messages, so the loops below serve a resumed and a fresh connection alike.
    if (!frame["resumed"].AsBool() || connection != connection_) ForgetConnection();
    connection_ = std::move(connection);
    state_ = State::Open;
    heardAt_ = now_;
    aliveAt_ = now_ + settings_.heartbeatSeconds;
    Report(StreamStatus::Connected);

    for (int64_t id : dropping_) AskToDrop(id);
    for (const auto& [id, item] : items_)
        if (item.state == Item::State::Asked) AskFor(id, item.subscription);
    for (auto& [id, outgoing] : outgoing_) {
        outgoing.sent = true;
        line_.Send(outgoing.frame);
    }
}

void StreamProtocol::OnError(const Json& frame) {
    Tell(listener_, &IClientListener::OnServerError, frame["code"].AsInt(), frame["text"].AsText());
    // Unlike a refused token, an error frame also gives up the connection's name.
    Disconnect();
}

StreamProtocol::Item* StreamProtocol::ItemOf(const Json& frame) {
    // An item may be gone while frames for its id are still on the way, so callers must expect
    // null.
    auto found = items_.find(frame["id"].AsInt64());
    return found == items_.end() ? nullptr : &found->second;
}

void StreamProtocol::Confirm(Item& item) {
    if (std::exchange(item.state, Item::State::Subscribed) != Item::State::Subscribed)
        Tell(item.subscription.listener, &ISubscriptionListener::OnSubscription);
}

void StreamProtocol::OnSubscribed(const Json& frame) {
    if (Item* item = ItemOf(frame)) Confirm(*item);
}

void StreamProtocol::OnRefused(const Json& frame) {
    Item* item = ItemOf(frame);
    if (!item) return;
    // A resume doesn't ask for a refused item again, since only `Asked` ones are requested.
    item->state = Item::State::Refused;
    Tell(item->subscription.listener, &ISubscriptionListener::OnSubscriptionError, frame["code"].AsInt(),
         frame["text"].AsText());
}

void StreamProtocol::OnUnsubscribed(const Json& frame) { dropping_.erase(frame["id"].AsInt64()); }

void StreamProtocol::OnUpdate(const Json& frame) {
    int64_t number = frame["number"].AsInt64();
    // Numbers run across all items of a connection. After 7, a 7 is a repeat and is skipped, 8 is
    // taken, and 9 breaks the line so that a resume can ask for what follows 7.
    if (number <= lastUpdate_) return;
    if (number - lastUpdate_ > 1) return Lose("An update is missing");
    // Counted before the item is looked up; otherwise an update for a dropped item would leave a
    // gap.
    lastUpdate_ = number;
    Item* item = ItemOf(frame);
    if (!item) return;
    Confirm(*item); // the confirmation itself may have been lost
    Tell(item->subscription.listener, &ISubscriptionListener::OnItemUpdate, frame["fields"],
         frame["snapshot"].AsBool());
}

void StreamProtocol::OnSnapshotEnd(const Json& frame) {
    if (Item* item = ItemOf(frame)) Tell(item->subscription.listener, &ISubscriptionListener::OnEndOfSnapshot);
}

void StreamProtocol::OnResult(const Json& frame) {
    // Taken out before the listener is told, so a repeated result for the same id finds nothing.
    if (auto answered = outgoing_.extract(frame["id"].AsInt64()))
        Finish(answered.mapped().message, OutcomeOf(frame["outcome"].AsText()));
}

}
