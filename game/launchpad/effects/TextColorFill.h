#pragma once

#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/Namespaces.h"

namespace launchpad {

/// For a text on a slider: shifts its face texture so that what lies over the fill has another colour.
class TextColorFill : public Component {
public:
    /// The shift at which the whole text has changed.
    float step = 0.1f;
    bool overrideTextColor = true;
    Color overriddenTextColor{1, 1, 1, 1}, overriddenUnderlayColor{1, 0.92f, 0.016f, 1};
    /// The fill's distance from the slider's left and right end.
    Vec2 sliderFillOffset{0, 0};
    float offset = 0, minRange = 0, maxRange = 0.1f;
    std::string materialFacePropertyName = "_FaceTex", materialUnderlayColorPropertyName = "_UnderlayColor";
    Ref<Label> text;
    Ref<Slider> slider;
    std::shared_ptr<Material> textureMat;

    void OnCreated() override;
    void OnEnabled() override { Apply(); }
    void OnFrame() override;

private:
    /// Where the text begins and ends, as parts of the label's width.
    std::pair<float, float> Extent() const;
    void Apply();
};

}
