/*
 * Reads the marks that badges show on the home page, the quest tabs, the profile and the shops,
 * and compares them as short strings. A badge is met in two ways: one already on the page is read
 * to see whether it follows a change, and a new one is built on a throwaway page to see what it
 * makes of the present state. That state is altered through stored settings, the player's record
 * or answers to the hooks' questions, and must be in place before a new badge is built, because
 * its look is taken at once.
 */
#include "game/challenges/screens/QuestBadges.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/launchpad/badges/HomeBadges.h"
#include "game/spinner/ProfileBadges.h"
#include "game/ui/badges/Badge.h"
#include "game/ui/badges/BadgeHooks.h"
#include "game/ui/badges/NewNotificationHandler.h"
#include "game/ui/badges/ShopBadges.h"
#include "game/ui/build/Build.h"
#include "tests/stories/battlepass/PassTest.h"

using namespace launchpad;
using namespace challenges;
using enum NewNotificationId;

namespace {

class BadgeCarriers : public PassTest {
protected:
    /// A number, "NEW", "!", "pulse" or "".
    static std::string Look(const Ref<NewNotification>& carrier) {
        // An inactive view counts as empty whatever label it may hold, so activity is asked first;
        // an active one without a label gives "pulse".
        const NewNotificationUI& view = *carrier->notificationUI;
        if (!view.IsActive()) return "";
        Ref<Label> mark = view.Owner().GetInChildren<Label>();
        return mark ? std::string(mark->text) : "pulse";
    }
    template <class T>
    static std::string OnScreen() {
        return Look(FindAll<T>().at(0));
    }
    /// What a new carrier shows.
    template <class T>
    std::string Fresh(NewNotificationId id) {
        // The look is copied out as a string before the page is destroyed, and the page goes at
        // once so that its badge does not linger for a later OnScreen.
        Page page = MakePage("Badge");
        std::string look = Look(AddBadge<T>(page.body, id, true));
        DestroyNow(Ref(&page.root));
        return look;
    }
    static void Complete(QuestProgressList& progress, const QuestList& quests, bool premium) {
        // The quest must also have an entry in progress, which is why the pointer from FindQuest
        // can be used below. A failed ASSERT leaves just this helper; the calling test runs on.
        auto quest = std::ranges::find_if(quests, [&](auto& one) {
            return IsPremiumQuest(one) == premium && !IsSpecialQuest(one) && FindQuest(progress, one.eventName);
        });
        ASSERT_NE(quest, quests.end());
        FindQuest(progress, quest->eventName)->lastCompletedLevel = 1;
    }
    // The answer lasts as long as the returned Subscription is held, so callers keep it in a
    // variable.
    static Subscription Yes(BadgeHooks::Question& question) {
        return question->Add([] { return true; });
    }
};

}

TEST_F(BadgeCarriers, TheHomePageTellsWhatWaitsUntilItHasBeenSeen) {
    Launch(1200);
    EXPECT_EQ(OnScreen<PlaygroundQuestsButtonNotification>(), "NEW");
    // One finished quest is enough for the count of unclaimed rewards to take the place of NEW.
    Push([](Record& record) { record.kickOffQuestsList.at(0).lastCompletedLevel = 1; });
    EXPECT_EQ(OnScreen<PlaygroundQuestsButtonNotification>(), ToText(Flow().GetUnClaimRewardCount()));
    ReaderWriter::SetBool(Constant::NEW_EVENT_ADDED, true);
    OpenPass();
    Leave();
    EXPECT_EQ(OnScreen<SeasonBannerNotification>(), "9+");
    EXPECT_EQ(OnScreen<PlaygroundQuestsButtonNotification>(), ToText(Flow().GetUnClaimRewardCount()));
    EXPECT_EQ(OnScreen<PlaygroundAnnouncementButtonNotification>(), "!");
    EXPECT_EQ(OnScreen<PlaygroundStoryMissionNotification>(), "NEW");
    ExpectNoScreenFaults("home-badges");

    ReaderWriter::SetInt(Constant::MISSION_CHAPTER_LENGTH, 99);
    // The braced second element takes its type from the std::pair named in the first.
    for (auto [button, panel] :
         {std::pair("News", PanelType::SeasonNotificationPanel), {"Events", PanelType::EventModeSelectPanel}}) {
        phone.Tap(button);
        phone.WaitForPanel(panel);
        phone.Run(1);
        Leave();
    }
    EXPECT_EQ(OnScreen<PlaygroundAnnouncementButtonNotification>(), "");
    EXPECT_EQ(OnScreen<PlaygroundStoryMissionNotification>(), "");
    EXPECT_EQ(OnScreen<PlaygroundEventsButtonNotification>(), "");
    FindAll<PlaygroundStoryMissionNotification>().at(0)->AlignCenter();
    ExpectNoScreenFaults("home-badges-seen");

    // The badge read next is the one already on the page, so the flag is stored first and the
    // handler told afterwards.
    ReaderWriter::SetBool(Constant::NEW_EVENT_ADDED, true);
    NewNotificationHandler::Instance()->Notify(NEW_PLAYGROUND_EVENTS, true);
    EXPECT_EQ(OnScreen<PlaygroundEventsButtonNotification>(), "NEW");
    Flow().currentUserChallengeData->seasonQuestUnlockLevel = 9;
    EXPECT_EQ(Fresh<SeasonBannerNotification>(SEASON_BANNER), "");
}

TEST_F(BadgeCarriers, TheHomePageAnnouncesTheQuestsOfANewDay) {
    Launch();
    phone.Tap("Quests");
    phone.WaitForPanel(ui::PanelType::ChallengeLobbyPanel);
    Leave();
    EXPECT_EQ(OnScreen<PlaygroundQuestsButtonNotification>(), "");
    // The clock moves while the app is out of focus, so the new day is first met on the return.
    // The visit above had emptied the badge, so NEW can only come from the change of day.
    phone.App().Focus(false);
    phone.App().clock.utc += std::chrono::hours(24);
    phone.App().Focus(true);
    phone.Run(1);
    EXPECT_EQ(OnScreen<PlaygroundQuestsButtonNotification>(), "NEW");
}

TEST_F(BadgeCarriers, PremiumQuestsCountUntilThePassHasBeenOffered) {
    Launch();
    // The record is altered in place below, without Push, so each look builds a new badge to read
    // it.
    Record& record = *Flow().currentUserChallengeData;
    auto seasonal = [&] { return Fresh<SeasonalQuestRewardNotification>(SEASONAL_QUESTS); };
    EXPECT_EQ(seasonal(), "NEW");
    for (bool premium : {false, true})
        Complete(record.seasonChallengeList, *Flow().GetAvailableSeasonChallenges(), premium);
    // Complete has finished two quests; this third finished entry must not raise the count of 2.
    record.seasonChallengeList.push_back({.eventName = "unknown", .lastCompletedLevel = 1});
    EXPECT_EQ(seasonal(), "2");
    ReaderWriter::SetBool("USER_CLAIM_PREMIUM_QUEST", true);
    EXPECT_EQ(seasonal(), "1");
    // The stored flag is still true, yet with a pass the expected count rises from 1 to 3.
    record.BattlePassStatus = 1;
    EXPECT_EQ(seasonal(), "3");

    // Complete passes over special quests, so none is finished here although they share
    // seasonChallengeList with the others.
    EXPECT_EQ(Fresh<SpecialQuestRewardNotification>(SPECIAL_QUESTS), "");
    FindQuest(record.seasonChallengeList, Flow().GetStaticSpecialChallengeData().at(0).eventName)->lastCompletedLevel =
        1;
    EXPECT_EQ(Fresh<SpecialQuestRewardNotification>(SPECIAL_QUESTS), "!");

    record.kickOffQuestsList.at(0).lastCompletedLevel = 1;
    EXPECT_EQ(Fresh<KickOffQuestRewardNotification>(KICKOFF_QUESTS), "1");

    // The name is upper-cased, so the count of 1 below also shows that letter case does not matter
    // in the match.
    UserChallengeDetailsDto done{.eventName = ToUpper(Flow().GetActiveDailyChallengeList()->at(0).eventName.Str()),
                                 .lastCompletedLevel = 1};
    // A finished quest in the first of the two lists counts for nothing. In the second it does,
    // but yesterday's is left out, so two finished entries give 1.
    record.dailyChallengeList = {{done}, {}};
    EXPECT_EQ(Fresh<DailyQuestRewardNotification>(DAILY_QUESTS), "");
    record.dailyChallengeList = {{}, {done, {.eventName = "yesterday's", .lastCompletedLevel = 1}}};
    EXPECT_EQ(Fresh<DailyQuestRewardNotification>(DAILY_QUESTS), "1");
}

TEST_F(BadgeCarriers, TheProfileCountsWhatIsFreeAndLooksAgainWhenTheClaimIsDue) {
    Page page = MakePage("Profile");
    auto tab = AddBadge<ProfileTabNotification>(Row(page.body), PROFILE, true);
    EXPECT_EQ(Look(tab), "");
    DestroyNow(Ref(&page.root));

    Launch();
    Subscription spins = Yes(BadgeHooks::HasFreeSpins), claims = Yes(BadgeHooks::HasFreeClaims);
    // Both times lie three seconds ahead: at first the tab counts the spin alone, and after 3.1
    // seconds the claim is due and makes it 2 without an explicit update.
    for (auto key : {Constant::Next_Claim_Reward_TIME, Constant::Reset_Claim_Reward_TIME})
        ReaderWriter::SetInt(key, int(TimeUtility::GetServerTime()) + 3);
    SceneObject& body = MakePage("Profile").body;
    auto spin = AddBadge<ProfileDailySpinnerNotification>(Row(body), DAILY_SPINNER);
    auto claim = AddBadge<ProfileDailyClaimNotification>(Row(body), DAILY_FREE_CLAIM);
    tab = AddBadge<ProfileTabNotification>(Row(body), PROFILE, true);
    auto looks = [&] { return Look(tab) + "," + Look(spin) + "," + Look(claim); };
    EXPECT_EQ(looks(), "1,pulse,");
    phone.Run(3.1);
    EXPECT_EQ(looks(), "2,pulse,pulse");

    // A running spinner timer takes the spin out of the count, leaving 1. Once it is back at 0,
    // regaining focus is enough to reach 2 again.
    ReaderWriter::SetFloat(Constant::SPINNER_TIMER, 50);
    tab->UpdateNotificationStatus();
    EXPECT_EQ(Look(tab), "1");
    ReaderWriter::SetFloat(Constant::SPINNER_TIMER, 0);
    phone.App().Focus(false), phone.App().Focus(true);
    EXPECT_EQ(Look(tab), "2") << "after a night aside";
}

TEST_F(BadgeCarriers, TheShopsAskItWhenTheyAreEnabled) {
    auto footer = [&] { return Fresh<SeasonalShopTabNotification>(SHOP); };
    auto others = [&] {
        return Fresh<ShopOffersTabNotification>(SHOP_OFFERS) + "," +
               Fresh<ShopResourceTabNotification>(SHOP_RESOURCES) + "," +
               Fresh<SeasonalShopShopTabNotification>(SHOP_SEASONSHOP) + "," +
               Fresh<BattlePassSeasonalShopCtaNotification>(BATTLE_PASS_SEASONAL_SHOP_CTA);
    };
    // Commas part the four looks in the order offers, resources, season shop, pass button, so
    // ",!,," means that just the resources tab is marked.
    EXPECT_EQ(footer() + others(), ",,,");
    for (auto [question, looks] : {std::pair(&BadgeHooks::IsAdAvailableInOffers, "!,,,"),
                                   {&BadgeHooks::IsAdAvailableInResources, ",!,,"},
                                   {&BadgeHooks::CanPurchaseItemInSeasonalShop, ",,!,"},
                                   {&BadgeHooks::CanOpenLootBoxWithSeasonalGems, ",,,!"}}) {
        // Released at the end of each round, so one question at a time is answered yes.
        Subscription answer = Yes(*question);
        EXPECT_EQ(others(), looks);
    }
    // These three answers stay in force together and so show their rank: NEW beats the exclamation
    // mark, and a visited shop silences both.
    Subscription affordable = Yes(BadgeHooks::CanPurchaseItemInShop);
    EXPECT_EQ(footer(), "!");
    Subscription news = Yes(BadgeHooks::NewShopItemAvailable);
    EXPECT_EQ(footer(), "NEW");
    Subscription visited = Yes(BadgeHooks::IsUserVisitedShop);
    EXPECT_EQ(footer(), "");
}
