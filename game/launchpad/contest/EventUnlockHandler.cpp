/*
 * Matches an event's unlock rules to the rows of its card and keeps the box in step with them.
 * Initialize hides everything, gathers the matching rows in validLocks_, then subscribes to them
 * and shows the first two. When a row reports a change, CheckForUIUnlock rearranges the rows and,
 * once all are met, starts the routine that plays the animation and hides the box. The rows must
 * be in eventLockTypes before Initialize runs, as MakeLockRows sees to.
 */
#include "game/launchpad/contest/EventUnlockHandler.h"

#include "engine/animation/Animator.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/contest/ContestTab.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Boxes.h"
#include "game/ui/build/Displays.h"
#include "game/ui/effects/ClipSwell.h"

namespace launchpad {

using LockType = EventLockType::LockType;

namespace {

struct Kind {
    LockType type;
    /// A rule with this word is of the kind.
    const char* word;
    // Second of the row's two sprites; the first is the closed lock that the rows share.
    const char* openPicture;
};
// Drives both the making of rows and the matching of rules, so a kind left out gets neither.
// NFT_TRAIT has no entry here.
constexpr Kind Kinds[] = {{LockType::XP, "minXpLevel", "star"},
                          {LockType::GENESIS_NFT, "genesisNft", "crown"},
                          {LockType::NFT, "nft", "champs"},
                          {LockType::ACADEMY, "academy", "trophy"}};

constexpr size_t MostRows = 2;

// One row is centred; two or more are set to the left.
Align AlignmentFor(size_t rows) { return rows < MostRows ? Align::Center : Align::MiddleLeft; }

Ref<EventLockType> MakeLockRow(SceneObject& parent, const Kind& kind) {
    SceneObject& row = Row(parent, {.gap = 6});
    return row.Add<EventLockType>([&](EventLockType& lock) {
        lock.lockType = kind.type;
        lock.iconImage = Icon(row, "lock", 34);
        lock.iconSprites = {NamedPicture("lock"), NamedPicture(kind.openPicture)};
        bool namesChamp = kind.type == LockType::GENESIS_NFT || kind.type == LockType::NFT;
        lock.unlockText = Write(row, "", namesChamp ? 20 : Small, Tone::Gold());
        lock.unlockText->bold = true;
        lock.unlockText->wrapping = false;
        if (kind.type == LockType::ACADEMY) Write(row, "wins", Small, Tone::Gold())->wrapping = false;
        lock.tickObj = &Icon(row, "tick", 26)->Owner();
    });
}

}

void EventUnlockHandler::Initialize(std::shared_ptr<gameContent::BattleEvent> battleEvent, Ref<ContestTab> contestTab) {
    DisableAllLockUI();
    if (battleEvent->unlockLogic.IsEmpty()) return;
    battleEvent_ = std::move(battleEvent);
    contestTab_ = contestTab;
    // Kept off until DisableLockUI switches it on, so that the animation doesn't run while locks
    // are still closed.
    SetPartEnabled(Get<Animator>(), false);
    GetValidLocks();
    EnableValidLockUI();
}

void EventUnlockHandler::GetValidLocks() {
    validLocks_.clear();
    for (const Json& rule : battleEvent_->GetUnlockLogic()) {
        CustomLogger::LogWarning(rule.ToString());
        for (const Kind& kind : Kinds) {
            auto row = std::ranges::find(eventLockTypes, kind.type, [](const auto& lock) { return lock->lockType; });
            if (row == eventLockTypes.end() || !gameContent::LockRule::Mentions(rule, kind.word)) continue;
            (*row)->UnlockLogic = rule;
            validLocks_.push_back(*row);
        }
    }
    // Puts the rows in the order of LockType, which decides who is shown first. Rules for ACADEMY,
    // NFT and XP become XP, NFT, ACADEMY, and ACADEMY has to wait.
    std::ranges::stable_sort(validLocks_, {}, [](const auto& lock) { return lock->lockType; });
}

void EventUnlockHandler::EnableValidLockUI() {
    size_t shown = 0;
    for (const auto& row : validLocks_) {
        // The box is still inactive here, so a change reported during this loop makes
        // CheckForUIUnlock return before it could erase from the list being walked.
        row->OnUnlockStatusChange.Add(this, &EventUnlockHandler::CheckForUIUnlock);
        row->Initialize();
        if (shown++ < MostRows) row->Enable(true, AlignmentFor(validLocks_.size()));
    }
    // If all locks are met from the start, the box just stays hidden, without the animation.
    Owner().SetActive(!validLocks_.empty() && !IsAllUnlocked());
}

// True for an empty list. Rows dropped by UpdateUnlockUI don't alter the answer, as only met ones
// are dropped and they stay met.
bool EventUnlockHandler::IsAllUnlocked() {
    bool isUnlocked = std::ranges::all_of(validLocks_, [](const auto& row) { return row->isUnlocked; });
    if (battleEvent_) battleEvent_->IsUnlocked = isUnlocked;
    return isUnlocked;
}

void EventUnlockHandler::CheckForUIUnlock() {
    // Changes are passed over while the box is hidden; OnEnabled calls this again to catch up.
    if (!Owner().ActiveInHierarchy()) return;
    UpdateUnlockUI();
    if (IsAllUnlocked()) StartRoutine(unlockAnim_, DisableLockUI());
}

// While there are too many rows, those that are met make room.
void EventUnlockHandler::UpdateUnlockUI() {
    size_t shown = 0;
    // Walks a copy because rows are erased from validLocks_ on the way. The size is read anew at
    // each step: with XP, NFT and ACADEMY and only XP met, XP is hidden and erased, two remain,
    // and both are then shown by the first branch. A met row stays, with its tick, when there are
    // no more than two.
    for (const auto& row : std::vector(validLocks_)) {
        if (validLocks_.size() <= MostRows) {
            row->Enable(true, AlignmentFor(validLocks_.size()));
        } else if (row->isUnlocked) {
            row->Enable(false, Align::MiddleLeft);
            validLocks_.erase(std::ranges::find(validLocks_, row));
        } else if (shown++ < MostRows) {
            row->Enable(true, Align::MiddleLeft);
        }
    }
}

Routine EventUnlockHandler::DisableLockUI() {
    if (Ref<Animator> animator = Get<Animator>()) {
        float length = animator->Clip() ? animator->Clip()->length : 0;
        // The length is taken beforehand, but the clip starts only in sight, so the player doesn't
        // miss it. Without a clip the length is 0 and the box goes right after.
        co_await Until([this] { return IsVisible(); });
        animator->SetEnabled(true);
        co_await Seconds(length);
    } else {
        // Puts the hiding off by a frame, so the rows aren't switched off inside the very call
        // that reported the change.
        co_await NextFrame();
    }
    DisableAllLockUI();
}

void EventUnlockHandler::DisableAllLockUI() {
    for (const auto& row : eventLockTypes) row->Enable(false, Align::Center);
    Owner().SetActive(false);
}

// Tests the position alone, not the extent, so a card partly in sight can still count as out of
// it.
bool EventUnlockHandler::IsVisible() const {
    return !contestTab_ || contestTab_->VisibleRegion.Contains(Place().Position());
}

Ref<EventUnlockHandler> MakeLockRows(SceneObject& parent) {
    // One controller serves all boxes. Its clip name must match the one given to ClipSwell below.
    static const auto Clips = std::make_shared<const AnimatorController>(AnimatorController{.clips = {{"Unlock", 1}}});
    SceneObject& box = Column(parent, {.gap = 2, .inset = 8, .color = Tone::Back()});
    box.name = "Locks";
    // Must come before the handler is added: an active box without locks would count as all
    // unlocked and start to close.
    box.SetActive(false);
    box.Get<Image>()->catchesTouches = false;
    box.Add<Animator>()->controller = Clips;
    box.Add<ClipSwell>([](ClipSwell& swell) { swell.strengths = {{"Unlock", 0.25f}}; });
    return box.Add<EventUnlockHandler>([&](EventUnlockHandler& handler) {
        for (const Kind& kind : Kinds) handler.eventLockTypes.push_back(MakeLockRow(box, kind));
    });
}

}
