// What a player does with his champs and gear, with hasty fingers and on a bad network.

#include "engine/scene/World.h"
#include "engine/text/Fill.h"
#include "game/authentication/UserService.h"
#include "game/backend/books/Books.h"
#include "game/backend/champs/ItemKinds.h"
#include "game/backend/champs/Training.h"
#include "game/backend/wallet/SampleAccount.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/gear/GearModelInfoUseCase.h"
#include "game/inventory/champ/info/CharacterInfo.h"
#include "game/inventory/champ/recruit/NFTCraftingUseCase.h"
#include "game/inventory/gear/CharacterInventoryGearInfo.h"
#include "game/inventory/gear/GearSlot.h"
#include "game/inventory/gear/InventoryGearInfoCard.h"
#include "game/launchpad/champ/DarizeCharacterInfoPanel.h"
#include "game/launchpad/deeplink/DeeplinkManager.h"
#include "game/marketplace/page/CharacterMarketplaceCard.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/PlayEvent.h"

namespace character {
namespace {

using namespace backend;
using ui::PanelManager;
using ui::PanelType;

/// Someone who can afford everything.
class Owner {
public:
    // Each test starts from the same wealth: the gifts are booked on the server behind the phone's
    // back, and the restart at the end makes the phone load them. Lost and unreadable answers are
    // the subject here, so messages with these words are announced as expected.
    Owner() {
        phone.Expect("Fail"), phone.Expect("Error"), phone.Expect("can't be read");
        phone.LaunchSignedIn(std::string(SampleAccount::Recruiter).substr(2)); // without the country
        // The user id is read from the phone's own services in the capture, before the work on the
        // server begins.
        phone.Server()([user = authentication::UserService::GetUserId().Str()](Backend& server) {
            TheBooks().Do([&] {
                auto& collections = server.Get<Collections>();
                server.Get<Training>().AddPoints(user, collections.Get(user, "default-1"), 30);
                // Two more champs, so that one can be sold and the other scrapped without one deed
                // taking away what the next one needs.
                for (const char* champ : {"Pim", "Odo"}) collections.Give(user, server.Get<ItemKinds>().Champ(champ));
                server.Get<Wallets>().Book(
                    user, "test", {.currency = "QEL", .deposit = 100'000, .virtuals = {{"COINS", 5000}}}, "Test");
            });
        });
        Restart();
    }
    void Restart() {
        phone.Restart();
        phone.WaitForButton("Contests");
        phone.Run(1);
    }

    static CharacterInfo& Info() {
        return *PanelManager::GetRegisteredPanel<CharacterInfoPanel>(PanelType::CharacterInfoPanel)->characterInfo;
    }
    // Leafs through the champs until the name fits. He must own such a champ, since nothing else
    // ends the loop.
    void ShowChamp(const std::string& name) {
        phone.Tap("Champs");
        phone.WaitForButton("Info");
        phone.Run(1);
        while (!Info().GetSelectedCharacter()->GetCharacterDisplayName(false).Str().starts_with(name))
            phone.Tap("›"), phone.Run(1);
    }
    void ShowSlot(gear::GearSubType subType) {
        ShowChamp("Dadiz");
        // The slots are indexed by the value of the GearSubType.
        phone.TapAt(MiddleOf(Info().gearSlots[static_cast<int>(subType)]));
        phone.Run(1);
    }
    void ShowSparePiece() {
        phone.Tap("Champs");
        phone.Tap("Inventory");
        phone.Run(1.5);
        phone.Tap("Gear");
        phone.Run(1);
        // A spare piece is the first one on a visible card that has no gearParentId, so no champ
        // wears it.
        for (const auto& card : FindAll<inventory::InventoryGearInfoCard>())
            if (card->ActiveAndEnabled() && !card->CharacterInfoData->gearParentId) {
                phone.TapAt(MiddleOf(card->Get<Rect>()));
                return phone.Run(0.6);
            }
        throw std::runtime_error("There is no spare piece");
    }

    /// What he owns, as his phone has it.
    static std::string Owned() {
        // The result is one text, so that a single comparison covers coins, QEL, champs, gear,
        // grades, offers and slots. An entry may read "x grade 2 for sale open:a,b shut:", with
        // the pieces in a slot after its colon.
        std::vector<std::string> items;
        for (const Items& list :
             {CharacterModelInfo::Instance()->Revealed(), CharacterModelInfo::Instance()->GearModelInfoDatas})
            for (const Item& item : list) {
                items.push_back(
                    Fill("{0} grade {1}{2}", item->characterId, item->grade, item->listed ? " for sale" : ""));
                for (const auto& slot : item->gearSlots)
                    items.back() += Fill(" {0}:{1}", slot.slotUnlock ? "open" : "shut", Join(slot.gears, ","));
            }
        // Sorted, because two loads may bring the same items in a different order.
        std::ranges::sort(items);
        auto& wallet = *wallet_and_xp::Wallet::Instance();
        return Fill("{0} coins, {1} QEL\n{2}", wallet.AmountOf("COINS"), wallet.RealBalance().ToString(),
                    Join(items, "\n"));
    }

    TestPhone phone{TestPhone::Wire::Memory, {.hasTraders = true}};
};

// A deed is split just before its last tap: prepare does everything up to the button that sends
// the call and returns where that button is. The test then decides how often to tap, and what the
// network does meanwhile.
struct Deed {
    const char* name;
    /// The call that does it.
    const char* call;
    /// Leads there, and answers the button.
    std::function<Vec2(Owner&)> prepare;
};

// The order matters: some tests take the purchase as Deeds[0] and the sale as Deeds[1]. Others do
// all deeds one after the other with the same player, so each must leave him able to do the next.
const Deed Deeds[] = {
    {"Buy", "buyNftInVM",
     [](Owner& owner) {
         owner.phone.Tap("Market");
         owner.phone.Run(2);
         auto card = FindAll<marketplace::CharacterMarketplaceCard>().at(0);
         owner.phone.Tap(card->CharacterInfoData->GetCharacterDisplayName(false).Str());
         // The heading has one space after BUY, the button with the price has two. The search
         // below tells them apart by that, without knowing the price.
         owner.phone.WaitForText("BUY THIS CHAMP?");
         for (const std::string& text : ShownTexts())
             if (text.starts_with("BUY  ")) return owner.phone.WaitForButton(text);
         throw std::runtime_error("No price");
     }},
    {"Sell", "listNftV1",
     [](Owner& owner) {
         owner.ShowChamp("Pim");
         owner.phone.Tap("Sell");
         owner.phone.Run(1);
         owner.phone.Type("1000");
         owner.phone.Tap("LIST FOR SALE");
         return owner.phone.WaitForButton("CONFIRM");
     }},
    {"Raise", "characterLevelUpdate",
     [](Owner& owner) {
         owner.ShowChamp("Dadiz");
         owner.phone.Tap("UPGRADE 250");
         return owner.phone.WaitForButton("CONFIRM");
     }},
    {"Recruit", "/craft",
     [](Owner& owner) {
         owner.ShowChamp("Aurora");
         owner.phone.Tap("Recruit");
         return owner.phone.WaitForButton("RECRUIT A NEW CHAMP");
     }},
    {"ScrapChamp", "/scrap",
     [](Owner& owner) {
         owner.ShowChamp("Odo");
         owner.phone.Tap("Scrap");
         // The button that opens the question and the one that confirms it read the same. The
         // second has time to appear first, so that the place returned is the confirming one. Both
         // deeds with gear at the end of the list work likewise.
         owner.phone.Run(1);
         return owner.phone.WaitForButton("Scrap");
     }},
    {"OpenSlot", "unlockGearSlot",
     [](Owner& owner) {
         owner.ShowSlot(gear::GearSubType::Feet);
         return owner.phone.WaitForButton("UNLOCK FOR 100");
     }},
    {"Equip", "/equip",
     [](Owner& owner) {
         owner.ShowSlot(gear::GearSubType::Headwear);
         // The first piece in the slot's list that nobody wears, since equipping the one already
         // worn would change nothing.
         for (const Item& piece : owner.Info().characterInventoryGearInfo->list->GearList())
             if (!piece->gearParentId) return MiddleOf(LabelReading(piece->GetCharacterDisplayName(false).Str()));
         throw std::runtime_error("No other hat");
     }},
    {"ImproveGear", "gears/upgrade",
     [](Owner& owner) {
         owner.ShowSparePiece();
         owner.phone.Tap("Upgrade");
         owner.phone.Run(0.6);
         return owner.phone.WaitForButton("Upgrade");
     }},
    {"ScrapGear", "/scrap",
     [](Owner& owner) {
         owner.ShowSparePiece();
         owner.phone.Tap("Scrap");
         owner.phone.Run(0.6);
         return owner.phone.WaitForButton("Scrap");
     }},
};

// Owner is a base rather than a member, so the tests can use its phone and its ways directly and
// pass themselves to prepare as an Owner. The inheritance is protected, which allows that
// conversion only within this class and those derived from it.
class ChampMishaps : public testing::Test, protected Owner {
protected:
    // Finds the way to the lobby from any popup or panel a deed may have left, by tapping what a
    // player would tap. It gives up after 30 rounds of 1.5 seconds, 45 in all, and then reports
    // the open panels and the texts on the screen.
    void GoHome() {
        for (int tries = 0; tries < 30; ++tries) {
            phone.Run(1.5);
            // The lobby on top isn't enough: a popup may still lie over it, and then the Champs
            // button can't be reached.
            if (PanelManager::TopPanel() == PanelType::LaunchpadPanel && phone.Shows("QUICK PLAY") &&
                CanBeReached(ControlReading("Champs")))
                return;
            // The order is a preference: the first of these that can be reached is tapped, so
            // rewards are collected before Home is tried. The back button is used only when none
            // can be reached.
            const char* ways[] = {"Collect", "COLLECT", "SEE REWARDS", "Tap to Skip", "OK", "Ok", "Home"};
            auto way = std::ranges::find_if(ways, [](const char* text) { return CanBeReached(ControlReading(text)); });
            way == std::end(ways) ? phone.PressBack() : phone.TapAt(MiddleOf(ControlReading(*way)));
        }
        throw std::runtime_error("No way leads home from " + Join(PanelManager::GetStack(), " over ") + ": " +
                                 Join(ShownTexts(), " | "));
    }
};

TEST_F(ChampMishaps, WhatFailsCostsNothingAndHastyFingersThenDoItOnce) {
    for (const Deed& deed : Deeds) {
        SCOPED_TRACE(deed.name);
        std::string before = Owned();
        // Once no answer comes at all, and once an answer has the status of success but a body
        // that isn't JSON. Neither request gets to the back end, so nothing he owns may change.
        for (WebResponse failure : {WebResponse{.status = 0}, {.status = 200, .body = "<html>"}}) {
            phone.Web().On("", deed.call, failure);
            phone.TapAt(deed.prepare(*this));
            phone.Run(1);
            GoHome();
            EXPECT_EQ(Owned(), before) << failure.status;
        }
        // From here on the call reaches the back end again, in place of the made-up failure.
        phone.Web().On("", deed.call, [this](const WebRequest& request) { return phone.PassOn(request); });
        // Counted after the failed attempts, so that only the hasty taps below make a difference.
        size_t calls = phone.CountCalls(deed.call);

        Vec2 button = deed.prepare(*this);
        phone.Web().Hold();
        // The answers are held back while he taps the same place three times, after pauses of 0,
        // 0.3 and 1 second, and presses back after each. Whatever the taps hit, one call may go
        // out.
        for (double pause : {0.0, 0.3, 1.0}) phone.TapAt(button), phone.Run(pause), phone.PressBack();
        phone.Web().Release();
        GoHome();
        EXPECT_EQ(phone.CountCalls(deed.call), calls + 1);
        EXPECT_NE(Owned(), before);
    }
    // What the phone has worked out for itself after all the deeds has to agree with what it loads
    // from the server at a new start.
    std::string before = Owned();
    Restart();
    EXPECT_EQ(Owned(), before);
}

TEST_F(ChampMishaps, AServerThatDoesNotAnswerHoldsNobodyAndWhatItDoesIsSeenLater) {
    for (const Deed& deed : Deeds) {
        SCOPED_TRACE(deed.name);
        std::string before = Owned();
        Vec2 button = deed.prepare(*this);
        // Only the call of this deed is held; the rest of the network goes on answering.
        phone.Web().Hold(deed.call);
        phone.TapAt(button);
        phone.Run(12);
        // The cross is tapped only if it can be reached, as the deeds don't all leave the same
        // screen behind after 12 seconds.
        if (CanBeReached(ControlReading("×"))) phone.Tap("×");
        GoHome();
        phone.Web().Release();
        phone.Run(1);
        // The late answer may open a popup over the lobby, so the way home is gone once more
        // before he looks at what he has.
        GoHome();
        EXPECT_NE(Owned(), before);
    }
}

TEST_F(ChampMishaps, AScrappedChampIsGoneAlsoWhenTheAnswerFindsHisOwnerOnTheCourt) {
    // The deed is looked up by name; comparing with a std::string compares the letters, not the
    // pointers.
    Vec2 button = std::ranges::find(Deeds, std::string("ScrapChamp"), &Deed::name)->prepare(*this);
    phone.Web().Hold("/scrap");
    phone.TapAt(button);
    phone.Run(12);
    phone.Tap("×");
    GoHome();
    // Counted before the answer is released, so the scrapped champ is still among them.
    size_t champs = CharacterModelInfo::Instance()->Revealed().size();
    phone.Tap("QUICK PLAY");
    WaitForCourt(phone);
    phone.Web().Release();
    phone.Run(1);
    EXPECT_EQ(CharacterModelInfo::Instance()->Revealed().size(), champs - 1);
}

TEST_F(ChampMishaps, WhoeverClosesTheAppInAPurchaseHasTheChampAtTheNextStart) {
    const Deed& buying = Deeds[0];
    size_t champs = CharacterModelInfo::Instance()->Revealed().size();
    Decimal balance = wallet_and_xp::Wallet::Instance()->RealBalance();
    // The purchase is made on the server, but the phone is told that nothing came back.
    phone.Web().On("", buying.call, [this](const WebRequest& request) {
        phone.PassOn(request);
        return WebResponse{.status = 0};
    });
    phone.TapAt(buying.prepare(*this));
    // Just long enough for the call to go out, far too short for the phone to ask what became of
    // it. The champ must come from the load at the next start.
    phone.Run(0.02);
    Restart();
    EXPECT_EQ(CharacterModelInfo::Instance()->Revealed().size(), champs + 1);
    EXPECT_LT(wallet_and_xp::Wallet::Instance()->RealBalance(), balance);
}

TEST_F(ChampMishaps, WhatHisOtherPhoneHasDoneIsNotPaidForAgainAndIsSeenThen) {
    // A second phone of the same account, on the same server. Outside of phone.App() the stores
    // and panels are now those of the other phone; within it they are those of the first.
    TestPhone other(TestPhone::Beside{phone});
    other.LaunchSignedIn(std::string(SampleAccount::Recruiter).substr(2));
    auto champ = [](const char* name) {
        // Searches the store of whichever phone is current. The name must be among the revealed
        // champs, as the result is used without a check.
        const Items& champs = CharacterModelInfo::Instance()->Revealed();
        return (*std::ranges::find(champs, name,
                                   [](const Item& one) { return one->GetCharacterDisplayName(false).Str(); }))
            ->characterId.Str();
    };
    // Aurora gets a further slot that isn't used, written straight into the books after both
    // phones have loaded her.
    phone.Server()([user = authentication::UserService::GetUserId().Str(), aurora = champ("Aurora")](Backend& server) {
        Json anotherSlot = Json().Set("slotId", 2).Set("isUsed", false);
        TheBooks().Do([&] {
            server.Get<Collections>().Get(user, aurora).EditMembers()["slots"].EditItems().push_back(anotherSlot);
        });
    });
    auto newestPiece = [] { return CharacterModelInfo::Instance()->GearModelInfoDatas.back()->characterId.Str(); };
    // The names lead to the deed the first phone prepares; the functions do the corresponding
    // thing on the other phone, through the use cases and without its screens.
    const std::pair<std::string_view, std::function<void()>> cases[] = {
        {"ImproveGear", [&] { gear::GearModelInfoUseCase::Instance()->UpgradeGear(newestPiece(), 0, nullptr); }},
        {"Recruit", [&] { NFTCraftingUseCase::CraftNft(champ("Aurora"), 0); }},
        // Then he can't be sold any more.
        {"Sell", [&] { CharactersModelInfoUseCase::Instance()->ScrapNFT(champ("Pim"), "NFT", nullptr); }},
    };
    for (const auto& [name, act] : cases) {
        SCOPED_TRACE(name);
        // The first phone stands before the last tap already when the other one acts, so what its
        // screen offers is out of date.
        Vec2 button = phone.App()([&] { return std::ranges::find(Deeds, name, &Deed::name)->prepare(*this); });
        act();
        other.Run(1);
        // Restarted, so that what it owns is what the server says. This becomes the measure for
        // the first phone.
        other.Restart();
        other.WaitForPanel(PanelType::LaunchpadPanel);
        // The capture runs before the switch, so bought is what the other phone owns, while the
        // Owned() in the wait below reads the first phone.
        phone.App()([&, bought = Owned()] {
            phone.Run(6); // he may have heard of it by now
            phone.TapAt(button), phone.Run(1), GoHome();
            phone.WaitFor("what the other phone has bought, and no more", [&] { return Owned() == bought; });
        });
    }
}

TEST_F(ChampMishaps, WhoJoinsHimOnAnotherPhoneComesToThisOneToo) {
    TestPhone other(TestPhone::Beside{phone});
    other.LaunchSignedIn(std::string(SampleAccount::Recruiter).substr(2));
    for (const char* name : {"Buy", "Recruit"}) {
        SCOPED_TRACE(name);
        std::string owned = phone.App()([&] {
            // The first phone has to learn what it gained from the answer to its own call, without
            // asking for all champs again.
            size_t asked = phone.CountCalls("fetchUserCharacters");
            phone.TapAt(std::ranges::find(Deeds, std::string_view(name), &Deed::name)->prepare(*this));
            phone.Run(6), GoHome();
            EXPECT_EQ(phone.CountCalls("fetchUserCharacters"), asked);
            return Owned();
        });
        // Read outside of phone.App(), so this is the other phone, which nobody has touched: it
        // must have heard of the new champ by itself.
        EXPECT_EQ(Owned(), owned);
    }
}

TEST_F(ChampMishaps, WhatTheServerDidThoughItsAnswerWasLostIsSeenAlsoWithoutARestart) {
    for (const Deed& deed : Deeds) {
        // Each deed is done on the server but answered with a 504. The phone has to find out on
        // its own, since no restart comes before its state is noted.
        phone.Web().On("", deed.call, [this](const WebRequest& request) {
            phone.PassOn(request);
            return WebResponse{.status = 504};
        });
        phone.TapAt(deed.prepare(*this));
        GoHome();
    }
    std::string seen = Owned();
    Restart();
    EXPECT_EQ(Owned(), seen);
}

TEST_F(ChampMishaps, WhoTriesAgainAfterALostAnswerPaysForThatGradeOnly) {
    phone.Web().On("", "gears/upgrade", [this](const WebRequest& request) {
        // Both requests are passed on, and only the first loses its answer. The one in progress is
        // already counted here, so a count of 1 means the first.
        WebResponse answer = phone.PassOn(request);
        return phone.CountCalls("gears/upgrade") == 1 ? WebResponse{.status = 504} : answer;
    });
    Vec2 button = std::ranges::find(Deeds, std::string("ImproveGear"), &Deed::name)->prepare(*this);
    phone.TapAt(button);
    phone.Tap("Ok");
    phone.Run(1);
    // Noted before the second try, when the grade has already been paid for once.
    std::string bought = Owned();
    phone.TapAt(button);
    phone.Run(1);
    GoHome();
    // The second request does go out, yet neither the coins nor the grade may change by it: it
    // asks for the grade he already has.
    EXPECT_EQ(phone.CountCalls("gears/upgrade"), 2);
    EXPECT_EQ(Owned(), bought);
}

TEST_F(ChampMishaps, WhoLeavesAfterALostAnswerReadsTheNextGradesPrice) {
    phone.Web().On("", "gears/upgrade", [this](const WebRequest& request) {
        phone.PassOn(request);
        return WebResponse{.status = 504};
    });
    phone.TapAt(std::ranges::find(Deeds, std::string("ImproveGear"), &Deed::name)->prepare(*this));
    phone.Tap("Ok");
    // Leaving the upgrade and opening it again must show the price after the grade that was
    // bought, though the phone only ever got a 504 for it.
    phone.PressBack();
    phone.Run(1);
    phone.Tap("Upgrade");
    phone.WaitForText("600");
}

TEST_F(ChampMishaps, WhatWasTradedWithoutAnAnswerIsSeenOnceTheNetworkIsBack) {
    for (const Deed& trade : {Deeds[0], Deeds[1]}) {
        SCOPED_TRACE(trade.name);
        // The network goes away while the trade is being answered, so any question the phone asks
        // afterwards fails too. It has 10 seconds to catch up once it is online again.
        phone.Web().On("", trade.call, [this](const WebRequest& request) {
            phone.PassOn(request);
            phone.SetOffline(true);
            return WebResponse{.status = 0};
        });
        phone.TapAt(trade.prepare(*this));
        phone.Run(5);
        phone.SetOffline(false);
        phone.Run(10);
        GoHome();
        std::string seen = Owned();
        Restart();
        EXPECT_EQ(Owned(), seen);
    }
}

TEST_F(ChampMishaps, WhoFollowsALinkFromALockedSlotCanStillGoBack) {
    ShowChamp("Odo");
    phone.TapAt(MiddleOf(Info().gearSlots[static_cast<int>(gear::GearSubType::Feet)]));
    phone.WaitForText("Your champ can't wear shoes yet.");
    // The link comes while the message about the slot is open. The quests are pushed above the
    // champ, so back has to lead to him first and to the lobby next.
    launchpad::DeeplinkManager::Instance()->HandleDeeplink({"/Quests", {}, "push"});
    phone.WaitForPanel(PanelType::ChallengeLobbyPanel);
    for (PanelType below : {PanelType::CharacterInfoPanel, PanelType::LaunchpadPanel}) {
        phone.PressBack();
        phone.WaitForPanel(below);
    }
}

}
}
