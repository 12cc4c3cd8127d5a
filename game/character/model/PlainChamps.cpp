#include "game/character/model/PlainChamps.h"

#include "engine/device/Device.h"
#include "engine/storage/PackagedFiles.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/model/CharacterAnimationHelper.h"
#include "game/character/model/CharacterAnimationOptions.h"
#include "game/character/model/CharacterModelOptions.h"
#include "game/character/model/NFTAttributeMapping.h"
#include "game/character/model/NFTProps.h"
#include "game/character/model/PlainGearEffects.h"
#include "game/character/model/PlainPose.h"
#include "game/character/model/PlainWardrobe.h"

namespace character {

namespace {

/// The pieces by which a champ is known; one that isn't listed looks like the first.
struct OwnLook {
    std::string_view champ;
    const char *head, *hair;
};
constexpr OwnLook ownLooks[] = {{"dadiz", "base_head", "base_hair"}, {"korva", "braided_head", "bun_hair"}};

const OwnLook& LookOf(std::string_view champ) {
    // Names are compared exactly, case included: "korva" gets the braided head and bun hair, while
    // an unlisted name gets the pieces of "dadiz".
    auto found = std::ranges::find(ownLooks, champ, &OwnLook::champ);
    return found != std::end(ownLooks) ? *found : ownLooks[0];
}

/// Stands for the champ's own piece; the body loads the real one.
Ref<GearSlotItem> MakeOwnPiece(const char* id, Ref<SceneObject> parent) {
    // Only the object's name carries the id; the fields of the item keep their defaults, so it has
    // no variants and no pieces.
    auto object = SceneObject::Make(id, parent);
    object->SetActive(false);
    return object->Add<GearSlotItem>();
}

Ref<CharacterBase> AddBase(SceneObject& body) {
    return body.Add<CharacterBase>([&](CharacterBase& base) {
        base.meshes = SceneObject::Make("Meshes", &body);
        base.footstepsSpawner = body.Add<Footsteps>([&](Footsteps& steps) {
            steps.leftSpawn = PlainSkeleton::Find(body, PlainSkeleton::LeftFoot);
            steps.rightSpawn = PlainSkeleton::Find(body, PlainSkeleton::RightFoot);
            steps.gearVFXAssets = PlainGearEffects::All();
        });
        base.bodyVFX = body.Add<VFX_CharacterPart>([&](VFX_CharacterPart& part) {
            part.characterBones = {PlainSkeleton::Find(body, PlainSkeleton::Spine)};
            part.gearVFXAssets = PlainGearEffects::All();
        });
    });
}

Ref<SceneObject> MakeChamp(const std::string& name) {
    auto champ = SceneObject::Make(name);
    SceneObject& body = *SceneObject::Make("Body", champ);
    PlainSkeleton::Make(body);

    auto model = champ->Add<CharacterModel>();
    model->characterType = name;
    model->animator = body.Add<Animator>();
    model->Head = PlainSkeleton::Find(body, PlainSkeleton::Gaze);
    model->hatPropAttach = PlainSkeleton::Find(body, PlainSkeleton::Hat);
    model->headPropAttach = PlainSkeleton::Find(body, PlainSkeleton::Accessory);
    model->leftHandPropAttach = PlainSkeleton::Find(body, PlainSkeleton::LeftProp);
    model->rightHandPropAttach = PlainSkeleton::Find(body, PlainSkeleton::RightProp);
    model->gearHead = MakeOwnPiece(LookOf(name).head, champ);
    model->gearHeadAcc = MakeOwnPiece(LookOf(name).hair, champ);
    model->gearFeet = MakeOwnPiece("base_hands_feet", champ);
    model->gearBody = MakeOwnPiece("base_body", champ);
    body.Add<CharacterAnimationHelper>();
    body.Add<PlainPose>();
    // Comes after the body has its Animator: Footsteps looks for one on the same object in
    // OnCreated, and without it no step event would reach it.
    model->characterBase = AddBase(body);
    return champ;
}

// Post_NFT_Idle works as a switch between two loops: set, it leads from Idle to Sleep, and
// cleared, from Sleep back to Idle. Transitions name states, which can differ from clip names: the
// clip "Recruiting Sequence RUN" is the target "NFT_Recruit_Run". Victory, upgrade and spin lead
// back to Idle by themselves, while the recruiting clip names no successor.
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

// Run has a length of 0.6 with steps at 0 and 0.3, so the feet alternate evenly across the loop.
// The event's name must stay the one that Footsteps subscribes to, or the footprints stop.
// Strokes, dives and the serve lead back to Stand, the only state from which Moving starts Run;
// Lose names no successor.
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
                                     {.name = "Win", .length = 4, .next = "Stand"},
                                     {.name = "Lose", .length = 2}},
                           .transitions = {{.parameter = "Moving", .to = "Run", .from = "Stand"},
                                           {.parameter = "Moving", .to = "Stand", .when = false, .from = "Run"}}});
}

std::shared_ptr<const AnimatorController> MakePosesController() {
    AnimatorController poses{.name = "Poses"};
    // The bound is included, so a BeatenPose of 5 would give six clips, NFT_ProfilePose0 to
    // NFT_ProfilePose5.
    for (int i = 0; i <= CharacterModel::BeatenPose; ++i)
        poses.clips.push_back({.name = fmt::format("NFT_ProfilePose{}", i)});
    return std::make_shared<AnimatorController>(poses);
}

template <class T>
std::shared_ptr<T> ReadTable(const char* name) {
    // A table whose text can't be read is parsed as an empty JSON object, so the caller still gets
    // a table to search and not a null pointer.
    return std::make_shared<T>(FromJson<T>(Packaged().ReadText(fmt::format("Champs/{}.json", name)).value_or("{}")));
}

}

void PlainChamps::Load() {
    PlainWardrobe::Register();
    auto models = ReadTable<CharacterModelOptions>("CharacterModelOptions");
    // The name is copied into the function, which therefore doesn't depend on the table when it
    // runs later. The address only says where the template is found; the name decides the champ's
    // look.
    for (const CharacterModelOption& option : models->ModelOptions)
        Templates::Register(option.ModelAsset.address, [name = option.Name] { return MakeChamp(name); });
    CharacterDataHandler::CharacterModelOptions = models;
    CharacterDataHandler::NFTAttributeMaps = ReadTable<NFTAttributeMapping>("NFTAttributeMapping");
    CharacterDataHandler::NFTProps = ReadTable<NFTProps>("NFTProps");
    // One avatar object is passed in all three places, as every champ here gets its bones from the
    // same PlainSkeleton.
    auto avatar = std::make_shared<Avatar>("Plain");
    CharacterDataHandler::CharacterAnimationOptions = std::make_shared<CharacterAnimationOptions>(
        MakeMenuController(), MakeGameplayController(), MakePosesController(), avatar, avatar, avatar);
}

}
