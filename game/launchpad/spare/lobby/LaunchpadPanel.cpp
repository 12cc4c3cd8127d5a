/*
 * Runs the lobby panel: it opens on a page, switches between pages, and closes a new player's
 * first steps. Page changes go through NavigateToTab, which tells the footer and then ShowTab;
 * ShowTab swaps the tabs and lets MoveTab place them. Two fields share the state: currentTab is
 * the page on view, and currentSavedTab is the page that the next Show opens. The first steps end
 * either at once or by way of the win popup, and both ways raise OnFueCompleted and ask for
 * permission after a delay.
 */
#include "game/launchpad/spare/lobby/LaunchpadPanel.h"

#include "engine/routine/Calls.h"
#include "game/common/logging/LogUtil.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/Utility.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/lobby/ILaunchpadFooter.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/screens/StarterPackPopup.h"

namespace launchpad::platform {

using wallet_and_xp::StarterPackPopup;

namespace {

constexpr float UsualMusicLevel = 0.115f;

bool IsOn(const char* remoteSwitch) { return GameServices::RemoteConfig().GetBool(remoteSwitch); }

}

void LaunchpadPanel::OnCreated() {
    Panel::OnCreated();
    currentSavedTab = UiPage::Quests;
}

Ref<ILaunchpadFooter> LaunchpadPanel::GetLaunchpadFooter() const { return launchpadFooterGO->Get<ILaunchpadFooter>(); }

void LaunchpadPanel::Show() {
    StarterPackPopup::OnHideAction->Add(this, &LaunchpadPanel::ShowWinCashOrEndTutorial);
    // The list of tabs must hold at least one entry by now, since at(0) throws on an empty list.
    launchpadtabs.at(0)->OnNoFueEventFound.Add(this, &LaunchpadPanel::ShowWinCashOrEndTutorial);
    Owner().SetActive(true);
    // The exchange reads the flag and clears it in one go, so "onboarding" is reported for the
    // first Show and "game_session_end" for later ones.
    NavigateToTab(currentSavedTab, std::exchange(isFirstTime, false) ? "onboarding" : "game_session_end", true);
    // Must follow the navigation, because ShowTab saves the page that it opens. The next Show thus
    // starts on Playground, unless a page change in between saves another.
    currentSavedTab = UiPage::Playground;
    LogUtil::Instance()->SendLog("Launchpadpanel::ShowLaunchpad");
    StartRoutine(notificationPermissionsCo_, AskForPermission(0));
    AudioManager::Instance()->SetMusicVolume(ReaderWriter::GetFloat(Constant::MUSIC_AUDIO_LEVEL, UsualMusicLevel));
}

void LaunchpadPanel::Hide() {
    StarterPackPopup::OnHideAction->Remove(this, &LaunchpadPanel::ShowWinCashOrEndTutorial);
    if (tutorialScrim) tutorialScrim->color.a = 0;
    HideTutorialOverlay();
    Owner().SetActive(false);
}

void LaunchpadPanel::OnReturn(PanelType) {
    PrepPanel(true);
    Owner().SetActive(true);
    // The page is already the current one, so ShowTab stops early: the footer is set again, but
    // the tab is neither shown anew nor moved.
    NavigateToTab(currentTab, "back_button", true);
}

bool LaunchpadPanel::OnDeviceBack() {
    App::Current().Quit();
    return true;
}

// ---- from page to page

void LaunchpadPanel::NavigateToTab(UiPage page, const std::string& triggerSource, bool snapping) {
    GetLaunchpadFooter()->Select(page);
    ShowTab(page, triggerSource, snapping);
}

// The second argument is ignored, and the page is put in place without a slide.
void LaunchpadPanel::ShowChooseContest(const std::string& triggerSource, bool) {
    NavigateToTab(UiPage::Quests, triggerSource, true);
}

void LaunchpadPanel::ShowTab(UiPage page, const std::string& triggerSource, bool snapping) try {
    LogUtil::Instance()->SendLog(fmt::format("Launchpadpanel::ShowTab::{}", EnumName(page)));
    LogLine("ShowTab:: {}", EnumName(page));
    // Asking for the current page just makes the panel active; the trigger source goes no further
    // than this.
    if (page == currentTab) return Owner().SetActive(true);
    // currentTab changes before either tab is told, so code run by HideTab or ShowTab sees the new
    // page. A page without a tab is passed over on both sides.
    if (auto left = GetLaunchpadTab(std::exchange(currentTab, page))) left->HideTab();
    if (auto tab = GetLaunchpadTab(page)) tab->ShowTab(triggerSource);
    MoveTab(page, snapping);
    currentSavedTab = page;
} catch (const std::exception& failure) {
    CustomLogger::LogError(failure.what());
}

/// All others leave: the saved page isn't always the one that shows, and may be the new one itself.
void LaunchpadPanel::MoveTab(UiPage page, bool snapping) {
    if (!snapping) AudioManager::Instance()->PlaySFX("callout_woosh");
    Move move = MoveTowards(page);
    // Sets the new tab down at its starting side at once, so that the next move slides in from
    // there and not from where the tab was last left. With a width of 1000 it starts at 2000 or at
    // -1000.
    move.newTab->MoveTo(move.moveRight ? 2 * move.width : -move.width, page, true);
    move.newTab->MoveTo(move.Middle(), page, snapping);
    for (const auto& tab : launchpadtabs) {
        if (!tab || tab == move.newTab) continue;
        // A tab less than one width from the middle is in view and slides out; the rest jump, so
        // they don't cross the screen. With a width of 1000 and the middle at 500, a tab at 500
        // slides and one at 1500 jumps.
        bool isSeen = std::abs(tab->Place().Position().x - move.Middle()) < move.width;
        tab->MoveTo(move.LeavePlace(), tab->GetUiPage(), snapping || !isSeen);
    }
}

// ---- the end of the first steps

void LaunchpadPanel::ShowWinCashOrEndTutorial(bool shouldShowWinPopup) {
    if (!IsOn(RemoteConfig::FUE_ENABLED)) return;
    if (!Utility::IsFueCompleted() && IsOn(RemoteConfig::WIN_POPUP_ENABLED) && shouldShowWinPopup) {
        SetVisible(winCashPopup, true);
        StartRoutine(CallAfter(1, [this] { AnimateWinCash("Show"); }));
        // The ending is put off here: OnClickWinCash raises OnFueCompleted and asks for permission
        // instead.
        return;
    }
    (*OnFueCompleted)();
    StartRoutine(notificationPermissionsCo_, AskForPermission(1));
    HideTutorialOverlay();
}

// OnFueCompleted is raised right away, while the overlay stays for about another second until
// CloseWinCash is through.
void LaunchpadPanel::OnClickWinCash() {
    StartRoutine(CloseWinCash());
    StartRoutine(notificationPermissionsCo_, AskForPermission(1));
    (*OnFueCompleted)();
}

Routine LaunchpadPanel::CloseWinCash() {
    co_await Seconds(0.5);
    AnimateWinCash("Hide");
    co_await Seconds(0.5);
    HideTutorialOverlay();
}

void LaunchpadPanel::AnimateWinCash(const char* trigger) {
    Ref<Animator> animator = winCashPopup ? winCashPopup->Get<Animator>() : nullptr;
    SetPartEnabled(animator, true);
    Trigger(animator, trigger);
}

void LaunchpadPanel::HideTutorialOverlay() {
    if (tutorialScrim) SetVisible(tutorialScrim->Owner().Parent(), false);
}

// Counts the delay down by frame time, and gives up without asking if the player leaves the
// EventSelection page or another panel comes on top. A delay of 1 at 0.02 per frame makes about 50
// such checks; a delay of 0 skips the loop and its checks with it.
Routine LaunchpadPanel::AskForPermission(float delay) {
    for (; delay > 0; delay -= Time().FrameTime()) {
        if (currentTab != UiPage::EventSelection || PanelManager::TopPanel() != PanelType::LaunchpadPanel) co_return;
        co_await NextFrame();
    }
    // The request is for app tracking, although the routine's handle speaks of notifications.
    RequestAppTrackingAuthorization();
}

}
