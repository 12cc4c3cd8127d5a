/*
 * Plays a player's ways through his inventory on a simulated phone, and checks the panel on top,
 * the selected champ and the texts on the screen. The fixture signs in and goes by the footer to
 * the inventory; the tests then tap on, or change the champ store directly and look at what the
 * lists make of it. Taps are mostly followed by a Run, which gives the screen time to settle
 * before the next look.
 */
#include "engine/scene/World.h"
#include "engine/ui/Widgets.h"
#include "game/backend/wallet/SampleAccount.h"
#include "game/character/ChampEvents.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterDisplayConfig.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/NftMarketplaceListingDto.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/inventory/cards/CharacterInventoryChampsInfo.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/support/TestPhone.h"

namespace inventory {
namespace {

using character::CharacterDataHandler;
using character::CharacterModelInfo;
using character::Item;
using launchpad::LaunchpadPanel;
using ui::PanelManager;
using ui::PanelType;

class Inventory : public testing::Test {
protected:
    /// As a player comes there: by the footer to his champ, and from him on.
    void Open(const std::string& number = TestPhone::Number) {
        phone.LaunchSignedIn(number);
        phone.WaitForButton("Contests");
        phone.Tap("Champs");
        phone.WaitForPanel(PanelType::CharacterInfoPanel);
        phone.Tap("Inventory");
        phone.WaitForButton("Passes");
        phone.Run(1);
    }
    static CharacterModelInfo& Store() { return *CharacterModelInfo::Instance(); }
    // Climbs from the label that shows the name to the card around it, so the name has to be on
    // the screen at that moment.
    static Ref<CharacterInventoryCard> CardOf(const std::string& name) {
        return LabelReading(name)->Owner().GetInParents<CharacterInventoryCard>();
    }
    /// A copy of a champ of his, as if it had just been pushed.
    static Item Add(const std::string& name, int number) {
        // The way through JSON makes a separate champ, not a second reference to the last revealed
        // one, which serves as the model and so must exist. Add("Third", 3) yields the characterId
        // "copy-3", an id raised by 3000 and a CreatedAt raised by 3.
        auto champ = FromJson<Item>(ToJson(*Store().Revealed().back()).ToString());
        champ->characterId = "copy-" + std::to_string(number);
        champ->id += number * 1000;
        champ->characterType = "NFT";
        champ->CreatedAt += number;
        champ->CharacterConfig()->display->Name = name;
        Store().revealedCharacterModelInfos->push_back(champ);
        return champ;
    }

    TestPhone phone{TestPhone::Wire::Memory};
};

TEST_F(Inventory, ATapOnACardLeadsToItsChampAndBack) {
    Open();
    ExpectNoScreenFaults("inventory-new-player");
    Vec2 play = phone.WaitForButton("Play");
    // Both taps go to where the button was first seen, 0.2 seconds apart, so the second meets
    // whatever the first has brought there. It must not disturb the start of the game.
    for (int taps = 0; taps < 2; ++taps) phone.TapAt(play), phone.Run(0.2);
    phone.Run(1);
    EXPECT_EQ((*CharacterDataHandler::SelectedCharacter)->GetCharacterDisplayName(false).Str(), "Korva");
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::LaunchpadPanel);
    CardOf("Korva")->transitionButton->onClick();
    phone.WaitForPanel(PanelType::CharacterInfoPanel);
    phone.Run(1);
    SavePictureIfAsked("inventory-champ");
    phone.PressBack();
    phone.Run(1.5);
    EXPECT_EQ(LaunchpadPanel::Registered()->CurrentPage(), ui::UiPage::CharacterInventory);
    EXPECT_TRUE(phone.Shows("Playing"));

    // To look at another one isn't to play with him.
    CardOf("Dadiz")->transitionButton->onClick();
    EXPECT_EQ((*CharacterDataHandler::SelectedCharacter)->GetCharacterDisplayName(false).Str(), "Korva");
    phone.WaitForPanel(PanelType::CharacterInfoPanel);
    phone.Run(1);
    phone.PressBack();
    phone.Run(1.5);
    phone.Tap("Passes");
    phone.Run(1);
    ExpectNoScreenFaults("inventory-passes");
}

TEST_F(Inventory, AnotherChampIsChosenOnTheScreenOfOne) {
    phone.LaunchSignedIn();
    phone.WaitForButton("Contests");
    phone.Tap("Champs");
    phone.WaitForPanel(PanelType::CharacterInfoPanel);
    // Every champ he has is marked as new, so that the picker has a reason to show "NEW".
    for (const Item& champ : Store().Revealed()) gear::GearNotificationHelper::AddNewNftIds(champ->characterId);
    // Tapped while a champ's screen is already open, the same footer button brings up the picker.
    phone.Tap("Champs");
    phone.WaitForText("Korva");
    phone.Run(1);
    EXPECT_TRUE(phone.Shows("NEW"));
    SavePictureIfAsked("champ-picker");
    phone.TapAt(MiddleOf(CardOf("Korva")->characterImage));
    phone.Run(1);
    SavePictureIfAsked("champ-picked");
    EXPECT_EQ((*CharacterDataHandler::SelectedCharacter)->GetCharacterDisplayName(false).Str(), "Korva");
    phone.Tap("×");
    phone.Run(1);
    EXPECT_TRUE(phone.Shows("KORVA"));
    EXPECT_TRUE(FindAll<CharacterInventoryCard>().empty());
}

TEST_F(Inventory, WhereTheLastRowHasRoomAWayLeadsToTheMarket) {
    constexpr const char* Way = "Find more champs on the market";
    auto expectMarket = [&] {
        phone.Tap(Way);
        phone.Run(2);
        EXPECT_EQ(PanelManager::TopPanel(), PanelType::LaunchpadPanel);
        EXPECT_EQ(LaunchpadPanel::Registered()->CurrentPage(), ui::UiPage::Marketplace);
        EXPECT_TRUE(phone.Shows("Market"));
    };
    Open();
    Add("Third", 3);
    // Add writes to the store only. The page is left for the passes and entered again before the
    // list is used.
    phone.Tap("Passes");
    phone.Run(1);
    phone.Tap("Champs");
    expectMarket();

    phone.Tap("Home");
    phone.Run(1);
    phone.Tap("Champs");
    phone.WaitForPanel(PanelType::CharacterInfoPanel);
    phone.Tap("Champs");
    phone.WaitForText("Third");
    phone.Run(1);
    // The picker's list is moved to index 3 before the way is tapped; on the inventory page it was
    // reached without that.
    FindAll<CharacterInventoryChampsInfo>().at(0)->list->MoveTo(3);
    expectMarket();
}

TEST_F(Inventory, ACollectorHasManyChamps) {
    Open(backend::SampleAccount::Collector + 2);
    Item newest = Store().SortCharactersInInventory().back();
    // A long name and an xp of nine digits strain the layout of the card. They are set after the
    // page was opened, hence the change to the passes and back before the check.
    newest->CharacterConfig()->display->Name = "Maximiliana the Unstoppable of Northumberland";
    newest->xp = 123456789;
    phone.Tap("Passes");
    phone.Run(1);
    phone.Tap("Champs");
    phone.Run(1);
    ExpectNoScreenFaults("inventory-many");
    auto list = FindAll<CharacterInventoryChampsInfo>().at(0)->list;
    EXPECT_GE(list->Count(), 100);
    list->MoveTo(list->Count() - 1);
    ExpectNoScreenFaults("inventory-end");
}

TEST_F(Inventory, ACardThatIsUsedForAnotherChampDoesNotOfferTheUpgradeOfTheFormer) {
    Open(backend::SampleAccount::Collector + 2);
    Item newest = Store().SortCharactersInInventory().back();
    // An xp that just equals nextLevelXp is enough for the upgrade to be offered.
    newest->xp = newest->nextLevelXp;
    auto list = FindAll<CharacterInventoryChampsInfo>().at(0)->list;
    // The list goes to index 20, to 0 and to 20 again. The label may show only in the middle
    // round, and there it has just 0.1 seconds to appear, while it gets a whole second to vanish.
    for (bool isInView : {false, true, false}) {
        list->MoveTo(isInView ? 0 : 20);
        phone.Run(isInView ? 0.1 : 1);
        EXPECT_EQ(phone.Shows("UPGRADE!"), isInView);
    }

    // He sees it also when he comes back from another one, whom he has raised.
    list->MoveTo(0);
    // Index 1 holds another champ than the one who is ready. Closing the upgrade popup is
    // announced on that champ's screen, and the offer on the first card has to outlast it.
    list->ShownItem(1)->Get<CharacterInventoryCard>()->transitionButton->onClick();
    phone.WaitForPanel(PanelType::CharacterInfoPanel);
    (*character::ChampEvents::OnUpgradePopupHide)(true);
    phone.PressBack();
    phone.WaitForText("UPGRADE!");
}

TEST_F(Inventory, PassesAreSoldFromTheirCards) {
    Open(backend::SampleAccount::Recruiter + 2);
    SavePictureIfAsked("inventory-rich");
    phone.Tap("Passes");
    phone.Run(1);
    ExpectNoScreenFaults("inventory-rich-passes");
    // Only the way to the sale is played here; nothing is confirmed.
    phone.Tap("CHAMP RECRUIT PASS");
    phone.Run(1);
    SavePictureIfAsked("inventory-sell-pass");
}

}
}
