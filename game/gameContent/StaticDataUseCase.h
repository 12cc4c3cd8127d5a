#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "game/common/lifetime/Singleton.h"
#include "game/gameContent/CachedCategory.h"
#include "game/gameContent/data/KeyValuePairData.h"
#include "game/gameContent/data/Placements.h"
#include "game/gameContent/data/SeasonalCurrencyDto.h"

namespace engine {
class Image;
}

namespace gameContent {

struct GameData;

/// Fetches what the server publishes for all players, and holds it while the app runs. A failed fetch leaves what is
/// held as it was. Features hear of new data from `CachedCategory::OnLoaded`.
class StaticDataUseCase : public Singleton<StaticDataUseCase> {
public:
    using Callback = CachedCategory::Callback;
    using OnSession = std::function<void(const std::string& answer)>;

    static constexpr const char* GAME_DATA_API = "game-content/gameData";
    static constexpr const char* SHOP_ITEM_API = "wallet/apps/{0}/shopItems";
    static constexpr const char* ADS_DATA_API = "wallet/apps/{0}/getAdsPlacements";
    static constexpr const char* BATTLES_DATA_API = "game-content/events/BATTLE";
    static constexpr const char* SALE_DATA_API = "game-content/events/SALE";
    static constexpr const char* CHALLENGES_DATA_API = "gamechallenge/countryCode/{0}/getChallenges";
    static constexpr const char* UNCLASSIFIED_DATA_API = "unclassified/staticValues";

    /// For whoever keeps the shop's purchase limits, and the cash products.
    static inline Global<Event<>> OnPurchaseLimitsWanted, OnCashProductsWanted;
    /// How often the player has played each event, as the server lists it.
    static inline Global<Event<const Json::Array&>> OnPlayCounts;

    /// Those that this version of the app may use.
    std::vector<std::shared_ptr<gameContent::GameData>> GameDataArray;
    Json::Array BattleEvents, SaleEvents, ChallengeEvents, shopItems, adsPlacementList;
    KeyValuePairData keyValuePairs;
    /// By rank.
    std::optional<std::vector<ShopPlacementDto>> ShopPlacementData;
    std::optional<std::vector<EventPlacementDto>> EventPlacementData;
    std::optional<SeasonalCurrencyDto> SeasonalCurrencyData;
    std::vector<std::string> lastSeenEventIds;
    /// The player's variant of the ads ladder; 0 without one.
    int32_t AdsABVariantNum = 0;

    /// Null when there is none.
    std::shared_ptr<gameContent::GameData> GameData() const;

    void FetchGameData(Callback callback);
    void FetchBattlesData(Callback callback);
    void FetchSaleData(Callback callback);
    void FetchChallengesData(Callback callback);
    void FetchRemoteConfigKeyValuePairs(Callback callback);
    void FetchShopItems(Callback callback);
    void FetchAdsData(Callback callback);
    void FetchCashProducts() { (*OnCashProductsWanted)(); }
    /// The play counts. Nobody who is signed out has any.
    void FetchEntryFeeData(Callback callback = nullptr);

    // Failures are silent.
    void PostInitiateSinglePlayerGameSession(const Json& message, OnSession onSuccess);
    void PostEndSinglePlayerGameSession(const Json& message, OnSession onSuccess);

    /// Empty without a seasonal currency.
    std::string GetSeasonalCurrencyImageUrl() const;
    void LoadSeasonalCurrencyIcon(Ref<Image> image) const;

    static std::optional<std::vector<ShopPlacementDto>> SortedPlacementData(const KeyValuePairData& data);
    static std::optional<std::vector<EventPlacementDto>> SortedEventPlacementData(const KeyValuePairData& data);
    static std::optional<SeasonalCurrencyDto> GetCurrencyMetaData(const KeyValuePairData& data);

    /// What every request for one of the server's tables says: who asks, and which version the device has.
    static api::QueryUtil::Pairs GetQueryParams(const std::string& currentVersion, const std::string& refVersion,
                                                bool shouldUseServerAssignedCountryCode);
    static api::QueryUtil::Pairs GetQueryParams(StaticDataTypes type, bool shouldUseServerAssignedCountryCode);
    static std::string GetCountryCode(bool shouldUseServerAssignedCountryCode);
    static std::string GetFileName(StaticDataTypes type);

    /// All files of the app, and on request its stored settings. What is in memory stays.
    static void ClearAllCachedData(bool clearStore);

private:
    void HoldKeyValuePairs(const Json::Array& pairs);
};

}
