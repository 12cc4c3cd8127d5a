/*
 * Joins the app's streaming client to the back end's socket handler by plain calls. What each side
 * sends waits in its own queue, `Outbox` or `MemorySocket`, until `Step` delivers it. The client's
 * frames go first, so an immediate answer arrives in the same step. `Step` also notices when a
 * line has to end, tells both sides, and opens the next one. The client is held weakly, so it ends
 * when the app lets go of it.
 */
#include "tests/support/MemoryChannel.h"

#include "engine/stream/StreamProtocol.h"
#include "game/backend/Backend.h"

using namespace engine;

struct MemorySocket : ServerSocket {
    bool isAccepted = false;
    /// With the status of a refusal, else 0.
    std::optional<int> ended;
    std::vector<std::string> frames;
    /// Expires when the back end that took it is started anew.
    std::weak_ptr<bool> server;

    void Accept() override { isAccepted = true; }
    void Refuse(int status) override { ended = status; }
    void Send(std::string text) override {
        // Nothing is added after the end, but frames from before it are still delivered.
        if (!ended) frames.push_back(std::move(text));
    }
    void Close() override { ended = 0; }
    void Cut() override { ended = 0; }
};

namespace {

Global<std::shared_ptr<bool>> ServersLife{[] { return std::make_shared<bool>(); }};

struct Outbox : StreamProtocol::Line {
    std::optional<StreamSettings> opening;
    bool isOpen = false;
    std::vector<std::string> frames;

    void Open(const StreamSettings& settings) override { opening = settings; }
    void Send(std::string frame) override { frames.push_back(std::move(frame)); }
    // Also forgets unsent frames and an opening that no step has served yet.
    void Close() override { *this = {}; }
};

}

class MemoryChannel::Client {
public:
    // Stands before `protocol`, which keeps using it: members are built in this order and
    // destroyed in reverse.
    Outbox line;
    StreamProtocol protocol{line};
};

MemoryChannel::MemoryChannel(TestBackend& server) : server_(server) {
    // Captures the shared holder instead of `this`, so the function can still be called when the
    // channel is gone.
    StreamingClient::Make = [current = client_] {
        auto client = std::make_shared<Client>();
        client->protocol.AdvanceTo(Time().realTime);
        *current = client;
        // Points to the protocol but owns the whole `Client`, so the line lives as long as the
        // app's pointer.
        return std::shared_ptr<StreamingClient>(client, &client->protocol);
    };
}

MemoryChannel::~MemoryChannel() {
    if (socket_) server_([&](backend::Backend&) { socket_->onClosed(); });
}

void MemoryChannel::Step(bool isOnline) {
    std::shared_ptr<Client> client = client_->lock();
    if (client) client->protocol.AdvanceTo(Time().realTime);
    bool isWanted = client && client->line.isOpen;

    // A line goes on only while the client wants it, there is a network, and the back end that
    // accepted it is still the same one.
    if (socket_ && isWanted && isOnline && !socket_->server.expired()) {
        if (isHeld) return;
        server_([&](backend::Backend&) {
            for (const std::string& frame : std::exchange(client->line.frames, {}))
                if (!socket_->ended) socket_->onText(frame);
        });
        // A frame may make the client close the line; the frames after it are then dropped.
        for (const std::string& frame : std::exchange(socket_->frames, {}))
            if (client->line.isOpen) client->protocol.OnFrame(frame);
        if (!socket_->ended) return;
    }
    // Emptied before the calls, so the channel has no line while both sides hear of the end. A
    // client that closed the line itself isn't told.
    if (auto socket = std::exchange(socket_, nullptr)) {
        server_([&](backend::Backend&) { socket->onClosed(); });
        if (client && client->line.isOpen) client->protocol.OnLineClosed(0, "The line broke");
    }

    // Comes after the break, so a client that asks for a new line at once gets it in this step.
    if (!client || !client->line.opening) return;
    const StreamSettings& settings = connects.emplace_back(*std::exchange(client->line.opening, std::nullopt));
    auto socket = std::make_shared<MemorySocket>();
    if (isOnline)
        server_([&](backend::Backend& backend) {
            socket->server = *ServersLife;
            backend.Server().onSocket({.headers = settings.headers}, socket);
        });
    // The back end must have decided when `onSocket` returns. A refusal passes on its status, and
    // without a network it is 0.
    if (!socket->isAccepted) return client->protocol.OnLineClosed(socket->ended.value_or(0), "No line");
    socket_ = socket;
    // What the client sends on opening waits in the outbox for the next step.
    client->line.isOpen = true;
    client->protocol.OnLineOpened();
}
