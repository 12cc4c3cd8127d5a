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
    Phone(std::string room, uint16_t port, const Wire& wire = {});
    ~Phone() { Close(); }

    match::NetworkManager* Session();
    /// One frame of the phone and its player.
    void Play(double seconds);

    /// Every verdict that this phone applied, with its own points first.
    std::vector<std::string> verdicts;
    std::optional<bool> won;
    int pointsToWin = 7;
    bool swings = true;

private:
    void EndPlay() override;
    void Join();
    void Swing(match::GameInstance& game);

    bool joined_ = false;
    double nextReady_ = 0, nextServe_ = 0;
    std::shared_ptr<const match::Trajectory> answered_;
    engine::Subscription ended_;
};

/// As a phone writes it: the verdict, and the points of one side and the other.
std::string Verdict(match::BallState state, int mine, int theirs);
