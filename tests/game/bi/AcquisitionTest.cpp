/*
 * Checks what the game reports about how players arrive, pay and come back: pixel pages, app
 * events, campaign data, invite links and the engagement profile. Fakes stand in for the outside
 * services, and a web view subscription gathers the addresses of loaded pages in a shared list.
 * Tests set remote values, move the account's age with SignInAfter and let simulated time pass,
 * then read what was told. Hits empties the list as it reads, so a second call sees just the newer
 * pages.
 */
#include "engine/text/Fill.h"
#include "game/authentication/UserService.h"
#include "game/bi/FakeStrellBi.h"
#include "game/bi/attribution/DeepLinkHelper.h"
#include "game/bi/attribution/FacebookEventHelper.h"
#include "game/bi/attribution/PixelEventHelper.h"
#include "game/bi/attribution/UAEventsManager.h"
#include "game/bi/engagement/MoEngageHelper.h"
#include "game/bi/engagement/MoEngageSceneObject.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/configuration/LinkAttribution.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/platform/FakeDeepLinks.h"
#include "game/core/platform/FakeEngagement.h"
#include "game/core/platform/FakeSocialAppEvents.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "tests/support/SignedInPlayer.h"

using namespace bi;
using authentication::UserService;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

struct Acquisition : SignedInPlayer {
    Acquisition() {
        SocialAppEvents::Current = social;
        SetRemote("pixel_event_webview_url", R"("https://pixel.test/p?fid=1&sid=2&fid=3")");
        // Day 99 and length 999 lie beyond the reach of these tests, so the two timed events stay
        // silent until a test sets its own limits.
        SetRemote("fb_event_initiate_checkout", R"({"Day": 99, "SessionLength": 999})");
        SetRemote("fb_event_add_payment_info", R"({"Day": 99, "SessionLength": 999})");
    }

    static void SignInAfter(double hours) {
        // createdAt is in milliseconds while the server time is in seconds, hence the factor at
        // the end; 31.5 hours become 113,400 seconds first. The age is set before Initialize
        // because the event windows are judged by it.
        UserService::RetrieveAppUser()->createdAt =
            (TimeUtility::GetServerTime() - static_cast<int64_t>(hours * 3600)) * 1000;
        UAEventsManager::Instance()->Initialize();
    }
    void PauseFor(int seconds) {
        app.Pause(true);
        app.Step(seconds);
        app.Pause(false);
    }
    /// The names that the pixel was told since the last look.
    std::vector<std::string> Hits() {
        std::vector<std::string> names;
        // The event's name is the last parameter of the address, so one that ends in &Donate=1
        // yields Donate.
        for (const std::string& url : std::exchange(pages, {}))
            names.push_back(Split(Split(url, "&").back(), "=").front());
        return names;
    }

    std::shared_ptr<FakeSocialAppEvents> social = std::make_shared<FakeSocialAppEvents>();
    std::shared_ptr<FakeStrellBi> analytics = FakeStrellBi::Use();
    std::vector<std::string> pages;
    Subscription browser = WebView::OnLoad->Add([this](WebView&, const std::string& url) { pages.push_back(url); });
};

}

TEST_F(Acquisition, ComingBackInsideAWindowIsToldOnce) {
    SetRemote("fb_event_add_to_wishlist", R"({"StartTime": 24, "EndTime": 48})");
    SetRemote("fb_event_donate", R"({"StartTime": 30, "EndTime": 32})");
    // The start of a window doesn't belong to it: at exactly 24 hours nothing is told, and at 30
    // just the wishlist event is, because Donate begins there. At 31 Donate follows without a
    // second wishlist event, and at 31.5 both have been told.
    const std::pair<double, std::vector<std::string>> visits[] = {
        {24, {}}, {30, {"AddToWishlist"}}, {31, {"Donate"}}, {31.5, {}}};
    for (const auto& [hours, told] : visits) {
        SignInAfter(hours);
        EXPECT_EQ(Hits(), told) << hours;
    }
    EXPECT_THAT(social->told, ElementsAre("fb_mobile_add_to_wishlist fb_currency=USD value=1 _implicitlyLogged=1",
                                          testing::StartsWith("Donate")));
}

TEST_F(Acquisition, TheTotalTimeCountsOnAcrossSignInsButIsToldOnItsDayOnly) {
    SetRemote("fb_event_initiate_checkout", R"({"Day": 1, "SessionLength": 1})");
    SignInAfter(2);
    // The seconds add up over the sign-ins: 40 + 15 = 55 are too few on day 1, 70 are enough but
    // fall on day 0, and 85 on day 1 bring the event. That fits a SessionLength counted in
    // minutes.
    app.Run(40, 0.5);
    SignInAfter(26);
    app.Run(15, 0.5);
    EXPECT_THAT(Hits(), IsEmpty());
    SignInAfter(3);
    app.Run(15, 0.5);
    EXPECT_THAT(Hits(), IsEmpty());
    SignInAfter(26);
    app.Run(15, 0.5);
    EXPECT_THAT(Hits(), ElementsAre("InitiateCheckout"));
}

TEST_F(Acquisition, TheFirstSessionGoesOnOverAShortPause) {
    SetRemote("fb_event_add_payment_info", R"({"Day": 0, "SessionLength": 1})");
    SetRemote("ua_valid_pause_session_length", "30");
    SignInAfter(0);
    // Twenty seconds stay under the limit of 30, so the session survives the pause and the 70
    // seconds that follow reach its length.
    PauseFor(20);
    app.Run(70, 0.5);
    EXPECT_THAT(Hits(), ElementsAre("AddPaymentInfo"));
}

TEST_F(Acquisition, TheFirstSessionEndsWithALongPause) {
    SetRemote("fb_event_add_payment_info", R"({"Day": 0, "SessionLength": 1})");
    SetRemote("ua_valid_pause_session_length", "30");
    SignInAfter(0);
    // Forty seconds exceed the limit, so the 70 that follow no longer belong to the first session.
    PauseFor(40);
    app.Run(70, 0.5);
    EXPECT_THAT(Hits(), IsEmpty());
}

TEST_F(Acquisition, ThePixelGetsHashedContactsAndEscapedClickIdsAndTheLogNeither) {
    const std::string hash = "a665a45920422f9d417e4867efdc4fb8a04a1f3fff1fa07e998e86f7f7a27ae3";
    UserService::RetrieveUser()->phone = "123";
    // The click id holds & and =, and unescaped it would add a Donate parameter of its own to the
    // address. The analytics event isn't an address and carries it as it is.
    ReaderWriter::SaveData(LinkAttribution::BRANCH_DATA, DeepLinks::Values{{"gclid", "g"}, {"fbc", "a&Donate=1"}});
    PixelEventHelper::Instance()->SendPixelEvent("Purchase", {{"Purchase-value", "2.5"}});
    app.Step(0.1);
    // The base address repeats fid, and the first value wins: fid=3 is dropped.
    EXPECT_THAT(pages, ElementsAre("https://pixel.test/p?fid=1&sid=2&Purchase-value=2.5&phone=" + hash +
                                   "&fbc=a%26Donate%3D1&gclid=g&Purchase=1"));
    EXPECT_THAT(analytics->Sent(),
                ElementsAre(testing::AllOf(HasSubstr("str_field10=" + hash), HasSubstr("str_field12=a&Donate=1"),
                                           HasSubstr("str_field3=1 str_field4=2"))));
    EXPECT_FALSE(app.Logged(hash));
}

TEST_F(Acquisition, APurchaseIsAnEventAndAnAmount) {
    FacebookEventHelper::Instance()->Initialize();
    FacebookEventHelper::Instance()->LogPurchasedEvent("USD", 2.5);
    EXPECT_THAT(social->told, ElementsAre("activated", "CustomPurchase fb_currency=USD value=2.5 _implicitlyLogged=1",
                                          "purchase of 2.5 USD fb_currency=USD value=2.5 _implicitlyLogged=1"));
}

TEST_F(Acquisition, TheCampaignIsReportedOnceTheDeviceHasItsId) {
    GameConfigManager::Instance->configData->prodBiConfig = {"app", "hush", "https://bi.test"};
    app.web.On("GET", "https://bi.test/*", {.status = 200});
    // The campaign is kept while the device has no id, so no request goes out yet. SendUTMData
    // sends it after the id is set, and the & in the source is escaped so that it can't bring in a
    // second strellAppId.
    LinkAttribution::Keep({.metadata = {{"utm_source", "a&strellAppId=x"}}});
    EXPECT_THAT(app.web.requests, IsEmpty());
    DeviceUtils::SetZandorDeviceId(7);
    DeepLinkHelper::SendUTMData();
    app.Run(0.1);
    EXPECT_THAT(app.web.requests.at(0).url,
                testing::StartsWith("https://bi.test/app/app/adjust/app/"
                                    "attributionCallback?utmSource=a%26strellAppId%3Dx&utmCampaign=&utmMedium=&"
                                    "utmContent=Strell&strellAppId=app&strellAppToken=hush&strellAppSpecificIdentifier="
                                    "7&utmInstallSource=&utmBranchMatchId=&utmLinkClickId=&"));
    EXPECT_FALSE(app.Logged("hush"));
}

TEST_F(Acquisition, AnInviteNamesTheRewardsAndEndsWithARegisteredLink) {
    auto links = std::make_shared<FakeDeepLinks>();
    DeepLinks::Current = links;
    SetRemote("invite_text", R"("{R}: {C}{BC}{VC}{VT} in {T} h ")");
    SetRemote("share_access_code_message", R"("Code {0}. ")");
    SetRemote(
        "REFERRAL_REWARD",
        Fill(
            R"({{"allowedTimeToAddReferralCode": 7300000, "refereeRewards": [{{"dailyRewardType": "BonusCurrency", "Amount": 2.5}},
        {{"dailyRewardType": "VirtualCurrency", "currencyType": "{0}", "Amount": 1}}]}})",
            GameConfigManager::Instance->GetTicketCurrency()));
    // The allowed time of 7,300,000 milliseconds is a little over two hours and is cut to 2. With
    // an empty third argument the remote invite text serves, and the code message goes in front.
    std::string text = DeepLinkHelper::GetInviteLink("42", "Ann", "", 0, true, "AB12");
    const DeepLinks::NewLink& link = links->registered.at(0);
    EXPECT_EQ(text,
              "Code AB12. Ann: $2.5 Bonus Cash, 1 Ticket in 2 h https://share.darize.example/" + link.alias + "?Ann");
    EXPECT_THAT(link.alias, testing::MatchesRegex("[0-9A-F]{5}[1-9][0-9]?"));
    EXPECT_EQ(link.metadata.Get("utm_content"), "42");

    // Units are cut, not rounded: 3599 seconds are 59 minutes. Hours last until 73 of them are
    // full, so 262,799 seconds give 72 hours and one more gives 3 days.
    const std::pair<int, std::string> times[] = {
        {59, "59 secs!"}, {3599, "59 mins!"}, {262799, "72 hours!"}, {262800, "3 days!"}};
    for (const auto& [seconds, left] : times)
        EXPECT_THAT(DeepLinkHelper::GetInviteLink("42", "Ann", "{T}", seconds, false, ""),
                    testing::StartsWith("Valid for " + left + "{T}https"));
}

TEST_F(Acquisition, TheEngagementProfileAllowsWithdrawalAbove25) {
    auto service = std::make_shared<FakeEngagement>();
    Engagement::Current = service;
    DeviceUtils::SetZandorDeviceId(7);
    auto& profile = service->profile;
    // 25 itself isn't enough for a withdrawal, and an absent gender is sent as female.
    const std::tuple<double, Text, const char*> cases[] = {{25, Text(), "false female"}, {25.01, "MALE", "true male"}};
    for (const auto& [winnings, gender, sent] : cases) {
        Subscription wallet =
            MoEngageHelper::Amounts->Add([&] { return MoengageAmounts{.winningAmount = Decimal::From(winnings)}; });
        UserService::RetrieveUser()->gender = gender;
        MoEngageHelper::Instance()->SendData();
        EXPECT_EQ(profile["allowed_for_withdrawal"] + " " + profile["gender"], sent);
    }
    EXPECT_EQ(profile["id"] + " " + profile["app_user_id"], "7 42");
}

TEST_F(Acquisition, ThePermissionForNotificationsIsKept) {
    app.Expect("Push Notification Perms");
    auto receiver = SceneObject::Make()->Add<MoEngageSceneObject>();
    MoEngageHelper::Instance()->RegisterForPushNotifications();
    EXPECT_TRUE(ReaderWriter::HasData("LAST_NOTIFICATION_PERMISSION"));
    for (bool allowed : {true, false}) {
        receiver->GetNotificationStatus(allowed ? "Authorized" : "Denied");
        EXPECT_EQ(ReaderWriter::GetBool("LAST_NOTIFICATION_PERMISSION"), allowed);
    }
}
