#pragma once

#include <deque>
#include <map>

#include "engine/data/Json.h"
#include "engine/web/WebServer.h"
#include "game/Namespaces.h"
#include "game/backend/Session.h"

namespace backend {

/// One phone's subscriptions, numbered updates and answered messages. It outlives a lost socket for a while, so that
/// the phone misses nothing and nothing is done twice.
class PhoneConnection {
public:
    explicit PhoneConnection(Session session) : session(std::move(session)) {}

    const Session session;
    /// Rises from one to the next.
    int64_t number = 0;
    /// Of its user's items. All his connections share them, and the last one takes them with it.
    std::shared_ptr<std::map<std::string, Json>> lastValues = std::make_shared<std::map<std::string, Json>>();

    bool Owns(const std::string& item) const { return item.ends_with("::" + session.userId); }

    /// It still has every update behind that one.
    bool CanResume(int64_t lastSeen) const;
    /// Takes the place of the socket before it, and sends what the phone has missed.
    void Attach(std::shared_ptr<ServerSocket> socket, int64_t lastSeen);
    bool Uses(const std::shared_ptr<ServerSocket>& socket) const { return socket_ == socket; }
    bool IsAttached() const { return socket_ != nullptr; }
    /// Phones say something every few seconds. One that doesn't may be gone, though its socket isn't.
    bool IsSilent() const;
    void NoteSign();
    void Cut();
    void End(const Json& lastFrame);
    bool IsExpired() const;

    void Send(const Json& frame);
    /// The value is the item's last one, if it has any.
    void Subscribe(const Json& request, const Json* value);
    void Unsubscribe(int64_t id);
    bool HasSubscribed(const std::string& item) const;
    void Update(const std::string& item, const Json& value);
    /// A phone's message that wasn't here before. One that comes again only gets its result again.
    bool IsNew(int64_t id) const { return denials_.empty() || id > denials_.rbegin()->first; }
    /// Why it was denied, or none.
    void Note(int64_t id, std::optional<std::string> denial);
    void Answer(int64_t id);

private:
    struct Item {
        std::string name;
        std::vector<const char*> fields;
    };

    struct Frame {
        double madeAt = 0;
        std::string text;
    };

    void SendUpdate(int64_t id, const Item& item, const Json& value, bool isSnapshot);
    void DropOldest();
    void DropArrived();

    std::shared_ptr<ServerSocket> socket_;
    double lostAt_ = 0, heardAt_ = 0;
    std::map<int64_t, Item> items_;
    int64_t lastUpdate_ = 0;
    /// The latest ones, sent or not.
    std::deque<Frame> updates_;
    size_t updateBytes_ = 0;
    std::map<int64_t, std::optional<std::string>> denials_;
};

}
