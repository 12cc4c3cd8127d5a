// Paints the faces of content/backend/assets/faces/ anew when FACES names a folder; docs/screen.md has the command.
#include "engine/device/Device.h"
#include "engine/paint/Capture.h"
#include "engine/picture/Png.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/RenderTexture.h"
#include "engine/storage/DataFolder.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterViewModel.h"
#include "game/character/ShippedData.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/character/model/CharacterModel.h"
#include "game/core/presentation/Layer.h"
#include "tests/game/character/ChampTest.h"

#include <fstream>

namespace {

struct Face {
    std::string file;
    const char *champ, *mood;
    bool hasGear = false, isGuest = false;
    int ground = 0;
};

// The base fixture is built first, and the shipped data is then loaded on top of it.
struct Faces : ChampTest {
    Faces() { ShippedData::Load(); }
};

TEST_F(Faces, Paint) {
    // In a normal run the variable is unset and the test is skipped, so it writes files only on
    // request.
    const char* folder = std::getenv("FACES");
    if (!folder) GTEST_SKIP();
    PaintRenderTexturesWhenRead();
    std::vector<Face> faces;
    // Two champs, each as host and guest on four grounds, make 16 faces. Grounds 0, 2, 3 and 4
    // become the file numbers 0 to 3, so the guest Korva on ground 3 is "korva-guest-2".
    for (const char* champ : {"Dadiz", "Korva"})
        for (bool isGuest : {false, true})
            for (int ground : {0, 2, 3, 4})
                faces.push_back(
                    {fmt::format("{}{}-{}", ToLower(champ), isGuest ? "-guest" : "", ground > 1 ? ground - 1 : 0),
                     champ, "Sunny", true, isGuest, ground});
    // The file names are left empty because the loop below fills them in from the position in this
    // list. Moving an entry therefore changes which file shows which rival, and its ground too.
    const Face others[] = {{"", "Dadiz", "Bold"},
                           {"", "Korva", "Breezy"},
                           {"", "Dadiz", "Wise"},
                           {"", "Korva", "Misty"},
                           {"", "Dadiz", "Breezy", true, true},
                           {"", "Korva", "Wise", true},
                           {"", "Dadiz", "Misty"},
                           {"", "Korva", "Sunny"},
                           {"", "Dadiz", "Breezy"},
                           {"", "Korva", "Misty", true, true},
                           {"", "Dadiz", "Bold", true},
                           {"", "Korva", "Breezy", true, true},
                           {"", "Dadiz", "Sunny"},
                           {"", "Korva", "Wise"},
                           {"", "Dadiz", "Misty", true},
                           {"", "Korva", "Sunny", true}};
    for (int i = 0; const Face& other : others) {
        faces.push_back(other);
        faces.back().file = fmt::format("rival-{}", i);
        // Steps of 3 visit all eight grounds before one repeats: 0, 3, 6, 1, 4, 7, 2, 5. From the
        // ninth rival on, i / 8 adds 1, so the second round starts at 1 and not again at 0.
        faces.back().ground = (i * 3 + i / 8) % 8;
        ++i;
    }
    const char* grounds[] = {"#3B9BFF", "#FF6B6B", "#7A5CF0", "#1FB59A", "#FFA62B", "#E85AAE", "#4D6BE0", "#5FBF4A"};
    auto target = std::make_shared<RenderTexture>(512, 512);
    auto place = SceneObject::Make("Place");
    place->transform.SetPosition({0, 1100, 0});
    SceneObject::Make("Camera", place)->Add<Camera>([&](Camera& camera) {
        camera.target = target;
        camera.fieldOfView = 9.2f;
        // The camera draws this one layer only, which is why both the wall and the champ's view
        // are moved to it below.
        camera.cullingMask = 1u << Layer::CharacterRender;
        camera.Place().SetLocalPosition({0, 0.334f, 1.35f});
        // The camera stands in front at z 1.35 and is turned round, so it looks back at the champ
        // and at the wall behind it at z -0.7.
        camera.Place().SetLocalEuler({0, 180, 0});
    });
    auto spawner = place->Add<CharacterSpawner>(
        [](CharacterSpawner& made) { made.isRendererSpawner = true, made.useRealData = false; });
    int number = 0;
    for (const Face& face : faces) {
        Color ground;
        Color::FromHtml(grounds[static_cast<size_t>(face.ground)], ground);
        auto wall = SceneObject::Make("Wall", place);
        wall->transform.SetLocalPosition({0, 0, -0.7f});
        wall->transform.SetLocalEuler({90, 0, 0});
        // Both solids are flat. The disc is lifted by 0.001 so that it does not lie in the same
        // plane as the ground colour.
        wall->Add<MeshRenderer>()->mesh = std::make_shared<Mesh>(
            "Wall",
            std::vector{Solid{.size = {2, 0, 2}, .color = ground}, Solid{.kind = Solid::Kind::Tube,
                                                                         .center = {0, 0.001f, 0.3f},
                                                                         .size = {0.33f, 0, 0.33f},
                                                                         .color = Lerp(ground, Color(), 0.22f)}});
        wall->SetLayerBelow(Layer::CharacterRender);
        Item champ;
        for (const Item& item : Store().Revealed())
            if (item->Name() == face.champ) champ = item->Clone();
        ASSERT_TRUE(champ);
        // The mood is set on a copy of the config, which then replaces the one in the cloned
        // champ. Other faces of the same champ thus start from the stored traits.
        auto config = std::make_shared<CharacterDisplayConfig>(*champ->CharacterConfig());
        for (Attribute& trait : config->traits)
            if (trait.name == "Mood") trait.value = face.mood;
        (champ->defaultCharacter ? champ->defaultCharacter : champ->nft) = config;
        champ->displayGear = face.hasGear;
        // All faces with gear wear what the first revealed champ wears, whichever champ is
        // painted.
        if (face.hasGear) champ->gearSlots = Store().Revealed()[0]->gearSlots;
        champ->IsOpponent = face.isGuest;
        auto holder = SceneObject::Make("Champ", place);
        // Faces turn to alternate sides: the first by -12 degrees, the second by 12.
        holder->transform.SetLocalEuler({0, number++ % 2 ? 12.0f : -12.0f, 0});
        SpawnedChamp spawned;
        // The callback may come later, so the app runs before the result is checked. It writes to
        // a local variable, which has to outlive that run.
        spawner->SpawnCharacter(champ, holder, [&](const SpawnedChamp& made) { spawned = made; }, true, false);
        app.Run(0.5);
        ASSERT_TRUE(spawned);
        spawned->View->SetLayer(Layer::CharacterRender);
        // The pose is a routine and needs the following run to take effect before the picture is
        // read.
        spawned->View->StartRoutine(spawned->View->PoseCharacter(0));
        app.Run(0.5);
        // The picture goes from 512 to 224 and then to 112, so the last step is an exact halving.
        Bitmap picture = target->Read().Scaled(224, 224).Scaled(112, 112);
        // Whatever alpha the render left behind, the saved face is fully opaque.
        for (Pixel& pixel : std::span(picture.Data(), picture.Area())) pixel.a = 255;
        Bytes png = EncodePng(picture);
        // The stream does not create folders, so the one named by FACES has to exist.
        std::ofstream(fmt::format("{}/{}.png", folder, face.file), std::ios::binary)
            .write(reinterpret_cast<const char*>(png.data()), std::ssize(png));
        // The place, camera and spawner serve all faces. Champ and wall must be gone at once, or
        // they would show up in the next picture.
        DestroyNow(holder);
        DestroyNow(wall);
    }
}

}
