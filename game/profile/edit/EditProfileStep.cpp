/*
 * Runs a profile popup from showing to closing. A subclass calls Save with its change; the answer
 * reaches DoneUpdating, which on success goes on to OnSaved, and that closes the popup unless it
 * is overridden.
 */
#include "game/profile/edit/EditProfileStep.h"

#include "game/profile/edit/EditProfileUseCase.h"
#include "game/ui/popup/InOutAnimation.h"
#include "game/ui/widgets/LoadingButton.h"

namespace profile {

void EditProfileStep::Appear() {
    inOutAnim->PlayInAnim();
    ListenToBackKey(true);
}

void EditProfileStep::Show() {
    Appear();
    if (loadingButton) loadingButton->ShowLoading(isSaving_);
    editProfileBi.SendPopupShownEvent(triggerSource);
}

void EditProfileStep::OnReturn(PanelType) {
    PrepPanel();
    Appear();
}

void EditProfileStep::Hide() {
    inOutAnim->PlayOutAnim();
    ListenToBackKey(false);
}

void EditProfileStep::OnBack() {
    // Cleared so that Close doesn't report a step as done when the player has backed out.
    onComplete = nullptr;
    editProfileBi.SendPopupClickEvent(triggerSource, false);
    Close();
}

void EditProfileStep::Save(const std::function<void(authentication::User&)>& change) {
    // Further taps are ignored until DoneUpdating resets the flag, which it does after a failure
    // too.
    if (std::exchange(isSaving_, true)) return;
    loadingButton->ShowLoading(true);
    authentication::AppUser draft = EditProfileUseCase::Draft();
    change(*draft.user);
    EditProfileUseCase::UpdateUser(draft, WhileAlive(this, &EditProfileStep::DoneUpdating));
}

void EditProfileStep::DoneUpdating(bool status) {
    isSaving_ = false;
    loadingButton->ShowLoading(false);
    if (!status) return;
    editProfileBi.SendPopupClickEvent(triggerSource, true);
    OnSaved();
}

// It ends before it calls back, which may ask for a new one of its kind.
void EditProfileStep::Close() {
    // Moved to a local, as the member goes when the owner is destroyed.
    auto callback = std::exchange(onComplete, nullptr);
    Leave();
    OnLeft();
    Destroy(&Owner());
    if (callback) callback();
}

}
