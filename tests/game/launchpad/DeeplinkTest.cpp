/*
 * Follows urls through DeeplinkManager and checks which page or tab is reached and what the caller
 * is told. The fixture adds the References, the PanelManager and the shared views to a signed-in
 * player. Follow sends one url and runs the app for a second, while the completion and the
 * subscribers append to the same string, so its order shows who heard first.
 */
#include "game/authentication/UserService.h"
#include "game/character/model/References.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/launchpad/deeplink/DeeplinkManager.h"
#include "game/ui/SharedViews.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "tests/support/SignedInPlayer.h"

using namespace launchpad;
using character::References;

namespace {

struct Deeplink : SignedInPlayer {
    Deeplink() {
        SceneObject::Make()->Add<References>();
        SceneObject::Make()->Add<PanelManager>();
        MakeSharedViews();
        app.Step(0);
    }

    /// What the pages' owners and the completion have heard.
    std::string Follow(const char* url) {
        DeeplinkManager::Instance()->HandleDeeplink(
            {url, {}, "card", [this](bool reached) { heard += reached ? "reached" : "failed"; }});
        app.Run(1);
        // Emptying heard while returning it keeps the next call from reporting old news.
        return std::exchange(heard, "");
    }
    static void AddPanel(PanelType type) {
        MakePanel<Panel>(type, {}, [](Panel&, Page&) {});
    }

    std::string heard;
};

}

TEST_F(Deeplink, LeadsNowhereWithoutAPageOrItsOwner) {
    for (const char* url : {"", "/", "/quests"}) EXPECT_EQ(Follow(url), "") << url;
    EXPECT_TRUE((*UiManager::TriggerSource).IsNone());
    EXPECT_EQ(Follow("/Shop"), "");
    EXPECT_EQ(*UiManager::TriggerSource, "card");
    // A number is taken for a page as well: /2 ends in a reported failure, while /quests above
    // ends in silence.
    for (const char* url : {"/Quests", "/2", "/EventSelection", "/SeasonalShop"})
        EXPECT_EQ(Follow(url), "failed") << url;
    EXPECT_EQ(*UiManager::CurrentUiPage, UiPage::None);
}

TEST_F(Deeplink, OpensATabOfTheQuestsDuringASeason) {
    DeeplinkManager::Season season{"active", "Spring", 3};
    // The provider reads season by reference, so the changes further down count for the next link.
    Subscription asked = DeeplinkManager::CurrentSeason->Add([&] { return season; });
    Subscription shown = DeeplinkManager::OnShowChallengeViewScreen->Add(
        [&](const std::string& source) { heard += References::Instance->SelectedQuestTab + " from " + source + " "; });
    // Doubled slashes are skipped, and an unknown tab falls back to KickOff.
    EXPECT_EQ(Follow("//Quests//SeasonalQuest"), "Seasonal from card reached");
    EXPECT_EQ(Follow("/Quests/Unknown"), "KickOff from card reached");
    EXPECT_TRUE(ReaderWriter::GetBool("Spring") && ReaderWriter::GetBool("Spring3"));
    season.challengeName.reset();
    EXPECT_EQ(Follow("/Quests"), "");
    season.cardType = "coming_soon";
    EXPECT_EQ(Follow("/Quests"), "failed");
}

TEST_F(Deeplink, ScrollsToAnEventOnlyByItsNumber) {
    AddPanel(PanelType::EventModeSelectPanel);
    Subscription shown = DeeplinkManager::OnEventSelectionShown->Add(
        [&](std::optional<int> id) { heard += std::to_string(id.value_or(-1)); });
    // 12 arrives as a number; abc arrives as no id, written here as -1, and the panel still opens.
    EXPECT_EQ(Follow("/EventSelection/12"), "12");
    EXPECT_EQ(Follow("/EventSelection/abc"), "-1");
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::EventModeSelectPanel);
}

TEST_F(Deeplink, TheShopWaitsForTheLobbyAndKnowsItsSectionWhenThatMoves) {
    authentication::UserService::SetIsWhitelistedUser(true);
    Scenes::Register("Menu", [] { AddPanel(PanelType::LaunchpadPanel); }, 1);
    // The handler reads the selected section itself, so the section has to be set before this
    // event goes out.
    Subscription moved = DeeplinkManager::OnNavigateToTab->Add([&](UiPage tab, const std::string&) {
        heard += EnumName(tab) + " " + References::Instance->SelectedShopTab + " ";
    });
    EXPECT_EQ(Follow("/SeasonalShop/SeasonShop"), "SeasonalShop SeasonShop reached");
    EXPECT_EQ(Follow("/SeasonalShop/Unknown"), "SeasonalShop Offers reached");
}
