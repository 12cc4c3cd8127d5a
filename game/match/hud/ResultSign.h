#pragma once

#include "engine/ui/Label.h"
#include "game/Namespaces.h"
#include "game/match/scene/SceneParts.h"

namespace match {

class GameInstance;

/// Says how a match has ended, until the match is gone. Battles have a screen of their own for it.
class ResultSign : public Component, public IResultSign {
public:
    static Ref<ResultSign> Make(SceneObject& hud);

    void Show(bool wonMatch) override;
    void OnLateFrame() override;

private:
    Ref<Label> verdict_, score_;
    /// The one that it tells of.
    Ref<GameInstance> match_;
};

}
