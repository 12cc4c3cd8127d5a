#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

namespace match {

/// Ends an effect of a gear ability, and keeps a part of it on the champ that it is about.
class GearVFXTracker : public engine::Component {
public:
    std::string EffectID;
    /// The longest that the effect stays, in seconds.
    float DestroyAfter = 60;
    /// Followed by the effect's child "vfxTarget". None: nobody.
    engine::Ref<engine::SceneObject> playerTargetted;

    void OnStart() override;
    void OnFrame() override;
    /// Lets the effect fade out. One without particles stays for its time.
    void Stop();

private:
    engine::Ref<engine::SceneObject> vfxTarget_;
    bool stopping_ = false;
};

}
