#pragma once

#include "game/ui/panel/Panel.h"

namespace battle {

class SinglePlayViewLoadModel;

/// Covers the start of a match that is played alone, and closes that five seconds after the server has refused it.
class SinglePlayGameTransitionScreen : public Panel {
public:
    Ref<SceneObject> waiting, refusal;

    static void Register();
    void Init(std::shared_ptr<SinglePlayViewLoadModel> model) { singlePlayViewLoad = std::move(model); }
    void Show() override;
    void Hide() override;
    void OnMatchFailed();

private:
    std::shared_ptr<SinglePlayViewLoadModel> singlePlayViewLoad;
    Running matchCloseRoutine;
};

}
