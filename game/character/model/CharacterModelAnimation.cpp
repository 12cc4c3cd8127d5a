/*
 * Turns what the game wants of a champ into parameters, triggers and a controller of its animator.
 * Poses are chosen by a few flags that outlast the call, so each pose method clears the ones that
 * would compete with its own. Longer sequences are routines that wait for frame ends or clip
 * lengths between steps. Apart from the pose for portraits, the controller is exchanged through
 * UseAnimator, and the idle chooser is one restartable routine that other poses stop first where
 * it would disturb them.
 */
#include "engine/text/Fill.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/model/CharacterAnimationOptions.h"
#include "game/character/model/CharacterModel.h"
#include "game/ui/OptionalParts.h"

namespace character {

namespace {

/// How long a sequence lasts whose clip is missing.
constexpr float FallbackWait = 4;

// What the champs' animator controllers know.
constexpr const char *Idling = "Idling", *Ready = "Matchmaking_Exit_Idle", *Asleep = "Post_NFT_Idle",
                     *RecruitRun = "NFT_Recruit_Run";

// Looked up anew on each call. While there are no options, callers get a static empty set, so the
// reference stays valid and needs no null check.
const CharacterAnimationOptions& Options() {
    static const CharacterAnimationOptions Empty;
    auto& options = *CharacterDataHandler::CharacterAnimationOptions;
    return options ? *options : Empty;
}

}

// The animator.

void CharacterModel::Set(const char* parameter, bool value) { SetBool(animator, parameter, value); }

void CharacterModel::Fire(const std::string& trigger) { Trigger(animator, trigger); }

void CharacterModel::Unset(const std::string& trigger) {
    if (animator) animator->ResetTrigger(trigger);
}

void CharacterModel::SetSpeed(float speed) {
    if (animator) animator->speed = speed;
}

void CharacterModel::SetRootMotion(bool apply) {
    if (animator) animator->applyRootMotion = apply;
}

// Gives 4 seconds without an animator and hands the same value on as the fallback for a missing
// clip, so waiting sequences still come to their end.
float CharacterModel::ClipLength(const std::string& clip) const {
    return animator ? animator->ClipLength(clip, FallbackWait) : FallbackWait;
}

void CharacterModel::UseAnimator(const std::shared_ptr<const AnimatorController>& controller,
                                 const std::shared_ptr<const Avatar>& avatar) {
    if (!animator) return;
    animator->controller = controller;
    animator->avatar = avatar;
}

// Rebinds before the controller is exchanged. In a match that is all but one frame of waiting;
// elsewhere SetupAnimController goes on to start the idle chooser.
Routine CharacterModel::SetupAnimator() {
    if (animator) animator->Rebind();
    if (gameplayCharacter) {
        UseAnimator(Options().gameplayAnimatorController, Options().gameplayAvatar);
        co_await NextFrame();
    } else {
        co_await SetupAnimController(false);
    }
}

Routine CharacterModel::SetupAnimController(bool characterDetailScreen) {
    UseAnimator(Options().menuAnimatorController, Options().menuAvatar);
    SetRootMotion(!characterDetailScreen);
    if (characterDetailScreen) {
        Inactive();
        co_return;
    }
    Set(Idling, false);
    // The cleared flag gets two frame ends with the new controller before the idle chooser starts.
    co_await EndOfFrame();
    co_await EndOfFrame();
    CharacterSelectIdle();
}

void CharacterModel::UpdateAnimController(bool characterDetailScreen) {
    // The detail screen shows the champ asleep, so a chooser still running must not fire idle
    // poses into it. Otherwise SetupAnimController restarts the chooser itself.
    if (characterDetailScreen) CharacterSelectIdleStop();
    StartRoutine(SetupAnimController(characterDetailScreen));
}

// How the champ stands.

void CharacterModel::PlayAnimation(CharacterAnimState animToPlay) {
    switch (animToPlay) {
        case CharacterAnimState::INACTIVE:
            return Inactive();
        case CharacterAnimState::IDLE:
            return PlayAnimation();
        case CharacterAnimState::READY_TO_PLAY:
            return SetActive();
        case CharacterAnimState::WAKE_UP:
            return WakeUp();
        case CharacterAnimState::RECRUITED:
            return PlayRecruitmentAnimation();
    }
}

void CharacterModel::PlayAnimation() {
    if (!isReady) return;
    // The signature trigger is only fired on the match controller. The test for a null controller
    // matters: a missing one would otherwise equal the missing one of empty options.
    if (animator && animator->controller && animator->controller == Options().gameplayAnimatorController)
        Fire(animationId);
    Set(Idling, false);
    CharacterSelectIdleStop();
    StartRoutine(PostNFTAnimIdle());
}

void CharacterModel::Inactive() {
    Set(Idling, false);
    Set(Ready, false);
    // Withdraws a signature trigger that is still waiting, which could otherwise play on a
    // sleeping champ.
    Unset(animationId);
    Set(Asleep, true);
}

void CharacterModel::WakeUp() {
    Set(Asleep, false);
    Set(Ready, false);
    Fire("NFT_Victory");
    Set(Idling, false);
    CharacterSelectIdleStop();
    // Ready was cleared above and comes back two frame ends later, which leaves the victory
    // trigger time to be taken up first.
    StartRoutine(PostNFTAnimIdle());
}

void CharacterModel::SetActive() {
    Set(Asleep, false);
    Set(Idling, false);
    Set(Ready, true);
}

// Unlike SetActive it leaves the sleep flag alone, but it stops the idle chooser.
void CharacterModel::InitialCharacterSelected() {
    Set(Idling, false);
    Set(Ready, true);
    CharacterSelectIdleStop();
}

Routine CharacterModel::PostNFTAnimIdle() {
    co_await EndOfFrame();
    co_await EndOfFrame();
    Set(Ready, true);
}

void CharacterModel::GoToIdle() {
    Unset(animationId);
    Set(Idling, true);
    CharacterSelectIdle();
}

void CharacterModel::CharacterSelectIdle() {
    // Stopping first keeps it to one chooser however often this is called. An inactive object
    // starts none.
    CharacterSelectIdleStop();
    if (Owner().ActiveInHierarchy()) StartRoutine(charSelectIdle, CharacterSelectIdleCo());
}

Routine CharacterModel::CharacterSelectIdleCo() {
    while (true) {
        // Drawn again for each round, between 3 and 10 seconds. The loop has no end of its own;
        // CharacterSelectIdleStop ends it.
        co_await Seconds(Chance().Range(3.0f, 10.0f));
        Fire("Next_Idle");
    }
}

// Sequences of the champ screens.

/// The champ runs in and goes to sleep where it stood.
Routine CharacterModel::PlayRecruitmentAnimationRoutine() {
    Set(Idling, false);
    Unset(animationId);
    for (const std::string& trigger : wakeupTriggers) Unset(trigger);
    Unset("Sleep");
    // Kept because the run may move and turn the champ; both are put back at the end.
    Quat rotation = Place().LocalRotation();
    Vec3 position = Place().LocalPosition();
    Place().SetLocalRotation({1, 0, 0, 0});
    Set(RecruitRun, true);
    co_await EndOfFrame();
    co_await Seconds(ClipLength("Recruiting Sequence RUN"));
    // Root motion goes off before the place is restored, or the animation could carry the champ
    // away again.
    SetRootMotion(false);
    Set(RecruitRun, false);
    Place().SetLocalRotation(rotation);
    Place().SetLocalPosition(position);
    Inactive();
}

/// Only the selected champ stays awake after it.
Routine CharacterModel::PlayLevelUpAnimationRoutine() {
    Set(Idling, false);
    Fire("sleepToIdle");
    co_await EndOfFrame();
    // Only the world rotation is kept and put back after the signature clip, not the position.
    Quat rotation = Place().Rotation();
    Fire(animationId);
    co_await EndOfFrame();
    co_await Seconds(ClipLength(animationId));
    Place().SetRotation(rotation);
    const Item& selected = *CharacterDataHandler::SelectedCharacter;
    // Champs are compared by display name. With nobody selected, or no metadata on this model, the
    // champ goes to sleep.
    bool isSelected =
        selected && charOption && selected->GetCharacterDisplayName(false) == charOption->GetDisplayName(false);
    isSelected ? Set(Ready, true) : Inactive();
}

Routine CharacterModel::PlayNewChampUpgradeAnimationRoutine() {
    Set(Idling, false);
    co_await EndOfFrame();
    Fire(NEW_CHAMP_UPGRADE_TRIGGER);
}

// Holding still.

void CharacterModel::NFTAnimComplete() {
    if (!gameplayCharacter) return;
    // Speed 0 freezes the current pose; RenableAnimation sets it to 1 after ten seconds.
    SetSpeed(0);
    StartRoutine(RenableAnimation());
}

Routine CharacterModel::RenableAnimation() {
    co_await Seconds(10);
    SetSpeed(1);
}

Routine CharacterModel::PoseCharacter(int poseIndex) {
    // Swinging parts would keep moving in a still picture.
    EnableDynamicBones(false);
    if (animator) {
        animator->controller = Options().posesAnimatorController;
        animator->speed = 0;
        // Index 3 plays "NFT_ProfilePose3", and BeatenPose, being 10, plays "NFT_ProfilePose10".
        // The speed stays 0 afterwards.
        animator->Play(Fill("NFT_ProfilePose{0}", poseIndex));
    }
    // Whoever awaits this routine goes on only after the pose has had two frame ends to reach the
    // mesh.
    co_await EndOfFrame();
    co_await EndOfFrame();
}

}
