// How the parts of a sale look.

#include "game/core/configuration/GameConfigManager.h"
#include "game/marketplace/sell/CharacterSellInfo.h"
#include "game/marketplace/sell/ListedInfo.h"
#include "game/marketplace/sell/ListingButtonInfo.h"
#include "game/marketplace/sell/PreSaleInfo.h"
#include "game/marketplace/sell/SellTab.h"
#include "game/ui/build/Build.h"
#include "game/ui/layout/AboveKeyboard.h"

namespace marketplace {

namespace {

Ref<Label> Header(SceneObject& parent) {
    auto header = Write(parent, "", Large);
    header->alignment = Align::Center;
    return header;
}

void CurrencyIcon(SceneObject& parent) {
    // The icon is read once, while the row is built, so GameConfigManager::Instance must exist by
    // then.
    Icon(parent, "")->sprite = GameConfigManager::Instance->GetRealCurrencyIcon();
}

Ref<Label> Amount(SceneObject& row) {
    CurrencyIcon(row);
    return WriteLine(row, "", Large, Tone::Gold());
}

}

// The component sits on the box that holds its parts, so hiding its owner hides the whole panel.
// ListedInfo and ListingButtonInfo are built the same way.
Ref<PreSaleInfo> PreSaleInfo::Make(SceneObject& parent) {
    SceneObject& box = Column(parent, {.gap = 16});
    return box.Add<PreSaleInfo>([&](PreSaleInfo& info) {
        info.headerInfoText = Header(box);
        SceneObject& entry = Row(box, {.gap = 16});
        Write(entry, "You receive", Normal);
        info.youReceiveInputField = Grow(TextField(entry, "0", Large));
        info.youReceiveInputField->content = InputField::Content::Decimal;
        // The 15 characters leave room for eight digits, a point and the six decimals that
        // SellPrice keeps, as in 12345678.123456. SellPrice::Read cuts off further decimals.
        info.youReceiveInputField->characterLimit = SellPrice::MostCharacters;
        CurrencyIcon(entry);
        SceneObject& price = Row(box, {.gap = 16});
        Grow(Write(price, "Sale price", Normal));
        // This is a label and no entry: the seller types what he receives, not what the buyer
        // pays.
        info.salePriceText = Amount(price);
        info.feeText = Write(box, "", Small, Tone::Dim());
    });
}

// Has nothing to type in, unlike PreSaleInfo, so a listed price can't be changed from this panel
// itself.
Ref<ListedInfo> ListedInfo::Make(SceneObject& parent) {
    SceneObject& box = Column(parent, {.gap = 16});
    return box.Add<ListedInfo>([&](ListedInfo& info) {
        info.headerText = Header(box);
        SceneObject& price = Row(box, {.gap = 16});
        Grow(Write(price, "You receive", Normal));
        info.listedToSellPriceText = Amount(price);
        SceneObject& date = Row(box, {.gap = 16});
        Grow(Write(date, "Listed on", Normal));
        info.listingToSellDateText = WriteLine(date, "", Normal);
    });
}

Ref<ListingButtonInfo> ListingButtonInfo::Make(SceneObject& parent, const std::string& notification) {
    SceneObject& box = Column(parent, {.gap = 16});
    return box.Add<ListingButtonInfo>([&](ListingButtonInfo& info) {
        // Without a text no label is made and notificationMsg isn't set, so code that uses it has
        // to allow for that.
        if (!notification.empty()) info.notificationMsg = &Write(box, notification, Small, Tone::Dim())->Owner();
        SceneObject& buttons = Row(box, {.gap = 16});
        info.endSaleButton = Share(Tappable(buttons, "END SALE", Tone::Bad()));
        info.listForSaleButton = Share(Tappable(buttons, "LIST FOR SALE", Tone::Gold()));
        // The tweener below moves the Rect of this label, which is the button's own caption, and
        // leaves the button in its place.
        auto caption = LabelOf(info.listForSaleButton);
        Stretch(caption->Owner());
        info.listForSaleTextTweener =
            info.listForSaleButton->Owner().Add<TextSlideAndFadeTweener>([&](TextSlideAndFadeTweener& tweener) {
                tweener.textTransform = caption->Get<Rect>();
                tweener.animationDuration = tweener.fadeInDuration = tweener.fadeOutDuration = 0.25f;
                tweener.maskTextTransitions = false;
                // The two offsets mirror each other, 40 units one way for the old caption and 40
                // the other way for the new one.
                tweener.fadeOutVector = {0, 40};
                tweener.fadeInVector = {0, -40};
            });
    });
}

Ref<character::ChampTab> SellTab::Make(SceneObject& place) {
    SceneObject& room = Grow(Column(place));
    SceneObject& card = FitHeight(Column(room, {.gap = 16, .inset = 24, .color = Tone::Card()}));
    // The card hangs at the bottom centre, 710 wide. Its height is given as 0 because FitHeight
    // takes it from the content.
    Pin(card, {0.5f, 0}, {710, 0});
    // With the pivot on the bottom edge the card grows upwards when its content gets taller.
    card.Get<Rect>()->pivot = {0.5f, 0};
    card.Add<AboveKeyboard>();
    // CharacterSellInfo shares the card with the parts it controls, while the tab itself goes on
    // the room around it.
    auto sellInfo = card.Add<CharacterSellInfo>([&](CharacterSellInfo& info) {
        info.characterIdText = WriteLine(card, "", Small, Tone::Dim());
        info.preSaleInfo = PreSaleInfo::Make(card);
        info.listedInfo = ListedInfo::Make(card);
        info.listingButtonInfo = ListingButtonInfo::Make(card, "All Gear will be saved to your inventory.");
    });
    return room.Add<SellTab>([&](SellTab& tab) { tab.sellInfo = sellInfo; });
}

void SellTab::Initialize(Ref<character::CharacterSpawner> spawner, const character::Item& champ,
                         const std::string& triggerSource) {
    sellInfo->Initialize(spawner, champ, triggerSource);
}

void SellTab::Reset() { sellInfo->Reset(); }

}
