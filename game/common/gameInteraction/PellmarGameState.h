/*
 * Holds one finished message, fixed when it is made. The static builders pair each state with the
 * data type that belongs to it, and receivers read the result through IPellmarGameState. The
 * constructor checks nothing, so a state with the wrong kind of data would go out unnoticed.
 */
#pragma once

#include "game/common/gameInteraction/IPellmarGameState.h"
#include "game/common/gameInteraction/PellmarGameData.h"

namespace gameInteraction {

/// Builds the messages. Those without a scene of their own name the loaded one.
class PellmarGameState : public IPellmarGameState {
public:
    using Message = std::shared_ptr<const IPellmarGameState>;

    // Public because std::make_shared has to reach it; the builders below are the usual way in.
    PellmarGameState(GameState state, engine::Text sceneName, StateData data)
        : state_(state), sceneName_(std::move(sceneName)), data_(std::move(data)) {}

    GameState GetState() const override { return state_; }
    const engine::Text& GetSceneName() const override { return sceneName_; }
    using IPellmarGameState::GetData;
    // Look at the state first, as it decides which type the data has.
    const StateData& GetData() const override { return data_; }

    static Message LoadingCancelled(const engine::Text& sceneAddress);
    static Message LoadingFailed(const engine::Text& sceneAddress);
    /// Makes this the loaded scene.
    static Message Loaded(const engine::Text& sceneAddress);
    static Message DownloadFailed(const PellmarGameData& gameData, const engine::Text& message);
    // `percentComplete` is passed on unclamped, on a scale of 0 to 100.
    static Message DownloadProgress(const PellmarGameData& gameData, float percentComplete, uint32_t msDuration);
    static Message DownloadExtraProgress(const PellmarGameData& gameData, float percentComplete, uint32_t msDuration);
    static Message DownloadComplete(const PellmarGameData& gameData, uint32_t msDuration);

    static Message Score(int score);
    static Message BotScore(const engine::Text& userId, int score);
    static Message BotEnd(const engine::Text& userId, int score);
    static Message PlayerState(const EmbeddedGameSummary& gameSummary);
    static Message GameplayEvent(const GamePlayEvent& gameplayEvent);
    static Message ScoreAsync(int score);
    static Message Reset();
    static Message MatchFailed();
    static Message Disconnected();
    static Message Start(const engine::Text& payload);
    static Message End(int score);
    static Message ShowResult();
    static Message Log(const engine::Text& log);
    static Message OnTutorialLoaded();
    static Message OnTutorialLoadFailed();
    static Message OnTutorialCompleted();
    static Message OnTutorialSkipped();
    // Carries the verdict as a bool; the view number that PellmarGame::OnTutorialAction gets has
    // no place in it.
    static Message OnTutorialAction(bool correctAction);
    static Message OnCustomDataUpdate(const engine::Text& data);

private:
    // No setter changes these, so one message can go to several receivers.
    GameState state_;
    engine::Text sceneName_;
    StateData data_;
};

}
