#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/event/Query.h"
#include "game/common/lifetime/Singleton.h"
#include "game/gameContent/CachedCategory.h"
#include "game/gameContent/EventList.h"
#include "game/gameContent/data/KeyValuePairData.h"
#include "game/gameContent/data/Placements.h"
#include "game/gameContent/data/SeasonalCurrencyDto.h"

namespace engine {
class Image;
}

namespace common {
class Timer;
}

namespace gameContent {

enum class PlacementLocation;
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
    /// The items of the app store that are on sale now.
    static inline Global<Event<const ShopItemList&>> OnIapItems;
    /// An event that comes at intervals has opened: the lobby shows its badge for new events.
    static inline Global<Event<>> OnNewPlaygroundEvents;
    /// The player's skill rating for cash play, or for the other; 0 while nobody answers.
    static inline Global<Query<Decimal, bool>> UserTrueSkills;

    /// Those that this version of the app may use.
    std::vector<std::shared_ptr<gameContent::GameData>> GameDataArray;
    // Of all games and for all players.
    EventList BattleEvents;
    SaleList SaleEvents;
    SeasonList ChallengeEvents;
    ShopItemList shopItems;
    AdsPlacementList adsPlacementList;

    /// None until somebody has asked.
    std::optional<AdsPlacementList> filteredAdsPlacementList;
    KeyValuePairData keyValuePairs;
    /// By rank.
    std::optional<std::vector<ShopPlacementDto>> ShopPlacementData;
    std::optional<std::vector<EventPlacementDto>> EventPlacementData;
    std::optional<SeasonalCurrencyDto> SeasonalCurrencyData;
    std::vector<std::string> NewEventIds, lastSeenEventIds;
    /// The player's variant of the ads ladder; 0 without one.
    int32_t AdsABVariantNum = 0;
    // For analytics; see `filterBattleEvents`.
    int32_t TotalRealCurrencyEventCount = 0, TotalVirtualCurrencyEventCount = 0, TotalFreeEventCount = 0;
    int32_t LockedRealCurrencyEventCount = 0, LockedVirtualCurrencyEventCount = 0;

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

    // What this player of this game may see. The `GetValid` lists are kept: a new load renews them, but neither
    // other rule data nor the clock does.

    EventList GetValidGameEvents(bool forceFilter = false);
    EventList FilterValidGameEvents();
    /// Null when the player has no such event.
    std::shared_ptr<BattleEvent> FindValidGameEvent(int64_t id);
    ShopItemList GetValidShopItems(bool forceFilter = false);
    ShopItemList GetValidIapShopItem(bool forceFilter = false);
    ShopItemList FilterValidShopItem() const;
    static void CreateShopPreFetchImageUrlList(const ShopItemList& items);
    /// Forcing filters nothing anew.
    AdsPlacementList GetValidAdsPlacementData(bool forceFilter = false);
    AdsPlacementList FilterValidAdsPlacementData();
    /// Those that are live.
    SaleList GetValidSaleEvents() const;
    /// The next question filters anew.
    void DropFilteredLists();
    void InitIapShopItems();

    // The lobby's lists. A placement is the name of a `PlacementLocation`, or empty for daily and seasonal events.

    /// Live ones, then upcoming ones, then those with results.
    EventList GetGameEvents(std::string_view placementLocation);
    EventList GetGameEventsFor(PlacementLocation placementLocation);
    /// By the first placement alone.
    EventList GetGameEventsFor(PlacementLocation placementLocation, bool isAsyncEnabled);
    EventList GetGameEventsForTournament();
    EventList GetMissionEvents();
    /// By priority, then real fees before others, then by the fee.
    static EventList SortEvents(EventList events, std::string_view placementLocation);
    /// Of all that are held.
    EventList GetExpiredEvents() const;
    /// Those that the player's variant lists, in its order; all when it lists none.
    static EventList FilterEventBasedOnABTest(const EventList& events);
    /// -1 outside the test.
    static int32_t GetContestEventsABTestVariant();
    static std::vector<int32_t> GetContestEventsABTestData();
    /// Counts the player's events by their fees.
    void filterBattleEvents();
    static int GetMissionEventProgress();
    /// The next one follows. Any mission but the one that is due changes nothing.
    void OnMissionWon(int32_t eventId);

    // Which daily and seasonal events are new to the player.

    bool IsNewEvent(const std::string& id) const;
    void ClearNewEventId(std::string id);
    void ClearLastSeenEventId(std::string id);
    void ClearAllNewEvents();
    void SaveLastSeenEventIds() const;
    void checkNewEventNotfication();
    /// Each event that comes at intervals will be announced whenever it opens.
    void RunIntervalBasedEvents();

    void PostInitiateSinglePlayerGameSession(const Json& message, OnSession onSuccess,
                                             std::function<void()> onFailure = nullptr);
    void PostEndSinglePlayerGameSession(const Json& message, OnSession onSuccess,
                                        std::function<void(bool isRefused)> onFailure = nullptr);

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
    void MarkNewEvents();
    void AwaitNextOccurrence(const BattleEvent& event);
    void OnOccurrenceOpened(int32_t id);

    std::optional<EventList> battleEventArray_;
    std::optional<ShopItemList> shopItemList_, iapShopItemList_;

    struct IntervalTimer {
        std::shared_ptr<Timer> timer;
        /// The starts of the occurrence that it waits for, and of the last one that was announced.
        int64_t start = 0, announced = 0;
    };
    /// By event id.
    std::map<int32_t, IntervalTimer> intervalTimers_;
};

}
