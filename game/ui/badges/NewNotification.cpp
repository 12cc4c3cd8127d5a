/*
 * Decides when the badge of one id shows. The carrier asks its own conditions when it is made or
 * enabled, and it also listens to the handler's event. A raised default look leads back to the
 * conditions, while any other look goes straight to the view.
 */
#include "game/ui/badges/NewNotification.h"

#include "game/ui/OptionalParts.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/badges/NotificationMoveHelper.h"

namespace launchpad {

using enum NewNotificationType;

void NewNotification::OnCreated() {
    NewNotificationHandler::OnNotificationReceived->Add(this, &NewNotification::HandleNotificationReceived);
    if (!validateOnEnable) UpdateNotificationStatus();
}

// May be null. Updates that run before the start leave the badge where it is.
void NewNotification::OnStart() { moveHelper_ = Get<NotificationMoveHelper>(); }

void NewNotification::OnEnabled() {
    if (validateOnEnable) UpdateNotificationStatus();
}

// A condition that raises its own id in the default look comes back here.
void NewNotification::UpdateNotificationStatus() {
    if (std::exchange(isEvaluating_, true)) return;
    // Clears the flag on every way out, even by an exception; if it stayed set, all later updates
    // would return at once.
    struct Done {
        bool& isEvaluating;
        ~Done() { isEvaluating = false; }
    } done{isEvaluating_};

    // Has to come before the conditions: a `SenderBadge` raises its look while it is asked and
    // then answers false, so hiding afterwards would wipe that look out.
    HideNotification();
    if (FreeConditionsMet()) {
        // The free condition may itself have raised the badge, and the banner is to replace it.
        HideNotification();
        ShowFreeNotification();
    } else if (NotificationConditionsMet()) {
        HideFreeNotification();
        if (notificationUI) notificationUI->ShowNotification(NOTIFICATION_DEFAULT);
    }
    if (moveHelper_) moveHelper_->UpdateNotificationPosition();
}

void NewNotification::HideNotification() {
    if (notificationUI) notificationUI->HideNotification();
    HideFreeNotification();
}

void NewNotification::ShowFreeNotification() { SetVisible(freeBannerItem, true); }
void NewNotification::HideFreeNotification() { SetVisible(freeBannerItem, false); }

void NewNotification::SetNotificationInfo(const std::string& info) {
    if (notificationUI) notificationUI->SetNotificationInfo(info);
}

void NewNotification::SetNotificationInfo(int value) {
    int most = MAX_NEW_NOTIFICATIONS();
    // With a limit of 9, 12 becomes "9+", 9 stays "9", and 0 or less gives an empty text.
    SetNotificationInfo(value > most ? Fill("{0}+", most) : value > 0 ? ToText(value) : std::string());
}

void NewNotification::HandleNotificationReceived(NewNotificationId raised, bool show, const std::string& message,
                                                 int value, NewNotificationType type, bool animate) {
    if (raised != id || type < NOTIFICATION_DEFAULT || type > NOTIFICATION_ANIMATION) return;
    // The text is stored before anything is shown, because the view writes it to the label only
    // while showing.
    if (type == NOTIFICATION_DEFAULT || type == NOTIFICATION_TEXT) SetNotificationInfo(message);
    if (type == NOTIFICATION_NUMBER) SetNotificationInfo(value);

    if (type == NOTIFICATION_DEFAULT)
        HandleNotification(show);
    else if (!show)
        return HideNotification();
    else if (notificationUI)
        notificationUI->ShowNotification(type);
    // Comes after showing, since the view starts to pulse only while it is active.
    if (notificationUI) notificationUI->SetAnimateAllowed(animate);
}

}
