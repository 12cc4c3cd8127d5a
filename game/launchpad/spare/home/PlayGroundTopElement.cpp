/*
 * Builds a carousel card and fills it according to its type. Make lays out a picture, a title and
 * a bottom row of text, coin and text. Initialize stores index, type and event and calls
 * PopulateData, which gets the contents from LookOf as one Look and copies them into the widgets.
 * Ad, money and invitation cards have fixed texts; the featured ones take theirs from the event.
 */
#include "game/launchpad/spare/home/PlayGroundTopElement.h"

#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/events/EventPrice.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace launchpad::platform {

namespace {

// The bottom row reads first, coin, second: an invitation shows "Get 10", the coin, then "per
// Referral!".
struct Look {
    size_t sprite;
    std::string title, first;
    bool hasImage;
    std::string second;
};

/// Empty where the event's amount is of the other kind.
std::string AmountText(const std::optional<EventPrice::Tag>& tag, bool isVirtual) {
    return tag && tag->isVirtual == isVirtual ? tag->text : "";
}

// The fixed types return before the event is touched, so it may be null for them; the featured
// types need one.
Look LookOf(PGTopType type, const gameContent::BattleEvent* event) {
    if (type == PGTopType::Ad) return {0, "Get 10\nFree Coins", "0 / 2 Ads Watched", false, ""};
    if (type == PGTopType::AddMoney) return {1, "Add Money", "Get 10", true, "!"};
    if (type == PGTopType::Invite) return {2, "Invite\nFriends", "Get 10", true, "per Referral!"};
    bool isVirtual = type == PGTopType::FeaturedVirtual;
    std::string fee = AmountText(EventPrice::Fee(*event), isVirtual);
    // A cash card whose fee is virtual gets an empty second text, so its bottom row shows just
    // "Play ".
    if (!isVirtual) return {3, "Win " + AmountText(EventPrice::Prize(*event), false), "Play ", false, fee};
    const auto* prizes = event->GetVirtualReward();
    // A null list leaves the title at "Get "; front() needs at least one prize in a list that is
    // there.
    return {4, "Get " + (prizes ? prizes->front().AmountValue().ToString() : ""), "Play ", true, fee};
}

}

Ref<PlayGroundTopElement> PlayGroundTopElement::Make(SceneObject& parent) {
    SceneObject& card = Column(parent, {.inset = 20, .color = Tone::Accent(), .align = Align::Center});
    Pin(card, Vec2(0.5f), {440, 270});
    return card.Add<PlayGroundTopElement>([&](PlayGroundTopElement& element) {
        // The sprite numbers in LookOf are positions in this list.
        for (const char* picture : {"gift", "money_bag", "friends", "cash", "trophy"})
            element.bgSprites.push_back(NamedPicture(picture));
        element.backgroundImage = Icon(Centered(card), "gift", 64);
        element.title = Grow(Write(card, "", Large));
        SceneObject& bottom = Centered(card);
        element.bottomText1 = WriteLine(bottom, "");
        element.bottomImage = Icon(bottom, "coin", 36);
        element.bottomText2 = WriteLine(bottom, "");
        MakeTappable(card)->onClick.Add(&element, &PlayGroundTopElement::OnClick);
    });
}

void PlayGroundTopElement::Initialize(int eventIndex, PGTopType type,
                                      std::shared_ptr<gameContent::BattleEvent> eventData) {
    eventIndex_ = eventIndex;
    type_ = type;
    eventData_ = std::move(eventData);
    PopulateData();
}

void PlayGroundTopElement::PopulateData() {
    Look look = LookOf(type_, eventData_.get());
    backgroundImage->sprite = bgSprites.at(look.sprite);
    title->text = look.title;
    bottomText1->text = look.first;
    SetVisible(bottomImage, look.hasImage);
    bottomText2->text = look.second;
    // An ad has neither coin nor second text, so both are hidden and the first text stands alone.
    SetVisible(bottomText2, !look.second.empty());
}

}
