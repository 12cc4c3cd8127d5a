/*
 * Answers analytics' questions about one stage from the stage itself, its chapter number and the
 * current story version. Prizes are found by reward type, and lines by their place in the stage's
 * two dialogue lists. Scores and times are public fields that the code here neither fills nor
 * checks.
 */
#include "game/story/bi/StoryBiData.h"

#include "game/gameContent/DataVersions.h"
#include "game/story/StoryMissionService.h"

namespace story {

namespace {

// The test keeps only a view of the type's name, so that text must outlive it; the literals passed
// below do.
auto OfType(std::string_view type) {
    return [type](const Reward& reward) { return EqualsIgnoreCase(reward.RewardType, type); };
}

/// A line may be said twice, so the very one counts before an equal one.
int32_t IndexIn(const std::vector<Dialogue>& lines, const Dialogue& line) {
    // With equal lines at 0 and 2, the one at 2 itself gives 2, but a copy of it gives 0.
    auto found = std::ranges::find_if(lines, [&](const Dialogue& other) { return &other == &line; });
    if (found == lines.end()) found = std::ranges::find(lines, line);
    return found == lines.end() ? -1 : static_cast<int32_t>(found - lines.begin());
}

}

// A null stage is replaced here, so the other methods use missionStage_ without a check.
StoryBiData::StoryBiData(std::shared_ptr<const Stage> stage, int32_t chapterId)
    : missionStage_(stage ? std::move(stage) : std::make_shared<Stage>()), chapterId_(chapterId) {}

std::string StoryBiData::GetEventId() const {
    return Fill("{0}-{1}-{2}", chapterId_, GetStageLevel(),
                (*gameContent::DataVersions::Current)->GetLocalVersion(gameContent::StaticDataTypes::STORY_MODE));
}

std::string StoryBiData::MatchRequestId() { return StoryMissionService::Instance()->MatchRequestId(); }

Text StoryBiData::GetPrizeCurrency() const {
    return missionStage_->Rewards.empty() ? Text("") : missionStage_->Rewards.front().CurrencyType;
}

const Reward* StoryBiData::RealPrize() const { return missionStage_->FindReward(OfType("DepositCurrency")); }
const Reward* StoryBiData::VirtualPrize() const { return missionStage_->FindReward(OfType("VirtualCurrency")); }

float StoryBiData::GetMoneyPrizeAmount() const {
    // Real money wins when a stage offers both kinds, in agreement with GetMoneyPrizeFlag. Without
    // either the amount is 0.
    const Reward* prize = IsRealMoneyPrize() ? RealPrize() : VirtualPrize();
    return prize ? static_cast<float>(prize->Amount) : 0;
}

bool StoryBiData::IsPreMatch(const Dialogue& dialogue) const {
    return IndexIn(missionStage_->PreMatchDialogues, dialogue) >= 0;
}

// The lines before the match are searched first, so a later line that equals one of them gets its
// index from there.
int32_t StoryBiData::DialogueIndex(const Dialogue& dialogue) const {
    return IndexIn(IsPreMatch(dialogue) ? missionStage_->PreMatchDialogues : missionStage_->PostMatchDialogues,
                   dialogue);
}

}
