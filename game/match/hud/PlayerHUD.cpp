/*
 * Keeps one side's plate in step with what the match reports: name, picture, score, stamina and
 * connection. Initialize comes first, as it fills the bar, hides the ping warning and puts the
 * developers' parts away. After that, score and stamina each keep the handle of their running
 * tween and kill it before a new value is shown, so an older animation can't write over a newer
 * value. The switches for statistics look up the current match and do nothing unless it has two
 * sides.
 */
#include "game/match/hud/PlayerHUD.h"

#include "engine/tween/Tween.h"
#include "game/gear/GearAbilityManager.h"
#include "game/match/hud/ProfilePicture.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

namespace {

void Disable(const Ref<Component>& part) { SetPartEnabled(part, false); }

void Flip(const Ref<Label>& text) {
    if (text) text->SetEnabled(!text->Enabled());
}

// False without a match and in any mode but these two, so callers need no null check of their own.
bool HasTwoSides(Ref<GameInstance> match) {
    return match && (match->gameMode == GameMode::Normal || match->gameMode == GameMode::Battle);
}

}

void PlayerHUD::Initialize(const std::string& displayName, const std::string& profileUrl, bool) {
    SetText(name, displayName);
    // SetStamina moves only the left end of the opponent's bar, so the right end has to be put in
    // place here.
    if (staminaFill) staminaFill->anchorMax = {1, 1};
    SetStamina(1, false);
    newHighscoreNotification->Initialize();
    newHighscoreNotificationOnScoreMeter->Initialize();
    ProfilePicture::Load(profileImage, profileUrl);

    if (badPingIndicator) {
        badPingIndicator->color = transparentWhite;
        badPingIndicator->Owner().SetActive(false);
    }
    isBadPingShowing_ = false;

    ShowCheatHud(false);
    Disable(debugButton);
    for (const auto& text : {pingText, debugStatsText, debugGravityText, debugQuestInfo}) Disable(text);
    SetVisible(statsButton, false);
    SetVisible(botDebugButton, false);
}

// The score.

void PlayerHUD::SetScore(int points, bool animate, bool showAdvantage) {
    scoreCount_.Kill();
    auto scene = *GameManager::Instance;
    if (scene && scene->InBattle()) {
        isShowingAdvantage_ = false;
        SetText(score, ToText(points));
        return;
    }
    // True only when "Adv." was showing and a number now takes its place. The exchange stores the
    // new state in the same step.
    bool leavesAdvantage = std::exchange(isShowingAdvantage_, showAdvantage) && !showAdvantage;
    if (!animate) {
        SetText(score, showAdvantage ? ADVANTAGE : ToText(points));
        return;
    }
    scoreCount_ =
        Tween::Value(displayedScore_, points, 0.5, WhileAlive(this, [this, points, leavesAdvantage](int counted) {
                         ShowCountedScore(counted, points, leavesAdvantage);
                     }));
}

void PlayerHUD::ShowCountedScore(int points, int target, bool leavesAdvantage) {
    // Coming back from "Adv." the first step jumps to the target, as there was no number on screen
    // to count on from. While "Adv." is shown the count still runs unseen, so displayedScore_ ends
    // at the target.
    displayedScore_ = leavesAdvantage ? target : points;
    SetText(score, isShowingAdvantage_ ? ADVANTAGE : ToText(displayedScore_));
}

void PlayerHUD::SetEmptyScore() {
    scoreCount_.Kill();
    SetText(score, "-");
}

// The stamina.

/// The player's bar loses its right end, the opponent's its left one.
void PlayerHUD::SetStamina(float stamina, bool animate) {
    if (!staminaFill) return;
    // A stamina of 0.3 puts the player's right end at 0.3 and the opponent's left end at 0.7. The
    // threshold leaves a sliver of the bar: at stamina 0 and a threshold of 0.05 they stop at 0.05
    // and 0.95.
    Vec2 edge = isPlayer1 ? Vec2(std::clamp(stamina, staminaBarFillMinimumThreshold, 1.0f), 1)
                          : Vec2(std::clamp(1 - stamina, 0.0f, 1 - staminaBarFillMinimumThreshold), 0);
    staminaMove_.Kill();
    if (animate) {
        // A rise takes a second, a loss only 0.3 seconds. The comparison uses the stamina last
        // asked for, before clamping.
        double seconds = lastFill_ < stamina ? 1 : 0.3;
        staminaMove_ =
            isPlayer1 ? Tween::AnchorMax(staminaFill, edge, seconds) : Tween::AnchorMin(staminaFill, edge, seconds);
    } else {
        (isPlayer1 ? staminaFill->anchorMax : staminaFill->anchorMin) = edge;
    }
    lastFill_ = stamina;
}

// The connection.

void PlayerHUD::ShowBadPing() {
    if (isBadPingShowing_ || !badPingIndicator) return;
    badPingIndicator->Owner().SetActive(true);
    isBadPingShowing_ = true;
}

void PlayerHUD::HideBadPing() {
    if (!isBadPingShowing_ || !badPingIndicator) return;
    isBadPingShowing_ = false;
    Trigger(badPingIndicator->Get<Animator>(), "Hide");
    // The object has to stay active for a moment, or the "Hide" animation would have no time to
    // play.
    Tween::Pass(0.12).OnComplete(WhileAlive(this, &PlayerHUD::DeactivatePing));
}

void PlayerHUD::DeactivatePing() {
    // The warning may have come back during the 0.12 seconds. The flag is then true again and the
    // object stays active.
    if (badPingIndicator && !isBadPingShowing_) badPingIndicator->Owner().SetActive(false);
}

void PlayerHUD::ShowNewHighscoreNotification(float displayTime, const Done& onComplete) {
    // The second notice starts when the first reports its end, and only the second one gets the
    // caller's onComplete.
    newHighscoreNotification->Show(displayTime, WhileAlive(this, [this, onComplete] {
                                       newHighscoreNotificationOnScoreMeter->Show(0, onComplete);
                                   }));
}

// For developers.

void PlayerHUD::ShowCheatHud(bool isEnabled) { SetVisible(cheatHud, isEnabled); }

void PlayerHUD::OnDebugButtonClicked() {
    CustomLogger::LogWarning("Debug Button clicked");
    isShowingDebugMenu_ = !isShowingDebugMenu_;
    ShowCheatHud(isShowingDebugMenu_);
}

void PlayerHUD::ToggleShowDebugStats() {
    if (!debugStatsText || !HasTwoSides(GameManager::CurrentGame())) return;
    // Each label flips its own state. They stay in step because Initialize disables both.
    Flip(debugStatsText);
    Flip(debugGravityText);
}

void PlayerHUD::ToggleShowBotStats() {
    if (HasTwoSides(GameManager::CurrentGame())) Flip(debugBotText);
}

std::string PlayerHUD::BuildGearStatsString(bool isPlayer) {
    // Needs a current match with gear abilities; neither is checked here.
    const GameInstance& match = *GameManager::CurrentGame();
    const DarizePlayer& side = match.Side(isPlayer);
    gear::GearAbilityManager& abilities = *match.gearAbilities;
    auto report = [&](gear::StatModifiers stat) {
        abilities.UpdateStatJson(stat, isPlayer, side.GetStatModValue(stat));
    };

    std::string text = abilities.GetAllStatModsDebug(isPlayer);
    auto affected = abilities.GetAffectedStatModifiers(isPlayer);
    if (!affected.empty()) text += "FINAL VALUES \r\n";
    for (gear::StatModifiers stat : affected) {
        text += Fill("{0}: {1}\r\n", EnumName(stat), side.GetStatModString(stat));
        report(stat);
    }
    using enum gear::StatModifiers;
    // These five are reported whether or not gear affects them, but only affected stats get a line
    // in the text.
    for (gear::StatModifiers stat : {Mobility, Power, Stamina, Accuracy, Crit}) report(stat);
    return text;
}

Routine PlayerHUD::ResetQuestInfo() {
    co_await RealSeconds(3);
    Disable(debugQuestInfo);
}

}
