/*
 * Builds an event's button and fills it from the event's data. Make lays out the widgets and binds
 * the tap; Initialize stores the index and event and calls PopulateData, which writes the texts
 * and looks up the tier in TierLooks. That table decides the title's left edge and alignment and
 * which of the pictures is shown.
 */
#include "game/launchpad/spare/home/PlayGroundEvent.h"

#include "engine/text/Strings.h"
#include "engine/ui/Widgets.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/events/EventPrice.h"
#include "game/ui/build/Build.h"

namespace launchpad::platform {

using gameContent::TierEnum;

namespace {

struct TierLook {
    TierEnum tier;
    float titleLeft;
    Align alignment;
    size_t sprite;
};

// Rows are found by their tier, so their order is free. The last number is a position in
// bgSprites: Purple has 1, which is "gem".
constexpr TierLook TierLooks[] = {
    {TierEnum::Purple, 0.05f, Align::Center, 1},     {TierEnum::Green, 0.05f, Align::Center, 0},
    {TierEnum::Bronze, 0.45f, Align::MiddleLeft, 2}, {TierEnum::Silver, 0.45f, Align::MiddleLeft, 3},
    {TierEnum::Gold, 0.45f, Align::MiddleLeft, 4},
};

}

Ref<PlayGroundEvent> PlayGroundEvent::Make(SceneObject& list) {
    SceneObject& card = Column(list, {.gap = 0, .inset = 14, .color = Tone::Quiet()});
    return card.Add<PlayGroundEvent>([&](PlayGroundEvent& view) {
        // TierLooks refers to these by position, so a change of order here needs new numbers
        // there.
        for (const char* picture : {"Racket", "gem", "box_bronze", "medal", "trophy"})
            view.bgSprites.push_back(NamedPicture(picture));
        SceneObject& top = FixSize(MakeWidget<Rect>("Top", card)->Owner(), {-1, 56});
        view.backgroundImage = Icon(top, "Racket");
        Pin(view.backgroundImage->Owner(), {0, 0.5f}, Vec2(52));
        view.title = WriteLine(top, "", Large);
        Stretch(view.title->Owner());

        SceneObject& amounts = Row(card, {.gap = 8});
        Write(amounts, "Win");
        view.rewardImage = Icon(amounts, "coin", 36);
        view.rewardText = Grow(WriteLine(amounts, "", Normal, Tone::Gold()));
        Write(amounts, "Entry");
        view.entryFeeImage = Icon(amounts, "coin", 36);
        view.entryFeeText = WriteLine(amounts, "");
        MakeTappable(card)->onClick.Add(&view, &PlayGroundEvent::OnClick);
    });
}

void PlayGroundEvent::Initialize(int eventIndex, std::shared_ptr<gameContent::BattleEvent> eventData) {
    // Both fields must be set before PopulateData, which dereferences the event; a null one isn't
    // allowed.
    eventIndex_ = eventIndex;
    eventData_ = std::move(eventData);
    PopulateData();
}

void PlayGroundEvent::PopulateData() {
    title->text = Trim(eventData_->displayName.Str());
    EventPrice::Fee(*eventData_).ShowOn(entryFeeText, entryFeeImage);
    // An event without a prize leaves the reward text and picture as they were.
    if (auto prize = EventPrice::Prize(*eventData_)) prize->ShowOn(rewardText, rewardImage);

    const TierLook* look = std::ranges::find(TierLooks, eventData_->Tier(), &TierLook::tier);
    // A tier without a row keeps the picture and title layout it had, at first the "Racket" set by
    // Make.
    if (look == std::end(TierLooks)) return;
    title->GetRect().anchorMin.x = look->titleLeft;
    title->alignment = look->alignment;
    backgroundImage->sprite = bgSprites.at(look->sprite);
}

}
