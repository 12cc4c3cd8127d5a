#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/build/Page.h"
#include "game/ui/theme/TwoColorGradient.h"

namespace battle {

class ResultViewModelBase;

/// The headline of a result and what lies behind it. A win gets gold, rays and confetti.
class ResultStage : public Component {
public:
    Ref<Label> headline, eventName;
    Ref<TwoColorGradient> sky;
    Ref<SceneObject> celebration;

    /// The headline becomes the first thing in the page's body.
    static Ref<ResultStage> Make(Page& page);
    void Show(const ResultViewModelBase& result);
};

}
