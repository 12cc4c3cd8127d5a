/*
 * Starts a match with the shipped characters and checks that the models on both sides carry their
 * own racket and clothes and the animations for play.
 */
#include "game/character/CharacterDataHandler.h"
#include "game/character/ShippedData.h"
#include "game/character/model/CharacterModel.h"
#include "game/match/players/CourtCharacter.h"
#include "tests/game/match_scene/MatchHost.h"
#include "tests/support/Test.h"

using namespace engine;

TEST(ChampOnCourt, WearsItsGear) {
    MatchHost test;
    character::ShippedData::Load();
    // The opponent is chosen before the start, because the models are dressed from that choice.
    // The last champ brings the owl gear, which differs from the player's sun gear.
    character::CharacterDataHandler::OpponentCharacterSelected(
        (*character::CharacterDataHandler::CharactersInfo)->back());
    test.Start();
    test.app.Run(5);
    for (auto& side : FindAll<match::CourtCharacter>()) {
        ASSERT_TRUE(side->characterModel);
        const auto& model = *side->characterModel;
        EXPECT_TRUE(model.rightHandPropAttach->Find(side->IsPlayer() ? "sun_racket" : "owl_racket"));
        EXPECT_TRUE(model.characterBase->meshes->Find(side->IsPlayer() ? "sun_shirt" : "owl_coat"));
        EXPECT_EQ(model.animator->controller->name, "Gameplay");
    }
}
