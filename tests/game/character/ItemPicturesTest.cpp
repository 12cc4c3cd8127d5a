// Paints the pictures of champs and gear in content/backend/assets/ralvanto/ anew when ITEMS names that folder, and the
// portraits that opponents of the story lack. docs/screen.md has the command.
#include "engine/paint/Capture.h"
#include "engine/picture/Png.h"
#include "engine/render/Camera.h"
#include "engine/render/MeshRenderer.h"
#include "engine/render/SkinnedMeshRenderer.h"
#include "game/backend/Backend.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/ShippedData.h"
#include "game/character/model/CharacterModel.h"
#include "game/character/model/GearItems.h"
#include "game/character/model/PlainSkeleton.h"
#include "game/character/portrait/CharacterRendererView.h"
#include "game/character/portrait/PortraitStudio.h"
#include "game/core/presentation/Layer.h"
#include "game/story/StoryOpponent.h"
#include "game/story/data/StoryMissionData.h"
#include "tests/game/character/ChampTest.h"

#include <filesystem>
#include <fstream>

namespace {

// The folder has to exist already, since a stream makes no directories. Binary mode keeps the
// bytes of the PNG from being changed as line ends on some platforms.
void Save(const std::string& file, const Bitmap& picture) {
    Bytes png = EncodePng(picture);
    std::ofstream(file, std::ios::binary).write(reinterpret_cast<const char*>(png.data()), std::ssize(png));
}

/// What isn't empty of it, with a narrow margin, in a square.
Bitmap Framed(const Bitmap& picture, int size) {
    // The bounds start crossed, so the first pixel with any alpha sets all four. At least one such
    // pixel is needed, or they stay crossed and the side below comes out negative.
    int left = picture.Width(), right = 0, top = picture.Height(), bottom = 0;
    for (int y = 0; y < picture.Height(); ++y)
        for (int x = 0; x < picture.Width(); ++x)
            if (picture.At(x, y).a)
                left = std::min(left, x), right = std::max(right, x), top = std::min(top, y),
                bottom = std::max(bottom, y);
    // The longer extent grows by a twentieth, and 2 more make room for the last row and column, as
    // right and bottom are themselves filled. Bounds of 100 to 300 across and 50 to 150 down give
    // a side of 200 * 21 / 20 + 2 = 212, with x0 = 94 and y0 = -6. The origin may lie outside the
    // picture because it only shifts pixels that are inside the bounds.
    int side = std::max(right - left, bottom - top) * 21 / 20 + 2;
    int x0 = (left + right - side) / 2, y0 = (top + bottom - side) / 2;
    Bitmap framed(side, side);
    for (int y = top; y <= bottom; ++y)
        for (int x = left; x <= right; ++x) framed.At(x - x0, y - y0) = picture.At(x, y);
    while (framed.Width() > 3 * size) framed = framed.Scaled(framed.Width() / 2, framed.Width() / 2);
    // The halving above keeps this last step to a third at most. For a size of 160, a side of 1000
    // becomes 500, which is still over 480, and then 250.
    return framed.Scaled(size, size);
}

// Holds the portrait studio that the pictures are taken in. A test poses a champ or hangs up a
// piece, chooses the ground, takes the photo and destroys the subject before the next one. Without
// ITEMS, folder is null and the tests skip themselves before they use it.
struct ItemPictures : ChampTest {
    ItemPictures() {
        // With 404 for any GET, no picture can depend on a download.
        app.web.On("GET", "*", {.status = 404});
        ShippedData::Load();
        // Photo moves the camera and reads the target at once, without a step of the app between,
        // so the painting has to happen on reading.
        PaintRenderTexturesWhenRead();
    }

    /// In one of three poses.
    SpawnedChamp Pose(const Item& champ, int pose) {
        SpawnedChamp spawned;
        view->holder->SetActive(true);
        // The champ arrives through the callback, which has the half second below to be called. If
        // it wasn't, the exception ends the test instead of letting it save an empty studio.
        view->spawner->SpawnCharacter(
            champ, view->characterParent, [&](const SpawnedChamp& made) { spawned = made; }, true, false);
        app.Run(0.5);
        if (!spawned) throw std::runtime_error("This champ can't be shown");
        spawned->View->SetLayer(Layer::CharacterRender);
        spawned->View->StartRoutine(spawned->View->PoseCharacter(pose));
        // The pose is a routine, so it needs the app to run before the champ stands in it.
        app.Run(0.5);
        return spawned;
    }

    // The distance stays at 1.35 and the field of view alone decides how much is seen: 24 takes in
    // a whole card, 10.8 just the face. The height moves the camera up to match.
    Bitmap Photo(std::shared_ptr<RenderTexture> target, float fieldOfView, float height) {
        camera->target = target;
        camera->fieldOfView = fieldOfView;
        camera->Place().SetLocalPosition({0, height, 1.35f});
        return target->Read();
    }

    /// Only that of the rarity, if any.
    void ShowGround(const std::string& rarity) {
        for (auto& entry : view->rarityBGs) entry.background->SetActive(entry.name == rarity);
        // Fully transparent, so that without a ground the alpha tells the subject from what is
        // around it. Both Framed and the mask for secret champs rely on that.
        camera->background = {0, 0, 0, 0};
    }
    // Gives all pixels one dark violet but keeps their alpha, so that just the outline can be
    // recognised.
    static void Darken(Bitmap& picture) {
        for (Pixel& pixel : std::span(picture.Data(), picture.Area())) pixel.r = 34, pixel.g = 24, pixel.b = 66;
    }

    // These are set before the constructor's body runs. The camera is found through the view, so
    // it has to stay declared after it.
    Ref<CharacterRendererView> view = MakePortraitStudio()->Get<CharacterRendererView>();
    Ref<Camera> camera = view->holder->GetInChildren<Camera>(true);
    const char* folder = std::getenv("ITEMS");
};

TEST_F(ItemPictures, Champs) {
    if (!folder) GTEST_SKIP();
    std::ifstream file("content/backend/Items.json");
    std::string text{std::istreambuf_iterator<char>(file), {}};
    // A copy of the list, so adding the champs of Items.json leaves the store alone. The path
    // above is relative, so the test has to be started from the folder that holds content.
    Items champs = Store().Revealed();
    Json kinds = Json::Parse(text);
    for (const auto& [name, champ] : kinds["champs"].Members())
        if (name != "Korva") champs.push_back(FromJson<Item>(champ));
    auto card = std::make_shared<RenderTexture>(630, 1024), face = std::make_shared<RenderTexture>(400, 400);
    for (const Item& champ : champs) {
        std::string rarity = CharacterModelUtility::GetRarityAsString(*champ);
        // The index of the champ in the list picks the pose, so the fourth, at index 3, is back at
        // pose 0. This needs the loop to go by reference.
        SpawnedChamp spawned = Pose(champ, int(&champ - champs.data()) % 3);
        bool isSecret = champ->GetNftPlayStyle() == "Secret...";
        std::string name = fmt::format("{}/Champs/{}", folder, champ->GetCharacterDisplayName(false));
        // The champ is first taken alone on a transparent ground, which is already the whole
        // picture for an ending with "_T". Otherwise a second photo has the ground of his rarity.
        auto save = [&](const char* ending, auto target, float fieldOfView, float height, int width) {
            ShowGround("");
            Bitmap alone = Photo(target, fieldOfView, height);
            if (isSecret) Darken(alone);
            // The height follows from the shape of the target: a card of 630 by 1024 saved 315
            // wide is 315 * 1024 / 630 = 512 high.
            if (Contains(ending, "_T"))
                return Save(name + ending, alone.Scaled(width, width * alone.Height() / alone.Width()));
            ShowGround(rarity);
            // A secret champ is hidden in the second photo, so that none of his real colours show
            // around the dark shape laid over it below.
            spawned->View->Owner().SetActive(!isSecret);
            Bitmap picture = Photo(target, fieldOfView, height);
            spawned->View->Owner().SetActive(true);
            // Pixels at least about half opaque are taken over whole, without blending, and the
            // fainter ones at the edge are left to the ground.
            for (int i = 0; i < std::ssize(std::span(alone.Data(), alone.Area())); ++i)
                if (isSecret && alone.Data()[i].a > 127) picture.Data()[i] = alone.Data()[i];
            Save(name + ending, picture.Scaled(width, width * picture.Height() / picture.Width()));
        };
        save("_Inventory.png", card, 24, 0.24f, 315);
        save("_Inventory_T.png", card, 24, 0.24f, 315);
        save("_Profile.png", face, 10.8f, 0.325f, 200);
        // Otherwise he would still stand in the studio when the next champ is photographed.
        DestroyNow(&spawned->View->Owner());
    }
}

/// Only those of the story who have no portrait yet.
TEST_F(ItemPictures, Opponents) {
    if (!folder) GTEST_SKIP();
    auto face = std::make_shared<RenderTexture>(400, 400);
    auto story = FromJson<story::ChapterData>(backend::Backend::ReadContent("backend/Story.json"));
    for (const auto& chapter : story.Chapters)
        for (const story::Stage& stage : chapter->Stages) {
            std::string file = fmt::format("{}/../{}", folder, stage.UiConfig.BotDisplayImage);
            // Stages that share a picture are thus painted once, and a portrait has to be deleted
            // before it can be painted anew.
            if (std::filesystem::exists(file)) continue;
            Item champ = story::StoryOpponent(stage).champ;
            SpawnedChamp spawned = Pose(champ, stage.Level % 3);
            ShowGround(CharacterModelUtility::GetRarityAsString(*champ));
            Save(file, Photo(face, 10.8f, 0.325f).Scaled(160, 160));
            DestroyNow(&spawned->View->Owner());
        }
}

/// Each part of the piece hangs on its bone, as on a champ that stands still.
Ref<SceneObject> Hung(const std::string& id) {
    auto body = SceneObject::Make("Body");
    PlainSkeleton::Make(*body);
    bool isRacket = id.ends_with("racket");
    auto piece = Instantiate(isRacket ? "Prop/" + id : GearItems::AddressOf(id));
    if (isRacket) {
        piece->SetParent(body);
        return body;
    }
    // A worn piece is one mesh whose solids name their bone by index. It is taken apart into a
    // plain mesh for each bone in use, so that the skeleton's objects put the parts in place.
    // Solids on bones 2, 5 and 2 become two parts, one with two solids and one with a single
    // solid.
    auto skin = piece->GetInChildren<SkinnedMeshRenderer>(true);
    if (skin->mesh->solids.front().bone == PlainSkeleton::Head) // what covers a skull is hollow
        SceneObject::Make("Stand", PlainSkeleton::Find(*body, PlainSkeleton::Head))->Add<MeshRenderer>()->mesh =
            std::make_shared<Mesh>("Stand", std::vector{Solid{.kind = Solid::Kind::Ball,
                                                              .size = {0.66f, 0.62f, 0.62f},
                                                              .color = Color{0.72f, 0.78f, 0.9f}}});
    for (size_t bone = 0; bone < PlainSkeleton::Paths().size(); ++bone) {
        std::vector<Solid> solids;
        // The solid is a copy, so the piece's own mesh keeps its bones. In the new part the bone
        // goes back to 0, as the object it hangs on now does the placing.
        for (Solid solid : skin->mesh->solids)
            if (solid.bone == bone) solid.bone = 0, solids.push_back(solid);
        if (solids.empty()) continue;
        auto part =
            SceneObject::Make("Part", PlainSkeleton::Find(*body, PlainSkeleton::Bone(bone)))->Add<MeshRenderer>();
        part->mesh = std::make_shared<Mesh>("Part", solids);
        part->materials = skin->materials;
    }
    // The parts have their own copies of the solids, so the piece itself can go.
    DestroyNow(piece);
    return body;
}

TEST_F(ItemPictures, Gear) {
    if (!folder) GTEST_SKIP();
    auto target = std::make_shared<RenderTexture>(1024, 1024);
    view->holder->SetActive(true);
    ShowGround("");
    for (const auto& gear : gear::GearModelInfo::Instance()->GearTemplateData) {
        // The other plain pieces have no shape of their own.
        if (gear->SetId.empty() && gear->Name != "plain_racket") continue;
        auto body = Hung(gear->Name);
        body->SetParent(view->characterParent);
        body->transform.SetLocalScale(Vec3(0.22f));
        body->transform.SetLocalEuler(gear->SubType == "Racket" ? Vec3(0, 0, -35) : Vec3(0, -15, 0));
        // Set once the whole piece hangs together, so that the layer reaches the parts too.
        body->SetLayerBelow(Layer::CharacterRender);
        app.Run(0.1);
        // Framing makes a small cap fill its square as much as a coat does, whatever room it took
        // in the photo.
        Save(fmt::format("{}/Gear/{}.png", folder, gear->Name), Framed(Photo(target, 24, 0.2f), 160));
        DestroyNow(body);
    }
}

}
