/*
 * Keeps the player's figures for the offer service, answers its questions about the game and the
 * user, and takes over its settings. SetupSDK reads the switches, and OnUserIdSet then signs the
 * player in once until OnUserChanged wipes what belonged to him. Changes of the figures meet in
 * UpdateKinoaPlayerState, which holds them back until the champ data has come and gathers them
 * into one delayed sending. WaitForChampsLoad marks the manager as ready when characters, store
 * and settings are settled.
 */
#include "game/liveops/offers/KinoaManager.h"

#include "game/authentication/UserService.h"
#include "game/bi/BiEventService.h"
#include "game/character/CharacterDataHandler.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/liveops/offers/PlayerFigures.h"
#include "game/liveops/service/KinoaServiceImpl.h"
#include "game/shop/ShopHandler.h"
#include "game/shop/store/IAPHandler.h"

namespace liveops {

using authentication::UserService;

namespace {

constexpr const char* GLOBAL_COOLDOWN_KEY = "globalCooldown";
constexpr const char* SORT_USING_ORDER_KEY = "sortUsingOrder";
// In seconds, waited before each sending.
constexpr double ThrottleDelay = 5;

/// Leaves the value as it is when there is no such setting.
template <class T>
void ReadSetting(const IKinoaConfig::FeatureSettings& settings, const std::string& key, T& value) {
    // The key is used twice: it finds the setting, and then the field of the same name in the
    // first entry. Further entries aren't read.
    const auto* entries = settings.Find(key);
    const Json* json = entries && !entries->empty() ? entries->front().AdditionalData.Find(key) : nullptr;
    if (json) TryReadJson(*json, value);
}

}

KinoaManager::KinoaManager() : kinoaService_(KinoaServiceImpl::Instance(this)) {
    // The end of the popup cooldown is kept in storage, so a restart doesn't cut it short.
    TryReadJson(ReaderWriter::GetData(Constant::NEXT_KINOA_POPUP_COOLDOWN_EPOCHTIME).Str(),
                nextKinoaPopupCooldownEpochTime_);
    kinoaService_->OnKinoaPlayerDataUpdated.Add(this, &KinoaManager::UpdateKinoaPlayerState);
}

// ---- set-up

void KinoaManager::SetupSDK() {
    const auto& remote = GameServices::RemoteConfig();
    shouldEnableKinoa_ = remote.GetBool(RemoteConfig::ENABLE_KINOA_FLOW);
    shouldDeleteKinoaInappIfKinoaDisabled_ = remote.GetBool(RemoteConfig::DELETE_KINOA_MESSAGE_IF_KINOA_DISABLED);
    StartPersistent(kinoaService_->SetupSDK());
}

void KinoaManager::OnUserIdSet(const std::string& userId) {
    // The order of the two checks matters: while the flow is off, userIdSet_ isn't touched, so a
    // later call can still sign the player in.
    if (!GameServices::RemoteConfig().GetBool(RemoteConfig::ENABLE_KINOA_FLOW) || std::exchange(userIdSet_, true))
        return;
    StartPersistent(kinoaService_->OnUserIdSet(userId));
}

/// Whatever is known is somebody else's, above all the offers.
void KinoaManager::OnUserChanged(const std::string& userId) {
    shop::ShopHandler::Instance()->RemoveAllKinoaItems();
    offersData_.clear();
    CurrentMerchandizeOfferPopupData = nullptr;
    EndShow();
    kinoaPlayerState_ = {};
    serverAbTestDataList_.reset();
    // The test list and the service's knowledge of the player go before SetKinoaPlayerState,
    // because GetAbTestVariants reads both.
    kinoaService_->ForgetPlayer();
    // Without this, OnUserIdSet below would return at once and the new player would not be signed
    // in.
    userIdSet_ = false;
    SetKinoaPlayerState();
    OnUserIdSet(userId);
}

Routine KinoaManager::WaitForChampsLoad() {
    co_await Until([] { return *character::CharacterDataHandler::AreAllCharactersLoaded; });
    // A store that failed to open ends the wait as well; otherwise the manager would not become
    // ready on such a device.
    co_await Until([] {
        const shop::IAPHandler& store = *shop::IAPHandler::Instance();
        return store.IsIAPInitialized || store.HasFailedToOpen;
    });
    RemoveOffersForMoney();
    co_await Until([this] { return featureSettingsDownloaded_; });
    IsInitializationDone = true;
}

// ---- what the service asks and tells

std::string KinoaManager::GameID() { return GameConfigManager::Instance->configData->prodKinoaConfig.gameId; }
std::string KinoaManager::GameToken() { return GameConfigManager::Instance->configData->prodKinoaConfig.gameToken; }
std::string KinoaManager::UserId() { return UserService::GetUserId(); }
void KinoaManager::SetKinoaSessionId(const std::string& sessionId) { BiEventService::SetKinoaSessionId(sessionId); }
std::vector<std::string> KinoaManager::FeatureSettingsKeys() { return {GLOBAL_COOLDOWN_KEY, SORT_USING_ORDER_KEY}; }

Json KinoaManager::PlayerState() {
    // Refreshed on request, so the service gets the figures of this moment and not those of the
    // last change.
    SetKinoaPlayerState();
    return ToJson(kinoaPlayerState_);
}

void KinoaManager::OnFeatureSettingsDownloaded(const FeatureSettings& settings) {
    ReadSetting(settings, GLOBAL_COOLDOWN_KEY, kinoaPopupCooldownInSeconds_);
    ReadSetting(settings, SORT_USING_ORDER_KEY, kinoaService_->SortUsingOrder);
    // Set even if neither setting was there, since WaitForChampsLoad waits for it. Values without
    // a setting stay as they were.
    featureSettingsDownloaded_ = true;
}

// ---- the player's figures

/// Items are counted once. All else is told as it is now, also when a guest has become a user.
void KinoaManager::SetKinoaPlayerState() {
    kinoaPlayerState_.PlayerProfile = PlayerFigures::MakeProfile();
    kinoaPlayerState_.AbTestVariants = GetAbTestVariants();
    // Counted when there is no record yet; after that UpdateNftData adds new items to it. To force
    // a new count, reset the record first, as OnChampDataReceivedForFirstLaunch does.
    if (!kinoaPlayerState_.GearData) kinoaPlayerState_.GearData = PlayerFigures::CountGear();
    if (!kinoaPlayerState_.ChampData) kinoaPlayerState_.ChampData = PlayerFigures::CountChamps();
}

/// What was counted before may be of a player who has signed out since.
void KinoaManager::OnChampDataReceivedForFirstLaunch() {
    kinoaPlayerState_.GearData.reset();
    kinoaPlayerState_.ChampData.reset();
    SetKinoaPlayerState();
    PutOffersIntoShop();
    // Opens the gate in UpdateKinoaPlayerState, so it must come before the call below. Earlier
    // calls sent nothing.
    champDataReceived_ = true;
    UpdateKinoaPlayerState();
}

void KinoaManager::OnAbTestConfigured(const ServerABTestVariantDataList& list) {
    // A list that comes before the champ data is kept and goes out with a later sending.
    serverAbTestDataList_ = list;
    UpdateKinoaPlayerState();
}

/// A record that is made only now has the new items already.
void KinoaManager::UpdateNftData(const std::string& key, const character::Items& items) {
    // Say a player has 10 champs, 2 of them new. Without a record the count gives 10 already, and
    // adding the 2 would make it 12.
    auto add = [&](auto& data, auto count) { data ? PlayerFigures::Add(*data, items) : void(data = count()); };
    if (key == "COLLECTED_GEAR_COUNT") add(kinoaPlayerState_.GearData, &PlayerFigures::CountGear);
    if (key == "COLLECTED_CHAMPS_COUNT") add(kinoaPlayerState_.ChampData, &PlayerFigures::CountChamps);
    UpdateKinoaPlayerState();
}

/// With -1 for those that the network still knows but that are over.
OrderedMap<std::string, int32_t> KinoaManager::GetAbTestVariants() const {
    OrderedMap<std::string, int32_t> variants;
    // The present tests go in first, with dots turned into underscores: "shop.v2" becomes
    // "shop_v2". The check for ended tests below compares with these changed names.
    if (serverAbTestDataList_)
        for (const ServerABTestVariantData& test : serverAbTestDataList_->VariantDataList)
            variants[Replace(test.VariantName, ".", "_")] = test.VariantNo;
    KinoaPlayerState known;
    if (const auto& told = kinoaService_->KinoaCorePlayerState) TryReadJson(told->CoreData, known);
    // If the list gives shop_v2 as 3 and the network knows shop_v2 as 1 and old_test as 2, the
    // result is shop_v2 as 3 and old_test as -1.
    if (known.AbTestVariants)
        for (const auto& [name, number] : *known.AbTestVariants)
            if (!variants.Contains(name)) variants[name] = -1;
    return variants;
}

void KinoaManager::UpdateKinoaPlayerState() {
    // While a sending is under way, further calls start no second one. Three changes within two
    // seconds lead to one sending, five seconds after the first.
    if (champDataReceived_ && !sending_) StartPersistent(sending_, SendPlayerState());
}

Routine KinoaManager::SendPlayerState() {
    co_await RealSeconds(ThrottleDelay);
    // A failure ends here with a warning, so the routine finishes normally and the next change can
    // start a new sending. It isn't repeated by itself.
    try {
        co_await kinoaService_->UpdateKinoaPlayerState();
    } catch (const std::exception& failure) {
        CustomLogger::LogWarning("Kinoa", Fill("The player's state wasn't sent: {0}", failure.what()));
    }
}

}
