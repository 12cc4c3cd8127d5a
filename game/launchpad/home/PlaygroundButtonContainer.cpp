/*
 * Sets up the home page's buttons when the component starts: labels first, then the choice between
 * quick play with events and the single play button, then the story layout. The layout is rebuilt
 * last, once the texts and active objects that affect its size are settled. UpdateUI can be called
 * again for another mode, as it sets every object it governs both ways.
 */
#include "game/launchpad/home/PlaygroundButtonContainer.h"

#include "engine/ui/Layout.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/ui/lobby/HomeHooks.h"

namespace launchpad {

void PlaygroundButtonContainer::OnStart() {
    UpdateButtonDisplayName();
    bool hasQuickPlay = GameServices::RemoteConfig().GetBool(Constant::ENABLE_QUICK_PLAY);
    quickPlayObject->SetActive(hasQuickPlay);
    eventObject->SetActive(hasQuickPlay);
    playButton->SetActive(!hasQuickPlay);
    UpdateUI(HomeHooks::IsStoryMode());
    ForceRebuild(holder);
}

const std::optional<ButtonDisplayName>& PlaygroundButtonContainer::GetButtonDisplayName() {
    const char* key = Constant::PLAYGROUND_BUTTON_DISPLAY_NAME;
    // Only a successful read is kept; after a failed one, the next call tries again.
    if (!buttonDisplayName_)
        Guarded(key, [&] {
            buttonDisplayName_ = GameServices::RemoteConfig().GetData<std::optional<ButtonDisplayName>>(key);
        });
    return buttonDisplayName_;
}

void PlaygroundButtonContainer::UpdateButtonDisplayName() {
    const auto& names = GetButtonDisplayName();
    if (!names) return;
    for (auto [label, entry] :
         {std::pair(questText, names->Quest), {eventText, names->Event}, {quickPlayText, names->QuickPlay}})
        if (entry && !entry->DisplayName.IsEmpty()) label->text = entry->DisplayName;
}

void PlaygroundButtonContainer::UpdateUI(bool isStoryMode) {
    announcementButton->SetActive(!isStoryMode ||
                                  GameServices::RemoteConfig().GetBool(Constant::ENABLE_ANNOUNCEMENT_IN_STORY));
    bottomQuestButton->SetActive(!isStoryMode);
    topQuestButton->SetActive(isStoryMode);
    storyModeButton->SetActive(isStoryMode);
    AdjustAnnouncementButtonPosition(isStoryMode);
}

void PlaygroundButtonContainer::AdjustAnnouncementButtonPosition(bool isStoryMode) {
    Rect& rect = *announcementButton->Get<Rect>();
    // Anchors and pivot share one point, so the offset runs from the parent's edge to the button's
    // same edge. In story mode the button ends 30 units inside the right edge; otherwise it starts
    // 30 units inside the left.
    rect.anchorMin = rect.anchorMax = rect.pivot = {isStoryMode ? 1.0f : 0.0f, 0.5f};
    rect.anchoredPosition = isStoryMode ? Vec2(-30, -150) : Vec2(30, 0);
}

}
