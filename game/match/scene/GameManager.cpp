/*
 * Connects the scene with the running match: it shows hits, bounces, scores and gear, and passes
 * pauses, quitting and poor connections on to the session. The match is not stored here but looked
 * up through the NetworkManager on each use, so it can be null at any time. Some methods check for
 * that, while CreateBall, BallHit and SetScores need a match to exist. OnCreated registers the
 * object as Instance and as the view of MatchSetup, OnDestroyed withdraws the view, and CleanUp
 * resets what one match leaves behind.
 */
#include "game/match/scene/GameManager.h"

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/net/NetworkPeer.h"
#include "engine/render/GraphicsSettings.h"
#include "engine/scene/Templates.h"
#include "engine/text/Strings.h"
#include "engine/tween/Tween.h"
#include "game/common/gameInteraction/PellmarGame.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/utilities/Utility.h"
#include "game/gear/GearAbilities.h"
#include "game/gear/GearAbilityManager.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/scene/Ball.h"
#include "game/match/scene/LoadCharacters.h"
#include "game/match/scene/MatchStatistics.h"
#include "game/match/scene/Player.h"
#include "game/match/scene/ServiceCourt.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

NetworkManager* GameManager::Session() const { return (*NetworkManager::Instance).Get(); }

Ref<GameInstance> GameManager::game() const {
    NetworkManager* session = Session();
    return session ? session->game : nullptr;
}

Ref<GameInstance> GameManager::CurrentGame() { return *Instance ? (*Instance)->game() : nullptr; }

bool GameManager::InBattle() const { return game() && game()->gameMode == GameMode::Battle; }

// The scene's life.

void GameManager::OnCreated() {
    SetVisible(canvas, true);
    // A second manager destroys its own object before it registers, so the first stays in charge.
    if (*Instance && *Instance != this) {
        Destroy(Ref(&Owner()));
        return;
    }
    Instance = this;
    MatchSetup::Current->view = this;
}

void GameManager::OnStart() {
    if (ContainsIgnoreCase(Device::Current->model, "ipad")) GraphicsSettings::Current->qualityLevel = 1;
    confetti->Reset();
}

void GameManager::OnFrame() {
    // An id without a live object marks a session that has ended, as opposed to one that was never
    // there. Routines that served it are stopped once, since the reference is cleared.
    bool isGone = session_.Id() != 0 && !session_;
    if (isGone) {
        session_ = nullptr;
        StopAllRoutines();
    }
    Ref<GameInstance> match = game();
    // Remembers a touch made while the match is not in progress, as the wish to move on.
    if (match && !match->matchInProgress && !Input::Current->Touches().empty()) continueToSubmit_ = true;
}

void GameManager::OnFixedStep() {
    Ref<GameInstance> match = game();
    Ball* view = (*Ball::Instance).Get();
    // During the serve animation the view moves the ball itself, and following the simulation
    // would fight it.
    if (!match || !match->ball || !view || !view->ballRigidbody || view->animatingServe) return;
    // Under engine physics the body finds its own way, so it is left alone then.
    if (match->ball->InPlay() && !match->ball->useEnginePhysics)
        view->ballRigidbody->MovePosition(match->ball->position);
}

// Else the host takes a match for abandoned whose winner puts his phone away while he is cheered. One without an
// opponent it never does, but it waits only seconds for that result, also while the phone is away.
bool GameManager::MayBeAbandoned() const {
    const auto& match = *gameInteraction::PellmarGame::pellmarGameInfo;
    // False for story mode, for a single player's game and when there is no game info.
    return !storyModeMatch && match && match->gameplayMode != gameInteraction::GameplayMode::SinglePlayer;
}

void GameManager::OnAppPaused(bool paused) {
    // Comes before the check for a match in progress, because the end may still be owed when play
    // is already over.
    if (paused && owesEnd_ && game() && MayBeAbandoned()) TellEnd(MatchStatistics::Of(*game()), game()->BullsEyeScore);
    if (!game() || !game()->matchInProgress) return;
    // Going away pauses the session; coming back syncs the game, as it may have moved on
    // meanwhile.
    paused ? Session()->GamePaused() : Session()->SyncGame();
    if (game()->gameMode == GameMode::Bullseye) bullseyeTraining->PauseGame(paused);
}

void GameManager::OnAppQuit() {
    if (NetworkManager* session = Session()) session->ClientDisconnect();
}

void GameManager::OnDestroyed() {
    // A duplicate that destroyed itself in OnCreated ends up here too and must not take away the
    // first manager's view or unload its characters.
    if (MatchSetup::Current->view != this) return;
    MatchSetup::Current->view = nullptr;
    if (loadCharacters) loadCharacters->Unload();
}

void GameManager::CleanUp(bool matchMakingFailed) {
    if (Ref<GameInstance> match = game()) {
        // A practice game leaves the session's own clean-up out.
        if (!match->practiceGame()) Session()->CleanUp(matchMakingFailed);
        if (matchMakingFailed) match->EndMatch();
    }
    if (auto gear = *gear::GearAbilityManager::Instance) gear->Initialized = false;
    playerSplatBounce = false;
    botID = -1;
    owesEnd_ = false;
    // Stops the routines of this object, so what must still happen afterwards is started as
    // persistent below.
    StopAllRoutines();
    StopFingerTrail();
    auto objectOf = [](auto& component) { return component ? Ref(&component->Owner()) : Ref<SceneObject>(); };
    if (opponent == bullseyeTraining->BallMachine()) opponent = nullptr; // it stays in the scene
    // The objects are handed over by reference now, so the routine does not depend on the fields,
    // which may hold the next match's characters by the time it destroys them.
    StartPersistent(DestroyCharacters(objectOf(player), objectOf(opponent)));
}

Routine GameManager::DestroyCharacters(Ref<SceneObject> player, Ref<SceneObject> opponent) {
    // Real seconds, so that a slowed or halted game time does not delay it.
    co_await RealSeconds(2);
    Destroy(opponent);
    Destroy(player);
}

void GameManager::onPlayerAbandoned() {
    if (game()) game()->ClientDropped(false);
}

void GameManager::ShowMenu() {
    // Slow motion from the match would otherwise carry over into the menu.
    Time().timeScale = 1;
    characterSelector->Show(true, true);
    cameraMovement->GoHome(false);
}

// The ball's view.

bool GameManager::HasBall() const { return static_cast<bool>(*Ball::Instance); }

/// A serve's ball comes up from below the ground.
void GameManager::CreateBall(Vec3 position, bool playerCreated) {
    // One ball at a time: a repeated request changes nothing.
    if (HasBall()) return;
    CustomLogger::Log("PVP MATCH", "Creating ball instance.");
    game()->ball->position = position;
    bool isServe = game()->gameMode != GameMode::Bullseye;
    Instantiate(ball, {}, [&](SceneObject& object) {
        // For a serve at height 1 the object starts at -1 and AnimateServe brings it up, while the
        // simulation has the ball at 1 from the start. In Bullseye it appears in place.
        object.transform.SetPosition(isServe ? position - Vec3(0, 2, 0) : position);
        // The side that gets the ball has not hit it yet, so the last hit is put down to the other
        // one.
        if (auto view = object.Get<Ball>()) view->lastPlayerHit = !playerCreated;
    });
    if (isServe && HasBall()) (*Ball::Instance)->AnimateServe();
}

void GameManager::DestroyBall() {
    if (Ref<GameInstance> match = game(); match && match->ball) {
        // The simulation's ball is reset even if there is no view to destroy, and is put far below
        // the court.
        match->ball->ballState = BallState::UNSERVED;
        match->ball->position = {0, -50, 0};
    }
    if (HasBall()) Destroy(Ref(&(*Ball::Instance)->Owner()));
}

void GameManager::BallHit(const Hit& hit) {
    DarizePlayer& hitter = game()->Side(hit.playerHit);
    if (Ball* view = (*Ball::Instance).Get()) {
        // Trails and engine physics of the previous flight end before the new hit is shown.
        view->ClearTrails();
        view->StopEnginePhysics();
        view->ShowBallHitVfx(hit.velocity, hit.delay, hit.slam, hit.lob, hit.crit, hitter);
    }
    resetting = false;
    Part<ICharacterView>& character = hit.playerHit ? playerView : opponentView;
    // Both sides show a crit, but the rest differs: a hit of the local player returns early, so
    // the shot is reset just for the opponent's hits.
    if (hit.crit) character->CritShot();
    if (hit.playerHit) {
        if (player) player->HitAnimation(hit.velocity, false);
        return;
    }
    ResetShot();
    // The second argument is true for a ball that was not yet served, and for any hit in a
    // practice game.
    opponentView->HitAnimation(hit.velocity, hit.wasUnserved || game()->practiceGame(), game()->ball->position, false);
}

// Plays the swing alone, with the last argument marking the miss; the ball flies on untouched.
void GameManager::BallMissed(bool playerHit, Vec3 velocity, Vec3 position) {
    if (!playerHit)
        opponentView->HitAnimation(velocity, false, position, true);
    else if (player)
        player->HitAnimation(velocity, true);
}

void GameManager::BallBounce(Vec3 position, bool crit, bool slam) {
    if (HasBall()) (*Ball::Instance)->BallBounce(position, crit, slam, false);
}

void GameManager::StartEnginePhysics(Vec3 velocity, bool) {
    if (HasBall()) (*Ball::Instance)->StartEnginePhysics(velocity);
}

void GameManager::ClearBallTrail() {
    if (HasBall()) (*Ball::Instance)->ClearTrails();
}

// The score and the sides' state.

void GameManager::SetScores(bool playerHasAdvantage, bool opponentHasAdvantage) {
    const GameInstance& match = *game();
    Hud(true)->SetScore(match.player->points(), true, playerHasAdvantage);
    int theirs = match.opponent->points();
    // An opponent who cannot score gets an empty display instead of 0, but a point he does have is
    // shown.
    if (match.AllowOpponentScoring() || theirs >= 1)
        Hud(false)->SetScore(theirs, true, opponentHasAdvantage);
    else
        Hud(false)->SetEmptyScore();
}

Part<IPlayerHud> GameManager::Hud(bool ofPlayer) const {
    // Battle mode brings its own displays for both sides.
    if (InBattle()) return battleMode->Hud(ofPlayer);
    return ofPlayer ? playerHud : opponentHud;
}

void GameManager::AddAdaptiveBotId(const std::string& id) {
    if (!id.empty()) roundWiseAdaptiveBotId.push_back(id);
}

void GameManager::OnPingValueRecieved(int pingValue, bool isLocalPlayerPing) {
    int threshold = GameServices::RemoteConfig().GetInt("bad_ping_threshold");
    // With a threshold of 200, a ping of 200 is fine while 201 counts as bad. -1 counts as bad
    // whatever the threshold.
    if (pingValue != -1 && pingValue <= threshold) return;
    CustomLogger::LogWarning("PVP MATCH", Fill("Ping above threshold: {0} > {1}", pingValue, threshold));
    Ref<GameInstance> match = game();
    if (isLocalPlayerPing) {
        highPingValues_.push_back(pingValue);
        double now = Time().GameTime();
        // Before the match it would begin the first serve.
        if (match && match->matchInProgress && !Network().IsHost() && now > nextSyncTime_) {
            // At most one sync in five seconds of game time: after one at 10, a bad ping at 13 is
            // recorded but causes none, and the next can come after 15.
            nextSyncTime_ = now + 5;
            Session()->SyncGame();
        }
    }
    // Skipped for a side that no longer responds at all.
    if (match && match->player && match->Side(isLocalPlayerPing).networkResponsive)
        SetBadPingVisible(true, isLocalPlayerPing);
}

void GameManager::SetBadPingVisible(bool visible, bool localPlayer) {
    (localPlayer ? playerHud : opponentHud)->SetBadPingVisible(visible);
}

// Taken over the local player's bad pings alone, since good ones are not recorded; 0 means there
// were none.
int GameManager::GetMedianPingValue() { return highPingValues_.empty() ? 0 : Utility::Median(highPingValues_); }

void GameManager::ShowWaitingForOpponentMessage(bool show) {
    // Without a match in progress, a request to show turns into one to hide.
    show = show && game() && game()->matchInProgress;
    // Repeated requests do not restart the animation.
    if (show == showingWaitingForOpponentMessage_ || !waitingForOpponentMessage) return;
    showingWaitingForOpponentMessage_ = show;
    Ref<CanvasGroup> message = waitingForOpponentMessage;
    constexpr double seconds = 0.15;
    if (show) {
        message->Owner().SetActive(true);
        // Grows from nothing, also when the last hiding was cut short.
        message->Place().SetLocalScale(0);
    }
    Tween::Scale(message, show ? 1.0f : 0.0f, seconds).Ease(show ? Ease::OutBack : Ease::InBack);
    auto fade = Tween::Fade(message, show ? 1 : 0, seconds);
    if (!show)
        fade.OnComplete(WhileAlive(this, [this, message] {
            // The message may have been called up again during the fade; then it must stay active.
            if (message && !showingWaitingForOpponentMessage_) message->Owner().SetActive(false);
        }));
}

// Gear at work.

void GameManager::StatModificationStarted(const gear::GearAbilities& ability, const std::string& target,
                                          bool triggerMessage, bool opponentRequested) {
    // Tells the other side only on request.
    if (triggerMessage && Session())
        Session()->SendGenericMessage(GenericGameMessageType::GearActivated, ability.Metadata.Name);
    // The target is compared regardless of case: "player" and "Player" both mean the local one.
    OnStatModificationsStarted(ability, ToUpper(target) == "PLAYER", opponentRequested);
}

void GameManager::StatModificationStarted(const gear::GearStatModHolder& ability, const std::string& target) {
    gearAbilityUi->ShowOpponentAbility(ability, target);
    // Came from the opponent, so no message is sent, or the news would go back to where it came
    // from.
    StatModificationStarted(*ability.ability, target, false, true);
}

void GameManager::StatModificationEnded(const gear::GearAbilities& ability, const std::string& target,
                                        bool triggerMessage) {
    // Mirrors the start: the same ability name goes out, so the other side can match the two.
    if (triggerMessage && Session())
        Session()->SendGenericMessage(GenericGameMessageType::GearDeactivated, ability.Metadata.Name);
    OnStatModificationsEnded(ability, ToUpper(target) == "PLAYER");
}

// What the simulation asks of the local player.

bool GameManager::MissedLastShot() const { return player && player->missedLastShot; }
bool GameManager::PlayerWasInRange() const { return player && player->playerWasInRange; }
// Without a player slowdown is allowed, whereas the two questions above are answered with no.
bool GameManager::AllowSlowdown() const { return !player || player->AllowSlowdown(); }

}
