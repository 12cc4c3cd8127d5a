/*
 * Places the champs of both sides in the matchmaking scene and takes them away again. LoadModels
 * starts loading a model and notes it at once, SpawnCharacter waits for it, dresses it and puts it
 * in position, and PostInitialize starts its pose when the dressing is done. The list of spawns
 * covers models that are still loading, so clearing works at any moment.
 */
#include "game/battle/matchmaking/scripts/MatchMakingCharacters.h"

#include "engine/animation/Animator.h"
#include "engine/content/Content.h"
#include "engine/input/Screen.h"
#include "engine/scene/Clone.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/portrait/CharacterRenderer.h"
#include "game/core/presentation/Layer.h"
#include "game/ui/OptionalParts.h"

namespace battle::scripts {

using namespace character;

void MatchMakingCharacters::LoadModels(const Item& champ, int index) {
    std::string address = champ ? CharacterModel::TemplateOf(*champ).address : "";
    if (address.empty()) return CustomLogger::LogWarning("MatchMaking", "A champ has no model");
    Vec2 screen = Screen::Current->Size();
    // Goes from 0 at a width of 0.45 of the height to 1 at 0.562, and places the champ between its
    // two positions. A screen of 1080 by 2160 has 0.5, which gives about 0.45.
    float wideness = Clamp01((screen.x / screen.y - 0.45f) / 0.112f);
    bool isOpponent = index != OwnSide;
    CharacterRenderer::RenderCharacter(champ, isOpponent);
    Vec3 position = isOpponent ? glm::mix(rightPlayerPosMin, rightPlayerPosMax, wideness)
                               : glm::mix(leftPlayerPosMin, leftPlayerPosMax, wideness);
    auto instance = Content::Instantiate(address, scroller);
    // Noted before it has loaded, so that Clear and DestroyOpponent can release it early.
    characters_.push_back({instance, isOpponent});
    StartRoutine(SpawnCharacter(instance, position, isOpponent ? rightPlayerRotation : leftPlayerRotation, champ));
}

Routine MatchMakingCharacters::SpawnCharacter(std::shared_ptr<ContentInstance> instance, Vec3 position, Vec3 rotation,
                                              Item champ) {
    co_await instance;
    Ref<SceneObject> object = instance->Object();
    // There is no object if loading failed or the instance was released meanwhile.
    if (!object) co_return;
    Ref<CharacterModel> model = object->Get<CharacterModel>();
    // Dressing sets the animator up anew, so the pose has to follow it.
    model->SetupCharacter(champ, false, false, true, WhileAlive(model, [self = Ref(this), model] {
                              if (self && self->ActiveAndEnabled()) self->StartRoutine(self->PostInitialize(model));
                          }));
    Ref<SceneObject> shadow = Clone(shadowTemplate, object);
    shadow->SetActive(true);
    shadow->transform.SetLocalPosition({0, 0, 0});
    shadow->transform.SetLocalScale(0.1f);
    object->transform.SetLocalPosition(position);
    object->transform.SetLocalEuler(rotation);
    object->transform.SetLocalScale(1);
    object->SetLayerBelow(Layer::UICharacter);
}

Routine MatchMakingCharacters::PostInitialize(Ref<CharacterModel> model) {
    model->Owner().SetLayerBelow(Layer::UICharacter);
    model->animator->applyRootMotion = false;
    co_await EndOfFrame();
    co_await EndOfFrame();
    // The model can be removed during the two frames of waiting.
    if (!model) co_return;
    SetBool(model->animator, "Idling", false);
    SetBool(model->animator, "Post_NFT_Idle", false);
    SetBool(model->animator, "Matchmaking_Exit_Idle", true);
    // A champ without an animation of its own gets the plain idle.
    Trigger(model->animator, model->animationId.empty() ? "Idle_Only" : model->animationId);
}

void MatchMakingCharacters::SetSearchEffect(bool enable) { SetVisible(m_searchEffect, enable); }

// The list is emptied first, so a second call finds nothing to remove.
void MatchMakingCharacters::Clear() { std::ranges::for_each(std::exchange(characters_, {}), &Remove); }

void MatchMakingCharacters::DestroyOpponent() {
    for (const Spawn& spawn : characters_)
        if (spawn.isOpponent) Remove(spawn);
    // Erased only after the loop, which still needs the entries to release them.
    std::erase_if(characters_, [](const Spawn& spawn) { return spawn.isOpponent; });
}

void MatchMakingCharacters::Remove(const Spawn& spawn) {
    // A model that is still loading has no object to clean up, but its instance has to be released
    // all the same.
    if (Ref<SceneObject> object = spawn.instance->Object()) object->Get<CharacterModel>()->CleanUp();
    spawn.instance->Release();
}

}
