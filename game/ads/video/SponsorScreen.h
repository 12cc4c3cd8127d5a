#pragma once

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/Namespaces.h"

namespace ads {

/// What the stand-in for the video network shows in place of a video, above everything else.
class SponsorScreen : public Component {
public:
    Ref<Label> countdown;
    Ref<Slider> progress;
    Ref<CanvasGroup> group;

    static Ref<SponsorScreen> Make();

    void ShowTimeLeft(double seconds, double ofSeconds);
    Routine FadeOut();
};

}
