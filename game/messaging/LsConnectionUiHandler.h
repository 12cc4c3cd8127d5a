#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/messaging/LSConnStatus.h"

namespace messaging {

/// Names the channel's state for testers. Players don't see it: it removes itself.
class LsConnectionUiHandler : public Component {
public:
    Ref<Label> statusText;

    void OnLsConnectionStateChanged(LSConnStatus status);

    void OnCreated() override;
    void OnStart() override;

private:
    Ref<CanvasGroup> canvasGroup_;
};

}
