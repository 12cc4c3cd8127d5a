/*
 * Shows the selected champ in a window and lets him talk. Make prepares the window and spawner,
 * enabling requests the model, and Talk does nothing until that has arrived.
 */
#include "game/match/lesson/TalkingChamp.h"

#include "game/character/CharacterDataHandler.h"
#include "game/character/model/CharacterModel.h"
#include "game/ui/OptionalParts.h"

namespace fue {

Ref<TalkingChamp> TalkingChamp::Make(SceneObject& place) {
    return place.Add<TalkingChamp>([&](TalkingChamp& champ) {
        champ.window_ = story::ChampWindow::Make(place, 0.5f, {.pixelsHigh = 600, .turn = -20});
        champ.spawner_ = story::ChampWindow::AddSpawner(place);
    });
}

void TalkingChamp::OnEnabled() {
    if (champ_) return;
    window_->Spawn(spawner_, *character::CharacterDataHandler::SelectedCharacter,
                   WhileAlive(this, [this](const character::SpawnedChamp& spawned) {
                       // After a failed spawn champ_ stays null, so the next enabling tries again;
                       // after a good one OnEnabled returns early.
                       if (!spawned || !spawned->View) return;
                       champ_ = spawned->View;
                       champ_->animator->controller = story::ChampWindow::Clips();
                       Talk();
                   }));
}

void TalkingChamp::Talk() {
    if (champ_) Trigger(champ_->animator, "Talk");
}

}
