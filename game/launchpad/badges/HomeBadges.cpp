/*
 * Decides which badges of the home page are raised, from stored flags, sales, challenges and story
 * progress. Each checkAndShowNotification reads the present state anew and hands its verdict to
 * the base class through Raise, RaiseCount or Withdraw. The story badge also rearranges its
 * button, depending on whether the current stage has a bot picture.
 */
#include "game/launchpad/badges/HomeBadges.h"

#include "game/api/AppModule.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/data/SaleEvent.h"
#include "game/launchpad/home/PlayGroundEvents.h"
#include "game/story/StoryMissionService.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/widgets/ShowPicture.h"
#include "game/wallet_and_xp/XP.h"

namespace launchpad {

using challenges::ChallengeFlowCoordinator;
using story::StoryMissionService;
using enum NewNotificationId;
using enum NewNotificationType;

bool PlaygroundAnnouncementButtonNotification::CheckForAnnouncementNotification() {
    constexpr const char* Opened = "seasonnotification";
    for (const auto& sale : gameContent::StaticDataUseCase::Instance()->SaleEvents)
        if (sale->subcategory == "CUSTOM_IMAGES") return !ReaderWriter::GetBool(Opened);
    // Reached only when no such sale is left. Clearing the flag lets the next one count as
    // unopened.
    ReaderWriter::SetBool(Opened, false);
    return false;
}

void PlaygroundAnnouncementButtonNotification::checkAndShowNotification() {
    CheckForAnnouncementNotification() ? Raise(NEW_PLAYGROUND_ANNOUNCEMENT, NOTIFICATION_ALERT)
                                       : Withdraw(NEW_PLAYGROUND_ANNOUNCEMENT);
}

void PlaygroundEventsButtonNotification::checkAndShowNotification() {
    if (ReaderWriter::GetBool(Constant::NEW_EVENT_ADDED) && playGroundEvents && !playGroundEvents->IsEventLocked())
        Raise(NEW_PLAYGROUND_EVENTS, NOTIFICATION_NEW, true);
}

void PlaygroundQuestsButtonNotification::checkAndShowNotification() {
    auto seasons = ChallengeFlowCoordinator::Instance();
    int waiting = seasons->GetUnClaimRewardCount();
    // Rewards to claim go before news: with 3 waiting, the count is raised even in a new season.
    // With 0 waiting and a new season or challenge, the return skips the count.
    if (waiting <= 0 && (seasons->GetChallengeCardType() == challenges::ChallengeCardTypes::NEW_SEASON ||
                         ReaderWriter::GetBool(Constant::NEW_CHALLENGE_ADDED)))
        return Raise(NEW_PLAYGROUND_QUESTS, NOTIFICATION_NEW, true);
    RaiseCount(NEW_PLAYGROUND_QUESTS, waiting, true);
}

void PlaygroundStoryMissionNotification::checkAndShowNotification() {
    const StoryMissionService& story = *StoryMissionService::Instance();
    auto chapters = story.StoryData() ? std::ssize(story.StoryData()->Data.Chapters) : 0;
    // Runs before the condition, so the button is brought up to date even when no badge is raised.
    UpdateIcon();
    // A chapter is new when the data holds more of them than the stored length: with 3 stored and
    // 4 in the data, 3 < 4 raises the badge. Missing story data counts as 0 chapters.
    if (ReaderWriter::GetInt(Constant::MISSION_CHAPTER_LENGTH) < chapters || story.IsCurrentMissionCompleted())
        Raise(PLAYGROUND_STORY_MISSION, NOTIFICATION_NEW, true);
}

void PlaygroundStoryMissionNotification::UpdateIcon() {
    auto stage = StoryMissionService::Instance()->GetCurrentStage();
    if (!stage || stage->UiConfig.BotDisplayImage.IsEmpty()) return AlignCenter();
    // There is a place to return to only if AlignCenter has moved the icon before; until then it
    // still stands there.
    if (placeBesideBot_) missionIcon->GetRect().anchoredPosition.x = *placeBesideBot_;
    SetVisible(botIcon, true);
    ShowPicture(botIcon, api::AppModule::GetAssetUrl(stage->UiConfig.BotDisplayImage));
}

void PlaygroundStoryMissionNotification::AlignCenter() {
    SetVisible(botIcon, false);
    buttonText->alignment = Align::Center;
    buttonText->margins = {.bottom = 20};
    Rect& icon = missionIcon->GetRect();
    // Only the first call remembers the place. A second one would find the icon at -95 and store
    // that instead.
    if (!placeBesideBot_) placeBesideBot_ = Vec2(icon.anchoredPosition).x;
    icon.anchoredPosition.x = -95;
}

int SeasonBannerNotification::GetUnclaimedMilestoneRewardsCount() {
    auto seasons = ChallengeFlowCoordinator::Instance();
    const auto& progress = seasons->currentUserChallengeData;
    const auto& xp = wallet_and_xp::XP::Instance()->Get();
    // A player at level 4 gets 0 if the quests unlock at 5. When either the progress or the XP is
    // missing, the levels can't be compared and the count is given as it is.
    if (progress && xp && xp->level < progress->seasonQuestUnlockLevel) return 0;
    return seasons->GetUnclaimedMilestoneRewardsCount();
}

void SeasonBannerNotification::checkAndShowNotification() {
    RaiseCount(SEASON_BANNER, GetUnclaimedMilestoneRewardsCount());
}

}
