/*
 * Tests the model of a champ: its clothes, racket, faces, materials and animations. Most tests
 * assemble the model from the champ's data, let the app run while the pieces load, and then read
 * the object tree, the materials or the animator. Nearly every request carries the same counting
 * callback, and the total must grow by one for each that was accepted, also when loading failed or
 * the model was destroyed. Missing content has to be announced as an expected error before it is
 * asked for.
 */
#include "engine/paint/RendererColor.h"
#include "engine/picture/Png.h"
#include "engine/web/FakeWebClient.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/ShippedData.h"
#include "game/character/model/CharacterAnimationHelper.h"
#include "game/character/model/CharacterAnimationOptions.h"
#include "game/character/model/CharacterModelOptions.h"
#include "game/character/model/NFTAttributeMapping.h"
#include "game/character/model/NFTProps.h"
#include "game/character/model/PlainWardrobe.h"
#include "game/character/model/PropAttachmentAdjuster.h"
#include "game/core/presentation/Layer.h"
#include "game/core/utilities/Reporter.h"
#include "game/gear/GearModelInfo.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace core;
using namespace character;
using gear::GearLocation;
using testing::ElementsAre;

namespace {

/// A phone with the champs that ship, and the first of them in full gear as a model.
struct ChampModelTest : testing::Test {
    // The shipped data fills the lists of champs and models that the next lines read, so it must
    // be loaded first.
    ChampModelTest() {
        ShippedData::Load();
        champ = (*CharacterDataHandler::CharactersInfo)->front();
        champ->gearSlots[2].gears = {"gear-4"}; // the shoes that a new player puts on first
        model = Instantiate((*CharacterDataHandler::CharacterModelOptions)->GetModel("DADIZ").address)
                    ->Get<CharacterModel>();
        reports = Reporter::OnAutoLogs->Add([this](const std::string& reason) { bundles.push_back(reason); });
    }

    // Adds to one total for the whole test, so the expected numbers below grow from check to
    // check.
    CharacterModel::Done Count() {
        return [this] { ++loaded; };
    }
    void Assemble(bool isGamePlay = false) {
        model->SetupCharacter(champ, isGamePlay, false, true, Count());
        app.Run(0.5);
    }
    std::vector<std::string> Pieces() const {
        std::vector<std::string> names;
        for (auto& piece : model->characterBase->meshes->Children()) names.push_back(piece->name);
        // Pieces can arrive in any order, so the names are sorted before they are compared.
        std::ranges::sort(names);
        return names;
    }
    std::string Racket() const {
        auto racket = model->rightHandPropAttach->Child(0);
        // An empty hand reads as "".
        return racket ? racket->name : "";
    }

    TestApp app;
    Item champ;
    Ref<CharacterModel> model;
    int loaded = 0;
    std::vector<std::string> bundles;
    Subscription reports;
};

}

TEST_F(ChampModelTest, DressesChampsInTheirGear) {
    Assemble();
    EXPECT_EQ(loaded, 1);
    // Gear takes the place of a base piece: the shirt that of the body, the visor that of the hair
    // and the shoes that of the hands and feet. The head stays.
    EXPECT_THAT(Pieces(), ElementsAre("base_head", "sun_shirt", "sun_shoes", "sun_visor"));
    EXPECT_EQ(Racket(), "sun_racket");
    EXPECT_EQ(model->animationId, "Spin");
    for (auto part : {model->rightHandPropAttach, model->characterBase->meshes})
        EXPECT_EQ(part->Child(0)->layer, Layer::UICharacter);

    champ->displayGear = false;
    model->UpdateGear(champ, false, false, Count());
    model->SetupCharacter(champ, false, false, false, Count()); // both report, although they overlap
    app.Run(0.5);
    EXPECT_EQ(loaded, 3);
    EXPECT_THAT(Pieces(), ElementsAre("base_body", "base_hair", "base_hands_feet", "base_head"));
    EXPECT_EQ(Racket(), "plain_racket");

    champ->displayGear = true; // what was taken off can be put on again
    model->UpdateGear(champ, false, false, Count());
    app.Run(0.5);
    EXPECT_THAT(Pieces(), ElementsAre("base_head", "sun_shirt", "sun_shoes", "sun_visor"));
    EXPECT_EQ(Racket(), "sun_racket");

    // Removing a champ also destroys the model that was spawned for him, so the handle to it
    // becomes empty.
    CharacterDataHandler::SpawnedCharacters->push_back(std::make_shared<CharacterViewModel>(champ, model));
    CharacterDataHandler::RemoveCharacter(champ->characterId);
    EXPECT_FALSE(model);
}

TEST_F(ChampModelTest, AnOpponentKeepsHisOwnColoursWhereHisGearHasNoLook) {
    // With an empty display the visor has no look of its own, so it takes the material of the
    // head, while the shirt is shown in the colours for guests.
    gear::GearModelInfo::Instance()->FindGear("sun_visor")->Display = {};
    champ->IsOpponent = true;
    Assemble();
    auto colours = [this](GearLocation place) { return model->characterBase->gearSlotItems.at(place)->materialId; };
    EXPECT_EQ(colours(GearLocation::HeadAccessories), colours(GearLocation::Head));
    EXPECT_EQ(colours(GearLocation::Body), "guest");
}

TEST_F(ChampModelTest, ReportsWhateverIsMissing) {
    for (const char* expected : {"Failed to find skin", "Failed to load prop", "Failed to find head accessory"})
        app.Expect(expected);
    champ->CharacterConfig()->traits = {
        {"Character", "Dadiz"}, {"Mood", "sunny"}, {"Bling", "Unknown"}, {"Racket?", "SUN_RACKET"}};
    champ->CharacterConfig()->generation = 0; // with the founders' crown
    gear::GearModelInfo::Instance()->FindGear("sun_shirt")->Display.ModelId = "lost";
    // Takes the crown out of the list of props, although a champ of generation 0 asks for it.
    std::erase_if((*CharacterDataHandler::NFTProps)->PropList, [](auto& prop) { return prop.Id == "foundersCrown"; });
    Assemble();
    EXPECT_EQ(loaded, 1);
    // The lost shirt leaves a gap: the base body does not come back in its place. The other pieces
    // are put on all the same, and the callback came once.
    EXPECT_THAT(Pieces(), ElementsAre("base_head", "sun_shoes", "sun_visor"));
    EXPECT_THAT(bundles, ElementsAre("SkinLoadFailed_dadiz_sunny", "PropLoadFailed_foundersCrown"));

    // Another champ in the same model.
    champ->CharacterConfig()->traits = {{"Character", "Dadiz"}, {"Mood", "Sunny"}, {"Bling", "Watch"}};
    (*CharacterDataHandler::NFTAttributeMaps)->AccessoryMapping = {{"watch", "owl_racket"}};
    Assemble();
    EXPECT_TRUE(model->headPropAttach->Find("owl_racket"));
    champ->CharacterConfig()->traits[2].value = "None";
    Assemble();
    EXPECT_FALSE(model->headPropAttach->Find("owl_racket"));
    // Three assemblies have reported so far. The total restarts at 1, so the four rackets below
    // bring it to 5.
    EXPECT_EQ(std::exchange(loaded, 1), 3);

    // A racket that fails leaves the hand empty, and the old one can come back.
    (*CharacterDataHandler::NFTProps)->PropList.push_back({"broken", {"Prop/broken"}});
    for (const char* racket : {"unknown", "sun_racket", "broken", "sun_racket"}) {
        model->AddProp(PropAttachPoint::RightHand, racket, Count());
        app.Run(0.1);
        EXPECT_EQ(Racket(), racket == std::string("sun_racket") ? racket : "");
    }
    EXPECT_EQ(loaded, 5);

    // An inactive model must report as well, or whoever waits for it would wait forever.
    model->Owner().SetActive(false);
    Assemble();
    EXPECT_EQ(loaded, 6);

    model->Owner().SetActive(true);
    model->UpdateGear(champ, false, false, Count());
    // Destroyed while its gear is still loading, the model owes the callback all the same.
    Destroy(Ref(&model->Owner()));
    app.Run(0.1);
    EXPECT_EQ(loaded, 7);
}

TEST_F(ChampModelTest, ShowsTheFaceThatWasAskedForLast) {
    Bytes pixel = EncodePng(Bitmap(1, 1));
    app.web.On("GET", "https://content.test/list.json",
               {.status = 200, .body = R"({"entries": [{"address": "Sad", "file": "https://content.test/sad.png"},
                                                       {"address": "Glad", "file": "https://content.test/glad.png"}]})"});
    for (const char* face : {"sad", "glad"})
        app.web.On("GET", fmt::format("https://content.test/{}.png", face),
                   {.status = 200, .body = std::string(pixel.begin(), pixel.end())});
    Content::LoadCatalogue("https://content.test/list.json");
    app.Run(0.1);
    // The face "lost" is known here, but its picture is not in the catalogue, which tells a failed
    // load apart from a name that isn't known at all.
    model->faces = {{"face_Sad", {"Sad"}}, {"face_Glad", {"Glad"}}, {"face_lost", {"Lost"}}};
    auto material = std::make_shared<Material>("face");
    model->facePlate =
        SceneObject::Make()->Add<SkinnedMeshRenderer>([&](auto& plate) { plate.materials = {material}; });

    EXPECT_TRUE(model->SetFace("sad", Count()));
    // The same face again is turned down and its callback is not kept, so the total stays at 1.
    EXPECT_FALSE(model->SetFace("sad", Count()));
    app.Run(0.1);
    EXPECT_TRUE(model->SetFace("glad", Count())); // comes after the face that is there already
    // Sad is still on the plate, but glad was asked for last, so this counts as a new request.
    // Both report, which makes 3, and the late glad must not replace it.
    EXPECT_TRUE(model->SetFace("sad", Count()));
    app.Run(0.1);
    EXPECT_EQ(loaded, 3);
    EXPECT_EQ(model->faceTexture->name, "sad");
    EXPECT_FALSE(model->SetFace("angry", Count()));
    // The request is accepted and reports, although the load fails; the sad face stays on the
    // plate.
    EXPECT_TRUE(model->SetFace("lost", Count()));
    app.Run(0.1);
    EXPECT_EQ(loaded, 4);
    EXPECT_EQ(model->facePlate->materials[0]->Get<std::shared_ptr<Texture>>("_Albedo")->name, "sad");
    EXPECT_FALSE(material->Has("_Albedo")); // other champs show it too
}

TEST_F(ChampModelTest, SmilesUnlessAnotherExpressionIsAskedFor) {
    Assemble();
    // The face is among the pieces that are put on, so it can be found only after the model is
    // assembled.
    Ref<Renderer> face = PlainWardrobe::FindFace(model->Owner());
    ASSERT_TRUE(face);
    auto smiles = [&](const char* expression) {
        model->SetFace(expression);
        app.Run(0.1);
        // The smile is a colour of the face's material that is seen when its alpha is above 0.
        return ColorOf(*face, "_Color8").a > 0;
    };
    EXPECT_TRUE(smiles("neutral"));
    EXPECT_FALSE(smiles("angry"));
    EXPECT_FALSE(smiles("dizzy"));
    EXPECT_TRUE(smiles("happy"));
}

TEST_F(ChampModelTest, TurnsIntoASilhouetteAndBack) {
    Assemble();
    auto materials = [&] {
        std::vector<std::string> names;
        for (auto& renderer : model->Owner().GetAllInChildren<Renderer>())
            names.push_back(renderer->materials[0]->name);
        return names;
    };
    auto before = materials();
    auto black = std::make_shared<Material>("black");
    model->SetMaterialOverride(black, true);
    // The second call must not take black for the original material, or switching back would leave
    // the champ black.
    model->SetMaterialOverride(black, true);
    EXPECT_THAT(materials(), testing::Each("black"));
    model->SwitchToStandardMaterial();
    EXPECT_EQ(materials(), before);
}

TEST_F(ChampModelTest, KnowsWhatUnlocksItsStory) {
    // Before the model is assembled it has no traits to compare, so nothing matches.
    EXPECT_FALSE(model->IsNftTraitMatched("dadiz"));
    Assemble();
    EXPECT_TRUE(model->IsNftTraitMatched("dadiz"));
    // A stored 1 is generation 2 for players. The digits below are the levels that match: ">="
    // holds for 1 and 2, since 2 >= 1 and 2 >= 2. An empty or unknown comparison lets every level
    // through.
    model->charOption->generation = 1; // players count from 1
    for (auto [comparison, matches] :
         {std::pair(">", 1), {">=", 12}, {"<", 3}, {"<=", 23}, {"==", 2}, {"", 123}, {"!", 123}})
        for (int level : {1, 2, 3})
            EXPECT_EQ(model->IsGenerationMatched(level, comparison),
                      std::to_string(matches).find(std::to_string(level)) != std::string::npos)
                << level << comparison;
}

// Animation.

TEST_F(ChampModelTest, IdlesOnTheSelectionScreensUntilItWakesUp) {
    Assemble();
    auto variations = [&] {
        return std::ranges::count(model->animator->TriggerCalls(), "Next_Idle", &Animator::TriggerCall::name);
    };
    app.Run(25);
    EXPECT_GE(variations(), 2);
    model->WakeUp();
    // Waking up does not switch the flag at once; it is set some time within the next 25 seconds,
    // and from then on no further variation is triggered.
    EXPECT_FALSE(model->animator->GetBool("Matchmaking_Exit_Idle"));
    app.Run(25);
    EXPECT_TRUE(model->animator->GetBool("Matchmaking_Exit_Idle"));
    auto before = variations();
    app.Run(25);
    EXPECT_EQ(variations(), before);

    // Going back to idle on the champ screens uses the other idle flag, and there the variations
    // stay off.
    model->GoToIdle();
    model->UpdateAnimController(true);
    app.Run(25);
    EXPECT_EQ(variations(), before);
    EXPECT_TRUE(model->animator->GetBool("Post_NFT_Idle"));
    EXPECT_FALSE(model->animator->applyRootMotion);
}

TEST_F(ChampModelTest, PlaysTheSequencesOfTheChampScreens) {
    Assemble();
    Animator& animator = *model->animator;
    // Gives the model a turn to come back to: it faces 0 degrees during the run and returns to 90
    // when the run ends, between 2.9 and 3.2 seconds.
    model->SetRotation({0, 90, 0}, true);
    model->PlayAnimation(CharacterAnimState::RECRUITED);
    app.Run(2.9);
    EXPECT_TRUE(animator.GetBool("NFT_Recruit_Run"));
    EXPECT_NEAR(model->Place().Euler().y, 0, 1e-3);
    app.Run(0.3);
    EXPECT_FALSE(animator.GetBool("NFT_Recruit_Run"));
    EXPECT_NEAR(model->Place().Euler().y, 90, 1e-3);
    EXPECT_TRUE(animator.GetBool("Post_NFT_Idle"));

    model->SetActive();
    model->PlayLevelUpAnimation();
    app.Run(3);
    EXPECT_TRUE(animator.GetBool("Matchmaking_Exit_Idle")); // the selected champ
    // Selects another champ, so the same animation now ends in the idle of the champ screens
    // instead of the one for the selected champ.
    CharacterDataHandler::SelectedCharacter = (*CharacterDataHandler::CharactersInfo)->back();
    model->PlayLevelUpAnimation();
    app.Run(3);
    EXPECT_TRUE(animator.GetBool("Post_NFT_Idle"));

    // The number picks the clip, and a speed of 0 holds the pose still.
    model->StartRoutine(model->PoseCharacter(7));
    app.Run(0.1);
    EXPECT_EQ(animator.Clip()->name, "NFT_ProfilePose7");
    EXPECT_EQ(animator.speed, 0);
}

TEST_F(ChampModelTest, FreezesAfterAMatchOnly) {
    auto helper = model->Owner().GetInChildren<CharacterAnimationHelper>();
    Assemble();
    helper->NFTAnimComplete();
    EXPECT_EQ(model->animator->speed, 1);
    // Set up for game play, the same call stops the animator, which runs again after about ten
    // seconds; on the other screens the speed stays at 1.
    Assemble(true);
    helper->NFTAnimComplete();
    EXPECT_EQ(model->animator->speed, 0);
    app.Run(10.1);
    EXPECT_EQ(model->animator->speed, 1);
}
