/*
 * Keeps a character in the scene on the position and rotation that the simulation holds for its
 * side, and loads the champ's model once that side is known.
 */
#include "game/match/scene/CourtCharacter.h"

#include "game/character/model/CharacterModel.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

// Looked up anew on each call, since the match can come and go while this object stays.
const DarizePlayer* CourtCharacter::Side() const {
    GameInstance* match = *GameManager::Instance ? (*GameManager::Instance)->game() : nullptr;
    return match && match->player ? &match->Side(isPlayer) : nullptr;
}

void CourtCharacter::OnStart() { StartRoutine(LoadModel()); }

Routine CourtCharacter::LoadModel() {
    // The scene may start before the match has its sides and their champs.
    co_await Until([this] { return Side() && Side()->characterConfig; });
    auto champ = Side()->characterConfig;
    auto load = character::CharacterModel::TemplateOf(*champ).Instantiate(&Owner());
    co_await load;
    // If no model came, characterModel stays null, but the object still follows its side.
    if (!load->Object()) co_return;
    characterModel = load->Object()->Get<character::CharacterModel>();
    characterModel->SetupCharacter(champ, true, false, true);
}

void CourtCharacter::OnFrame() {
    const DarizePlayer* side = Side();
    if (!side) return;
    Place().SetPosition(side->position);
    Place().SetEuler(side->rotation);
}

}
