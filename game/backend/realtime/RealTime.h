#pragma once

#include "game/backend/realtime/PhoneConnection.h"
#include "game/backend/users/Sessions.h"

namespace backend {

/// The server's end of the real-time channel. Other services push to items and hear the phones' messages here. A push
/// leaves once the books are written.
///
///     realTime.PushCommand(userId, "USER_XP_UPDATE", ToJson(xp));
///     realTime.Hear("FIND_MATCH", [this](const Session& from, const Json& message) { ... });
class RealTime : public Service {
public:
    /// Throws a `Refusal` to deny the message.
    using Listener = std::function<void(const Session& from, const Json& message)>;
    /// Whom the `userId` of a message may name. With `Anybody` that is the listener's to check.
    enum class About { Sender, Anybody };

    explicit RealTime(Backend& backend);

    /// To every phone that has subscribed the item, also one that is in a tunnel. An item's name ends in "::" and the
    /// id of the one user who may subscribe it. Throws when the message is too large to travel.
    void Push(const std::string& item, const std::string& message) { Send(item, message, true); }
    /// The same, but not kept as the item's last value: for items that come and go with a match. With a session only to
    /// its phone.
    void Tell(const std::string& item, const std::string& message, const std::string& sessionId = "") {
        Send(item, message, false, sessionId);
    }
    /// On the user's global item.
    void PushCommand(const std::string& userId, std::string_view command, Json data);
    /// On the global item of every user who is connected. Not kept as its last value, which is for his own news.
    void TellEverybody(std::string_view command, const Json& data);
    /// One listener for each command. A message that nobody hears is denied and printed.
    void Hear(std::string command, Listener listener, About about = About::Sender) {
        listeners_[std::move(command)] = {std::move(listener), about};
    }

    /// Told when a phone has begun to listen: the user's id and the item.
    void WhenSubscribed(std::function<void(const std::string& userId, const std::string& item)> listener) {
        subscriptionListeners_.push_back(std::move(listener));
    }

    /// A phone that can be reached right now has subscribed it; with a session, that one.
    bool IsHeard(const std::string& item, const std::string& sessionId = "") const;
    bool IsConnected(const std::string& userId, const std::string& sessionId = "") const;
    /// He is connected, and what is pushed now, maybe to this item, will arrive for all that anybody can tell.
    bool IsListening(const std::string& userId, const std::string& sessionId = "", const std::string& item = "") const;

    /// Ends every socket without a word, as a lost network does.
    void CutSockets();

private:
    /// A socket, and the connection that it has opened.
    struct Caller {
        Session session;
        std::weak_ptr<ServerSocket> socket;
        std::weak_ptr<PhoneConnection> connection;
    };

    /// One user's connections, without a look at all the others'.
    auto ConnectionsOf(std::string_view userId) const {
        return std::ranges::subrange(connections_.lower_bound(fmt::format("{} ", userId)),
                                     connections_.lower_bound(fmt::format("{}!", userId)));
    }
    void Send(const std::string& item, const std::string& message, bool isKept, const std::string& sessionId = "");
    void Admit(const WebRequest& request, const std::shared_ptr<ServerSocket>& socket);
    void OnText(Caller& caller, const std::string& text);
    /// Once, however often the message comes.
    void Answer(const std::shared_ptr<PhoneConnection>& connection, int64_t id, const std::string& envelope);
    std::optional<Json> ObjectionTo(const Session& session, const Json& open) const;
    void Open(Caller& caller, const Json& frame);
    void Subscribe(PhoneConnection& connection, const Json& frame);
    /// Why the message is denied; none when it was processed.
    std::optional<std::string> Process(const Session& from, const std::string& envelope);
    Json Decrypt(const Session& from, const std::string& envelope) const;
    void ForgetExpired();
    void EndOldestBeyondLimit(const std::string& userId);
    void EndSession(const Session& session);

    Backend& backend_;
    Sessions& sessions_;
    Accounts& accounts_;
    /// By their names, which begin with the user's id and a blank.
    std::map<std::string, std::shared_ptr<PhoneConnection>> connections_;
    int64_t lastConnection_ = 0;
    std::map<std::string, std::pair<Listener, About>> listeners_;
    std::vector<std::function<void(const std::string& userId, const std::string& item)>> subscriptionListeners_;
    Subscription loggedOut_;
};

}
