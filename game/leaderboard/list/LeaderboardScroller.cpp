/*
 * Builds the rows of a board and keeps a pinned copy of the player's row for when his own is out
 * of sight. Initialize takes the callbacks and hands a new board to PopulateData, which shows a
 * notice for a coming or empty board and otherwise adds the rows, lays them out and loads the
 * pictures in sight. If the player gets no row, the pinned one becomes a placeholder made from his
 * account. Claim values are stored by SetBIData and sent only on SendBIData.
 */
#include "game/leaderboard/list/LeaderboardScroller.h"

#include "engine/ui/Layout.h"
#include "game/authentication/UserService.h"
#include "game/leaderboard/LeaderboardRewardsManager.h"
#include "game/ui/OptionalParts.h"

namespace leaderboard {

void LeaderboardScroller::OnCreated() {
    ShowNotices(false, false);
    PinnedSelfList::OnCreated();
}

void LeaderboardScroller::Initialize(std::shared_ptr<const Leaderboard> data, std::function<void()> chooseContest,
                                     std::function<void()> userClicksSelfRank, bool isNormalLoad) {
    onChooseContest = std::move(chooseContest);
    onUserClicksSelfRank = std::move(userClicksSelfRank);
    autoScrolling = false;
    normalLoadPic = isNormalLoad;
    // Compares the pointers, not the contents: the same board in a new object is built again. The
    // callbacks and the picture mode above are taken over in either case.
    if (data == leaderboardData) return;
    leaderboardData = std::move(data);
    PopulateData();
}

void LeaderboardScroller::PopulateData() {
    ClearLeaderboard();
    // Has to be asked before IsEmpty, so that a coming board shows its own notice and not the
    // empty one.
    if (leaderboardData->ComingSoon()) return ShowComingSoonOverlay();
    Ref<LeaderboardRewardsManager> manager = *LeaderboardRewardsManager::Instance;
    ShowNotices(false, leaderboardData->IsEmpty());
    if (leaderboardData->IsEmpty()) {
        instructionText->text = INSTRUCTION_TEXT_1 + manager->GetCashFlag() + INSTRUCTION_TEXT_2;
        return;
    }
    // The rows below don't wait for this answer. They use what addUserEntry holds at that moment,
    // which is true until a successful answer changes it. WhileAlive drops an answer that arrives
    // after the scroller is gone.
    manager->GetDataFromAPI(
        WhileAlive(this, [this](const api::NetworkResponse& answer) { OnEventFetched(answer.isSuccess); }));

    for (const LeaderboardItem& item : leaderboardData->LeaderboardItems())
        if (addUserEntry || !item.userModel.IsSelf()) AddEntry(item);
    if (!SelfRow()) PinPlaceholder();
    // The new rows need their places before the list can be scrolled to the top and before anyone
    // can tell which rows are in sight.
    ForceRebuild(Ref<SceneObject>(&Owner()));
    scrollView->SetVerticalPosition(1);
    UpdatePictures();
    if (!IsSelfInSight()) Pin();
}

void LeaderboardScroller::OnEventFetched(bool isSuccess) {
    if (isSuccess) addUserEntry = (*LeaderboardRewardsManager::Instance)->CheckLockStatus();
}

void LeaderboardScroller::AddEntry(const LeaderboardItem& item) {
    AddRow(item.userModel.IsSelf())->Initialize(item, scrollView->viewport, false);
    if (!item.userModel.IsSelf()) return;
    // The pinned row gets the same item as the list row, so both read alike. Its picture is loaded
    // without delay, as it may be shown at any scroll position.
    userEntryOverlay->Initialize(item, scrollView->viewport, false);
    userEntryOverlay->LoadProfilePicture(0);
}

void LeaderboardScroller::PinPlaceholder() {
    LeaderboardItem unranked{.currency = "USD"};
    if (auto user = authentication::UserService::RetrieveUser())
        unranked.userModel = {user->id, user->userName, user->profileImage};
    // The last argument lets the row offer its play button while the rank is below 1. Without a
    // signed-in user the name and picture stay at their defaults.
    userEntryOverlay->Initialize(unranked, scrollView->viewport, true);
}

void LeaderboardScroller::ShowPinnedRow() {
    SetVisible(userEntryOverlay, true);
    userEntryOverlay->LoadProfilePicture(0);
}

void LeaderboardScroller::SetLocked(bool locked) {
    scrollView->SetEnabled(!locked);
    // Unlocking gives back the scrolling but doesn't show the pinned row by itself.
    if (locked) SetVisible(userEntryOverlay, false);
}

void LeaderboardScroller::ResetUI() {
    SetVisible(userEntryOverlay, false);
    SetVisible(emptyView, false);
}

void LeaderboardScroller::ShowComingSoonOverlay() {
    ShowNotices(true, false);
    SetVisible(userEntryOverlay, false);
}

void LeaderboardScroller::ShowNotices(bool comingSoon, bool empty) {
    SetVisible(comingSoonText, comingSoon);
    SetVisible(comingSoonOverlay, comingSoon);
    SetVisible(emptyView, empty);
}

void LeaderboardScroller::ClickSelfRank() {
    ScrollToUser();
    if (onUserClicksSelfRank) onUserClicksSelfRank();
}

void LeaderboardScroller::ChooseContest() {
    // Calls a copy, so the function outlives its own call even if it leads back into Initialize,
    // which replaces the member.
    if (auto choose = onChooseContest) choose();
}

void LeaderboardScroller::SetBIData(ClaimValues values) {
    claim_ = std::move(values);
    // Claims are reported with an entry amount of 0, whatever the caller passed.
    claim_.challenge.entryAmount = 0;
}

void LeaderboardScroller::SendBIData() {
    SocialLeaderboardClaimClickEvent(claim_.triggerSource, claim_.title, claim_.description, claim_.metricValue,
                                     claim_.challenge)
        .Send();
}

}
