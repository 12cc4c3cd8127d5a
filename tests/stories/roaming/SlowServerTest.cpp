// A player who doesn't wait for the server's answer.

#include "game/challenges/UserChallengeUseCase.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/common/gameInteraction/IPellmarGameMessageListener.h"
#include "game/common/gameInteraction/PellmarGame.h"
#include "game/inventory/gear/GearEquipment.h"
#include "game/launchpad/events/select/EventModeSelectCard.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/PlayEvent.h"

using namespace ui;

namespace {

// Nearly every test holds back a call by a part of its address, lets the player go on without the
// answer, and then releases it to see what the late answer does. A call has to be held before the
// step that sends it, or the answer would already be there.
class SlowServer : public testing::Test {
protected:
    SlowServer() { LaunchAsRegular(phone); }

    // Opens two panels, the list and the tournament above it, so leaving the tournament doesn't
    // yet lead to the lobby.
    void OpenTournament() {
        phone.Tap("Events");
        phone.WaitForButton("‹");
        phone.Run(0.8);
        auto card = LabelReading("Ace Chase")->Owner().GetInParents<launchpad::EventModeSelectCard>();
        phone.TapAt(MiddleOf(card->Owner().FindBelow("Button i")));
    }

    void OpenWheel() {
        phone.Tap("Profile");
        phone.Tap("FREE SPIN");
    }

    TestPhone phone{TestPhone::Wire::Memory};
};

}

TEST_F(SlowServer, AScreenThatWaitsForItCanBeLeftAndItsLateAnswerChangesNothing) {
    // For each screen: the call that it waits for, a text that appears once the answer is in, and
    // the ways to open and leave it.
    struct {
        const char *name, *call, *text;
        std::function<void()> open, leave;
    } screens[] = {
        {"news", "season/announcement.png", "News", [&] { phone.Tap("News"); }, [&] { phone.Tap("‹"); }},
        {"quests", "getUserChallengeData", "Daily", [&] { phone.Tap("Quests"); }, [&] { phone.PressBack(); }},
        {"tournament", "sessionResultData", "Ace Chase", [&] { OpenTournament(); }, [&] { phone.PressBack(); }},
        {"wheel", "userSpinnerRewardStatus", "Lucky Wheel", [&] { OpenWheel(); }, [&] { phone.Tap("‹"); }}};
    // Makes the quests ask the server when they are opened. Without a request there would be
    // nothing to wait for.
    challenges::UserChallengeUseCase::Instance()->RequiresChallengeRefresh = true;
    for (const auto& [name, call, text, open, leave] : screens) {
        SCOPED_TRACE(name);
        phone.Web().Hold(call);
        open();
        phone.Run(1);
        EXPECT_TRUE(LoadingScreen::IsLoadingActive());
        ExpectNoScreenFaults(fmt::format("waiting-{}", name));
        auto waiting = PanelManager::GetStack();
        leave();
        phone.Run(1);
        auto left = PanelManager::GetStack();
        // Leaving closes the waiting screen and nothing else: the tournament goes from three
        // panels to two, the news from two to one.
        EXPECT_EQ(left.size(), waiting.size() - 1);
        EXPECT_FALSE(LoadingScreen::IsLoadingActive());
        phone.Web().Release();
        phone.Run(1);
        // The answer comes for a screen that is gone. It may neither open it again nor close
        // another.
        EXPECT_EQ(PanelManager::GetStack(), left);
        // After the tournament the list is still open. It has to go first, as open() starts in the
        // lobby.
        if (left.size() > 1) phone.Tap("‹");
        open();
        phone.WaitForText(text);
        phone.Tap("‹");
        if (left.size() > 1) phone.Tap("‹");
    }
}

TEST_F(SlowServer, WhatFailsDuringAMatchIsToldAfterIt) {
    phone.Web().Hold("/equip");
    inventory::GearEquipment::PutOn(*character::CharacterDataHandler::SelectedCharacter,
                                    character::CharacterModelInfo::Instance()->GearModelInfoDatas.front(), [] {});
    phone.Tap("QUICK PLAY");
    WaitForCourt(phone);
    phone.Run(3);
    // The held call is released while there is no network, so it fails. The network returns at
    // once, so that the match itself can go on.
    phone.SetOffline(true);
    phone.Web().Release();
    phone.SetOffline(false);
    phone.Run(2);
    // The failure is known by now, but a popup would disturb the match. It has to wait for the
    // result.
    EXPECT_FALSE(PopUp::IsPopUpShowing());
    PlayBadly();
    phone.WaitFor("the popup", &PopUp::IsPopUpShowing, 300);
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::ResultsScreenPanel);
    phone.WaitForText("No Connection");
}

TEST_F(SlowServer, ATournamentsResultDoesNotWaitForStandingsThatDoNotCome) {
    TapEvent(phone, "Marksman Cup");
    WaitForCourt(phone);
    PlayBadly();
    // Held only once the match runs, so that just the standings after it are missing.
    phone.Web().Hold("sessionGroup");
    WaitForResult(phone);
    EXPECT_TRUE(phone.Shows("Result Pending"));
    SavePictureIfAsked("result-without-standings");
    // As long as the standings are missing, no place may be shown, not even a guessed one.
    EXPECT_FALSE(phone.Shows("1st"));
    phone.Run(3);
    EXPECT_EQ(phone.CountCalls("sessionGroup"), 1) << "a second answer would begin the result anew";
    phone.Web().Release();
    phone.WaitForText("3rd");
    LeaveResult(phone);
}

TEST_F(SlowServer, WhoPlaysAloneIsNotHeldWhenAMatchCannotBeginOrItsEndIsNotHeard) {
    auto practise = [&] { TapEvent(phone, "Bullseye Practice"); };
    auto playStory = [&] {
        for (const char* button : {"Story", "Stage 1", "Skip", "PLAY"}) phone.Tap(button);
    };
    // The first pair names its type, so that the second can be written in braces alone.
    for (const auto& [call, start] :
         {std::pair<const char*, std::function<void()>>("initiateSinglePlayer", practise), {"startStage", playStory}}) {
        SCOPED_TRACE(call);
        phone.Web().Hold(call);
        start();
        // The start gets no answer, so the app has to give up by itself and say so. Without that
        // there would be no Ok to tap.
        phone.Tap("Ok");
        phone.Web().Release();
        phone.Run(1);
        if (PanelManager::TopPanel() != PanelType::LaunchpadPanel) phone.Tap("‹");
        phone.Tap("Home");
    }
    // Now the end of a stage goes unheard instead of its start. The story must go on to its dialog
    // and to the result without the answer.
    phone.Web().Hold("endStage");
    playStory();
    WaitForCourt(phone);
    PlayBadly();
    phone.WaitFor("its end", [] { return PanelManager::TopPanel() == PanelType::StoryDialogPanel; }, 300);
    phone.Tap("Skip");
    phone.WaitForButton("REMATCH");
}

TEST_F(SlowServer, AStartAtTheTargetThatComesThroughLateEndsNoOtherMatch) {
    phone.Web().Hold("initiateSinglePlayer");
    TapEvent(phone, "Bullseye Practice");
    // The player gives up the practice and goes home while its start is still on the way.
    for (const char* button : {"Ok", "‹", "Home"}) phone.Tap(button);
    TapEvent(phone, "Club Match");
    WaitForCourt(phone);
    phone.Run(3);
    // The late start arrives in the middle of another match, which must still be running three
    // seconds later.
    phone.Web().Release();
    phone.Run(3);
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::GamePlayPanel);
}

TEST_F(SlowServer, WhoPlaysAloneGetsHisPrizeAlsoWhenHisNetworkIsBackOnlyInTheLobby) {
    // The report of the end is answered here and never gets to the back end, so no prize is booked
    // yet.
    phone.Web().On("POST", "endSinglePlayerGameSession", WebResponse());
    TapEvent(phone, "Bullseye Practice");
    WaitForCourt(phone);
    phone.Run(35);
    (*gameInteraction::PellmarGame::MessageHandler)->OnGamePlayEnded(20);
    phone.Tap("Ok");
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    auto coins = [] { return wallet_and_xp::Wallet::Instance()->AmountOf("COINS"); };
    // From now on the report is passed on. Nobody taps anything, so the app has to send it again
    // by itself.
    phone.Web().On("POST", "endSinglePlayerGameSession", [&](const auto& request) { return phone.PassOn(request); });
    // The balance before is read once, when the lambda is made, and each look compares with it.
    phone.WaitFor("the prize", [&, before = coins()] { return coins() > before; });
}

TEST_F(SlowServer, ASpinCanBeLeftAfterTenSecondsAndItsPrizeIsKept) {
    // The answer is missing once when the slot is chosen and once when the prize is credited.
    for (const char* call : {"getSelectedSpinSlot", "creditSpinnerRewards"}) {
        SCOPED_TRACE(call);
        OpenWheel();
        phone.WaitForText("Lucky Wheel");
        phone.Web().Hold(call);
        phone.Tap("FREE");
        phone.Run(5);
        phone.PressBack();
        // After five seconds the wheel still holds him. Twelve more go past the limit, and then
        // "‹" works.
        EXPECT_EQ(PanelManager::TopPanel(), PanelType::FortuneWheelPanel);
        phone.Run(12);
        phone.Tap("‹");
        phone.WaitForPanel(PanelType::LaunchpadPanel);
        phone.Web().Release();
        phone.Run(1);
    }
    OpenWheel();
    // Both spins have counted, though he left each of them before its answer came.
    phone.WaitForText("Free spins today: 0");
}

TEST_F(SlowServer, AFilteredMarketHoldsNobodyForLongerThanTenSeconds) {
    phone.Tap("Market");
    phone.Tap("Sort and filter");
    // Without a name every call is held, and none is released until the end. Home must work after
    // eleven seconds with no answer at all.
    phone.Web().Hold();
    phone.Tap("Apply");
    phone.Run(11);
    phone.Tap("Home");
    phone.WaitForButton("QUICK PLAY");
}
