/*
 * Checks who shares what among materials, textures and trails. Renderers hold materials by shared
 * pointer, so a change to one shows on all that use it until OwnMaterial puts a copy in the slot.
 * Textures are shared the same way, but Destroy empties them for every holder at once.
 */
#include "engine/render/MeshRenderer.h"
#include "engine/render/TrailRenderer.h"
#include "tests/support/Test.h"

using namespace engine;

TEST(Material, OwnCopiesChangeAlone) {
    TestApp app;
    auto shirt = std::make_shared<Material>("shirt_0001");
    shirt->SetColor({1, 0, 0, 1});
    shirt->TilingOf(Material::MainTexture).offset = {0.5f, 0};
    auto wear = [&] {
        return SceneObject::Make()->Add<MeshRenderer>([&](MeshRenderer& mesh) { mesh.materials = {shirt, nullptr}; });
    };
    auto first = wear(), second = wear();

    auto own = first->OwnMaterial();
    own->SetColor({0, 1, 0, 1});
    EXPECT_EQ(own->TilingOf(Material::MainTexture).offset, Vec2(0.5f, 0));
    // The copy is made once. A new one for each call would lose the colour set above.
    EXPECT_EQ(first->OwnMaterial(), own);
    EXPECT_EQ(first->materials[0], own);
    EXPECT_EQ(second->materials[0], shirt);
    EXPECT_EQ(shirt->GetColor(), (Color{1, 0, 0, 1}));

    // The copy of an object shares its material until it wants its own.
    auto copy = Clone(first);
    EXPECT_EQ(copy->materials[0], own);
    // own sits in two renderers now, so the copy can't take it for its own although it was once
    // made as one.
    EXPECT_NE(copy->OwnMaterial(), own);

    // An empty slot and one past the end both give null.
    EXPECT_FALSE(first->OwnMaterial(1));
    EXPECT_FALSE(first->OwnMaterial(2));
}

TEST(Material, ValuesHaveATypeAndAName) {
    Material material;
    auto face = std::make_shared<Texture>(2, 2);
    material.Set("_Size", 1);
    material.Set("_Albedo", face);
    material.Set("_Frames", std::vector<float>{1, 2});
    // The whole number was stored as a float, so that is the type to ask for.
    EXPECT_EQ(material.Get<float>("_Size"), 1);
    EXPECT_EQ(material.Get<std::shared_ptr<Texture>>("_Albedo"), face);
    EXPECT_EQ(material.Get<std::vector<float>>("_Frames"), (std::vector<float>{1, 2}));
    EXPECT_TRUE(material.Has("_Size"));
    EXPECT_FALSE(material.Has("_Color5"));
    // The name is there but holds a texture, so the fallback is returned, as for a missing name.
    EXPECT_EQ(material.Get("_Albedo", 3.0f), 3);
}

TEST(Texture, DestroyFreesThePixelsButNotBuiltInOnes) {
    auto texture = std::make_shared<Texture>(3, 2), builtIn = std::make_shared<Texture>(3, 2);
    builtIn->builtIn = true;
    // A second Destroy and a null pointer must do no harm.
    for (auto& each : {texture, texture, builtIn, std::shared_ptr<Texture>()}) Destroy(each);
    EXPECT_TRUE(texture->Destroyed());
    // The pointer stays valid for those who hold it; the texture behind it just has no size any
    // more.
    EXPECT_EQ(texture->Width(), 0);
    EXPECT_FALSE(builtIn->Destroyed());
    EXPECT_EQ(builtIn->Width(), 3);
}

TEST(TrailRenderer, KeepsWhereItWasForAWhile) {
    TestApp app;
    auto trail = SceneObject::Make()->Add<TrailRenderer>([](TrailRenderer& trail) { trail.time = 0.5f; });
    auto step = [&](float x) {
        trail->Place().SetPosition({x, 0, 0});
        app.Step(0.2);
    };
    for (int i = 0; i < 5; ++i) step(static_cast<float>(i));
    // Points are made at 0.2, 0.4, 0.6, 0.8 and 1.0 seconds. At 1.0 those older than 0.5 are gone,
    // which leaves x = 2, 3 and 4.
    EXPECT_EQ(trail->Points().size(), 3u);
    EXPECT_EQ(trail->Points().front().position.x, 2);
    trail->Clear();
    // Without emitting, moving to 9 leaves no new point.
    trail->emitting = false;
    step(9);
    EXPECT_TRUE(trail->Points().empty());
}
