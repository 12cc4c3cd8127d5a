/*
 * Compares the app's version with two remote ones during the start-up. Below the forced version
 * the task shows a popup and never completes; below the optional one it asks the player, but only
 * if enough time has passed since the last answer. Otherwise it completes at once. It relies on
 * RemoteConfig::OSConfig being filled, so the remote settings have to be loaded before.
 */
#include "game/core/startup/VersionCheckerTask.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/core/utilities/Version.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"

namespace splash {

namespace {

std::string Remote(const char* key) { return GameServices::RemoteConfig().GetString(key); }

/// False when either version can't be read.
bool IsAppOlderThan(const std::string& version) {
    std::string app = DeviceUtils::GetAppVersion();
    auto own = Version::Parse(app), other = Version::Parse(version);
    // Both versions must be readable. An empty or malformed remote value thus counts as "not
    // older" and doesn't lock anybody out.
    if (own && other) return *own < *other;
    CustomLogger::LogWarning(Constant::DBG_STARTUP,
                             fmt::format("Versions '{}' and '{}' can't be compared.", app, version));
    return false;
}

// Keeps the server's time of the answer, from which ShouldShowOptionalPopup counts the interval.
void NoteAnswer() {
    ReaderWriter::SaveData(VersionCheckerTask::LAST_OPTIONAL_UPDATE_CHECKED, TimeUtility::GetServerTime());
}

}

// Completes with true or not at all: a forced update ends the routine without calling the
// completion, which holds the start-up behind the popup.
Routine VersionCheckerTask::Execute(Completion OnComplete) {
    if (StopIfTooOld()) co_return;
    // The version is compared first, so the time of the last answer is read only for an app that
    // has an update to offer.
    if (IsAppOlderThan(RemoteConfig::OSConfig->OptionalUpdateVersion) && ShouldShowOptionalPopup())
        OfferUpdate(OnComplete);
    else
        OnComplete(true);
    co_return;
}

bool VersionCheckerTask::StopIfTooOld() {
    bool isTooOld = IsAppOlderThan(RemoteConfig::OSConfig->ForceUpdateVersion);
    if (isTooOld) PopUp::Instead(&ForceUpdate);
    return isTooOld;
}

// The interval is set in hours and compared in seconds. With 24 hours, 86400 < 90000 asks again
// after 90000 seconds, while exactly 86400 doesn't yet. With no stored answer the count starts
// from 0, so the popup is due. An interval of 0 asks again as soon as a second has passed.
bool VersionCheckerTask::ShouldShowOptionalPopup() {
    int64_t hours = GameServices::RemoteConfig().GetInt(RemoteConfig::OPTIONAL_UPDATE_TIME_INTERVAL);
    int64_t answered = 0;
    TryReadJson(ReaderWriter::GetData(LAST_OPTIONAL_UPDATE_CHECKED).Str(), answered);
    return hours * 3600 < TimeUtility::GetServerTime() - answered;
}

void VersionCheckerTask::TakeToAppStore() { UrlOpener::Open(GameConfigManager::Instance->GetAppUrl()); }

// Offers a single button, which leads to the store, and passes no action for skipping.
void VersionCheckerTask::ForceUpdate() {
    CommonPopUps::ShowUpdateAppPopUp(PopUpTypes::YES, Remote(RemoteConfig::FORCE_UPDATE_POPUP_TITLE),
                                     Remote(RemoteConfig::FORCE_UPDATE_POPUP_DESCRIPTION), &TakeToAppStore, nullptr,
                                     Remote(RemoteConfig::FORCE_UPDATE_POPUP_CTA_TEXT), "Skip", true);
}

// Whoever comes back from the store without the update finds the same question.
void VersionCheckerTask::OfferUpdate(Completion OnComplete) {
    // Updating doesn't complete the task: it opens the store and queues the question again. That
    // call goes straight to OfferUpdate, so the time just noted doesn't suppress it; it counts
    // from the next check on.
    auto update = [OnComplete] {
        TakeToAppStore();
        NoteAnswer();
        OfferUpdate(OnComplete);
    };
    // The only way on from the popup. The completion is captured by value, since the popup
    // outlives this method.
    auto skip = [OnComplete] {
        NoteAnswer();
        OnComplete(true);
    };
    // The remote texts are read when the popup's turn comes, not when it is queued.
    PopUp::WhenFree([update, skip] {
        CommonPopUps::ShowUpdateAppPopUp(PopUpTypes::YES_NO, Remote(RemoteConfig::OPTIONAL_UPDATE_POPUP_TITLE),
                                         Remote(RemoteConfig::OPTIONAL_UPDATE_POPUP_DESCRIPTION), update, skip,
                                         Remote(RemoteConfig::OPTIONAL_UPDATE_POPUP_CTA_TEXT));
    });
}

}
