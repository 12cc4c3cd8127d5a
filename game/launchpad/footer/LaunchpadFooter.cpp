/*
 * Keeps the lit button, the marker and the lobby's page in step through currentTab_. A tap comes
 * in through the toggle's onChanged and Click, which asks the lobby to show the page. Select goes
 * the other way: it takes a page and changes just the footer, silently, so that no tap is reported
 * back. Show and Hide slide the bar by its anchors.
 */
#include "game/launchpad/footer/LaunchpadFooter.h"

#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LayoutGroup.h"
#include "game/api/ConnectionManager.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/core/audio/AudioManager.h"
#include "game/launchpad/bi/LaunchpadFooterBi.h"
#include "game/launchpad/footer/FooterToggleHelper.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/widgets/BlockScreen.h"

namespace launchpad {

namespace {

constexpr double SlideSeconds = 0.2;

UiPage PageOf(const Ref<Toggle>& toggle) {
    auto helper = toggle->Get<FooterToggleHelper>();
    return helper ? helper->GetUIPage() : UiPage::None;
}

void SlideAnchors(const Ref<Rect>& rect, float left) {
    if (!rect) return;
    // Stops an earlier slide, so that Show during Hide doesn't leave two of them pulling at the
    // anchors. It comes before both tweens, as a later call would stop the first.
    Tween::Kill(rect);
    Tween::AnchorMin(rect, {left, rect->anchorMin.y}, SlideSeconds);
    Tween::AnchorMax(rect, {left + 1, rect->anchorMax.y}, SlideSeconds);
}

}

void LaunchpadFooter::OnCreated() {
    for (const Ref<Toggle>& toggle : toggles)
        taps_.push_back(toggle->onChanged.Add([this, toggle](bool on) {
            if (on) OnTapped(toggle);
        }));
}

Ref<Toggle> LaunchpadFooter::ToggleOf(UiPage page) const {
    // A toggle without a helper reports None, so None must not count as a match.
    auto found = std::ranges::find(toggles, page, &PageOf);
    return page != UiPage::None && found != toggles.end() ? *found : nullptr;
}

/// A refused button must go off again: one that is on doesn't hear the next tap.
void LaunchpadFooter::OnTapped(const Ref<Toggle>& toggle) {
    if (!Click(toggle, true)) Light(currentTab_, true);
}

// False means refused for lack of a network, with currentTab_ untouched. A toggle that is off is
// no refusal, but changes nothing.
bool LaunchpadFooter::Click(const Ref<Toggle>& toggle, bool byFinger) {
    if (!api::ConnectionManager::Instance()->IsInternetAvailable()) {
        CommonPopUps::ShowNoInternetPopup();
        return false;
    }
    BlockScreen(screenBlockDuration);
    if (!toggle->Value()) return true;
    AudioManager::Instance()->PlaySFX("TabSwitch_Buttons");
    UiPage page = PageOf(toggle);
    UiPage left = std::exchange(currentTab_, page);
    LaunchpadFooterBi().SendEventOnTabChange(EnumText(left), EnumText(page));
    // A finger on Champs raises the champ's own tap event, which ChampTapStep also hears, and
    // hides the old tab. The marker stays where it was. TabClicked takes the usual way below.
    if (page == UiPage::CharacterInventory && byFinger) {
        characterSpawner->OnCharacterTap();
        LaunchpadPanelInstance->HideTab(left);
        return true;
    }
    TransitionToCurrentTab();
    LaunchpadPanelInstance->ShowTab(page, "bottom_menu", false);
    return true;
}

void LaunchpadFooter::Select(UiPage page) {
    // Until the first page has arrived the buttons may not be laid out yet, and the marker takes
    // its place from their positions.
    if (!isFirstTransition_) RebuildLayouts();
    UiPage left = std::exchange(currentTab_, page);
    // In this order: the group doesn't let its last button go off.
    Light(page, true);
    if (left != page) Light(left, false);
    TransitionToCurrentTab();
}

void LaunchpadFooter::Light(UiPage page, bool on) {
    Ref<Toggle> toggle = ToggleOf(page);
    if (!toggle) return;
    // A plain change would raise onChanged and run Click. As the silent one tells nobody, the look
    // has to be updated by hand.
    toggle->SetSilently(on);
    if (auto look = toggle->Get<IToggleUpdater>()) look->OnToggleChanged(on);
}

void LaunchpadFooter::RebuildLayouts() {
    for (const auto& group : Owner().GetAllInChildren<LayoutGroup>()) ForceRebuild(group->Get<Rect>());
}

void LaunchpadFooter::OnTransitionComplete() {
    // Only the first call moves the marker; later ones find the flag set.
    if (!std::exchange(isFirstTransition_, true)) TransitionToCurrentTab();
}

void LaunchpadFooter::TransitionToCurrentTab() {
    Ref<Toggle> toggle = ToggleOf(currentTab_);
    if (toggle && footerTransitioner) footerTransitioner->TransitionToSelected(toggle->Get<Rect>());
}

void LaunchpadFooter::Slide(bool in) {
    isVisible_ = in;
    // Anchors of 0 to 1 fill the parent's width; 1 to 2 lie one full width to its right.
    for (const Ref<Rect>& rect : {Get<Rect>(), bgImage}) SlideAnchors(rect, in ? 0 : 1);
    // Beside the screen it is neither seen nor touched.
    Ref<CanvasGroup> group = Owner().GetOrAdd<CanvasGroup>();
    group->blocksTouches = in;
    Tween::Kill(group);
    // The fade itself takes no time. On hiding it waits 0.2 seconds, so that the bar vanishes only
    // after its slide.
    Tween::Fade(group, in ? 1 : 0, 0).Delay(in ? 0 : SlideSeconds);
}

}
