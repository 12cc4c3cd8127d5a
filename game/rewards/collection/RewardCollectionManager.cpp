/*
 * Plays the flight of collected rewards and reports when it is over. `Initialize` builds the rig,
 * `SetupRewardCollection` sets the destination and the icon, and `AnimateRewards` starts a run
 * with them. Each icon has a sequence that decides when it is done and, beside it, a flight that
 * moves it. `iconsInTheAir_` counts the icons of all runs; when it is back at zero, a delayed
 * ending removes the rig and calls the final callback. The next press therefore has to begin with
 * `Initialize` again.
 */
#include "game/rewards/collection/RewardCollectionManager.h"

#include "engine/input/Screen.h"
#include "engine/routine/Calls.h"
#include "game/core/utilities/SceneHelpers.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/rewards/collection/CollectionReward.h"
#include "game/ui/OptionalParts.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace rewards {

using gameContent::RewardType;

void RewardCollectionManager::Initialize() {
    // A rig left from an earlier press would otherwise stay in the scene with nothing pointing to
    // it.
    DestroyRig();
    parent = Instantiate(rewardRendererTemplate);
    if (!parent) return;
    rewardRenderer = parent->Get<RenderTextureHelper>();
    rewardRenderer->Initialize(Screen::Current->Size(), 32);
    rewardRenderer->SetRenderTexture(renderImage);
    rewardCollector = parent->Get<RewardCollector>();
}

void RewardCollectionManager::SetupRewardCollection(const Text& rewardType, const Text& currencyType) {
    if (rewardCollector) rewardCollector->SetRewardDestination(rewardType, currencyType);
    // A type that can't be parsed counts as `NoReward` when the icon is looked up.
    RewardType kind = ParseEnum<RewardType>(rewardType).value_or(RewardType::NoReward);
    rewardIcon = spinner::RewardsConfig::SharedIcon(kind, currencyType);
}

void RewardCollectionManager::SetupRewardCollection(const Text& rewardType, const Text& currencyType, Ref<Image> icon) {
    if (rewardCollector) rewardCollector->SetRewardDestination(rewardType, currencyType);
    if (icon) gameContent::StaticDataUseCase::Instance()->LoadSeasonalCurrencyIcon(icon);
    rewardIcon = icon ? icon->sprite : nullptr;
}

void RewardCollectionManager::AnimateRewards(std::function<void()> onSingleRewardFinished,
                                             std::function<void()> onAllRewardsFinished) {
    if (rewardTemplate.empty()) return;
    // An empty callback leaves an earlier one in place, and a new one replaces it, so runs started
    // together share a single final call.
    if (onAllRewardsFinished) onAllRewardsFinished_ = std::move(onAllRewardsFinished);
    // The ending of an earlier run may still be waiting; it would destroy the rig under the new
    // icons.
    ending_.Stop();
    if (auto destination = rewardCollector ? rewardCollector->GetRewardDestination() : Ref<SceneObject>())
        StartRoutine(Animate(destination, std::move(onSingleRewardFinished)));
    else if (onSingleRewardFinished)
        onSingleRewardFinished();
    // Serves a run without icons, since no icon will report its end. While icons of another run
    // are flying, the count isn't zero and this does nothing.
    EndWhenNoneFlies(0);
}

// Takes its arguments by value because the coroutine goes on after `AnimateRewards` has returned.
// The icons burst out together and then leave one after another.
Routine RewardCollectionManager::Animate(Ref<SceneObject> destination, std::function<void()> onSingleRewardFinished) {
    SetVisible(renderImage, true);
    SetPartEnabled(renderImage, true);
    std::vector<Ref<SceneObject>> icons;
    for (int index = 0; index < amountOfRewardToInstantiate; ++index)
        icons.push_back(Burst(index, destination, onSingleRewardFinished));
    co_await Seconds(0.1);
    for (Ref<SceneObject> icon : icons) {
        Fly(icon, destination);
        co_await Seconds(destinationInOrderDelayBetweenMoving * 0.5);
    }
}

// An icon is done when its sequence is. Its flight runs beside that and may take it away sooner, or be cut short.
Ref<SceneObject> RewardCollectionManager::Burst(int index, Ref<SceneObject> destination,
                                                std::function<void()> onSingleRewardFinished) {
    ShowEffect(spawnEffectTemplate, destination, spawnEffectDuration);
    Ref<SceneObject> icon = SpawnAt(rewardTemplate, SpawnPoint(), parent);
    auto picture = icon->Get<CollectionReward>();
    picture->SetRewardImage(rewardIcon);
    Vec3 scattered = ScatterAround(icon->transform.Position(), spawnRadius);
    Sort(*icon);
    float fadeDuration = Chance().Range(destinationDurationMin, destinationDurationMax);
    float scatterDuration = Chance().Range(spawnRandomDurationMin, spawnRandomDurationMax);

    TweenSequence sequence;
    sequence.Append(Tween::Move(icon, scattered, scatterDuration).Ease(easeTypeMovingToRandomStartPosition));
    sequence.AppendInterval(WaitOf(index));
    if (fadeTowardsDestination) sequence.Append(FadeRewardSequence(picture->rewardSpriteRenderer, fadeDuration));
    // The sparkle and the sound follow the sequence's clock, not the flight itself, so the
    // durations have to be tuned to make both meet.
    sequence.AppendCall([this, destination] {
        ShowEffect(destinationEffectTemplate, destination, destinationEffectDuration);
        PlayArrivalSound(&Owner(), destinationAudioClips, pitchVariance, volumeVariance);
    });
    AppendScaleAfter(sequence, icon);
    // Runs when the sequence ends and also when it is cut short, so each increment of
    // `iconsInTheAir_` below is matched by one decrement. The flight may have destroyed the icon
    // already.
    sequence.Target(this).OnKill(WhileAlive(this, [this, icon, onSingleRewardFinished] {
        Destroy(icon);
        SingleRewardCollectionFinished(onSingleRewardFinished);
    }));
    ++iconsInTheAir_;
    return icon;
}

void RewardCollectionManager::Fly(Ref<SceneObject> icon, Ref<SceneObject> destination) {
    // The icon may have gone while `Animate` was waiting for its turn.
    if (!icon) return;
    float duration = Chance().Range(destinationDurationMin, destinationDurationMax);
    TransformExtensions::LerpToDestination(icon, destination, duration, destinationInOrderDelayBetweenMoving,
                                           [icon] { Destroy(icon); });
    if (destinationScaleType == DestinationScalingType::ScaleTowards)
        ScaleRewardSequence(icon, scaleAfterDestinationReachedDuration);
}

// The button belongs to the popup and the icons to the rig's own world, so the point goes from the
// button to the screen and from there through the rig's camera. Its depth is set to 0, the plane
// in which the icons fly.
Vec3 RewardCollectionManager::SpawnPoint() const {
    Vec2 onScreen = collectButton->Place().ToWorld({collectButton->Center().x, 0, 0});
    return {Vec2(rewardRenderer->renderingCamera->ScreenToWorld({onScreen, 1})), 0};
}

void RewardCollectionManager::ShowEffect(const std::string& effectTemplate, Ref<SceneObject> destination,
                                         float seconds) {
    if (destination) Destroy(SpawnAt(effectTemplate, destination->transform.Position(), parent), seconds);
}

void RewardCollectionManager::SingleRewardCollectionFinished(const std::function<void()>& onSingleRewardFinished) {
    --iconsInTheAir_;
    // Scheduled before the callback below, so that a new run started from there can still stop it.
    EndWhenNoneFlies(endWaitDuration);
    if (onSingleRewardFinished) onSingleRewardFinished();
}

void RewardCollectionManager::EndWhenNoneFlies(float wait) {
    if (iconsInTheAir_ == 0 && Owner().ActiveInHierarchy())
        StartRoutine(ending_, CallAfter(wait, [this] { OnAllRewardCollected(); }));
}

void RewardCollectionManager::OnAllRewardCollected() {
    SetVisible(renderImage, false);
    SetPartEnabled(renderImage, false);
    DestroyRig();
    // Takes the callback out before calling it, so it can't come twice and may itself set up
    // another collection. By then the rig is gone.
    if (auto onAll = std::exchange(onAllRewardsFinished_, nullptr)) onAll();
}

void RewardCollectionManager::DestroyRig() {
    // The texture comes from the rig, so the image lets go of it first. `Initialize` also gets
    // here before there is a rig.
    if (renderImage) renderImage->texture = nullptr;
    Destroy(parent);
}

}
