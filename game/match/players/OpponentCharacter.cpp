/*
 * Fits the shared court champ to the far side. In every frame of a match it follows the side,
 * passes its stamina to the HUD and winds up once the ball is in range. In Bullseye mode Champ
 * gives null, Follow does nothing and Hit just plays a sound.
 */
#include "game/match/players/OpponentCharacter.h"

#include "game/character/CharacterModelInfoData.h"
#include "game/match/bot/BotPlay.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

bool OpponentCharacter::IsMachine() const { return Match()->gameMode == GameMode::Bullseye; }

/// The bot's settings say whether its gear shows.
character::Item OpponentCharacter::Champ() const {
    if (IsMachine()) return nullptr;
    character::Item champ = CourtCharacter::Champ();
    auto bot = Get<BotPlay>();
    if (champ && bot && bot->botConfig) champ->displayGear = bot->botConfig->displayGear;
    return champ;
}

void OpponentCharacter::Follow() {
    if (IsMachine()) return;
    CourtCharacter::Follow();
    ShowStamina();
    if (!Match()->tutorialGame()) CheckBallRange();
}

void OpponentCharacter::ShowStamina() {
    float stamina = Side().energy / DarizePlayer::fullEnergy;
    // lastStamina_ moves only when the HUD is told, so small changes add up: from 0.50, 0.495 is
    // skipped and 0.48 is shown.
    if (std::abs(stamina - lastStamina_) <= 0.01f) return;
    lastStamina_ = stamina;
    (*GameManager::Instance)->opponentHud->SetStamina(stamina, true);
}

void OpponentCharacter::CheckBallRange() {
    float distance;
    if (!Side().IsInRange(distance)) {
        // The exchange lets the reset start once, as the ball leaves the range, and not in each
        // frame after.
        if (std::exchange(inRange_, false)) ResetWindup();
        return;
    }
    if (Match()->serving) return;
    inRange_ = true;
    if (!Side().moving && !Match()->practiceGame()) Windup();
}

Routine OpponentCharacter::Hit(Vec3 velocity, bool serve, Vec3 ballPosition, bool missed) {
    if (!IsMachine()) co_return co_await CourtCharacter::Hit(velocity, serve, ballPosition, missed);
    if (playerSfx) PlayerSFX::PlayRandom(playerSfx->hitSource, playerSfx->hitSoft); // it has no voice
}

}
