/*
 * Checks how the things a champ wears join his object tree and leave it again: skinned pieces,
 * gear variants, mesh and footstep effects, and the asset tables behind them. The fixture builds a
 * new champ for each of its cases from a short text, and results are read back as the same kind of
 * text or as lists of material names. Where something takes time, such as loading or the end of a
 * print, the case advances the TestApp before it looks. Messages that a case provokes are
 * announced with Expect before the call that causes them.
 */
#include "engine/animation/ParticleSystem.h"
#include "engine/physics/SphereCollider.h"
#include "engine/web/FakeWebClient.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/model/CharacterPiece.h"
#include "game/character/model/Footsteps.h"
#include "game/character/model/GearSlotItem.h"
#include "game/character/model/NFTProps.h"
#include "game/character/model/PropAttachmentAdjuster.h"
#include "game/character/model/References.h"
#include "game/character/model/VFX_CharacterPart.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/core/presentation/Layer.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace core;
using namespace character;
using gear::GearLocation;
using testing::ElementsAre;

namespace {

/// "a(b c(d))" makes an object a with the children b and c.
Ref<SceneObject> MakeTree(std::string_view text, Ref<SceneObject> parent = {}) {
    // `last` is the object made or closed most recently, and the back of `parents` is where the
    // next one goes. For "a(b c(d))" the first "(" makes a and pushes it, the space makes b under
    // a, the next "(" makes c and pushes it. A ")" makes the pending name, then puts the parent it
    // pops back into `last`, so the end returns a and not d.
    Ref<SceneObject> last;
    std::string name;
    std::vector<Ref<SceneObject>> parents{parent};
    auto finish = [&] {
        // The exchange empties the name, so a space or bracket straight after a ")" makes no
        // nameless object.
        if (!name.empty()) last = SceneObject::Make(std::exchange(name, ""), parents.back());
    };
    for (char letter : text) {
        if (letter != '(' && letter != ')' && letter != ' ') {
            name += letter;
            continue;
        }
        finish();
        if (letter == '(') parents.push_back(last);
        if (letter == ')') last = parents.back(), parents.pop_back();
    }
    // A text that ends in a name instead of a bracket still has that name pending here.
    finish();
    return last;
}

// Writes a tree in the notation that MakeTree reads, with children in the order EachChild gives
// them, so a changed order fails a comparison too.
std::string Tree(const SceneObject& object) {
    std::string children;
    object.EachChild([&](const SceneObject& child) { children += (children.empty() ? "" : " ") + Tree(child); });
    return children.empty() ? object.name : object.name + "(" + children + ")";
}

std::shared_ptr<Material> MakeMaterial(const std::string& name) { return std::make_shared<Material>(name); }

std::vector<std::string> Names(const std::vector<std::shared_ptr<Material>>& materials) {
    std::vector<std::string> names;
    for (const auto& material : materials) names.push_back(material->name);
    return names;
}

/// A champ with a small skeleton, and a hat to be put on.
struct ChampPiecesTest : testing::Test {
    // The hat brings its own rig, where Head has a collider and two children. The champ's skeleton
    // already has Feather but no Brim, and Tail is in neither, so one piece covers a bone that is
    // shared, one that must be brought along and one that can't be found.
    Ref<CharacterPiece> MakeHat(Ref<SceneObject> parent = {}) {
        auto object = SceneObject::Make("hat", parent);
        object->Add<SkinnedMeshRenderer>([](auto& renderer) { renderer.materials = {MakeMaterial("cloth")}; });
        auto rig = MakeTree("Rig(Hips(Head(Brim Feather)))", object);
        rig->Find("Hips/Head")->Add<SphereCollider>();
        return object->Add<CharacterPiece>([&](CharacterPiece& piece) {
            piece.Setup("Root/Hips", {"Root/Hips/Head/Brim", "Root/Hips/Tail"}, {}, rig,
                        {MakeMaterial("Felt 0001"), MakeMaterial("Felt gold")});
        });
    }

    // Members are initialised in this order: the app exists before the first object is made, and
    // the champ before `meshes` is looked up in him.
    TestApp app;
    Ref<SceneObject> champ = MakeTree("Champ(Root(Hips(Head(Feather))) Meshes)");
    Ref<SceneObject> meshes = champ->Find("Meshes");
};

}

TEST_F(ChampPiecesTest, ShareOneSkeleton) {
    app.Expect("Couldn't find bone transform for: Root/Hips/Tail");
    // The second round expects the same tree as the first, with one hat, one Brim and one
    // collider, so anything a removed hat leaves behind shows up here.
    for (int i = 0; i < 2; ++i) {
        auto hat = MakeHat(meshes);
        hat->Initialize("0007", CharacterPiece::NoColor, false);
        EXPECT_EQ(Tree(*champ), "Champ(Root(Hips(Head(Feather Brim))) Meshes(hat))");
        auto head = champ->Find("Root/Hips/Head");
        EXPECT_EQ(head->GetAll<SphereCollider>().size(), 1u);
        EXPECT_EQ(hat->meshRenderer->rootBone, champ->Find("Root/Hips"));
        // Tail keeps its place as a null entry instead of being dropped, because a skinned mesh
        // refers to its bones by index.
        EXPECT_THAT(hat->meshRenderer->bones, ElementsAre(head->Find("Brim"), Ref<SceneObject>()));
        // Neither material has 0007 in its name, and "Felt gold" is the one taken. It replaces the
        // renderer's "cloth" and doesn't join it.
        EXPECT_THAT(Names(hat->meshRenderer->materials), ElementsAre("Felt gold"));
        hat->Remove();
        EXPECT_FALSE(head->Get<SphereCollider>());
        app.Step(0.1);
    }
}

TEST_F(ChampPiecesTest, GoWithTheRestOfTheGear) {
    app.Expect("Couldn't find bone transform");
    auto make = [&](GearLocation location) {
        return SceneObject::Make("slot", champ)->Add<GearSlotItem>([&](GearSlotItem& item) {
            item.gearLocation = location;
            item.Setup(meshes, "0001", false);
        });
    };
    auto head = make(GearLocation::Head), hat = make(GearLocation::HeadAccessories);
    // "high" has no condition, while "flat" has no pieces and needs a head whose variant is curls
    // or tail. The hat made here sits under the slot, but the spawned instance must turn up under
    // `meshes`.
    hat->variants = {{"high", {MakeHat(Ref(&hat->Owner()))}}, {"flat", {}, {{GearLocation::Head, {"curls", "tail"}}}}};
    GearSlotItem::Items all{head, hat};

    hat->Spawn(all, CharacterPiece::NoColor, false);
    // This Ref turns false when its object is gone, so it tells an instance that was kept from one
    // that was replaced.
    auto worn = hat->instances.at(0);
    EXPECT_EQ(worn->Owner().Parent(), meshes);
    EXPECT_EQ(worn->Owner().layer, Layer::UICharacter);
    hat->VariantUpdate(all, CharacterPiece::NoColor);
    EXPECT_TRUE(worn); // nothing has changed
    head->spawnedVariant = "tail";
    hat->VariantUpdate(all, CharacterPiece::NoColor);
    EXPECT_FALSE(worn);
    EXPECT_EQ(hat->spawnedVariant, "flat");
    // bald is not in the list of "flat", so the choice goes back to "high". The first instance is
    // gone by now, so a new one has to be made.
    head->spawnedVariant = "bald";
    hat->VariantUpdate(all, CharacterPiece::NoColor);
    EXPECT_EQ(hat->instances.size(), 1u);
}

TEST_F(ChampPiecesTest, BringTheirEffects) {
    auto effects = std::make_shared<GearVFX>();
    effects->GearVFXAssets = {
        {.gearID = "fire", .effectID = "x", .category = VFXCategory::Foot, .VFXAsset = "Flame"},
        {.gearID = "ice", .effectID = "fire", .category = VFXCategory::Footstep, .VFXAsset = "Print"},
        {.gearID = "DEFAULT_HIT", .category = VFXCategory::RacketHit, .VFXAsset = "Spark"}};
    effects->GearVFXAssets[0].MaterialAssignments = {{"sho", MakeMaterial("glow")}};
    // fire is the gear id of the first entry and the effect id of the second, so the answer shows
    // which of the two is tried first.
    EXPECT_EQ(effects->GetVFX("fire")->VFXAsset, "Print"); // effect ids come first
    // No RacketHit entry belongs to ice, so DEFAULT_HIT steps in. Foot has no such default here,
    // and the result is null.
    EXPECT_EQ(effects->GetVFX("ice", VFXCategory::RacketHit)->VFXAsset, "Spark");
    EXPECT_EQ(effects->GetVFX("ice", VFXCategory::Foot), nullptr);
    // The factories run later, when an effect is spawned, so each copies its name. A reference to
    // the loop variable would dangle by then.
    for (const char* name : {"Flame", "Print"})
        Templates::Register(name, [name] {
            auto effect = SceneObject::Make(name);
            SceneObject::Make("Particles", effect)->Add<ParticleSystem>([](auto& particles) {
                particles.lifetime = 1;
            });
            return effect;
        });

    auto feet = champ->Add<VFX_CharacterPart>([&](VFX_CharacterPart& part) {
        part.characterBones = {champ->Find("Root/Hips")};
        part.gearVFXAssets = effects;
    });
    auto shoes = SceneObject::Make("shoes", meshes)->Add<SkinnedMeshRenderer>([](auto& renderer) {
        renderer.materials = {MakeMaterial("cloth")};
    });
    // With the category given, the Footstep entry whose effect id is fire is out, so this puts
    // Flame on the bone. Its material assignment "sho" then matches the mesh called shoes.
    feet->UpdateVFXID("fire", VFXCategory::Foot);
    feet->AddMeshVFX(meshes);
    // Adding a second time must not stack the material: glow is expected once.
    feet->AddMeshVFX(meshes);
    EXPECT_THAT(Names(shoes->materials), ElementsAre("cloth", "glow"));
    auto flame = champ->Find("Root/Hips/Flame/Particles")->Get<ParticleSystem>();
    EXPECT_FALSE(flame->Emitting());
    feet->PlayVFX();
    EXPECT_TRUE(flame->Emitting());
    feet->UpdateVFXID("", VFXCategory::Foot);
    feet->RemoveMeshVFX(meshes);
    feet->AddMeshVFX(meshes); // nothing is worn any more
    EXPECT_THAT(Names(shoes->materials), ElementsAre("cloth"));
    EXPECT_FALSE(flame);

    auto steps = champ->Add<Footsteps>([&](Footsteps& footsteps) {
        footsteps.gearVFXAssets = effects;
        footsteps.gearID = "ice";
        footsteps.leftSpawn = champ;
    });
    champ->transform.SetPosition({1, 2, 3});
    // The capital letter makes this a left step, and the left spawn is the one that is set. The
    // print takes x and z from it but lies at height 0.01, whatever the champ's y of 2.
    steps->AddFootstep("Right"); // only "right" is right
    EXPECT_EQ(FindObject("Print")->transform.Position(), Vec3(1, 0.01f, 3));
    app.Run(7);
    EXPECT_FALSE(FindObject("Print"));
}

TEST(ChampAssets, AreFoundByTraitsInAnyCase) {
    // crown comes first and is contained in the name asked for, so a search by parts would return
    // Crown. The whole name has to match, with outer spaces and case left aside.
    NFTProps props{{{"crown", {"Crown"}}, {"foundersCrown", {"Founders"}}}};
    EXPECT_EQ(props.GetProp(" FOUNDERSCROWN ").address, "Founders");
    EXPECT_FALSE(props.GetProp("founders"));

    TestApp app;
    auto adjuster = SceneObject::Make()->Add<PropAttachmentAdjuster>();
    adjuster->adjustments = {{.character = "korva", .position = {1, 2, 3}}};
    // A champ without an adjustment leaves the place at zero, which also shows that the entry for
    // korva isn't used for others.
    adjuster->Adjust("dadiz");
    EXPECT_EQ(adjuster->Place().LocalPosition(), Vec3(0, 0, 0));
    adjuster->Adjust("KORVA");
    EXPECT_EQ(adjuster->Place().LocalPosition(), Vec3(1, 2, 3));
}

TEST(ChampAssets, ComeFromTheOneHolderThatStays) {
    TestApp app;
    // The replies must be in place before LoadCatalogue asks for them. The list names the file
    // behind the address Models, but Lost is not in it, which makes the later load of that table
    // fail.
    app.web.On(
        "GET", "https://content.test/list.json",
        {.status = 200, .body = R"({"entries": [{"address": "Models", "file": "https://content.test/models.json"}]})"});
    app.web.On("GET", "https://content.test/models.json",
               {.status = 200, .body = R"({"ModelOptions": [{"Name": "rex", "ModelAsset": "Champ/rex"}]})"});
    Content::LoadCatalogue("https://content.test/list.json");
    app.Run(0.1);

    auto holder = SceneObject::Make("References")->Add<References>([](References& references) {
        references.characterModels = {"Models"};
        references.nftAttributeMaps = {"Lost"};
    });
    // A second holder doesn't outlive its own creation while the first is there, so Add gives back
    // an empty Ref.
    auto second = SceneObject::Make("Second")->Add<References>();
    EXPECT_FALSE(second);
    Scenes::Register("Lobby", [] {});
    // Neither a change of scene nor DestroyAll may take the holder away, and the Run after them
    // leaves time for a delayed destruction to happen.
    Scenes::Load("Lobby");
    PersistentObjectManager::DestroyAll();
    app.Run(0.1);
    EXPECT_EQ(*References::Instance, holder);

    app.Expect("Lost");
    StartPersistent(CharacterDataHandler::LoadCharacterOptions());
    app.Run(0.1);
    // A table that can't be loaded doesn't keep the other from arriving: the models are there,
    // with rex found as Rex, while the attribute maps stay empty.
    EXPECT_EQ((*CharacterDataHandler::CharacterModelOptions)->GetModel("Rex").address, "Champ/rex");
    EXPECT_FALSE(*CharacterDataHandler::NFTAttributeMaps);
}
