/*
 * Fetches the static tables through CachedCategory and keeps their rows in the singleton's fields.
 * Each fetch describes its table, and the category passes the rows and their origin to a hold
 * function, which replaces the old ones. Where a filtered list is kept for a table, hold also
 * drops it, and some steps, such as marking new events, run only for rows from the server. The
 * key-value pairs are split further into placements and the seasonal currency. Play counts and
 * game sessions bypass the categories and go straight to the network; the counts are attached to
 * events already held, so the battles must be loaded first.
 */
#include "game/gameContent/StaticDataUseCase.h"

#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"
#include "game/api/AppModule.h"
#include "game/api/NetworkManager.h"
#include "game/authentication/UserService.h"
#include "game/character/ShippedData.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/CountryInfo.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/abtest/ABTestHandler.h"
#include "game/gameContent/abtest/SeasonVariantNumber.h"
#include "game/gameContent/data/AdsPlacementDto.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/gameContent/data/ChallengeDataEvent.h"
#include "game/gameContent/data/GameData.h"
#include "game/gameContent/data/SaleEvent.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/ui/widgets/ShowPicture.h"

namespace gameContent {

using api::AppModule;
using api::NetworkResponse;
using authentication::UserService;
using enum StaticDataTypes;

namespace {

// The paths for challenges and play counts always use this country, whatever the device says. It
// is also the fallback when the device's country isn't known.
constexpr const char* ServerAssignedCountry = "US";

template <class T>
void Hold(std::vector<std::shared_ptr<T>>& held, const Json::Array& items) {
    // The whole list is replaced by new objects. Whoever still holds a pointer from before keeps
    // the old object, which later loads no longer change.
    held = CachedCategory::Read<std::shared_ptr<T>>(items);
}

const ServerABTestVariantData* FindTest(const std::string& key) {
    return ABTestHandler::Instance()->GetDataForServerSideAbtest(key);
}

/// None for a text without a value, and for one that can't be read.
template <class T>
std::optional<T> ReadValue(const std::string& text) {
    std::optional<T> value;
    // A text that can't be parsed ends inside the guard, so the value stays empty and one bad pair
    // doesn't stop the others from being read.
    Guarded("Key-value pair", [&] { value = FromStored<std::optional<T>>(text); });
    return value;
}

template <class Placement>
std::optional<std::vector<Placement>> ReadByRank(const std::string& text) {
    auto placements = ReadValue<std::vector<Placement>>(text);
    // Placements of equal rank keep the order in which they were sent. A missing value is passed
    // on as none and isn't sorted.
    if (placements) std::ranges::stable_sort(*placements, {}, &Placement::PlacementRank);
    return placements;
}

/// Whatever its rule says now: at the start-up the wallet that the rule asks for may still be on its way.
std::shared_ptr<BattleEvent> FindEventOfThisGame(const EventList& events, int32_t id) {
    for (const auto& event : events)
        if (event->id == id && event->gameIdToGameDataMap.Contains(AppModule::GetGameId())) return event;
    return nullptr;
}

template <class Body>
void CallAboutGames(api::WebRequestMethod method, std::string_view endpoint, const Body& body,
                    api::NetworkManager::Callback onAnswer) {
    // The endpoint is appended as it is, so it must come without a leading slash and with its own
    // parts already filled in.
    std::string path =
        fmt::format("games/app/{}/user/{}/{}", AppModule::GetAppId(), UserService::GetUserId(), endpoint);
    api::NetworkManager::Instance->StartWebRequest(AppModule::GetBaseAPIUrl(path), method, body, std::move(onAnswer),
                                                   {}, Constant::API_SOURCE_MATCH_STATS);
}

}

std::shared_ptr<GameData> StaticDataUseCase::GameData() const {
    // The first row left after the version check in FetchGameData is the one in use.
    return GameDataArray.empty() ? nullptr : GameDataArray.front();
}

// ---- the categories

void StaticDataUseCase::FetchGameData(Callback callback) {
    auto hold = [this](const Json::Array& items, DataOrigin) {
        Hold(GameDataArray, items);
        // Rows for other app versions go right after the load, so that GameData can take the first
        // one without checking it.
        std::erase_if(GameDataArray, [](const auto& game) { return !game->HasValidAppVersion(); });
    };
    CachedCategory category{.type = GAME_DATA,
                            .path = GAME_DATA_API,
                            .source = Constant::API_SOURCE_GAME_CONTENT,
                            .list = "gameDataList",
                            .hold = hold};
    category.Fetch(std::move(callback));
}

void StaticDataUseCase::FetchBattlesData(Callback callback) {
    // The seen ids must be back before the rows arrive, as MarkNewEvents compares against them;
    // otherwise events seen before a restart would count as new again. A stored list that can't be
    // read becomes an empty one.
    if (Text seen = ReaderWriter::GetData("lastSeenEventIds"); !seen.IsEmpty())
        lastSeenEventIds = ReadValue<std::vector<std::string>>(seen).value_or(std::vector<std::string>());
    auto hold = [this](const Json::Array& items, DataOrigin origin) {
        Hold(BattleEvents, items);
        // The kept list must go before filterBattleEvents runs, because that asks for the valid
        // events and would otherwise count the old ones.
        battleEventArray_.reset();
        // Rows from another origin than the server don't mark any event as new.
        if (origin == DataOrigin::Server) MarkNewEvents();
        filterBattleEvents();
    };
    CachedCategory category{.type = BATTLES,
                            .path = BATTLES_DATA_API,
                            .source = Constant::API_SOURCE_GAME_CONTENT,
                            .list = "battleEvents",
                            .hold = hold};
    category.Fetch(std::move(callback));
}

void StaticDataUseCase::FetchSaleData(Callback callback) {
    auto hold = [this](const Json::Array& items, DataOrigin origin) {
        Hold(SaleEvents, items);
        // The stored flag is reset only by sales that come from the server, so loading other rows
        // leaves it alone.
        if (origin == DataOrigin::Server) ReaderWriter::SetBool("seasonnotification", false);
    };
    CachedCategory category{.type = SALE,
                            .path = SALE_DATA_API,
                            .source = Constant::API_SOURCE_GAME_CONTENT,
                            .list = "saleEvents",
                            .hold = hold};
    category.Fetch(std::move(callback));
}

void StaticDataUseCase::FetchChallengesData(Callback callback) {
    // The season's variant goes along in the query, so the answer can depend on the player's test
    // group.
    CachedCategory category{.type = CHALLENGES,
                            .path = Fill(CHALLENGES_DATA_API, ServerAssignedCountry),
                            .source = Constant::API_SOURCE_GAME_CHALLENGE,
                            .extraQuery = {{"seasonVariantNumber", SeasonVariantNumber()}},
                            .list = "seasonChallengeDTOList",
                            .hold = [this](const Json::Array& items, DataOrigin) { Hold(ChallengeEvents, items); },
                            .announcesLast = true};
    category.Fetch(std::move(callback));
}

void StaticDataUseCase::FetchRemoteConfigKeyValuePairs(Callback callback) {
    // These rows aren't simply held as a list: HoldKeyValuePairs also derives the typed values
    // from them.
    CachedCategory category{.type = REMOTE_CONFIG_KEY_VALUE_PAIRS,
                            .path = UNCLASSIFIED_DATA_API,
                            .source = Constant::API_SOURCE_UNCLASSIFIED,
                            .list = "KeyValuePairs",
                            .hold = [this](const Json::Array& items, DataOrigin) { HoldKeyValuePairs(items); }};
    category.Fetch(std::move(callback));
}

void StaticDataUseCase::FetchShopItems(Callback callback) {
    ABTestHandler& tests = *ABTestHandler::Instance();
    // The ids are taken once and captured, so the ones saved with the answer are the ones it was
    // asked for, even if the player's groups change in the meantime.
    std::string groupIds = tests.GetAllGroupIdsByCategory(EnumName(ServerAbtestCategory::shop_items));
    auto hold = [this, groupIds](const Json::Array& items, DataOrigin origin) {
        Hold(shopItems, items);
        // Both kept lists must go before InitIapShopItems, which would otherwise announce items
        // from the old shop.
        shopItemList_.reset();
        iapShopItemList_.reset();
        InitIapShopItems();
        // Only an answer from the server shows that the items for these groups have arrived, so
        // other rows don't save the ids.
        if (origin == DataOrigin::Server) ABTestHandler::Instance()->SaveGroupIdsForShop(groupIds);
    };
    CachedCategory category{.type = SHOP_ITEM,
                            .path = Fill(SHOP_ITEM_API, AppModule::GetAppId()),
                            .source = Constant::API_SOURCE_SHOP,
                            .list = "shopItemDtoList",
                            .hold = hold,
                            .isStale = tests.CheckIfABTestVariantChanged(ServerAbtestCategory::shop_items)};
    // A player without groups sends no such parameter at all, not an empty one.
    if (!groupIds.empty()) category.extraQuery = {{"groupIds", groupIds}};
    category.Fetch(std::move(callback));
    // This doesn't wait for the shop items: the limits are asked for as soon as the fetch has been
    // started.
    if (Utility::IsFueMatchCompleted()) (*OnPurchaseLimitsWanted)();
}

void StaticDataUseCase::FetchAdsData(Callback callback) {
    const auto* test = FindTest(Constant::ADS_LADDER_AB_TEST_KEY);
    // The variant is set before the request, so it is known even if the fetch fails.
    AdsABVariantNum = test ? test->VariantNo : 0;
    auto hold = [this](const Json::Array& items, DataOrigin) {
        Hold(adsPlacementList, items);
        // FilterValidAdsPlacementData returns a kept list without looking further, so without this
        // reset new placements would never show.
        filteredAdsPlacementList.reset();
    };
    CachedCategory category{.type = ADS_PLACEMENTS,
                            .path = Fill(ADS_DATA_API, AppModule::GetAppId()),
                            .source = Constant::API_SOURCE_ADS,
                            .list = "adsPlacementDtoList",
                            .hold = hold};
    category.Fetch(std::move(callback));
}

// ---- the key-value pairs

void StaticDataUseCase::HoldKeyValuePairs(const Json::Array& pairs) {
    // The pairs are replaced as a whole and must come first, since everything below is read from
    // them. A key that the new rows lack therefore loses its old value.
    keyValuePairs = {CachedCategory::Read<KeyValuePairs>(pairs)};
    ShopPlacementData = SortedPlacementData(keyValuePairs);
    SeasonalCurrencyData = GetCurrencyMetaData(keyValuePairs);
    EventPlacementData = SortedEventPlacementData(keyValuePairs);
    character::ShippedData::ReadKeyValuePairs(keyValuePairs);
}

std::optional<std::vector<ShopPlacementDto>> StaticDataUseCase::SortedPlacementData(const KeyValuePairData& data) {
    // Without this key the result is none, unlike the event placements, which are then an empty
    // list.
    const std::string* value = data.Find(EnumName(SHOP_PLACEMENTS));
    return value ? ReadByRank<ShopPlacementDto>(*value) : std::nullopt;
}

std::optional<std::vector<EventPlacementDto>> StaticDataUseCase::SortedEventPlacementData(
    const KeyValuePairData& data) {
    const std::string* value = data.Find("EVENT_PLACEMENTS");
    // A missing key gives an empty list, but a value that can't be read gives none, so a caller
    // can tell the two apart.
    return value ? ReadByRank<EventPlacementDto>(*value) : std::vector<EventPlacementDto>();
}

std::optional<SeasonalCurrencyDto> StaticDataUseCase::GetCurrencyMetaData(const KeyValuePairData& data) {
    using Currencies = OrderedMap<std::string, std::optional<SeasonalCurrencyDto>>;
    // The value is a table of currencies by key, of which only the season's own is kept. The key
    // is asked for at this moment, so a later change of it has no effect until the pairs are read
    // again.
    const std::string* value = data.Find(EnumName(CURRENCY_METADATA));
    std::optional<Currencies> currencies = value ? ReadValue<Currencies>(*value) : std::nullopt;
    return currencies ? (*currencies)[GameConfigManager::Instance->GetSeasonalCurrencyKey()] : std::nullopt;
}

std::string StaticDataUseCase::GetSeasonalCurrencyImageUrl() const {
    return SeasonalCurrencyData ? AppModule::GetAssetUrl(SeasonalCurrencyData->Image) : "";
}

void StaticDataUseCase::LoadSeasonalCurrencyIcon(Ref<Image> image) const {
    // Without a currency or its picture's address the image stays as it was.
    if (std::string url = GetSeasonalCurrencyImageUrl(); !url.empty()) ui::ShowPicture(image, url);
}

// ---- the player's games

void StaticDataUseCase::FetchEntryFeeData(Callback callback) {
    // An empty callback is replaced here, so the code below can call it without a check.
    if (!callback) callback = [](int64_t) {};
    // A signed-out user gets 200 at once and without a request, so a caller that waits for the
    // answer goes on as after a success.
    if (!UserService::IsRegisteredUser()) return callback(200);
    // The counts are used only if the answer succeeds and can be read. The missions are gone
    // through in any case and in their own order, so several wins move the progress in one pass:
    // from 0, with the first two won, to 2. If the first isn't won, a win in the second changes
    // nothing.
    auto onAnswer = [this, callback](const NetworkResponse& response) {
        if (Json counts; response.isSuccess && TryReadJson(response.data, counts))
            for (const EventCountDetail& count : CachedCategory::Read<EventCountDetail>(counts.Items()))
                if (auto event = FindEventOfThisGame(BattleEvents, count.eventId)) event->SetEventCountDetail(count);
        // He may have won them on another phone.
        for (const auto& mission : GetMissionEvents())
            if (mission->EventOccurenceDetail && mission->EventOccurenceDetail->isWon) OnMissionWon(mission->id);
        // The callback comes last, when the counts are already on the events, and gets the
        // response code after a failure too.
        callback(response.responseCode);
    };
    CallAboutGames(api::WebRequestMethod::GET,
                   fmt::format("country/{}/userPlayEventCountDetail", ServerAssignedCountry), nullptr, onAnswer);
}

void StaticDataUseCase::PostInitiateSinglePlayerGameSession(const Json& message, OnSession onSuccess,
                                                            std::function<void()> onFailure) {
    auto onAnswer = [this, onSuccess, onFailure](const NetworkResponse& response) {
        // A failure ends here, so the counts aren't fetched again. Both callbacks may be empty.
        if (!response.isSuccess) return onFailure ? onFailure() : void();
        if (onSuccess) onSuccess(response.data);
        // The new session may change the play counts, so they are fetched again. This runs after
        // onSuccess, which must not rely on the new counts.
        FetchEntryFeeData();
    };
    CallAboutGames(api::WebRequestMethod::POST, "initiateSinglePlayerGameSession", message, onAnswer);
}

void StaticDataUseCase::PostEndSinglePlayerGameSession(const Json& message, OnSession onSuccess,
                                                       std::function<void(bool isRefused)> onFailure) {
    auto onAnswer = [onSuccess, onFailure](const NetworkResponse& response) {
        if (response.isSuccess && onSuccess) onSuccess(response.data);
        // The failure callback learns whether the server refused the request or it failed in
        // another way. Unlike the start of a session, its end doesn't fetch the play counts again.
        if (!response.isSuccess && onFailure) onFailure(response.IsRefused());
    };
    CallAboutGames(api::WebRequestMethod::POST, "endSinglePlayerGameSession", message, onAnswer);
}

// ---- what all tables share

api::QueryUtil::Pairs StaticDataUseCase::GetQueryParams(const std::string& currentVersion,
                                                        const std::string& refVersion,
                                                        bool shouldUseServerAssignedCountryCode) {
    return {{"countryCode", GetCountryCode(shouldUseServerAssignedCountryCode)},
            {"version", currentVersion},
            {"refVersion", refVersion},
            {"userRole", "REGULAR"}};
}

api::QueryUtil::Pairs StaticDataUseCase::GetQueryParams(StaticDataTypes type, bool shouldUseServerAssignedCountryCode) {
    // Both versions are read at the time of the call, so a query built earlier may carry older
    // ones.
    DataVersions& versions = **DataVersions::Current;
    return GetQueryParams(versions.GetLocalVersion(type), versions.GetRemoteVersion(type),
                          shouldUseServerAssignedCountryCode);
}

std::string StaticDataUseCase::GetCountryCode(bool shouldUseServerAssignedCountryCode) {
    if (shouldUseServerAssignedCountryCode) return ServerAssignedCountry;
    // The code must be initialised before it is read. If it is still empty after that, the request
    // goes out with the fixed country and not with an empty parameter.
    onboarding::CountryInfo::InitializeIsoCode();
    const std::string& country = *onboarding::CountryInfo::defaultCountryISOCode;
    return country.empty() ? ServerAssignedCountry : country;
}

std::string StaticDataUseCase::GetFileName(StaticDataTypes type) {
    // App, environment and table are all part of the name, so two environments on one device don't
    // share a file. For battles the name ends in "_BATTLES".
    return fmt::format("{}_{}_{}", AppModule::GetAppId(), Config::GetEnvironmentName(), EnumName(type));
}

void StaticDataUseCase::ClearAllCachedData(bool clearStore) {
    CustomLogger::Log(Constant::DBG_STARTUP, "Clearing all cached data.");
    // The files go in either case. With clearStore the stored values go too, so seen events and
    // mission progress don't survive it.
    Data().Clear();
    if (clearStore) ReaderWriter::DeleteAllExceptStrellDeviceId();
}

}
