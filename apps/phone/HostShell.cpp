/*
 * Drives one match from the host's side by way of the game's messages. OnCreated registers the
 * component as the listener, OnStart hands over the match, and OnRestartCompletion answers the
 * game with the start of play. Either OnMatchFailed or OnGamePlayEnded quits the app, while
 * statistics and summary are only printed.
 */
#include "apps/phone/HostShell.h"

#include <array>

#include "engine/app/App.h"
#include "game/common/gameInteraction/PellmarGame.h"
#include "game/match/scene/PellmarRalvanto.h"

using namespace engine;
using gameInteraction::PellmarGame;

namespace {

/// In the order of `DarizeStatsEnum`.
constexpr std::array statistics{
    "perfect win",      "serve and volley", "long rallies",     "risky affairs",     "aces",        "critical shots",
    "smashes",          "deuce won",        "baseline winners", "balls hit",         "lob winners", "bullseyes",
    "racket abilities", "shoe abilities",   "outfit abilities", "headwear abilities"};

}

void HostShell::OnCreated() { PellmarGame::MessageHandler = Ref<gameInteraction::IPellmarGameMessageListener>(this); }

void HostShell::OnStart() {
    (*PellmarGame::instance)->Restart(match);
    match::PellmarRalvanto::MatchmakingRevealComplete = true;
}

void HostShell::OnRestartCompletion() { (*PellmarGame::instance)->StartGamePlay({}); }

void HostShell::OnMatchFailed() {
    fmt::print("The match could not begin.\n");
    // Read by Phone::Failed once the app has quit, and turned by Run into exit code 1.
    failed = true;
    App::Current().Quit();
}

void HostShell::OnPlayerStatsRecieved(const std::vector<int>& stats, const std::vector<std::string>&) {
    if (!tells) return;
    fmt::print("\nStatistics\n");
    // Zeros are skipped before a name is looked up, so only a non-zero value from index 16 on
    // makes at() throw.
    for (size_t i = 0; i < stats.size(); ++i)
        if (stats[i] != 0) fmt::print("{:>5}  {}\n", stats[i], statistics.at(i));
}

void HostShell::OnPlayerStateUpdated(const gameInteraction::EmbeddedGameSummary& summary) {
    if (!tells) return;
    fmt::print("\nSummary for the host\n{}\n", ToJson(summary).ToString());
}

void HostShell::OnGamePlayEnded(int) { App::Current().Quit(); }
