/*
 * Plays the break-up of a scrapped item as a chain in which one step starts the next. Initialize
 * blocks touches and grows a copy of the picture; then the particles play while the copy shrinks,
 * and the reward icons appear. Subclasses decide how the icons are made and spread. After that the
 * collecting popup appears, the icons fly to its cards, the cards fade in and the icons fade out.
 * The cards must be in their rows before the icons are made, so ScrapPopup fills the collecting
 * popup before it calls Initialize.
 */
#include "game/inventory/champ/scrap/ScrapAnimationHandler.h"

#include "engine/scene/Clone.h"
#include "engine/tween/Tween.h"
#include "game/core/utilities/SceneHelpers.h"
#include "game/inventory/champ/scrap/ScrapPopup.h"
#include "game/rewards/UpgradeRewardsUITemplate.h"
#include "game/ui/OptionalParts.h"

namespace character {

namespace {

constexpr double PauseBeforeRewards = 0.2;

}

void ScrapAnimationHandler::OnEnabled() {
    shardsHolderCanvasGroup = shardsHolder->Get<CanvasGroup>();
    SetVisible(animationBlockerImage, false);
    SetVisible(scrapItemImageAnimHolder, false);
    SetVisible(rewardCollectionPopup, false);
    SetRewardsHolderVisibility(false);
}

void ScrapAnimationHandler::SetRewardsHolderVisibility(bool enable) { SetVisible(shardAnimationHolder, enable); }

void ScrapAnimationHandler::Initialize() {
    SetVisible(animationBlockerImage, true);
    PlayScrapItemImageAnimation();
}

// ---- the item

void ScrapAnimationHandler::PlayScrapItemImageAnimation() {
    Ref<SceneObject> picture = GetScrapItemImageTransform(), copy = GetScrapItemAnimImageTransform();
    // The copy takes over the sprite and, below, the position, so that it appears where the
    // picture vanishes.
    scrapItemAnimImage->sprite = scrapItemImage->sprite;
    SetVisible(scrapItemImageAnimHolder, true);
    copy->transform.SetPosition(picture->transform.Position());
    // It keeps its room, or the popup would shrink.
    picture->GetOrAdd<CanvasGroup>()->alpha = 0;
    SetVisible(copy, true);
    TweenSequence()
        .Append(Tween::Scale(copy, scrapItemAnimImageScale, scrapItemImageScaleAnimDuration)
                    .Ease(scrapItemImageScaleEaseType))
        .AppendCall(WhileAlive(this, [this] { StartRoutine(PlayScrapParticleFX()); }));
}

Routine ScrapAnimationHandler::PlayScrapParticleFX() {
    SetVisible(scrapParticleEffect, true);
    // The shrinking isn't awaited: the rewards follow after scrapEffectDuration, even if the copy
    // is still getting smaller.
    StartRoutine(ScaleDownScrapItemAnimImage());
    co_await Seconds(scrapEffectDuration);
    SetVisible(scrapParticleEffect, false);
    PlayShardsAnimation();
}

Routine ScrapAnimationHandler::ScaleDownScrapItemAnimImage() {
    co_await EndOfFrame();
    Tween::Scale(GetScrapItemAnimImageTransform(), 0, scrapItemImageScaleDownAnimDuration)
        .Ease(Ease::InOutSine)
        .OnComplete(WhileAlive(this, [this] { OnScrapItemImageScaleAnimComplete(); }));
}

// Called at the end of the shrinking, not of the growing.
void ScrapAnimationHandler::OnScrapItemImageScaleAnimComplete() { SetVisible(GetScrapItemAnimImageTransform(), false); }

// ---- its rewards

std::vector<Ref<SceneObject>> ScrapAnimationHandler::RewardCards() const {
    auto cards = scrapRewardHolderRow1->Children();
    for (const Ref<SceneObject>& card : scrapRewardHolderRow2->Children()) cards.push_back(card);
    return cards;
}

// The sprite comes from the finished card, and the icons are appended in card order, because
// MoveAnimationShardToRewardShards pairs them by index.
void ScrapAnimationHandler::AddShardIcons(const Ref<SceneObject>& rewardRow, const Ref<SceneObject>& parent) {
    for (const Ref<SceneObject>& card : rewardRow->Children()) {
        auto icon = Clone(shardIconTemplate, parent);
        icon->sprite = card->Get<rewards::UpgradeRewardsUITemplate>()->RewardTypeIcon->sprite;
        icon->Owner().SetActive(true);
        listOfDisplayShards.push_back(icon);
    }
}

void ScrapAnimationHandler::PlayShardsAnimation() {
    // Without cards OnShardsSpread would have nothing to show, so the blocker is taken away here
    // and the popup is told to close.
    if (RewardCards().empty()) {
        SetVisible(animationBlockerImage, false);
        return scrapPopup->OnNothingToCollect();
    }
    InstantiateRewardShardIconsToAnimate();
    SetRewardsHolderVisibility(true);
    shardsHolderCanvasGroup->alpha = 0;
    Tween::Fade(shardsHolderCanvasGroup, 1, shardsFadeInDuration);
    Tween::Fade(scrapPopupHolder->GetOrAdd<CanvasGroup>(), 0, shardsFadeInDuration * 0.5);
    StartDisplayShardSizeTween();
    GetShardSpacingAnimSequence().OnComplete(WhileAlive(this, [this] { OnShardsSpread(); }));
}

void ScrapAnimationHandler::OnShardsSpread() {
    SetVisible(animationBlockerImage, false);
    SetVisible(scrapPopupHolder, false);
    // Alpha 0 hides the cards but keeps their places, which the icons need as goals. It is set
    // before the popup appears, or the cards would already be seen there.
    for (const Ref<SceneObject>& card : RewardCards()) card->GetOrAdd<CanvasGroup>()->alpha = 0;
    scrapPopup->HighlightHeader();
    SetVisible(rewardCollectionPopup, true);
    StartRoutine(MoveAnimationShardToRewardShards());
}

Routine ScrapAnimationHandler::MoveAnimationShardToRewardShards() {
    // The popup has its layout from this frame's end on.
    co_await EndOfFrame();
    // Layouts that are still on would keep placing the icons and work against the flight.
    DisableShardLayouts();
    auto cards = RewardCards();
    for (size_t i = 0; i < cards.size() && i < listOfDisplayShards.size(); ++i) {
        const Ref<Image>& goal = cards[i]->Get<rewards::UpgradeRewardsUITemplate>()->RewardTypeIcon;
        const Ref<Image>& icon = listOfDisplayShards[i];
        Tween::Size(icon, goal->Get<Rect>()->Size(), shardCollectAnimDuration);
        TransformExtensions::LerpToDestination(&icon->Owner(), &goal->Owner(), shardCollectAnimDuration, 0);
    }
    co_await Seconds(shardCollectAnimDuration * 0.5);
    StartRoutine(FadeInAllScrapRewards());
}

// With the default durations, counted from the start of the flight, the cards begin to fade in at
// 0.75 + 0.2 = 0.95 s and are full at 2.45 s. The half of shardsFadeInDuration waited here and the
// other half in FadeOutAllDisplayShards add up to that same 2.45 s, so the icons start to fade
// only when the cards are full.
Routine ScrapAnimationHandler::FadeInAllScrapRewards() {
    co_await Seconds(PauseBeforeRewards);
    for (const Ref<SceneObject>& card : RewardCards())
        Tween::Fade(card->GetOrAdd<CanvasGroup>(), 1, shardsFadeInDuration);
    co_await Seconds(shardsFadeInDuration * 0.5);
    StartRoutine(FadeOutAllDisplayShards());
}

Routine ScrapAnimationHandler::FadeOutAllDisplayShards() {
    co_await Seconds(shardsFadeInDuration * 0.5);
    Tween::Fade(shardsHolderCanvasGroup, 0, shardsFadeOutDuration);
    co_await Seconds(shardsFadeOutDuration);
    SetVisible(shardAnimationHolder, false);
    co_await EndOfFrame();
    DestroyAllDisplayRewardShards();
}

// The exchange leaves the list empty, and icons that have gone already are skipped.
void ScrapAnimationHandler::DestroyAllDisplayRewardShards() {
    for (const Ref<Image>& icon : std::exchange(listOfDisplayShards, {}))
        if (icon) Destroy(&icon->Owner());
}

}
