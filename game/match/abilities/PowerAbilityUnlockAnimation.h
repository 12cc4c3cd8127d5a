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

    void CreateObject(engine::Ref<engine::SceneObject> objectToInstantiate);
    void PlayAnimation(std::function<void()> callback);
    /// Of the button itself.
    void SetAlpha(float alpha);
};

}
