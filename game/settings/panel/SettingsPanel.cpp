/*
 * Fills the settings page and handles its sliders, sharing, access codes, app update and tester
 * tools. Build creates the parts once, OnStart brings the slider pictures in line with the current
 * values, and Show refreshes whatever may have changed since the last time: wallet amounts, the
 * update button and the sections for testers. The access code option first asks the server whether
 * the game is invite-only, and the answer decides between the code panel and a popup. Much of the
 * layout and the slider handling is left to SettingsPanelBase.
 */
#include "game/settings/panel/SettingsPanel.h"

#include "engine/text/Parse.h"
#include "engine/ui/Layout.h"
#include "game/api/ConnectionManager.h"
#include "game/authentication/AccessCodeHandler.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/Config.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/platform/ShareSheet.h"
#include "game/core/startup/VersionCheckerTask.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/core/utilities/Reporter.h"
#include "game/core/utilities/Version.h"
#include "game/settings/bi/SettingsViewBi.h"
#include "game/settings/invite/AccessCodeUnavailablePopup.h"
#include "game/settings/invite/Invitation.h"
#include "game/settings/panel/DebugSection.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/wallet_and_xp/Wallet.h"

namespace settings {

using wallet_and_xp::Wallet;

namespace {

/// The version that is named counts as one to be replaced, too.
bool IsUpdatePending() {
    auto own = Version::Parse(DeviceUtils::GetAppVersion());
    auto named = Version::Parse(RemoteConfig::OSConfig->OptionalUpdateVersion);
    // With 2.3 installed, a named 2.3 or 2.4 offers the update and 2.2 doesn't. If either version
    // can't be parsed, nothing is offered.
    return own && named && *own <= *named;
}

}

void SettingsPanel::Register() {
    RegisterPanel<SettingsPanel>(PanelType::SettingsPanel, "panels/settings",
                                 {.title = "Settings", .back = true, .emblem = "settings"},
                                 [](SettingsPanel& panel, Page& page) { panel.Build(page); });
}

void SettingsPanel::Build(Page& page) {
    slides = true;
    TicketDisplayText = "Your Tickets: {AMOUNT}";
    parentLayoutGroup = &List(page.body, {.gap = 16});
    MakeCounters();
    Ref<Button> update = Tappable(*parentLayoutGroup, "Update the app", Tone::Good());
    update->onClick.Add(this, &SettingsPanel::OnOptionalAppUpdate);
    pendingUpdate = &update->Owner();

    MakeVolumes();
    // The picture is the first child of the slider's handle. A change in that structure would
    // break this lookup.
    musicHandleImage = musicSlider->handle->Owner().Child(0)->Get<Image>();
    soundHandleImage = soundFXSlider->handle->Owner().Child(0)->Get<Image>();
    // Index 0 is the muted picture and index 1 the one the handle was built with. It has to be
    // read here, before a value change can replace it.
    musicSprites = {NamedPicture("muted"), musicHandleImage->sprite};
    soundSprites = {NamedPicture("muted"), soundHandleImage->sprite};

    MakeOption(MakeInvites(), "key", "Share access code")->onClick.Add(this, &SettingsPanel::OnShareAccessCodeClicked);
    MakeLinks();
    submitLogsSection = &MakeSection();
    MakeOption(*submitLogsSection, "rocket", "Submit logs")->onClick.Add(this, &SettingsPanel::OnLoggingSubmitLogs);
    debugSection = DebugSection::Make(MakeSection());
}

// Passes the current values through the handlers once, so that a slider already at its minimum
// shows the muted picture without being touched.
void SettingsPanel::OnStart() {
    SettingsPanelBase::OnStart();
    OnMusicValueChanged(musicSlider->Value());
    OnSoundFXValueChanged(soundFXSlider->Value());
}

void SettingsPanel::Show() {
    SettingsPanelBase::Show();
    // Both sections are built in every environment and hidden in production, so debugSection can
    // be used below without a test.
    SetVisible(debugSection, !Config::IsProductionEnv());
    SetVisible(submitLogsSection, !Config::IsProductionEnv());
    ForceRebuild(parentLayoutGroup);
    debugSection->HideFeedback();
    SettingsViewBi::Instance->SendViewOpenEvent(ViewName);
    // If a wallet isn't there, its text stays as it was.
    if (auto tickets = Wallet::Instance()->GetVirtualWallet(GameConfigManager::Instance->GetTicketCurrency()))
        ShowTickets(ToText(tickets->Amount));
    if (auto coins = Wallet::Instance()->GetVirtualWallet())
        virtualCurrencyText->text = CoinLine(ToText(coins->Amount));
    SetVisible(pendingUpdate, IsUpdatePending());
    OfferReferral();
}

void SettingsPanel::OnMusicValueChanged(float value) {
    // The comparison serves as the index: at the minimum it is false, 0, the muted picture; at any
    // other value it is true, 1.
    SetSprite(musicHandleImage, musicSprites[value != musicSlider->minValue]);
    SettingsPanelBase::OnMusicValueChanged(value);
}

void SettingsPanel::OnSoundFXValueChanged(float value) {
    SetSprite(soundHandleImage, soundSprites[value != soundFXSlider->minValue]);
    SettingsPanelBase::OnSoundFXValueChanged(value);
}

void SettingsPanel::OnShareClicked() {
    SettingsViewBi::Instance->SendSettingOptionClicked("share");
    // The callback keeps its own copy, as this one ends with the method, before the sheet need
    // have answered.
    Invitation invitation;
    (*ShareSheet::Open)(invitation.text,
                        [invitation](bool shared, const std::string& app) { invitation.ReportEnd(shared, app); });
    // The start is reported under a fixed medium, because the chosen app is known only to the
    // callback.
    invitation.ReportStart("generic_share");
}

void SettingsPanel::OnShareAccessCodeClicked() {
    SettingsViewBi::Instance->SendSettingOptionClicked("access_code");
    if (!api::ConnectionManager::Instance()->IsInternetAvailable()) return CommonPopUps::ShowNoInternetPopup();
    // Returns the old value while setting the flag: the first press gets false and goes on, and
    // further ones stop here until the answer clears it. It stands after the connection check, or
    // a press without internet would leave the flag set with no request to clear it.
    if (std::exchange(awaitsFlag_, true)) return;
    onboarding::AccessCodeHandler::Instance()->FetchAccessCodeFlag(WhileAlive(this, &SettingsPanel::OnAccessCodeFlag));
}

void SettingsPanel::OnAccessCodeFlag(const api::NetworkResponse& response) {
    awaitsFlag_ = false;
    // A failed request or an answer that isn't a bool counts as false, which leads to the popup.
    bool isInviteOnly = response.isSuccess && Parse<bool>(response.data).value_or(false);
    authentication::UserService::AccessCodeFeatureFlag = isInviteOnly;
    // The flag above is stored even if the player has left the settings, but nothing is opened
    // over the place he went to.
    if (!IsShowing) return;
    if (isInviteOnly) return PanelManager::ShowContentPanel(PanelType::ShareAccessCodePanel, true);
    // Made anew each time, since the popup destroys itself after hiding.
    AccessCodeUnavailablePopup::Make()->Show(0);
}

void SettingsPanel::OnRemovalConfirmed() { OpenRemoteLink(RemoteConfig::GAME_ACCOUNT_REMOVAL_URL); }

void SettingsPanel::OnOptionalAppUpdate() {
    UrlOpener::Open(GameConfigManager::Instance->GetAppUrl());
    // Keeps the server's time, not the device's, as the moment of this update check.
    ReaderWriter::SaveData(splash::VersionCheckerTask::LAST_OPTIONAL_UPDATE_CHECKED, TimeUtility::GetServerTime());
}

void SettingsPanel::OnLoggingSubmitLogs() { Reporter::Instance()->SaveLogs(); }

}
