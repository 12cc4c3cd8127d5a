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

// A tap on gear that must be downloaded, then a tap on what the champ wears.
TEST(GearPreview, ThatComesLateIsNotPutOn) {
    TestApp app;
    ShippedData::Load();
    Item champ = (*CharacterDataHandler::CharactersInfo)->front();
    champ->gearSlots[2].gears = {"gear-4"};
    auto model =
        Instantiate((*CharacterDataHandler::CharacterModelOptions)->GetModel("DADIZ").address)->Get<CharacterModel>();
    model->SetupCharacter(champ, false, false, true);
    app.Run(0.5);
    auto pieces = [&] {
        std::vector<std::string> names;
        for (auto& piece : model->characterBase->meshes->Children()) names.push_back(piece->name);
        std::ranges::sort(names);
        return names;
    };
    auto own = pieces();

    app.web.On(
        "GET", "https://content.test/list.json",
        {.status = 200, .body = R"({"entries": [{"address": "Gear/owl_coat", "file": "https://content.test/coat"}]})"});
    app.web.On("GET", "https://content.test/coat", {.status = 200, .body = "x"});
    Content::LoadCatalogue("https://content.test/list.json");
    app.Run(0.1);
    app.web.Hold();
    Item preview = champ->Clone();
    auto gear = champ->GameplayGear();
    for (auto& item : gear)
        if (item.gearSlot == "Outfit") item.templateName = "owl_coat";
    preview->useBotGear = true;
    preview->SetGameplayGear(gear);
    model->UpdateGear(preview, false, false);
    app.Run(0.2);
    model->UpdateGear(champ, false, false);
    app.Run(0.2);
    EXPECT_EQ(pieces(), own);
    app.web.Release();
    app.Run(0.5);
    EXPECT_EQ(pieces(), own);
}
