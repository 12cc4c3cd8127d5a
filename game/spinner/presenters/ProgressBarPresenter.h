#pragma once

#include "engine/ui/Slider.h"
#include "game/spinner/models/SpinnerModels.h"
#include "game/spinner/presenters/NotchView.h"

namespace spinner {

/// The bar of the campaign, with a notch for each spin.
class ProgressBarPresenter : public Component {
public:
    /// An empty bar still shows a sliver.
    static constexpr float SLIDER_MIN_VALUE = 0.2f;

    float m_SlideDuration = 0.5f;
    Ref<SceneObject> m_LayoutGroup;
    Ref<NotchView> m_NotchTemplate, m_EndNotch;
    Event<> OnSliderTransitionComplete;

    /// As wide as its column; in a row say `Grow`.
    static Ref<ProgressBarPresenter> Make(SceneObject& parent);
    /// Counts one more spin at once, and slides there.
    void Increment();

    void OnCreated() override;

private:
    void Setup(int totalProgression);
    void SetSlider(float value) { _slider->Set(value); }

    std::shared_ptr<UserSpinnerModel> _userSpinnerModel;
    Ref<Slider> _slider;
    Reactive<float> _sliderMoveTo;
};

}
