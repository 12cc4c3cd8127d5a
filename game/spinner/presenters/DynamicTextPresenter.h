#pragma once

#include <string>

#include "game/spinner/models/ComponentExtensions.h"
#include "game/spinner/models/SpinnerModels.h"

namespace spinner {

/// Keeps a text in step with one value of the models. The text that it finds is its pattern, with "{VALUE}" in it.
template <class T>
class DynamicTextPresenter : public Component {
public:
    /// Of the text at or below it; empty for any.
    std::string m_Tag;
    bool m_IncludeInactive = false;

    void OnCreated() override {
        _label = ComponentExtensions::GetTextMeshViewInChildren(*this, m_Tag, m_IncludeInactive);
        Reactive<T>& value = GetReactiveValue(ModelLocator::Above(*this));
        pattern_ = _label->GetText();
        value.Subscribe(this, &DynamicTextPresenter::Show);
    }

protected:
    virtual Reactive<T>& GetReactiveValue(ModelLocator& locator) = 0;
    virtual std::string Format(T value) const { return ToText(value); }

    void Show(T value) {
        if (Owner().ActiveSelf()) _label->SetText(Replace(pattern_, "{VALUE}", Format(value)));
    }

private:
    Ref<TaggedTextView> _label;
    std::string pattern_;
};

/// Lets a presenter drive a label that has its pattern.
///
///     Present<FreeSpinCounterPresenter>(Write(column, "Free spins: {VALUE}"));
template <class Presenter>
Ref<Presenter> Present(const Ref<Label>& label) {
    label->Owner().Add<TaggedTextView>();
    return label->Owner().Add<Presenter>([](Presenter& presenter) { presenter.m_IncludeInactive = true; });
}

}
