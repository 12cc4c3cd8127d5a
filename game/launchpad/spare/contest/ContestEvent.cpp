/*
 * Builds an event card and fills it in two steps. Make lays out the pictures and empty texts and
 * binds the tap; Initialize then puts in the event's name, fee, prize and tier, and keeps the
 * index that OnClick passes on. Until Initialize has run, a tap reports index 0.
 */
#include "game/launchpad/spare/contest/ContestEvent.h"

#include "engine/ui/Widgets.h"
#include "game/launchpad/events/EventPrice.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace launchpad::platform {

using enum gameContent::TierEnum;

Ref<ContestEvent> ContestEvent::Make(SceneObject& parent) {
    SceneObject& card =
        FixSize(Row(parent, {.gap = 8, .inset = 16, .color = Tone::Card(), .align = Align::LowerLeft}), {-1, 140});
    return card.Add<ContestEvent>([&](ContestEvent& view) {
        // ShowTier picks from these by position, so their order must match its Tiers array.
        view.bgSprites = {NamedPicture("shard_balance"), NamedPicture("shard_crystal"), NamedPicture("box_bronze"),
                          NamedPicture("medal"), NamedPicture("trophy")};
        view.backgroundImage = Icon(card, "", 108);
        view.title = WriteLine(card, "", Large);
        view.titleRT = Stretch(view.title->Owner()).Get<Rect>();
        view.titleRT->anchorMin.y = 0.5f;
        view.titleRT->anchorMax.x = 0.95f;
        Write(card, "Win", Small, Tone::Dim());
        view.rewardImage = Icon(card, "coin", 36);
        view.rewardText = Grow(WriteLine(card, "", Normal, Tone::Gold()));
        Write(card, "Entry", Small, Tone::Dim());
        view.entryFeeImage = Icon(card, "coin", 36);
        view.entryFeeText = WriteLine(card, "");
        MakeTappable(card)->onClick.Add(&view, &ContestEvent::OnClick);
    });
}

void ContestEvent::Initialize(int index, const gameContent::BattleEvent& event) {
    eventIndex_ = index;
    title->text = Trim(event.displayName.Str());
    EventPrice::Fee(event).ShowOn(entryFeeText, entryFeeImage);
    // Without a prize the text and picture stay as they were, which on a new card means no text
    // beside a coin.
    if (auto prize = EventPrice::Prize(event)) prize->ShowOn(rewardText, rewardImage);
    ShowTier(event.Tier());
}

void ContestEvent::ShowTier(gameContent::TierEnum tier) {
    constexpr std::array Tiers{Green, Purple, Bronze, Silver, Gold};
    auto found = std::ranges::find(Tiers, tier);
    // A tier outside the five leaves the picture and the title's place untouched.
    if (found == Tiers.end()) return;
    SetSprite(backgroundImage, bgSprites[found - Tiers.begin()]);
    // This needs the enum to place Silver and Gold above Bronze, and Green and Purple below it.
    bool isMetal = tier >= Bronze;
    titleRT->anchorMin.x = isMetal ? 0.45f : 0.05f;
    title->alignment = isMetal ? Align::MiddleLeft : Align::Center;
}

}
