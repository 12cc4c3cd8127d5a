/*
 * Runs the screen of one champ: its tabs, the camera and the animations of the carousel behind it.
 * `SetInfoPanelData` stores what the opener wants, `Show` adds the listeners and starts a routine
 * that opens the wanted tab once the carousel is ready, and `Hide` takes this back and tells the
 * opener. Presses on tabs and the screen's own jumps to "Info" meet in `InitializeTab`, which
 * fills the tab or tells why it is closed. The tabs work on `displayedCharacter_`, which is looked
 * up again through the spawner's `CharacterName` whenever the champ may have changed.
 */
#include "game/inventory/champ/panel/CharacterInfoPanel.h"

#include "engine/routine/Calls.h"
#include "engine/tween/Tween.h"
#include "game/authentication/UserService.h"
#include "game/challenges/toast/ToastManager.h"
#include "game/character/ChampEvents.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterDisplayConfig.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/CraftResponse.h"
#include "game/character/bi/ItemFacts.h"
#include "game/character/carousel/CharacterCarousel.h"
#include "game/character/carousel/CharacterSpawner.h"
#include "game/character/model/CharacterModel.h"
#include "game/gameContent/events/ReturnToLobby.h"
#include "game/inventory/champ/bi/CharacterInfoBi.h"
#include "game/inventory/champ/cards/Toast.h"
#include "game/inventory/champ/info/CharacterInfo.h"
#include "game/inventory/champ/panel/ChampTab.h"
#include "game/inventory/champ/panel/ChampTabRules.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/TabUnavailableTooltip.h"

namespace character {

namespace {

constexpr const char *Info = "Info", *Recruit = "Recruit", *Sell = "Sell", *Scrap = "Scrap";
constexpr double TooltipSeconds = 3;
constexpr float CloseFov = 30;

std::string UserId() {
    auto user = authentication::UserService::RetrieveUser();
    return user ? user->id.Str() : "";
}

bool CanSell(const Item& champ) { return ChampTabRules::CanSell(*champ, UserId()); }

}

// ---- opening and closing

void CharacterInfoPanel::OnCreated() {
    Panel::OnCreated();
    if (homeButton) homeButton->onClick.Add(this, &CharacterInfoPanel::OnHomeButtonPressed);
}

void CharacterInfoPanel::SetInfoPanelData(launchpad::CharacterInfoInit init) {
    // Kept as a subscription so that `Hide` can hold it during its last call and then let it go.
    // An opener without a callback stores an empty one, which replaces any that was left.
    onHideCallback_ = init.OnHide ? OnHide->Add(std::move(init.OnHide)) : Subscription();
    if (homeButton) {
        // Without a wanted trait or category the player is just looking, so he may go home.
        // Otherwise he is choosing a champ, and the header says of which kind.
        bool isFree = init.NftTrait.empty() && init.NftCategory.empty();
        SetVisible(homeButton, isFree);
        std::vector<std::string> styles;
        for (const std::string& style : init.NftTrait)
            styles.push_back(CharacterDisplayConfig::GetPlayStyleDisplayName(style));
        // Traits win over the category: two that are displayed as A and B give "Choose A or B".
        std::string wanted = styles.empty() ? init.NftCategory : Join(styles, " or ");
        SetText(headerText, isFree ? "CHAMP INFO" : Fill("Choose {0}", wanted));
    }
    TriggerSource = init.TriggerSource;
    pageToOpenOnHide_ = init.PageToOpen;
    tabToInitialize_ = init.TabToInitialize.empty() ? Info : init.TabToInitialize;
}

void CharacterInfoPanel::Show() {
    Owner().SetActive(true);
    isBackPressed_ = false;
    Activate(nullptr);
    SetVisible(characterInfo, false);
    ShowStage(true);
    RegisterBackButtonListener();
    // If the screen is shown again without a `Hide` between, the listeners are still there;
    // removing them first keeps them from being added twice.
    UnregisterListeners();
    RegisterListeners();
    StartRoutine(start_, InitializeInfo());
}

void CharacterInfoPanel::Hide() {
    UnregisterBackButtonListener();
    MoveCameraBack();
    // With an empty name `GetDisplayedCharacter` falls back to the selected champ, so the next
    // opening doesn't begin with the one who was looked at last.
    CharacterSpawner->CharacterName = "";
    UnregisterListeners();
    UpdateAnimationSetup(false);
    characterInfo->Reset(true, true);
    CharacterDataHandler::SetCarouselCharacter(*CharacterDataHandler::SelectedCharacter);
    Activate(nullptr);
    HideTooltips();
    Owner().SetActive(false);
    // Its listeners may open the screen again, with another callback.
    Subscription callback = std::move(onHideCallback_);
    // The wanted tab holds for one opening only. It is put back before the callbacks run, because
    // one of them may ask for a tab of its own through `SetInfoPanelData`.
    tabToInitialize_ = Info;
    (*OnHide)(pageToOpenOnHide_, isBackPressed_);
}

/// By itself the lobby would show the page from which he came.
void CharacterInfoPanel::OnHomeButtonPressed() {
    launchpad::ReturnToLobby();
    if (auto lobby = launchpad::ILaunchpadPanel::Registered())
        lobby->NavigateToTab(UiPage::Playground, std::string(EnumText(UiPage::CharacterInfo)));
}

// Each entry needs its counterpart in `UnregisterListeners`; one that is forgotten there would
// still call the panel after it was hidden.
void CharacterInfoPanel::RegisterListeners() {
    using UseCase = CharactersModelInfoUseCase;
    UseCase::CharacterLevelUpSuccessEvent->Add(this, &CharacterInfoPanel::OnLevelUp);
    UseCase::NftListedOnMarketplaceEvent->Add(this, &CharacterInfoPanel::OnListed);
    UseCase::NftDeListedOnMarketplaceEvent->Add(this, &CharacterInfoPanel::UpdateForCarouselCharacter);
    UseCase::OnNftCraftResponse->Add(this, &CharacterInfoPanel::OnNftCraftResponse);
    ChampEvents::OnDisplayedCharacterChanged->Add(this, &CharacterInfoPanel::OnDisplayedCharacterChanged);
    ChampEvents::OnScrapComplete->Add(this, &CharacterInfoPanel::OnChampScrapComplete);
    ChampEvents::OnRecruitmentAnimationComplete->Add(this, &CharacterInfoPanel::OnRecruitmentAnimationComplete);
    CharacterSpawner->OnCharacterSelection.Add(this, &CharacterInfoPanel::OnCharacterSelected);
    tabController->OnTabSelected.Add(this, &CharacterInfoPanel::OnTabSelected);
}

void CharacterInfoPanel::UnregisterListeners() {
    using UseCase = CharactersModelInfoUseCase;
    UseCase::CharacterLevelUpSuccessEvent->Remove(this, &CharacterInfoPanel::OnLevelUp);
    UseCase::NftListedOnMarketplaceEvent->Remove(this, &CharacterInfoPanel::OnListed);
    UseCase::NftDeListedOnMarketplaceEvent->Remove(this, &CharacterInfoPanel::UpdateForCarouselCharacter);
    UseCase::OnNftCraftResponse->Remove(this, &CharacterInfoPanel::OnNftCraftResponse);
    ChampEvents::OnDisplayedCharacterChanged->Remove(this, &CharacterInfoPanel::OnDisplayedCharacterChanged);
    ChampEvents::OnScrapComplete->Remove(this, &CharacterInfoPanel::OnChampScrapComplete);
    ChampEvents::OnRecruitmentAnimationComplete->Remove(this, &CharacterInfoPanel::OnRecruitmentAnimationComplete);
    CharacterSpawner->OnCharacterSelection.Remove(this, &CharacterInfoPanel::OnCharacterSelected);
    tabController->OnTabSelected.Remove(this, &CharacterInfoPanel::OnTabSelected);
}

// Opens the wanted tab in steps, since the screen can be shown before the champs are loaded. The
// tabs' states have to be set before `SetSelected`, because `InitializeTab` asks whether the tab
// is available.
Routine CharacterInfoPanel::InitializeInfo() {
    co_await Until(
        [this] { return *CharacterDataHandler::AreAllCharactersLoaded && CharacterSpawner->CarouselInitialized; });
    // A champ who came while the lobby was shown isn't in its row yet. While it is refreshed, the row is hidden.
    if (CharacterSpawner->carouselNeedsUpdating && CharacterSpawner->carousel->Owner().ActiveSelf())
        CharacterSpawner->RefreshCarousel();
    // If the row was inactive, nothing was refreshed above, and this waits until the flag is
    // cleared elsewhere.
    co_await Until([this] { return !CharacterSpawner->carouselNeedsUpdating; });
    SetVisible(tabController, true);
    tabController->Initialize({});
    // Else it would be judged by the champ who was shown last.
    displayedCharacter_ = GetDisplayedCharacter();
    UpdateTabAvailableStates(displayedCharacter_);
    int index = tabController->GetTabIndexByName(tabToInitialize_);
    tabController->SetSelected(index, [&] { InitializeTab(index, GetTabInitializer(tabToInitialize_)); });
    UpdateAnimationSetup(true);
    challenges::ToastManager::Instance()->uiTrigger = true;
}

// The champ whom the spawner names, or the selected one while it names nobody. Callers have to
// reckon with null.
Item CharacterInfoPanel::GetDisplayedCharacter() const {
    const std::string& name = CharacterSpawner->CharacterName;
    return name.empty() ? *CharacterDataHandler::SelectedCharacter : CharacterSpawner->GetCharacterFromCarousel(name);
}

// ---- tabs

CharacterInfoPanel::Initializer CharacterInfoPanel::GetTabInitializer(const Text& name) {
    // A tab matches if its name contains one of these words in any case, so "SELL CHAMP" would
    // find `InitializeSellTab`. The first match wins, and a name without a match gives null.
    constexpr std::pair<const char*, Initializer> initializers[] = {
        {Info, &CharacterInfoPanel::InitializeInfoTab},
        {Recruit, &CharacterInfoPanel::InitializeRecruitmentTab},
        {Sell, &CharacterInfoPanel::InitializeSellTab},
        {Scrap, &CharacterInfoPanel::InitializeScrapTab}};
    for (const auto& [tab, initializer] : initializers)
        if (ContainsIgnoreCase(name.Str(), tab)) return initializer;
    return nullptr;
}

void CharacterInfoPanel::InitializeTab(int index, Initializer initializer) {
    HideTooltips();
    if (tabController->IsTabAvailable(index)) {
        if (initializer) (this->*initializer)();
        if (toastInstance_) toastInstance_->Delete();
        return;
    }
    // The initializer isn't run for a closed tab, so the content that was open stays for now. The
    // player gets only the reason: a tooltip for the three tabs named here, "Coming Soon" for any
    // other.
    Item champ = CharacterDataHandler::CarouselCharacter();
    Text name = tabController->GetTabName(index);
    if (name == Recruit) return ShowUnavailableTooltip(recruitment, "recruit", champ);
    if (name == Sell) return ShowUnavailableTooltip(sell, "sell", champ);
    if (name == Scrap) return ShowUnavailableTooltip(scrap, "Scrap", champ);
    Toast::ShowOnce(toastInstance_, toast, toastParent, "Coming Soon");
}

void CharacterInfoPanel::OnTabSelected(int index, Text name, bool available) {
    if (auto initializer = GetTabInitializer(name)) InitializeTab(index, initializer);
    // A closed tab doesn't become `selectedTab_`. Its press is reported by
    // `ShowUnavailableTooltip`, together with the message that the player saw.
    if (!available) return;
    // Sent before `selectedTab_` changes, because the event's context is the tab he came from:
    // going from "Info" to "Sell" gives the context "Info" and the section "Sell".
    SendTabEvent(name.Str(), "");
    selectedTab_ = name.Str();
}

void CharacterInfoPanel::SendTabEvent(const std::string& section, const std::string& message) {
    CharacterInfoBi().SendCharacterInfoBi({.type = "click",
                                           .value = "change_tab",
                                           .context = selectedTab_,
                                           .triggerSource = TriggerSource,
                                           .section = section,
                                           .champ = displayedCharacter_,
                                           .message = message});
}

void CharacterInfoPanel::ShowUnavailableTooltip(const Tab& tab, const char* section, const Item& champ) {
    if (!champ || !tab.tooltip) return;
    tab.tooltip->Show(champ);
    // When the time is up, the tooltip goes. If no tab has any content on the screen by then,
    // "Info" is opened, so that the player isn't left with the champ alone. The tooltip is tested
    // again because it may be gone after three seconds.
    StartRoutine(tooltipEnd_, CallAfter(TooltipSeconds, [this, tooltip = tab.tooltip] {
                     if (tooltip) tooltip->Hide();
                     if (IsBare()) OpenInfoTab();
                 }));
    SendTabEvent(section, tab.tooltip->ErrorMessageDisplayedForBI);
}

void CharacterInfoPanel::HideTooltips() {
    for (const Tab* tab : {&recruitment, &sell, &scrap}) SetVisible(tab->tooltip, false);
}

// This comes about when the recruit or sell tab has hidden "Info" and `OpenTab` then refused the
// champ and hid the tab's own place as well.
bool CharacterInfoPanel::IsBare() const {
    bool isBare = !characterInfo->Owner().ActiveSelf();
    for (const Tab* tab : {&recruitment, &sell, &scrap}) isBare = isBare && !tab->place->ActiveSelf();
    return isBare;
}

// Null closes all three. The closed ones are reset even if they were never filled, which
// `ChampTab` demands that they bear. The opened one isn't reset here; `OpenTab` fills it
// afterwards.
void CharacterInfoPanel::Activate(const Tab* opened) {
    for (const Tab* tab : {&recruitment, &sell, &scrap}) {
        if (tab != opened) tab->content->Reset();
        SetVisible(tab->place, tab == opened);
    }
}

void CharacterInfoPanel::InitializeInfoTab() {
    SetCharAnimationActive(false);
    Activate(nullptr);
    SetVisible(characterInfo, true);
    characterInfo->Initialize(CharacterSpawner, TriggerSource);
    ShowStage(true);
    ShowBG(true);
    MoveCamera(characterInfoCameraPosition);
}

void CharacterInfoPanel::OpenTab(const Tab& tab, bool isAvailable, const char* section) {
    // Its form would be empty, or still that of another champ.
    SetVisible(tab.place, isAvailable);
    if (isAvailable)
        tab.content->Initialize(CharacterSpawner, displayedCharacter_, TriggerSource);
    else
        ShowUnavailableTooltip(tab, section, displayedCharacter_);
}

void CharacterInfoPanel::InitializeRecruitmentTab() {
    SetCharAnimationActive(false);
    ShowStage(true);
    // "Info" is only hidden here, not reset, so its listeners have to be removed by hand. Else it
    // would go on answering events behind the open tab.
    characterInfo->UnregisterListeners();
    SetVisible(characterInfo, false);
    Activate(&recruitment);
    displayedCharacter_ = GetDisplayedCharacter();
    // The rule is asked here because nothing has closed the tab beforehand:
    // `UpdateTabAvailableStates` judges only "Sell" and "Scrap".
    if (displayedCharacter_) OpenTab(recruitment, ChampTabRules::CanRecruit(*displayedCharacter_), "recruit");
    MoveCameraBack();
}

void CharacterInfoPanel::InitializeSellTab() {
    SetCharAnimationActive(false);
    ShowStage(true);
    characterInfo->UnregisterListeners();
    SetVisible(characterInfo, false);
    Activate(&sell);
    displayedCharacter_ = GetDisplayedCharacter();
    if (displayedCharacter_) {
        bool isAvailable = CanSell(displayedCharacter_);
        // `InitializeTab` still took the tab for available, but the champ who was looked up just
        // now can't be sold. Closing it here makes the next press go straight to the tooltip.
        if (!isAvailable) tabController->SetTabAvailable(tabController->GetTabIndexByName(Sell), false);
        OpenTab(sell, isAvailable, "sell");
    }
    MoveCameraBack();
}

void CharacterInfoPanel::InitializeScrapTab() {
    displayedCharacter_ = GetDisplayedCharacter();
    if (!displayedCharacter_) return;
    bool isAvailable = ChampTabRules::CanScrap(*displayedCharacter_);
    // As for selling: the state of the tab is brought in line with the champ, so that later
    // presses don't get this far.
    if (!isAvailable) tabController->SetTabAvailable(tabController->GetTabIndexByName(Scrap), false);
    OpenTab(scrap, isAvailable, "Scrap");
}

// Goes through the controller so that the marked tab and the content change together.
// `InitializeTab` also hides the tooltips that are still up.
void CharacterInfoPanel::OpenInfoTab() {
    int index = tabController->GetTabIndexByName(Info);
    tabController->SetSelected(index, [&] { InitializeTab(index, &CharacterInfoPanel::InitializeInfoTab); });
}

// Without a champ the states stay as they were. "Recruit" is left out, as it is judged when it is
// opened.
void CharacterInfoPanel::UpdateTabAvailableStates(const Item& champ) {
    if (!champ) return;
    tabController->SetTabAvailable(tabController->GetTabIndexByName(Sell), CanSell(champ));
    tabController->SetTabAvailable(tabController->GetTabIndexByName(Scrap), ChampTabRules::CanScrap(*champ));
}

// Runs when a champ is listed or taken off the marketplace, since `CanScrap` refuses a listed one.
void CharacterInfoPanel::UpdateForCarouselCharacter() {
    UpdateTabAvailableStates(CharacterDataHandler::CarouselCharacter());
}

// ---- what happens to champs

void CharacterInfoPanel::OnDisplayedCharacterChanged(const Item& champ) {
    displayedCharacter_ = champ;
    UpdateTabAvailableStates(champ);
}

/// From the list of champs, or because the one that was shown has been sold. It needn't be the one that is shown.
void CharacterInfoPanel::OnCharacterSelected(const Item&, bool, bool prevCharacterSold) {
    OnDisplayedCharacterChanged(GetDisplayedCharacter());
    // After scrapping, `OnChampScrapComplete` does it.
    bool isSelling = tabController->IsTabSelected(Sell);
    // The states were updated above, so this asks about the champ who is shown now. If he can be
    // sold, the tab stays open for him; if not, it would have nothing to offer, and "Info" takes
    // its place.
    if (prevCharacterSold && isSelling && !tabController->IsTabAvailable(tabController->SelectedIndex)) OpenInfoTab();
}

void CharacterInfoPanel::OnLevelUp(const std::string&) {
    characterInfo->Reset(false, false);
    characterInfo->OnCharacterLevelUpSuccess();
}

void CharacterInfoPanel::OnNftCraftResponse(bool success, const std::shared_ptr<CraftResponse>& response) {
    // A success without `currentNft` isn't reported, because the event is about that champ.
    if (success && response && response->currentNft)
        CharacterInfoBi().SendRecruitmentSuccessViewOpenBi(TriggerSource, "recruit", response->currentNft, false);
}

void CharacterInfoPanel::OnChampScrapComplete(const std::string&) {
    // Judged by the selected champ, since `displayedCharacter_` may still hold the one who was
    // scrapped. It comes before `OpenInfoTab`, which looks at the tabs' states.
    UpdateTabAvailableStates(*CharacterDataHandler::SelectedCharacter);
    OpenInfoTab();
}

void CharacterInfoPanel::OnRecruitmentAnimationComplete() {
    ShowBG(true);
    // The name has to be set first: `GetDisplayedCharacter` finds the champ by it, so the states
    // below are those of this champ. If there is none, the name stays as it was.
    if (Item champ = CharacterDataHandler::GetLastCharacterData())
        CharacterSpawner->CharacterName = champ->GetCharacterDisplayName(false).Str();
    OpenInfoTab();
    UpdateTabAvailableStates(GetDisplayedCharacter());
}

// ---- the stage

void CharacterInfoPanel::MoveCamera(Vec3 to) {
    const Ref<Camera>& camera = CharacterSpawner->carousel->camera;
    Tween::Kill(camera->Owner()); // not the zoom
    Tween::MoveLocal(camera, to, characterCameraTweenTime);
}

/// As in the lobby: the tabs beside "Info" leave only the middle free.
void CharacterInfoPanel::MoveCameraBack() {
    // The place and the zoom are two separate tweens, so both have to be sent back.
    MoveCamera(CharacterSpawner->carousel->startCameraPos);
    ZoomCamera(false, true);
}

void CharacterInfoPanel::ShowBG(bool enable) {
    UiPage before = *UiManager::PreviousUiPage;
    // Going back to the lobby's view is always gradual. Coming closer is gradual only from the
    // playground or when there was no page before; from any other page the camera jumps.
    ZoomCamera(enable, !enable || before == UiPage::Playground || before == UiPage::None);
}

void CharacterInfoPanel::ZoomCamera(bool onShow, bool animate) {
    Camera& camera = *CharacterSpawner->carousel->camera;
    // Taken once, before the first zoom changes it; 0 means that it hasn't been taken yet. If it
    // were read on each call, a close view of 30, or one halfway through a tween, would pass for
    // the lobby's.
    if (defaultFov_ == 0) defaultFov_ = camera.fieldOfView;
    float target = onShow ? CloseFov : defaultFov_;
    // Needed before a jump too, as a running tween would overwrite the value that is set at once.
    zoom_.Kill();
    if (animate)
        zoom_ = Tween::To(CharacterSpawner->carousel->camera, &Camera::fieldOfView, target, onShow ? 0.9 : 0.5);
    else
        camera.fieldOfView = target;
}

// Pauses the whole row and then wakes only those who matter. Items without a model are passed
// over. The selected champ is made ready even while he is hidden, but only those who are shown get
// an animation: an active one plays his own, the others are set up for this screen or, when `Hide`
// calls, for the lobby.
void CharacterInfoPanel::UpdateAnimationSetup(bool onCharacterInfoScreen) {
    Carousel& carousel = *CharacterSpawner->carousel;
    carousel.PauseAllItems(-1);
    for (const auto& any : carousel.ItemList) {
        auto item = any.As<CharacterCarouselItem>();
        if (!item || !item->CharacterItemData || !item->CharacterItemData->View) continue;
        const Item& champ = item->CharacterItemData->Data;
        bool isShown = item->Owner().ActiveInHierarchy();
        if (!isShown && !ItemFacts::IsSelected(champ)) continue;
        CharacterModel& model = *item->CharacterItemData->View;
        model.SetReady(true);
        if (!isShown) continue;
        champ->IsActive ? model.PlayAnimation() : model.UpdateAnimController(onCharacterInfoScreen);
    }
}

// Reaches hidden items as well, unlike `UpdateAnimationSetup`. Those without a model are skipped.
void CharacterInfoPanel::SetCharAnimationActive(bool ready) {
    for (const auto& any : CharacterSpawner->carousel->ItemList)
        if (auto item = any.As<CharacterCarouselItem>();
            item && item->CharacterItemData && item->CharacterItemData->View)
            item->CharacterItemData->View->SetReady(ready);
}

}
