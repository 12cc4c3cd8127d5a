#pragma once

#include <memory>
#include <string>

#include "game/story/data/Stage.h"

namespace story {

/// What analytics are told of the stage in hand and of its match.
class StoryBiData {
public:
    /// The match was started from the result of a lost one.
    bool IsRematch = false;
    int32_t MyScore = 0;
    /// Server time: when the start call was sent, and twice when its answer came.
    int32_t RequestTime = 0, MatchedTime = 0, StartTime = 0;

    /// No stage counts as an empty one.
    StoryBiData(std::shared_ptr<const Stage> stage, int32_t chapterId);

    bool SwitchToHomeScreen() const { return missionStage_->UiConfig.SwitchToHomeScreen; }
    int32_t GetStageLevel() const { return missionStage_->Level; }
    static int32_t GetMaxStageLevel() { return 6; }
    int32_t GetChapterId() const { return chapterId_; }
    /// "2-3-14": chapter, stage and the version of the story.
    std::string GetEventId() const;
    Text GetEventName() const { return missionStage_->Name; }
    static const char* GetEventTypeName() { return "story"; }
    Text GetOpponentName() const { return missionStage_->Params().OpponentModel.UserName; }
    const char* GetGameMode() const { return missionStage_->Params().BattleMatchData ? "racket_battle" : "battle"; }
    const char* GetMatchType() const { return IsRematch ? "rematch" : "regular"; }
    static const char* GetNftCriteria() { return "0"; }
    static std::string MatchRequestId();

    /// Of the first reward, whatever that is.
    Text GetPrizeCurrency() const;
    bool IsRealMoneyPrize() const { return RealPrize() != nullptr; }
    bool IsVirtualMoneyPrize() const { return VirtualPrize() != nullptr; }
    int32_t GetMoneyPrizeFlag() const { return IsRealMoneyPrize() ? 2 : IsVirtualMoneyPrize() ? 1 : 0; }
    float GetMoneyPrizeAmount() const;

    bool IsPreMatch(const Dialogue& dialogue) const;
    /// After a match, among the lines of both outcomes. -1 for a line of another stage.
    int32_t DialogueIndex(const Dialogue& dialogue) const;

private:
    const Reward* RealPrize() const;
    const Reward* VirtualPrize() const;

    std::shared_ptr<const Stage> missionStage_;
    int32_t chapterId_;
};

}
