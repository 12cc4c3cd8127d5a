#include "game/backend/realtime/RealTime.h"

#include <ranges>

#include "engine/crypto/Aes.h"
#include "engine/crypto/SecureRandom.h"
#include "engine/stream/StreamFrame.h"
#include "game/messaging/SubscriptionFactory.h"

namespace backend {

using namespace messaging::LSMessageConstants;

namespace {

/// More phones than anybody has. Whatever a user hears waits for each of his connections.
constexpr ptrdiff_t MostForUser = 5;

/// Leaves room for the rest of an update's frame.
constexpr size_t MostValueBytes = MaxStreamFrameBytes - 1024;
constexpr const char* Failure = "Something went wrong.";

std::string Header(const WebRequest& request, std::string_view name) {
    const std::string* value = request.headers.Find(name);
    return value ? *value : "";
}

std::string GlobalItem(const Backend& backend, const std::string& userId) {
    return messaging::SubscriptionFactory::GetGlobalSubscription(backend.AppId(), userId).itemName;
}

std::string CommandText(std::string_view command, Json data) {
    return Json().Set(COMMAND_KEY, command).Set(DATA_KEY, std::move(data)).ToString();
}

std::string_view OwnerOf(std::string_view item) {
    size_t end = item.rfind("::");
    return end == std::string_view::npos ? "" : item.substr(end + 2);
}

bool IsOf(const PhoneConnection& connection, const std::string& sessionId) {
    return sessionId.empty() || connection.session.id == sessionId;
}

Json ErrorFrame(int code, std::string_view text) { return StreamFrame("error").Set("code", code).Set("text", text); }

}

RealTime::RealTime(Backend& backend)
    : backend_(backend),
      sessions_(backend.Get<Sessions>()),
      accounts_(backend.Get<Accounts>()),
      loggedOut_(sessions_.OnLoggedOut.Add(
          [this](const Session& session) { TheBooks().WhenSaved([this, session] { EndSession(session); }); })) {
    backend.Server().onSocket = std::bind_front(&RealTime::Admit, this);
}

void RealTime::Send(const std::string& item, const std::string& message, bool isKept, const std::string& sessionId) {
    Json value = Json().Set(MESSAGE_FIELD, message).Set(TIMESTAMP_FIELD, std::to_string(NowInMilliseconds()));
    if (value.ToString().size() > MostValueBytes) throw std::length_error("The push to " + item + " is too large");
    TheBooks().WhenSaved([this, item, value, isKept, sessionId] {
        for (const auto& [name, connection] : ConnectionsOf(OwnerOf(item))) {
            if (connection->IsExpired()) continue;
            if (IsOf(*connection, sessionId)) connection->Update(item, value);
            if (isKept) (*connection->lastValues)[item] = value;
        }
    });
}

void RealTime::PushCommand(const std::string& userId, std::string_view command, Json data) {
    Push(GlobalItem(backend_, userId), CommandText(command, std::move(data)));
}

void RealTime::TellEverybody(std::string_view command, const Json& data) {
    ForgetExpired();
    std::set<std::string> users;
    for (const auto& [name, connection] : connections_) users.insert(connection->session.userId);
    for (const std::string& userId : users) Tell(GlobalItem(backend_, userId), CommandText(command, data));
}

bool RealTime::IsHeard(const std::string& item, const std::string& sessionId) const {
    return std::ranges::any_of(ConnectionsOf(OwnerOf(item)) | std::views::values, [&](const auto& one) {
        return one->IsAttached() && one->HasSubscribed(item) && IsOf(*one, sessionId);
    });
}

bool RealTime::IsConnected(const std::string& userId, const std::string& sessionId) const {
    return std::ranges::any_of(ConnectionsOf(userId) | std::views::values,
                               [&](const auto& one) { return one->IsAttached() && IsOf(*one, sessionId); });
}

bool RealTime::IsListening(const std::string& userId, const std::string& sessionId, const std::string& item) const {
    return std::ranges::any_of(ConnectionsOf(userId) | std::views::values, [&](const auto& one) {
        return one->IsAttached() && !one->IsSilent() && IsOf(*one, sessionId) &&
               (item.empty() || one->HasSubscribed(item));
    });
}

void RealTime::CutSockets() {
    for (auto& [name, connection] : connections_) connection->Cut();
}

void RealTime::Admit(const WebRequest& request, const std::shared_ptr<ServerSocket>& socket) {
    std::optional<Session> session = sessions_.Find(Header(request, "QEL-USER-AUTH-TOKEN"), TokenUse::Channel);
    if (!session || Header(request, "QEL-APP-ID") != backend_.AppId()) return socket->Refuse(401);
    if (accounts_.IsBanned(session->userId)) return socket->Refuse(403);

    auto caller = std::make_shared<Caller>(Caller{*session, socket});
    socket->onText = [this, caller](const std::string& text) { OnText(*caller, text); };
    socket->onClosed = [caller] {
        auto connection = caller->connection.lock();
        if (connection && connection->Uses(caller->socket.lock())) connection->Cut();
    };
    socket->Accept();
}

void RealTime::OnText(Caller& caller, const std::string& text) {
    std::optional<Json> frame = ReadStreamFrame(text);
    if (!frame) return caller.socket.lock()->Close();
    std::string type = (*frame)["type"].AsText();
    int64_t id = (*frame)["id"].AsInt64();
    std::shared_ptr<PhoneConnection> connection = caller.connection.lock();
    if (connection) connection->NoteSign();
    if (!connection) {
        if (type == "open") Open(caller, *frame);
    } else if (type == "subscribe") {
        Subscribe(*connection, *frame);
    } else if (type == "unsubscribe") {
        connection->Unsubscribe(id);
    } else if (type == "send") {
        Answer(connection, id, (*frame)["text"].AsText());
    } else if (type == "alive") {
        connection->Send(StreamFrame("alive"));
    }
}

void RealTime::Answer(const std::shared_ptr<PhoneConnection>& connection, int64_t id, const std::string& envelope) {
    bool isNew = connection->IsNew(id);
    if (isNew) connection->Note(id, Process(connection->session, envelope));
    TheBooks().WhenSaved([connection, id] { connection->Answer(id); });
    TheBooks().WhenUndone([connection, id, isNew] {
        if (isNew) connection->Note(id, Failure);
        connection->Answer(id);
    });
}

std::optional<Json> RealTime::ObjectionTo(const Session& session, const Json& open) const {
    if (open["adapterSet"].AsText() != LS_ADAPTER_SET) return ErrorFrame(400, "There is no such adapter set.");
    if (open["user"].AsText() != backend_.AppId() + "_" + session.userId)
        return ErrorFrame(403, "This is not the token's user.");
    if (!sessions_.SharedKeyOf(session.id)) return ErrorFrame(401, "Logged out.");
    return std::nullopt;
}

void RealTime::Open(Caller& caller, const Json& frame) {
    std::shared_ptr<ServerSocket> socket = caller.socket.lock();
    if (std::optional<Json> error = ObjectionTo(caller.session, frame)) {
        socket->Send(error->ToString());
        return socket->Close();
    }
    ForgetExpired();
    int64_t last = frame["last"].AsInt64();
    auto found = connections_.find(frame["connection"].AsText());
    bool resumed =
        found != connections_.end() && found->second->session.id == caller.session.id && found->second->CanResume(last);
    if (!resumed) {
        auto fresh = std::make_shared<PhoneConnection>(caller.session);
        fresh->number = ++lastConnection_;
        for (const auto& [name, other] : ConnectionsOf(caller.session.userId)) fresh->lastValues = other->lastValues;
        found = connections_.emplace(caller.session.userId + " " + NewGuid(), fresh).first;
    }

    socket->Send(StreamFrame("opened").Set("connection", found->first).Set("resumed", resumed).ToString());
    found->second->Attach(socket, resumed ? last : 0);
    caller.connection = found->second;
    EndOldestBeyondLimit(caller.session.userId);
}

void RealTime::Subscribe(PhoneConnection& connection, const Json& frame) {
    std::string item = frame["item"].AsText();
    bool wasSubscribed = connection.HasSubscribed(item);
    auto value = connection.lastValues->find(item);
    connection.Subscribe(frame, value == connection.lastValues->end() ? nullptr : &value->second);
    if (!wasSubscribed && connection.HasSubscribed(item))
        for (const auto& listener : subscriptionListeners_)
            Guarded("subscription", [&] { TheBooks().Do([&] { listener(connection.session.userId, item); }); });
}

std::optional<std::string> RealTime::Process(const Session& from, const std::string& envelope) {
    Json message = Decrypt(from, envelope);
    if (!message.IsObject()) return "The message can't be read.";
    auto listener = listeners_.find(message[COMMAND_KEY].AsText());
    if (listener == listeners_.end()) {
        CustomLogger::Log("RealTime", "Nobody hears " + Json(message[COMMAND_KEY].AsText().substr(0, 100)).ToString());
        return "The command is unknown.";
    }
    const auto& [hear, about] = listener->second;
    if (about == About::Sender && message["userId"].AsText(from.userId) != from.userId)
        return "The message is another user's.";
    std::optional<std::string> denial = Failure;
    Guarded("real-time message", [&] {
        try {
            TheBooks().Do([&] { hear(from, message); });
            denial.reset();
        } catch (const Refusal& refusal) {
            denial = refusal.detail;
        }
    });
    return denial;
}

Json RealTime::Decrypt(const Session& from, const std::string& envelope) const {
    Json parts = Json(envelope).AsJson();
    try {
        Bytes key = sessions_.SharedKeyOf(from.id).value_or(Bytes());
        return Json(AsText(AesCbcDecrypt(Base64Decode(parts["msg"].AsText()), key, Base64Decode(parts["iv"].AsText()))))
            .AsJson();
    } catch (const CryptoError&) {
        return nullptr;
    }
}

void RealTime::ForgetExpired() {
    std::erase_if(connections_, [](const auto& entry) { return entry.second->IsExpired(); });
}

void RealTime::EndOldestBeyondLimit(const std::string& userId) {
    auto his = ConnectionsOf(userId);
    if (std::ranges::distance(his) <= MostForUser) return;
    auto order = [](const auto& entry) { return std::pair(entry.second->IsAttached(), entry.second->number); };
    auto oldest = std::ranges::min_element(his, {}, order);
    oldest->second->End(ErrorFrame(409, "Too many phones."));
    connections_.erase(oldest);
}

void RealTime::EndSession(const Session& session) {
    std::erase_if(connections_, [&](const auto& entry) {
        if (entry.second->session.id != session.id) return false;
        entry.second->End(ErrorFrame(401, "Logged out."));
        return true;
    });
}

}
