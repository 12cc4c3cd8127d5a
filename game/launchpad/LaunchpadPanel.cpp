/*
 * Lays out the signed-in player's home and keeps it current. FillPanel builds the widgets,
 * OnCreated joins them to a champ stage and OnEnabled starts the regular refresh. Stage events end
 * in ShowChamp, which writes the champ's name, sets the arrows and calls Refresh; Refresh rewrites
 * the balances and takes a new copy of the events, from which RowAt fills the list. The stage is
 * not part of the panel's own objects, so the panel shows, hides and destroys it itself.
 */
#include "game/launchpad/LaunchpadPanel.h"

#include "engine/routine/Calls.h"
#include "engine/ui/Widgets.h"
#include "game/authentication/UserService.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/carousel/ChampStage.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/launchpad/plain/EventRow.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/InlineTextSpriteData.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/WalletUtility.h"
#include "game/wallet_and_xp/XP.h"
#include "game/wallet_and_xp/energy/EnergyService.h"

namespace launchpad {

using authentication::UserService;
using character::CharacterDataHandler;
using character::CharacterSpawner;
using character::Item;
using wallet_and_xp::Wallet;
using wallet_and_xp::WalletUtility;

namespace {

// Balances, level and events are polled at this pace, so a change shows within about half a second
// without a listener for it.
constexpr double SecondsBetweenRefreshes = 0.5;

/// Across its parent, between two fractions of that one's height.
Ref<Rect> Band(std::string name, SceneObject& parent, float from, float to) {
    // Stretch fills the parent first, then the anchors narrow the height and the zero offsets
    // leave no margin. From 0.55 to 0.82 of a parent 1000 high gives a band 270 high that starts
    // 550 above the bottom.
    Ref<Rect> band = Stretch(MakeWidget<Rect>(std::move(name), parent)->Owner()).Get<Rect>();
    band->anchorMin = {0, from};
    band->anchorMax = {1, to};
    band->SetOffsets({0, 0}, {0, 0});
    return band;
}

// Sets the fields that OnCreated and the later updates rely on. Name and amounts start empty,
// because OnEnabled, ShowChamp and Refresh write them.
void FillPanel(LaunchpadPanel& panel, Page& page) {
    panel.isBackAllowed = false;
    panel.isPersistent = true;
    Icon(page.header, "player", 72);
    panel.userName = Grow(WriteLine(page.header, "", Large));
    panel.logOut = Tappable(page.header, "Log out", Tone::Quiet());
    panel.logOut->onClick.Add(&UserService::LogOutUser);

    SceneObject& balances = Row(page.body, {.gap = 8, .inset = 12, .color = Tone::Card()});
    // Pointers to the panel's own fields, so that each new label is stored in the panel and not in
    // a copy.
    for (Ref<Label>* amount : {&panel.coins, &panel.tickets, &panel.cash, &panel.level}) {
        *amount = Share(WriteLine(balances, ""));
        (*amount)->alignment = Align::Center;
    }

    // The champs are painted behind the upper part of the screen, whatever its shape.
    panel.champArea = Band("ChampArea", page.sheet, 0.55f, 0.82f);
    // Ends at 0.55, where the champ area begins, so that the list and the drag area do not
    // overlap.
    SceneObject& lower = Band("Lower", *page.body.Parent(), 0, 0.55f)->Owner();
    SceneObject& column = Stretch(Column(lower, {.gap = 12, .inset = 24}));
    SceneObject& choice = Row(column, {.gap = 16, .align = Align::Center});
    panel.previous = SignButton(choice, "‹", Tone::Accent());
    panel.champName = Grow(WriteLine(choice, "", Title));
    panel.champName->alignment = Align::Center;
    panel.next = SignButton(choice, "›", Tone::Accent());
    panel.list = LongList(column, {.itemHeight = EventRow::Height}, &EventRow::Fill);
}

// The last argument turns true from 100'000 on: 99'999 still passes false.
std::string Amount(CurrencyType currency, Decimal amount) {
    bool isReal = currency == CurrencyType::RealCurrency;
    return InlineTextSpriteData().GetFormat(currency) + " " +
           WalletUtility::ConvertPrizeToString(amount, isReal, WalletUtility::USD_CURRENCY, false, amount >= 100'000);
}

}

void LaunchpadPanel::Register() {
    RegisterPanel<LaunchpadPanel>(PanelType::LaunchpadPanel, "panels/launchpad", {.ground = false}, &FillPanel);
}

void LaunchpadPanel::OnCreated() {
    Panel::OnCreated();
    previous->onClick.Add(this, &LaunchpadPanel::ShowPrevious);
    next->onClick.Add(this, &LaunchpadPanel::ShowNext);
    MakeStage();
    // Starts without rows. Refresh raises the count once events_ is filled, so RowAt is not asked
    // for an event that is not there.
    list->Init(0, WhileAlive(this, [this](int index) { return RowAt(index); }));
    battle::BattleFlowCoordinator::Instance()->Load(nullptr);
}

void LaunchpadPanel::MakeStage() {
    spawner_ = character::MakeChampStage(champArea);
    // Handed over by its root; OnDestroyed destroys that same root, which ends the stage together
    // with the panel.
    PersistentObjectManager::DontDestroyOnLoad(spawner_->Owner().Root(), false);
    // Smaller and higher up, to leave room for the list.
    Ref<Camera> camera = spawner_->carousel->camera;
    camera->fieldOfView = 66;
    camera->Place().LookAt({0, -0.22f, 0});
    spawner_->OnCharactersSpawned.Add(this, &LaunchpadPanel::ShowChamp);
    spawner_->OnNewCharactersAdded.Add(spawner_, &CharacterSpawner::MoveToSelectedCharacter);
    spawner_->OnNewCharactersAdded.Add(this, &LaunchpadPanel::ShowChamp);
    spawner_->OnCharacterTap.Add(this, &LaunchpadPanel::WakeChamp);
    // ShowChamp reads the selection itself, so the event's arguments are dropped. The lambda names
    // no owner as the listeners above do, so its subscription is kept in a member.
    selection_ = spawner_->OnCharacterSelection.Add([this](const Item&, bool, bool) { ShowChamp(); });
}

void LaunchpadPanel::OnEnabled() {
    Panel::OnEnabled();
    userName->text = UserService::GetUserName();
    spawner_->Owner().SetActive(true);
    LoadingScreen::HideMmLoading();
    // GetCurrency of this panel now answers where a currency is shown.
    ICurrencyHeader::Shown = this;
    wallet_and_xp::EnergyService::Instance()->UpdateEnergy();
    // The regular refresh leaves the champ's name and the arrows alone, so they are brought up to
    // date here.
    ShowChamp();
    StartRoutine(refreshing_, CallEvery(SecondsBetweenRefreshes, [this] { Refresh(); }));
}

// Switching the panel off would leave the stage on, as it hangs from a root of its own.
void LaunchpadPanel::OnDisabled() { SetVisible(spawner_, false); }

void LaunchpadPanel::OnDestroyed() {
    Panel::OnDestroyed();
    if (spawner_) PersistentObjectManager::DestroyObject(spawner_->Owner().Root());
}

/// Selected before it comes, the champ is awake and stands in the very middle.
void LaunchpadPanel::Step(bool forward) {
    // IndexAfterStep tells the target without moving there. Both calls must get the same
    // direction, or the champ selected is not the one that arrives.
    Item champ = spawner_->ChampAt(spawner_->carousel->IndexAfterStep(forward));
    spawner_->OnCharacterSelected(champ, false, false, true);
    spawner_->carousel->MoveToItem(forward);
}

void LaunchpadPanel::WakeChamp() { spawner_->carousel->CurrentItem()->Activate(); }

void LaunchpadPanel::ShowChamp() {
    // Until the carousel is set up there is no champ. The empty name that follows is also what
    // tells RowAt that the player has none yet.
    Item champ = spawner_->CarouselInitialized ? *CharacterDataHandler::SelectedCharacter : nullptr;
    champName->text = champ ? champ->GetCharacterDisplayName(false).Str() : "";
    // Found by its display name. The first champ has index 0, which turns this arrow off; from
    // index 1 it is on.
    previous->interactable = spawner_->carousel->GetItemIndex(champName->text) > 0;
    next->interactable = spawner_->carousel->GetItemCount() > 1;
    // The rows depend on whether there is a name, so they are filled again after it changes.
    Refresh();
}

// Null for a currency without a label here, so callers must check.
Ref<SceneObject> LaunchpadPanel::GetCurrency(CurrencyType type) const {
    if (type == CurrencyType::VirtualCurrency) return &coins->Owner();
    if (type == CurrencyType::TicketCurrency) return &tickets->Owner();
    return type == CurrencyType::RealCurrency ? &cash->Owner() : nullptr;
}

void LaunchpadPanel::Refresh() {
    const Wallet& wallet = *Wallet::Instance();
    const GameConfigManager& config = **GameConfigManager::Instance;
    coins->text = Amount(CurrencyType::VirtualCurrency, wallet.AmountOf(config.GetVirtualCurrency()));
    tickets->text = Amount(CurrencyType::TicketCurrency, wallet.AmountOf(config.GetTicketCurrency()));
    cash->text = Amount(CurrencyType::RealCurrency, wallet.RealBalance());
    level->text = Fill("Level {0}", wallet_and_xp::XP::Level());

    // Must come before the count is set: RowAt reads events_ by index, and list and count have to
    // agree.
    events_ = gameContent::StaticDataUseCase::Instance()->GetValidGameEvents();
    list->SetCount(static_cast<int>(events_.size()));
    list->Refresh();
}

// The index must be below the size of events_, which Refresh ensures by taking the count from that
// list.
Ref<ListItem> LaunchpadPanel::RowAt(int index) {
    Ref<ListItem> item = list->NewItem(LongListItem);
    item->Get<EventRow>()->Show(events_[index], !champName->text.empty());
    return item;
}

}
