#pragma once

#include "engine/event/Query.h"
#include "engine/ui/HorizontalLayout.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace launchpad {

/// One row of a card's locks: what an event demands, and a tick once the player has it. From then on it stays met.
class EventLockType : public Component {
public:
    /// In the order of the rows.
    enum class LockType { XP, GENESIS_NFT, NFT, ACADEMY, NFT_TRAIT };

    // For whoever keeps the player's progress in the arena.
    /// His wins in the challenge of this event name.
    static inline Global<Query<int, const std::string&>> ArenaWins;
    static inline Global<Event<>> OnArenaProgressUpdated;

    LockType lockType = LockType::XP;
    Ref<Image> iconImage;
    /// Locked, then open.
    std::vector<std::shared_ptr<Sprite>> iconSprites;
    Ref<Label> unlockText;
    Ref<SceneObject> tickObj;

    bool isUnlocked = false;
    /// One rule, such as {">=": [{"var": "minXpLevel"}, 5]}. One that can't be read keeps the row locked.
    Json UnlockLogic;
    Event<> OnUnlockStatusChange;

    void Initialize();
    void Enable(bool visible, Align alignment);

private:
    void InitializeCount(const std::string& prefix);
    void InitializeChamp();
    void Evaluate();
    int GetAcademyWinCount() const;
    void UpdateUI();

    Subscription listening_;
};

}
