// How a verdict becomes a fault, a point and the next serve, and what the other side's gear does here.

#include "engine/app/Clock.h"
#include "engine/text/Strings.h"
#include "game/gear/GearAbilityManager.h"
#include "game/match/simulation/BallStatus.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/match/simulation/IMatchOfficiator.h"
#include "game/match/simulation/IMatchSession.h"
#include "game/match/simulation/MatchView.h"

namespace match {

// A first officiator takes effect at once. A replacement waits in matchOfficiator_ while the old
// one stays current, until the next Officiate() makes the change. Null goes the same way and
// brings back the built-in rules.
void GameInstance::SetMatchOfficiator(Ref<IMatchOfficiator> officiator) {
    if (!matchOfficiator_) currentMatchOfficiator_ = officiator;
    matchOfficiator_ = officiator;
}

// Settles a ball: clears its flight state, gets a verdict from ApplyRules(), sets up the next
// serve and tests for the end. The serve flags come by value because SetServer() overwrites
// serving and firstServe on the way.
void GameInstance::Officiate(bool playerHit, BallState ballState, bool wasServing, bool wasFirstServe,
                             bool wasLastServeTurn) {
    Log("Gameplay", "Officiating: player:{0} serving:{1} firstserve:{2} ball:{3}", playerHit, wasServing, wasFirstServe,
        EnumName(ballState));
    BallStatus& landed = *ball;
    landed.ReturnToEnginePhysics(false);
    landed.ballState = ballState;
    landed.motionPaused = landed.bouncedInBounds = landed.continueToCollision = false;
    landed.trajectory = nullptr;
    if (landed.rallyLength >= static_cast<uint32_t>(landed.remoteRallyLength)) OnLongRally(false);
    if (role.client) {
        view->EndPlay();
        view->HideServiceCourt();
    }
    if (gameMode == GameMode::Bullseye) return;
    // A waiting officiator takes over here, and the ball that triggers the change is scored by no
    // one: no point, no new serve, no test for the end.
    if (currentMatchOfficiator_ != matchOfficiator_) {
        currentMatchOfficiator_ = matchOfficiator_;
        return;
    }
    if (currentMatchOfficiator_) {
        currentMatchOfficiator_->Officiate(playerHit, ballState, serving, firstServe, lastServeTurn);
        return;
    }

    Verdict verdict = ApplyRules(playerHit, ballState, wasServing, wasFirstServe);
    if (role.client) view->ResetAnnouncement();
    if (role.server)
        OnOfficiate(playerHit, ballState, wasServing, wasFirstServe, wasLastServeTurn, player->points(),
                    opponent->points());
    if (verdict.isPointOver) {
        // A rallyLength of 0 with the server as the last hitter means that the serve was not
        // returned. The isFault test keeps a double fault from counting as an ace.
        if (!verdict.isFault && landed.rallyLength == 0 && playerHit == landed.playerServed) OnServiceAce(!playerHit);
        // The serve changes after two points. With lastServeTurn false the same side serves again
        // and the flag turns true; after the next point the other side serves and it turns false.
        // A single fault skips this, since ServeFault() has already set up the second serve.
        SetServer(wasLastServeTurn ? !playerLastServed : playerLastServed, false, false, false,
                  gameMode != GameMode::Battle);
        lastServeTurn = !wasLastServeTurn;
    }
    TestMatchEnd();
}

// While serving, the ball is a fault whatever its state. A first miss costs no point and gives
// {false, true}; a second gives {true, true} and a point to the other side. Outside a serve the
// rally rules decide.
GameInstance::Verdict GameInstance::ApplyRules(bool playerHit, BallState state, bool wasServing, bool wasFirstServe) {
    if (!wasServing) return ApplyRallyRules(playerHit, state);
    // Where AllowPlayerFault() is false, the player's second miss is handled like a first one, so
    // the serve is repeated and no point is lost.
    if (wasFirstServe || (playerHit && !AllowPlayerFault())) {
        ServeFault();
        return {false, true};
    }
    BannerMessage("DOUBLE FAULT", playerHit, !playerHit);
    if (playerHit) {
        LosePoint();
        if (role.client) view->DoubleFault();
    } else {
        WinPoint(true);
    }
    return {true, true};
}

// NOTOVER, OOB and NET go against the last hitter, DOUBLE in favour: with playerHit true, NET ends
// in LosePoint() and DOUBLE in WinPoint(). Another state gives no point, yet the verdict still
// ends the rally and moves the serve on.
GameInstance::Verdict GameInstance::ApplyRallyRules(bool playerHit, BallState state) {
    auto award = [&](bool toPlayer) { toPlayer ? WinPoint(true) : LosePoint(); };
    switch (state) {
        case BallState::NOTOVER:
            award(!playerHit);
            break;
        case BallState::DOUBLE:
            if (playerHit) {
                ++BaselineCount;
                if (role.client) view->SetQuestInfoText("Baseline: " + std::to_string(BaselineCount));
            }
            award(playerHit);
            break;
        case BallState::OOB:
        case BallState::NET:
            BannerMessage(state == BallState::OOB ? "OUT" : "NET", playerHit, !playerHit);
            if (role.client) state == BallState::OOB ? view->BallOOB(playerHit) : view->AnnounceBallHitNet(playerHit);
            award(!playerHit);
            break;
        default:
            break;
    }
    return {true, false};
}

// In Battle points are health, and the opponent's is tested first: if both sides are at 0 or
// below, the player wins. In other modes IsDecided() needs a lead of two, so the comparison can't
// meet a tie.
void GameInstance::TestMatchEnd() {
    if (gameMode == GameMode::Battle) {
        if (opponent->playerPoints <= 0)
            OnGameCompleted(true, false);
        else if (player->playerPoints <= 0)
            OnGameCompleted(false, false);
        return;
    }
    if (IsDecided()) OnGameCompleted(player->points() > opponent->points(), false);
}

// Starts a serve for the player (player1 true) or the opponent. A fault stays within the same
// point, so the side of the court and Rounds don't change. With resync, only the serving flags are
// set, because SyncGame() has brought the rest from the server.
void GameInstance::SetServer(bool player1, bool fault, bool allowMovement, bool resync, bool setStartTime) {
    Log("PVP MATCH", "SetServer. player1 = {0}, fault = {1}, allowMovement = {2}, firstServe = {3}", player1, fault,
        allowMovement, firstServe);
    serving = true;
    firstServe = !fault;
    if (!resync) {
        ball->ballState = BallState::WAITINGFORPLAYERSTOHOME;
        if (setStartTime) nextServeTimeout = Time().GameTime() + (role.IsDedicated() ? 11.5 : 10);
        if (!fault) {
            if (role.client && !allowMovement) player->allowMovement = opponent->allowMovement = false;
            playerRightPosition = !playerRightPosition;
            ++Rounds;
        }
    }
    player->SetServe(player1);
    opponent->SetServe(!player1);
    playerLastServed = player1;
}

void GameInstance::ServeFault() {
    Log("PVP MATCH", "Service Fault");
    // The same side serves again with firstServe now false, so that the next miss can count as a
    // double fault. The timeout starts anew, in Battle too.
    SetServer(playerLastServed, true, false, false, true);
    if (!role.client) return;
    BannerMessage("FAULT", player->serving, !player->serving);
    view->ServeFault();
    if (session->GetConnectionToken().isFue || ShowPracticeTips())
        view->ShowEncouragingText("Serve to highlighted area", 3.5f);
}

void GameInstance::BannerMessage(const std::string& message, bool playerCall, bool goodForPlayer1) {
    if (role.client) view->OfficiateBanner(message, playerCall, goodForPlayer1);
}

void GameInstance::OnServiceAce(bool byOpponent) {
    if (!role.client) return;
    if (!byOpponent) ++ServiceAceCount;
    view->OnServiceAce(byOpponent);
}

void GameInstance::OnRiskyAffair() {
    if (!role.client) return;
    if (ball->InPlay()) ++RiskyAffairCount;
    if (gameMode == GameMode::Normal || gameMode == GameMode::Battle) view->OnRiskyAffair();
}

void GameInstance::OnLongRally(bool start) {
    if (!role.client) return;
    if (start) ++LongRallyCount;
    Log("PVP MATCH", start ? "OnLongRally started" : "OnLongRally stopped");
    if (gameMode != GameMode::Normal && gameMode != GameMode::Battle) return;
    Log("PVP MATCH", start ? "OnLongRally start." : "OnLongRally stopped.");
    view->OnLongRally(start);
}

// The other side's gear and shots.

namespace {

/// Of each item that a side wears, the first ability of that name, or with that in its name.
std::vector<const gear::GearStatModHolder*> FindHolders(const gear::GearAbilityManager& gear, bool player,
                                                        std::string_view name, bool whole) {
    // Takes at most one holder per item, so the size of the result is the number of items with the
    // ability. The pointers lead into the manager's own lists and hold only while those stay
    // unchanged.
    std::vector<const gear::GearStatModHolder*> found;
    for (const auto& [item, holders] : player ? gear.PlayerActivatedStatMods : gear.OpponentActivatedStatMods) {
        auto holder = std::ranges::find_if(holders, [&](const gear::GearStatModHolder& one) {
            return whole ? one.ability->Metadata.Name == name : Contains(one.ability->Metadata.Name, name);
        });
        if (holder != holders.end()) found.push_back(&*holder);
    }
    return found;
}

bool WorksOnOwner(const gear::GearStatModHolder& holder) { return ToUpper(holder.ability->Target) == "PLAYER"; }

std::string Unquoted(const std::string& text) { return Replace(Replace(text, "\\", ""), "\"", ""); }

}

/// A server counts for both sides alike, as each phone does for its own.
void GameInstance::ApplyGear(const gear::GearStatModHolder& holder, bool onPlayer, bool ended) {
    for (auto [stat, value] : holder.statsAffected) {
        if (role.IsDedicated())
            (onPlayer ? gearAbilities->playerStatMods : gearAbilities->opponentStatMods)
                .Add(stat, ended ? -value : value);
        else
            gearAbilities->UpdateStatModification(stat, onPlayer ? "PLAYER" : "OPPONENT", value, ended);
        if (stat != gear::StatModifiers::EnergyFlow) continue;
        if (ended)
            Side(onPlayer).StopEnergyDrain();
        else
            Side(onPlayer).StartEnergyDrain(holder.ability->GetDuration(holder.grade));
    }
}

/// An ability works at most once for each item that has it.
void GameInstance::OpponentGearActivated(float, const std::string& gearId, bool ofPlayer) {
    // Drops the first and last character, such as a pair of quotes. An id of up to two characters
    // leaves an empty text, which skips the search by part of a name, as it would be found in
    // every name.
    std::string inner = gearId.size() > 2 ? gearId.substr(1, gearId.size() - 2) : "";
    Log("", "Gear activated message: {0}", inner);
    if (!gearAbilities || !player) return;
    auto holders = FindHolders(*gearAbilities, ofPlayer, Unquoted(gearId), true);
    if (holders.empty() && !inner.empty()) {
        auto alike = FindHolders(*gearAbilities, ofPlayer, inner, false);
        if (!alike.empty()) holders.push_back(alike.front());
    }
    if (holders.empty()) return;
    const gear::GearStatModHolder& holder = *holders.front();
    std::pair ability(ofPlayer, holder.ability->Metadata.Name);
    // With two items that have the ability, it can run twice at once and a third message is
    // dropped. A holder found by part of a name allows one.
    if (activeAbilities_.count(ability) >= holders.size()) return;
    activeAbilities_.insert(ability);
    // Equal answers mean the local player: an opponent's item (ofPlayer false) that doesn't work
    // on its owner gives false == false, so it acts on the player.
    bool onPlayer = WorksOnOwner(holder) == ofPlayer;
    ApplyGear(holder, onPlayer, false);
    if (role.client) view->StatModificationStarted(holder, onPlayer ? "PLAYER" : "OPPONENT");
}

void GameInstance::OpponentGearDeactivated(float, const std::string& gearId, bool ofPlayer) {
    std::string name = Unquoted(gearId);
    Log("", "Gear deactivated message: {0}", name);
    // Takes out one entry, so two running activations need two messages to end. If none is running
    // the message is ignored, and no value is taken away that wasn't added.
    if (!gearAbilities || !player || !activeAbilities_.extract({ofPlayer, name})) return;
    auto holders = FindHolders(*gearAbilities, ofPlayer, name, true);
    if (holders.empty()) return;
    const gear::GearStatModHolder& holder = *holders.front();
    bool onPlayer = WorksOnOwner(holder) == ofPlayer;
    ApplyGear(holder, onPlayer, true);
    if (role.client) view->StatModificationEnded(*holder.ability, onPlayer ? "PLAYER" : "OPPONENT");
}

/// Damage counts each such shot once: the server and every phone count crits when the ball is hit, and a phone hears of
/// the other side's slams only here.
void GameInstance::OpponentHitModifier(float, const std::string& modifierType) {
    std::string text = Unquoted(modifierType);
    Log("", "Opponent hit modifier: {0}", text);
    if (!opponent || !role.client) return;
    if (EqualsIgnoreCase(text, "slam")) {
        view->OpponentSlamShot();
        ++opponent->RoundSlams;
    } else if (EqualsIgnoreCase(text, "crit")) {
        view->OpponentCritShot();
    }
}

}
