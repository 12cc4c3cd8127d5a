/*
 * Gives each call of the host interface an empty body, so that a derived host can be created after
 * overriding just the reports it uses. Nothing is stored or passed on here. A pure virtual call
 * added to the interface needs an empty body here as well, or this class becomes abstract.
 */
#pragma once

#include "game/common/gameInteraction/IPellmarGameMessageListener.h"

namespace gameInteraction {

/// A host that hears nothing. Override what matters.
class NullPellmarGameMessageListener : public IPellmarGameMessageListener {
public:
    void OnGameStateUpdated(std::shared_ptr<const IPellmarGameState>) override {}
    // The reference is dropped, so a host that wants to reach the game later has to override this
    // and keep it.
    void RegisterPellmarGame(engine::Ref<PellmarGame>) override {}
    void RegisterGamePlayEventListener(engine::Ref<IGamePlayEventListener>) override {}
    void OnUpdateScore(int) override {}
    void OnUpdateScoreAsync(int) override {}
    void OnUpdateBotScore(const std::string&, int) override {}
    void OnBotGamePlayEnded(const std::string&, int) override {}
    void OnRestartCompletion() override {}
    void OnMatchFailed() override {}
    void OnDisconnected() override {}
    // Forced lines are dropped like the others.
    void NotifyLogging(const std::string&, bool) override {}
    void OnGamePlayStarted(const std::string&) override {}
    void OnPlayerStatsRecieved(const std::vector<int>&, const std::vector<std::string>&) override {}
    void OnGamePlayEnded(int) override {}
    void OnPlayerStateUpdated(const EmbeddedGameSummary&) override {}
    void ShowResultScreen() override {}
    void OnTutorialLoaded() override {}
    void OnTutorialLoadFailed() override {}
    void OnTutorialCompleted() override {}
    void OnTutorialSkipped() override {}
    void OnTutorialAction(bool, int) override {}
    void OnTutorialNextStep(int) override {}
    void OnCustomDataUpdate(const std::string&) override {}
    void OnGamePlayEvent(const std::string&) override {}
    void OnResultScreenShown() override {}
};

}
