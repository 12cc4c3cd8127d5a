#pragma once
// A match server and its phones in one process, without a scene.

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/match/simulation/GameInstance.h"
#include "game/match/simulation/MatchView.h"
#include "game/match/simulation/Trajectory.h"
#include "tests/support/Test.h"

namespace engine {
class Transport;
}

namespace match {
class NetworkManager;
}

/// Makes a transport for one machine.
using Wire = std::function<std::unique_ptr<engine::Transport>()>;

/// The sessions of its rooms, and what it decided in each.
class ServerApp : public engine::TestApp {
public:
    explicit ServerApp(const Wire& wire = {});

    /// Null when there is none.
    match::NetworkManager* Session(const std::string& room);
    uint16_t port;

private:
    /// Rooms write their logs into the working folder.
    struct Folder {
        Folder();
        ~Folder();
        std::string before;
        engine::TestFolder own;
    } folder_;
};

/// A phone whose player is never tired: it gets ready, serves, and swings once at each ball within reach.
class Phone : public engine::TestApp, public match::MatchView {
public:
    Phone(std::string room, uint16_t port, const Wire& wire = {}, const std::string& user = "");
    ~Phone() { Close(); }

    match::NetworkManager* Session();
    /// One frame of the phone and its player.
    void Play(double seconds);

    /// Every verdict that this phone applied, with its own points first.
    std::vector<std::string> verdicts;
    std::optional<bool> won;
    /// The first phone chooses it.
    int court = 5;
    /// What its champ wears: templates.
    std::vector<std::string> gear;

private:
    void EndPlay() override;
    void Join();
    void Swing(match::GameInstance& game);

    bool joined_ = false;
    double nextReady_ = 0, nextServe_ = 0;
    std::shared_ptr<const match::Trajectory> answered_;
    engine::Subscription ended_;
};

constexpr double frame = 1.0 / 60;

/// Everybody on one network, on which a message takes 100 ms.
Wire SlowWire();

/// Two phones in one room.
struct PhonePair {
    PhonePair(const std::string& room, uint16_t port, const Wire& wire) : PhonePair(room, port, port, wire) {}
    PhonePair(const std::string& room, uint16_t firstPort, uint16_t secondPort, const Wire& wire)
        : first(room, firstPort, wire, "ann"), second(room, secondPort, wire, "bob") {}

    void Play() {
        first.Play(frame);
        second.Play(frame);
    }
    bool IsOver() const { return first.won && second.won; }
    /// The verdicts of the second phone as the first one sees them.
    std::vector<std::string> Mirrored() const;
    /// One of them has won, and both have seen the same match.
    void ExpectSameMatch() const;

    Phone first, second;
};

/// A server with one room, "court".
struct OnlineMatch {
    Wire wire = SlowWire();
    ServerApp server{wire};
    PhonePair phones{"court", server.port, wire};

    /// False when the time is over first.
    bool PlayUntil(const std::function<bool()>& done, double seconds = 600);
    void Play(double seconds) {
        PlayUntil([] { return false; }, seconds);
    }
    /// The server's.
    match::GameInstance& Game();
};
