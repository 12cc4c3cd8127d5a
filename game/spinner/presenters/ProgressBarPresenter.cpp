/*
 * Builds and drives a slider with numbered notches from the progress in UserSpinnerModel. A new
 * total rebuilds the whole scale, while Increment raises the count and slides to it. Both move the
 * slider through _sliderMoveTo, whose subscriber passes each value on to the slider. The end of a
 * slide raises OnSliderTransitionComplete, for which SpinnerPanel waits before it brings the final
 * reward.
 */
#include "game/spinner/presenters/ProgressBarPresenter.h"

#include "engine/tween/Tween.h"
#include "engine/ui/Widgets.h"
#include "game/ui/build/Build.h"

namespace spinner {

namespace {

/// Beyond so many the numbers couldn't be read.
constexpr int MostNotches = 31;

/// The number stands below the left edge of the notch's room.
Ref<NotchView> MakeNotch(SceneObject& parent) {
    SceneObject& notch = MakeWidget<Rect>("Notch", parent)->Owner();
    auto number = Write(notch, "", Small, Tone::Dim());
    number->alignment = Align::Center;
    number->wrapping = false;
    Pin(number->Owner(), {0, 0.5f}, {30, 30}, {-15, 0});
    return notch.Add<NotchView>([&](NotchView& view) { view.m_Text = number->Owner().Add<TaggedTextView>(); });
}

}

Ref<ProgressBarPresenter> ProgressBarPresenter::Make(SceneObject& parent) {
    SceneObject& box = Column(parent, {.gap = 6, .inset = 12});
    ProgressBar(box, Tone::Gold());
    SceneObject& scale = FixSize(MakeWidget<Rect>("Scale", box)->Owner(), {-1, 30});
    return box.Add<ProgressBarPresenter>([&](ProgressBarPresenter& bar) {
        bar.m_LayoutGroup = &Stretch(Row(scale, {.gap = 0}));
        bar.m_NotchTemplate = Share(MakeNotch(scale));
        // The template stays inactive in the scene; Setup has to activate each clone.
        bar.m_NotchTemplate->Owner().SetActive(false);
        bar.m_EndNotch = MakeNotch(scale);
        Pin(bar.m_EndNotch->Owner(), {1, 0.5f}, {0, 30});
    });
}

void ProgressBarPresenter::OnCreated() {
    // Slider and model are fetched before the subscriptions, because the handlers use both.
    _slider = Owner().GetInChildren<Slider>(true);
    _userSpinnerModel = ModelLocator::Above(*this).GetOrCreate<UserSpinnerModel>();
    _sliderMoveTo.Subscribe(this, &ProgressBarPresenter::SetSlider);
    _userSpinnerModel->TotalProgression.Subscribe(this, &ProgressBarPresenter::Setup);
}

void ProgressBarPresenter::Setup(int totalProgression) {
    _slider->wholeNumbers = false;
    _slider->minValue = 0;
    _slider->maxValue = static_cast<float>(std::max(totalProgression, 0));
    // The count is read only here. A change of CurrentProgression alone doesn't move the bar.
    int current = _userSpinnerModel->CurrentProgression.Value();
    // The slider moves its fill only when its value changes, not with its limits.
    SetSlider(0);
    _sliderMoveTo.Set(current == 0 ? SLIDER_MIN_VALUE : static_cast<float>(current));

    DestroyChildren(m_LayoutGroup);
    // A total of 7 gives notches 0 to 6, and the end notch shows 7. A total of 40 is beyond the
    // limit, so only 0 and 40 remain.
    for (int number = 0; number < (totalProgression <= MostNotches ? totalProgression : 1); ++number) {
        Ref<SceneObject> notch = Clone(Ref<SceneObject>(&m_NotchTemplate->Owner()), m_LayoutGroup);
        notch->SetActive(true);
        notch->Get<NotchView>()->SetCounter(number);
    }
    m_EndNotch->SetCounter(totalProgression);
}

void ProgressBarPresenter::Increment() {
    Reactive<int>& progression = _userSpinnerModel->CurrentProgression;
    // The model has the new count before the slide begins, so whoever asks meanwhile sees the spin
    // as counted. The slide starts where the bar stands: the first one goes from 0.2 to 1.
    progression.Set(progression.Value() + 1);
    Tween::Value(_sliderMoveTo.Value(), static_cast<float>(progression.Value()), m_SlideDuration,
                 [this](float value) { _sliderMoveTo.Set(value); })
        .Target(this)
        .OnComplete(WhileAlive(this, [this] { OnSliderTransitionComplete(); }));
}

}
