/*
 * Plays one stage of the map through its states: locked with a reward, opening, open with a champ,
 * beaten. Initialize loads the reward and the champ; ShowState then dresses the node and hands
 * over to ShowChamp, which runs as a second routine. Both loads end at a time of their own, so
 * flags record what has come, and the side that is last does the showing. The node moves on by
 * itself only in Reveal, from Unlocking to Unlocked; other changes come from its owner through
 * UpdateState.
 */
#include "game/story/map/StoryMissionNode.h"

#include "engine/tween/Tween.h"
#include "game/character/model/CharacterModel.h"
#include "game/core/audio/AudioManager.h"
#include "game/rewards/chest/ChestAnimationController.h"
#include "game/rewards/chest/ChestModel.h"
#include "game/story/FirstVisit.h"
#include "game/story/views/HueShift.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/widgets/ShowPicture.h"

namespace story {

using enum MissionNodeState;

namespace {

/// After so long a stage opens without its champ.
constexpr double SecondsOfPatience = 3;

void Sound(const char* name) { AudioManager::Instance()->PlaySFX(name); }

void SetPlaying(const std::vector<Ref<ParticleSystem>>& effects, bool play) {
    for (const auto& effect : effects) play ? effect->Play() : effect->Stop();
}

}

void StoryMissionNode::Initialize(int nodeIndex, character::Item characterModelInfoData,
                                  MissionNodeState missionNodeState, std::shared_ptr<const Stage> currentStage,
                                  float shadowHue) {
    // This compares addresses. The old stage is still held here, so a stage of a newly loaded
    // chapter can't have the same one. For the same stage the champ stays, and so does unlocked_.
    if (currentStage != currentStage_) {
        champWindow->Clear();
        characterViewModel_ = nullptr;
        unlocked_ = false;
    }
    nodeIndex_ = nodeIndex;
    characterModelInfoData_ = std::move(characterModelInfoData);
    missionNodeState_ = missionNodeState;
    currentStage_ = std::move(currentStage);
    shadowImage->material->Set(HueShift::Property, shadowHue);

    Tween::Kill(champWindow->container);
    champWindow->container->transform.SetLocalScale(0);
    StopTrailVFX();
    readyToShowReward_ = false;
    LoadReward();
    isChampSettled_ = static_cast<bool>(Model());
    StartRoutine(showingState_, ShowState());
    if (!isChampSettled_ && (missionNodeState != Locked || bossNode)) SpawnChamp();
}

void StoryMissionNode::SetShown(bool shown) {
    Owner().SetActive(shown);
    SetVisible(pathAnimator, shown);
}

void StoryMissionNode::UpdateState(MissionNodeState nodeState) {
    if (std::exchange(missionNodeState_, nodeState) != nodeState) StartRoutine(showingState_, ShowState());
}

void StoryMissionNode::OnNodeSelected() {
    buttonAnimator->Play(NodePress);
    OnMissionNodeTapped(nodeIndex_);
}

void StoryMissionNode::StopTrailVFX() {
    starTrail->Stop();
    SetVisible(starTrail, false);
}

// ---- the champ

Ref<character::CharacterModel> StoryMissionNode::Model() const {
    return characterViewModel_ ? characterViewModel_->View : nullptr;
}

void StoryMissionNode::SpawnChamp() {
    champWindow->Spawn(characterSpawner, characterModelInfoData_, WhileAlive(this, &StoryMissionNode::OnChampLoaded));
}

void StoryMissionNode::OnChampLoaded(const character::SpawnedChamp& champ) {
    // An empty champ counts as settled too, or ShowChamp would go on waiting for one who won't
    // come.
    isChampSettled_ = true;
    characterViewModel_ = champ;
    if (!champ) return;
    SceneObject& object = champ->View->Owner();
    auto box = object.GetOrAdd<BoxCollider>();
    box->center = {0.05f, 0.2f, 0.03f};
    box->size = {0.2f, 0.4f, 0.3f};
    storyCharacterCarousel_ = object.Add<StoryCharacterCarousel>();
    storyCharacterCarousel_->SetNodeIndex(nodeIndex_);
    storyCharacterCarousel_->SetCurrentState(missionNodeState_);
    storyCharacterCarousel_->CarouselItem::OnTapped.Add(this, &StoryMissionNode::OnChampTapped);
    champ->View->animator->controller = characterAnimatorController;
}

void StoryMissionNode::ScaleChampUp() { Tween::Scale(champWindow->container, 1, 0.25).Ease(Ease::OutBack); }

Routine StoryMissionNode::ShowChamp(double delay) {
    double start = Time().GameTime();
    // Only an opening node loses patience. With a delay of 1, a champ who comes after 0.5 seconds
    // is shown after 1, and without any champ it goes on after 3. In the other states the wait has
    // no limit of its own.
    co_await Until([this, start, delay] {
        double waited = Time().GameTime() - start;
        return waited >= delay && (isChampSettled_ || (missionNodeState_ == Unlocking && waited >= SecondsOfPatience));
    });
    if (missionNodeState_ == Unlocking) {
        co_await Reveal();
    } else if (missionNodeState_ == Complete && Model()) {
        co_await ShowDefeat();
    } else if (missionNodeState_ == Locked && enableShadowBoss_ && Model()) {
        Trigger(Model()->animator, "BossUnrevealed");
        ScaleChampUp();
        Model()->SetMaterialOverride(hiddenMaterial, true);
    }
}

// Works without a champ too: the container is scaled up all the same, so one who comes late
// appears at full size, and the node can still be played.
Routine StoryMissionNode::Reveal() {
    if (enableShadowBoss_) {
        if (Model()) Model()->SwitchToStandardMaterial();
        co_await Seconds(0.5);
    }
    ScaleChampUp();
    if (Model()) Trigger(Model()->animator, unlocked_ ? "Revealed" : "RevealCharacter");
    // Must come before UpdateState: ShowState frees the button only if this is set, and would
    // otherwise start ShowChamp anew in the slot in which this routine runs.
    unlocked_ = true;
    co_await Seconds(0.7);
    UpdateState(Unlocked);
    OnMissionNodeReady(nodeIndex_);
}

Routine StoryMissionNode::ShowDefeat() {
    Trigger(Model()->animator, "Defeated");
    Model()->animator->SetFloat(AnimationOffset, Chance().Range(0.0f, 1.0f));
    Model()->SetFace("dizzy");
    ScaleChampUp();
    SetVisible(starTrail, true);
    co_await Seconds(0.5);
    starTrail->Play();
}

// ---- the reward

/// The one that the player will open; a golden one stands for any other reward.
void StoryMissionNode::DropChest() {
    using rewards::LootBoxType;
    const Reward* box = currentStage_->FindReward(&Reward::IsLootBox);
    // Only a known name is parsed below, so the result is there to be dereferenced. An unknown one
    // gives Gold.
    bool isKnown = box && IsEnumName<LootBoxType>(box->DisplayName);
    LootBoxType kind = isKnown ? *ParseEnum<LootBoxType>(box->DisplayName.Str()) : LootBoxType::Gold;
    DestroyChildren(chestHolder);
    SceneObject& model = rewards::MakeChestModel(*chestHolder, kind);
    model.transform.SetLocalScale(0.24f);
    auto chest = model.GetInChildren<rewards::ChestAnimationController>(true);
    chest->chestAudioPlayer->chestWaitingSfx = nullptr;
    model.SetActive(true);
    chest->Initialize(nullptr);
}

void StoryMissionNode::LoadReward() {
    if (chestHolder) DropChest();
    // A boss with exactly one reward stays a shadow and gets no picture address; with two he gets
    // one like any other node.
    enableShadowBoss_ = bossNode && currentStage_->Rewards.size() == 1;
    std::string address = enableShadowBoss_ ? "" : currentStage_->GetRewardUrl();
    rewardImage->sprite = nullptr;
    ShowReward(false, false);
    // Set before the call, because the callback clears it. A picture that comes while the node is
    // locked is shown by the callback, one that came earlier by ShowState.
    downloadingReward_ = true;
    ShowPicture(rewardImage, address, WhileAlive(this, [this] {
                    downloadingReward_ = false;
                    if (readyToShowReward_ && rewardImage->sprite) ShowReward(true, true);
                }));
}

void StoryMissionNode::ShowReward(bool show, bool animate) {
    // An older fade would go on changing the alpha, and could undo what is set here.
    Tween::Kill(rewardImage);
    SetPlaying(rewardEffects, show);
    SetVisible(rewardImage, show || animate);
    if (!animate) return rewardImage->SetAlpha(0);
    Tween::Fade(rewardImage, show ? 1 : 0, 0.25).OnComplete([image = rewardImage, show] { SetVisible(image, show); });
}

// ---- the states

void StoryMissionNode::ShowContentOf(MissionNodeState state) {
    // A boss who opens keeps lockedContent as it is; HideLockedContentAfterEffects switches it off
    // when its effects have died away.
    if (state != Unlocked || !bossNode) SetVisible(lockedContent, state == Locked || state == Complete);
    SetVisible(unlockingContent, state == Unlocking);
    SetVisible(unlockedContent, state == Unlocked);
    SetVisible(completedContent, state == Complete);
}

void StoryMissionNode::PlayPath(const char* state) {
    if (pathAnimator) pathAnimator->Play(state);
}

Routine StoryMissionNode::HideLockedContentAfterEffects() {
    SetPlaying(effectsToStopOnUnlock, false);
    co_await Until([this] {
        return std::ranges::none_of(effectsToStopOnUnlock, [](const auto& effect) { return effect->Alive(); });
    });
    // No slot holds this routine, so the state may have changed during the wait, and a Complete
    // node needs lockedContent visible.
    if (missionNodeState_ == Unlocked) SetVisible(lockedContent, false);
}

Routine StoryMissionNode::ShowState() {
    const MissionNodeState state = missionNodeState_;
    selectorButton->interactable = false;
    SetVisible(tutorialFinger, state == Unlocked && nodeIndex_ == 0 && FirstVisit::IsOn());
    if (storyCharacterCarousel_) storyCharacterCarousel_->SetCurrentState(state);
    champWindow->image->catchesTouches = state == Unlocked;
    // Unlocked must not stop it: Reveal runs in this slot, and reports OnMissionNodeReady only
    // after its call of UpdateState.
    if (state != Unlocked) showingChamp_.Stop();
    readyToShowReward_ = state == Locked;
    buttonAnimator->SetFloat(AnimationOffset, state == Locked ? Chance().Range(0.0f, 1.0f) : 0);
    double revealDelay = 0;

    switch (state) {
        case Locked:
            ShowContentOf(state);
            PlayPath(PathEmpty);
            if (!downloadingReward_ && rewardImage->sprite) ShowReward(true, true);
            buttonAnimator->Play(NodeLocked);
            break;
        case Unlocking:
            PlayPath(PathFill);
            // Node 0 has no path to fill and opens at once. An ordinary node 2 without a champ
            // spends 1.5 seconds here, 3 in ShowChamp and 0.7 in Reveal, so it is Unlocked after
            // about 5.2.
            if (nodeIndex_ > 0) {
                ShowContentOf(Locked);
                buttonAnimator->Play(NodeLocked);
                Sound("Results_Bar_Fill");
                co_await Seconds(1.5);
            }
            ShowContentOf(state);
            SetPlaying(unlockingEffects, true);
            buttonAnimator->Play(NodeUnlock);
            Sound("Leaderboard_Unlock");
            Sound("Cheering_v1");
            revealDelay = bossNode ? 0.6 : 1;
            break;
        case Unlocked:
            ShowContentOf(state);
            if (bossNode) StartRoutine(HideLockedContentAfterEffects());
            ShowReward(false, false);
            buttonAnimator->Play(NodeUnlocked);
            break;
        case Complete:
            ShowContentOf(state);
            PlayPath(PathFull);
            // Otherwise only Reveal reports this, and it doesn't run for a boss who is already
            // beaten.
            if (bossNode) OnMissionNodeReady(nodeIndex_);
            ShowReward(false, false);
            buttonAnimator->Play(NodeComplete);
            break;
    }

    // Reveal has already shown the champ, so only the button is left to be freed.
    if (state == Unlocked && unlocked_) {
        co_await Seconds(1);
        selectorButton->interactable = true;
    } else {
        StartRoutine(showingChamp_, ShowChamp(revealDelay));
    }
}

}
