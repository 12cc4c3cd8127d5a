#include "apps/phone/HostShell.h"

#include "game/common/gameInteraction/PellmarGame.h"
#include "game/match/scene/MatchStatistics.h"
#include "game/match/scene/PellmarRalvanto.h"

using namespace engine;
using gameInteraction::PellmarGame;
using match::DarizeStatsEnum;

void HostShell::OnCreated() { PellmarGame::MessageHandler = Ref<gameInteraction::IPellmarGameMessageListener>(this); }

void HostShell::OnStart() {
    (*PellmarGame::instance)->Restart(match);
    match::PellmarRalvanto::MatchmakingRevealComplete = true;
}

void HostShell::OnRestartCompletion() { (*PellmarGame::instance)->StartGamePlay({}); }

void HostShell::OnMatchFailed() {
    fmt::print("The match could not begin.\n");
    over = failed = true;
}

void HostShell::OnPlayerStatsRecieved(const std::vector<int>& stats, const std::vector<std::string>&) {
    fmt::print("\nStatistics\n");
    for (size_t i = 0; i < stats.size(); ++i)
        if (stats[i] != 0) fmt::print("{:>5}  {}\n", stats[i], EnumName(static_cast<DarizeStatsEnum>(i)));
}

void HostShell::OnPlayerStateUpdated(const gameInteraction::EmbeddedGameSummary& summary) {
    fmt::print("\nSummary for the host\n{}\n", ToJson(summary).ToString());
}

void HostShell::OnGamePlayEnded(int) { over = true; }
