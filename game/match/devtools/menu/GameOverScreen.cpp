/*
 * Shows how a harness match ended, and leads on to the menu or to another game. `Show` activates
 * the object and fills it; both ways out trigger "Hide", whose event switches the object off
 * through `HideComplete`.
 */
#include "game/match/devtools/menu/GameOverScreen.h"

#include "game/match/devtools/menu/Launcher.h"
#include "game/match/network/MatchSetup.h"
#include "game/match/scene/FingerTrail.h"
#include "game/match/scene/GameManager.h"
#include "game/match/scene/LoadCharacters.h"
#include "game/ui/OptionalParts.h"

namespace match {

namespace {

GameManager& Scene() { return **GameManager::Instance; }

}

void GameOverScreen::Show(bool win, int playerScore, int opponentScore) {
    SetPartEnabled(Scene().fingerTrail, false);
    Owner().SetActive(true);
    winText->text = win ? winTextString : loseTextString;
    scoreField->text = Fill("{0}-{1}", playerScore, opponentScore);
    animator->SetTrigger("Show");
}

Routine GameOverScreen::Leave() {
    animator->SetTrigger("Hide");
    co_await Seconds(0.1);
    Scene().ShowMenu();
}

/// Of the same kind, with the same champ.
void GameOverScreen::AnotherGame() {
    animator->SetTrigger("Hide");
    Scene().loadCharacters->Unload();
    if (pressButtonSfx) pressButtonSfx->Play();
    // `botMatch` still describes the match that was just played, so it decides between a new bot
    // match and `GameReady` on the launcher.
    if (MatchSetup::Current->botMatch)
        Scene().StartBotMatch("ImABot", GameMode::Normal, {});
    else
        networkLauncher->GameReady();
}

}
