/*
 * Gives the quest tests a phone, direct access to the running season and the player's record, and
 * the steps a player takes to reach a tab. A test launches first, because the accessors
 * dereference the game's live objects. It then changes the season through them, and only after
 * that opens a tab, so that the screen is built from the changed data. The card helpers read what
 * the current view shows, so they need the quests screen to be open.
 */
#pragma once

#include "engine/script/Sight.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/ChallengeLobbyPanel.h"
#include "game/challenges/screens/QuestUiHandler.h"
#include "game/challenges/screens/tabs/QuestUiView.h"
#include "game/core/time/TimeUtility.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/support/PlayEvent.h"

/// A phone whose player goes to the quests.
class QuestScreen : public testing::Test {
protected:
    using Card = engine::Ref<challenges::ChallengeCardView>;
    using RewardType = gameContent::RewardType;
    using Rewards = std::vector<gameContent::RewardsList>;

    // TEST_F builds its fixtures without arguments, so the tests get the direct wire unless a
    // derived fixture passes another.
    explicit QuestScreen(TestPhone::Wire wire = TestPhone::Wire::Direct) : phone(wire) {}

    static challenges::ChallengeFlowCoordinator& Seasons() { return *challenges::ChallengeFlowCoordinator::Instance(); }
    // This and the record below are references to what the game itself uses, so a change made here
    // is what the screens read next. Neither checks for null.
    static gameContent::ChallengeDataEvent& Season() { return *Seasons().GetCurrentActiveChallengeData(); }
    static challenges::UserChallengesResponseData& Record() { return *Seasons().currentUserChallengeData; }
    static int64_t ServerTime() { return core::TimeUtility::GetServerTime(); }
    static gameContent::RewardsList Reward(RewardType type, float amount, engine::Text currency = {}, int seconds = 0) {
        return {.dailyRewardType = type, .amount = amount, .currencyType = currency, .duration = seconds};
    }

    /// On the phone alone: the season has no quests but those that `AddQuest` gives it.
    void LaunchWithEmptySeason() {
        LaunchAsRegular(phone);
        // Both lists are cleared together, since a quest and the player's record of it are
        // separate entries that share an event name.
        Season().seasonChallengeList.clear();
        Record().seasonChallengeList.clear();
        // With the kick-off done, the quests open without a kick-off tab.
        Record().kickOffCompleted = true;
    }
    /// Its levels have the targets 1, 5, 25 and so on. The reference holds until the next one is added.
    static gameContent::ChallengeList& AddQuest(const std::string& name, int levels, float progress = 0,
                                                int claimed = 0,
                                                const Rewards& rewards = {Reward(RewardType::CPPoints, 30)}) {
        // The first placeholder takes the level's target and the brackets hold the singular and
        // the plural: target 1 reads "Win 1 match", target 5 "Win 5 matches".
        gameContent::ChallengeList quest{.challengeName = name,
                                         .challengeDescription = "Win {0} [match, matches]",
                                         .eventName = name,
                                         .challengeRedirection = "None",
                                         .ChallengesUiMetaData = {{.SectionName = "season"}}};
        challenges::UserChallengeDetailsDto record{
            .eventName = name, .parameterProgressValue = progress, .lastRedeemedLevel = claimed};
        // The target is multiplied once more after the last level, and 5^13 = 1,220,703,125 is the
        // last power of five that fits 32 bits, so 13 levels are the limit. With no levels the
        // quest stays empty and the record at 0.
        for (int level = 0, target = 1; level < levels; ++level, target *= 5) {
            quest.challengeLevelsList.push_back({target, gameContent::GiftBoxType::none, rewards});
            // The comparison adds 0 or 1. Progress 7 on three levels reaches the targets 1 and 5
            // but not 25, so two levels count as completed.
            record.lastCompletedLevel += progress >= static_cast<float>(target);
        }
        Record().seasonChallengeList.push_back(record);
        return Season().seasonChallengeList.emplace_back(quest);
    }

    void Open() {
        phone.Tap("Quests");
        phone.WaitForPanel(ui::PanelType::ChallengeLobbyPanel);
    }
    void OpenTab(const std::string& title) {
        // The lobby's button is tapped only if the quests aren't already on top, so tabs can be
        // opened one after another.
        if (ui::PanelManager::TopPanel() != ui::PanelType::ChallengeLobbyPanel) Open();
        phone.Tap(title);
        phone.Run(1.2);
    }
    static challenges::QuestUiView& Page() {
        auto panel =
            ui::PanelManager::GetRegisteredPanel<challenges::ChallengeLobbyPanel>(ui::PanelType::ChallengeLobbyPanel);
        // The view is looked up at each call. Call this again after a change of tab instead of
        // keeping the reference.
        return *panel->uiHandler->currentView;
    }
    static Card CardOf(const std::string& name) {
        // The title must match exactly, and the first match wins. The result is null if there is
        // none, which the tests dereference unchecked, so the name has to be on the current page.
        for (const Card& card : Page().QuestCardViewList)
            if (card->titleLabel->text == name) return card;
        return nullptr;
    }
    /// From top to bottom.
    static std::vector<std::string> ShownQuests() {
        std::vector<std::string> names;
        // This walks the tree of objects and not the view's own list, so it gives the order in
        // which the cards really stand.
        for (const Card& card : Page().Owner().GetAllInChildren<challenges::ChallengeCardView>())
            names.push_back(card->titleLabel->text);
        return names;
    }
    void TapOn(const engine::Ref<engine::Component>& widget) { phone.TapAt(MiddleOf(widget)); }

    TestPhone phone;
};
