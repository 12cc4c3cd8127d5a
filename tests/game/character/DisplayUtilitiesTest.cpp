/*
 * Tests display helpers of the champ screens on small made-up inputs. A tracker copies bone
 * positions into its renderer's material, a list item changes size with its selection, a settings
 * lookup falls back to a plain entry, and a texture is resized in place. Where an effect takes
 * time, the test steps the app first and only then reads the result.
 */
#include "engine/ui/Widgets.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/model/BlobBoneShadow_BoneTracker.h"
#include "game/character/model/CharacterItem.h"
#include "game/character/model/NFTProperties.h"
#include "game/character/model/NFTPropertiesConfig.h"
#include "game/character/model/ResizeTool.h"
#include "tests/support/Test.h"

using namespace engine;
using namespace character;

namespace {

// Every bone gets x 1 and z 3, so only the height in y tells which rig a position was read from.
Ref<SceneObject> MakeRig(std::initializer_list<const char*> bones, float height) {
    auto rig = SceneObject::Make("rig");
    auto body = SceneObject::Make("body", rig);
    for (const char* bone : bones) SceneObject::Make(bone, body)->transform.SetPosition({1, height, 3});
    return rig;
}

}

TEST(BlobBoneShadow, FollowsTheBonesOfTheChamp) {
    TestApp app;
    auto rig = MakeRig({"hip", "head"}, 2);
    // The hand is present but inactive, and its slot is therefore expected to stay all zero, as if
    // the bone were missing.
    SceneObject::Make("hand", rig)->SetActive(false);
    auto shared = std::make_shared<Material>();
    auto shadow = SceneObject::Make();
    auto renderer = shadow->Add<MeshRenderer>();
    auto tracker = shadow->Add<BlobBoneShadow_BoneTracker>([&](BlobBoneShadow_BoneTracker& made) {
        made.characterRig = rig;
        made.blobBoneShadowMaterial = shared;
        // Slot numbers follow this order, so "hand" is _bone1_data. The head names no size and
        // shows the default of 0.1 in the fourth component.
        made.blobObjects = {{"hip", 0.5f}, {"hand", 0.2f}, {"head"}};
    });
    auto seen = [&](const char* name) { return renderer->materials.at(0)->Get<Vec4>(name, Vec4(-1)); };
    app.Step(0.1);
    EXPECT_EQ(seen("_bone0_data"), Vec4(1, 2, 3, 0.5f));
    EXPECT_EQ(seen("_bone1_data"), Vec4(0));
    EXPECT_EQ(seen("_bone2_data"), Vec4(1, 2, 3, 0.1f));
    EXPECT_FALSE(shared->Has("_bone0_data")) << "other champs' shadows have the same material";

    // The new rig has no hip, so slot 0 must be cleared and not keep the old position, while slot
    // 1 now reads height 7.
    tracker->FindBones(MakeRig({"hand"}, 7));
    app.Step(0.1);
    EXPECT_EQ(seen("_bone0_data"), Vec4(0));
    EXPECT_EQ(seen("_bone1_data"), Vec4(1, 7, 3, 0.2f));

    tracker->FindBones(nullptr);
    app.Step(0.1);
    EXPECT_EQ(seen("_bone1_data"), Vec4(0));
}

TEST(CharacterItem, TheChosenChampIsLarger) {
    TestApp app;
    auto list = MakeWidget<Image>("list", MakeCanvas("harness")->Owner());
    auto item = MakeWidget<Image>("item", list->Owner())->Owner().Add<CharacterItem>();
    item->Owner().SetActive(false);
    auto champ = std::make_shared<CharacterModelInfoData>();
    // The item starts as selected and must have the scale 1.9 at once, with no step in between.
    item->Initialize(champ, true);
    EXPECT_TRUE(item->Owner().ActiveSelf());
    EXPECT_EQ(item->Place().LocalScale(), Vec3(1.9f));
    EXPECT_EQ(item->layoutGroup.Get(), &list->GetRect());

    // Without a handler this call must simply do nothing; the same call below reaches the handler.
    item->Selected();
    CharacterItem::Champ chosen;
    item->CharacterSelected = [&](const CharacterItem::Champ& one) { chosen = one; };
    item->Selected();
    EXPECT_EQ(chosen, champ);

    item->isSelected = false;
    item->SelectedUpdated();
    // The shrinking is gradual: after 0.2 seconds the scale is still above 1, and after 0.4 it is
    // exactly 1.
    app.Run(0.2);
    EXPECT_GT(item->Place().LocalScale().x, 1);
    app.Run(0.2);
    EXPECT_EQ(item->Place().LocalScale(), Vec3(1));
}

TEST(NFTPropertiesConfig, CategoriesWithoutALookTakeThePlainOne) {
    NFTPropertiesConfig config;
    EXPECT_EQ(config.SettingsOf(NFTCategory::Rare), nullptr);
    config.nftSettings = {{.nftCategory = NFTCategory::Epic}, {.nftCategory = NFTCategory::None}};
    EXPECT_EQ(config.SettingsOf(NFTCategory::Epic), &config.nftSettings[0]);
    EXPECT_EQ(config.SettingsOf(NFTCategory::Rare), &config.nftSettings[1]);
}

TEST(ResizeTool, ChangesTheTextureUnlessItIsGone) {
    TestApp app;
    auto portrait = std::make_shared<Texture>(Bitmap(8, 8, {9, 9, 9, 255}), "rex");
    ResizeTool::Resize(*portrait, 4, 2, Texture::Filter::Point);
    EXPECT_EQ(portrait->pixels, Bitmap(4, 2, {9, 9, 9, 255}));
    EXPECT_EQ(portrait->filter, Texture::Filter::Point);
    // The shared pointer still holds the object after this, so it can be passed on, and the resize
    // has to answer with a logged message.
    Destroy(portrait);
    app.Expect("Read/Write is not enabled on texture rex");
    ResizeTool::Resize(*portrait, 4, 4, Texture::Filter::Point);
    app.Step(0.1);
    EXPECT_TRUE(app.Logged("Read/Write is not enabled on texture rex"));
}
