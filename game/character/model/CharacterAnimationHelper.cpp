/*
 * Ties the clip events of its animator to the model on the parent object. The parent is looked up
 * once, at creation; without a model there the events have no effect.
 */
#include "game/character/model/CharacterAnimationHelper.h"

namespace character {

void CharacterAnimationHelper::OnCreated() {
    if (Ref<SceneObject> parent = Owner().Parent()) characterModel = parent->Get<CharacterModel>();
    auto animator = Get<Animator>();
    if (!animator) return;
    animator->On("SetFace", this, &CharacterAnimationHelper::SetFace);
    animator->On("NFTAnimComplete", this, &CharacterAnimationHelper::NFTAnimComplete);
}

void CharacterAnimationHelper::SetFace(const std::string& faceType) {
    if (characterModel) characterModel->SetFace(faceType);
}

void CharacterAnimationHelper::NFTAnimComplete() {
    if (characterModel) characterModel->NFTAnimComplete();
}

}
