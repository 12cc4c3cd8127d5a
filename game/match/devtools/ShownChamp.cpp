/*
 * Instantiates the champ's template under its owner and sets the model up. Without a model
 * characterLoaded turns true at once, otherwise in the callback of SetupCharacter, so check model
 * as well.
 */
#include "game/match/devtools/ShownChamp.h"

#include "game/character/model/CharacterModel.h"

namespace match {

using character::CharacterModel;

Routine ShownChamp::Load() {
    if (auto asset = champ ? CharacterModel::TemplateOf(*champ) : ContentReference<>()) {
        auto made = asset.Instantiate(&Owner());
        co_await made;
        model = made->Object() ? made->Object()->Get<CharacterModel>() : nullptr;
    }
    if (!model) {
        characterLoaded = true;
        co_return;
    }
    model->SetupCharacter(champ, true, false, true, WhileAlive(this, [this] { characterLoaded = true; }));
}

}
