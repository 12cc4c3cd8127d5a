/*
 * Passes the notification status from PellmarBridge on to the listeners of OnNotificationStatus,
 * MoEngageHelper among them, from an object that is kept when the scene changes.
 */
#include "game/bi/engagement/MoEngageSceneObject.h"

#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/core/device/PellmarBridge.h"

namespace bi {

void MoEngageSceneObject::OnCreated() {
    Instance = this;
    PersistentObjectManager::DontDestroyOnLoad(&Owner(), false);
    PellmarBridge::OnNotificationStatus->Add(this, &MoEngageSceneObject::GetNotificationStatus);
}

void MoEngageSceneObject::GetNotificationStatus(const std::string& status) {
    LogError("POPUP Push Notification Perms {}", status);
    (*OnNotificationStatus)(status);
}

}
