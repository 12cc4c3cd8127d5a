/*
 * Checks the profile page itself: names, figures, graph, match history, tickets and the page of
 * another player. Most tests script the server's answers before they open the page, because
 * opening it fetches the first part of the history. Match builds one entry of such an answer, and
 * ServeWins serves a list of them in pages of ten. Scores double as labels, so a row can be found
 * on screen by its score.
 */
#include "engine/text/Query.h"
#include "engine/ui/ScrollView.h"
#include "game/backend/wallet/Wallets.h"
#include "game/core/device/UrlOpener.h"
#include "game/core/time/DateTimeExtensions.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/launchpad/header/LaunchpadHeader.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/profile/history/MatchHistoryUIHandler.h"
#include "game/profile/tab/StatsGraph.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/XP.h"
#include "game/wallet_and_xp/screens/TicketInfoPopUp.h"
#include "tests/stories/profile/ProfileTest.h"

namespace profile {
namespace {

constexpr const char* History = "matchHistoryWithUserData";
constexpr const char* PageViewed = "profile_view str_field0=view_open str_field1=profile_view str_field2=self";

class ProfilePage : public ProfileTest {
protected:
    // The matches are shortened before the launch, so the order of the two calls must stay.
    ProfilePage() { ShortenMatches(phone), LaunchAsRegular(phone); }

    /// Its score tells it from the others.
    std::string Match(int score, const char* result, std::optional<int> minutesAgo, std::string more = "") {
        // The time is given in milliseconds: 7 minutes ago is now minus 420,000. Without minutes
        // the entry gets no timestamp at all. Whatever is passed in "more" has to end with a
        // comma, as it stands in front of "eventId".
        if (minutesAgo)
            more += Fill(R"("timestamp": {0},)", DateTimeExtensions::CurrentTimeMillis() - *minutesAgo * 60'000);
        return fmt::format(R"({{{} "eventId": 113, "gameSessionId": "a_113_b-1", "userSummaries": [
            {{"userId": "{}", "result": "{}", "finalScore": {}}},
            {{"userId": "7", "finalScore": 0, "userModel": {{"userName": "TheLongestNameThereIs"}}}}]}})",
                           more, Self().id.Str(), result, score);
    }
    void ServeWins(int count) {
        std::vector<std::string> matches;
        for (int i = 0; i < count; ++i) matches.push_back(Match(1000 + i, "WIN", i));
        // The handler outlives this method and so holds its own copy of the list. With 23 wins,
        // page 2 starts at 20 and has three entries; page 3 starts at 23, the capped end, and is
        // an empty list.
        phone.Web().On("GET", History, [matches](const WebRequest& request) {
            size_t first = std::min(matches.size(), 10 * std::stoul(request.url.substr(request.url.find("pn=") + 3)));
            auto page = std::span(matches).subspan(first, std::min<size_t>(10, matches.size() - first));
            return WebResponse{.status = 200, .body = "[" + Join(page, ",") + "]"};
        });
    }
    void ScrollToEnd() {
        // Position 0 is the bottom of the list. Reaching it is what makes the page fetch more, and
        // the run leaves time for the answer.
        Page().scrollRect->SetVerticalPosition(0);
        phone.Run(0.3);
    }
    static int Listed() { return Page().matchHistoryUIHandler->MatchHistoryEntitiesCount(); }
    static float HeightOf(const char* text) { return LabelReading(text)->Place().Position().y; }
};

TEST_F(ProfilePage, ANewPlayerSeesHisNameAndNoMatchesAndEachVisitIsReportedOnce) {
    OpenProfile();
    // He has no first or last name yet, so his user name stands in the place of the full name.
    EXPECT_EQ(Page().fullNameText->text, Self().userName.Str());
    EXPECT_TRUE(phone.Shows("@" + Self().userName));
    EXPECT_FALSE(phone.Shows("Log in to keep your progress"));
    EXPECT_TRUE(Page().statsGraph->connections.empty());
    ExpectNoScreenFaults("profile-new");
    ScrollToEnd();
    EXPECT_TRUE(phone.Shows("No matches yet. Go and play one!"));
    ExpectNoScreenFaults("profile-history-empty");
    EXPECT_EQ(Reported(PageViewed), 1u);

    ServeWins(3);
    phone.Tap("Home");
    OpenProfile();
    ScrollToEnd();
    EXPECT_EQ(Reported(PageViewed), 2u);
}

TEST_F(ProfilePage, ASeasonedPlayerSeesHisFiguresAndAGapForEachDayWithoutMatches) {
    Self().firstName = "<b>Maximilianes";
    Self().lastName = "Featherstonehau";
    Self().userName = "WWWWWWWWWWWWWWWWWWWW";
    // Points and target are shown from the start of the level: 2,500,150 − 100 gives 2500050, and
    // 4,000,100 − 100 gives 4000000.
    wallet_and_xp::XP::Instance()->Set({.level = 128, .points = 2'500'150, .nextTarget = 4'000'100, .prevTarget = 100});
    Answer("GET", "/stats", 200, R"({"winCount": 1234567, "winStreak": 12, "bestWinStreak": 345,
        "matchesPlayed": 23456789, "dailyWinPercentages": [0.4, -1, 0.7, 0.5, 0, 1, 0.8]})");
    OpenProfile();
    for (const char* text : {"2500050 / 4000000 XP", "Level 128", "1234567", "23456789", "345"})
        EXPECT_TRUE(phone.Shows(text)) << text;
    const StatsGraph& graph = *Page().statsGraph;
    // The −1 of the second day means no matches, so that day has no node and no lines to its
    // neighbours. The days from the third to the seventh are joined by four lines. The value 0.5
    // already counts as positive, while 0.4 is negative.
    EXPECT_FALSE(graph.nodes[1].RenderObject);
    EXPECT_EQ(graph.connections.size(), 4u);
    EXPECT_EQ(graph.nodes[0].RenderObject->Get<Image>()->color, graph.nodeNegativeColor);
    EXPECT_EQ(graph.nodes[3].RenderObject->Get<Image>()->color, graph.nodePositiveColor);
    ExpectNoScreenFaults("profile-seasoned");
}

TEST_F(ProfilePage, WaitingMatchesStandAboveFinishedOnesAndTheNewestFirst) {
    std::vector matches{Match(606, "TIE", {}),
                        Match(505, "LOSE", 7),
                        Match(303, "ASYNC_AWAITING", 1, R"("battleSessionGroupId": "g",)"),
                        Match(202, "ASYNC_AWAITING", 9),
                        Match(404, "WIN", 2),
                        Match(101, "AWAITING_RESULT", 3)};
    // The general answer gives an empty list for later pages, and the next one overrides it for
    // page 0. Without it the same matches would come with every page.
    Answer("GET", History, 200, "[]");
    Answer("GET", "pn=0", 200, "[" + Join(matches, ",") + "]");
    OpenProfile();
    ScrollToEnd();
    std::vector<float> heights;
    // The scores are numbered in the expected order from top to bottom. Finished matches go by
    // age: 2 minutes, 7 minutes, then the one without a time. Waiting ones don't, as theirs are 3,
    // 9 and 1 minutes; the one with a group id comes last.
    for (const char* text : {"In progress", "101", "202", "303", "Completed", "404", "505", "606"})
        heights.push_back(HeightOf(text));
    // A greater y is higher on the screen, so a list read from the top has falling heights.
    EXPECT_TRUE(std::ranges::is_sorted(heights, std::greater()));
    ExpectNoScreenFaults("profile-history-full");
}

TEST_F(ProfilePage, TheAgeOfAMatchGoesByTheServersClock) {
    Answer("GET", History, 200, "[]");
    Answer("GET", "pn=0", 200, "[" + Match(404, "WIN", 2) + "]");
    phone.App().clock.analytics = DateTimeExtensions::CurrentTimeMillis();
    // The phone's clock is moved five hours ahead after the match got its time. Measured by that
    // clock the match would be 302 minutes old instead of 2.
    phone.App().clock.utc += std::chrono::hours(5);
    OpenProfile();
    ScrollToEnd();
    EXPECT_THAT(ShownTexts(), testing::Contains(testing::StartsWith("2 mins ago")));
}

TEST_F(ProfilePage, EachPageIsFetchedOnceAsTheListsEndComesIntoSight) {
    ServeWins(23);
    size_t before = phone.CountCalls(History);
    OpenProfile();
    // Pages of 10, 10 and 3 make 23. The fourth call brings an empty page, which ends the list,
    // and the further scrolls to the end ask for nothing.
    for (int listed : {10, 20, 23, 23, 23}) {
        EXPECT_EQ(Listed(), listed);
        ScrollToEnd();
    }
    EXPECT_EQ(phone.CountCalls(History) - before, 4u);
    EXPECT_TRUE(phone.Shows("1022"));
}

TEST_F(ProfilePage, AnAnswerToAnEarlierVisitAddsNoRows) {
    ServeWins(2);
    OpenProfile();
    // Shows the tab twice more while earlier answers may still be on their way. If each answer
    // added its rows, there would be more than the two that were served.
    Page().ShowTab("");
    Page().ShowTab("");
    phone.Run(1);
    EXPECT_EQ(Listed(), 2);
}

TEST_F(ProfilePage, AHistoryThatFailsSaysSoAndThePageStillScrolls) {
    for (auto [status, body] : {std::pair(500, ""), {200, "rubbish"}, {0, ""}}) {
        // The unreadable body is reported as a fault, which the phone has to be told to expect
        // before the page opens.
        if (status == 200) phone.Expect("The match history can't be read");
        Answer("GET", History, status, body);
        OpenProfile();
        ScrollToEnd();
        EXPECT_TRUE(phone.Shows("Your matches couldn't be loaded.")) << status;
        EXPECT_TRUE(Page().scrollRect->ActiveAndEnabled());
        if (status == 500) ExpectNoScreenFaults("profile-history-failed");
        phone.Tap("Home");
    }
    // A visit counts as viewed only when its history arrives, so these three failed ones report
    // nothing.
    EXPECT_EQ(Reported(PageViewed), 0u);
}

TEST_F(ProfilePage, ATournamentThatStillRunsLeadsToItsScreenAndBack) {
    Answer("GET", History, 200, "[]");
    // The group id marks the match as part of a tournament, which is why its row leads to the
    // tournament's lobby.
    Answer("GET", "pn=0", 200, "[" + Match(303, "ASYNC_AWAITING", 1, R"("battleSessionGroupId": "g",)") + "]");
    OpenProfile();
    ScrollToEnd();
    phone.Tap("IN PROGRESS");
    phone.WaitForPanel(PanelType::TournamentLobbyPanel);
    auto lobby = launchpad::LaunchpadPanel::Registered();
    EXPECT_FALSE(lobby->Header->ActiveAndEnabled());
    phone.PressBack();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    EXPECT_TRUE(lobby->Header->ActiveAndEnabled());
    // Coming back must not add the row a second time, and no battle may stay selected from the
    // visit.
    EXPECT_EQ(Listed(), 1);
    EXPECT_FALSE(*launchpad::EventModeSelectHooks::LastSelectedBattle);
    phone.Tap("Home");
}

TEST_F(ProfilePage, APlayedMatchStandsInTheHistoryAndOpensItsResult) {
    TapEvent(phone, "Friendly Rally");
    WaitForCourt(phone);
    PlayBadly();
    WaitForResult(phone);
    LeaveResult(phone);
    OpenProfile();
    EXPECT_EQ(Page().totalMatchesText->text, "1");
    EXPECT_EQ(std::ranges::count(Page().statsGraph->nodes, true, &StatsGraph::GraphNode::IsVisible), 1);
    ScrollToEnd();
    phone.Tap("YOU LOST");
    phone.WaitForPanel(PanelType::ResultsScreenPanel);
    phone.Run(8);
    phone.PressBack();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    phone.WaitForButton("YOU LOST");
}

TEST_F(ProfilePage, TicketsFollowTheWalletAndThoseThatExpireAreShownAsNone) {
    OpenProfile();
    EXPECT_EQ(Page().ticketBalance->text, "10");
    // The wallet changes on the server while the game is in the background; regaining the focus is
    // what makes the phone read it again.
    phone.App().Focus(false);
    phone.Server()([id = Self().id.Str()](backend::Backend& server) {
        server.Get<backend::Wallets>().Of(id).Virtual("TICKETS").Amount = 12;
    });
    phone.App().Focus(true);
    phone.WaitFor("the new tickets", [] { return Page().ticketBalance->text == "12"; });
    (*wallet_and_xp::TicketInfoPopUp::OnTimerComplete)();
    // The timer's end alone sets the display to 0, although the server's wallet still holds 12.
    EXPECT_EQ(Page().ticketBalance->text, "0");
    EXPECT_FALSE(Page().ticketInfoButton->ActiveAndEnabled());
}

TEST_F(ProfilePage, AnotherPlayerCanBeReportedAndBackClosesTheMenuFirst) {
    std::string mail;
    // Catches the address that the report would open, and decodes it so that the mail's text can
    // be compared as written.
    auto opened = UrlOpener::OnOpen->Add([&](const std::string& url) { mail = DecodeQuery(url); });
    authentication::User other{
        .id = "77", .userName = "ace_of_aces", .firstName = "Maximiliane", .lastName = "Featherstonehau"};
    PanelManager::ShowContentPanel(PanelType::OthersProfilePanel, true, {}, PanelManager::LastSibling,
                                   [&](auto panel) { panel->ReceiveMessage({std::string("leaderboard"), other}); });
    phone.WaitForText("Maximiliane Featherstonehau");
    ExpectNoScreenFaults("profile-other");
    phone.Tap("…");
    ExpectNoScreenFaults("profile-other-menu");
    phone.Tap("Report this player");
    EXPECT_THAT(mail, HasSubstr("\nCreator UserId :77\nCreator UserName : ace_of_aces\n\n--MESSAGE--\n\n"));
    // The first press closes the menu and leaves the panel on top; the second closes the panel.
    // Just one of the two is reported as leaving the profile.
    phone.PressBack();
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::OthersProfilePanel);
    phone.PressBack();
    phone.WaitForPanel(PanelType::LaunchpadPanel);
    EXPECT_EQ(Reported("str_field1=back str_field2=other"), 1u);
}

}
}
