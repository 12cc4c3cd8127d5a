#pragma once

#include "game/ui/badges/NewNotificationUI.h"

namespace launchpad {

class NotificationMoveHelper;

/// Carries the badge of one id. A feature derives from it and says when the badge is due; it may also raise its own id
/// from there, with the look that it wants, and answer false.
class NewNotification : public Component {
public:
    NewNotificationId id{};
    /// Asks its conditions whenever it is enabled, not once when it is made.
    bool validateOnEnable = false;
    // Both may be absent. The banner takes the badge's place while something is free.
    Ref<NewNotificationUI> notificationUI;
    Ref<SceneObject> freeBannerItem;

    /// The largest number that is written out.
    virtual int MAX_NEW_NOTIFICATIONS() const { return 9; }
    virtual bool FreeConditionsMet() { return false; }
    virtual bool NotificationConditionsMet() = 0;

    void UpdateNotificationStatus();
    void HandleNotification(bool show) { show ? UpdateNotificationStatus() : HideNotification(); }
    void HideNotification();
    void ShowFreeNotification();
    void HideFreeNotification();
    bool IsFreeBannerActive() const { return freeBannerItem && freeBannerItem->ActiveSelf(); }
    void SetNotificationInfo(const std::string& info);
    void SetNotificationInfo(int value);

    void OnCreated() override;
    void OnStart() override;
    void OnEnabled() override;

private:
    void HandleNotificationReceived(NewNotificationId raised, bool show, const std::string& message, int value,
                                    NewNotificationType type, bool animate);

    Ref<NotificationMoveHelper> moveHelper_;
    bool isEvaluating_ = false;
};

}
