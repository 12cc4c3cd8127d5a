/*
 * Takes waiting entries at random, one after each random pause, and shows them as a list with the
 * newest on top. Each new entry starts its own fade, slides in sideways and pushes the others
 * down.
 */
#include "game/match/hud/PowerUpFeed.h"

#include "engine/app/Random.h"
#include "engine/tween/Tween.h"

namespace match {

Routine PowerUpFeed::AddEntries() {
    for (;;) {
        co_await Seconds(Chance().Range(minTimeBetweenEntries, maxTimeBetweenEntries));
        // Going back to the pause keeps an empty list from turning this into a loop without a
        // wait.
        if (PowerUpEntries.empty()) continue;
        auto next = PowerUpEntries.begin() + Chance().Range(0, static_cast<int>(PowerUpEntries.size()));
        // Moved out first, because erasing destroys the element and makes the iterator invalid.
        PowerUpEntryData entry = std::move(*next);
        PowerUpEntries.erase(next);
        AddPowerUpEntry(entry.entryText, entry.pointsText, entry.isCurse);
    }
}

void PowerUpFeed::AddPowerUpEntry(const std::string& name, const std::string& points, bool isCurse) {
    auto object = Instantiate(isCurse ? powerUpFeedCurseEntryTemplate : powerUpFeedEntryTemplate, powerUpParent);
    auto entry = object ? object->Get<PowerUpFeed_Entry>() : nullptr;
    if (!entry) return;
    entry->Initialize(name, points, powerUpEntryDuration, powerUpEntryFadeOutDuration, animateFromRight);
    AnimateEntry(entry);
    powerUpEntries_.insert(powerUpEntries_.begin(), entry);
    UpdatePowerUpEntryPositions();
}

void PowerUpFeed::AnimateEntry(const Ref<PowerUpFeed_Entry>& entry) const {
    Rect& rect = *entry->Get<Rect>();
    rect.anchoredPosition.x = animateFromRight ? 0 : -rect.Width();
    Tween::MoveAnchoredX(entry, animateFromRight ? -rect.Width() : 0, entryAnimationDuration)
        .Ease(powerUpAnimationCurve);
}

void PowerUpFeed::UpdatePowerUpEntryPositions() {
    // Entries destroy themselves after fading, so their references are cleared out here, before
    // the rows are numbered.
    std::erase_if(powerUpEntries_, [](const auto& entry) { return !entry; });
    float row = 0;
    for (const auto& entry : powerUpEntries_) {
        float height = entry->Get<Rect>()->Height() + entrySpacing;
        // Rows count from 0 at the top. Entries 40 high with a spacing of 5 go to 0, -45 and -90,
        // which takes equal heights for granted.
        Tween::MoveAnchoredY(entry, -height * row++, entryAnimationDownDuration).Ease(powerUpAnimationCurve);
    }
}

}
