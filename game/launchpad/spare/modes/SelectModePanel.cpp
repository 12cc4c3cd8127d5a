/*
 * Shows a card for each mode with events and takes the event chosen there into a battle or to the
 * tournament lobby. Show clones the templates into modeCards_ and Hide destroys those clones, so
 * cards last for one showing. A card's choice runs through OnModeSelected to StartGamePlay, which
 * asks both verifiers before anything starts. newSelectModeData_ keeps that choice, so that
 * GiveButtonBack can find its widget again when the start is broken off. The subscription in
 * battleStates_ gives the button back during matchmaking and hides the panel once play begins.
 */
#include "game/launchpad/spare/modes/SelectModePanel.h"

#include "engine/scene/Clone.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layout.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/events/ModeOf.h"
#include "game/launchpad/bi/GameEventClickEvent.h"
#include "game/tournament/lobby/ITournamentLobby.h"
#include "game/ui/panel/UiManager.h"

namespace launchpad {

using ModeType = SelectModeCard::ModeType;

namespace {

// Serves the live cards and the templates alike. The first card of the mode wins, and an empty Ref
// means there is none.
Ref<SelectModeCard> CardOf(const std::vector<Ref<SelectModeCard>>& cards, ModeType mode) {
    auto card = std::ranges::find_if(cards, [&](const auto& one) { return one->Mode == mode; });
    return card != cards.end() ? *card : Ref<SelectModeCard>();
}

/// 1 is the list's top. Cards near an end go all the way.
float ScrollTarget(int index, size_t cards) {
    // Also keeps the division below from a zero divisor when there is a single card.
    if (cards < 2) return 1;
    // With 8 cards, index 2 gives 1 - 2/7 = 0.71 and snaps to 1, index 3 stays at 0.57, and index
    // 5 gives 0.29 and snaps to 0.
    float target = 1 - static_cast<float>(index) / static_cast<float>(cards - 1);
    return target < 0.3f ? 0 : target > 0.6f ? 1 : target;
}

}

// ---- coming and going

// The court is loaded during the search, from which the player may still come back.
void SelectModePanel::OnCreated() { PersistentObjectManager::DontDestroyOnLoad(&Owner(), false); }

void SelectModePanel::Show() {
    UiManager::SetUiPage(UiPage::EventSelection);
    PrepPanel(true);
    Owner().SetActive(true);
    lockedTooltip->CloseImmediately();
    InitializeModeCards();

    // A pop-in still running from an earlier showing is stopped before its handle is overwritten.
    cardsPopInSequence_.Kill();
    TweenSequence popIn;
    // All animations are inserted at 0; the stagger comes from the delay given to the card, by
    // default 0.16 for the third one.
    for (size_t i = 0; i < modeCards_.size(); ++i)
        popIn.Insert(0, modeCards_[i]->GetAnimationSequence(static_cast<float>(i) * delayBetweenCardsPoppingIn));
    // The list is read when the sequence ends, so cards that Hide has destroyed by then aren't
    // touched.
    cardsPopInSequence_ = popIn.OnComplete(WhileAlive(this, [this] {
        for (const auto& card : modeCards_) card->PlayFinalAnimations();
    }));
}

// Only adds to modeCards_, so the cards of the last showing must be gone, as Hide sees to.
void SelectModePanel::InitializeModeCards() {
    for (int i = 0; i < std::ssize(cardTemplates); ++i) {
        auto card = Clone(cardTemplates[i], scrollContent);
        // The card gets its template's index, which can differ from its place in modeCards_ once a
        // mode without events has been dropped.
        card->Initialize(i, WhileAlive(this, &SelectModePanel::OnLockedEventClickedListener));
        if (card->Events().empty()) {
            Destroy(&card->Owner());
            continue;
        }
        card->OnModeSelected.Add(this, &SelectModePanel::OnCardChosen);
        modeCards_.push_back(card);
    }
}

void SelectModePanel::OnEnabled() {
    RegisterBackButtonListener();
    FollowBattleFlow();
    FollowBattleStates();
}

// Unlike Hide(bool) alone, this also stops following the battle's states; OnEnabled takes that up
// again.
void SelectModePanel::Hide() {
    battleStates_ = {};
    Hide(false);
}

void SelectModePanel::Hide(bool isCharacterFilterRequired) {
    // A second call ends here, so OnHide isn't raised twice for one showing.
    if (!Owner().ActiveSelf()) return;
    lockedTooltip->CloseImmediately();
    for (; !modeCards_.empty(); modeCards_.pop_back()) Destroy(&modeCards_.back()->Owner());
    PrepPanel(false);
    Owner().SetActive(false);
    // Comes last: listeners find the panel inactive and its cards gone.
    OnHide(isCharacterFilterRequired);
}

void SelectModePanel::Hide(Chosen data, bool isCharacterFilterRequired) {
    // A missing choice is only logged; whether the panel hides rests on the flag alone.
    if (!data) CustomLogger::Log("SelectModePanel :: SaveEvent - No Event Selected.");
    if (isCharacterFilterRequired) Hide(true);
}

bool SelectModePanel::OnDeviceBack() {
    Hide();
    return true;
}

// ---- its cards

Ref<SelectModeCard> SelectModePanel::GetModeCard(ModeType mode) const { return CardOf(modeCards_, mode); }

Ref<SelectModeEvent> SelectModePanel::GetEventWidget(Chosen data) const {
    if (!data) return {};
    auto card = GetModeCard(data->ModeType);
    return card ? card->WidgetOf(*data->CurrentBattleEvent) : Ref<SelectModeEvent>();
}

void SelectModePanel::OnLockedEventClickedListener(Ref<SelectModeEvent> widget) {
    // A locked event without lock data gets no tooltip, but its click is still reported.
    if (!widget->CurrentBattleEvent()->EventLockDataList.empty()) lockedTooltip->ShowPopupAt(widget, Ref(this));
    SendEventClickBI(*widget->CurrentBattleEvent(), "battle");
}

void SelectModePanel::SendEventClickBI(gameContent::BattleEvent& battleEvent, const char* type) const {
    if (modeCards_.empty()) return;
    auto card = std::ranges::find_if(modeCards_, [&](const auto& one) { return bool(one->WidgetOf(battleEvent)); });
    // Counts the cards shown, not the templates; -1 when no card holds the event.
    int index = card != modeCards_.end() ? static_cast<int>(card - modeCards_.begin()) : -1;
    GameEventClickEvent(battleEvent, type, "regular", index, *UiManager::TriggerSource, "", "").Send();
}

Routine SelectModePanel::AutoScroll(int index, std::shared_ptr<fue::FueSettings> fueSettings) {
    PanelScrollRect->SetVerticalPosition(1);
    float target = ScrollTarget(index, cardTemplates.size());
    // The new cards get a frame, and then a canvas update, before the tween moves the list, so
    // that it works on a settled layout.
    co_await NextFrame();
    UpdateCanvases();
    Tween::To(PanelScrollRect, &ScrollView::VerticalPosition, &ScrollView::SetVerticalPosition, target,
              autoScrollAnimTime);
    co_await Seconds(autoScrollAnimTime);
    // ScrollTarget returns exactly 0 or 1 at the ends, so comparing floats works here. In between,
    // the arrow keeps its side.
    if (target == 0 || target == 1) fueSettings->pointUpSide = target == 1;
}

// ---- starting an event

void SelectModePanel::OnModeSelected(Chosen data, Callback onEventLaunched) {
    // Set before the start, since GiveButtonBack and SavedEvent read it while the start is under
    // way.
    newSelectModeData_ = data;
    StartGamePlay(data, std::move(onEventLaunched));
}

void SelectModePanel::StartGamePlay(Chosen data, Callback onEventLaunched) {
    // Both checks are made before either result counts, so the gear is checked even when the champ
    // doesn't suit.
    bool champSuits = VerifySelectedCharacter && VerifySelectedCharacter(data, false);
    bool gearSuits = VerifySelectedGear && VerifySelectedGear(data, false);
    if (!champSuits || !gearSuits) return;
    EventPtr event = data->CurrentBattleEvent;
    if (!AllowsTokenMatch(*event)) {
        // The start ends here, so the widget's button is made usable again, if its card is still
        // there.
        if (auto widget = GetEventWidget(data)) widget->SetButtonInteraction(true);
        return;
    }
    if (!event->isAsyncTournament()) return StartBattle(event, std::move(onEventLaunched));
    LaunchTournamentPanel(event);
    GiveButtonBack(); // he may only look, and come back
}

void SelectModePanel::StartBattle(const EventPtr& battleEvent, Callback onEventLaunched) {
    SendEventClickBI(*battleEvent, "battle");
    // Followed before the battle is entered, so that states reported on the way in are heard.
    FollowBattleStates();
    EnterBattle(battleEvent, std::move(onEventLaunched));
}

void SelectModePanel::LaunchTournamentPanel(EventPtr battleEvent) {
    ShowTournamentLobby(std::move(battleEvent), true, WhileAlive(this, &SelectModePanel::OnTournamentPlayClicked));
}

void SelectModePanel::OnTournamentPlayClicked(EventPtr battleEvent) {
    SendEventClickBI(*battleEvent, "tournament");
    FollowBattleFlow();
    FollowBattleStates();
    battle::BattleUtility::StartTournament(nullptr, std::move(battleEvent));
}

void SelectModePanel::InitCurrentModeData(EventPtr battleEvent) {
    // Missions and the other modes without a card count as one on one.
    ModeType mode = ParseEnum<ModeType>(EnumName(ModeOf(*battleEvent))).value_or(ModeType::OneVsOne);
    auto card = CardOf(cardTemplates, mode);
    CurrentModeData = std::make_shared<SelectModeData>(mode, card ? card->modeIcon : nullptr, std::move(battleEvent));
}

void SelectModePanel::LaunchSavedEvent(Callback onEventLaunched) {
    if (auto saved = CurrentModeData) OnModeSelected(saved, std::move(onEventLaunched));
}

// ---- what the battle flow tells

void SelectModePanel::FollowBattleStates() {
    // Assigning replaces the earlier subscription, so the repeated calls from OnEnabled and the
    // starts leave a single handler.
    battleStates_ = battle::BattleFlowCoordinator::Instance()->OnBattleStateUpdated.Add(
        WhileAlive(this, [this](battle::BattleState state) {
            if (state == battle::BattleState::Matchmaking) GiveButtonBack(); // he may cancel the search
            if (state == battle::BattleState::GamePlay) Hide();
        }));
}

void SelectModePanel::GiveButtonBack() const {
    // Does nothing before the first choice or when the event's card is gone.
    if (auto widget = GetEventWidget(newSelectModeData_)) widget->OnBattleRequirementFailed();
}

void SelectModePanel::OnShowPopup() {
    if (!ActiveAndEnabled()) return;
    EventStartPanel::OnShowPopup();
    GiveButtonBack();
}

void SelectModePanel::OnBattleRequirementSuccess(bool yesClicked) {
    // After a yes the start goes on, so the button stays as it is.
    if (!yesClicked) GiveButtonBack();
}

SelectModePanel::EventPtr SelectModePanel::SavedEvent() const {
    return newSelectModeData_ ? newSelectModeData_->CurrentBattleEvent : nullptr;
}

}
