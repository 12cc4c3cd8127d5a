/*
 * Slides a page of cards in, and later out on the other side. Initialize stores the hide callback
 * and starts the slide before it makes the cards, since a card may report failure at once and so
 * call HidePage. When the slide out ends, OnHidden tells the pager and destroys the page.
 */
#include "game/rewards/pages/MarqueeRewardPage.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Rect.h"
#include "game/core/audio/AudioManager.h"
#include "game/ui/build/Boxes.h"

namespace rewards {

void MarqueeRewardPage::Initialize(const Rewards& rewardsList, std::function<void()> onShowComplete,
                                   std::function<void()> onHideAction) {
    onHideComplete = std::move(onHideAction);
    // The template's place is where the page comes to rest. With x 0 and a width of 1080 it starts
    // at 1080, slides to 0 and later leaves for -1080.
    originalXPosition = Place().LocalPosition().x;
    width_ = Get<Rect>()->Size().x;
    Place().SetLocalPosition(Place().LocalPosition() + Vec3(width_, 0, 0));
    AudioManager::Instance()->PlaySFX(showSfxName);
    slidingIn_ = Tween::MoveLocalX(this, originalXPosition, transitionDuration).Ease(showEaseType).Snap();
    if (onShowComplete) slidingIn_.OnComplete(std::move(onShowComplete));
    InstantiateRewards(rewardsList);
}

void MarqueeRewardPage::InstantiateRewards(const Rewards& rewardsList) {
    for (size_t index = 0; index < rewardsList.size(); ++index) {
        // With three cards a row and two rows, indexes 0 to 2 go to the first row, 3 to 5 to the
        // second, and 6 stops here. A row length of zero stops here too, before the division
        // below.
        if (index >= maxRewardsPerRow * rewardRowsTransform.size())
            return CustomLogger::LogError("RewardPage", "InstantiateRewards: Reached Max Rows");
        Ref<SceneObject> row = rewardRowsTransform[index / maxRewardsPerRow];
        row->SetActive(true);
        currentReward = Clone(rewardToInstantiate, row);
        if (shouldSetRewardSize) FixSize(currentReward, rewardSize)->Get<Rect>()->sizeDelta = rewardSize;
        currentReward->Owner().SetActive(true);
        currentReward->Initialize(rewardsList[index], WhileAlive(this, &MarqueeRewardPage::HidePage));
    }
}

void MarqueeRewardPage::HidePage() {
    if (std::exchange(isHiding_, true)) return;
    // Otherwise the slide in could still be moving the same x as the slide out.
    slidingIn_.Kill();
    AudioManager::Instance()->PlaySFX(hideSfxName);
    Tween::MoveLocalX(this, originalXPosition - width_, transitionDuration)
        .Ease(hideEaseType)
        .OnKill(WhileAlive(this, &MarqueeRewardPage::OnHidden));
}

// The card is held first: the callback may destroy the pager, and this page with it.
void MarqueeRewardPage::OnHidden() {
    Ref<SceneObject> page = &Owner();
    MarqueeRewardBase* card = currentReward.Get();
    if (onHideComplete) onHideComplete();
    if (card) card->OnRewardCollected();
    Destroy(page);
}

}
