/*
 * Follows the scrapping of a champ from the tab that asks for the possible rewards, through the
 * popup that confirms it, to the collected result, and checks the ranges and reasons shown along
 * the way. The fixture selects max and prepares the answer with the rewards; Open then initializes
 * the tab, which requests them and brings up the popup. Tests that need a failure replace the
 * answer before they call Open. The ranges are worked out without a screen.
 */
#include "engine/app/Random.h"
#include "game/character/ChampEvents.h"
#include "game/character/CharacterDataHandler.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/inventory/champ/scrap/ChampScrapPopup.h"
#include "game/inventory/champ/scrap/CharacterScrapInfo.h"
#include "game/inventory/champ/scrap/ScrapPopups.h"
#include "game/inventory/champ/scrap/ScrapTabUnavailableTooltip.h"
#include "game/inventory/rewards/Register.h"
#include "game/ui/SharedViews.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/Tooltip.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/PopUp.h"
#include "tests/game/character/ChampTest.h"
#include "tests/support/Screens.h"

using core::BackKeyBlock;
using gameContent::Costs;
using gameContent::RewardType;

namespace {

class Scrap : public ChampTest {
protected:
    Scrap() {
        SceneObject::Make()->Add<PanelManager>();
        MakeSharedViews();
        RegisterScrapPopups();
        rewards::Register();
        Own({"rex DEFAULT Server", "max NFT Server"});
        max = Store().FindRevealed("max");
        // A long name, so that the check of the screen also covers a text that needs much room.
        max->CharacterConfig()->display->Name = ("Maximilian of the Long Baseline");
        CharacterDataHandler::SelectedCharacter = max;
        Page page = MakePage("Champ", {.title = "CHAMP INFO"});
        tab = CharacterScrapInfo::Make(page.body);
        app.web.On("POST", "/getFeeRewardConfig", {.status = 200, .body = Shards});
    }
    // Sends the request for the rewards and gives the popup time to appear, so the answer must be
    // prepared beforehand.
    void Open() {
        tab->Initialize({}, max, "nft_view");
        app.Run(0.6);
    }

    // Serves both as the promised and as the real rewards. The amounts run from one digit to
    // seven, which tries the shortest and the longest texts.
    static constexpr const char* Shards = R"([
        {"rewardType": "VirtualCurrency", "currencyType": "PUSH_S", "Amount": 40},
        {"rewardType": "VirtualCurrency", "currencyType": "SERVE_S", "Amount": 1200000},
        {"rewardType": "VirtualCurrency", "currencyType": "BALANCE_S", "Amount": 7},
        {"rewardType": "VirtualCurrency", "currencyType": "COINS", "Amount": 500}])";

    Item max;
    Ref<ChampTab> tab;
};

}

// The popup must go through to its end: the event names the scrapped champ, and after collecting
// neither the popup nor a hold on the back key may remain.
TEST_F(Scrap, AChampBreaksUpIntoHisRewards) {
    app.web.On("POST", "/scrap?",
               {.status = 200,
                .body = R"({"champ": {"characterId": "max", "characterType": "NFT"}, "rewards": )" +
                        std::string(Shards) + "}"});
    std::string scrapped;
    auto listening = ChampEvents::OnScrapComplete->Add([&](const std::string& id) { scrapped = id; });
    Open();
    ExpectNoScreenFaults("champ-scrap");
    TapButton("Scrap");
    app.Run(1.2);
    SavePictureIfAsked("champ-scrap-1");
    EXPECT_EQ(scrapped, "max");
    // Seven more pictures, 0.8 seconds apart, follow the animation. With the 1.2 seconds before
    // them, Collect is looked for after 6.8 seconds.
    for (int i = 2; i < 9; ++i) {
        app.Run(0.8);
        SavePictureIfAsked("champ-scrap-" + ToText(i));
    }
    ExpectNoScreenFaults("champ-scrapped");
    TapButton("Collect");
    app.Run(5);
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
    EXPECT_THAT(FindAll<ChampScrapPopup>(), testing::IsEmpty());
}

// Two places can fail. Without the rewards the popup does not open at all; if scrapping itself
// fails, the popup stays and can be closed by hand.
TEST_F(Scrap, WithoutAnAnswerNothingIsLost) {
    app.web.On("POST", "/getFeeRewardConfig", {.status = 500});
    Open();
    EXPECT_TRUE(LabelReading("Oops..."));
    EXPECT_THAT(FindAll<ChampScrapPopup>(), testing::IsEmpty());
    PopUp::Close();
    app.Run(0.5);

    app.Expect("Champ Scrap Failed");
    // An empty list of rewards is still an answer, so this time the popup opens and the failure
    // can come from the scrapping.
    app.web.On("POST", "/getFeeRewardConfig", {.status = 200, .body = "[]"});
    app.web.On("POST", "/scrap?", {.status = 0});
    Open();
    TapButton("Scrap");
    app.Run(0.5);
    EXPECT_TRUE(LabelReading("Oops..."));
    EXPECT_FALSE(BackKeyBlock::AnyHeld());
    PopUp::Close();
    app.Run(0.5);
    TapButton("×");
    app.Run(0.5);
    EXPECT_THAT(FindAll<ChampScrapPopup>(), testing::IsEmpty());
}

// The widening is in percent of the amount: 10 each way turns 50 into 45-55, and 20 turns 1000
// into 800-1.20K.
TEST_F(Scrap, PromisedAmountsLieAroundTheRealOnes) {
    struct Case {
        PreScrapRewardPercentageData widening;
        float amount;
        bool fromZero;
        const char* text;
    };
    // Amounts below ten are padded to two digits, and half a shard does not show, so 5 becomes
    // 05-05. With fromZero the lower end is 00 whatever the widening, while the upper end stays at
    // 55.
    const Case cases[] = {
        {{10, 10}, 50, false, "45-55"}, {{10, 10}, 5, false, "05-05"},        {{10, 10}, 0, false, "00-00"},
        {{0, 1}, 2000, false, "2K-2K"}, {{20, 20}, 1000, false, "800-1.20K"}, {{10, 10}, 50, true, "00-55"},
        {{}, 2.5f, false, "02-02"}};
    for (const Case& c : cases)
        EXPECT_EQ((ScrapRange{c.widening, c.widening}.TextOf(c.amount, c.fromZero)), c.text) << c.amount;

    using enum RewardType;
    // Shards of any kind may turn out to be each kind that is not named: those three get 00-10,
    // while the 5 promised for PUSH_S stay exact. The named kind comes first.
    const Costs any = {{.rewardType = VirtualCurrency, .amount = 10, .currencyType = "ANY_S"},
                       {.rewardType = VirtualCurrency, .amount = 5, .currencyType = "PUSH_S"}};
    std::string promised;
    for (const ScrapReward& reward : PromisedRewards(any, {}))
        promised += reward.currencyType + " " + reward.amount + " ";
    EXPECT_EQ(promised, "PUSH_S 05-05 BASELINE_S 00-10 BALANCE_S 00-10 SERVE_S 00-10 ");
}

// Being listed goes before the champ's kind: the same rex gets another reason as soon as he is
// listed.
TEST_F(Scrap, TheClosedTabTellsWhy) {
    Page page = MakePage("Champ");
    auto tooltip = MakeTabTooltip<ScrapTabUnavailableTooltip>(Tappable(page.footer, "Scrap")->Owner());
    Item rex = Store().FindRevealed("rex");
    for (auto [champ, listed, text] : {std::tuple(rex, false, "Name of rex cannot be scrapped"),
                                       {rex, true, "Champs listed on the marketplace cannot be scrapped"},
                                       {max, false, "Duvodev Orudiv cannot be scrapped"}}) {
        // Set in each round, because the champ is shared and would otherwise keep the value of the
        // round before.
        champ->listed = listed;
        tooltip->Show(champ);
        EXPECT_EQ(tooltip->ErrorMessageDisplayedForBI, text);
    }
}
