/*
 * Makes 3D champs and keeps the carousel in step with the player's collection and selection.
 * Initialize waits for data and model options, then SpawnCharacters builds the whole carousel;
 * later changes go through AddCharacter and RemoveCharacter, or through RefreshCarousel, which
 * compares everything again. Models for the carousel come through SpawnForCarousel, where
 * underWay_ counts the pending loads and generation_ tells stale ones apart. The spawned models,
 * the selection and the loaded flag are kept in CharacterDataHandler's static members, so spawners
 * share them. Changes that arrive while the spawner is hidden mostly just set
 * carouselNeedsUpdating, which OnEnabled acts on.
 */
#include "game/character/carousel/CharacterSpawner.h"

#include "game/character/ChampEvents.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/carousel/CharacterCarouselItem.h"
#include "game/character/model/CharacterModel.h"
#include "game/character/model/NFTAttributeMapping.h"
#include "game/character/model/References.h"
#include "game/character/portrait/CharacterRenderer.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/common/threading/LoadBarrier.h"
#include "game/core/presentation/Layer.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/popup/PopUp.h"

namespace character {

namespace {

using Handler = CharacterDataHandler;

constexpr const char *ScrollerTag = "CharacterScroller", *SpawnerTag = "CharacterSpawner",
                     *FilterTag = "CharacterFilter";
constexpr float RewardDelay = 5;

CharacterModelInfo& Store() { return *CharacterModelInfo::Instance(); }

// The selection is stored as a display name, not as an id, so it is looked up with
// GetSelectedItem.
std::string StoredSelection() { return ReaderWriter::GetData(Constant::SELECTED_CHARACTER_KEY).Str(); }

// A null champ has an empty name, so a selection that may not be set can be passed in unchecked.
std::string NameOf(const Item& champ) { return champ ? champ->GetCharacterDisplayName(false).Str() : ""; }

ItemViewModels AsItems(const SpawnedChamps& champs) { return {champs.begin(), champs.end()}; }

/// -1 when it isn't among them.
ptrdiff_t PlaceOf(const Item& champ, const Items& champs) {
    // Compares ids, so another object for the same champ matches as well. Neither the champ nor an
    // entry of the list may be null.
    auto found = std::ranges::find(champs, champ->characterId, [](const Item& other) { return other->characterId; });
    return found != champs.end() ? found - champs.begin() : -1;
}

/// In the inventory's order, but without those who are sold: their cards stay for a while. Those whom its filter hides
/// come last.
Items OwnedChamps() {
    Items champs = Store().SortCharactersInInventory();
    std::erase_if(champs, [](const Item& champ) { return !Store().FindRevealed(champ->characterId); });
    // Only appends who is missing: with A, B in the inventory and B, C, A here, the result is A,
    // B, C.
    for (const Item& champ : Store().SortCharacters())
        if (PlaceOf(champ, champs) < 0) champs.push_back(champ);
    return champs;
}

// Takes two lookups: the champ's name gives a value in the mapping, and that value finds the model
// option. While either table is not loaded the answer is null, which SpawnCharacter treats like an
// unknown champ.
const CharacterModelOption* FindModel(const CharacterModelInfoData& champ) {
    const auto& mapping = *Handler::NFTAttributeMaps;
    const auto& models = *Handler::CharacterModelOptions;
    if (!mapping || !models) return nullptr;
    return models->Find(NFTAttributeMapping::ValueOf(mapping->CharacterMapping, champ.Name().Str()));
}

/// Champs are built in metres, for the court. The places and the tap box of a carousel are for far smaller figures.
void MakeFigurine(CharacterModel& model) {
    // The factor goes on the base because the carousel sets the scale of the model's own object
    // and would overwrite it there. A champ of 1.9 m becomes 1.9 x 0.21, about 0.4 units high,
    // which is the height of the tap box.
    constexpr float figurineScale = 0.21f;
    model.SetScale(Vec3(1));
    if (model.characterBase) model.characterBase->Place().SetLocalScale(figurineScale);
    // CharacterCarouselItem sizes this box but doesn't make one, so without it a champ would have
    // no tap area of the item's size.
    model.Owner().GetOrAdd<BoxCollider>();
}

void DestroyModel(const SpawnedChamp& champ) {
    // Null is allowed, so a stale spawn that also failed can be passed in as it is.
    if (!champ || !champ->View) return;
    champ->View->CleanUp();
    Destroy(&champ->View->Owner());
}

}

// Life.

void CharacterSpawner::OnStart() {
    StartPersistent(Initialize());
    // A spawner of single models has no carousel to keep up to date, so it listens to none of
    // these events.
    if (isRendererSpawner) return;
    using UseCase = CharactersModelInfoUseCase;
    UseCase::OnNftCraftResponse->Add(this, &CharacterSpawner::OnNftCraftResponseReceived);
    UseCase::OnChampRewardDataReceived->Add(this, &CharacterSpawner::OnChampRewardResponseReceived);
    UseCase::NftPurchasedEvent->Add(this, &CharacterSpawner::OnNftPurchaseSuccessful);
    UseCase::NftSoldMsgEvent->Add(this, &CharacterSpawner::HandleNftSoldEvent);
    ChampEvents::OnScrapComplete->Add(this, &CharacterSpawner::RemoveCharacter);
    Store().OnNewCharacterRevealed.Add(this, &CharacterSpawner::OnNewCharacterRevealed);
}

void CharacterSpawner::OnEnabled() {
    // Until Initialize is through, enabling does nothing here, since Initialize starts the first
    // spawn itself if the object is active by then. If it is hidden at that time, the next
    // enabling finds no carousel and spawns it.
    if (isRendererSpawner || !IsInitialized) return;
    // An incomplete carousel is built anew before a due refresh is considered. The refresh gets
    // its saved callback again, because hiding the lobby may have kept the earlier one from
    // finishing.
    if (!*Handler::AreAllCharactersLoaded || !CarouselInitialized)
        StartRoutine(spawning_, SpawnCharacters());
    else if (carouselNeedsUpdating)
        RefreshCarousel(refreshCarouselCompleteCallback_);
    else
        MoveToSelectedCharacter();
}

void CharacterSpawner::OnDisabled() { CustomLogger::Log("Disabled"); }

Routine CharacterSpawner::Initialize() {
    if (useRealData) co_await Handler::WaitForChamps();
    characterOptions_ = Store().revealedCharacterModelInfos;
    co_await LoadModelOptions();
    Handler::SetCharacterOptions(characterOptions_);
    if (!isRendererSpawner) {
        Handler::LoadBotConfig();
        Item champ = GetSelectedItem(StoredSelection());
        // When no revealed champ bears the stored name, the default champ is selected, so that the
        // carousel has a selection to start from. With nothing revealed there is no fallback and
        // the selection is left alone.
        if (!champ && !Store().Revealed().empty())
            champ = (*Handler::CharactersInfo)->at(static_cast<size_t>(Handler::GetDefaultCharacterIndex()));
        if (champ) Handler::CharacterSelectionChanged(champ);
        if (Owner().ActiveInHierarchy()) StartRoutine(spawning_, SpawnCharacters());
    }
    // Set last, so that OnEnabled can't start a second spawn while this one is still being
    // prepared.
    IsInitialized = true;
}

Routine CharacterSpawner::LoadModelOptions() {
    bool areLoaded = *Handler::CharacterModelOptions != nullptr;
    CustomLogger::Log(ScrollerTag, areLoaded ? "Asset already downloaded." : "Downloading asset...");
    auto own = !areLoaded && characterModels ? characterModels.Load() : nullptr;
    co_await own;
    co_await Handler::LoadCharacterOptions();
    // The new pointer shares ownership with the load and points at the asset inside it, so the
    // load lives as long as the options are in use.
    if (own && own->Succeeded())
        Handler::CharacterModelOptions = std::shared_ptr<CharacterModelOptions>(own, &own->asset);
}

// Single models.

void CharacterSpawner::SpawnCharacter(const Item& champ, Ref<SceneObject> modelHolder, OnSpawned OnCompleted,
                                      bool isRenderCharacter, bool isStoryCharacter) {
    const CharacterModelOption* option = FindModel(*champ);
    if (!option) {
        CustomLogger::LogError("CharacterSpawner::InitializeCharacter: characterType not found for " + NameOf(champ));
        // This answer comes before SpawnCharacter returns, while the others may come much later.
        // Callers have to be ready for it at the time of the call.
        return OnCompleted(nullptr);
    }
    CustomLogger::Log(SpawnerTag, "Spawning " + option->Name);
    const std::string& address = option->ModelAsset.address;
    if (!Content::IsOnDevice(address)) CustomLogger::Log(SpawnerTag, "Downloading asset: " + option->Name);
    auto load = Content::Instantiate(address, modelHolder);
    // The load keeps this callback, so holding the load strongly in it would make the load keep
    // itself alive. It is still there when it runs the callback, so the lock succeeds.
    load->WhenDone([=, made = std::weak_ptr(load)] {
        Ref<SceneObject> object = made.lock()->Object();
        Ref<CharacterModel> model = object ? object->Get<CharacterModel>() : Ref<CharacterModel>();
        if (!model) {
            CustomLogger::LogWarning("The content system returned no object for " + NameOf(champ));
            return OnCompleted(nullptr);
        }
        MakeFigurine(*model);
        auto onLoaded = [=] {
            // Dressing may take a while too, and the model can be destroyed in that time, for
            // instance along with its holder.
            if (!model) return OnCompleted(nullptr);
            model->SetLayer(Layer::UICharacter);
            model->Owner().layer = Layer::UICharacter; // of its tap box
            OnCompleted(std::make_shared<CharacterViewModel>(champ, model));
        };
        model->SetupCharacter(champ, false, isRenderCharacter, true, onLoaded, isStoryCharacter);
    });
}

void CharacterSpawner::InitializeCharacter(const Item& champ, OnSpawned OnCompleted) {
    Ref<SceneObject> holder = SceneObject::Make("CharHolder", idleItemParent);
    // Scale 0 hides the champ while his holder stays active, as dressing needs. He becomes visible
    // when the carousel takes him out and gives him its own scale.
    holder->transform.SetLocalScale(0);
    SpawnCharacter(champ, holder, std::move(OnCompleted), false, false);
}

// The carousel.

Routine CharacterSpawner::SpawnCharacters() {
    CustomLogger::Log(ScrollerTag, "Spawning Characters");
    DiscardModels();
    LoadBarrier barrier;
    for (const Item& champ : OwnedChamps())
        SpawnForCarousel(champ, -1, [arrived = barrier.Expect()](const SpawnedChamp&) { arrived(); });
    co_await barrier.Wait();

    // SpawnForCarousel leaves the flag false as long as the carousel isn't initialized, so the
    // first build has to set it here. It stays false if another load has begun meanwhile.
    Handler::AreAllCharactersLoaded = underWay_ == 0;
    carousel->Owner().SetActive(true);
    carousel->Initialize(
        AsItems(*Handler::SpawnedCharacters),
        WhileAlive(this, [this](Ref<CarouselItem> item, bool initialSnap) { OnCharacterSelected(item, initialSnap); }),
        WhileAlive(this, &CharacterSpawner::OnCharacterTapped));
    CarouselInitialized = true;
    // Told as an initial snap, so the selection isn't changed but listeners hear of it. It also
    // sets CharacterName, which the move after it goes by. If the stored name fits no champ, this
    // does nothing.
    OnCharacterSelected(GetSelectedItem(StoredSelection()), true, false, true);
    MoveToSelectedCharacter();
    CustomLogger::Log(ScrollerTag, "Spawn Complete");
    OnCharactersSpawned();
}

/// What an earlier run has left would stand in the carousel twice.
void CharacterSpawner::DiscardModels() {
    // Loads that are still running carry the old number. With three pending in generation 4, this
    // makes it 5, and each of the three is destroyed on arrival without touching the count. That
    // is why underWay_ can go straight to 0.
    ++generation_;
    underWay_ = 0;
    // A refresh in progress would go on working with the lists that are emptied below.
    refreshing_.Stop();
    for (const SpawnedChamp& champ : *Handler::SpawnedCharacters) DestroyModel(champ);
    Handler::ClearCharacters();
    Handler::AreAllCharactersLoaded = false;
    carousel->ItemList.clear();
    CarouselInitialized = false;
}

void CharacterSpawner::SpawnForCarousel(const Item& champ, int insertIndex, OnSpawned onArrived) {
    Handler::AreAllCharactersLoaded = false;
    // Counted before the spawn is asked for, because a champ without a model option is answered at
    // once and would otherwise take the count below zero.
    ++underWay_;
    auto onSpawned = [=, this, generation = generation_](const SpawnedChamp& spawned) {
        if (generation != generation_) return DestroyModel(spawned);
        // Failures lower the count too, hence before the test for null: otherwise one champ that
        // can't be shown would keep Refresh waiting for good.
        Handler::AreAllCharactersLoaded = --underWay_ == 0 && CarouselInitialized;
        if (!spawned) return;
        Handler::CharacterSpawned(spawned, insertIndex);
        CharacterRenderer::RenderCharacter(champ, false);
        onArrived(spawned);
    };
    InitializeCharacter(champ, WhileAlive(this, onSpawned));
}

void CharacterSpawner::AddCharacter(const Item& champ, int insertIndex, Done onComplete) {
    SpawnForCarousel(champ, insertIndex, [=, this](const SpawnedChamp& spawned) {
        // The handler already knows the champ at this point, so listeners and the callback find
        // him both there and in the carousel.
        carousel->AddItem(spawned, insertIndex);
        OnNewCharactersAdded();
        if (onComplete) onComplete();
    });
}

void CharacterSpawner::RemoveCharacter(const std::string& characterId) {
    // Remembered before anything is removed, since the same index may mean another champ
    // afterwards.
    Ref<CarouselItem> shown = carousel->CurrentItem();
    SpawnedChamp removed = Handler::RemoveCharacter(characterId);
    if (!removed) return;
    auto& items = carousel->ItemList;
    // An item whose model is destroyed tests false. Dropping these first makes the indices below
    // count only living items.
    std::erase_if(items, [](const Ref<CarouselItem>& item) { return !item; });
    if (characterOptions_) std::erase(*characterOptions_, removed->Data);
    // Portraits are kept under the number id, while the handler removes by characterId.
    CharacterRenderer::ClearCharacterRender(std::to_string(removed->Data->id));

    const Item inUse = *Handler::SelectedCharacter;
    bool wasShown = removed->GetDisplayName() == NameToShow(), wasInUse = !inUse || inUse->characterId == characterId;
    // Say A is shown and B is in use. If A goes, B is shown again. If B goes, a replacement is
    // selected, but CharacterName stays A, so the player keeps looking at A. With no selection at
    // all the removed champ counts as the one in use.
    if (wasShown || wasInUse) {
        // Whoever only looked at him goes on with the champ that he plays with.
        OnCharacterSelected(wasInUse ? GetFirstNFTOrDefaultCharacter() : inUse, false, true, wasShown);
        MoveToSelectedCharacter();
    } else if (!shown) {
        MoveToSelectedCharacter();
    } else if (shown != carousel->CurrentItem()) {
        // Someone else's removal has shifted the row: with A, B, C and C shown at 2, losing A puts
        // C at 1, so the carousel moves there to keep C in view.
        carousel->MoveToItemIndex(static_cast<int>(std::ranges::find(items, shown) - items.begin()), false, true,
                                  false);
    }
}

void CharacterSpawner::RefreshCarousel(Done refreshCompletedCallback) {
    carousel->Owner().SetActive(false);
    // There is room for one callback: a further call before the refresh ends replaces it, even
    // with null.
    refreshCarouselCompleteCallback_ = std::move(refreshCompletedCallback);
    carouselNeedsUpdating = true; // until it is done: the lobby may be hidden before that
    // While hidden, only the flag and the callback are kept, and OnEnabled calls this again with
    // them.
    if (Owner().ActiveInHierarchy()) StartRoutine(refreshing_, Refresh());
}

Routine CharacterSpawner::Refresh() {
    // Champs still loading would look missing and be added twice. The loop after this goes over a
    // copy, because RemoveCharacter changes the handler's list.
    co_await Until([this] { return underWay_ == 0 && !spawning_; });
    // Another phone of the player's may have scrapped some.
    for (const SpawnedChamp& champ : SpawnedChamps(*Handler::SpawnedCharacters))
        if (const std::string id = champ->Data->characterId; !Store().FindRevealed(id)) RemoveCharacter(id);
    // The next slot to fill; everything before it is final. With B, A shown and A, D, B wanted, A
    // is swapped to 0, D is missing and is inserted at 1, and B is then at 2 already.
    int place = 0;
    for (const Item& champ : OwnedChamps()) {
        if (carousel->GetItemIndex(NameOf(champ)) < 0) {
            LoadBarrier barrier;
            // One at a time, since the swap below needs the new champ's index. For one that can't
            // be shown the index stays negative and the slot goes to the next champ.
            AddCharacter(champ, place, barrier.Expect());
            co_await barrier.Wait();
        }
        // Further ahead is only one that can't be shown, or a namesake.
        if (int index = carousel->GetItemIndex(NameOf(champ)); index >= place) carousel->SwapItems(index, place++);
    }
    // Cleared only here, so a refresh that was cut short is still due at the next enabling.
    carouselNeedsUpdating = false;
    carousel->Owner().SetActive(true);
    carousel->SnapToItem(NameToShow(), false, true, true);
    // The member is emptied before the call, so a callback that asks for another refresh doesn't
    // lose the one it passes.
    if (Done callback = std::exchange(refreshCarouselCompleteCallback_, nullptr)) callback();
}

void CharacterSpawner::UpdateCharacterList(const std::shared_ptr<gameContent::BattleEvent>& battleEvent) {
    if (!*Handler::AreAllCharactersLoaded) return CustomLogger::Log(FilterTag, "Player characters are not yet loaded!");
    MoveToPool();
    std::string selected = StoredSelection();
    auto isSelected = [&](const SpawnedChamp& champ) { return champ->GetDisplayName() == selected; };
    const SpawnedChamps& spawned = *Handler::SpawnedCharacters;

    // With A, B, C, D in order, C selected and D allowed, C is taken out, D moves ahead to give D,
    // A, B, and C goes in front: C, D, A, B. Without an event nobody is allowed and the middle
    // step changes nothing.
    SpawnedChamps list = InListOrder();
    std::erase_if(list, isSelected);
    Items allowed = battleEvent ? battleEvent->GetFilteredCharacterList() : Items();
    if (Ref<References> shared = *References::Instance) shared->BattleEventChampFilterSet = allowed;
    std::ranges::stable_partition(list, [&](const auto& champ) { return PlaceOf(champ->Data, allowed) >= 0; });
    if (auto first = std::ranges::find_if(spawned, isSelected); first != spawned.end())
        list.insert(list.begin(), *first);
    if (list.empty()) return CustomLogger::LogError(FilterTag, "No characters found!");

    // All champs with the selected name were taken out but only one was put back. Of four champs,
    // two with that name leave 4 - 2 + 1 = 3; a single one leaves 4.
    bool hasNamesake = list.size() != spawned.size();
    carousel->UpdateItemList(AsItems(list), hasNamesake);
    if (hasNamesake) CharacterName = carousel->GetNftName(GetDefaultNFTIndex());
    int index = hasNamesake || selected.empty() ? GetDefaultNFTIndex() : carousel->GetItemIndex(selected);
    carousel->MoveToItemIndex(index, true, false, true);
}

void CharacterSpawner::MoveToPool() {
    // The list is empty before the first model is parked, and items whose model is gone are
    // skipped.
    for (const Ref<CarouselItem>& item : std::exchange(carousel->ItemList, {})) {
        if (!item) continue;
        item->Owner().SetActive(false);
        item->Owner().SetParent(idleItemParent);
    }
}

SpawnedChamps CharacterSpawner::InListOrder() const {
    // The answer is empty in two ways, as no answer at all or as an answer without a list. Both
    // are folded into one, and then the inventory date decides.
    std::optional<Items> filtered = (*CharacterModelInfo::FilterChamps)(Store().Revealed()).value_or(std::nullopt);
    Items order = filtered ? *filtered : CharacterModelInfo::SortCharactersByInventoryDate(Store().Revealed());
    SpawnedChamps champs = *Handler::SpawnedCharacters;
    std::ranges::stable_sort(champs, {}, [&](const SpawnedChamp& champ) { return PlaceOf(champ->Data, order); });
    return champs;
}

// CharacterName comes first, so the champ on show may differ from the one in use.
std::string CharacterSpawner::NameToShow() const { return CharacterName.empty() ? StoredSelection() : CharacterName; }

void CharacterSpawner::MoveToSelectedCharacter() { carousel->SnapToItem(NameToShow(), false, true, false); }

// Choosing.

void CharacterSpawner::OnCharacterSelected(const Item& charData, bool initialSnap, bool prevCharacterSold,
                                           bool updateName) {
    if (!charData) return;
    if (updateName) CharacterName = NameOf(charData);
    if (!initialSnap) Handler::CharacterSelectionChanged(charData);
    // On an initial snap listeners hear of the champ in use, not of the one passed in: with A
    // passed and B in use, CharacterName becomes A and the event carries B. Without a selection no
    // event comes.
    Item champ = initialSnap ? GetSelectedItem(NameOf(*Handler::SelectedCharacter)) : charData;
    if (champ) OnCharacterSelection(champ, false, prevCharacterSold);
}

void CharacterSpawner::OnCharacterSelected(Ref<CarouselItem> item, bool initialSnap) {
    // The way back to the data is by name, so of two namesakes the first revealed one is selected.
    OnCharacterSelected(GetSelectedItem(item->GetDisplayName()), initialSnap, false, true);
}

void CharacterSpawner::OnCharacterTapped() {
    if (*Handler::AreAllCharactersLoaded && !BlockCharacterSelection && *UiManager::CurrentUiPage == UiPage::Playground)
        OnCharacterTap();
}

// Finding.

Item CharacterSpawner::GetSelectedItem(std::string_view charName) {
    auto found = std::ranges::find(Store().Revealed(), charName, &NameOf);
    return found != Store().Revealed().end() ? *found : nullptr;
}

SpawnedChamp CharacterSpawner::GetViewModelFromData(const Item& champ) {
    // Compares the number id and needs a champ that isn't null, so callers test for that first.
    for (const SpawnedChamp& spawned : *Handler::SpawnedCharacters)
        if (spawned->Data->id == champ->id) return spawned;
    return nullptr;
}

// Null also for an item that is no champ or has no data yet. GetFirstNFTOrDefaultCharacter passes
// -1 when nobody fits, so GetItemAtIndex has to cope with an index outside the list.
Item CharacterSpawner::ChampAt(int index) const {
    auto item = carousel->GetItemAtIndex(index).As<CharacterCarouselItem>();
    return item && item->CharacterItemData ? item->CharacterItemData->Data : nullptr;
}

int CharacterSpawner::FindIndex(bool (*test)(const CharacterModelInfoData&)) const {
    for (int index = 0; index < carousel->GetItemCount(); ++index)
        if (Item champ = ChampAt(index); champ && test(*champ)) return index;
    return -1;
}

Item CharacterSpawner::GetFirstNFTOrDefaultCharacter() const {
    // Goes by the carousel's order and takes only champs that are in it. One that is listed is
    // passed over.
    int index =
        FindIndex([](const auto& champ) { return EqualsIgnoreCase(champ.characterType, "nft") && !champ.listed; });
    if (index < 0)
        index = FindIndex([](const auto& champ) { return EqualsIgnoreCase(champ.characterType, "DEFAULT"); });
    return ChampAt(index);
}

int CharacterSpawner::GetDefaultNFTIndex() const {
    // Turns the -1 for no match into 0, so the result can be used as an index.
    return std::max(FindIndex([](const auto& champ) { return !champ.IsDefault(); }), 0);
}

bool CharacterSpawner::HasNftTrait(const std::vector<std::string>& values, const CharacterViewModel& champ) {
    if (values.empty()) return true;
    // A champ without a model has no known play style and fails any list that isn't empty.
    auto builtFrom = champ.View ? champ.View->charOption : nullptr;
    return builtFrom && std::ranges::count(values, builtFrom->GetNftPlayStyle().Str()) > 0;
}

bool CharacterSpawner::AllowCharacterUpdate() {
    bool isInTutorial =
        GameServices::RemoteConfig().GetBool(RemoteConfig::FUE_ENABLED) && !Utility::IsFueMatchCompleted();
    return !isInTutorial && PanelManager::TopPanel() == PanelType::LaunchpadPanel && !PopUp::IsPopUpShowing();
}

// The collection changes.

void CharacterSpawner::OnNftCraftResponseReceived(bool isSuccess, const std::shared_ptr<CraftResponse>&) {
    const Items& champs = Store().Revealed();
    // The response itself isn't read: the last revealed champ is taken for the new one, and he is
    // added only if he has no model yet.
    if (isSuccess && !champs.empty() && !GetViewModelFromData(champs.back())) AddCharacter(champs.back());
}

void CharacterSpawner::OnChampRewardResponseReceived(const Items& champs) {
    if (*UiManager::CurrentUiPage == UiPage::CharacterInfo)
        StartPersistent(AddRewardedCharacterAfterDelay(champs, RewardDelay));
    else
        carouselNeedsUpdating = true;
}

// The champs are taken by value because the routine outlives the call, and a reference could
// dangle after the first wait.
Routine CharacterSpawner::AddRewardedCharacterAfterDelay(Items champs, float delay) {
    co_await Seconds(delay);
    if (champs.empty()) co_return;
    // The check below sees only champs that have arrived, so one still loading would be added a
    // second time.
    co_await Until([this] { return underWay_ == 0; });
    LoadBarrier barrier;
    for (const Item& champ : champs)
        if (!GetViewModelFromData(champ)) AddCharacter(champ, -1, barrier.Expect()); // a refresh may have been first
    co_await barrier.Wait();
    // The champs were appended at the end; this moves them to their places in the inventory's
    // order.
    RefreshCarousel();
}

void CharacterSpawner::OnNftPurchaseSuccessful(const Item& item) {
    if (!item || !item->IsChamp() || GetViewModelFromData(item)) return;
    // A hidden spawner leaves the champ to the refresh at its next enabling.
    if (Owner().ActiveInHierarchy())
        AddCharacter(item);
    else
        carouselNeedsUpdating = true;
}

/// The store comes first: it keeps the champ for the popup that tells of the sale.
void CharacterSpawner::HandleNftSoldEvent(const NftMarketplaceListingDto& listing) {
    if (!CharacterModelInfo::IsNftType(listing.CharacterType)) return;
    Store().HandleNftSoldEvent(listing);
    // A sold champ without a model here changes nothing more, since RemoveCharacter ends when the
    // handler returns none.
    RemoveCharacter(listing.CharacterId);
}

}
