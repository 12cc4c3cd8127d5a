#pragma once

#include <functional>
#include <string>

#include "engine/scene/SceneObject.h"

namespace match {

/// Lets a copy of its ability button grow in the middle of the screen and fly to the button's place.
class PowerAbilityUnlockAnimation : public engine::Component {
public:
    /// The flying copy.
    engine::Ref<engine::SceneObject> powerAbility;
    std::string GearSubType;

    void PlayUnlockAnimation(engine::Ref<engine::SceneObject> objectToInstantiate, std::function<void()> callback) {
        CreateObject(objectToInstantiate);
        PlayAnimation(std::move(callback));
    }
    /// Of the button itself.
    void SetAlpha(float alpha);

private:
    void CreateObject(engine::Ref<engine::SceneObject> objectToInstantiate);
    void PlayAnimation(std::function<void()> callback);
};

}
