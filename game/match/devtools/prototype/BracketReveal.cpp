/*
 * Waits until DanceScene's bar is full and then, after a win only, dresses a mannequin for each
 * slot, shows the tournament card and lets AssignTextures uncover the bracket.
 */
#include "game/match/devtools/prototype/BracketReveal.h"

#include "engine/device/Device.h"
#include "engine/scene/Templates.h"
#include "engine/storage/Preferences.h"
#include "game/match/devtools/prototype/DanceScene.h"
#include "game/match/devtools/prototype/Mannequin.h"
#include "game/match/devtools/prototype/ModifyOutfit.h"
#include "game/match/devtools/prototype/PrototypeKeys.h"

namespace match {

Routine BracketReveal::Reveal() {
    co_await Until([this] { return scene->bar->fillAmount >= 1; });
    if (!scene->won) co_return;
    Dress();
    scene->tournamentInfo->SetActive(true);
    // ShowWin has already counted this win, so the first one reads 1 and gives bracket 0. Winning
    // the tournament resets the stored count to 0, hence matchesToWin: 3 gives bracket 2.
    int wins = scene->wonTournament ? DanceScene::matchesToWin : Prefs().GetInt(PrototypeKeys::TournamentMatch);
    co_await scene->AssignTextures(wins - 1);
    // Set last, so that the sign waits until the pictures are revealed.
    scene->moveIndicator = true;
}

void BracketReveal::Dress() {
    for (size_t slot = 0; slot < characters.size(); ++slot) {
        auto character = Instantiate(Mannequin::address, characters[slot], [slot](SceneObject& made) {
            auto clothes = made.Get<ModifyOutfit>();
            clothes->player = slot == 0;
            clothes->dontUpdateOnCreate = slot != 0;
        });
        if (slot > 0)
            character->Get<ModifyOutfit>()->Initialize(Prefs().GetInt(PrototypeKeys::Opponent + ToText(slot)));
    }
}

}
