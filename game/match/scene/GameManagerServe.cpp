// What the controller shows between a point and the next serve. The rules and the score are the simulation's.

#include "engine/text/Strings.h"
#include "engine/tween/Tween.h"
#include "game/match/bot/AdaptiveBot.h"
#include "game/match/bot/BotAbilityHelper.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/network/NetworkManager.h"
#include "game/match/scene/Ball.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/Player.h"
#include "game/match/scene/PlayerMoveAcceptor.h"
#include "game/match/scene/ServiceCourt.h"
#include "game/match/scene/TrajectoryDisplay.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

namespace {

// Leads the court from a point or a fault to the next serve. PointOver starts CheckAndReset, which
// shows the reaction, then awaits AnnounceStanding, ShowPoint and NextRound in turn; NextRound
// starts PlayerServe or OpponentServe through SetServer. AfterFault takes a shorter way to the
// same two routines. They share announceType, officiationMessage, battleCanProceed_ and resetting,
// so the order in which these are set and cleared matters. Since the match can end during a wait,
// routines ask IsPlayed again before they go on.
double Now() { return Time().GameTime(); }

}

// After a point.

/// The opponent may leave at any time: then nothing that was due comes over the result.
bool GameManager::IsPlayed() const { return game() && game()->matchInProgress; }

void GameManager::PointOver(bool won, bool playConfetti, bool decided) {
    StartRoutine(CheckAndReset(won, playConfetti));
    gearAbilityUi->ResetButtonsAndStats(won, decided);
    if (botAbilities) botAbilities->PauseTimer(decided);
}

void GameManager::UpdateBotConfig(int pointDifference) {
    if (adaptiveBot) adaptiveBot->UpdateBotConfig(pointDifference);
}

// The flags overlap. With a goal of 7, 6:5 is match point, 6:6 is both deuce and all, and 7:6 is
// advantage, match point and complete at once, so whoever reads them must test in the right order.
// A battle fills in only complete, when either side has less than 1 hit point.
GameManager::Standing GameManager::GetStanding() const {
    const GameInstance& match = *game();
    int mine = match.player->points(), theirs = match.opponent->points(), goal = match.pointsToWin;
    if (InBattle()) return {.complete = mine < 1 || theirs < 1};
    return {
        .playerMatchPoint = mine >= goal - 1 && mine > theirs,
        .opponentMatchPoint = theirs >= goal - 1 && theirs > mine,
        .playerHasAdvantage = mine == goal && theirs == goal - 1,
        .opponentHasAdvantage = theirs == goal && mine == goal - 1,
        .deuce = mine >= goal - 1 && mine == theirs,
        .all = mine == theirs,
        .complete = std::max(mine, theirs) >= goal && mine != theirs,
    };
}

// Returns whether a banner was shown, so that callers know whether to wait. Where the opponent
// can't score, only a fault gets through, and only if the match allows player faults. The message
// stays set: clearing it is up to the caller.
bool GameManager::ShowOfficiationMessage() {
    if (!officiationMessage) return false;
    const GameInstance& match = *game();
    bool isFault = Contains(officiationMessage->message, "FAULT");
    if (!match.AllowOpponentScoring() && !(match.AllowPlayerFault() && isFault)) return false;
    bannerMessage->ShowBanner(*officiationMessage);
    return true;
}

Routine GameManager::CheckAndReset(bool wonPoint, bool playConfetti) {
    CustomLogger::LogWarning("PVP MATCH", Fill("CheckAndReset. wonPoint = {0}", wonPoint));
    co_await Seconds(0.25);
    resetting = true;
    if (player && player->rangeCircle) player->rangeCircle->SetBool("Show", false);
    playerView->Score(wonPoint);
    // Taken once and handed on by value, so all later steps speak of the same score.
    Standing standing = GetStanding();
    if (!InBattle()) {
        // Drops a call left from the rally; for a complete standing, AnnounceStanding sets a new
        // one only for an advantage.
        if (standing.complete) announceType = AnnounceType::NoAnnouncement;
        SetScores(standing.playerHasAdvantage, standing.opponentHasAdvantage);
    }
    environmentSfx->PointScored(wonPoint);
    if (wonPoint) {
        visitors->Cheer(standing.complete, 3.5f);
        referees->Happy();
        if (playConfetti) confetti->PlayConfetti(ConfettiType::Standard);
    } else {
        visitors->Disbelief();
        referees->Disbelief();
        co_await Seconds(0.15);
    }

    // This was the last point: the pending call is still shown, but no serve is prepared. End
    // holds the camera switch back a second for it.
    if (!game()->matchInProgress) {
        if (officiationMessage && game()->AllowOpponentScoring()) {
            bannerMessage->ShowBanner(*officiationMessage);
            co_await Seconds(1);
            officiationMessage.reset();
        }
        co_return;
    }
    PrepareForServe();
    // A 0 keeps ShowPoint from calling the number, as the standing is called instead. With a goal
    // of 7, a point won to 4:3 gives 4, while 3:3, 6:6 and 6:5 give 0. At 5:6 the opponent's 6 is
    // still called.
    bool isSpecial = (standing.playerMatchPoint && !standing.opponentMatchPoint) || standing.deuce || standing.all;
    int pointAudio = isSpecial ? 0 : game()->Side(wonPoint).points();
    co_await Seconds(0.4);
    co_await AnnounceStanding(standing);
    if (!IsPlayed()) co_return;
    // Reset before ShowPoint, which clears it only in a battle. A false left from an earlier round
    // would hold NextRound up to its time limit.
    battleCanProceed_ = true;
    // A lost point that doesn't count for the opponent isn't shown, but the next round follows all
    // the same.
    if (game()->AllowOpponentScoring() || wonPoint) co_await ShowPoint(wonPoint, standing, pointAudio);
    co_await NextRound();
}

Routine GameManager::AnnounceStanding(Standing standing) {
    // The order settles the overlaps: with a goal of 7, 7:6 is also match point, but being
    // complete it falls through to advantage. At 4:2 no branch applies, and announceType and
    // officiationMessage keep what the rally left in them.
    if (!standing.complete && standing.IsMatchPoint()) {
        announceType = standing.playerMatchPoint ? AnnounceType::MatchPointPlayer : AnnounceType::MatchPointOpponent;
        environmentSfx->MatchPoint();
        officiationMessage = {"MATCHPOINT", standing.playerMatchPoint, standing.playerMatchPoint};
    } else if (!standing.complete && standing.deuce) {
        game()->IsDeuceMatch = true;
        announceType = AnnounceType::Deuce;
        officiationMessage = {"DEUCE", true, true};
    } else if (standing.HasAdvantage()) {
        announceType = AnnounceType::Advantage;
        officiationMessage = {"ADVANTAGE", standing.playerHasAdvantage, standing.playerHasAdvantage};
    } else if (standing.all) {
        co_await Seconds(0.3);
        announceType = AnnounceType::All;
    }
    CustomLogger::Log("audio_sfx", Fill("ANNOUNCE TYPE which is announced {0}", EnumName(announceType)));
    // All is held back for ShowPoint, which calls it once the point screen is up.
    if (announceType != AnnounceType::All) announcerSfx->Announce(announceType);
    // Without a banner there is nothing to read, so the 1.4 s are skipped too.
    if (!ShowOfficiationMessage()) co_return;
    co_await Seconds(1.4);
    officiationMessage.reset();
}

Routine GameManager::ShowPoint(bool wonPoint, Standing standing, int pointAudio) {
    // Deuce and match point have had their own call, so the point screen and its delay are left
    // out.
    if (!standing.deuce && !standing.IsMatchPoint()) {
        co_await Seconds(0.7);
        if (!IsPlayed()) co_return;
        Trigger(countDownTimeout, "CancelCountdown");
        if (!InBattle()) pointScreen->Show(wonPoint);
    }
    if (announceType == AnnounceType::All) announcerSfx->Announce(announceType);
    if (pointAudio > 0) announcerSfx->AnnounceScore(pointAudio);
    // Takes back the advantage that CheckAndReset passed on for this point.
    SetScores(false, false);
    if (!InBattle()) co_return;
    // Cleared before the score screen opens: if its callback came at once and this line followed,
    // NextRound would wait out its limit.
    battleCanProceed_ = false;
    Trigger(hudAnimator, "Hide_Battle");
    battleMode->ShowScore(false, WhileAlive(this, [this] { battleCanProceed_ = true; }));
}

Routine GameManager::NextRound() {
    co_await Seconds(0.5);
    GoToServePositions();
    co_await Seconds(2);
    // Normally the round goes on when both characters stand and the battle's score screen is
    // closed. The limit of 8 s keeps a character that doesn't come to rest from blocking the
    // match.
    double latest = Now() + 8;
    co_await Until([this, latest] {
        const GameInstance& match = *game();
        bool stand = match.player->currentSpeed <= 0 && match.opponent->currentSpeed <= 0;
        return (battleCanProceed_ && stand) || Now() >= latest;
    });
    if (!IsPlayed()) co_return;
    if (InBattle()) {
        // Rounds counts from the one before: after 2 the screen announces 3.
        battleMode->SetRoundData(game()->Rounds + 1, game()->player->BaseDamage());
        Trigger(hudAnimator, "Show_Battle");
        co_await Seconds(1);
    }
    co_await Seconds(1);
    if (!playerServeOnly && IsPlayed()) SetServer(game()->player->serving);
    referees->Idle();
    co_await Seconds(1);
    // ServeTimeout breaks off its countdown while this is set. The countdown starts at least 4 s
    // after the serve began, so clearing the flag here, after 1 s, is early enough.
    resetting = false;
}

// Serves.

void GameManager::PrepareForServe() {
    GameInstance& match = *game();
    if (match.opponent->bot) match.opponent->Ready();
    if (fingerTrail) fingerTrail->Hide();
    // Reads who serves next, so the simulation must have settled that before this is called.
    playerView->ShowServeIndicator(match.player->serving);
    opponentView->ShowServeIndicator(match.opponent->serving);
    if (speedometer) speedometer->text.clear();
}

void GameManager::GoToServePositions() {
    Ref<GameInstance> match = game();
    // Callers come here straight after a wait without asking IsPlayed, so the check is made here.
    if (!match || !match->matchInProgress) return;
    match->player->allowMovement = match->opponent->allowMovement = true;
    if (playerMoveAcceptor) playerMoveAcceptor->DisableMovement();
}

// Also switches the trail off, unlike the plain Hide elsewhere: it stays off until a serve routine
// enables it again.
void GameManager::StopFingerTrail() {
    if (!fingerTrail) return;
    fingerTrail->Hide();
    fingerTrail->SetEnabled(false);
}

Routine GameManager::PlayerServe() {
    if (!IsPlayed()) co_return;
    bool fromLeft = game()->playerRightPosition;
    if (playerMoveAcceptor) playerMoveAcceptor->UpdateTouchable(true, fromLeft, false);
    if (serviceCourt) serviceCourt->ShowService(true, fromLeft);
    StopFingerTrail();
    Session()->PlayerReady(true);
    if (game()->opponent->bot) game()->opponent->Ready();
    // Cleared before the wait, so that the result of an earlier serve isn't read meanwhile.
    opponentWaitForServeTimeout = false;

    double began = Now();
    co_await Until([this, began] {
        return !IsPlayed() || game()->opponent->ready || game()->opponentDisconnected || Now() - began > 3;
    });
    // The elapsed time decides, not the reason the wait ended: an opponent ready after 2 s gives
    // false, one still missing after 3 s gives true. The serve goes on either way.
    opponentWaitForServeTimeout = Now() - began > 3;
    co_await Seconds(1);
    if (!IsPlayed()) co_return;
    SetPartEnabled(fingerTrail, true);
    co_await ServeTimeout();
}

Routine GameManager::OpponentServe() {
    if (!IsPlayed()) co_return;
    if (playerMoveAcceptor) playerMoveAcceptor->UpdateTouchable(false, false, true);
    if (serviceCourt) serviceCourt->ShowService(false, game()->playerRightPosition);
    if (fingerTrail) fingerTrail->Hide();
    Session()->PlayerReady(true);
    SetPartEnabled(fingerTrail, true);
    // Only a bot has to be made ready and told to serve from here; otherwise the routine's work is
    // done.
    if (!game()->opponent->bot) co_return;
    game()->opponent->Ready();
    co_await Seconds(2);
    // Both are checked again, as the character may be unloaded or the match ended within the 2 s.
    if (opponent && IsPlayed()) opponent->BotServe();
}

/// Counts the last seconds down before the server calls a fault.
Routine GameManager::ServeTimeout() {
    // Both stages count from this moment: the countdown appears after 3 s and is taken away after
    // 9 s at the latest.
    double shownAt = Now() + 3;
    // ShowPoint sets this trigger even when no countdown runs; left over, it could cancel the new
    // one at once.
    if (countDownTimeout) countDownTimeout->ResetTrigger("CancelCountdown");
    // IsPlayed comes first because the ball can be reached only while a session exists.
    auto isOver = [this] { return !IsPlayed() || game()->ball->InPlay(); };
    co_await Until([isOver, shownAt] { return isOver() || Now() >= shownAt; });
    if (isOver()) co_return;
    const GameInstance& match = *game();
    // Nothing is counted down unless it is still the player's serve and both the players and the
    // connection respond.
    if (!match.serving || !match.player->serving || !match.PlayersResponsive() || !match.networkConnected) co_return;

    Trigger(countDownTimeout, "Countdown");
    // A new point sets resetting and so ends the countdown as well. Running out only writes a log
    // line; the fault comes from the server.
    co_await Until([this, isOver, shownAt] { return isOver() || resetting || Now() >= shownAt + 6; });
    Trigger(countDownTimeout, "CancelCountdown");
    if (!isOver()) CustomLogger::LogWarning("PVP MATCH", "Player failed to serve in time, server will send a fault");
}

Routine GameManager::AfterFault() {
    announcerSfx->Announce(AnnounceType::Fault);
    environmentSfx->Fault();
    // The banner has its own copy of the call by now or didn't show it; cleared here, the call
    // can't reappear after the next point.
    if (ShowOfficiationMessage()) officiationMessage.reset();
    co_await Seconds(0.5);
    GoToServePositions();
    co_await Seconds(1);
    if (!IsPlayed()) co_return;
    // Who serves is read only after the waits, so a change of server in between is respected.
    if (game()->player->serving)
        co_await PlayerServe();
    else
        co_await OpponentServe();
}

// Calls and signs during a rally.

void GameManager::OnServiceAce(bool byOpponent) {
    environmentSfx->ServeAce();
    playerSplatBounce = true;
    StartRoutine(DelayedServiceAce(byOpponent));
    battleMode->UpdateDamage(true, true);
}

Routine GameManager::DelayedServiceAce(bool byOpponent) {
    // The frames leave time for a splash colour to be set. An alpha below 1, as in the initial
    // value, means none was, and orange is used.
    for (int frame = 0; frame < 5; ++frame) co_await EndOfFrame();
    if (splatColor.a < 1) splatColor = {1, 0.5f, 0, 1};
    (byOpponent ? opponentView : playerView)->ShowText("ACE!", splatColor, 0);
}

void GameManager::ResetAnnouncement() {
    CustomLogger::Log("audio_sfx", Fill("game instance before Announcetype - {0}", EnumName(announceType)));
    announceType = AnnounceType::NoAnnouncement;
}

void GameManager::AnnounceBallHitNet(bool playerHit) {
    announcerSfx->Announce(playerHit ? AnnounceType::NetPlayer : AnnounceType::NetOpponent);
}

void GameManager::BallOOB(bool playerHit) {
    announcerSfx->Announce(playerHit ? AnnounceType::BallOutPlayer : AnnounceType::BallOutOpponent);
}

void GameManager::OnLongRally(bool start) {
    if (!start) {
        environmentSfx->LongRallyStop();
        return;
    }
    environmentSfx->LongRallyStart();
    if (HasBall()) (*Ball::Instance)->StartLongRally();
}

void GameManager::SetServeSpeedometer(float speed) {
    if (speedometer) StartRoutine(ShowServeSpeed(speed));
}

/// In miles an hour, and less of them the faster the ball is, so that strong champs stay believable.
Routine GameManager::ShowServeSpeed(float speed) {
    // Shrunk to nothing, the label stays unseen until the tween; its text is set in the same step
    // as the tween starts, so it grows with the new number.
    speedometer->Place().SetLocalScale(0);
    co_await Seconds(0.8);
    Tween::Scale(speedometer, 1, 0.1).Ease(Ease::InCirc);
    float mph = speed * 2.23694f;
    // For example, 50 m/s is about 112 mph; the factor there is about 0.76, so the label shows 85.
    // At 40 mph the factor is 0.95, at 240 mph 0.42.
    speedometer->text = Fill("{0:F0}", mph * Lerp(0.95f, 0.42f, (mph - 40) / 200));
}

void GameManager::HideServiceCourt() {
    if (serviceCourt) serviceCourt->Show(false);
}

void GameManager::ShowOpponentBounds(float seconds) {
    if (serviceCourt) serviceCourt->ShowOpponentBounds(seconds);
}

void GameManager::PlayerBoundsHit() {
    HideServiceCourt();
    battleMode->UpdateDamage(false, false);
}

void GameManager::EndPlay() {
    // The delay leaves the ball in view for 1.5 s after play has ended.
    if (HasBall()) Destroy(Ref(&(*Ball::Instance)->Owner()), 1.5);
    if (player) player->ResetShot(true);
}

void GameManager::OfficiateBanner(const std::string& message, bool playerCall, bool goodForPlayer1) {
    // An empty message leaves an earlier call waiting; a new one replaces it. AnnounceStanding,
    // AfterFault or CheckAndReset shows it later.
    if (!message.empty()) officiationMessage = {message, playerCall, goodForPlayer1};
    if (trajectoryDisplay) trajectoryDisplay->Hide();
}

Routine GameManager::ResetShotOnceLoaded() {
    // The simulation may ask for this before the characters are loaded; the request then waits for
    // the player instead of being lost.
    if (!player) co_await Until([this] { return static_cast<bool>(player); });
    player->ResetShot(true);
}

}
