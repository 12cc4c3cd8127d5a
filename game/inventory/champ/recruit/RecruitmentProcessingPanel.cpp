/*
 * Presents a new champ: first a line about the pass, then the champ in the carousel with a
 * congratulation, and at last the tab again. Show starts the routine Present, which hides the
 * tab's parts and leaves the champ himself to PresentChamp. The end of the routine and a tap on
 * the skip button both go through AnimationComplete, which hides the panel and then calls the
 * callback given to Show. Hide alone stops everything without that call.
 */
#include "game/inventory/champ/recruit/RecruitmentProcessingPanel.h"

#include "engine/ui/Widgets.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/character/model/CharacterModel.h"
#include "game/inventory/champ/recruit/RecruitmentRequirementsViewHandler.h"
#include "game/rewards/Glitter.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/OwnLayer.h"
#include "game/ui/panel/UiManager.h"

namespace character {

Ref<RecruitmentProcessingPanel> RecruitmentProcessingPanel::Make(SceneObject& parent) {
    SceneObject& root = OwnLayer(Stretch(MakeWidget<Rect>("Recruiting", parent)->Owner()));
    return root.Add<RecruitmentProcessingPanel>([&](RecruitmentProcessingPanel& panel) {
        SceneObject& activation = Pin(Column(root, {.gap = 12}), {0.5f, 0.25f}, {660, 120});
        Write(activation, "Activating Recruit Pass", Title)->alignment = Align::Center;
        panel.activationView = &activation;
        SceneObject& unlocked = Stretch(MakeWidget<Rect>("Unlocked", root)->Owner());
        SceneObject& texts = Pin(Column(unlocked, {.gap = 8}), {0.5f, 1}, {700, 170}, {0, -20});
        Write(texts, "CONGRATULATIONS!", Title, Tone::Gold())->alignment = Align::Center;
        Write(texts, "YOU GOT A NEW RALVANTO!", Large)->alignment = Align::Center;
        panel.tapToSkipButton = Tappable(unlocked, "Tap to Skip", Tone::Good());
        Pin(panel.tapToSkipButton->Owner(), {0.5f, 0}, {420, 96}, {0, 24});
        panel.unlockedView = &unlocked;
        activation.SetActive(false), unlocked.SetActive(false);
    });
}

void RecruitmentProcessingPanel::OnCreated() {
    tapToSkipButton->onClick.Add(this, &RecruitmentProcessingPanel::AnimationComplete);
}

void RecruitmentProcessingPanel::Show(Ref<CharacterSpawner> spawner, std::function<void()> onEnd) {
    UiManager::SetUiPage(UiPage::CharacterRecruitAnimation);
    spawner_ = spawner;
    onEnd_ = std::move(onEnd);
    activationView->SetActive(true);
    unlockedView->SetActive(false);
    StartRoutine(presentation_, Present());
}

// The times in the header count from Show, so each wait is the difference to the one before: 2,
// 0.5, 1.5 and 4 seconds. What PresentChamp waits for comes on top and moves the later steps back.
Routine RecruitmentProcessingPanel::Present() {
    co_await Seconds(HideUiAt);
    SetTabVisible(false);
    co_await Seconds(ChampAt - HideUiAt);
    // Without a spawner the waits still run to the end, so the callback is called all the same.
    if (spawner_) co_await PresentChamp();
    co_await Seconds(SkipAt - ChampAt);
    tapToSkipButton->Owner().SetActive(true);
    co_await Seconds(End - SkipAt);
    AnimationComplete();
}

// Out of sight until he has arrived.
Routine RecruitmentProcessingPanel::PresentChamp() {
    Ref<Carousel> carousel = spawner_->carousel;
    const Vec3 scale = carousel->Place().LocalScale();
    // Restores the scale in its destructor, which runs when the coroutine finishes and also when
    // its frame is destroyed half way. Otherwise the carousel could stay at scale 0.
    struct PutBack {
        Ref<Carousel> carousel;
        Vec3 scale;
        ~PutBack() {
            if (carousel) carousel->Place().SetLocalScale(scale);
        }
    } putBack{carousel, scale};
    carousel->Place().SetLocalScale(Vec3(0));
    co_await NextFrame();
    // The new champ is taken to be the last one, which holds only when the list is complete.
    co_await Until([] { return *CharacterDataHandler::AreAllCharactersLoaded; });
    carousel->SnapToLastCharacter();
    activationView->SetActive(false);
    unlockedView->SetActive(true);
    // It lies in the view that was just switched on and may be active from an earlier round.
    // Present brings it back at SkipAt.
    tapToSkipButton->Owner().SetActive(false);
    // The tab's parts are hidden by now, so the icon's jump back to its row isn't seen.
    requirementsViewHandler->passFlight->Reset();
    carousel->AdjustPosForActive();
    PlayCharacterIntroAnimation();
    // The carousel is still at scale 0 here. It shows when putBack goes out of scope, a moment
    // after the animation has begun.
    co_await Seconds(0.1);
}

void RecruitmentProcessingPanel::PlayCharacterIntroAnimation() {
    Item champ = CharacterDataHandler::GetLastCharacterData();
    SpawnedChamp spawned = champ ? CharacterSpawner::GetViewModelFromData(champ) : nullptr;
    // Only the animation is left out then. The presentation goes on.
    if (!spawned || !spawned->View) return CustomLogger::LogError("Could not find CharacterModel!");
    spawned->View->Owner().SetActive(true);
    spawner_->CharacterName = spawned->GetDisplayName();
    champ->AnimState = CharacterAnimState::RECRUITED;
    spawned->View->PlayAnimation(CharacterAnimState::RECRUITED);
    // The state says RECRUITED only while PlayAnimation is being called.
    champ->AnimState = CharacterAnimState::INACTIVE;
}

void RecruitmentProcessingPanel::SetTabVisible(bool isVisible) {
    for (const auto& part : disableOnRecruitAnimation) SetVisible(part, isVisible);
}

void RecruitmentProcessingPanel::AnimationComplete() {
    // Emptied first, so that the callback runs once for each Show. The local copy also lets it
    // start a new Show, and Hide comes before it so that it finds the tab restored.
    auto onEnd = std::exchange(onEnd_, nullptr);
    Hide();
    if (onEnd) onEnd();
}

void RecruitmentProcessingPanel::Hide() {
    // First, so that no later step of the routine can switch the views on again. Hide may also
    // come when nothing is playing, as it does from the tab's Reset.
    presentation_.Stop();
    activationView->SetActive(false);
    unlockedView->SetActive(false);
    SetTabVisible(true);
}

}
