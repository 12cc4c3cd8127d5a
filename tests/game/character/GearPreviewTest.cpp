/*
 * Checks what a champ's model shows while a previewed coat is still on its way from the web. The
 * fixture dresses him in his own gear, notes the names of the pieces, holds back the web's answers
 * and then asks for a copy of him in the coat. Both tests therefore begin with that request
 * pending, and differ in what they ask for before the answers are let through.
 */
#include "engine/content/Content.h"
#include "engine/web/FakeWebClient.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/ShippedData.h"
#include "game/character/model/CharacterModel.h"
#include "game/character/model/CharacterModelOptions.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace character;

namespace {

/// A champ who tries on a coat that has to be downloaded, while the server is slow.
class GearPreview : public testing::Test {
protected:
    GearPreview() {
        ShippedData::Load();
        champ = (*CharacterDataHandler::CharactersInfo)->front();
        champ->gearSlots[2].gears = {"gear-4"};
        model = Instantiate((*CharacterDataHandler::CharacterModelOptions)->GetModel("DADIZ").address)
                    ->Get<CharacterModel>();
        model->SetupCharacter(champ, false, false, true);
        app.Run(0.5);
        own = Pieces();

        app.web.On("GET", "https://content.test/list.json",
                   {.status = 200,
                    .body = R"({"entries": [{"address": "Gear/owl_coat", "file": "https://content.test/coat"}]})"});
        app.web.On("GET", "https://content.test/coat", {.status = 200, .body = "x"});
        Content::LoadCatalogue("https://content.test/list.json");
        app.Run(0.1);
        // Held only after the catalogue had time to load, so that what waits is the coat and not
        // the list that tells where it is.
        app.web.Hold();
        Item preview = champ->Clone();
        auto gear = champ->GameplayGear();
        for (auto& item : gear)
            if (item.gearSlot == "Outfit") item.templateName = "owl_coat";
        preview->useBotGear = true;
        preview->SetGameplayGear(gear);
        Wear(preview);
    }
    void Wear(const Item& look) {
        model->UpdateGear(look, false, false);
        app.Run(0.2);
    }
    void LetItCome() {
        app.web.Release();
        app.Run(0.5);
    }
    std::vector<std::string> Pieces() const {
        std::vector<std::string> names;
        for (auto& piece : model->characterBase->meshes->Children()) names.push_back(piece->name);
        // Sorted, so that two looks compare equal whatever the order of their pieces.
        std::ranges::sort(names);
        return names;
    }

    TestApp app;
    Item champ;
    Ref<CharacterModel> model;
    std::vector<std::string> own;
};

TEST_F(GearPreview, TakesThePlaceOfHisOwnGearWhenItHasCome) {
    EXPECT_EQ(Pieces(), own);
    LetItCome();
    EXPECT_NE(Pieces(), own);
    // The same count shows that the coat replaced a piece and wasn't put on over it.
    EXPECT_EQ(Pieces().size(), own.size());
}

TEST_F(GearPreview, IsNotPutOnWhenItIsNoLongerWanted) {
    // His own gear is asked for again while the coat is pending, so the late answer must change
    // nothing.
    Wear(champ);
    EXPECT_EQ(Pieces(), own);
    LetItCome();
    EXPECT_EQ(Pieces(), own);
}

}
