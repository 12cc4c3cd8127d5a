/*
 * Teaches through one long routine, Teach, which speaks, waits and moves on as the player
 * succeeds. Feed runs beside it and has the opponent hit balls while botHit is set. Officiate
 * counts returns in ballsReturned and a tap sets tapped, and Teach's waits watch these two.
 * Initialize comes first and needs a current match that has a player and a ball; Exit stops both
 * routines and ends the match.
 */
#include "game/match/lesson/spare/FTUE.h"

#include "engine/animation/ParticleSystem.h"
#include "engine/render/MeshRenderer.h"
#include "engine/tween/Tween.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/scene/Effects.h"
#include "game/match/scene/EnvironmentManager.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace fue {

using match::BallState;

Ref<match::GameInstance> FTUE::game() {
    Ref<match::GameInstance> match = match::GameManager::CurrentGame();
    return match && match->player && match->ball ? match : nullptr;
}

match::GameManager& FTUE::Scene() { return **match::GameManager::Instance; }

void FTUE::Initialize(Callbacks callbacks) {
    constexpr int practiceCourt = 6;
    callbacks_ = std::move(callbacks);
    auto shape = boundsHighlight->GetInChildren<MeshRenderer>(true);
    for (size_t slot = 0; slot < shape->materials.size(); ++slot) highlight_.push_back(shape->OwnMaterial(slot));
    boundsHighlight->SetActive(false);
    if (Scene().environmentManager) Scene().environmentManager->SetCourt(practiceCourt);
    Trigger(Scene().hudAnimator, "Hide");
    // Teach waits a second before it touches the match, so the set-up below is done by then.
    StartRoutine(Teach());

    match::GameInstance& match = *game();
    match.player->SetServe(false);
    match.player->Ready();
    match.opponent->Ready();
    match.opponent->allowMovement = false;
    match.SetMatchOfficiator(this);
    if (Scene().opponent) Scene().opponent->returnHits = false;
}

// ---- what the player learns

Routine FTUE::Teach() {
    co_await Seconds(1);
    if (!game()) co_return;
    game()->player->allowMovement = false;
    game()->matchInProgress = true;
    SetPartEnabled(Scene().fingerTrail, true);
    co_await Say("Playing darize is simple. Swipe to hit the ball.", 3);
    showSwipe = true;
    StartRoutine(Feed());
    co_await PractiseUntil(1);
    ShowMessage(false);
    co_await Seconds(1);
    Report();
    ShowSwipe(false);
    co_await EndPractice();
    co_await Say("Good job!", 2);
    ShowMessage(false);
    co_await Seconds(0.5);

    co_await TeachRunning();
    co_await PractiseUntil(2);
    co_await EndPractice();
    co_await Say("Swiping faster or slower also hits the ball harder or higher. Try it.", 3);
    co_await PractiseUntil(3);
    co_await EndPractice();

    co_await Say("You can practice here. Let me know when you're ready to try a match!", 4);
    ShowMessage(false);
    if (game()) game()->gameMode = match::GameMode::Practice;
    exitButton->SetActive(true);
    Tween::Fade(exitButton->GetOrAdd<CanvasGroup>(), 1, 1).Ease(Ease::InExpo);
    // Feed is still looping, so balls keep coming until Exit, now without the swipe.
    botHit = true;
    showSwipe = tutorialActive = false;
}

Routine FTUE::TeachRunning() {
    co_await Say("Tap on the court to move in between rallies.", 1);
    if (!game()) co_return;
    match::DarizePlayer& player = *game()->player;
    // With the target set to where he stands, he doesn't run off to an older one once movement is
    // allowed.
    player.targetPosition = player.position;
    player.allowMovement = true;
    ShowTap(true);
    // A tap made earlier in the lesson counts too, and then there is no wait.
    if (!tapped) co_await Until([this] { return tapped; });
    Report();
    ShowTap(false);
    ShowMessage(false);
}

Routine FTUE::Say(std::string text, double seconds) {
    ShowMessage(true, text);
    co_await Seconds(seconds);
}

void FTUE::Practise(bool on) {
    botHit = on;
    ShowBounds(on);
}

// The number is a total for the whole lesson, since ballsReturned is never reset. The calls with
// 1, 2 and 3 thus ask for one more ball each, and a player who already has 3 passes the later ones
// after a second.
Routine FTUE::PractiseUntil(int returns) {
    Practise(true);
    co_await Seconds(1);
    if (ballsReturned < returns) co_await Until([this, returns] { return ballsReturned >= returns; });
    Report();
}

Routine FTUE::EndPractice() {
    Practise(false);
    ShowMessage(false);
    co_await Seconds(0.5);
}

// The callback gets the step's number before it is raised, so a full lesson passes 0 to 4.
void FTUE::Report() {
    if (callbacks_.onNextStep) callbacks_.onNextStep(tutorialView);
    ++tutorialView;
}

void FTUE::Tell(bool correctAction) const {
    if (callbacks_.onAction) callbacks_.onAction(correctAction, tutorialView);
}

Routine FTUE::Feed() {
    while (ftueActive) {
        // Whether a ball is due is settled before the half second, but the match is looked up
        // again after it, as it may have ended. If the player is moving, this round is dropped and
        // the next one asks afresh.
        bool isDue = botHit && game() && Scene().opponent && Scene().opponent->MayFeed();
        co_await Seconds(0.5);
        if (!isDue || !game() || game()->player->moving) continue;
        Scene().opponent->PracticeHit(false);
        co_await Seconds(0.5);
        if (!showSwipe) continue;
        ShowSwipe(true);
        // The loop waits here as well, so no new ball is fed while the swipe is shown.
        co_await Seconds(3);
        ShowSwipe(false);
    }
}

// ---- what the player does

void FTUE::Officiate(bool playerHit, BallState ballState) {
    // A ball that is out or in the net gets a banner and never counts as a return, whoever hit it.
    if (ballState == BallState::OOB || ballState == BallState::NET) {
        Scene().bannerMessage->ShowBanner({ballState == BallState::OOB ? "OUT" : "NET", playerHit, !playerHit});
        if (tutorialActive) Tell(false);
        return;
    }
    ballsReturned += playerHit;
    // Once only practice is left, the player's good hits are no longer told, but the opponent's
    // still go out as false.
    if (tutorialActive || !playerHit) Tell(playerHit);
}

void FTUE::PlayerPositionTapped() {
    // The exchange lets only the first tap be told.
    if (!std::exchange(tapped, true) && tutorialActive) Tell(true);
}

void FTUE::Exit() {
    ftueActive = false;
    StopAllRoutines();
    exitButton->SetActive(false);
    if (callbacks_.onComplete) callbacks_.onComplete();
    if (game()) game()->EndMatch();
}

// ---- what he sees

void FTUE::ShowMessage(bool show, const std::string& text) {
    if (show) message->text = text;
    messageAnim->SetBool("Show", show);
    if (show && speechBubbleSfx) speechBubbleSfx->Play();
}

void FTUE::ShowTap(bool show) {
    if (show) {
        shownTap_ = match::SpawnEffect(tapFx, {-0.5f, 0.02f, 8.5f});
        return;
    }
    if (!shownTap_) return;
    for (const auto& particles : shownTap_->GetAllInChildren<ParticleSystem>()) particles->Stop();
    // The field is cleared at once, so hiding twice does no harm, while the object stays a second
    // longer for the particles already in the air.
    Destroy(std::exchange(shownTap_, nullptr), 1);
}

// The highlight goes on before it fades in, and off only when the fade-out ends. Killing the old
// tween first keeps an unfinished fade-out from switching off bounds that have just been shown
// again.
void FTUE::ShowBounds(bool show) {
    if (show) boundsHighlight->SetActive(true);
    for (const auto& material : highlight_) {
        Tween::Kill(material);
        Tween::To(material, Material::MainColor, show ? Color() : Color{0, 0, 0, 0}, 1)
            .OnComplete(WhileAlive(this, [this, show] { boundsHighlight->SetActive(show); }));
    }
}

}
