/*
 * Grows a popup when it opens and shrinks it when it hides. Hide leads to Vanish, at once without
 * a popup object or else after the shrinking, and OnHidden is called from there.
 */
#include "game/leaderboard/screen/LeaderboardPopup.h"

#include "game/ui/panel/PanelManager.h"

namespace leaderboard {

namespace {

constexpr double ScaleSeconds = 0.2;

}

void LeaderboardPopup::GrowFrom(float scale) {
    Owner().SetActive(true);
    RegisterBackButtonListener();
    if (!popup) return;
    // Reopened while still shrinking, the popup would otherwise have two tweens working on one
    // scale.
    scaling_.Kill();
    popup->Place().SetLocalScale(scale);
    scaling_ = Tween::Scale(popup, 1, ScaleSeconds).Ease(Ease::OutBack);
}

void LeaderboardPopup::Close() {
    if (IsShowing) PanelManager::HidePanel(type, true, false);
}

bool LeaderboardPopup::OnDeviceBack() {
    Close();
    // The press counts as handled even if Close had nothing to do.
    return true;
}

void LeaderboardPopup::Hide() {
    UnregisterBackButtonListener();
    if (!popup) return Vanish();
    scaling_.Kill();
    scaling_ = Tween::Scale(popup, 0, ScaleSeconds).Ease(Ease::InBack);
    scaling_.OnComplete(WhileAlive(this, &LeaderboardPopup::Vanish));
}

// At its full size again, so that its next content can be measured.
void LeaderboardPopup::Vanish() {
    // OnHidden comes last, so overrides find the popup already inactive.
    Owner().SetActive(false);
    if (popup) popup->Place().SetLocalScale(1);
    OnHidden();
}

}
