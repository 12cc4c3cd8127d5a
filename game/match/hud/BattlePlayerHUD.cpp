/*
 * Shows one side's health and the damage that the other side's hit would cost it. UpdateDamage
 * asks the simulation for that damage and lets the increase fly from the champ to the label. On
 * arrival RevealDamage opens the display, and FlyComplete counts the number up and marks the loss
 * on the bar. RoundReset has to run between rounds, because damage that equals the last one is not
 * shown again.
 */
#include "game/match/hud/BattlePlayerHUD.h"

#include "engine/tween/Tween.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/hud/BattleMode.h"
#include "game/match/hud/FlyingDamageText.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/Player.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"
#include "game/ui/OptionalParts.h"

namespace match {

// Comparing with isPlayer1 turns "own" into "the player's": on the opponent's display, Side(false)
// gives false == false, which is true, and so the player.
DarizePlayer* BattlePlayerHUD::Side(bool own) const {
    Ref<GameInstance> match = GameManager::CurrentGame();
    return match && match->player && match->opponent ? &match->Side(own == isPlayer1) : nullptr;
}

Ref<SceneObject> BattlePlayerHUD::Champ() const {
    const GameManager& scene = **GameManager::Instance;
    auto objectOf = [](const auto& champ) { return champ ? Ref(&champ->Owner()) : Ref<SceneObject>(); };
    return isPlayer1 ? objectOf(scene.player) : objectOf(scene.opponent);
}

void BattlePlayerHUD::Initialize(const std::string& displayName, const std::string& profileUrl,
                                 bool enableCheatButtons) {
    PlayerHUD::Initialize(displayName, profileUrl, enableCheatButtons);
    // Kept before any animation changes them, because FlyComplete returns the text to this colour
    // and size.
    if (damageText) {
        damageTextStartColor_ = damageText->color;
        damageTextFontSize_ = damageText->fontSize;
    }
    const DarizePlayer* side = Side(true);
    if (!side) return;
    if (staminaBar) staminaBar->Initialize(*side);
    SetText(damageText, ToText(side->BasePointDamage()));
    SetText(totalHealthText, Fill("/{0}", side->points()));
    SetScore(side->points(), false, false);
}

void BattlePlayerHUD::RoundReset() {
    if (const DarizePlayer* side = Side(true); side && staminaBar) staminaBar->UpdateBarData(side->points(), 0, true);
    // Otherwise a first hit as strong as the last one of the round before would count as unchanged
    // and not fly.
    lastDamage_ = 0;
}

int BattlePlayerHUD::UpdateDamage(bool forced) {
    const DarizePlayer* opponent = Side(false);
    if (!damageText || !opponent || !(*GameManager::Instance)->InBattle()) return lastDamage_;
    int damage = forced ? opponent->PointDamage() : opponent->BasePointDamage();
    // No damage, or the same as before, starts no new flight.
    if (damage == 0 || damage == lastDamage_) return lastDamage_;
    int more = damage - std::exchange(lastDamage_, damage);
    // The label shows no more than the health that is left, but the answer is not capped. With 10
    // shown before, a damage of 15 and 12 health, 5 flies, the label goes to 12 and 15 is
    // returned.
    int shown = std::min(damage, Side(true)->points());
    FlyDamage(more, WhileAlive(this, [this, shown] { RevealDamage(shown); }));
    return damage;
}

void BattlePlayerHUD::FlyDamage(int damage, std::function<void()> onComplete) {
    auto battleMode = Owner().GetInParents<BattleMode>();
    auto text = Instantiate(flyingDamageTextTemplate, battleMode ? Ref(&battleMode->Owner()) : Ref<SceneObject>());
    // If no flying text can be made, the number is still revealed, only without the flight.
    if (auto flying = text ? text->Get<FlyingDamageText>() : nullptr)
        flying->Initialize(Champ(), damageText, damage, std::move(onComplete));
    else
        onComplete();
}

void BattlePlayerHUD::RevealDamage(int damage) {
    if (!std::exchange(revealed_, true)) Trigger(animator, "RevealDamage");
    FlyComplete(damage);
}

void BattlePlayerHUD::FlyComplete(int newDamage) {
    // A count that still runs is replaced by one that starts from the number reached so far, so
    // the text does not jump.
    damageCount_.Kill();
    damageCount_ = Tween::Value(displayDamage_, newDamage, 0.5, WhileAlive(this, [this](int damage) {
                                    displayDamage_ = damage;
                                    SetText(damageText, ToText(damage));
                                }));
    TweenSequence()
        .Append(Tween::Paint(damageText, textAnimColor, 0.25))
        .Append(Tween::Paint(damageText, damageTextStartColor_, 0.25));
    TweenSequence()
        .Append(Tween::To(damageText, &Label::fontSize, 1.5f * damageTextFontSize_, 0.25))
        .Append(Tween::To(damageText, &Label::fontSize, damageTextFontSize_, 0.25));
    damageShake_.Complete(); // another one begins where the text belongs
    damageShake_ = Tween::ShakePosition(damageText, Vec3(30), 0.6, {.swingsPerSecond = 30});
    if (const DarizePlayer* side = Side(true); side && staminaBar)
        staminaBar->UpdateBarData(side->points(), newDamage, true);
}

void BattlePlayerHUD::HideDamage() {
    if (std::exchange(revealed_, false)) Trigger(animator, "HideDamage");
}

}
