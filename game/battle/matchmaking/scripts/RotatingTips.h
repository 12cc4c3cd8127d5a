#pragma once

#include "engine/tween/TweenHandle.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace battle::scripts {

/// Shows one tip after the other in a label, and goes on next time where it stopped.
class RotatingTips : public Component {
public:
    static constexpr const char* TIPS_INDEX_KEY = "TIPS_INDEX_KEY";

    Ref<Label> tipsText;
    float tipsRotationTime = 3;

    void Begin();
    void OnFrame() override;

private:
    void Advance();
    void SwitchText(const std::string& newText);

    std::vector<std::string> tips_;
    int currentIndex_ = 0;
    float currentTime_ = 0;
    TweenHandle switching_;
};

}
