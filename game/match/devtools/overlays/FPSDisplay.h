#pragma once

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace match {

/// Counts the frames of a second, on a text.
class FPSDisplay : public Component {
public:
    /// Seconds between two readings.
    float refresh = 0.5f;
    int avgFramerate = 0;

    void OnStart() override { text_ = Get<Label>(); }
    void OnFrame() override;

private:
    float timer_ = 0;
    /// Of a frame, over the last ones.
    float seconds_ = 0;
    Ref<Label> text_;
};

}
