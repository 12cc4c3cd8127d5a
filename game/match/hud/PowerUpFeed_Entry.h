#pragma once

#include <string>

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"

namespace match {

/// One change of a stat in a feed. It fades out by itself.
class PowerUpFeed_Entry : public engine::Component {
public:
    // Set by the template.

    engine::Ref<engine::Label> entryText, pointsText;
    engine::Ref<engine::Rect> BG;
    /// Names from the first length to the second make the background so much wider, as parts of the entry.
    engine::Vec2 BG_textLengthFactorMinMax{12, 18}, BG_lengthScaleMinMax{0.3f, 0.375f};

    void Initialize(const std::string& name, const std::string& points, float entryDuration, float fadeOutDuration,
                    bool animateFromRight);
    void ScaleBackgroundBasedOnTextLength(bool animateFromRight);

private:
    engine::Routine FadeOut(float entryDuration, float fadeOutDuration);
};

}
