/*
 * Sends advertising events whose moment depends on the account's age, the length of the first
 * session or the total time played. Initialize reads the thresholds, checks the retention windows
 * once and starts routines that tick every second until their limit is reached or their event has
 * gone out. An event goes to the pixel and to the social network, and a stored flag marks it as
 * sent for later starts.
 */
#include "game/bi/attribution/UAEventsManager.h"

#include "game/authentication/UserService.h"
#include "game/bi/attribution/AcquisitionEnvironments.h"
#include "game/bi/attribution/FacebookEventHelper.h"
#include "game/bi/attribution/PixelEventHelper.h"
#include "game/bi/attribution/PixelEvents.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/device/ATTRequest.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"

namespace bi {

namespace {

/// An event that an installation sends once, to the pixel and to the social network.
struct OnceEvent {
    const char* pixelName;
    void (FacebookEventHelper::*logSocial)();
    const char* flag;

    // Only the flag's presence counts, not its value.
    bool WasSent() const { return ReaderWriter::HasData(flag); }
    void Send() const {
        PixelEventHelper::Instance()->SendPixelEvent(pixelName);
        (FacebookEventHelper::Instance()->*logSocial)();
        // Neither service is waited for, so the flag means that the event was handed over, not
        // that it arrived. It is also set where TellsAdvertisers is false and the helpers send
        // nothing out.
        ReaderWriter::SetBool(flag, true);
    }
};

constexpr OnceEvent Wishlist{PixelEvents::AddToWishlist, &FacebookEventHelper::LogAddToWishListEvent,
                             Constant::UA_ADD_TO_WISH_LIST_STATUS};
constexpr OnceEvent Customize{PixelEvents::CustomizeProduct, &FacebookEventHelper::LogCustomizeProductEvent,
                              Constant::UA_CUSTOMIZE_PRODUCT_STATUS};
constexpr OnceEvent Donate{PixelEvents::Donate, &FacebookEventHelper::LogDonateEvent, Constant::UA_DONATE_STATUS};
constexpr OnceEvent Checkout{PixelEvents::InitiateCheckout, &FacebookEventHelper::LogInitiateCheckoutEvent,
                             Constant::UA_INITIATE_CHECKOUT_STATUS};
constexpr OnceEvent PaymentInfo{PixelEvents::AddPaymentInfo, &FacebookEventHelper::LogAddPaymentInfoEvent,
                                Constant::UA_ADD_PAYMENT_INFO_STATUS};

DateTime ServerNow() { return DateTime::FromUnixSeconds(TimeUtility::GetServerTime()); }
Duration SinceAppStart() { return ServerNow() - *UAEventsManager::APP_START_TIME; }

/// A threshold that can't be read must not stop the sign-in.
template <class T>
void ReadThreshold(Global<T>& threshold, const char* key) {
    Guarded(key, [&] { *threshold = GameServices::RemoteConfig().GetData<T>(key); });
}

}

void UAEventsManager::RequestAppTrackingAuthorization() {
    ATTRequest::RequestAppTrackingAuthorization(nullptr);
    ReaderWriter::SetBool("RequestAppTrackingAuthorization", true);
}

void UAEventsManager::Initialize() {
    // The production test net is let through even without advertisers, so the timers and flags run
    // there while the helpers hold back the sending.
    if (!TellsAdvertisers() && Config::GetEnvironment() != Environment::EnvProdTestNet) return;
    installTime_ = authentication::UserService::GetUserSinceDateTime();
    // The start time and the thresholds must be set before the two senders below, which use them
    // at once.
    APP_START_TIME = ServerNow();
    FetchEventValuesFromRemoteConfig();
    isInitialized_ = true;
    SendUARetentionEvents();
    SendSessionBasedEvents();
}

void UAEventsManager::FetchEventValuesFromRemoteConfig() {
    ReadThreshold(FB_EVENT_SPENT_CREDITS_VALUE, RemoteConfig::FB_EVENT_SPENT_CREDITS);
    ReadThreshold(FB_EVENT_INITIATE_CHECKOUT_VALUE, RemoteConfig::FB_EVENT_INITIATE_CHECKOUT);
    ReadThreshold(FB_EVENT_ADD_PAYMENT_INFO_VALUE, RemoteConfig::FB_EVENT_ADD_PAYMENT_INFO);
    ReadThreshold(FB_EVENT_ADD_TO_WISH_LIST_VALUE, RemoteConfig::FB_EVENT_ADD_TO_WISHLIST);
    ReadThreshold(FB_EVENT_CUSTOMIZE_PRODUCT_VALUE, RemoteConfig::FB_EVENT_CUSTOMIZE_PRODUCT);
    ReadThreshold(FB_EVENT_DONATE_VALUE, RemoteConfig::FB_EVENT_DONATE);
    validPauseSessionTime_ =
        static_cast<float>(GameServices::RemoteConfig().GetInt(RemoteConfig::UA_VALID_PAUSE_SESSION_LENGTH));
}

Duration UAEventsManager::SinceInstall() const { return ServerNow() - installTime_; }

void UAEventsManager::SendUARetentionEvents() {
    const std::pair<OnceEvent, RetentionEventData> windows[] = {{Wishlist, *FB_EVENT_ADD_TO_WISH_LIST_VALUE},
                                                                {Customize, *FB_EVENT_CUSTOMIZE_PRODUCT_VALUE},
                                                                {Donate, *FB_EVENT_DONATE_VALUE}};
    // The age is taken once per Initialize, so a window that opens while the app is running is
    // noticed only at a later start.
    double hours = SinceInstall().TotalHours();
    // With a window from 24 to 48, an age of 30 hours qualifies, but exactly 24 or 48 doesn't. A
    // window left at 0 to 0 matches nothing.
    for (const auto& [event, window] : windows)
        if (window.StartTime < hours && hours < window.EndTime && !event.WasSent()) event.Send();
}

void UAEventsManager::SendSessionBasedEvents() {
    if (!ReaderWriter::HasData(Constant::FIRST_SESSION_STARTED)) {
        // Stored before the timer starts, so that a restart in the middle of the first session
        // doesn't count as another first session.
        ReaderWriter::SetBool(Constant::FIRST_SESSION_STARTED, true);
        StartRoutine(firstSessionTimeRoutine_, FirstSessionTimer());
    }
    if (!Checkout.WasSent())
        StartRoutine(totalTimeRoutine_,
                     UpdateTotalSpentTime(ReaderWriter::GetData<double>(Constant::TOTAL_TIME_SPENT)));
}

Routine UAEventsManager::FirstSessionTimer() {
    Duration length;
    do {
        length = SinceAppStart();
        // Saved on every tick because SendAddPaymentInfoEvent reads the length from storage, not
        // from this routine. The same length is compared at the loop's end.
        ReaderWriter::SaveData(Constant::FIRST_SESSION_TIME, length.ToString());
        co_await Seconds(1);
        // Checked again after each wait, since another call may have sent the event in the
        // meantime.
        if (PaymentInfo.WasSent()) co_return;
    } while (length.TotalMinutes() < FB_EVENT_ADD_PAYMENT_INFO_VALUE->SessionLength);
    SendAddPaymentInfoEvent();
}

Routine UAEventsManager::UpdateTotalSpentTime(double previousMinutes) {
    double total = 0;
    do {
        // The earlier minutes are a fixed base read before the routine started, so no second is
        // added twice: 40 stored minutes and 5 since the start give 45.
        total = previousMinutes + SinceAppStart().TotalMinutes();
        TimeUtility::UpdateTotalSpentTimeInMinutes(total);
        co_await Seconds(1);
        if (Checkout.WasSent()) co_return;
    } while (total < FB_EVENT_INITIATE_CHECKOUT_VALUE->SessionLength);
    InitiateCheckoutEvent();
}

void UAEventsManager::InitiateCheckoutEvent() {
    const auto& [day, minutes] = *FB_EVENT_INITIATE_CHECKOUT_VALUE;
    auto total = ReaderWriter::GetData<std::optional<double>>(Constant::TOTAL_TIME_SPENT);
    // The day must match exactly. With day 1 and 60 minutes, a total of 61 sends the event on day
    // 1 but not on day 2. A total that was never stored sends nothing.
    if (total && SinceInstall().Days() == day && *total >= minutes) Checkout.Send();
}

void UAEventsManager::SendAddPaymentInfoEvent() {
    const auto& [day, minutes] = *FB_EVENT_ADD_PAYMENT_INFO_VALUE;
    if (PaymentInfo.WasSent() || SinceInstall().Days() != day) return;
    auto length = Duration::Parse(ReaderWriter::GetData(Constant::FIRST_SESSION_TIME).Str());
    // A length that can't be parsed sends nothing.
    if (length && length->TotalMinutes() >= minutes) PaymentInfo.Send();
}

void UAEventsManager::OnAppPaused(bool paused) {
    if (!isInitialized_) return;
    // Takes out the old start of the pause and leaves the new one, or none on return. The system
    // may report a return both as focus and as the end of a pause; the second report finds no
    // start and is ignored.
    auto since = std::exchange(pauseTime_, paused ? std::optional(ServerNow()) : std::nullopt);
    // With a limit of 30, a return after 30 seconds continues the session, and one after 31 ends
    // it.
    if (paused || !since || (ServerNow() - *since).TotalSeconds() <= validPauseSessionTime_) return;
    if (!ReaderWriter::HasData(Constant::FIRST_SESSION_STARTED)) return;
    // The event gets its last chance with the stored length before the timer stops updating it.
    SendAddPaymentInfoEvent();
    firstSessionTimeRoutine_.Stop();
}

}
