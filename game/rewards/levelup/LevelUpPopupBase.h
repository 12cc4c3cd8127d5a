#pragma once

#include "game/ui/popup/PopupBase.h"

namespace profile {

/// A spare popup for news of a level, which slides in from a side. Unlike its base it makes no sound, doesn't count as
/// an open popup, and names the way out by the words of the way in.
class LevelUpPopupBase : public PopupBase {
public:
    ShowTweenTypes HideTweenType{};

    void Show(float delay) override;
    void Hide(float delay) override;
    void HandleLevelUpdateResponse(const std::string& /*response*/) { Hide(0); }
};

}
