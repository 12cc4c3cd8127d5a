#include "game/leaderboard/list/LeaderboardScroller.h"

#include "engine/scene/Clone.h"
#include "engine/ui/Layout.h"
#include "game/authentication/UserService.h"
#include "game/leaderboard/LeaderboardRewardsManager.h"
#include "game/ui/OptionalParts.h"

namespace leaderboard {

void LeaderboardScroller::OnCreated() {
    ShowNotices(false, false);
    scrollView->onChanged.Add(this, &LeaderboardScroller::OnScrolled);
}

void LeaderboardScroller::Initialize(std::shared_ptr<const Leaderboard> data, std::function<void()> chooseContest,
                                     std::function<void()> userClicksSelfRank, bool isNormalLoad) {
    onChooseContest = std::move(chooseContest);
    onUserClicksSelfRank = std::move(userClicksSelfRank);
    autoScrolling = false;
    normalLoadPic = isNormalLoad;
    if (data == leaderboardData) return;
    leaderboardData = std::move(data);
    PopulateData();
}

void LeaderboardScroller::PopulateData() {
    ClearLeaderboard();
    if (leaderboardData->ComingSoon()) return ShowComingSoonOverlay();
    Ref<LeaderboardRewardsManager> manager = *LeaderboardRewardsManager::Instance;
    ShowNotices(false, leaderboardData->IsEmpty());
    if (leaderboardData->IsEmpty()) {
        instructionText->text = INSTRUCTION_TEXT_1 + manager->GetCashFlag() + INSTRUCTION_TEXT_2;
        return;
    }
    manager->GetDataFromAPI(
        WhileAlive(this, [this](const api::NetworkResponse& answer) { OnEventFetched(answer.isSuccess); }));

    for (const LeaderboardItem& item : leaderboardData->LeaderboardItems())
        if (addUserEntry || !item.userModel.IsSelf()) AddRow(item);
    if (!selfEntry_) PinPlaceholder();
    ForceRebuild(Ref<SceneObject>(&Owner()));
    scrollView->SetVerticalPosition(1);
    UpdatePictures();
    if (!IsSelfInSight()) ShowPinnedRow();
}

void LeaderboardScroller::OnEventFetched(bool isSuccess) {
    if (isSuccess) addUserEntry = (*LeaderboardRewardsManager::Instance)->CheckLockStatus();
}

void LeaderboardScroller::AddRow(const LeaderboardItem& item) {
    Ref<LeaderboardEntry> row = Clone(entryTemplate, holder);
    SetVisible(row, true);
    // Out of sight until the layout gives it a place: else every row would ask for its picture.
    row->Get<Rect>()->anchoredPosition.x = -1e5f;
    row->Initialize(item, scrollView->viewport, false);
    leaderboardEntries[item.userModel.userId.Str()] = row;
    if (!item.userModel.IsSelf()) return;
    selfEntry_ = row;
    userEntryOverlay->Initialize(item, scrollView->viewport, false);
    userEntryOverlay->LoadProfilePicture(0);
}

void LeaderboardScroller::PinPlaceholder() {
    LeaderboardItem unranked{.currency = "USD"};
    if (auto user = authentication::UserService::RetrieveUser())
        unranked.userModel = {user->id, user->userName, user->profileImage};
    userEntryOverlay->Initialize(unranked, scrollView->viewport, true);
}

void LeaderboardScroller::ShowPinnedRow() {
    unpinning_.Kill();
    SetVisible(userEntryOverlay, true);
    userEntryOverlay->LoadProfilePicture(0);
}

bool LeaderboardScroller::IsSelfInSight() const { return selfEntry_ && selfEntry_->CornersInSight() == 2; }

void LeaderboardScroller::OnScrolled(Vec2) {
    if (!IsSelfInSight()) {
        if (selfEntry_) ShowPinnedRow();
    } else if (userEntryOverlay->ActiveAndEnabled() && !unpinning_.Active()) {
        unpinning_ = Tween::Scale(userEntryOverlay, 1, 0.15);
        unpinning_.OnComplete(WhileAlive(this, [this] { SetVisible(userEntryOverlay, false); }));
    }
    if (!autoScrolling) UpdatePictures();
}

void LeaderboardScroller::UpdatePictures() {
    for (const auto& [id, row] : leaderboardEntries) row->ScrollUpdated(normalLoadPic);
}

void LeaderboardScroller::ScrollToUser() {
    if (!selfEntry_ || IsSelfInSight()) return;
    float place = 0;
    for (const auto& [id, row] : leaderboardEntries) {
        if (row == selfEntry_) break;
        ++place;
    }
    autoScrolling = true;
    scrolling_.Kill();
    scrolling_ = Tween::To(scrollView, &ScrollView::VerticalPosition, &ScrollView::SetVerticalPosition,
                           1 - (place + 4) / static_cast<float>(leaderboardEntries.Size()), 1);
    scrolling_.Ease(Ease::Linear).Delay(0.1).OnComplete(WhileAlive(this, [this] {
        autoScrolling = false;
        UpdatePictures();
    }));
}

void LeaderboardScroller::SetLocked(bool locked) {
    scrollView->SetEnabled(!locked);
    if (locked) SetVisible(userEntryOverlay, false);
}

void LeaderboardScroller::ClearLeaderboard() {
    SetVisible(userEntryOverlay, false);
    for (const auto& [id, row] : leaderboardEntries) DestroyNow(&row->Owner());
    leaderboardEntries = {};
    selfEntry_ = {};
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
    if (auto choose = onChooseContest) choose();
}

void LeaderboardScroller::SetBIData(ClaimValues values) {
    claim_ = std::move(values);
    claim_.challenge.entryAmount = 0;
}

void LeaderboardScroller::SendBIData() {
    SocialLeaderboardClaimClickEvent(claim_.triggerSource, claim_.title, claim_.description, claim_.metricValue,
                                     claim_.challenge)
        .Send();
}

}
