#pragma once

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"
#include "game/common/gameInteraction/MatchInfo.h"
#include "game/common/gameInteraction/NullPellmarGameMessageListener.h"

namespace launchpad {

/// Hosts one match against a bot: opens the game's scene, lets the match begin, and leads back to the lobby when it is
/// over or has failed.
class BotMatch : public Component, public gameInteraction::NullPellmarGameMessageListener {
public:
    /// With the selected champ. Does nothing while another one is on.
    static void Play();
    /// Against one of the bots of this level, or of any level when it has none.
    static gameInteraction::MatchInfo AgainstBot(gameInteraction::UserInfo player, int level);

    void OnCreated() override;
    void OnGameStateUpdated(std::shared_ptr<const gameInteraction::IPellmarGameState> state) override;
    void OnRestartCompletion() override;
    void OnMatchFailed() override;
    void OnGamePlayEnded(int score) override;

private:
    Routine Begin();
    Routine ReturnAfter(double seconds);
};

}
