// Matches between two phones through the dedicated server.

#include "engine/net/LoopbackTransport.h"
#include "engine/net/NetworkPeer.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "tests/game/match/NetworkedMatch.h"

using namespace engine;
using namespace match;

namespace {

constexpr double frame = 1.0 / 60;

/// Everybody on one network on which a message takes 100 ms.
Wire SlowWire() {
    auto wire = std::make_shared<LoopbackTransport::Wire>();
    wire->delay = 6;
    return [wire] { return std::make_unique<LoopbackTransport>(wire); };
}

std::string Mirrored(const std::string& verdict) {
    size_t blank = verdict.find(' '), colon = verdict.find(':');
    return verdict.substr(0, blank + 1) + verdict.substr(colon + 1) + ":" +
           verdict.substr(blank + 1, colon - blank - 1);
}

struct Match {
    Wire wire = SlowWire();
    ServerApp server{wire};
    Phone first{"court", server.port, wire};
    Phone second{"court", server.port, wire};

    void Play(double seconds) {
        for (double passed = 0; passed < seconds && !(first.won && second.won); passed += frame) {
            server.Step(frame);
            first.Play(frame);
            second.Play(frame);
        }
    }
};

}

TEST(NetworkedMatch, IsTheSameOnBothPhones) {
    Match match;
    match.Play(600);
    ASSERT_TRUE(match.first.won && match.second.won);
    EXPECT_NE(*match.first.won, *match.second.won);
    std::vector<std::string> mirrored;
    for (const auto& verdict : match.second.verdicts) mirrored.push_back(Mirrored(verdict));
    EXPECT_EQ(match.first.verdicts, mirrored);
}
