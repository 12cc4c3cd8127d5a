/*
 * Lists the held gear of one category for one champ and keeps track of which categories have news.
 * Show stores champ and category, and FilterGearInventory then builds the list from which the view
 * asks CardAt for its cards. A champ being set marks the list as in use: without one, filtering
 * does nothing and no news is forgotten.
 */
#include "game/inventory/gear/GearInfoList.h"

#include "game/character/CharacterModelInfo.h"
#include "game/character/filter/FilterExtensions.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/gear/GearUtility.h"
#include "game/inventory/filter/FilterStore.h"
#include "game/inventory/gear/EventGear.h"
#include "game/inventory/gear/GearInfoCard.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/build/Boxes.h"

namespace inventory {

using character::Items;
using gear::GearCategory;
using gear::GearNotificationHelper;
using launchpad::NewNotificationId;

namespace {

Items GearOf(GearCategory category) {
    std::string subType = EnumName(gear::GearUtility::ConvertToGearSubType(category));
    Items found;
    // Default gear is left out because the champ's own look has a card of its own at the end of
    // the list.
    for (const character::Item& gear : character::CharacterModelInfo::Instance()->GearModelInfoDatas)
        if (gear->gearSubType == subType && !gear->IsDefaultGear()) found.push_back(gear);
    return found;
}

/// The player's own filter counts unless an event has one.
Items FilterGearList(GearCategory category) {
    auto set = FilterStore::Find(FilterScreenName::GearInventory);
    // During an event, or without a stored filter, the whole category is shown, sorted by rarity.
    if (set && !EventGear::Filter()) return FilterExtensions::FilteredNft(*set, GearOf(category));
    return FilterExtensions::SortedGearList(GearOf(category), SortType::Rarity);
}

}

void GearInfoList::Show(const Item& champ, GearCategory category) {
    // Must run before the members change, since ForgetNews clears the category that they still
    // name. Showing the same category again forgets nothing yet.
    if (champ_ && category_ != category) ForgetNews();
    champ_ = champ;
    category_ = category;
    SendNotification(category, false);
    // The view is set up once, with no cards; the count comes from FilterGearInventory.
    if (!loopGridView->Initialized()) loopGridView->Init(0, WhileAlive(this, &GearInfoList::CardAt));
    FilterGearInventory();
    loopGridView->MoveTo(0);
}

void GearInfoList::FilterGearInventory() {
    if (!champ_) return;
    gearList_ = FilterGearList(category_);
    // The two extra places are for the own look and the shop card, so they remain even when the
    // filter lets no piece through.
    loopGridView->SetCount(static_cast<int>(gearList_.size()) + 2);
    // The count may be the same for different pieces, so the cards are refreshed as well.
    loopGridView->Refresh();
}

void GearInfoList::Reset() {
    // Comes before the champ is dropped, because ForgetNews does nothing without one.
    ForgetNews();
    champ_ = nullptr;
    gearList_.clear();
    if (loopGridView->Initialized()) loopGridView->SetCount(0);
}

Ref<ListItem> GearInfoList::CardAt(int index) {
    int count = static_cast<int>(gearList_.size());
    // With 5 pieces, indexes 0 to 4 are gear, 5 is the own look and 6 the shop card. With none,
    // the own look is at 0.
    if (index > count) return loopGridView->NewItem(EARN_MORE_GEAR_CARD);
    bool isOwnLook = index == count;
    auto item = loopGridView->NewItem(isOwnLook ? CHARACTER_INFO_DEFAULT_GEAR_CARD : LongListItem);
    auto card = item->Get<GearInfoCard>();
    // Category and champ go in before Initialize, which reads both and would otherwise work with
    // those of the card's last use.
    card->GearCategory = category_;
    card->SetSelectedCharacterData(champ_);
    card->Initialize(isOwnLook ? champ_ : gearList_[index]);
    return item;
}

void GearInfoList::ForgetNews() {
    if (champ_) GearNotificationHelper::ClearAllNewGearReceivedOfType(category_);
}

NewNotificationId GearInfoList::BadgeOf(GearCategory category) {
    using enum NewNotificationId;
    // Indexed by the category's numeric value, so the order must follow GearCategory and a new
    // category needs its entry here.
    constexpr NewNotificationId ids[] = {INVENTORY_GEAR_HEAD, INVENTORY_GEAR_BODY, INVENTORY_GEAR_HAND_FEET,
                                         INVENTORY_GEAR_RACKET};
    return ids[static_cast<int>(category)];
}

void GearInfoList::SendNotification(GearCategory category, bool show) {
    auto& lists = *GearNotificationHelper::NewGearLists;
    // The set remembers which badges are on. Showing one twice inserts nothing the second time,
    // and hiding one that is off erases nothing, so the handler hears of real changes alone.
    bool changes = show ? lists.insert(category).second : lists.erase(category) > 0;
    if (changes) launchpad::NewNotificationHandler::Instance()->Notify(BadgeOf(category), show);
}

}
