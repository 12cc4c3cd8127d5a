/*
 * Shows a champ as an image within a 2D screen. Each window owns a booth far off in the scene,
 * whose camera draws into the image's texture; the numbers of the booths in use are shared, so
 * that no two windows get the same place. Spawn empties the window and starts a routine that waits
 * for the spawner, has the champ made in an unseen dressing room, and then turns him and moves him
 * into the container. OnCreated must have run before that, as it makes the booth. A click on the
 * image is followed into the booth as a ray.
 */
#include "game/character/carousel/ChampWindow.h"

#include <set>

#include "engine/physics/Collider.h"
#include "engine/physics/ITapped.h"
#include "engine/physics/Physics.h"
#include "engine/render/RenderTexture.h"
#include "engine/ui/Widgets.h"
#include "game/character/model/CharacterModel.h"
#include "game/core/presentation/Layer.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Boxes.h"

namespace story {

using character::CharacterSpawner;
using character::SpawnedChamp;

namespace {

// Even at its far plane a booth's camera sees at most 6 * tan(4.6°), about 0.48, to either side,
// so a neighbour 5 away stays out of the picture.
constexpr float WidthOverHeight = 0.8f, BoothsApart = 5;
/// Beyond what any other camera sees.
const Vec3 firstBooth{0, -1100, 0};

// A number stays taken until its window's OnDestroyed gives it back.
Global<std::set<int>> boothsInUse;

int TakeFreeBooth() {
    // The lowest free number wins: with 0 and 2 in use it is 1. The insert tests and takes it in
    // one step.
    int number = 0;
    while (!boothsInUse->insert(number).second) ++number;
    return number;
}

Ref<Camera> MakeCamera(Ref<SceneObject> booth, int pixelsHigh) {
    return SceneObject::Make("Camera", booth)->Add<Camera>([&](Camera& camera) {
        // 400 pixels of height give a width of 320. OnLateFrame keeps the image at the same ratio,
        // so the champ isn't stretched.
        camera.target = std::make_shared<RenderTexture>(static_cast<int>(pixelsHigh * WidthOverHeight), pixelsHigh);
        // Fully transparent, so the screen behind the image shows around the champ.
        camera.background = {0, 0, 0, 0};
        camera.fieldOfView = 9.2f;
        camera.farPlane = 6;
        camera.cullingMask = 1u << Layer::UICharacter;
        camera.Place().SetLocalPosition({0, 0.6f, 3.4f});
        // The aim is a place in the world, unlike the local position above, so the booth must
        // stand in its final place before this is called.
        camera.Place().LookAt(booth->transform.Position() + Vec3(0, 0.245f, 0));
    });
}

void AddShadow(SceneObject& champ) {
    Solid disc{.kind = Solid::Kind::Tube, .size = {0.22f, 0, 0.22f}, .color = Color{0, 0, 0, 0.3f}};
    auto shadow = SceneObject::Make("Shadow", &champ);
    // On another layer the booth's camera would leave the shadow out.
    shadow->layer = Layer::UICharacter;
    shadow->Add<MeshRenderer>()->mesh = std::make_shared<Mesh>("Shadow", std::vector{disc});
}

}

// States tell clips of one name apart: Idle serves both DialogPlayer and BossUnrevealed. Talk and
// NFT_Victory lead on to another state, and the others loop.
std::shared_ptr<const AnimatorController> ChampWindow::Clips() {
    return std::make_shared<AnimatorController>(AnimatorController{
        .name = "Story",
        .clips = {{.name = "Idle", .length = 2, .loop = true, .state = "DialogPlayer"},
                  {.name = "Stand", .length = 2.4f, .loop = true, .state = "DialogOpponent"},
                  {.name = "Talk", .length = 2.2f, .next = "DialogPlayer"},
                  {.name = "Idle", .length = 3, .loop = true, .state = "BossUnrevealed"},
                  {.name = "NFT_Victory", .length = 2, .next = "Revealed", .state = "RevealCharacter"},
                  {.name = "Stand", .length = 2, .loop = true, .state = "Revealed"},
                  {.name = "Sleep", .length = 3, .loop = true, .state = "Defeated"}}});
}

Ref<CharacterSpawner> ChampWindow::AddSpawner(SceneObject& panel) {
    return panel.Add<CharacterSpawner>([](CharacterSpawner& spawner) {
        spawner.isRendererSpawner = true;
        spawner.useRealData = false;
    });
}

Ref<ChampWindow> ChampWindow::Make(SceneObject& parent, float x, const Style& style) {
    auto image = MakeWidget<RawImage>("Champ", parent);
    image->catchesTouches = false;
    Rect& rect = *Pin(image->Owner(), {x, 0}, {0, 0}).Get<Rect>();
    // The upper anchor is at the parent's top, so the height follows the parent; OnLateFrame
    // derives the width from it.
    rect.anchorMax.y = 1;
    rect.pivot.x = 0.5f;
    return image->Owner().Add<ChampWindow>([&](ChampWindow& window) {
        window.image = image;
        window.style_ = style;
    });
}

void ChampWindow::OnCreated() {
    boothNumber_ = TakeFreeBooth();
    booth_ = SceneObject::Make("ChampBooth");
    booth_->transform.SetLocalPosition(firstBooth + Vec3(BoothsApart * static_cast<float>(boothNumber_), 0, 0));
    camera_ = MakeCamera(booth_, style_.pixelsHigh);
    image->texture = camera_->target;
    auto floor = SceneObject::Make("Floor", booth_);
    floor->transform.SetLocalEuler({0, 90 * style_.depthAxis, 0});
    container = SceneObject::Make("Container", floor);
}

void ChampWindow::OnEnabled() { SetVisible(booth_, true); }

/// A champ who is being dressed would stay half done.
void ChampWindow::OnDisabled() {
    Destroy(dressingRoom_);
    SetVisible(booth_, false);
}

void ChampWindow::OnLateFrame() {
    Rect& rect = image->GetRect();
    // Done each frame because the height can change with the parent: 500 gives a width of 400.
    rect.sizeDelta.x = rect.Height() * WidthOverHeight;
}

void ChampWindow::OnDestroyed() {
    boothsInUse->erase(boothNumber_);
    // The booth isn't a child of the window, so it wouldn't go with it.
    Destroy(booth_);
}

void ChampWindow::Spawn(Ref<CharacterSpawner> spawner, character::Item champ, CharacterSpawner::OnSpawned onSpawned) {
    // An earlier spawn that is still under way stops here, and its callback doesn't run.
    Clear();
    // No champ leaves the window empty and is answered at once, before Spawn returns.
    if (!champ) return onSpawned(nullptr);
    StartRoutine(spawning_, SpawnChamp(spawner, std::move(champ), std::move(onSpawned)));
}

Routine ChampWindow::SpawnChamp(Ref<CharacterSpawner> spawner, character::Item champ,
                                CharacterSpawner::OnSpawned onSpawned) {
    co_await Until([spawner] { return spawner->IsInitialized; });
    dressingRoom_ = SceneObject::Make("DressingRoom", booth_);
    // A scale of 0 keeps the champ unseen until Take moves him out.
    dressingRoom_->transform.SetLocalScale(0);
    // Shared with the callback, so the spawner can still write to it if Clear has stopped this
    // routine meanwhile.
    auto answer = std::make_shared<std::optional<SpawnedChamp>>();
    spawner->SpawnCharacter(champ, dressingRoom_, [answer](const SpawnedChamp& made) { *answer = made; }, false, true);
    // An empty optional means no answer yet, a null champ in it means that none was made. Waiting
    // for a champ would never end in the second case.
    co_await Until([answer] { return answer->has_value(); });
    SpawnedChamp spawned = **answer;
    if (spawned) {
        spawned->View->CharacterSelectIdleStop();
        // The floor above the container is turned by 90 * depthAxis, which is taken off here: a
        // turn of 20 with an axis of 1 gives -70, and the floor brings it back to 20.
        spawned->View->SetRotation({0, style_.turn - 90 * style_.depthAxis, 0}, true);
        AddShadow(spawned->View->Owner());
        Take(spawned);
    }
    // Only after Take, or the champ would be destroyed along with the room.
    Destroy(dressingRoom_);
    onSpawned(spawned);
}

void ChampWindow::Take(const SpawnedChamp& champ) {
    // Champs already in the container stay, so a caller who wants just this one clears first.
    if (champ && champ->View) champ->View->Owner().SetParent(container);
}

void ChampWindow::Clear() {
    spawning_.Stop();
    Destroy(dressingRoom_);
    // There is no container before OnCreated, and so nothing to remove.
    if (!container) return;
    // The models are cleaned up while they still exist, before their objects go.
    for (const auto& model : container->GetAllInChildren<character::CharacterModel>(true)) model->CleanUp();
    DestroyChildren(container);
}

void ChampWindow::OnPointerClick(const PointerEvent& event) {
    auto corners = image->GetRect().WorldCorners();
    // Corners 0 and 2 are opposite, so this is the touch as a part of the image: 150 on one from
    // 100 to 300 is 0.25, or pixel 80 of a texture 320 wide.
    Vec2 part = (event.position - Vec2(corners[0])) / Vec2(corners[2] - corners[0]);
    // The camera's own range and layer limit the ray, so a click can't hit what lies outside them.
    auto hit = Physics::Current->CastRay(camera_->ScreenToRay(part * camera_->PixelSize()), camera_->farPlane,
                                         camera_->cullingMask);
    if (!hit) return;
    for (const auto& listener : hit->collider->Owner().GetAll<ITapped>()) listener->OnTapped();
}

}
