/*
 * Runs the lobby's champ stage and opens the champ's screen above it. A single instance answers
 * the hooks through which events, tournaments and deeplinks ask for that screen or check the
 * player's choice. The shared state is currentCharacterSelected: a selection on the stage sets it,
 * match data is written from it, and the event checks test it. The screen opens through
 * ShowCharacterInfoPanel, which turns further calls away until the screen hides or fails to load.
 */
#include "game/launchpad/lobby/LaunchpadHandler.h"

#include "game/battle/bi/PlaygroundBi.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/MatchData.h"
#include "game/character/NftExtensions.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/character/model/References.h"
#include "game/common/lifetime/GlobalEvents.h"
#include "game/common/lifetime/PersistentObjectManager.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/deeplink/DeeplinkManager.h"
#include "game/launchpad/lobby/CollectionNews.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/tournament/PreTourneyScreenHooks.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/lobby/ICharacterInfoPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace launchpad {

using character::CharacterDataHandler;
using character::Items;
using gameContent::BattleEvent;

namespace {

constexpr PanelType InfoPanel = PanelType::CharacterInfoPanel;

bool AreChampsLoaded(const char* logTag) {
    if (!*CharacterDataHandler::AreAllCharactersLoaded)
        CustomLogger::Log(logTag, "Player characters are not yet loaded!");
    return *CharacterDataHandler::AreAllCharactersLoaded;
}

// An empty id matches nothing, so items without an id can't pass for one another. The items
// themselves must not be null.
bool Has(const Items& items, const Text& characterId) {
    return !characterId.IsEmpty() &&
           std::ranges::any_of(items, [&](const auto& item) { return item->characterId == characterId; });
}

// Each slot must be filled, and its first gear must be in the list: with three slots, two matching
// and one empty, the answer is false. An empty list fails at once.
bool WearsOnly(const character::Item& champ, const Items& gear) {
    return champ && !gear.empty() && std::ranges::all_of(champ->gearSlots, [&](const character::GearSlots& slot) {
               return !slot.gears.empty() && Has(gear, slot.gears.front());
           });
}

/// Else the champ's screen would mark his gear for the last event whose screen was open.
void ForgetEventGear() {
    if (Ref<character::References> shared = *character::References::Instance) shared->BattleEventFilterSet = nullptr;
}

// Passes isMet through, and runs the callback, which may be empty, only on a failure.
bool Judge(bool isMet, const std::function<void()>& onConditionNotMet) {
    if (!isMet && onConditionNotMet) onConditionNotMet();
    return isMet;
}

}

// ---- life

void LaunchpadHandler::OnCreated() {
    // A second handler removes its object before it registers anything, or each hook would be
    // answered twice.
    if (*Instance) return Destroy(&Owner());
    Instance = this;
    PersistentObjectManager::DontDestroyOnLoad(characterScroller->Owner().Root(), false);
    EventModeSelectHooks::VerifySelectedCharacter->Add(this, &LaunchpadHandler::VerifySelectedCharacterAttribute);
    EventModeSelectHooks::VerifySelectedGear->Add(this, &LaunchpadHandler::VerifySelectedGearAttribute);
    EventModeSelectHooks::ShowGearFilteredCharacterInfoPanel->Add(
        this, &LaunchpadHandler::ShowGearFilteredCharacterInfoPanel);
    EventModeSelectHooks::ShowChampFilteredCharacterInfoPanel->Add(
        this, &LaunchpadHandler::ShowChampFilteredCharacterInfoPanel);
    tournament::PreTourneyScreenHooks::OnShowUnFilteredCharacterInfoPanel->Add(
        this, &LaunchpadHandler::ShowUnFilteredCharacterInfoPanel);
    DeeplinkManager::OnShowUnFilteredCharacterInfoPanel->Add(this, &LaunchpadHandler::ShowUnFilteredCharacterInfoPanel);
    GlobalEvents::OnRegistrationCompleted->Add(this, &LaunchpadHandler::OnUserRegistered);
}

void LaunchpadHandler::OnEnabled() {
    characterScroller->OnCharacterTap.Add(this, &LaunchpadHandler::OnCharacterTapped);
    // OnDisabled hides the stage but leaves isStageWanted_ alone, so the stage returns here just
    // as it was last asked for.
    SetVisible(characterScroller, isStageWanted_);
}

/// The stage sleeps with the lobby: its camera would paint over a match.
void LaunchpadHandler::OnDisabled() {
    if (!characterScroller) return;
    characterScroller->OnCharacterTap.Remove(this, &LaunchpadHandler::OnCharacterTapped);
    SetVisible(characterScroller, false);
}

void LaunchpadHandler::OnDestroyed() {
    // When a surplus handler goes, the first is still the instance, and the flag must stay set for
    // it.
    if (!*Instance) CharacterDataHandler::AreAllCharactersLoaded = false;
    // OnCreated kept the stage's root from going with its scene, so it has to be destroyed by
    // hand.
    if (characterScroller) Destroy(characterScroller->Owner().Root());
}

// ---- the stage

void LaunchpadHandler::Show() {
    ShowCharacter(true);
    characterScroller->ResetCameraToNormalPosition();
    // Only its own listener: the champ's screens listen there, too.
    characterScroller->OnCharacterSelection.Remove(this, &LaunchpadHandler::HandleCharacterSelectionUpdate);
    // It was taken off just before, so calling Show again leaves one listener, not two.
    characterScroller->OnCharacterSelection.Add(this, &LaunchpadHandler::HandleCharacterSelectionUpdate);
}

void LaunchpadHandler::ShowCharacter(bool enable) {
    // The wish is kept even while the lobby is inactive; OnEnabled carries it out later.
    isStageWanted_ = enable;
    SetVisible(characterScroller, enable && Owner().ActiveInHierarchy());
}

void LaunchpadHandler::Hide() { ShowCharacter(false); }

// ---- the champ in use

void LaunchpadHandler::HandleCharacterSelectionUpdate(const Champ& champ, bool, bool) {
    // Choosing the same champ again ends here, so neither the report nor the listeners get him
    // twice.
    if (currentCharacterSelected && currentCharacterSelected->characterId == champ->characterId) return;
    currentCharacterSelected = champ;
    PlaygroundNftInfoBI("click", "nft_view", NftExtensions::GetNftBiStringDictionary(*champ)).Send();
    UpdateActiveChampCustomData();
    OnCharacterSelected(champ);
    CharacterDataHandler::CharacterSelectionChanged(champ);
}

void LaunchpadHandler::UpdateActiveChampCustomData() {
    // Until a champ is selected on the stage, the one that CharacterDataHandler has selected is
    // used.
    if (!currentCharacterSelected) currentCharacterSelected = *CharacterDataHandler::SelectedCharacter;
    character::WriteMatchData(currentCharacterSelected);
}

void LaunchpadHandler::OnUserRegistered(bool success) {
    if (success) UpdateActiveChampCustomData();
}

bool LaunchpadHandler::VerifySelectedCharacterAttribute(Chosen data, const Action& onConditionNotMet) {
    UpdateActiveChampCustomData();
    // This false comes without a call of onConditionNotMet, so a caller can't expect the callback
    // after each refusal.
    if (!AreChampsLoaded("BattleSelected")) return false;
    const BattleEvent& event = *data->CurrentBattleEvent;
    // Without a champ lock any choice will do, even none.
    if (!event.IsChampLockAvailable()) return true;
    const Champ& champ = currentCharacterSelected;
    return Judge(champ && Has(event.filteredCharacterModelInfoData, champ->characterId), onConditionNotMet);
}

bool LaunchpadHandler::VerifySelectedGearAttribute(Chosen data, const Action& onConditionNotMet) {
    const BattleEvent& event = *data->CurrentBattleEvent;
    // The set is stored whatever the check says, and replaces that of an earlier event. A null set
    // means that the event filters no gear, so the check passes.
    auto filters = character::References::Instance->BattleEventFilterSet = event.GetGearFilterSet();
    return !filters || Judge(WearsOnly(currentCharacterSelected, event.filteredGearInfoData), onConditionNotMet);
}

// ---- the champ's screen

void LaunchpadHandler::ShowCharacterInfoPanel(UiPage page, std::shared_ptr<BattleEvent> battleEvent, OnHide onHide,
                                              Action onComplete, bool ignoreLoader, bool hidePrevPanel) {
    if (isCharacterInfoPanelShown_ || !PanelManager::CanOpen(InfoPanel)) return;
    Ref<LaunchpadPanel> lobby = Get<LaunchpadPanel>();
    ShowBars(false);
    lobby->Show();
    // The panel may arrive later through the callback below. Setting the flag now turns away a
    // second request in the meantime.
    isCharacterInfoPanelShown_ = true;
    // A tournament's screen opens this one without passing an event, so its gear filter is left in
    // place.
    if (!battleEvent && page != UiPage::PreTourney) ForgetEventGear();

    CharacterInfoInit init{
        .PageToOpen = page,
        .TriggerSource = page == UiPage::Quests ? std::string(EnumText(page)) : "playground_nft_click"};
    init.OnHide = WhileAlive(this, [this, onHide](UiPage pageToOpen, bool onBack) {
        // This runs while isCharacterInfoPanelShown_ is still set, so an attempt to reopen the
        // screen directly from onHide would be turned away.
        if (onHide) onHide(onBack);
        HandleCharacterInfoPanelHide(pageToOpen, onBack);
    });
    if (battleEvent) {
        init.NftTrait = battleEvent->GetNFTtraitRequired();
        init.NftCategory = battleEvent->GetNFTCategoryRequired();
    }

    // Decided once and copied into the callback, so that the loader is hidden exactly when it was
    // shown, even though the panel's availability may have changed by then.
    bool isCovered = !ignoreLoader && !PanelManager::CheckAvailability(InfoPanel);
    if (isCovered) LoadingScreen::ShowGenericLoading("Loading...");
    PanelManager::GetOrInstantiatePanel<ICharacterInfoPanel>(
        InfoPanel, WhileAlive(this, [=, this](Ref<ICharacterInfoPanel> panel) {
            if (isCovered) LoadingScreen::HideGenericLoading();
            if (!panel) return GiveUpCharacterInfoPanel();
            if (onComplete) onComplete();
            panel->SetInfoPanelData(init);
            OnCharacterInfoPanelShow();
            // The champ stands on the lobby's stage, which sleeps with it.
            PanelManager::ShowPanel(InfoPanel, hidePrevPanel && PanelManager::TopPanel() != PanelType::LaunchpadPanel);
        }));
}

void LaunchpadHandler::ShowBars(bool show) {
    Ref<LaunchpadPanel> lobby = Get<LaunchpadPanel>();
    show ? lobby->ShowFooter(true) : lobby->HideFooter(true);
    show ? lobby->ShowHeader() : lobby->HideHeader();
}

// Takes back what ShowCharacterInfoPanel did before it asked for the panel. The caller's
// onComplete and onHide are not called in this case.
void LaunchpadHandler::GiveUpCharacterInfoPanel() {
    isCharacterInfoPanelShown_ = false;
    ShowBars(true);
    Get<LaunchpadPanel>()->ShowPreviousTab();
}

void LaunchpadHandler::HandleCharacterInfoPanelHide(UiPage page, bool onBack) {
    // The flag falls first, so that whatever OnCharacterInfoPanelHide sets off can open the screen
    // again.
    isCharacterInfoPanelShown_ = false;
    OnCharacterInfoPanelHide(page, onBack);
    Get<LaunchpadPanel>()->Hide();
    CollectionNews::ClearWhenAllIsSeen();
    // Lifts the event's filter that ShowChampFilteredCharacterInfoPanel may have put on the stage.
    characterScroller->UpdateCharacterList(nullptr);
}

void LaunchpadHandler::OnCharacterTapped() {
    if (!PanelManager::CanOpen(InfoPanel)) return OnChampSelectorWanted();
    // Capturing the bare this is enough, because ShowCharacterInfoPanel calls both callbacks only
    // from within functions bound with WhileAlive.
    auto onHide = [this](bool onBack) {
        if (onBack)
            Get<LaunchpadPanel>()->NavigateToTab(UiPage::Playground, std::string(EnumText(UiPage::CharacterInfo)));
    };
    ShowCharacterInfoPanel(UiPage::Playground, nullptr, onHide, [this] { OnCharacterInfoPanelShow(); }, false, false);
}

void LaunchpadHandler::ShowUnFilteredCharacterInfoPanel(UiPage page, const Action& onComplete, const OnHide& onHide,
                                                        bool hidePrevPanel) {
    auto onShown = [this, onComplete] {
        ShowBars(false);
        if (onComplete) onComplete();
    };
    ShowCharacterInfoPanel(page, nullptr, onHide, onShown, true, hidePrevPanel);
}

void LaunchpadHandler::ShowGearFilteredCharacterInfoPanel(UiPage page, Chosen data, const OnHide& onHide,
                                                          const Action& onShow) {
    // If the champ's screen is already on top, nothing happens, and neither callback runs.
    if (PanelManager::TopPanel() != InfoPanel)
        ShowCharacterInfoPanel(page, data->CurrentBattleEvent, onHide, onShow, true, false);
}

void LaunchpadHandler::ShowChampFilteredCharacterInfoPanel(UiPage page, Chosen data, const OnHide& onHide,
                                                           const Action& onShow) {
    // CanOpen is tested here as well as in ShowCharacterInfoPanel, because the filter set next is
    // lifted when the screen hides. If the screen never opened, the stage would keep showing the
    // filtered list.
    if (PanelManager::TopPanel() == InfoPanel || !PanelManager::CanOpen(InfoPanel) ||
        !AreChampsLoaded("CharacterFilter"))
        return;
    characterScroller->UpdateCharacterList(data->CurrentBattleEvent);
    ShowCharacterInfoPanel(page, data->CurrentBattleEvent, onHide, onShow, false, false);
}

}
