/*
 * Has a player improve and scrap a piece of gear, and scrap a champ, and checks coins, grades and
 * what is left, on the phone and for the gear also after a restart. The fixture opens the gear
 * page and finds a piece nobody wears; the first test takes it through upgrade and scrapping in
 * turn. The second gives him a champ on the server, selects that champ and scraps him, so that the
 * screen and the selection both need a successor.
 */
#include "engine/ui/Widgets.h"
#include "game/authentication/UserService.h"
#include "game/backend/champs/Collections.h"
#include "game/backend/champs/ItemKinds.h"
#include "game/bi/FakeStrellBi.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/inventory/champ/info/CharacterInfo.h"
#include "game/inventory/gear/InventoryGearInfoCard.h"
#include "game/launchpad/champ/DarizeCharacterInfoPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/PlayEvent.h"

namespace character {
namespace {

/// A player who improves what he needs and breaks up what he doesn't.
class Scrapping : public testing::Test {
protected:
    void OpenGear() {
        phone.WaitForButton("Contests");
        phone.Run(1);
        phone.Tap("Champs");
        phone.WaitForButton("Info");
        phone.Run(1);
        phone.Tap("Inventory");
        phone.Run(1.5);
        phone.Tap("Gear");
        phone.Run(1);
    }
    /// One that nobody wears.
    Item OpenSparePiece() {
        for (const auto& card : FindAll<inventory::InventoryGearInfoCard>()) {
            if (!card->ActiveAndEnabled() || card->CharacterInfoData->gearParentId) continue;
            phone.TapAt(MiddleOf(card->Get<Rect>()));
            phone.Run(0.6);
            return card->CharacterInfoData;
        }
        throw std::runtime_error("There is no spare piece");
    }
    static int Coins() { return wallet_and_xp::Wallet::Instance()->GetVirtualWallet("COINS")->Amount; }

    TestPhone phone{TestPhone::Wire::Memory};
};

TEST_F(Scrapping, APieceIsImprovedAndScrapped) {
    phone.LaunchSignedIn();
    OpenGear();
    Item piece = OpenSparePiece();
    // The id is kept on its own, because the piece is looked up by it after it has gone.
    std::string id = piece->characterId;
    ExpectNoScreenFaults("own-gear-details");
    int coins = Coins(), grade = piece->grade;
    phone.Tap("Upgrade");
    phone.Run(0.6);
    ExpectNoScreenFaults("own-gear-upgrade");
    // The same word again, now on the screen of the upgrade, where it buys the grade.
    phone.Tap("Upgrade");
    phone.Run(5);
    // Read from the piece found before the upgrade, so the new grade has to arrive in that object
    // and not just in a new one.
    EXPECT_EQ(piece->grade, grade + 1);
    EXPECT_LT(Coins(), coins);
    ExpectNoScreenFaults("own-gear-upgraded");

    coins = Coins();
    phone.Tap("Scrap");
    phone.Run(0.6);
    ExpectNoScreenFaults("own-gear-scrap");
    phone.Tap("Scrap");
    phone.Tap("Collect");
    phone.Run(5);
    EXPECT_GT(Coins(), coins);
    EXPECT_FALSE(CharacterModelInfo::Instance()->FindGear(id));
    ExpectNoScreenFaults("own-gear-left");
    // What he got for the piece is noted again before the restart, which then shows that the
    // server has the same balance.
    coins = Coins();
    phone.Restart();
    phone.WaitForButton("Contests");
    EXPECT_EQ(Coins(), coins);
    EXPECT_FALSE(CharacterModelInfo::Instance()->FindGear(id));
}

TEST_F(Scrapping, AChampIsScrappedAndAnotherOneTakesHisPlace) {
    phone.LaunchSignedIn();
    phone.Server()([user = authentication::UserService::GetUserId().Str()](backend::Backend& backend) {
        backend.Get<backend::Collections>().Give(user, backend.Get<backend::ItemKinds>().Champ("Pim"));
    });
    // The gift was made on the server, so the phone has to load his champs anew.
    phone.Restart();
    phone.WaitForButton("Contests");
    phone.Run(1);
    phone.Tap("Champs");
    phone.WaitForButton("Info");
    phone.Run(1);
    auto screen = PanelManager::GetRegisteredPanel<CharacterInfoPanel>(PanelType::CharacterInfoPanel);
    phone.Tap("Scrap");
    phone.Run(0.5);
    SavePictureIfAsked("own-champ-never");
    // Asks the screen each time, since the champ on it changes with the arrows and with the
    // scrapping.
    auto shown = [&] { return screen->characterInfo->GetSelectedCharacter(); };
    while (!shown()->IsMinted()) phone.Tap("›"), phone.Run(1);
    // Makes him the selected champ too; otherwise scrapping him would not show that the selection
    // moves on.
    phone.Tap("Play with this champ");
    phone.Run(1);
    Item champ = shown();
    phone.Tap("Scrap");
    phone.Run(1);
    // He changes his mind once. The question must open again and still work after it was closed.
    phone.Tap("×");
    phone.Run(1);
    phone.Tap("Scrap");
    phone.Run(1);
    ExpectNoScreenFaults("own-champ-scrap");
    // Put in place only now, so that the views before the scrapping aren't counted. His successor
    // has to be reported as viewed once, not once for each refresh.
    auto analytics = FakeStrellBi::Use();
    phone.Tap("Scrap");
    phone.Tap("Collect");
    phone.Run(5);
    auto isView = [](auto& event) { return event.starts_with("nft_view str_field0=view_open str_field10="); };
    EXPECT_EQ(std::ranges::count_if(analytics->Sent(), isView), 1);
    ExpectNoScreenFaults("own-champ-left");
    EXPECT_NE(shown()->characterId, champ->characterId);
    EXPECT_NE((*CharacterDataHandler::SelectedCharacter)->characterId, champ->characterId);
    EXPECT_FALSE(CharacterModelInfo::Instance()->FindRevealed(champ->characterId));
    EXPECT_TRUE(screen->tabController->IsTabSelected("Info"));
}

}
}
