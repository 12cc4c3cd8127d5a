/*
 * Puts the free button and the countdown in one place and swaps them whenever one of the model's
 * two flags changes. SetActive reads the flags afresh through IsOffered, so it doesn't matter
 * which of them changed first.
 */
#include "game/spinner/presenters/FreeSpinButtonPresenter.h"

#include "game/spinner/presenters/FreeSpinTimePresenter.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace spinner {

Ref<FreeSpinButtonPresenter> FreeSpinButtonPresenter::Make(SceneObject& row) {
    SceneObject& place = Share(Column(row));
    auto free = Tappable(place, "FREE", Tone::Good());
    auto timer = Tappable(place, "Free in {VALUE}", Tone::Quiet());
    // Has to come before the time presenter, which looks for a tagged text when it is created and
    // takes its pattern from it.
    LabelOf(timer)->Owner().Add<TaggedTextView>();
    // Sits on the place and not on the timer button, because it writes only while its own object
    // is active and that button is hidden during an offer.
    place.Add<FreeSpinTimePresenter>([](FreeSpinTimePresenter& time) { time.m_IncludeInactive = true; });
    return place.Add<FreeSpinButtonPresenter>([&](FreeSpinButtonPresenter& presenter) {
        presenter.m_FreeSpinButton = free;
        presenter.m_FreeSpinTimerButton = timer;
    });
}

void FreeSpinButtonPresenter::OnCreated() {
    _freeSpinModel = ModelLocator::Above(*this).GetOrCreate<FreeSpinModel>();
    _freeSpinModel->HasLockTimeOver.Subscribe(this, &FreeSpinButtonPresenter::OnChanged);
    _freeSpinModel->HasSpin.Subscribe(this, &FreeSpinButtonPresenter::OnChanged);
}

void FreeSpinButtonPresenter::SetActive() {
    if (isOnLaunchSpinner || !_freeSpinModel) return;
    bool isOffered = _freeSpinModel->IsOffered();
    m_FreeSpinButton->Owner().SetActive(isOffered);
    SetVisible(FreespinShineMover, isOffered);
    m_FreeSpinTimerButton->Owner().SetActive(!isOffered);
    // This button only displays the time, so it can't be tapped.
    m_FreeSpinTimerButton->interactable = false;
}

}
