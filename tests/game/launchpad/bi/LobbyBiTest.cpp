/*
 * Runs the senders of analytics events against a fake client and compares the text that goes out
 * with expected slots. A table pairs an action with slots that must appear and slots that must
 * stay away, and one helper works through it in order. The cases share the player's level, the
 * wallet and sometimes a sender, so an earlier case can shape what a later one sends.
 */
#include "game/battle/bi/PlaygroundBi.h"
#include "game/bi/DepositsBi.h"
#include "game/bi/FakeStrellBi.h"
#include "game/gameContent/bi/ClickEvent.h"
#include "game/gameContent/bi/ProfileViewBi.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/bi/ArenaBi.h"
#include "game/launchpad/bi/GameEventClickEvent.h"
#include "game/launchpad/bi/LaunchpadFooterBi.h"
#include "game/launchpad/bi/LaunchpadHeaderBi.h"
#include "game/launchpad/bi/SeasonTouchPointBi.h"
#include "game/leaderboard/bi/LeaderboardBi.h"
#include "game/leaderboard/bi/SocialLeaderboardBI.h"
#include "game/profile/bi/EditProfileBi.h"
#include "game/settings/bi/PermissionBI.h"
#include "game/settings/bi/SettingsViewBi.h"
#include "game/settings/bi/ShareBi.h"
#include "game/settings/bi/TransactionsPanelBi.h"
#include "game/settings/bi/WithdrawWinningsBi.h"
#include "game/spinner/SpinnerBi.h"
#include "game/ui/SharedViews.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"
#include "game/wallet_and_xp/bi/ShopFlowBi.h"
#include "game/wallet_and_xp/location/LocationAndAgeHelper.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"

using namespace launchpad;
using namespace settings;
using testing::HasSubstr;
using testing::Not;

namespace {

class LobbyAnalytics : public SignedInPlayer {
protected:
    // `has` needs at least one entry, because a case that sends nothing is reported by its first.
    // `lacks` holds bare names, as the check adds the equals sign.
    struct Case {
        std::function<void()> send;
        /// Slots with their values, and the names of those that aren't sent.
        std::vector<std::string> has, lacks = {};
    };

    // Level 3 is below the 5 that a locked event asks for later, and the 250 points come back as
    // int_field2=250 in the profile's case.
    LobbyAnalytics() { wallet_and_xp::XP::Instance()->Set({.level = 3, .points = 250}); }

    void Check(const std::vector<Case>& cases) {
        for (const Case& each : cases) {
            // Without this, an action that sends nothing would be judged by the event of the case
            // before it.
            analytics->events.clear();
            each.send();
            ASSERT_FALSE(analytics->events.empty()) << each.has.front();
            // The space closes the last slot as well, so a value is matched to its end:
            // int_field0=2 is not found in int_field0=25. The equals sign does the same for absent
            // names, so int_field1 does not match int_field12=0.
            std::string sent = analytics->Sent().back() + " ";
            for (const auto& slot : each.has) EXPECT_THAT(sent, HasSubstr(slot + " "));
            for (const auto& slot : each.lacks) EXPECT_THAT(sent, Not(HasSubstr(slot + "=")));
        }
    }
    // Doubled braces come out of the formatter as single ones. With level 5 the rule reads [{">=":
    // [{"var": "minXpLevel"}, 5]}]; with level 0 the event keeps what it was read with. The rule
    // has to be set before the lock is initialised and checked.
    static std::shared_ptr<gameContent::BattleEvent> Placed(const char* placement, int level = 0) {
        auto event = FromJson<std::shared_ptr<gameContent::BattleEvent>>(fmt::format(
            R"({{"id": 7, "placementDataList": [{{"placementLocation": "{}", "placementPriority": 4}}]}})", placement));
        if (level > 0) event->unlockLogic = fmt::format(R"([{{">=": [{{"var": "minXpLevel"}}, {}]}}])", level);
        event->InitLockCondition();
        event->CheckIfEventIsUnlocked();
        return event;
    }

    std::shared_ptr<FakeStrellBi> analytics = FakeStrellBi::Use();
};

}

TEST_F(LobbyAnalytics, APlacementInsideALongerOneIsNotListed) {
    // PGTop is part of PGTopSection, which is already listed, so its name is dropped while its
    // event still adds a 7 to the ids. The last event has no placement and shows up in the ids
    // alone, as 0.
    gameContent::EventList events{Placed("PGTopSection"), Placed("PGTop"), Placed("Arena"),
                                  std::make_shared<gameContent::BattleEvent>()};
    EXPECT_EQ(LaunchpadBi::GetPlacementList(events), "PGTopSection,Arena,");
    EXPECT_EQ(LaunchpadBi::GetEventIdList(events), "7,7,7,0,");
}

TEST_F(LobbyAnalytics, TheFrameReportsTheWallet) {
    wallet_and_xp::Wallet::Instance()->virtualWalletsData["SERVE_S"].Amount = 6;
    LaunchpadHeaderBi header;
    // The order counts, as one header serves the first four cases. Its first status change carries
    // no float_field0, but the same call after the click on energy sends float_field0=0. The
    // footer's case shows a renaming: inventory_view goes out as nft_view.
    Check({{[&] { header.SendHeaderStatusChange(9); },
            {"top_menu", "int_field0=3", "int_field1=0", "int_field2=9"},
            {"float_field0"}},
           {[&] { header.SendEventOnClick("energy"); }, {"str_field1=energy", "float_field0=0"}},
           {[&] { header.SendHeaderStatusChange(9); }, {"float_field0=0"}, {"str_field2"}},
           {[&] { header.SendShardsScreenViewOpen(); }, {"str_field8=SERVE_S", "int_field5=6", "int_field6=0"}},
           {[] { LaunchpadFooterBi().SendEventOnTabChange("inventory_view", "launchpad_view"); },
            {"bottom_menu", "str_field2=nft_view", "str_field4=launchpad_view"},
            {"str_field10"}}});
}

TEST_F(LobbyAnalytics, ThePagesReportTheirEvents) {
    auto open = Placed("Arena"), locked = Placed("Arena", 5), first = Placed("Arena");
    first->isFue = true;
    // Absent data and a real zero must stay apart: the open event sends int_field4=-1 and no
    // int_field6, the locked one int_field4=5 and int_field6=0. The id 7 goes into str_field6 for
    // the event with isFue and into str_field8 for the plain one. A null event is accepted and
    // leaves out slots that would describe it.
    Check({{[] { ClickEvent("share_app").Send(); }, {"launchpad_view str_field0=click", "str_field2=launchpad_view"}},
           {[] { SeasonTouchPointBi().SendSeasonTouchPointBi("popup", "card", "live", "", "", "", false); },
            {"str_field12=live", "int_field12=0", "int_field19=0"},
            {"str_field5", "int_field0"}},
           {[&] { GameEventClickEvent(*open, "battle", "regular", 2, "x").Send(); },
            {"str_field1=event_selection_view", "int_field4=-1", "int_field12=0", "int_field14=4"},
            {"int_field6", "str_field21"}},
           {[&] { GameEventClickEvent(*locked, "battle", "regular", 2, "x", "daily", "Level 5").Send(); },
            {"str_field2=daily", "str_field21=Level 5", "int_field4=5", "int_field6=0"}},
           {[&] { LockedGameEventClickEvent(*open, "battle", "regular", 2, "x").Send(); },
            {"str_field1=event_selected"},
            {"int_field4", "int_field8"}},
           {[&] { PlaygroundOrContestOpenEvent("home", first.get()).Send(); },
            {"str_field6=7", "str_field5=False"},
            {"str_field8", "str_field12"}},
           {[&] { PlaygroundOrContestOpenEvent("home", open.get()).Send(); }, {"str_field8=7"}, {"str_field6"}},
           {[] { PlaygroundQuickPlayClickBi(nullptr).Send(); },
            {"str_field1=quickplay_event"},
            {"str_field5", "int_field4"}},
           {[] { PlaygroundNftInfoBI("click", "nft_view", {{Str1, "own"}}).Send(); },
            {"str_field1=own", "float_field3=0"}},
           {[&] { ArenaOpenEvent("scroll", "to_left", "arena", locked.get()).Send(); },
            {"str_field4=Arena", "int_field4=5", "int_field14=0", "int_field15=1"}},
           {[] { ArenaOpenEvent("click", "cancel", "arena", nullptr).Send(); },
            {"str_field16=battle"},
            {"str_field8", "int_field15"}}});
}

TEST_F(LobbyAnalytics, TheScreensBehindTheLobbyLeaveOutWhatDoesNotApply) {
    SpinnerBi spinner({.spinId = "Daily"});
    Check(
        {{[&] {
              // The day 2 fills two slots, and the text goes out in lower case. The box type is
              // dropped for a plain spin, although that case is given Gold too.
              spinner.SendSpinnerEvents(
                  {.eventValue = "lootbox", .currentSpinDay = 2, .rewardPopText = "Claim NOW", .lootBoxType = "Gold"});
          },
          {"str_field16=claim now", "str_field23=Gold", "int_field0=2", "int_field2=2"}},
         {[&] { spinner.SendSpinnerEvents({.eventValue = "spin", .lootBoxType = "Gold"}); },
          {"str_field3=Daily"},
          {"str_field23"}},
         {[] { ShopFlowTransactionEvent("view_gone", "", "", "ignored", {}).Send(); },
          {"str_field5=True", "int_field0=0", "float_field6=0"},
          {"str_field3"}},
         {[] { LeaderboardPlayClickEvent({.isGlobalLeaderboard = false}).Send(); },
          {"str_field2=league", "int_field10=0"},
          {"str_field3"}},
         {[] {
              // An id of 5000000000 does not fit into 32 bits, so any narrowing on its way to the
              // text would show.
              leaderboard::SocialLeaderboardClaimClickEvent(
                  "", "", "", 1, {.leaderboardID = 5'000'000'000, .poolAmount2 = 5, .poolAmount3 = 0})
                  .Send();
          },
          {"str_field6=5000000000", "str_field21=COINS"},
          {"str_field1", "str_field22"}},
         {[] { profile::ProfileViewBi::Instance->SendCompleteProfileClickEvent("x"); },
          {"str_field5=false", "str_field7=False", "int_field2=250"},
          {"int_field1"}},
         {[] { profile::EditProfileBi("add_name").SendPopupShownEvent("x"); }, {"str_field7=null"}},
         {[] { SettingsViewBi::Instance->SendSettingOptionClicked("withdraw"); },
          {"int_field3=0"},
          {"int_field1", "float_field6"}},
         {[] { ShareBi::Instance->SendEvent("invite_initiated", "org.Telegram.Message", "challenges", "", "", -1); },
          {"str_field2=Message"},
          {"str_field5", "str_field6", "int_field0"}},
         {[] { TransactionsPanelBi().SendViewCloseEvent(true, 0); }, {"str_field5=true"}},
         {[] { WithdrawWinningsBi::Instance->SendOptionClicked("okay", "x", 25); },
          {"str_field6=False", "float_field7=25"}},
         {[] {
              // The last opening is the one compared, and it must name transactions and not the
              // wallet_tab of the first.
              DepositsBi::Instance->SendViewOpenEvent("add_money_view", "wallet_tab");
              DepositsBi::Instance->SendCloseBiEvent();
              DepositsBi::Instance->SendViewOpenEvent("add_money_view", "transactions");
          },
          {"str_field3=transactions"}}});
}

TEST_F(LobbyAnalytics, TheQuestionForTheLocationAndItsAnswerAreReported) {
    PermissionBI::Register();
    MakeSharedViews();
    app.Step(0);
    // The second case taps a button of the question that the first one opens, so the two can't be
    // swapped.
    Check({{[] { splash::LocationAndAgeHelper::AskForPermission(nullptr); },
            {"str_field0=view_open", "str_field1=location permission"}},
           {[&] { app.Run(0.3), TapButton("Go to Settings"), app.Run(0.3); },
            {"str_field1=allow", "str_field3=matchmaking"}}});
}
