#include "game/character/model/PlainChamps.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/model/CharacterAnimationHelper.h"
#include "game/character/model/CharacterAnimationOptions.h"
#include "game/character/model/CharacterModelOptions.h"
#include "game/character/model/NFTAttributeMapping.h"
#include "game/character/model/NFTProps.h"
#include "game/character/model/PlainPose.h"

using gear::GearLocation;

namespace character {

namespace {

constexpr const char* bones[] = {"Root/Hips/Spine/Head/Hat",
                                 "Root/Hips/Spine/Head/Accessory",
                                 "Root/Hips/Spine/LeftArm/LeftHand/Prop",
                                 "Root/Hips/Spine/RightArm/RightHand/Prop",
                                 "Root/Hips/LeftLeg/LeftFoot",
                                 "Root/Hips/RightLeg/RightFoot"};
constexpr const char *head = "Root/Hips/Spine/Head", *spine = "Root/Hips/Spine";

/// Where bones are as seen from the ones above them. The head's x axis points down, as the match turns it.
const std::map<std::string_view, Vec3> places{
    {"Hips", {0, 0.85f, 0}},         {"Spine", {0, 0.1f, 0}},         {"Head", {0, 0.62f, 0}},
    {"LeftArm", {-0.3f, 0.55f, 0}},  {"RightArm", {0.3f, 0.55f, 0}},  {"LeftHand", {0, -0.5f, 0}},
    {"RightHand", {0, -0.5f, 0}},    {"LeftLeg", {-0.13f, 0, 0}},     {"RightLeg", {0.13f, 0, 0}},
    {"LeftFoot", {0, -0.8f, 0.04f}}, {"RightFoot", {0, -0.8f, 0.04f}}};

using engine::Solid;
using enum Solid::Kind;
const Color black{0.08f, 0.08f, 0.1f}, white{1, 1, 1};

const std::map<std::string_view, std::vector<Solid>> solids{
    {"Sphere",
     {{Ball, {-0.24f, 0, 0}, {0.5f, 0.46f, 0.46f}},
      {Ball, {-0.28f, 0.1f, 0.2f}, {0.09f, 0.07f, 0.08f}, black},
      {Ball, {-0.28f, -0.1f, 0.2f}, {0.09f, 0.07f, 0.08f}, black}}},
    {"Disc", {{Ball, {-0.4f, 0, -0.04f}, {0.26f, 0.5f, 0.5f}}, {Box, {-0.36f, 0, 0.28f}, {0.04f, 0.34f, 0.22f}}}},
    {"Cone",
     {{Ball, {-0.36f, 0, -0.05f}, {0.36f, 0.52f, 0.5f}},
      {Ball, {-0.56f, 0.15f, 0}, {0.22f, 0.12f, 0.12f}},
      {Ball, {-0.56f, -0.15f, 0}, {0.22f, 0.12f, 0.12f}}}},
    {"Capsule", {{Tube, {0, 0.3f, 0}, {0.5f, 0.62f, 0.32f}}, {Tube, {0, -0.06f, 0}, {0.46f, 0.2f, 0.32f}, white}}},
    {"Boxes", {{Box, {0, 0.02f, 0.05f}, {0.18f, 0.12f, 0.34f}}}},
    {"Limb", {{Tube, {0, -0.26f, 0}, {0.13f, 0.54f, 0.13f}}}},
    {"Leg", {{Tube, {0, -0.4f, 0}, {0.16f, 0.8f, 0.16f}}}},
    {"Racket",
     {{Tube, {0, 0.2f, 0}, {0.05f, 0.4f, 0.05f}, black},
      {Ball, {0, 0.62f, 0}, {0.4f, 0.5f, 0.05f}},
      {Ball, {0, 0.62f, 0}, {0.32f, 0.42f, 0.07f}, Color{1, 1, 1, 0.85f}}}},
    {"Crown", {{Tube, {-0.6f, 0, 0}, {0.16f, 0.3f, 0.3f}}}},
};

std::shared_ptr<engine::Mesh> MakeMesh(const char* name) {
    auto found = solids.find(name);
    return std::make_shared<engine::Mesh>(
        engine::Mesh{name, found != solids.end() ? found->second : std::vector<Solid>()});
}

struct Shape {
    const char* id;
    GearLocation location;
    const char* mesh;
    std::vector<std::string> bones;
    /// Of each material, by the ending of its name.
    std::vector<std::pair<const char*, Color>> colors;
    bool usesSkinColor = false;
};

const Color tan{0.87f, 0.67f, 0.5f}, brown{0.45f, 0.3f, 0.2f}, yellow{1, 0.8f, 0.2f}, night{0.15f, 0.15f, 0.4f};

const std::vector<std::string> feet{"Root/Hips/LeftLeg/LeftFoot", "Root/Hips/RightLeg/RightFoot"};

const Shape shapes[] = {
    {"base_head", GearLocation::Head, "Sphere", {head}, {{"0001", tan}, {"0002", brown}}, true},
    {"base_hair", GearLocation::HeadAccessories, "Disc", {head}, {{"0001", brown}, {"0002", night}}},
    {"base_hands_feet", GearLocation::Feet, "Boxes", feet, {{"0001", tan}, {"0002", brown}}, true},
    {"base_body", GearLocation::Body, "Capsule", {spine}, {{"0001", {1, 1, 1}}, {"0002", {0.7f, 0.7f, 0.7f}}}},
    {"sun_visor", GearLocation::HeadAccessories, "Disc", {head}, {{"sun_visor", yellow}}},
    {"sun_shirt", GearLocation::Body, "Capsule", {spine}, {{"sun_shirt", yellow}}},
    {"sun_shoes", GearLocation::Feet, "Boxes", feet, {{"sun_shoes", yellow}}},
    {"owl_hood", GearLocation::HeadAccessories, "Cone", {head}, {{"owl_hood", night}}},
    {"owl_coat", GearLocation::Body, "Capsule", {spine}, {{"owl_coat", night}}},
    {"owl_boots", GearLocation::Feet, "Boxes", feet, {{"owl_boots", night}}},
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
    std::vector<std::shared_ptr<Material>> materials;
    for (const auto& [id, color] : shape.colors)
        materials.push_back(MakeMaterial(fmt::format("{} {}", shape.id, id), color, shape.usesSkinColor));
    auto addPiece = [&](const char* name, const char* mesh, const std::vector<std::string>& on) {
        auto piece = SceneObject::Make(name, object);
        piece->Add<SkinnedMeshRenderer>([&](SkinnedMeshRenderer& renderer) {
            renderer.mesh = MakeMesh(mesh);
            renderer.materials = {materials.front()};
        });
        piece->Add<CharacterPiece>([&](CharacterPiece& added) {
            added.usesSkinColor = shape.usesSkinColor;
            added.Setup(on.front(), on, {}, {}, materials);
        });
    };
    addPiece(shape.id, shape.mesh, shape.bones);
    if (shape.location == GearLocation::Head) {
        addPiece("arms", "Limb", {"Root/Hips/Spine/LeftArm", "Root/Hips/Spine/RightArm"});
        addPiece("legs", "Leg", {"Root/Hips/LeftLeg", "Root/Hips/RightLeg"});
    }
    item->Reset();
    return object;
}

Ref<SceneObject> MakeProp(const char* name, const char* mesh) {
    auto object = SceneObject::Make(name);
    object->Add<MeshRenderer>([&](MeshRenderer& renderer) {
        renderer.mesh = MakeMesh(mesh);
        renderer.materials = {std::make_shared<Material>(name)};
    });
    return object;
}

/// The bone at a path, with all that it hangs on.
Ref<SceneObject> MakeBone(Ref<SceneObject> parent, std::string_view path) {
    for (const std::string& name : Split(path, "/")) {
        Ref<SceneObject> bone = parent->Find(name);
        if (!bone) {
            bone = SceneObject::Make(name, parent);
            if (auto place = places.find(name); place != places.end()) bone->transform.SetLocalPosition(place->second);
            if (name == "Head") bone->transform.SetLocalEuler({0, 0, -90});
            if (name == "Prop") bone->transform.SetLocalEuler({70, 0, 0});
        }
        parent = bone;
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
    body->Add<PlainPose>();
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
