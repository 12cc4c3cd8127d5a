/*
 * Decides which quest tab opens, reacts to taps on the tabs and scrolls the open page to a waiting
 * reward. Initialize settles the starting tab; after that GetTabInitializer hands out the action
 * for a tab, and Open carries it out or explains the lock. Choose keeps the remembered name, the
 * selected name and the index in step. A page's doScrollEvent starts the delayed scroll, which
 * works on currentView, so it has no effect until a page has been opened.
 */
#include "game/challenges/screens/QuestUiHandler.h"

#include "game/challenges/bi/ChallengeBi.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/tabs/QuestUiView.h"
#include "game/character/model/References.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/ui/tabs/TabController.h"

namespace challenges {

namespace {

constexpr const char* PremiumCardShown = "premium_quest_card_is_shown";

// Returns a reference, so Choose writes straight through it to the character's References.
std::string& RememberedTab() { return character::References::Instance->SelectedQuestTab; }

// Without a challenge record this is false, and the kick-off tab counts as still open.
bool IsKickOffCompleted() {
    const auto& record = ChallengeFlowCoordinator::Instance()->currentUserChallengeData;
    return record && record->kickOffCompleted;
}

}

void QuestUiHandler::RegisterEvents() {
    TabControllerBase::RegisterEvents();
    QuestUiView::doScrollEvent->Add(this, &QuestUiHandler::OnQuestSectionEnter);
}

void QuestUiHandler::UnregisterEvents() {
    TabControllerBase::UnregisterEvents();
    QuestUiView::doScrollEvent->Remove(this, &QuestUiHandler::OnQuestSectionEnter);
}

void QuestUiHandler::OnDisabled() {
    ChallengeBi().SendQuestViewGoneBi();
    UnregisterEvents();
}

// A remembered kick-off tab is judged anew, because it is hidden once the kick-off is completed;
// the daily tab then takes its place. The name is copied first, as Choose overwrites the
// remembered one. Choose also has to come before the base class's Initialize, so that the index is
// set by then.
void QuestUiHandler::Initialize() {
    std::string name = RememberedTab();
    if (name.empty() || EqualsIgnoreCase(name, QuestTabs::QUEST_KICKOFF_TAB))
        name = IsKickOffCompleted() ? QuestTabs::QUEST_DAILY_TAB : QuestTabs::QUEST_KICKOFF_TAB;
    // The page that was open may not be the one that opens now.
    ChangeTab(nullptr);
    SetTabToInitialize(name);
    Choose(name);
    UpdateTabTitle();
    TabControllerBase::Initialize();
    ChallengeBi().SendQuestViewOpenBi();
    ChallengeFlowCoordinator::Instance()->MarkQuestsSeen();
}

void QuestUiHandler::Choose(const std::string& tabName) {
    SelectedTabName = RememberedTab() = tabName;
    TabIndexToInitialize = tabController->GetTabIndexByName(tabName);
}

// The report goes out when the action is asked for, before Open overwrites the remembered tab, so
// it can name the tab being left. A name that contains no view's tab name yields no action.
std::function<void()> QuestUiHandler::GetTabInitializer(const Text& name) {
    ChallengeBi().SendChangeTab(ToLower(RememberedTab()), ToLower(name));
    for (const auto& view : views)
        if (ContainsIgnoreCase(name, QuestTabs::ToUIString(view->Tab()))) return [this, view] { Open(view); };
    return nullptr;
}

// A locked tab changes nothing but the tooltip: the remembered tab, the selection and the current
// page stay as they are.
void QuestUiHandler::Open(const Ref<QuestUiView>& view) {
    if (view->QuestLocked()) return questToolTip->Show(view->Tab(), view->GetTooltipText());
    currentView = view;
    Choose(QuestTabs::ToUIString(view->Tab()));
    // The tabs are built with selectOnClick off, so the selection has to be set here.
    tabController->SetSelected(TabIndexToInitialize);
    ChangeTab(view);
    view->Initialize();
}

// Hidden and locked differ: a tab is hidden when its data is missing or the kick-off is done,
// while a locked one stays visible with its lock icon. The locks are refreshed along with the
// list.
std::vector<std::string> QuestUiHandler::SetTabsToDisable() {
    auto seasons = ChallengeFlowCoordinator::Instance();
    std::vector<std::string> hidden;
    if (IsKickOffCompleted()) hidden.push_back(QuestTabs::QUEST_KICKOFF_TAB);
    if (!seasons->DailyChallengeDataAvailable()) hidden.push_back(QuestTabs::QUEST_DAILY_TAB);
    if (!seasons->SeasonChallengeDataAvailable()) hidden.push_back(QuestTabs::QUEST_SEASONAL_TAB);
    if (!seasons->UserSpecialChallengeDataAvailable()) hidden.push_back(QuestTabs::QUEST_SPECIAL_TAB);
    LockQuest();
    return hidden;
}

void QuestUiHandler::LockQuest() {
    for (const auto& view : views) questToolTip->SetLocked(view->Tab(), view->QuestLocked());
}

// Placements are matched to views by tab name, ignoring case. A view without a placement keeps its
// title and gets no placement data.
void QuestUiHandler::UpdateTabTitle() {
    auto season = ChallengeFlowCoordinator::Instance()->GetCurrentActiveChallengeData();
    if (!season || !season->UIMetaData) return;
    for (const auto& placement : season->UIMetaData->Placements)
        for (const auto& view : views) {
            if (!EqualsIgnoreCase(placement.placementName, QuestTabs::ToUIString(view->Tab()))) continue;
            tabController->GetTab(placement.placementName)->SetTabTitle(placement.displayName);
            view->SetPlacementData();
        }
}

void QuestUiHandler::OnQuestSectionEnter() { StartRoutine(autoScroll_, AutoScrollInitial()); }

Routine QuestUiHandler::AutoScrollInitial() {
    if (!ChallengeFlowCoordinator::Instance()->GetCurrentActiveChallengeData()) co_return;
    co_await Seconds(0.3);
    // The card at index 0 already stands at the top, so no scroll is needed.
    if (auto card = CardToScrollTo(); card && card->cardIndexInUI != 0) currentView->ScrollQuests(card->cardIndexInUI);
}

/// A reward that needs a pass which the player lacks is pointed out only once.
Ref<ChallengeCardView> QuestUiHandler::CardToScrollTo() const {
    if (!currentView) return nullptr;
    // The first card in the page's order that can be claimed wins. Without the pass, a claimable
    // premium card followed by a free one gives the premium card on the first call and the free
    // one from then on.
    for (const auto& card : currentView->QuestCardViewArrangedList) {
        if (!card->GetCollectRewardStatus()) continue;
        if (!card->IsCardPremium || ChallengeFlowCoordinator::Instance()->IsPremiumMember()) return card;
        if (ReaderWriter::GetBool(PremiumCardShown)) continue;
        // The flag is stored as soon as the card is picked, even if it is at index 0 and no scroll
        // follows.
        ReaderWriter::SetBool(PremiumCardShown, true);
        return card;
    }
    return nullptr;
}

}
