#include "game/character/model/PlainChamps.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/model/CharacterAnimationHelper.h"
#include "game/character/model/CharacterAnimationOptions.h"
#include "game/character/model/CharacterModelOptions.h"
#include "game/character/model/NFTAttributeMapping.h"
#include "game/character/model/NFTProps.h"

using gear::GearLocation;

namespace character {

namespace {

constexpr const char* bones[] = {"Root/Hips/Spine/Head/Hat",
                                 "Root/Hips/Spine/Head/Accessory",
                                 "Root/Hips/Spine/LeftArm/LeftHand/Prop",
                                 "Root/Hips/Spine/RightArm/RightHand/Prop",
                                 "Root/Hips/LeftLeg/LeftFoot",
                                 "Root/Hips/RightLeg/RightFoot"};
constexpr const char *head = "Root/Hips/Spine/Head", *hips = "Root/Hips";

struct Shape {
    const char* id;
    GearLocation location;
    const char* mesh;
    const char* bone;
    /// Of each material, by the ending of its name.
    std::vector<std::pair<const char*, Color>> colors;
    bool usesSkinColor = false;
};

const Color tan{0.87f, 0.67f, 0.5f}, brown{0.45f, 0.3f, 0.2f}, yellow{1, 0.8f, 0.2f}, night{0.15f, 0.15f, 0.4f};

const Shape shapes[] = {
    {"base_head", GearLocation::Head, "Sphere", head, {{"0001", tan}, {"0002", brown}}, true},
    {"base_hair", GearLocation::HeadAccessories, "Disc", head, {{"0001", brown}, {"0002", night}}},
    {"base_hands_feet", GearLocation::Feet, "Boxes", hips, {{"0001", tan}, {"0002", brown}}, true},
    {"base_body", GearLocation::Body, "Capsule", hips, {{"0001", {1, 1, 1}}, {"0002", {0.7f, 0.7f, 0.7f}}}},
    {"sun_visor", GearLocation::HeadAccessories, "Disc", head, {{"sun_visor", yellow}}},
    {"sun_shirt", GearLocation::Body, "Capsule", hips, {{"sun_shirt", yellow}}},
    {"sun_shoes", GearLocation::Feet, "Boxes", hips, {{"sun_shoes", yellow}}},
    {"owl_hood", GearLocation::HeadAccessories, "Cone", head, {{"owl_hood", night}}},
    {"owl_coat", GearLocation::Body, "Capsule", hips, {{"owl_coat", night}}},
    {"owl_boots", GearLocation::Feet, "Boxes", hips, {{"owl_boots", night}}},
};

std::shared_ptr<Material> MakeMaterial(const std::string& name, Color color, bool isSkin) {
    auto material = std::make_shared<Material>(name);
    material->SetColor(color);
    if (isSkin) material->Set("_Color5", color);
    return material;
}

Ref<SceneObject> MakeGear(const Shape& shape) {
    auto object = SceneObject::Make(shape.id);
    auto item = object->Add<GearSlotItem>([&](GearSlotItem& added) { added.gearLocation = shape.location; });
    auto piece = SceneObject::Make(shape.id, object);
    std::vector<std::shared_ptr<Material>> materials;
    for (const auto& [id, color] : shape.colors)
        materials.push_back(MakeMaterial(fmt::format("{} {}", shape.id, id), color, shape.usesSkinColor));
    piece->Add<SkinnedMeshRenderer>([&](SkinnedMeshRenderer& renderer) {
        renderer.mesh = std::make_shared<Mesh>(shape.mesh);
        renderer.materials = {materials.front()};
    });
    piece->Add<CharacterPiece>([&](CharacterPiece& added) {
        added.usesSkinColor = shape.usesSkinColor;
        added.Setup(shape.bone, {shape.bone}, {}, {}, materials);
    });
    item->Reset();
    return object;
}

Ref<SceneObject> MakeProp(const char* name, const char* mesh) {
    auto object = SceneObject::Make(name);
    object->Add<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.mesh = std::make_shared<Mesh>(mesh);
        renderer.materials = {std::make_shared<Material>(name)};
    });
    return object;
}

/// The bone at a path, with all that it hangs on.
Ref<SceneObject> MakeBone(Ref<SceneObject> parent, std::string_view path) {
    for (const std::string& name : Split(path, "/")) {
        Ref<SceneObject> bone = parent->Find(name);
        parent = bone ? bone : SceneObject::Make(name, parent);
    }
    return parent;
}

/// Stands for the champ's own piece; the body loads the real one.
Ref<GearSlotItem> MakeOwnPiece(const char* id, Ref<SceneObject> parent) {
    auto object = SceneObject::Make(id, parent);
    object->SetActive(false);
    return object->Add<GearSlotItem>();
}

Ref<SceneObject> MakeChamp(const std::string& name) {
    auto champ = SceneObject::Make(name);
    auto body = SceneObject::Make("Body", champ);
    for (const char* bone : bones) MakeBone(body, bone);

    auto model = champ->Add<CharacterModel>();
    model->characterType = name;
    model->animator = body->Add<Animator>();
    model->Head = body->Find(head);
    model->hatPropAttach = body->Find(bones[0]);
    model->headPropAttach = body->Find(bones[1]);
    model->leftHandPropAttach = body->Find(bones[2]);
    model->rightHandPropAttach = body->Find(bones[3]);
    model->gearHead = MakeOwnPiece("base_head", champ);
    model->gearHeadAcc = MakeOwnPiece("base_hair", champ);
    model->gearFeet = MakeOwnPiece("base_hands_feet", champ);
    model->gearBody = MakeOwnPiece("base_body", champ);
    body->Add<CharacterAnimationHelper>();
    model->characterBase = body->Add<CharacterBase>([&](CharacterBase& base) {
        base.meshes = SceneObject::Make("Meshes", body);
        base.footstepsSpawner = body->Add<Footsteps>([&](Footsteps& steps) {
            steps.leftSpawn = body->Find(bones[4]);
            steps.rightSpawn = body->Find(bones[5]);
            steps.gearVFXAssets = std::make_shared<GearVFX>();
        });
    });
    return champ;
}

std::shared_ptr<const AnimatorController> MakeMenuController() {
    return std::make_shared<AnimatorController>(AnimatorController{
        .name = "Menu",
        .clips = {{.name = "Idle", .length = 2, .loop = true},
                  {.name = "Sleep", .length = 3, .loop = true},
                  {.name = "Recruiting Sequence RUN", .length = 3, .state = "NFT_Recruit_Run"},
                  {.name = "NFT_Victory", .length = 2, .next = "Idle"},
                  {.name = "NFT_Champ_Upgrade", .length = 2, .next = "Idle"},
                  {.name = "Spin", .length = 2.5f, .next = "Idle"}},
        .transitions = {{.parameter = "NFT_Recruit_Run", .to = "NFT_Recruit_Run"},
                        {.parameter = "Post_NFT_Idle", .to = "Sleep", .from = "Idle"},
                        {.parameter = "Post_NFT_Idle", .to = "Idle", .when = false, .from = "Sleep"}}});
}

std::shared_ptr<const AnimatorController> MakeGameplayController() {
    return std::make_shared<AnimatorController>(
        AnimatorController{.name = "Gameplay",
                           .clips = {{.name = "Stand", .length = 2, .loop = true},
                                     {.name = "Run",
                                      .length = 0.6f,
                                      .loop = true,
                                      .events = {{0, "AddFootstep", "left"}, {0.3f, "AddFootstep", "right"}}},
                                     {.name = "Release Hit", .length = 0.5f, .next = "Stand"},
                                     {.name = "Overhead slam", .length = 0.7f, .next = "Stand"},
                                     {.name = "Dive forward", .length = 0.8f, .next = "Stand"},
                                     {.name = "Dive left", .length = 0.8f, .next = "Stand"},
                                     {.name = "Dive right", .length = 0.8f, .next = "Stand"},
                                     {.name = "Serve", .length = 1, .next = "Stand"},
                                     {.name = "Win", .length = 4, .next = "Stand"}},
                           .transitions = {{.parameter = "Moving", .to = "Run", .from = "Stand"},
                                           {.parameter = "Moving", .to = "Stand", .when = false, .from = "Run"}}});
}

std::shared_ptr<const AnimatorController> MakePosesController() {
    AnimatorController poses{.name = "Poses"};
    for (int i = 0; i < 10; ++i) poses.clips.push_back({.name = fmt::format("NFT_ProfilePose{}", i)});
    return std::make_shared<AnimatorController>(poses);
}

template <class T>
std::shared_ptr<T> ReadTable(const char* name) {
    return std::make_shared<T>(FromJson<T>(Packaged().ReadText(fmt::format("Champs/{}.json", name)).value_or("{}")));
}

}

void PlainChamps::Load() {
    for (const Shape& shape : shapes)
        Templates::Register(GearItems::AddressOf(shape.id), [&shape] { return MakeGear(shape); });
    for (const char* name : {"plain_racket", "sun_racket", "owl_racket"})
        Templates::Register(fmt::format("Prop/{}", name), [name] { return MakeProp(name, "Racket"); });
    Templates::Register("Prop/foundersCrown", [] { return MakeProp("foundersCrown", "Crown"); });

    auto models = ReadTable<CharacterModelOptions>("CharacterModelOptions");
    for (const CharacterModelOption& option : models->ModelOptions)
        Templates::Register(option.ModelAsset.address, [name = option.Name] { return MakeChamp(name); });
    CharacterDataHandler::CharacterModelOptions = models;
    CharacterDataHandler::NFTAttributeMaps = ReadTable<NFTAttributeMapping>("NFTAttributeMapping");
    CharacterDataHandler::NFTProps = ReadTable<NFTProps>("NFTProps");
    auto avatar = std::make_shared<Avatar>("Plain");
    CharacterDataHandler::CharacterAnimationOptions = std::make_shared<CharacterAnimationOptions>(
        MakeMenuController(), MakeGameplayController(), MakePosesController(), avatar, avatar, avatar);
}

}
