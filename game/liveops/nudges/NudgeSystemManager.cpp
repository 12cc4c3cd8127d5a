/*
 * Decides when an offer comes up by itself, picks it, and remembers what was shown. Register ties
 * the manager to other features, and LoadData restores the stored state and sets NudgeSystemReady
 * last. ShowNudge evaluates the trigger rules over the player's figures, walks the nudges in their
 * configured order and opens the first one that is due and has a product to offer. Show saves the
 * cooldowns and counts before the popup opens. The figures are wallet data and counters in one
 * Json, which is saved on each change and deleted with the other stored state when the user
 * changes.
 */
#include "game/liveops/nudges/NudgeSystemManager.h"

#include "game/authentication/UserService.h"
#include "game/battle/results/ResultNeighbours.h"
#include "game/challenges/ISeasonCalendar.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/EnumExtensions.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/jsonlogic/JsonLogic.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/CachedCategory.h"
#include "game/gameContent/data/ChallengeDataEvent.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/shop/ShopHandler.h"
#include "game/shop/offer/MerchandizeOfferPopup.h"
#include "game/shop/store/IAPHandler.h"
#include "game/ui/lobby/HomeHooks.h"
#include "game/ui/lobby/ILaunchpadPanel.h"
#include "game/ui/lobby/LobbyHooks.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/GlobalResource.h"
#include "game/wallet_and_xp/UserXpSummaryUseCase.h"
#include "game/wallet_and_xp/Wallet.h"

namespace liveops {

using gameContent::ShopItemDto;
using launchpad::HomeHooks;
using launchpad::LobbyHooks;
using shop::IAPHandler;
using shop::ShopHandler;

namespace {

constexpr StoredJson GLOBAL_COOLDOWN_TIME{"GLOBAL_COOLDOWN_TIME"}, SHOWN_NUDGE_DATA{"SHOWN_NUDGE_DATA"};
constexpr StoredJson SHOWN_STORE_PRODUCT_IDS{"SHOWN_STORE_PRODUCT_IDS"};
constexpr StoredNumber GEAR_EQUIPPED_COUNT{"GEAR_EQUIPPED_COUNT"}, GEAR_SLOT_UNLOCK{"GEAR_SLOT_UNLOCK"};
constexpr const char *COLLECTED_GEAR_COUNT = "COLLECTED_GEAR_COUNT", *COLLECTED_CHAMPS_COUNT = "COLLECTED_CHAMPS_COUNT";
constexpr const char* NO_OF_MATCHES = "no_of_matches";

void Log(const std::string& line) { CustomLogger::Log("NMS", line); }

NudgeSystemManager& Nudges() { return *NudgeSystemManager::Instance(); }

void OnFigure(const std::string& key, int64_t value) { Nudges().UpdateTriggerValues(key, value); }

int32_t MatchesPlayed() {
    const auto& statistics = wallet_and_xp::UserXpSummaryUseCase::Instance()->UserStatistics;
    // Counts 0 until the statistics are there.
    return statistics ? static_cast<int32_t>(statistics->matchesPlayed) : 0;
}

int32_t CollectedThisSeason(const character::Items& items) {
    const auto& calendar = *challenges::ISeasonCalendar::Current;
    auto season = calendar ? calendar->ActiveSeason() : nullptr;
    if (!season) return 0;
    // AddedAt has a finer unit and is divided by 1000 first: 5,000,999 becomes 5000 and counts for
    // a season value of 5000. Without an active season the result is 0.
    return static_cast<int32_t>(std::ranges::count_if(
        items, [&](const character::Item& item) { return item->AddedAt / 1000 >= season->nextStartAt; }));
}

/// As analytics call it.
std::string CurrentPage() {
    auto lobby = launchpad::ILaunchpadPanel::Registered();
    // The lobby knows its own page best; UiManager's is used only without a lobby.
    return EnumExtensions::ToBiString(lobby ? lobby->CurrentPage() : *ui::UiManager::CurrentUiPage);
}

bool IsHidden(const ShopItemDto& item) { return item.UiMetaData() && item.UiMetaData()->ForceInvisible; }

void PutFirst(ShopItemDto& item) {
    if (!item.UiMetaDataList.empty()) item.UiMetaDataList.front().ItemRank = 0;
}

/// Lets the shop show a hidden item until then. False when it has no occurrence that runs.
bool Reveal(ShopItemDto& item, int32_t purchaseLimit, int64_t end) {
    auto& limits = item.PurchaseConstraints;
    if (!limits.CronString.IsEmpty()) {
        // Leaves before anything is changed, so a refused item stays hidden as it was.
        if (item.GetOccurenceId() == -1) return false;
        item.ShouldUseFakeTimer = true;
        // The earlier end wins: an occurrence that starts at 1000 and lasts 600 ends the offer at
        // 1600, even if the nudge would allow 2000.
        end = std::min(item.GetActiveOccurenceStartEpoch() + limits.Duration, end);
    }
    limits.UserPurchaseLimit = purchaseLimit;
    limits.EndDate = end;
    // Callers ask IsHidden first, so an item without metadata doesn't get here.
    item.UiMetaDataList.front().ForceInvisible = false;
    return true;
}

/// Only the store's own products can be bought for money.
bool CanBePaid(const ShopItemDto& item) {
    return !item.IsIapItem() || IAPHandler::Instance()->GetProduct(item.StoreId());
}

}

/// The next one makes a new manager.
void NudgeSystemManager::ForgetUser(const std::string&) {
    // The stored keys below are deleted even when no manager exists, since they may remain from an
    // earlier session. The next user then starts without cooldowns, shown nudges or counts.
    if (HasInstance()) Destroy(Ref(&Instance()->Owner()));
    for (std::string_view key : std::initializer_list<std::string_view>{
             GLOBAL_COOLDOWN_TIME, SHOWN_NUDGE_DATA, SHOWN_STORE_PRODUCT_IDS, GEAR_EQUIPPED_COUNT, GEAR_SLOT_UNLOCK,
             Constant::USER_RESOURCES_JSON_LOGIC})
        ReaderWriter::DeleteData(key);
}

void NudgeSystemManager::Register() {
    authentication::UserService::OnUserChanged->Add(&ForgetUser);
    HomeHooks::NudgeSystemReady->Add(+[] { return Nudges().NudgeSystemReady; });
    HomeHooks::OnNudgeWanted->Add(+[](Ref<SceneObject>) {
        // A nudge doesn't come up over an offer that is already open.
        if (!*shop::MerchandizeOfferPopup::Shown) Nudges().ShowNudge();
    });
    LobbyHooks::OnNudgeTriggerValue->Add(&OnFigure);
    LobbyHooks::PlayerFigures->Add(+[]() -> Json { return Nudges().UserResourcesForJsonLogic(); });
    battle::ResultNeighbours::OnNudgeTrigger->Add(&OnFigure);
    // Passes the number of items as the amount to add. Keys that aren't counters are ignored by
    // UpdateTriggerValues, so nothing needs to be filtered here.
    wallet_and_xp::GlobalResource::OnCollected->Add(
        +[](const std::string& key, const character::Items& items) { OnFigure(key, std::ssize(items)); });
    character::CharactersModelInfoUseCase::OnGearSlotUnlocked->Add(+[] { OnFigure(std::string(GEAR_SLOT_UNLOCK), 1); });
    wallet_and_xp::Wallet::OnCurrencyDataChanged->Add(+[] {
        // Nothing is lost without a manager: LoadData collects the wallet's data itself before the
        // system is ready.
        if (HasInstance()) Nudges().SaveUserDataForNudgeJsonLogicData();
    });
    shop::IStorePurchases::OnPurchased->Add(
        +[](const std::string& productId, int64_t time) { Nudges().UpdatePauseTime(productId, time); });
    // A reload of the shop brings new items.
    gameContent::CachedCategory::OnLoaded->Add(+[](gameContent::StaticDataTypes type, gameContent::DataOrigin) {
        // A manager that doesn't exist yet needs no call, because LoadData reapplies the products
        // too.
        if (type == gameContent::StaticDataTypes::SHOP_ITEM && HasInstance()) Nudges().ReapplyShownProducts();
    });
}

void NudgeSystemManager::Init() {
    StartRoutine(LoadData());
    LoadSettings();
}

void NudgeSystemManager::LoadSettings() {
    try {
        const IRemoteConfigService& settings = GameServices::RemoteConfig();
        // If only the second list fails to load, the first one stays filled; ShowNudge needs both
        // and gives up when either is empty.
        nudgesList_ = settings.GetData<std::vector<NudgeDto>>("nudges_data");
        nudgeTriggersList_ = settings.GetData<std::vector<NudgeTriggerDto>>("nudge_triggers_data");
    } catch (const std::exception& error) {
        Log(Fill("Error in getting nudges data: {0}", error.what()));
    }
}

Routine NudgeSystemManager::LoadData() {
    Guarded("NMS", [this] {
        globalCooldownTime_ = ReaderWriter::GetData<int64_t>(GLOBAL_COOLDOWN_TIME);
        shownStoreProductIds_ = ReaderWriter::GetData<decltype(shownStoreProductIds_)>(SHOWN_STORE_PRODUCT_IDS);
        shownNudgeData_ = ReaderWriter::GetData<decltype(shownNudgeData_)>(SHOWN_NUDGE_DATA);
    });
    // Only the two stored counters survive a restart by themselves. The collected counts start at
    // 0 and are worked out below, once the characters have loaded.
    counters_ = {{std::string(GEAR_EQUIPPED_COUNT), ReaderWriter::GetInt(GEAR_EQUIPPED_COUNT)},
                 {std::string(GEAR_SLOT_UNLOCK), ReaderWriter::GetInt(GEAR_SLOT_UNLOCK)},
                 {COLLECTED_GEAR_COUNT, 0},
                 {COLLECTED_CHAMPS_COUNT, 0},
                 {NO_OF_MATCHES, MatchesPlayed()}};
    ReapplyShownProducts();
    co_await Until([] { return *character::CharacterDataHandler::AreAllCharactersLoaded; });
    counters_[COLLECTED_GEAR_COUNT] =
        CollectedThisSeason(character::CharacterModelInfo::Instance()->GearModelInfoDatas);
    counters_[COLLECTED_CHAMPS_COUNT] = CollectedThisSeason(character::CharacterModelInfo::Instance()->Revealed());
    // A store that failed to open ends the wait as well; otherwise the system would never get
    // ready and even items that don't need the store couldn't be offered.
    co_await Until([] { return IAPHandler::Instance()->IsIAPInitialized || IAPHandler::Instance()->HasFailedToOpen; });
    // The figures are written only now that every counter has its value, and readiness follows
    // last, so that ShowNudge doesn't judge triggers by half-filled figures.
    SaveUserDataForNudgeJsonLogicData();
    NudgeSystemReady = true;
}

void NudgeSystemManager::ReapplyShownProducts() {
    int64_t now = TimeUtility::GetServerTime();
    // Restores what earlier nudges did to the shop's items. A product that the shop no longer has
    // is skipped, and a hidden one stays hidden once its display time is over: with an end at 5000
    // it is no longer revealed at 5000. Items that were never hidden only move to the front.
    for (const auto& [productId, shown] : shownStoreProductIds_) {
        Item item = ShopHandler::Instance()->GetShopItemDto(productId);
        if (!item) continue;
        if (IsHidden(*item) &&
            (now >= shown.ItemDisplayEndTime || !Reveal(*item, shown.PurchaseLimit, shown.ItemDisplayEndTime)))
            continue;
        PutFirst(*item);
    }
}

// Showing.

void NudgeSystemManager::ShowNudge() {
    if (!NudgeSystemReady) return;
    int64_t now = TimeUtility::GetServerTime();
    // The cooldown is over at its very end: with a limit of 5000, a call at 4999 is refused and
    // one at 5000 goes on.
    if (now < globalCooldownTime_) return Log(Fill("Global cooldown time not passed {0}", globalCooldownTime_ - now));
    if (nudgesList_.empty() || nudgeTriggersList_.empty()) return Log("No nudge triggers available");
    auto triggers = SatisfiedTriggers();
    if (triggers.empty()) return Log("No nudge trigger satisfied");

    bool isAnyFound = false;
    // The list's order is the priority, and one call opens at most one popup. A nudge that isn't
    // due or has no product to offer gives way to the next.
    for (const NudgeDto& nudge : nudgesList_) {
        auto trigger = std::ranges::find(triggers, nudge.TriggerId, &NudgeTriggerDto::TriggerId);
        if (trigger == triggers.end()) continue;
        isAnyFound = true;
        if (nudge.ProductList.empty() || !IsDue(nudge, now)) continue;
        if (auto choice = GetNudgeProductDto(nudge, now)) return Show(nudge, **trigger, *choice, now);
    }
    if (!isAnyFound) Log("No nudges found for satisfied triggers");
}

std::vector<const NudgeTriggerDto*> NudgeSystemManager::SatisfiedTriggers() {
    // The figures are turned into text once and used for all the rules. The returned pointers lead
    // into nudgeTriggersList_, so they are valid only until that list is loaded again.
    std::string figures = UserResourcesForJsonLogic().ToString();
    std::vector<const NudgeTriggerDto*> satisfied;
    for (const NudgeTriggerDto& trigger : nudgeTriggersList_)
        if (JsonLogic::Holds(trigger.TriggerCriteria, figures)) satisfied.push_back(&trigger);
    return satisfied;
}

bool NudgeSystemManager::IsDue(const NudgeDto& nudge, int64_t now) const {
    const char* obstacle = nullptr;
    // No entry means that this nudge hasn't been shown to the player, so the frequency and local
    // cooldown don't hold it back.
    const TriggeredNudgeData* shown = shownNudgeData_.Find(nudge.NudgeId);
    if (!nudge.PlacementList.empty() && std::ranges::count(nudge.PlacementList, CurrentPage()) == 0)
        obstacle = "Placement not satisfied";
    else if (shown && shown->Frequency >= nudge.LifetimeFrequency)
        obstacle = "Lifetime frequency reached";
    else if (shown && now < shown->LastShownTime + nudge.LocalCoolDownPeriod)
        obstacle = "Local cooldown time not passed";
    if (obstacle) Log(obstacle);
    return !obstacle;
}

std::optional<NudgeSystemManager::Choice> NudgeSystemManager::GetNudgeProductDto(const NudgeDto& nudge,
                                                                                 int64_t now) const {
    // The first product that passes is taken, so the order of the list decides here too. A missing
    // shop item is only logged and doesn't stop the search.
    for (const NudgeProductDto& product : nudge.ProductList) {
        Item item = ShopHandler::Instance()->GetShopItemDto(product.ProductId);
        if (!item)
            Log("Shop item not found " + product.ProductId);
        else if (CanOffer(nudge, product, item, now))
            return Choice{product, item};
    }
    return std::nullopt;
}

bool NudgeSystemManager::CanOffer(const NudgeDto& nudge, const NudgeProductDto& product, const Item& item,
                                  int64_t now) const {
    const ShownProductData* shown = shownStoreProductIds_.Find(product.ProductId);
    const char* obstacle = nullptr;
    if (item->GetOccurenceId() == -1)
        obstacle = "Item expired because of inactive occurence";
    else if (IsHidden(*item) && product.FakePurchaseLimit - item->GetPurchaseCount() < 1)
        obstacle = "Fake purchase limit reached";
    else if (shown && shown->PurchaseTime >= 1 && now < shown->PurchaseTime + nudge.PauseTime)
        obstacle = "Pause time not passed";
    else if (!CanBePaid(*item))
        obstacle = "The app store doesn't sell it";
    if (obstacle) Log(obstacle);
    return !obstacle;
}

void NudgeSystemManager::Show(const NudgeDto& nudge, const NudgeTriggerDto& trigger, const Choice& choice,
                              int64_t now) {
    const auto& [product, item] = choice;
    int64_t end = now + product.FakeExpiryTime;
    // CanOffer has already refused items without a running occurrence. Should Reveal still fail,
    // nothing is recorded and no cooldown starts.
    if (IsHidden(*item) && !Reveal(*item, product.FakePurchaseLimit, end)) return;
    PutFirst(*item);

    // All of this is stored and flushed before the popup opens, so closing the app during the
    // offer doesn't bring it up again early.
    globalCooldownTime_ = now + nudge.GlobalCoolDownPeriod;
    ReaderWriter::SaveData(GLOBAL_COOLDOWN_TIME, globalCooldownTime_);
    TriggeredNudgeData& shown = shownNudgeData_[nudge.NudgeId];
    // The new record is built from the old frequency before it overwrites the entry: a nudge shown
    // twice gets 3.
    shown = {nudge.NudgeId, shown.Frequency + 1, now};
    ReaderWriter::SaveData(SHOWN_NUDGE_DATA, shownNudgeData_);
    // The limit and the end are kept so that ReapplyShownProducts can reveal the item again after
    // a restart or a shop reload. The 0 clears an earlier purchase, whose pause is over by now.
    shownStoreProductIds_[product.ProductId] = {product.ProductId, 0, product.FakePurchaseLimit, end};
    ReaderWriter::SaveData(SHOWN_STORE_PRODUCT_IDS, shownStoreProductIds_);
    ReaderWriter::Flush();

    isNMSPopupVisible = true;
    // Added before the popup opens, so that its closing can't be missed.
    LobbyHooks::OnMerchandizeOfferPopupClose->Add(this, &NudgeSystemManager::OnPopupClosed);
    ShopHandler::Instance()->ShowMerchandiseOfferPopup(item, nullptr, nullptr, nudge.TriggerId,
                                                       trigger.TriggerStringForBi, "firebase");
}

void NudgeSystemManager::OnPopupClosed() {
    // Removes itself because Show adds it anew for each popup; otherwise the listeners would pile
    // up.
    LobbyHooks::OnMerchandizeOfferPopupClose->Remove(this, &NudgeSystemManager::OnPopupClosed);
    isNMSPopupVisible = false;
}

// The player's figures.

void NudgeSystemManager::SaveUserDataForNudgeJsonLogicData() {
    // The wallet's data replaces the whole object, so the other figures have to be set again after
    // it.
    userResources_ = wallet_and_xp::Wallet::Instance()->GetAllCurrencyDataForJsonLogic();
    // Turns seconds into days: 172,800 gives 2.
    userResources_.Set("DSI", authentication::UserService::GetUserSinceTime(0) / 86'400);
    for (const auto& [key, count] : counters_) userResources_.Set(key, count);
    ReaderWriter::SaveData(Constant::USER_RESOURCES_JSON_LOGIC, userResources_);
}

const Json& NudgeSystemManager::UserResourcesForJsonLogic() {
    // Until the figures are first collected in this session, the stored ones from before are used.
    if (!userResources_.IsObject()) userResources_ = ReaderWriter::GetData<Json>(Constant::USER_RESOURCES_JSON_LOGIC);
    return userResources_;
}

void NudgeSystemManager::UpdateTriggerValues(const std::string& key, int64_t value) {
    int32_t* counter = counters_.Find(key);
    // Callers may pass any key; only those that LoadData has set up are counted. All add the value
    // to the count, so 3 and 2 give 5, except for the matches, where the value is already the new
    // total.
    if (!counter) return;
    *counter = static_cast<int32_t>(key == NO_OF_MATCHES ? value : *counter + value);
    // Only these two are stored on their own, as LoadData works the others out again.
    for (StoredNumber stored : {GEAR_EQUIPPED_COUNT, GEAR_SLOT_UNLOCK})
        if (key == stored.name) ReaderWriter::SetInt(stored, *counter);
    // Called for its effect: it loads the stored figures if there are none in memory yet, so that
    // saving below doesn't reduce them to this one key.
    UserResourcesForJsonLogic();
    userResources_.Set(key, *counter);
    ReaderWriter::SaveData(Constant::USER_RESOURCES_JSON_LOGIC, userResources_);
}

void NudgeSystemManager::UpdatePauseTime(const std::string& productId, int64_t purchaseTime) {
    for (auto& [id, shown] : shownStoreProductIds_) {
        // Ids are compared without regard to case. A product that no nudge has shown has no entry,
        // so its purchase starts no pause.
        if (!EqualsIgnoreCase(id, productId)) continue;
        shown.PurchaseTime = purchaseTime;
        ReaderWriter::SaveData(SHOWN_STORE_PRODUCT_IDS, shownStoreProductIds_);
    }
}

}
