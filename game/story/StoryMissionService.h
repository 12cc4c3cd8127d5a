#pragma once

#include <functional>
#include <memory>
#include <optional>

#include "game/api/NetworkResponse.h"
#include "game/battle/results/ResultNeighbours.h"
#include "game/common/lifetime/Singleton.h"
#include "game/story/StoryPlace.h"
#include "game/story/bi/StoryBiData.h"
#include "game/story/data/StoryModeEndMissionRequest.h"
#include "game/story/data/StoryModeStartMissionResponse.h"
#include "game/ui/lobby/LobbyHooks.h"

namespace story {

/// Holds the story and the player's way through it, and makes the story's server calls. A call that fails leaves what
/// is held as it was.
class StoryMissionService : public Singleton<StoryMissionService>, public battle::IStoryMission {
public:
    /// With the HTTP status: 0 without a network, 502 for an answer that can't be read.
    using Callback = std::function<void(int64_t)>;

    static constexpr const char* STORY_MODE_DATA_API = "games/story-mode/chapters";
    static constexpr const char* USER_PROGRESS_API = "games/story-mode/apps/{0}/users/{1}/userProgress";
    static constexpr const char* START_STAGE_API = "games/story-mode/apps/{0}/users/{1}/startStage";
    static constexpr const char* END_STAGE_API = "games/story-mode/apps/{0}/users/{1}/endStage";

    /// The next lobby opens the map.
    static inline Global<bool>& OpenStoryPanel = launchpad::LobbyHooks::OpenStoryPanel;

    /// From the cache while its version is the server's.
    void LoadStoryMissionData(Callback callback = nullptr);
    void GetUserProgression(Callback callback = nullptr);
    /// The player may have gone on on another phone. A match that has begun stays what it is.
    void RefreshProgression();
    void StartMissionMatch(const std::shared_ptr<character::CharacterMicroData>& characterMicroData,
                           Callback callback = nullptr);
    void EndMissionMatch(const StoryModeEndMissionRequest& endMissionRequest, Callback callback = nullptr);
    /// For a sign-in: it may be somebody else's.
    void ForgetProgression() { storyModeUserProgression_.reset(); }
    /// Another player has taken over this phone.
    static void ForgetWin();

    // Null until they have come.
    const StoryMissionData* StoryData() const { return storyMissionData_.get(); }
    const StoryModeUserProgression* StoryProgression() const { return storyModeUserProgression_.get(); }
    const StoryModeStartMissionResponse* StartMissionResponse() const { return startMissionResponse_.get(); }

    bool HasChapters() const { return storyMissionData_ && !storyMissionData_->Data.Chapters.empty(); }
    /// There is none, or the server may not have heard of a win.
    bool NeedsProgression() const { return !storyModeUserProgression_ || UnansweredWin(); }
    /// What the map shows and a match plays.
    StoryPlace Place() const { return StoryPlace::Of(StoryData(), StoryProgression()); }
    /// Null beyond the last chapter.
    std::shared_ptr<const Stage> GetCurrentStage() const;
    GameSpecificParams GetGameSpecificParams() const;
    /// Only between the start call and the end call.
    std::optional<GameSpecificParams> TryGetStoryGameSpecificParams() const;
    /// A chapter has been finished, and nothing was won since.
    bool IsCurrentMissionCompleted() const;

    void CreateStoryBiData(std::shared_ptr<const Stage> stage, int32_t chapterId);
    /// Of an empty stage until the map has been opened.
    const std::shared_ptr<StoryBiData>& GetStoryBiData() const { return storyBiData_; }

    std::string MatchRequestId() const override;
    std::string EventId() const override { return storyBiData_->GetEventId(); }
    bool SwitchToHomeScreen() const override { return storyBiData_->SwitchToHomeScreen(); }
    void SetRematch(bool isRematch) override { storyBiData_->IsRematch = isRematch; }
    void SetOpenStoryPanel(bool open) override { OpenStoryPanel = open; }

private:
    void HoldChapters(const Json::Array& chapters);
    /// Kept across restarts of the app. One is enough: until the server has heard of it, the same stage is due.
    static std::optional<StoryModeEndMissionRequest> UnansweredWin();
    void FetchProgression(Callback callback);
    void TellWin(std::function<void(const api::NetworkResponse&, bool isHeld)> onAnswer);
    /// False when the answer brings none.
    bool HoldProgression(const api::NetworkResponse& answer);

    bool storyMissionInProgress_ = false;
    int begunMatches_ = 0;
    std::shared_ptr<const StoryMissionData> storyMissionData_;
    std::unique_ptr<StoryModeUserProgression> storyModeUserProgression_;
    std::unique_ptr<StoryModeStartMissionResponse> startMissionResponse_;
    std::shared_ptr<StoryBiData> storyBiData_ = std::make_shared<StoryBiData>(nullptr, 0);
    /// Tells the match scene of the stage while one is in progress.
    Subscription stageForMatch_;
};

}
