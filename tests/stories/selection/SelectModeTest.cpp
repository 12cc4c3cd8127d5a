#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/events/older/SelectModePanel.h"
#include "tests/support/PlayEvent.h"

using namespace launchpad;

TEST(SelectionByMode, ARefusedFeeGivesTheButtonBackAndAMatchTakesThePanelAway) {
    TestPhone phone(TestPhone::Wire::Memory);
    ShortenMatches(phone, [](Json& event) {
        if (event["displayName"] == Json("Club Match"))
            event.Set("entryFeeList",
                      Json::Parse(R"([{"virtualAmountList": [{"amount": 9000000, "currencyType": "COINS"}]}])"));
    });
    LaunchAsRegular(phone);
    auto panel = SelectModePanel::Make();
    panel->VerifySelectedCharacter = panel->VerifySelectedGear = [](auto&, bool) { return true; };
    panel->Show();
    phone.Run(1);
    auto widgets = panel->ModeCards().at(0)->Events();

    phone.TapAt(MiddleOf(widgets.at(1)->openView.button));
    phone.Run(1);
    phone.PressBack();
    phone.WaitFor("its button", [&] { return CanBeReached(widgets[1]->openView.button); });

    bool hidden = false;
    Subscription hiding = panel->OnHide.Add([&](bool) { hidden = true; });
    phone.TapAt(MiddleOf(widgets[0]->openView.button));
    phone.WaitForPanel(PanelType::MatchMakingPanel);
    EXPECT_FALSE(CanBeReached(widgets[1]->openView.button)) << "the search covers it";
    WaitForCourt(phone);
    EXPECT_TRUE(hidden);
    EXPECT_EQ(battle::BattleFlowCoordinator::Instance()->battleDependencies.battleEvent->displayName, "Friendly Rally");
}
