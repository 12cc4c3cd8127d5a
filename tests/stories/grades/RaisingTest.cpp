/*
 * Takes a champ from a full bar through the upgrade offer, its confirmation and its rewards, and
 * through the ways in which that can fail or be left. The fixture prepares the champ on the
 * server, restarts the app so that it loads him, and notes in one string how each upgrade flow
 * ends. Some tests play the whole path against the server, others change the champ or wallet that
 * the app holds in memory and look at a single screen or popup. The champ must be changed before
 * the screen that shows him is opened.
 */
#include "engine/sound/AudioSource.h"
#include "game/authentication/UserService.h"
#include "game/backend/books/Books.h"
#include "game/backend/champs/Training.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/inventory/champ/levelup/ChampStatReward.h"
#include "game/inventory/champ/levelup/CharacterUpgradeInfoView.h"
#include "game/inventory/champ/levelup/CharacterUpgradeView.h"
#include "game/inventory/champ/stats/CharacterStatRow.h"
#include "game/inventory/gear/GearSlot.h"
#include "game/inventory/spare/CharacterUpgradeFeedbackPopup.h"
#include "game/inventory/spare/CharacterUpgradeGearRewardPopup.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/TestPhone.h"

using namespace engine;
using namespace character;
using gameContent::RewardType;

namespace {

/// A player whose champ is at the last tier of his first grade.
class Raising : public testing::Test {
protected:
    // Carries the fee, so a changed price breaks the tests here. The same 250 comes back in the
    // coins at the end and in "20/250".
    static constexpr const char* Offer = "UPGRADE 250";

    // The order matters: the user id exists only after the sign-in, the points are given on the
    // server behind the app's back, and the restart makes the app load them. The champ is fetched
    // after that, so that it is the object the screens now use.
    Raising() {
        phone.LaunchSignedIn();
        phone.Server()([user = authentication::UserService::GetUserId().Str()](backend::Backend& backend) {
            using namespace backend;
            TheBooks().Do([&] {
                backend.Get<Training>().AddPoints(user, backend.Get<Collections>().Get(user, "default-1"), 30);
            });
        });
        phone.Restart();
        phone.WaitForButton("Champs");
        champ = *CharacterDataHandler::SelectedCharacter;
        // Adds a word per ended flow, so comparing the whole string also proves that the flow
        // ended just once.
        listening = battle::ICharacterUpgradeInfoView::OnUpgradeFlowComplete->Add(
            [this](bool success) { ends += success ? "raised " : "left "; });
    }

    /// His screen.
    void Open() {
        phone.Tap("Champs");
        phone.WaitForPanel(ui::PanelType::CharacterInfoPanel);
    }
    /// As his screen shows them.
    static std::map<std::string, int> Strengths() {
        std::map<std::string, int> shown;
        // Reads the numbers off the labels and not from the champ's data, so a row that wasn't
        // refreshed is noticed.
        for (const auto& row : FindAll<CharacterStatRow>())
            shown[row->statLabel->text] = std::stoi(row->statTotalText->text);
        return shown;
    }
    static int Coins() { return wallet_and_xp::Wallet::Instance()->GetVirtualWallet()->Amount; }

    TestPhone phone;
    Item champ;
    std::string ends;
    // Declared last and so destroyed first, while the string that its lambda writes to still
    // exists.
    Subscription listening;
};

TEST_F(Raising, AFullBarOffersTheNextGradeAndItsPagesFollow) {
    int coins = Coins();
    Open();
    SavePictureIfAsked("champ-bar-fills");
    // The bar is still filling right after the screen has opened, and the offer must wait for it.
    EXPECT_FALSE(phone.Shows(Offer));
    phone.WaitForButton("Info");
    // Visits a gear slot and comes back while the bar may still be on its way. The offer has to
    // appear all the same.
    phone.TapAt(MiddleOf(FindAll<inventory::GearSlot>().at(0)));
    phone.Tap("×");
    phone.WaitForButton(Offer);
    ExpectNoScreenFaults("champ-ready");
    phone.Tap("Champs");
    phone.WaitForText("UPGRADE!");
    phone.Tap("×");
    phone.Run(0.5);
    EXPECT_TRUE(phone.Shows(Offer)) << "he has only looked";
    // Looks at another champ and then at the one with the full bar, each with his own points. The
    // offer awaited next belongs to the page that the last choice leaves open.
    for (auto [name, points] : {std::pair("Korva", "40/100"), {"Dadiz", "100/100"}}) {
        for (const char* button : {"Champs", name, "×"}) phone.Tap(button), phone.Run(0.5);
        phone.WaitForText(points);
    }
    phone.WaitForButton(Offer);
    auto strengths = Strengths();
    phone.Tap(Offer);
    phone.Run(2);
    ExpectNoScreenFaults("champ-upgrade");

    // Keeps the place, so that the second tap lands there even if the button is gone by then.
    // Together with the back key this is a player in a hurry, and still only one request may reach
    // the server.
    Vec2 confirm = phone.WaitForButton("CONFIRM");
    phone.TapAt(confirm);
    phone.TapAt(confirm);
    phone.PressBack();
    phone.WaitForText("GRADE 2");
    phone.WaitForText("STRONGER");
    phone.PressBack();
    ExpectNoScreenFaults("champ-stronger");
    // Adds the promised gains to the strengths read before. A row at 40 with a gain of "+5" must
    // read 45 in the end; std::stoi takes the plus sign.
    for (const auto& gain : FindAll<ChampStatReward>())
        strengths[gain->statNameText->text] += std::stoi(gain->effectedStatText->text);
    phone.Tap("SEE REWARDS");
    phone.WaitForText("Collect");
    EXPECT_EQ(phone.CountCalls("characterLevelUpdate"), 1);
    EXPECT_EQ(ends, "raised ");
    EXPECT_FALSE(phone.Shows("GRADE 2"));
    EXPECT_EQ(champ->GetCurrentGrade(false), 2);
    phone.Tap("Collect");
    phone.Run(4);
    EXPECT_FALSE(phone.Shows(Offer));
    EXPECT_TRUE(phone.Shows("TIER 1"));
    EXPECT_TRUE(phone.Shows("NEXT REWARD AT TIER 3: 175")) << "the next tier brings nothing";
    ExpectNoScreenFaults("champ-raised");
    EXPECT_EQ(Strengths(), strengths);

    // After the restart grade and coins come from the server, so they show that the upgrade was
    // stored and paid for once.
    phone.Restart();
    phone.WaitForButton("Champs");
    EXPECT_EQ((*CharacterDataHandler::SelectedCharacter)->GetCurrentGrade(false), 2);
    EXPECT_EQ(Coins(), coins - 250);
}

TEST_F(Raising, ARefusedUpgradeCanBeTriedAgainOrLeft) {
    champ->SetRarity("EPIC");
    Open();
    // A very long name, set before the popup opens, to see whether the layout can hold it.
    champ->CharacterConfig()->display->Name = "Bartholomew the Unbeatable of Northern Harbour";
    phone.Tap(Offer);
    phone.WaitForText("1 New Gear Slot unlocked");
    ExpectNoScreenFaults("champ-upgrade-gear-slot");
    // Caught by reference, so a single handler gives a failure without any status first and a 500
    // next.
    int status = 0;
    phone.Web().On("POST", "*/characterLevelUpdate?*",
                   [&](const WebRequest&) { return WebResponse{.status = status, .body = "<html>"}; });
    for (int failure : {0, 500}) {
        status = failure;
        phone.Tap("CONFIRM");
        phone.WaitForText("UPGRADE FAILED");
        phone.Run(1.5);
    }
    phone.Web().On("POST", "*/characterLevelUpdate?*",
                   [&](const WebRequest& request) { return phone.PassOn(request); });
    phone.PressBack();
    phone.Run(1);
    // Neither of the two failures has ended the flow; only the back key did, and it left one word.
    EXPECT_EQ(ends, "left ");
    phone.Tap(Offer);
    phone.Tap("CONFIRM");
    phone.WaitForText("GRADE 2");
}

TEST_F(Raising, WhoeverCantPayReadsWhatHeLacks) {
    Open();
    phone.WaitForButton(Offer);
    // Changes a copy and puts it back, so only the app believes in 20 coins. The server is not
    // asked here.
    wallet_and_xp::VirtualWallet wallet = *wallet_and_xp::Wallet::Instance()->GetVirtualWallet();
    wallet.Amount = 20;
    wallet_and_xp::Wallet::Instance()->SetVirtualWallet(wallet, true);
    phone.Tap(Offer);
    phone.Run(2);
    EXPECT_TRUE(phone.Shows("20/250"));
    EXPECT_TRUE(phone.Shows("INSUFFICIENT FUNDS"));
    ExpectNoScreenFaults("champ-upgrade-poor");
    phone.PressBack();
    phone.Run(1);
    EXPECT_EQ(ends, "left ");
}

TEST_F(Raising, AtTheHighestGradeAllIsFull) {
    // Grades count from zero in this field, so the highest is one less than their number. The
    // values are set on the object that the screen reads, before it opens.
    champ->grade = champ->maxGradeCount - 1;
    champ->nextGradeChangeLevel = -1;
    champ->level = 24; // the very last one, which has no fee
    champ->nextLevelXp += 100;
    Open();
    phone.WaitForText("MAXED OUT");
    EXPECT_FALSE(phone.Shows(Offer));
    ExpectNoScreenFaults("champ-highest-grade");

    phone.Run(2);
    phone.TapAt(MiddleOf(FindAll<inventory::GearSlot>().at(0)));
    phone.Tap("×");
    phone.Run(2);
    // The sound plays when the bar has filled. A second one would mean that it filled again on the
    // return from the gear.
    EXPECT_EQ(std::ranges::count(AudioSource::PlayedNames(), "meter_Filled"), 1) << "he has only looked at his gear";
}

TEST_F(Raising, NewGearSlotsComeFirstThenTwoRecruitSlotsAPageWhichTurnByThemselves) {
    champ->SetRarity("EPIC");
    champ->grade = 1;
    auto info = std::make_shared<CharacterUpgradeInfo>();
    info->CharacterInfoData = champ;
    // Five slot rewards make up the three pages that turn by themselves. The coins are no slot and
    // must be left for the callback.
    info->rewardsLists.assign(5, {.rewardType = RewardType::Slots, .amount = 1});
    info->rewardsLists.push_back({.rewardType = RewardType::VirtualCurrency, .amount = 5});
    // Empty until the callback has run, so a popup that never reports back can't pass for one with
    // nothing left.
    std::optional<size_t> left;
    rewards::InstantiatePopup<CharacterUpgradeView>(CharacterUpgradeView::Template)
        ->Initialize(info, [&](const gameContent::Costs& rest) { left = rest.size(); });
    phone.WaitForText("NEW GEAR SLOT");
    phone.WaitForText("Headwear");
    ExpectNoScreenFaults("champ-gear-slots");
    phone.WaitForText("NEW RECRUIT SLOT");
    ExpectNoScreenFaults("champ-recruit-slots");
    phone.Run(4);
    EXPECT_FALSE(phone.Shows("SEE REWARDS")) << "two of three pages";
    phone.Run(5);
    phone.Tap("SEE REWARDS");
    phone.Run(1);
    // Just the coins are handed on for the popup that comes next.
    EXPECT_EQ(left, 1);
}

TEST_F(Raising, PopupsThatNobodyOpensWork) {
    auto info = std::make_shared<CharacterUpgradeInfo>();
    info->CharacterInfoData = champ;
    info->rewardsLists = {{.rewardType = RewardType::VirtualCurrency, .amount = 1500, .currencyType = "VirtualCoin"},
                          {.rewardType = RewardType::XPMultiplier, .amount = 2}};
    auto feedback = CharacterUpgradeFeedbackPopup::Make();
    bool isHidden = false;
    feedback->Initialize(info, false);
    feedback->ShowPopup(0, [&] { isHidden = true; });
    ExpectNoScreenFaults("spare-feedback");
    phone.Tap("COLLECT");
    phone.Run(2);
    EXPECT_TRUE(isHidden);

    auto gear = CharacterUpgradeGearRewardPopup::Make();
    gear->ShowPopup(CharacterModelInfo::Instance()->GearModelInfoDatas.front(), false);
    ExpectNoScreenFaults("spare-gear");
    phone.Tap("COLLECT");
    phone.Run(1);
    // The handle turns false once its object is destroyed, which shows that the popup has cleared
    // itself away.
    EXPECT_FALSE(gear);
}

}
