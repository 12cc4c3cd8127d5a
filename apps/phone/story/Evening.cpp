/*
 * Tells the quiet end of a day: the player claims a quest, takes a milestone of the season pass,
 * and looks at his profile and settings. Spot finds the part of the screen that a step needs, and
 * Claim presses its button and measures the coins it brought. Each step starts from the home page
 * and returns there with GoHome, so that the next one finds its buttons.
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "engine/scene/World.h"
#include "engine/ui/ScrollView.h"
#include "game/battlepass/BattlePassPanel.h"
#include "game/battlepass/track/MilestoneContainer.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/SeasonUiInfo.h"
#include "game/challenges/screens/cards/ChallengeCardView.h"
#include "game/launchpad/header/LaunchpadHeader.h"
#include "game/launchpad/home/PlayGroundTab.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/profile/history/MatchHistoryUIHandler.h"
#include "game/profile/tab/MyProfileTab.h"
#include "game/ui/panel/PanelManager.h"

using namespace engine;

namespace {

challenges::ChallengeFlowCoordinator& Season() { return *challenges::ChallengeFlowCoordinator::Instance(); }

/// The first that is shown and fits; waits until there is one.
template <class Part>
Ref<Part> Spot(ScriptedPhone& phone, const std::string& what, const auto& fits) {
    // Filled by the pass that ends the wait, so it is not null once WaitFor has returned.
    Ref<Part> found;
    phone.WaitFor(what, [&] {
        for (const Ref<Part>& part : FindAll<Part>())
            if (part->ActiveAndEnabled() && fits(*part)) return found = part, true;
        return false;
    });
    return found;
}

/// Answers the coins that it has brought.
int Claim(ScriptedPhone& phone, const Ref<Button>& button) {
    // The balance before the press is the base for both the wait and the answer: 500 coins before
    // and 600 after make 100.
    int coins = Coins();
    Press(phone, button);
    phone.WaitForButton("Collect");
    phone.Picture("reward", 1);
    phone.Tap("Collect");
    phone.WaitFor("his coins", [&] { return Coins() > coins; });
    phone.Picture("collected", 4);
    // Read again after the picture, so coins that arrive after the first rise still count.
    return Coins() - coins;
}

void ClaimAQuest(ScriptedPhone& phone) {
    using challenges::ChallengeCardView;
    phone.Picture("home", 1);
    phone.Tap("Quests");
    phone.WaitForText("Step on Court");
    phone.Rest(2);
    auto card = Spot<ChallengeCardView>(phone, "a finished quest", [](const ChallengeCardView& card) {
        // The title alone is not enough: the card must also have a reward to collect, or its
        // button would bring nothing.
        return card.titleLabel->text == "Step on Court" && card.GetCollectRewardStatus();
    });
    phone.Picture("quests");
    Tell("His matches have finished some quests. One is \"{}\": {}.", Read(card->titleLabel),
         Read(card->descriptionLabel));
    // The points are read before the claim, because declarations in one statement are evaluated
    // from left to right. Turned round, the difference below would miss what the claim brought.
    int points = Season().GetCurrentCpPoints(), coins = Claim(phone, card->collectButton);
    // The coins are in by now, but the points may follow later, so they get a wait of their own.
    phone.WaitFor("his points", [&] { return Season().GetCurrentCpPoints() > points; });
    Tell("He claims its {} coins and {} season points.", coins, Season().GetCurrentCpPoints() - points);
    GoHome(phone);
}

void ClaimAMilestone(ScriptedPhone& phone) {
    using battlepass::MilestoneContainer;
    Press(phone, FindAll<launchpad::PlayGroundTab>().at(0)->seasonUIInfo->button);
    phone.WaitFor("the pass", [] { return ui::PanelManager::TopPanel() == ui::PanelType::BattlePassPanel; });
    phone.Rest(2);
    // A milestone can also be shown outside the scrolling track. Only rows with a ScrollView among
    // their parents count.
    auto isOnTrack = [](const MilestoneContainer& row) { return bool(row.Owner().GetInParents<ScrollView>()); };
    const ScrollView& track =
        *Spot<MilestoneContainer>(phone, "the track", isOnTrack)->Owner().GetInParents<ScrollView>();
    // Scrolls back by one view height for each pass until the offset is below 1. With a view of
    // 600 and an offset of 1500, the passes aim at 900, then 300, then the beginning.
    phone.WaitFor("the track's beginning", [&] {
        if (track.Offset(1) < 1) return true;
        return phone.Scroll(track, -track.ViewSize().y), false;
    });
    phone.Picture("pass", 1);
    // Looked for only after the scrolling, so that the row found is one shown at the track's
    // beginning.
    auto first = Spot<MilestoneContainer>(phone, "the first milestone", [&](const MilestoneContainer& row) {
        return isOnTrack(row) && row.MilestoneNum() == 1;
    });
    Tell("That makes {} points in \"{}\", whose first milestone asks for {}.", Season().GetCurrentCpPoints(),
         Season().GetSeasonTitle(), first->RequiredPointsToUnlock());
    int coins = Claim(phone, first->freeMilestoneUI->claimButtonParent->Get<Button>());
    // The coins can arrive while the panel is still busy with the claim. Leaving waits until it
    // allows a transition again.
    phone.WaitFor("the claim's end", [] { return *battlepass::BattlePassPanel::IsTransitionAllowed; });
    Tell("He takes its free reward of {} coins, and leaves the premium one to those who buy the pass.", coins);
    GoHome(phone);
}

void LookAtProfile(ScriptedPhone& phone) {
    constexpr size_t RowsTold = 3;
    phone.Tap("Profile");
    // The history may fill in after the page has opened, so an entry is waited for. The player
    // must have played at least one match, or this wait never succeeds.
    auto page = Spot<profile::MyProfileTab>(phone, "his history", [](const profile::MyProfileTab& page) {
        return page.matchHistoryUIHandler->MatchHistoryEntitiesCount() > 0;
    });
    phone.Rest(1);
    phone.Picture("profile");
    Tell("\nHis profile counts {} matches and {} wins, at best {} in a row. Its history begins:\n",
         Read(page->totalMatchesText), Read(page->totalWinsText), Read(page->allTimeWinsText));
    auto rows = page->matchHistoryUIHandler->historyContainer->GetAllInChildren<profile::HistoryRow>();
    // Keeps at most three rows. With only two, the minimum leaves them as they are, while a plain
    // resize to three would add an empty one for the loop to trip over.
    rows.resize(std::min(rows.size(), RowsTold));
    for (const auto& row : rows) Tell("    {}: {}", Read(row->titleText), Read(row->subtitleText));
    phone.Scroll(*page->scrollRect, page->scrollRect->ViewSize().y);
    phone.Picture("history");
    GoHome(phone);
}

void LookAtSettings(ScriptedPhone& phone) {
    Press(phone, launchpad::LaunchpadPanel::Registered()->Header->settingButton);
    phone.WaitForButton("Invite friends");
    phone.Picture("settings", 1);
    Tell("\nIn the settings he finds the volumes, the rules and a way to invite friends. He leaves all as it is.");
    GoHome(phone);
}

}

// The quest comes first because its season points count towards the pass, whose first milestone is
// claimed next.
void CollectAndLookBack(ScriptedPhone& phone) {
    ClaimAQuest(phone);
    ClaimAMilestone(phone);
    LookAtProfile(phone);
    LookAtSettings(phone);
}
