#pragma once

#include <optional>

#include "engine/date/DateTime.h"
#include "game/Namespaces.h"
#include "game/bi/attribution/UAEventData.h"
#include "game/common/lifetime/ComponentSingleton.h"

namespace bi {

/// Sends, once each, the user-acquisition events that depend on time: when the player comes back, how long his first
/// session is, and how long he has played in all. Times are the server's.
class UAEventsManager : public PersistentComponentSingleton<UAEventsManager> {
public:
    static inline Global<DateTime> APP_START_TIME;
    static inline Global<SpentDaysEventData> FB_EVENT_SPENT_CREDITS_VALUE;
    static inline Global<SessionBasedEventData> FB_EVENT_INITIATE_CHECKOUT_VALUE, FB_EVENT_ADD_PAYMENT_INFO_VALUE;
    static inline Global<RetentionEventData> FB_EVENT_ADD_TO_WISH_LIST_VALUE, FB_EVENT_CUSTOMIZE_PRODUCT_VALUE,
        FB_EVENT_DONATE_VALUE;

    /// Features ask this before they send such an event of their own.
    static bool IsInitialized() { return HasInstance() && Instance()->isInitialized_; }
    static void RequestAppTrackingAuthorization();

    /// When the user is known.
    void Initialize();
    /// When the total time is long enough, and it is the day for it.
    void InitiateCheckoutEvent();
    /// When the first session is long enough, and it is the day for it.
    void SendAddPaymentInfoEvent();

    void OnAppPaused(bool paused) override;
    void OnAppFocused(bool focused) override { OnAppPaused(!focused); }

private:
    void FetchEventValuesFromRemoteConfig();
    void SendUARetentionEvents();
    void SendSessionBasedEvents();
    Routine FirstSessionTimer();
    Routine UpdateTotalSpentTime(double previousMinutes);
    Duration SinceInstall() const;

    bool isInitialized_ = false;
    DateTime installTime_;
    /// None while the app is in front.
    std::optional<DateTime> pauseTime_;
    /// Seconds. A longer pause ends the first session.
    float validPauseSessionTime_ = 0;
    Running firstSessionTimeRoutine_, totalTimeRoutine_;
};

}
