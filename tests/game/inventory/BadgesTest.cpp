/*
 * Checks when the red marks of the inventory light up: on its button, its tabs and its gear slots.
 * News arrives in two ways, as a StaticBadge message or as an entry in GearNotificationHelper, and
 * NewNotificationHandler::Notify makes the badges look again. Place puts a badge on a button and
 * returns its visible mark, whose IsActive is what the tests read.
 */
#include "game/authentication/UserService.h"
#include "game/character/CharacterDataHandler.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/inventory/Register.h"
#include "game/inventory/badges/GearBadges.h"
#include "game/inventory/badges/InventoryBadges.h"
#include "game/ui/badges/Badge.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/badges/StaticBadge.h"
#include "game/ui/build/Build.h"
#include "tests/game/character/ChampTest.h"

using namespace inventory;
using namespace launchpad;
using gear::GearCategory;
using gear::GearNotificationHelper;
using enum NewNotificationId;

namespace {

class InventoryBadgesTest : public ChampTest {
protected:
    InventoryBadgesTest() {
        // The pass has to be owned for its id to count as news on the passes tab.
        Own({"ann DEFAULT", "pass MINT_PASS"});
        CharacterDataHandler::SelectedCharacter = Store().FindRevealed("ann");
    }

    // The badge goes on a button named after its id. Settings such as a category go into fill,
    // because a badge may decide whether to show as soon as it is placed.
    template <class T>
    Ref<NewNotificationUI> Place(NewNotificationId id, const std::function<void(T&)>& fill = nullptr) {
        return AddBadge<T>(Tappable(page_.body, std::string(EnumName(id)))->Owner(), id, true, fill)->notificationUI;
    }

    Page page_ = MakePage("Badges");
};

TEST_F(InventoryBadgesTest, TheInventorysBadgeWaitsForTheChamps) {
    // Sent before the badge exists, so the badge has to ask for the state and can't rely on
    // hearing the message.
    StaticBadge::Send(INVENTORY_CHAMP, true);
    auto badge = Place<CharacterInventoryTabNotification>(INVENTORY);
    // A whole second passes to show that the badge is waiting for the champs and isn't merely
    // late.
    app.Run(1);
    EXPECT_FALSE(badge->IsActive());
    CharacterDataHandler::AreAllCharactersLoaded = true;
    app.Run(0.1);
    EXPECT_TRUE(badge->IsActive());

    StaticBadge::Send(INVENTORY_CHAMP, false);
    // Notify says true and the mark goes out all the same: the badge takes the call as a reason to
    // check again, and the champ tab has no news left.
    NewNotificationHandler::Instance()->Notify(INVENTORY, true);
    app.Run(0.1);
    EXPECT_FALSE(badge->IsActive());
}

TEST_F(InventoryBadgesTest, EachTabTellsOfItsOwnNews) {
    auto champs = Place<CharacterInventoryChampTabNotification>(INVENTORY_CHAMP);
    auto passes = Place<CharacterInventoryPassesTabNotification>(INVENTORY_PASSES);
    auto market = Place<MarketplaceTabNotification>(MARKETPLACE);
    // Tells each badge that there is news and collects the letters of those that light up. Since
    // all are told the same, a difference can come only from what each finds for itself.
    auto look = [&] {
        for (auto id : {INVENTORY_CHAMP, INVENTORY_PASSES, MARKETPLACE})
            NewNotificationHandler::Instance()->Notify(id, true);
        std::string shown;
        for (const auto& [badge, sign] : {std::pair(champs, 'c'), {passes, 'p'}, {market, 'm'}})
            if (badge->IsActive()) shown += sign;
        return shown;
    };
    EXPECT_EQ(look(), "");
    // The id belongs to a pass, so the champs' tab stays dark.
    GearNotificationHelper::AddNewNftIds("pass");
    EXPECT_EQ(look(), "p");
    StaticBadge::Send(INVENTORY_CHAMP, true);
    EXPECT_EQ(look(), "cp");
}

TEST_F(InventoryBadgesTest, NewGearShowsOnItsSlotAndOnItsTab) {
    GearNotificationHelper::NewGearLists->insert(GearCategory::HEAD);
    auto slot = [&](GearCategory category, NewNotificationId id) {
        return Place<GearSlotNotification>(id, [=](auto& badge) { badge.category = category; })->IsActive();
    };
    EXPECT_TRUE(slot(GearCategory::HEAD, HEAD_GEAR_SLOT));
    EXPECT_FALSE(slot(GearCategory::BODY, OUTFIT_GEAR_SLOT));
    // Both tabs get the same notification id, so the category alone decides between them.
    auto tab = [&](GearCategory category) {
        return Place<GearTabNotification>(INVENTORY_GEAR_HEAD, [=](auto& badge) { badge.category = category; })
            ->IsActive();
    };
    EXPECT_TRUE(tab(GearCategory::HEAD));
    EXPECT_FALSE(tab(GearCategory::BODY));
}

TEST_F(InventoryBadgesTest, TheNextPlayerIsToldOfNoneOfTheFormerOnesItems) {
    // Subscribes to the change of user. Before this call the event below would clear nothing.
    inventory::Register();
    GearNotificationHelper::AddNewNftIds("pass");
    GearNotificationHelper::NewGearLists->insert(GearCategory::HEAD);
    (*authentication::UserService::OnUserChanged)("43");
    EXPECT_TRUE(GearNotificationHelper::GetSavedNftIds().empty());
    EXPECT_FALSE(GearNotificationHelper::ShouldShowNewGearNotification());
}

}
