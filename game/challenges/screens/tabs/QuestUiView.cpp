/*
 * Builds a quest tab's page from the event's placement and the tab's quests, and takes it down
 * again. Initialize fixes the placement first, since the sections must stand before
 * CreateQuestCard looks for a card's parent; sorting and numbering follow once the cards are
 * there. From then on the cards' state events show sections and lay the page out anew, and each
 * such layout ends in doScrollEvent. ScrollQuests counts by the numbering of SetCardIndex, so it
 * does nothing while the page is empty.
 */
#include "game/challenges/screens/tabs/QuestUiView.h"

#include "engine/scene/Clone.h"
#include "engine/ui/Layout.h"
#include "game/api/AppModule.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/challenges/screens/cards/QuestLists.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/widgets/ShowPicture.h"

namespace challenges {

using namespace gameContent;

std::shared_ptr<ChallengeDataEvent> QuestUiView::PlacingEvent() const {
    return ChallengeFlowCoordinator::Instance()->GetCurrentActiveChallengeData();
}

// The level is chosen by member pointer, so one helper serves both the daily and the seasonal
// unlock level; without a record the sentence is filled with 0.
std::string QuestUiView::UnlockText(const char* key, int32_t UserChallengesResponseData::* level) {
    const auto& record = ChallengeFlowCoordinator::Instance()->currentUserChallengeData;
    return Fill(GameServices::RemoteConfig().GetString(key), record ? (*record).*level : 0);
}

void QuestUiView::OnEnabled() { ReaderWriter::SetInt(Constant::NEW_CHALLENGE_ADDED, 0); }

// A card in a hidden section counts as hidden too, and with no cards at all none_of is true, so
// the note shows.
void QuestUiView::OnLateFrame() {
    auto isShown = [](const auto& card) { return card->Owner().ActiveInHierarchy(); };
    SetVisible(emptyNote, std::ranges::none_of(QuestCardViewList, isShown));
}

// ---- banner and sections

void QuestUiView::SetPlacementData() {
    // Cleared first, so that without an event or a match no placement of an earlier call lingers;
    // of several matching placements the first wins.
    questPlacement.reset();
    if (auto event = PlacingEvent(); event && event->UIMetaData)
        for (const ChallengesPlacement& placement : event->UIMetaData->Placements)
            if (!questPlacement && EqualsIgnoreCase(placement.placementName, QuestTabs::ToUIString(Tab())))
                questPlacement = placement;
    SetQuestBanner();
    // Those of an open page hold its cards.
    if (QuestCardViewList.empty()) CreateSections();
}

void QuestUiView::SetQuestBanner() {
    bool hasBanner = questPlacement && !questPlacement->imageUrl.IsEmpty();
    SetVisible(questBanner, hasBanner);
    if (!hasBanner) return;
    ShowPicture(questBanner, api::AppModule::GetAssetUrl(questPlacement->imageUrl), WhileAlive(this, [this] {
                    if (questBanner->sprite) questBanner->color = Color();
                }));
}

void QuestUiView::CreateSections() {
    DestroySections();
    if (!questPlacement) return;
    for (const ChallengesSections& section : questPlacement->section)
        QuestSectionList.emplace_back(Clone(questSectionTemplate, contentTransform))->SetTitle(section);
}

void QuestUiView::DestroySections() {
    for (const auto& section : std::exchange(QuestSectionList, {})) {
        section->Reset();
        Destroy(&section->Owner());
    }
}

// A quest without a section name, or with one that no section bears, gets null, and its card then
// goes straight into contentTransform.
Ref<QuestSection> QuestUiView::SectionOf(const Quest& quest) const {
    const auto& look = quest.data.ChallengesUiMetaData;
    if (!look || look->SectionName.IsEmpty()) return nullptr;
    for (const auto& section : QuestSectionList)
        if (EqualsIgnoreCase(section->QuestSectionData.sectionName, look->SectionName)) return section;
    return nullptr;
}

// ---- cards

void QuestUiView::Initialize() {
    SetPlacementData();
    Owner().SetActive(true);
    for (Quest& quest : QuestsOf(Tab())) CreateQuestCard(std::move(quest));
    if (QuestCardViewList.empty()) return;
    // Waits until all cards are made: a done card moved to the end of its parent any earlier would
    // have later cards behind it.
    for (const auto& card : QuestCardViewList)
        if (!card->quest.IsClaimable() && card->quest.IsAllClaimed()) card->Owner().SetAsLastSibling();
    ArrangeSectionBasedOnPriority();
    SetCardIndex();
    StartRoutine(RefreshLayout());
}

void QuestUiView::CreateQuestCard(Quest quest) {
    Ref<QuestSection> section = SectionOf(quest);
    Ref<ChallengeCardView> card = Clone(questCardView, section ? section->GetContentTransform() : contentTransform);
    card->Owner().name = quest.data.challengeName;
    if (section) section->AddCardView(card, Tab());
    SetVisible(section, true);
    card->Initialize(std::move(quest), Tab(), true);
    QuestCardViewList.push_back(card);
    // Subscribed after Initialize, so states the card reports while it is set up don't come here.
    // The section is captured because the event carries only the state.
    cardStates_.push_back(
        card->OnQuestStateChange.Add([this, section](QuestCardState state) { OnQuestStateChange(state, section); }));
    OnCardCreated(*card);
    // Each claimable card goes ahead of its earlier siblings: if A and then B are claimable, B
    // stands first and A second.
    if (card->quest.IsClaimable()) card->Owner().SetAsFirstSibling();
}

void QuestUiView::ArrangeSectionBasedOnPriority() {
    for (const auto& section : QuestSectionList) {
        SetVisible(section, section->GetContentTransform()->ChildCount() > 0);
        if (Tab() != QuestTab::KickOffQuest) section->InitializeTimer();
        section->Owner().SetSiblingIndex(section->QuestSectionData.sectionRank);
    }
    ForceRebuild(questScrollRect->content);
    questScrollRect->SetVerticalPosition(1);
}

void QuestUiView::SetCardIndex() {
    auto number = [this](const Ref<SceneObject>& holder) {
        if (!holder) return;
        for (const auto& child : holder->Children())
            if (auto card = child->Get<ChallengeCardView>()) {
                card->cardIndexInUI = static_cast<int>(QuestCardViewArrangedList.size());
                QuestCardViewArrangedList.push_back(card);
            }
    };
    if (Tab() != QuestTab::SeasonalQuest) return number(contentTransform);
    for (const auto& child : contentTransform->Children()) number(child->Find(QuestSection::HolderName));
}

void QuestUiView::OnQuestStateChange(QuestCardState state, const Ref<QuestSection>& section) {
    using enum QuestCardState;
    // It was hidden if all of its cards were still to come.
    if (state == DisabledState || state == EnabledState) SetVisible(section, true);
    if (state == ExpiredState || state == DisabledState) StartRoutine(RefreshLayout());
}

Routine QuestUiView::RefreshLayout() {
    // Waits until the frame is over, then rebuilds the sections before the content that holds
    // them, as it is laid out around their sizes.
    co_await EndOfFrame();
    for (const auto& section : QuestSectionList) ForceRebuild(section->GetContentTransform());
    ForceRebuild(contentTransform);
    (*doScrollEvent)();
}

void QuestUiView::ScrollQuests(int cardIndex, const std::function<void()>& onScrollComplete) {
    // An index outside the arranged list ends the call without onScrollComplete being called.
    if (cardIndex < 0 || cardIndex >= std::ssize(QuestCardViewArrangedList)) return;
    UpdateCanvases();
    const Transform& content = questScrollRect->content->Place();
    Vec3 card = QuestCardViewArrangedList[static_cast<size_t>(cardIndex)]->Place().Position();
    float depth = std::abs(content.ToLocal(card).y);
    auto scroll = [this](float offset) { questScrollRect->SetOffset(1, offset); };
    scrolling_.Kill();
    // The goal is the card's depth below the content's origin less yOffset: a card at local y -500
    // with the default 120 is scrolled to 380. OutBack runs slightly past that and returns.
    scrolling_ =
        Tween::Value(questScrollRect->Offset(1), depth - yOffset, 0.8, scroll).Target(this).Ease(Ease::OutBack);
    if (onScrollComplete) onScrollComplete();
}

void QuestUiView::Reset() {
    scrolling_.Kill();
    // Given up before the cards are reset, so that their state changes no longer reach
    // OnQuestStateChange while the page comes down.
    cardStates_.clear();
    QuestCardViewArrangedList.clear();
    for (const auto& card : std::exchange(QuestCardViewList, {})) {
        card->Reset();
        Destroy(&card->Owner());
    }
    DestroySections();
    Owner().SetActive(false);
}

}
