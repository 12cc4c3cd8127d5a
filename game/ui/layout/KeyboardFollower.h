#pragma once

#include "engine/ui/Widget.h"
#include "game/Namespaces.h"

namespace ui {

/// Raises a widget that stands in no row or column when the phone's keyboard opens.
class KeyboardFollower : public Widget {
public:
    /// By this part of the keyboard's height.
    float factor = 1;
    /// And by this much more, from the keyboard's first move on.
    float offset = 0;

    void OnStart() override { startHeight_ = GetRect().anchoredPosition.y; }
    void OnFrame() override;

private:
    float startHeight_ = 0;
    float keyboardRatio_ = 0;
};

}
