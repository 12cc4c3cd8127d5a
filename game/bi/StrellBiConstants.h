/*
 * Holds the fixed words that go into analytics events, so that senders spell them alike. They are
 * sent as they stand, so changing one changes what the receiving side sees. DepositsBi takes
 * "click" and "popup" from here but writes "view_open" out itself, so a change to that word has to
 * be made there too.
 */
#pragma once

namespace bi {

// The members are plain pointers to literals: they need no freeing, but two of them must be
// compared by content, as == compares addresses.
class StrellBiConstants {
public:
    // What an event is about, in its first text.
    static constexpr const char* BI_VIEW_OPEN = "view_open";
    // The text sent is "view_gone", which the constant's name doesn't suggest.
    static constexpr const char* BI_VIEW_CLOSE = "view_gone";
    static constexpr const char* BI_STATUS_CHANGE = "state_change";
    // Easily confused with BI_STATUS_CHANGE: this one sends "status_change", the other
    // "state_change".
    static constexpr const char* BI_LPSTATUS_CHANGE = "status_change";
    static constexpr const char* BI_TIME_ELAPSED = "time_elapsed";
    static constexpr const char* BI_POPUP = "popup";
    static constexpr const char* BI_UPDATE = "update";
    static constexpr const char* BI_CLICK = "click";
    static constexpr const char* BI_SCROLL = "scroll";
    static constexpr const char* BI_OPEN = "open";
    static constexpr const char* NOT_ELIGIBLE = "not_eligible";
    static constexpr const char* BI_PERMISSION = "permissions_teaser";

    // The analytics library's own events and parameters.
    static constexpr const char* STRELL_EVENT_NAME = "eventName";
    static constexpr const char* STRELL_COMPLETE_REGISTRATION = "strell_complete_registration";
    static constexpr const char* STRELL_SUBSCRIBE = "strell_subscribe";
    static constexpr const char* STRELL_SUBSCRIPTION_RENEWAL = "strell_subscription_renewal";
    static constexpr const char* STRELL_SUBSCRIPTION_CANCEL = "strell_subscription_cancel";
    static constexpr const char* STRELL_INAPP_PURCHASE = "strell_inapp_purchase";
    static constexpr const char* STRELL_SCREEN_VISITED = "strell_screen_visited";
    static constexpr const char* STRELL_CLICKED = "strell_clicked";
    static constexpr const char* STRELL_GENERIC_EVENT = "strell_generic_event";
    static constexpr const char* STRELL_CUSTOM = "sr";
    static constexpr const char* STRELL_UNDERSCORE = "_";
    static constexpr const char* STRELL_SESSION_LENGTH = "session_length";
    static constexpr const char* STRELL_REGISTRATION_METHOD = "registrationMethod";
    static constexpr const char* STRELL_SUBSCRIPTION_ID = "subscriptionId";
    static constexpr const char* STRELL_AMOUNT = "amount";
    static constexpr const char* STRELL_RENEWAL_COUNT = "renewalCount";
    // The same text as StrellBiParameterScreenName, so the two have to change together.
    static constexpr const char* STRELL_SCREEN_NAME = "screenName";
    static constexpr const char* STRELL_WIDGET_NAME = "widgetName";
};

}
