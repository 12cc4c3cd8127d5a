/*
 * Holds the signed-in player's champs, passes and gear and keeps them in step with the server.
 * Whole collections reach HandleCharactersModelInfo as text, are merged into the records held so
 * far and are then sorted into lists by type. The other handlers patch, add or remove single
 * items, which they look up by id in those lists. The lists hold shared pointers, so a change to a
 * record shows in whichever list holds it. Init has to bind the handlers before an announced
 * change can arrive, while the fetch methods start requests and look only at the status that comes
 * back.
 */
#include "game/character/CharacterModelInfo.h"

#include "engine/routine/Calls.h"
#include "game/api/NetworkResponse.h"
#include "game/authentication/UserService.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/CraftResponse.h"
#include "game/character/NftCardPreFetchImageUrlListCreator.h"
#include "game/common/images/Pixvane.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/abtest/EconomyTest.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/data/KeyValuePairData.h"
#include "game/gear/GearModelInfoUseCase.h"
#include "game/gear/GearNotificationHelper.h"
#include "game/ui/popup/CommonPopUps.h"

namespace character {

using gear::GearNotificationHelper;

namespace {

/// Null when the text holds none.
template <class T = CharacterModelInfoData>
std::shared_ptr<T> Read(const std::string& text) {
    std::shared_ptr<T> record;
    TryReadJson(text, record);
    return record;
}

/// Throws when the text is no list. An item that can't be read hides no other.
Items ReadItems(const std::string& text) {
    Items items;
    // The text is split into raw entries first, so each item is converted on its own and a failure
    // stays inside one turn of the loop.
    for (const Json& entry : FromJson<std::vector<Json>>(text)) {
        try {
            // A null entry is dropped here, which lets the merging and sorting later on
            // dereference each item without a test.
            if (Item item = FromJson<Item>(entry)) items.push_back(item);
        } catch (const std::exception& error) {
            CustomLogger::LogError("CharacterModelInfo", fmt::format("An item can't be read: {}", error.what()));
        }
    }
    return items;
}

// Answers the first match, or null when the id isn't in the list. The result shares the held
// record, so writing to it changes what the list shows.
Item FindById(const Items& items, const Text& characterId) {
    auto found = std::ranges::find(items, characterId, [](const Item& item) { return item->characterId; });
    return found != items.end() ? *found : nullptr;
}

// Like FindById, but by the numeric id, for answers that are matched on that number.
Item FindByNumber(const Items& items, uint32_t id) {
    auto found = std::ranges::find(items, id, [](const Item& item) { return item->id; });
    return found != items.end() ? *found : nullptr;
}

/// A fetch may have brought it already.
void AddUnlessHeld(Items& items, const Item& item) {
    if (!FindById(items, item->characterId)) items.push_back(item);
}

// Keeps the first place for the default champ. With three items the new one goes to index 1; with
// an empty list the minimum of 1 and 0 puts it at index 0, so the iterator never passes the end.
void InsertSecond(Items& items, const Item& item) {
    items.insert(items.begin() + std::min<ptrdiff_t>(1, std::ssize(items)), item);
}

/// Brings the picture into the cache.
void Prefetch(const std::string& url) {
    // The download callback is empty because only the cached copy matters. Items without a picture
    // have an empty address and are skipped.
    if (!url.empty()) Pixvane::Get().load(url).withOnDownloadData([](const Bytes&) {}).setCached(true).start();
}

}

void CharacterModelInfo::Init() {
    using UseCase = CharactersModelInfoUseCase;
    // Collections with and without metadata share one handler. That works because UpdateFrom keeps
    // the old metadata when the newer record brings none.
    UseCase::CharactersModelInfoEvent->Add(this, &CharacterModelInfo::HandleCharactersModelInfo);
    UseCase::CharacterLevelUpSuccessEvent->Add(this, &CharacterModelInfo::HandleCharacterLevelUpdate);
    UseCase::CharactersModelInfoWithoutMetaDataEvent->Add(this, &CharacterModelInfo::HandleCharactersModelInfo);
    UseCase::CharacterXpValueUpdateEvent->Add(this, &CharacterModelInfo::HandleCharacterXpUpdate);
    UseCase::RecruitedChampValueUpdateEvent->Add(this, &CharacterModelInfo::HandleRecruitedChampValueUpdate);
    UseCase::OnMintPassCreditLSEvent->Add(this, &CharacterModelInfo::OnMintPassCreditListener);
    UseCase::OnNftCraftResponse->Add(this, &CharacterModelInfo::OnNewNftReceived);
    gear::GearModelInfoUseCase::GearRewardDataReceived->Add(this, &CharacterModelInfo::HandleNewGearReceived);
    UseCase::OnChampRewardDataReceived->Add(this, &CharacterModelInfo::HandleNewChampReceived);
    // Answers the query by which CharacterModelInfoData::GearInSlots turns the gear ids in a
    // champ's slots into owned items. Without it the slots would yield no gear.
    CharacterModelInfoData::FindOwnedGear->Add(this, &CharacterModelInfo::FindGear);
}

const Items& CharacterModelInfo::Revealed() const {
    // One empty list for the whole run, so callers get a valid reference even before the first
    // collection.
    static const Items None;
    return revealedCharacterModelInfos ? *revealedCharacterModelInfos : None;
}

Items& CharacterModelInfo::EditRevealed() {
    // The pointer is set just once. Afterwards only the contents change, because others hold the
    // same list and would otherwise go on looking at an old one.
    if (!revealedCharacterModelInfos) revealedCharacterModelInfos = std::make_shared<Items>();
    return *revealedCharacterModelInfos;
}

Item CharacterModelInfo::FindRevealed(const Text& characterId) const { return FindById(Revealed(), characterId); }
Item CharacterModelInfo::FindGear(const std::string& characterId) const {
    return FindById(GearModelInfoDatas, characterId);
}

// The type decides which list is searched. "NFT" must match exactly, while passes and gear need
// only contain the word in any case, so "MINT_PASS" counts as a pass. A type that fits none of the
// three gives null, even if an item with that id is held.
Item CharacterModelInfo::FindHeld(const Text& characterType, const Text& characterId) const {
    if (IsNftType(characterType)) return FindRevealed(characterId);
    if (IsPassType(characterType)) return FindById(mintPassesInfo, characterId);
    return IsGearType(characterType) ? FindById(GearModelInfoDatas, characterId) : nullptr;
}

// Fetching.

void CharacterModelInfo::FetchCharacters() {
    if (isCharacterFetching) return;
    // Stays set through the five-minute waits too, so that other callers can't start a second
    // chain of requests.
    isCharacterFetching = true;
    // Noted before the request, because the answer replaces the list and the old size would be
    // lost.
    previousRevealedCount_ = Revealed().size();
    CharactersModelInfoUseCase::Instance()->FetchCharacterWithMetadata(
        WhileAlive(this, &CharacterModelInfo::OnCharacterFetchComplete));
}

void CharacterModelInfo::FetchWhatWasMissed() {
    auto onAnswer = [this](int64_t responseCode) {
        // A successful answer is announced even if it brought nothing new. Any other status starts
        // the whole fetch again after a pause, with no limit on the number of tries. The flag
        // isCharacterFetching plays no part here, so this can run beside FetchCharacters.
        if (responseCode == 200) return OnNewCharacterRevealed();
        auto again = CallAfter(5, WhileAlive(this, &CharacterModelInfo::FetchWhatWasMissed));
        RoutineRunner::IStartRoutine(fetchingMissed_, std::move(again));
    };
    CharactersModelInfoUseCase::Instance()->FetchCharacterWithMetadata(WhileAlive(this, onAnswer));
}

void CharacterModelInfo::CatchUpAfter(const api::NetworkResponse& answer) {
    if (!answer.isSuccess) FetchWhatWasMissed();
}

void CharacterModelInfo::OnCharacterFetchComplete(int64_t responseCode) {
    if (responseCode != 200) {
        isCharacterFetching = false; // so that the next one who needs champs tries again
        return;
    }
    // Compares the size before the request with the size now, so the answer must have been taken
    // in already. With 3 champs before and 3 now it waits and asks again; with 4 now it finishes.
    // A count of 0 before means a first collection, which ends the fetch whatever its size.
    if (previousRevealedCount_ > 0 && previousRevealedCount_ >= Revealed().size()) {
        CustomLogger::Log("---------> API called but still same data");
        // Only one waiting routine may exist, since this can also be reached by a fetch that
        // others made. The flag stays set until the wait is over.
        RoutineRunner::IStopRoutine(fetchCharacterRoutine_);
        RoutineRunner::IStartRoutine(fetchCharacterRoutine_, IeFetchCharacters());
        return;
    }
    isCharacterFetching = false;
    ReaderWriter::SetBool(Constant::NEW_CHARACTER_REVEAL, true);
    OnNewCharacterRevealed();
}

Routine CharacterModelInfo::IeFetchCharacters() {
    co_await Seconds(300);
    // Has to be cleared first, as FetchCharacters returns at once while it is set.
    isCharacterFetching = false;
    FetchCharacters();
}

void CharacterModelInfo::HandleCharactersModelInfo(const std::string& text) {
    Items all = ReadItems(text);
    // Merging must come before the lists are rebuilt, because Merge searches the old ones. From
    // here on the entries are the held records wherever there was one, and the selections below
    // share them.
    for (Item& item : all) item = Merge(item);
    auto select = [&](auto test) {
        Items selected;
        std::ranges::copy_if(all, std::back_inserter(selected), [&](const Item& item) { return test(*item); });
        return selected;
    };
    mintPassesInfo = select([](const auto& item) { return item.characterType == "MINT_PASS"; });
    GearModelInfoDatas = select([](const auto& item) { return item.characterType == "GEAR"; });
    Items champs =
        select([](const auto& item) { return EqualsIgnoreCase(item.characterType, "nft") || item.IsDefault(); });
    // A champ without a config counts as revealed, since nothing says that its play style is
    // hidden.
    auto isSecret = [](const Item& champ) {
        auto config = champ->CharacterConfig();
        return config && config->IsNonRevealedNFT();
    };

    Items revealed;
    // Cleared only when the answer has champs. A collection of nothing but passes or gear leaves
    // the secret champs as they were.
    if (!champs.empty()) UnRevealedCharacterModelInfos.clear();
    for (const Item& champ : champs) (isSecret(champ) ? UnRevealedCharacterModelInfos : revealed).push_back(champ);
    auto user = authentication::UserService::RetrieveUser();
    if (user && !revealed.empty()) user->ownAppNFT = 1;
    // With no revealed champ in the answer the list takes all the items instead, whatever their
    // type. They are copied here, so this has to stay ahead of the next line, which moves them
    // away.
    EditRevealed() = revealed.empty() ? all : std::move(revealed);
    allCharacterModelInfo = std::move(all);
    // Runs last because it reads the new gear and revealed lists from the members, not only the
    // champs passed in.
    PrefetchPictures(champs);
}

// Looks for a held record with the same id and type and moves the new contents into it. The
// fetched object is emptied by that, so the caller must go on with the returned item. Items
// without an id can't be matched and come back unchanged.
Item CharacterModelInfo::Merge(const Item& fetched) const {
    if (fetched->characterId.IsEmpty()) return fetched;
    for (const Items* items : {&Revealed(), &UnRevealedCharacterModelInfos, &GearModelInfoDatas, &mintPassesInfo}) {
        Item held = FindById(*items, fetched->characterId);
        // An equal id alone isn't enough: a record of another type in one list doesn't stop the
        // search in the next.
        if (!held || held->characterType != fetched->characterType) continue;
        held->UpdateFrom(std::move(*fetched));
        return held;
    }
    return fetched;
}

void CharacterModelInfo::PrefetchPictures(const Items& champs) const {
    NftCardPreFetchImageUrlListCreator().CreatePreFetchImageUrlList(GearModelInfoDatas);
    auto prefetch = [](const Items& items, auto address) {
        for (const Item& item : items) {
            auto config = item->CharacterConfig();
            if (config && config->display) Prefetch(address(*config->display));
        }
    };
    prefetch(champs, [](const CharacterDisplay& display) { return display.GetNFTCardUrl(false); });
    // Goes through a reversed copy, so the profile pictures of the last champs in the list are
    // asked for first.
    prefetch(Items(Revealed().rbegin(), Revealed().rend()),
             [](const CharacterDisplay& display) { return display.profile_url(); });
}

void CharacterModelInfo::SetGradeLevelsInfo(const gameContent::KeyValuePairData& keyValuePairData) {
    // The key comes from EconomyTest, so the mapping can differ between test groups. When Require
    // answers false, the mapping held so far stays.
    const std::string* text = keyValuePairData.Find(EconomyTest::KeyOf("CHAMP_GRADE_LEVEL_MAPPING"));
    if (keyValuePairData.Require(text, Constant::GRADE_LEVELS_DATA_ERROR, "Error while fetching Grade Level Mapping "))
        GradeLevelMappingData = {FromJson<OrderedMap<std::string, int>>(*text)};
}

// Progress and recruits.

void CharacterModelInfo::HandleCharacterXpUpdate(const std::string& text) {
    // Counted before the answer is even read, so a change for an item that isn't held still tells
    // that an earlier collection request may be out of date.
    ++changes;
    Item answer = Read(text);
    Item champ = answer ? FindRevealed(answer->characterId) : nullptr;
    if (!champ) return;
    champ->xp = answer->xp;
    champ->level = answer->level;
    champ->previousXp = answer->previousXp;
}

void CharacterModelInfo::HandleCharacterLevelUpdate(const std::string& text) {
    ++changes;
    Item answer = Read(text);
    // This answer is matched by the numeric id, not by characterId as in the XP update.
    Item champ = answer ? FindByNumber(Revealed(), answer->id) : nullptr;
    if (!champ) return;
    champ->xp = answer->xp;
    champ->level = answer->level;
    champ->currentattributes = answer->currentattributes;
    champ->nextLevelXp = answer->nextLevelXp;
    champ->previousXp = answer->previousXp;
    champ->currentLevelXp = answer->currentLevelXp;
    champ->grade = answer->grade;
    champ->maxGradeCount = answer->maxGradeCount;
    champ->currentGradeStartLevel = answer->currentGradeStartLevel;
    champ->nextGradeChangeLevel = answer->nextGradeChangeLevel;
    champ->GradeStep = answer->GradeStep;
    // An answer without slots says nothing about them, so the held ones stay.
    if (answer->slots.empty()) return;
    // Must be compared before the slots are overwritten. Going from 2 held slots to 3 announces a
    // new place; 3 to 3 only refreshes their state.
    bool hasMore = answer->slots.size() > champ->slots.size();
    champ->slots = answer->slots;
    // Announced last, so that listeners already see the new slots and levels.
    if (hasMore) OnRecruitSlotAdded();
}

// The phone that has recruited or bought him gets him with its answer. The player's other ones ask.
void CharacterModelInfo::HandleRecruitedChampValueUpdate(const std::string& text) {
    ++changes;
    Item answer = Read(text);
    auto askUnlessHeld = [this, answer] {
        if (answer && !FindHeld(answer->characterType, answer->characterId)) FetchWhatWasMissed();
    };
    // Started before the test for a held champ below, since the champ that isn't held is the very
    // case it is for. The lookup is made after the pause, by when the direct answer may have added
    // him.
    RoutineRunner::IStartRoutine(CallAfter(5, WhileAlive(this, askUnlessHeld)));
    Item champ = answer ? FindRevealed(answer->characterId) : nullptr;
    auto config = champ ? champ->CharacterConfig() : nullptr;
    auto revealed = answer ? answer->CharacterConfig() : nullptr;
    if (!config || !revealed) return;
    // Only the fields that a reveal fills in are copied; level, slots and the rest of the held
    // champ stay.
    config->nftIndex = revealed->nftIndex;
    config->media = revealed->media;
    config->display = revealed->display;
}

void CharacterModelInfo::OnNewNftReceived(bool, const std::shared_ptr<CraftResponse>& craftResponse) {
    ++changes;
    // Without an answer there is nothing to add or remove, so the player is sent to support and no
    // badge is shown.
    if (!craftResponse) return ui::CommonPopUps::ShowContactSupport();
    const auto& [recruit, parent, usedPasses] = *craftResponse;
    // Recruiting uses up a place of the parent, so its slots are taken from the answer. The parent
    // is found by number and is skipped when it isn't held.
    if (Item champ = parent ? FindByNumber(Revealed(), parent->id) : nullptr) champ->slots = parent->slots;
    if (recruit) {
        // The recruit goes into both lists, each tested separately, because a fetch may have
        // filled them in the meantime.
        AddUnlessHeld(EditRevealed(), recruit);
        AddUnlessHeld(allCharacterModelInfo, recruit);
        GearNotificationHelper::AddNewNftIds(recruit->characterId);
    }
    // Drops the passes that paid for the recruit, matched by their id as a plain string.
    std::erase_if(mintPassesInfo,
                  [&](const Item& pass) { return std::ranges::count(usedPasses, pass->characterId.Str()); });
    (*OnBadge)(InventoryTab::Inventory);
    (*OnBadge)(InventoryTab::Passes);
}

void CharacterModelInfo::UpdateCharacterDataPostGearSlotUnlock(const api::NetworkResponse& response) {
    ++changes;
    Item answer = Read(response.data);
    Item champ = answer ? FindRevealed(answer->characterId) : nullptr;
    // Only the gear slots are taken over; the other fields of the answer are ignored.
    if (champ) champ->gearSlots = answer->gearSlots;
}

/// The gear comes first: a champ that is dressed anew asks for it.
void CharacterModelInfo::UpdateCharacterLocalData(const std::string& text) {
    ++changes;
    Items answers;
    TryReadJson(text, answers);
    // Null entries go first, as both loops dereference each answer.
    std::erase(answers, nullptr);
    for (const Item& answer : answers)
        if (Item gear = answer->characterType == "GEAR" ? FindGear(answer->characterId) : nullptr)
            gear->gearParentId = answer->gearParentId;
    // A second pass, so that all gear has its new parent before the first champ is updated,
    // whatever the order in the answer.
    for (const Item& answer : answers) {
        Item champ =
            IsNftType(answer->characterType) || answer->IsDefault() ? FindRevealed(answer->characterId) : nullptr;
        if (!champ) continue;
        champ->gearSlots = answer->gearSlots;
        CharacterDataHandler::UpdateCharacter(champ, true, true);
    }
}

void CharacterModelInfo::UpdateGearLocalData(const CharacterModelInfoData& upgraded) {
    ++changes;
    Item gear = FindGear(upgraded.characterId);
    if (!gear) return;
    // Stored from 0, as the field is, and held to the item's maximum: a grade of 6 with a maximum
    // of 4 is stored as 4.
    gear->grade = upgraded.GetCurrentGrade(true);
    gear->GearAbilities = upgraded.GearAbilities;
    gear->GradeStep = upgraded.GradeStep;
}

// Rewards.

void CharacterModelInfo::OnMintPassCreditListener(const Items& passes) {
    ++changes;
    for (const Item& pass : passes) {
        AddUnlessHeld(mintPassesInfo, pass);
        GearNotificationHelper::AddNewNftIds(pass->characterId);
    }
    (*OnBadge)(InventoryTab::Passes);
}

void CharacterModelInfo::HandleNewGearReceived(const Items& gear) {
    ++changes;
    for (const Item& item : gear) {
        AddUnlessHeld(GearModelInfoDatas, item);
        GearNotificationHelper::AddNewNftIds(item->characterId);
    }
    // Asked after the loop, since the items must be marked as new before the helper can take them
    // into account.
    if (!gear.empty() && GearNotificationHelper::HasRewardedNftEquipable()) (*OnBadge)(InventoryTab::Gear);
}

void CharacterModelInfo::HandleNewChampReceived(const Items& champs) {
    ++changes;
    if (!champs.empty()) (*OnBadge)(InventoryTab::Champs);
    for (const Item& champ : champs) {
        AddUnlessHeld(EditRevealed(), champ);
        // Added even when a fetch has already brought this champ, so the list tells what was
        // received and not what was missing.
        ChampsReceivedFromLS.push_back(champ);
        GearNotificationHelper::AddNewNftIds(champ->characterId);
    }
}

// Trade.

void CharacterModelInfo::HandleNftSoldEvent(const NftMarketplaceListingDto& listing) {
    ++changes;
    Item sold = FindHeld(listing.CharacterType, listing.CharacterId);
    if (!sold) return;
    // Takes each sale, so an item that is sold, bought back and sold again is listed twice here.
    // The list for the inventory below holds an id only once.
    SoldNftInfoDatas.push_back(sold);
    if (IsNftType(listing.CharacterType)) {
        // The list can't be null here, because FindHeld has just found the champ in it. Erasing
        // compares pointers, which works across both lists as they share the record.
        std::erase(*revealedCharacterModelInfos, sold);
        std::erase(allCharacterModelInfo, sold);
    } else {
        std::erase(IsPassType(listing.CharacterType) ? mintPassesInfo : GearModelInfoDatas, sold);
    }
    GearNotificationHelper::ClearNewNftId(sold->characterId);
    if (!FindById(SoldNftInfoDatasForInventory, sold->characterId)) SoldNftInfoDatasForInventory.push_back(sold);
}

void CharacterModelInfo::ListNFTOnMarketplace(const std::string& text) {
    ++changes;
    Items answers;
    TryReadJson(text, answers);
    std::erase(answers, nullptr);
    for (const Item& answer : answers) {
        if (Item held = FindHeld(answer->characterType, answer->characterId)) {
            held->listed = true;
            held->SellerMarketplaceListingDto = answer->SellerMarketplaceListingDto;
            // What else changes depends on the type. A champ gets its gear slots and prices and is
            // updated, gear gets its parent, and a pass needs nothing more.
            if (IsNftType(answer->characterType)) {
                held->gearSlots = answer->gearSlots;
                held->marketplaceListingParamsList = answer->marketplaceListingParamsList;
                CharacterDataHandler::UpdateCharacter(held, true, true);
            } else if (!IsPassType(answer->characterType)) {
                held->gearParentId = answer->gearParentId;
            }
        }
        // Also done for items that aren't held, so no mark as new is left behind for them.
        GearNotificationHelper::ClearNewNftId(answer->characterId);
    }
}

Item CharacterModelInfo::TakeListing(const std::string& text, bool listed) {
    ++changes;
    auto listing = Read<NftMarketplaceListingDto>(text);
    Item held = listing ? FindHeld(listing->CharacterType, listing->CharacterId) : nullptr;
    if (!held) return nullptr;
    // The parsed listing itself is attached, not copied, and replaces the earlier one as a whole.
    held->SellerMarketplaceListingDto = listing;
    held->listed = listed;
    return held;
}

void CharacterModelInfo::UpdateCharacterPriceOnMarketplace(const std::string& text) {
    Item held = TakeListing(text, true);
    if (!held) return;
    // Safe to dereference, since TakeListing returns an item only after giving it a listing.
    const NftMarketplaceListingDto& listing = *held->SellerMarketplaceListingDto;
    auto& prices = held->marketplaceListingParamsList;
    // Only a price in the same currency is changed. A currency that the champ has no entry for
    // adds none.
    auto price = std::ranges::find(prices, listing.Currency, &MarketplaceListingParams::currency);
    if (price != prices.end()) price->price = listing.Price;
}

// The listing stays on the item; only the flag says that it is no longer for sale.
void CharacterModelInfo::DeListNFTOnMarketplace(const std::string& text) { TakeListing(text, false); }

Item CharacterModelInfo::BuyNFTOnMarketplace(const Item& item) {
    ++changes;
    if (!item) return nullptr;
    GearNotificationHelper::AddNewNftIds(item->characterId);
    // An item that is bought back must not show as sold any longer. If it wasn't there, the lookup
    // gives null and nothing is erased.
    std::erase(SoldNftInfoDatasForInventory, FindById(SoldNftInfoDatasForInventory, item->characterId));
    if (Item held = FindHeld(item->characterType, item->characterId)) return held; // a fetch was faster
    if (IsNftType(item->characterType)) {
        // Second place shows the new champ right behind the default one.
        InsertSecond(EditRevealed(), item);
        InsertSecond(allCharacterModelInfo, item);
    } else if (IsPassType(item->characterType)) {
        mintPassesInfo.push_back(item);
    } else if (IsGearType(item->characterType)) {
        GearModelInfoDatas.push_back(item);
    }
    // An item of an unknown type is handed back without being put in a list.
    return item;
}

// Scrapping.

void CharacterModelInfo::RemoveScrappedCharacter(const std::string& characterId) {
    // Takes off one entry at most, so an id that was added twice needs two calls.
    auto found = std::ranges::find(ScrappedCharacterIds, characterId);
    if (found != ScrappedCharacterIds.end()) ScrappedCharacterIds.erase(found);
}

// Removes only the mark as new. The gear itself leaves the list in HandleGearScrapEvent.
void CharacterModelInfo::ClearGearScrap(const Item& gear) {
    ++changes;
    GearNotificationHelper::ClearNewNftId(gear->characterId);
}

void CharacterModelInfo::HandleGearScrapEvent(const NftMarketplaceListingDto& listing) {
    // For gear that isn't held the lookup gives null, which matches no entry.
    std::erase(GearModelInfoDatas, FindGear(listing.CharacterId));
    GearNotificationHelper::ClearNewNftId(listing.CharacterId);
}

}
