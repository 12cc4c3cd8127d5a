/*
 * Opens the mode selection panel directly over a launched app and starts events from its cards.
 * One test follows a fee that is refused and then a match that begins, the other a tournament that
 * is first only looked at and later entered through the saved event. Both check which buttons can
 * be reached while another screen lies on top, and that the battle flow ends up with the chosen
 * event.
 */
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/bi/FakeStrellBi.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/spare/modes/SelectModePanel.h"
#include "tests/support/PlayEvent.h"

using namespace launchpad;

namespace {

Ref<SelectModePanel> OpenSelection(TestPhone& phone) {
    LaunchAsRegular(phone);
    auto panel = SelectModePanel::Make();
    // Both checks say yes to everything, so a tap goes on to the fee and the match whatever champ
    // and gear the player has selected.
    panel->VerifySelectedCharacter = panel->VerifySelectedGear = [](auto&, bool) { return true; };
    panel->Show();
    phone.Run(1);
    return panel;
}

}

TEST(SelectionByMode, ARefusedFeeGivesTheButtonBackAndAMatchTakesThePanelAway) {
    TestPhone phone(TestPhone::Wire::Memory);
    ShortenMatches(phone, [](Json& event) {
        // Only this event gets the fee of 9,000,000 coins, which the player is expected not to
        // have. The other cards stay as they are, so the same panel offers a refusal and a match.
        if (event["displayName"] == Json("Club Match"))
            event.Set("entryFeeList",
                      Json::Parse(R"([{"virtualAmountList": [{"amount": 9000000, "currencyType": "COINS"}]}])"));
    });
    auto panel = OpenSelection(phone);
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
    // The search covers the buttons, but the tapped one has already been made usable again
    // underneath.
    EXPECT_TRUE(widgets[0]->openView.button->interactable);
    WaitForCourt(phone);
    EXPECT_TRUE(hidden);
    EXPECT_EQ(battle::BattleFlowCoordinator::Instance()->battleDependencies.battleEvent->displayName, "Friendly Rally");
}

TEST(SelectionByMode, ATournamentIsLookedAtLeftAndEnteredAsTheSavedEvent) {
    TestPhone phone(TestPhone::Wire::Memory);
    auto panel = OpenSelection(phone);
    auto analytics = FakeStrellBi::Use();
    auto card = panel->GetModeCard(gameContent::SelectModeType::BullseyeFFA);
    auto widget = card->Events().at(0);
    // Position 0 is the lower end of the panel, where this card lies. The short run lets the
    // layout follow before the middle of the button is taken.
    panel->PanelScrollRect->SetVerticalPosition(0);
    phone.Run(0.1);

    phone.TapAt(MiddleOf(widget->openView.button));
    phone.WaitForPanel(PanelType::TournamentLobbyPanel);
    phone.Run(1);
    SavePictureIfAsked("older-tournament");
    EXPECT_FALSE(CanBeReached(widget->openView.button)) << "the tournament covers it";
    phone.PressBack();
    phone.WaitFor("its button", [&] { return CanBeReached(widget->openView.button); });

    panel->InitCurrentModeData(widget->CurrentBattleEvent());
    // The saved event must lead back to the very widget it was taken from, as the launch that
    // follows is given no widget or event of its own.
    EXPECT_EQ(panel->GetEventWidget(panel->CurrentModeData), widget);
    panel->LaunchSavedEvent(nullptr);
    phone.WaitForPanel(PanelType::TournamentLobbyPanel);
    phone.Run(1);
    phone.Tap("PLAY NOW 50");
    phone.WaitFor("the panel to go", [&] { return !panel->Owner().ActiveSelf(); }, 120);
    EXPECT_EQ(battle::BattleFlowCoordinator::Instance()->battleDependencies.battleEvent,
              panel->CurrentModeData->CurrentBattleEvent);
    EXPECT_THAT(analytics->Sent(),
                testing::Contains(testing::AllOf(testing::HasSubstr("str_field1=event_selection_view"),
                                                 testing::HasSubstr("=tournament"))));
}
