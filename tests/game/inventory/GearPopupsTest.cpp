/*
 * Plays through the popups around one piece of gear: details, upgrade, abilities, scrapping and
 * the announcement of a new piece. The fixture sets up prices, a wallet, two champs, the ability
 * and template data and the bat itself; the tests then tap buttons and check labels, web requests
 * and the bat's state. Answers from the server are set up before the tap that asks for them, and
 * app.web.Hold and Release stretch the wait so that a test can look at it or act during it. The
 * details and upgrade popups both have a button reading "Upgrade", so the first press opens the
 * popup and the second one buys; "Scrap" works the same way.
 */
#include "game/bi/FakeStrellBi.h"
#include "game/character/CharacterDataHandler.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/gear/GearAbilityManager.h"
#include "game/inventory/champ/scrap/GearScrapPopup.h"
#include "game/inventory/champ/scrap/ScrapPopups.h"
#include "game/inventory/gear/GearEvents.h"
#include "game/inventory/gear/popups/GearAbilitiesPopup.h"
#include "game/inventory/gear/popups/GearAbilityUI.h"
#include "game/inventory/gear/popups/GearDetailsPopup.h"
#include "game/inventory/gear/popups/GearPopups.h"
#include "game/inventory/gear/popups/GearRewardPopup.h"
#include "game/inventory/gear/popups/GearUpgradePopup.h"
#include "game/inventory/rewards/Register.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/ui/SharedViews.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/Patience.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/game/character/ChampTest.h"
#include "tests/support/Screens.h"

using namespace inventory;
using core::BackKeyBlock;
using gameContent::Costs;
using gameContent::RewardType;

namespace {

// Gives the same fees whatever the item is. Each call copies the list as it stands, so a test can
// change upgrade or scrap before it opens a popup.
class Prices : public FixedFees {
public:
    using FixedFees::FixedFees;
    Fee GetGearUpgradeFees(const CharacterModelInfoData&) const override { return std::make_shared<Costs>(upgrade); }
    Fee GetGearScrapRewardsLists(const CharacterModelInfoData&) const override {
        return std::make_shared<Costs>(scrap);
    }

    Costs upgrade{{.rewardType = RewardType::VirtualCurrency, .amount = 1200, .currencyType = "COINS"},
                  {.rewardType = RewardType::VirtualCurrency, .amount = 25, .currencyType = "PUSH_S"}};
    Costs scrap{{.rewardType = RewardType::VirtualCurrency, .amount = 10, .currencyType = "ANY_S"},
                {.rewardType = RewardType::VirtualCurrency, .amount = 1500, .currencyType = "COINS"}};
};

/// Rex wears a bat of the second of five grades.
class GearPopups : public ChampTest {
protected:
    GearPopups() {
        SceneObject::Make()->Add<PanelManager>();
        SceneObject::Make()->Add<gear::GearAbilityManager>();
        MakeSharedViews();
        MakePage("Gear", {.title = "GEAR"});
        RegisterGearPopups();
        character::RegisterScrapPopups();
        rewards::Register();
        SetRemote("PRE_SCRAP_MIN_REWARD_PERCENTAGE", R"({"minPercentage": 10, "maxPercentage": 10})");
        SetRemote("PRE_SCRAP_MAX_REWARD_PERCENTAGE", R"({"minPercentage": 10, "maxPercentage": 10})");
        // The fixture and ItemFees::Current share one object, which is why changes made through
        // prices reach the popups.
        ItemFees::Current = prices = std::make_shared<Prices>(1, 1'000'000);
        Hold("COINS", 5000);
        Hold("PUSH_S", 100);
        Own({"rex DEFAULT Server", "max NFT Server"});
        rex = Store().FindRevealed("rex");
        for (auto [id, level] : {std::pair("smash", "Smash"), {"curse", "Heavy Feet"}}) {
            auto ability = std::make_shared<gear::GearAbilities>();
            ability->Id = id;
            // id is a plain character pointer; the std::string makes this a comparison of the
            // text, not of addresses.
            ability->Target = id == std::string("smash") ? "PLAYER" : "OPPONENT";
            ability->Type = "CONSTANT";
            ability->Metadata = {.Name = level, .Description = "Makes the second shot of a rally much harder to reach"};
            gear::GearModelInfo::Instance()->GearAbilityData.SetMap[id] = ability;
        }
        auto kind = std::make_shared<gear::GearModelInfoData>();
        kind->Name = "bat";
        kind->SubType = "Racket";
        kind->Rarity = "LEGENDARY";
        kind->SetId = "TIGER";
        kind->SeasonId = 3;
        kind->Display.Name = "Champion's Bat of the Northern Lights";
        kind->Abilities = {{"grade", "Grade 2", 3}, {"smash", "None", 3}, {"curse", "None", 2}};
        // Added last, so a test can reach the bat's template as back() and change it before
        // opening the popups.
        gear::GearModelInfo::Instance()->GearTemplateData.push_back(kind);
        bat = ReadItem("bat GEAR Server");
        bat->CharacterConfig()->display->Name = "Champion's Bat of the Northern Lights";
        bat->CharacterConfig()->display->Description = "Strung by hand where the nights are long.";
        bat->SetRarity("LEGENDARY");
        bat->gearSubType = "Racket";
        bat->nftTemplateName = "bat";
        bat->nftSetId = "TIGER";
        bat->seasonId = 3;
        bat->grade = 1;
        // A worn piece can't be scrapped, so the scrap tests set this back to 0 before they open
        // the details.
        bat->gearParentId = rex->id;
        bat->GearAbilities = {{"grade", "Grade 2", 3}, {"smash", "None", 3}, {"curse", "None", 2}};
        Store().GearModelInfoDatas.push_back(bat);
    }
    // Sets the amount held instead of adding to it: 5 after the fixture's 100 PUSH_S leaves 5.
    static void Hold(const char* currency, int amount) {
        wallet_and_xp::Wallet::Instance()->SetVirtualWallet({.Amount = amount, .CurrencyType = currency}, true);
    }
    void Open(const char* from = "InventoryGear") {
        (*GearEvents::ShowDetails)(bat, rex, from);
        app.Run(0.5);
    }
    // Leaves time for a popup to open or close after the tap. Where the moment right after a tap
    // matters, the tests call TapButton alone.
    void Press(const char* button) {
        TapButton(button);
        app.Run(0.6);
    }
    // A later answer for the same address takes the place of an earlier one, so an upgrade that
    // failed with status 500 can succeed on the next try.
    void AnswerUpgrade(int grade) {
        app.web.On("POST", "/gears/upgrade?",
                   {.status = 200, .body = Json(MakeItem("bat GEAR")).Set("grade", grade).ToString()});
    }
    int Calls(std::string_view endpoint) const {
        return static_cast<int>(std::ranges::count_if(
            app.web.requests, [&](const WebRequest& request) { return Contains(request.url, endpoint); }));
    }

    std::shared_ptr<Prices> prices;
    Item rex, bat;
};

}

TEST_F(GearPopups, APieceGetsItsNextGradeAndTheDetailsFollow) {
    AnswerUpgrade(2);
    Open();
    ExpectNoScreenFaults("gear-details");
    EXPECT_TRUE(LabelReading("Smash"));
    EXPECT_TRUE(LabelReading("Season 3"));
    EXPECT_FALSE(ButtonReading("Scrap")->interactable) << "Rex wears it";
    TapButton("Upgrade");
    app.Run(0.5);
    ExpectNoScreenFaults("gear-upgrade");
    // Keeps the answer back, so that the back key can be seen to be blocked while the request is
    // under way.
    app.web.Hold();
    TapButton("Upgrade");
    EXPECT_TRUE(BackKeyBlock::AnyHeld());
    app.web.Release();
    app.Run(0.8);
    SavePictureIfAsked("gear-upgraded");
    // Long enough for the effect to end, after which the upgrade popup closes by itself and only
    // the details are left for the × below.
    app.Run(5);
    EXPECT_EQ(Calls("/gears/upgrade?"), 1);
    EXPECT_EQ(bat->grade, 2);
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
    EXPECT_THAT(FindAll<GearUpgradePopup>(), testing::IsEmpty());
    Press("×");
    EXPECT_FALSE(LabelReading("Smash"));
}

TEST_F(GearPopups, TheDetailsCanBeUsedWhileTheEffectOfAnUpgradeStillPlays) {
    AnswerUpgrade(2);
    Open();
    Press("Upgrade");
    Press("Upgrade");
    // About two seconds after the purchase the upgrade popup is still there with its effect, yet
    // the buttons of the details must already react.
    app.Run(1.5);
    ASSERT_THAT(FindAll<GearUpgradePopup>(), testing::SizeIs(1));
    Press("Abilities");
    EXPECT_TRUE(LabelReading("LEGENDARY RARITY"));
}

TEST_F(GearPopups, WhoCantPayReadsWhatIsMissing) {
    Hold("PUSH_S", 5);
    // The wallet was given neither currency, so both read 0 as the amount held. The five PUSH_S
    // are not shown towards ANY_S.
    for (auto [shard, amount] : {std::pair("SERVE_S", 7.0f), {"ANY_S", 9.0f}})
        prices->upgrade.push_back({.rewardType = RewardType::VirtualCurrency, .amount = amount, .currencyType = shard});
    Open();
    Press("Upgrade");
    ExpectNoScreenFaults("gear-upgrade-poor");
    EXPECT_TRUE(LabelReading("Insufficient Funds"));
    EXPECT_TRUE(LabelReading("5/25"));
    EXPECT_TRUE(LabelReading("0/7") && LabelReading("0/9"));
    // The press on the upgrade popup itself must send no request while the funds are short.
    Press("Upgrade");
    EXPECT_EQ(Calls("/gears/upgrade?"), 0);
}

TEST_F(GearPopups, AFailedUpgradeCanBeTriedAgain) {
    app.Expect("Gear Upgrade Failed");
    app.web.On("POST", "/gears/upgrade?", {.status = 500});
    Open();
    Press("Upgrade");
    Press("Upgrade");
    EXPECT_EQ(bat->grade, 1);
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
    // Closes the message about the failure. The upgrade popup is still open beneath it, so a
    // single press is enough to try again.
    PopUp::Close();
    app.Run(0.5);
    AnswerUpgrade(2);
    Press("Upgrade");
    EXPECT_EQ(bat->grade, 2);
}

TEST_F(GearPopups, AnUpgradeThatIsAnsweredLateLeavesThePieceThatIsOpenByThen) {
    AnswerUpgrade(2);
    Open();
    Press("Upgrade");
    app.web.Hold();
    Press("Upgrade");
    // Once Patience has run out the popups can be closed although the answer is still due, first
    // the upgrade popup and then the details.
    app.Run(Patience);
    for (int popup = 0; popup < 2; ++popup) Press("×");
    auto cap = ReadItem("cap GEAR Server");
    cap->CharacterConfig()->display->Name = "Cap";
    (*GearEvents::ShowDetails)(cap, rex, "InventoryGear");
    // The late answer still raises the bat to grade 2, but the details must go on showing the cap
    // opened in the meantime.
    app.web.Release();
    app.Run(0.5);
    EXPECT_EQ(bat->grade, 2);
    EXPECT_TRUE(LabelReading("Cap"));
}

TEST_F(GearPopups, TheHighestGradeAndTheAbilities) {
    // Grades count from 0, so 4 is the last of five. The details are opened for rex while max
    // wears the bat, hence the label about another champ.
    bat->grade = 4;
    bat->gearParentId = Store().FindRevealed("max")->id;
    Open();
    ExpectNoScreenFaults("gear-details-maxed");
    EXPECT_TRUE(LabelReading("Fully upgraded"));
    EXPECT_TRUE(LabelReading("Another champ wears it"));
    EXPECT_FALSE(LabelReading("Upgrade"));
    Press("Mint");
    EXPECT_TRUE(LabelReading("Coming Soon"));
    Press("Abilities");
    ExpectNoScreenFaults("gear-abilities");
    EXPECT_TRUE(LabelReading("LEGENDARY RARITY"));
    Press("×");
    EXPECT_TRUE(LabelReading("Fully upgraded"));
}

TEST_F(GearPopups, AnAbilityTellsHowLongAndHowOftenItWorksInAMatch) {
    gear::GearModelInfo::Instance()->GearTemplateData.back()->Ammo = 3;
    auto smash = gear::GearModelInfo::Instance()->GearAbilityData.GetDataWithKey("smash");
    smash->Type = "ACTIVE";
    // The duration is picked by the bat's grade, counted from 0: grade 1 takes the second entry, 9
    // seconds. The number of times comes from the template's Ammo.
    smash->DurationByGrade = {8, 9};
    Open();
    Press("Abilities");
    // The first row shows smash, although the entry "grade" comes before it in the bat's list of
    // abilities.
    const GearAbilityUI& ability = *FindAll<GearAbilitiesPopup>().at(0)->gearAbility.at(0);
    EXPECT_EQ(ability.durationText->text + " s, " + ability.cooldownText->text + " times", "9 s, 3 times");
}

TEST_F(GearPopups, TheSetBonusIsFaintUntilEverySlotHoldsGearOfTheSet) {
    // Reads the alpha while the abilities are open, then closes both popups so that the next call
    // opens them afresh with the changed slots.
    auto bonus = [&] {
        Open();
        Press("Abilities");
        float alpha = FindAll<GearAbilitiesPopup>().at(0)->setBonusCanvasGroup->alpha;
        for (int popup = 0; popup < 2; ++popup) Press("×");
        return alpha;
    };
    // One slot holds the bat and the other is empty, so the bonus stays at 0.4. Removing the empty
    // slot leaves every slot filled from the set, and the alpha becomes 1.
    rex->gearSlots = {{.gears = {"bat"}}, {}};
    EXPECT_FLOAT_EQ(bonus(), 0.4f);
    rex->gearSlots.pop_back();
    EXPECT_EQ(bonus(), 1);
}

TEST_F(GearPopups, AScrappedPieceIsGoneAndItsRewardsAreCollected) {
    bat->gearParentId = 0;
    app.web.On("POST", "/scrap?",
               {.status = 200, .body = R"({"gears": [{"characterId": "bat", "characterType": "GEAR"}],
        "rewards": [{"rewardType": "VirtualCurrency", "currencyType": "COINS", "Amount": 1480},
                    {"rewardType": "VirtualCurrency", "currencyType": "SERVE_S", "Amount": 11}]})"});
    Open();
    Press("Scrap");
    ExpectNoScreenFaults("gear-scrap");
    // The remote settings allow ten percent either way, so 1500 coins are announced as 1350 to
    // 1650. The 1480 in the answer lie within that range.
    EXPECT_TRUE(LabelReading("1.35K-1.65K"));
    EXPECT_TRUE(LabelReading("00-11"));
    app.web.Hold();
    TapButton("Scrap");
    // A second tap while the first request is still unanswered must not send another one, as the
    // count of calls below confirms.
    TapButton("Scrap");
    app.web.Release();
    app.Run(1.2);
    SavePictureIfAsked("gear-scrap-1");
    EXPECT_EQ(Calls("/scrap?"), 1);
    // The piece leaves the store as soon as the answer is handled, before the rewards are
    // collected.
    EXPECT_FALSE(Store().FindGear("bat"));
    for (int i = 2; i < 9; ++i) {
        app.Run(0.8);
        SavePictureIfAsked("gear-scrap-" + ToText(i));
    }
    ExpectNoScreenFaults("gear-scrapped");
    // The back key stays blocked until the rewards have been collected; the popup and the details
    // behind it are gone afterwards.
    EXPECT_TRUE(BackKeyBlock::AnyHeld());
    TapButton("Collect");
    app.Run(4);
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
    EXPECT_THAT(FindAll<character::GearScrapPopup>(), testing::IsEmpty());
    EXPECT_FALSE(LabelReading("Smash"));
}

TEST_F(GearPopups, WhatBringsNothingLeavesNobodyLockedIn) {
    bat->gearParentId = 0;
    // Without fees and with an empty answer there is nothing to collect, so the popup has to close
    // and free the back key without a tap on Collect.
    prices->scrap.clear();
    app.web.On("POST", "/scrap?", {.status = 200, .body = "{}"});
    Open();
    Press("Scrap");
    ExpectNoScreenFaults("gear-scrap-nothing");
    Press("Scrap");
    app.Run(5);
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
    EXPECT_THAT(FindAll<character::GearScrapPopup>(), testing::IsEmpty());
}

TEST_F(GearPopups, ANewPieceIsAnnounced) {
    auto popup = rewards::InstantiatePopup<GearRewardPopup>(GearRewardPopup::Template);
    // The popup is filled before it is shown. The bat's season 3 appears here in the short form
    // S3, where the details write it out.
    popup->Initialize(bat->GearModelInfo(), "GEAR", false, "", false);
    popup->ShowPopup(0, nullptr);
    ExpectNoScreenFaults("gear-reward");
    EXPECT_TRUE(LabelReading("S3"));
}
