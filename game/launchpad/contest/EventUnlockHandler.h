#pragma once

#include "game/launchpad/contest/EventLockType.h"

namespace gameContent {
struct BattleEvent;
}

namespace launchpad {

class ContestTab;

/// The locks on an event's card. It shows two of them at most; when all are met it plays its animation, as soon as
/// the card is in sight, and goes.
class EventUnlockHandler : public Component {
public:
    /// One for each kind.
    std::vector<Ref<EventLockType>> eventLockTypes;

    /// Without a tab the card is always in sight.
    void Initialize(std::shared_ptr<gameContent::BattleEvent> battleEvent, Ref<ContestTab> contestTab = {});
    /// The event is told the answer.
    bool IsAllUnlocked();
    void CheckForUIUnlock();

    void OnEnabled() override { CheckForUIUnlock(); }

private:
    void GetValidLocks();
    void EnableValidLockUI();
    void UpdateUnlockUI();
    Routine DisableLockUI();
    void DisableAllLockUI();
    bool IsVisible() const;

    std::shared_ptr<gameContent::BattleEvent> battleEvent_;
    Ref<ContestTab> contestTab_;
    std::vector<Ref<EventLockType>> validLocks_;
    Running unlockAnim_;
};

/// A hidden column with a row for each kind, for a card's row or column.
Ref<EventUnlockHandler> MakeLockRows(SceneObject& parent);

}
