#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/data/Decimal.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"
#include "game/api/NetworkResponse.h"
#include "game/character/ItemList.h"
#include "game/common/lifetime/Singleton.h"

namespace character {

struct CraftResponse;
struct NftMarketplaceListingDto;
struct NftMarketplaceTransactionDto;
struct ResponseData;
struct ScrapResponseModel;

/// The server calls for the player's champs, gear and passes, and for trading them. The events also carry what the
/// server announces by itself; screens listen while they exist.
class CharactersModelInfoUseCase : public Singleton<CharactersModelInfoUseCase> {
public:
    using TextEvent = Event<const std::string&>;
    using ItemsEvent = Event<const Items&>;

    // The answer's text: the whole collection, or the one champ that has changed.
    static inline Global<TextEvent> CharactersModelInfoEvent;
    static inline Global<TextEvent> CharactersModelInfoWithoutMetaDataEvent;
    static inline Global<TextEvent> CharacterLevelUpSuccessEvent;
    static inline Global<TextEvent> CharacterXpValueUpdateEvent;
    static inline Global<TextEvent> RecruitedChampValueUpdateEvent;

    // What the player has been given.
    static inline Global<ItemsEvent> OnMintPassCreditLSEvent;
    static inline Global<ItemsEvent> OnChampRewardDataReceived;
    /// A recruit call has ended, well or badly. No answer came when it is null.
    static inline Global<Event<bool, const std::shared_ptr<CraftResponse>&>> OnNftCraftResponse;

    // Trade.

    /// True for a new listing, false for a new price.
    static inline Global<Event<bool>> NftListedOnMarketplaceEvent;
    static inline Global<Event<>> NftDeListedOnMarketplaceEvent;
    /// After every purchase: status, the server's words and the bought item's type, which is empty on failure.
    static inline Global<Event<int64_t, const std::shared_ptr<ResponseData>&, const std::string&>>
        NftPurchasedResponseEvent;
    static inline Global<Event<const Item&>> NftPurchasedEvent;
    static inline Global<Event<const NftMarketplaceListingDto&>> NftSoldMsgEvent;

    /// A gear slot was unlocked; the offers count it.
    static inline Global<Event<>> OnGearSlotUnlocked;

    /// Gets the HTTP status; 0 when no server answered. Callbacks may be empty.
    using CodeCallback = std::function<void(int64_t)>;
    using ResponseCallback = std::function<void(const api::NetworkResponse&)>;
    /// Gets the HTTP status, and the server's words when there are any.
    using PurchaseCallback = std::function<void(int64_t, const std::shared_ptr<ResponseData>&)>;

    void FetchCharacterWithMetadata(CodeCallback callback);
    void FetchCharactersWithoutMetadata(CodeCallback callback);

    void CharacterLevelUpdate(const std::string& characterId, const std::string& characterType, CodeCallback callback);
    /// Gets null on failure.
    void ScrapNFT(const std::string& characterId, const std::string& characterType,
                  std::function<void(const std::shared_ptr<ScrapResponseModel>&)> onResponse);
    void UnlockGearSlot(const std::string& characterId, const std::string& characterType,
                        const std::string& gearSubType, ResponseCallback onResponse);

    /// For real money.
    void ListNFTOnMarketplace(const std::string& characterId, const std::string& characterType, Decimal price,
                              const std::string& blockchain, CodeCallback callback);
    /// Calls back only on failure. Without a currency the price is in real money.
    void UpdateListingOnMarketplace(int userMarketplaceListingId, Decimal price, const std::string& currency,
                                    CodeCallback callback);
    /// Calls back only on failure.
    void DeListNFTOnMarketplace(const std::string& userMarketplaceListingId, CodeCallback callback);
    /// Pages count from 0; the type is "NFT" or "MINT_PASS".
    void FetchMarketplaceData(ResponseCallback onResponse, int pageNumber, const std::string& characterType,
                              int pageSize);
    /// The purchase events tell everybody how it ended, then the callback tells whoever has asked.
    void BuyNFT(const std::string& userMarketplaceListingId, const std::string& buyerListingPrice,
                const std::string& currency, PurchaseCallback callback = nullptr);
    /// These two call either the first or, on failure, the second.
    void FetchMarketplaceTransactionHistory(
        std::function<void(const std::vector<NftMarketplaceTransactionDto>&)> onResponse, CodeCallback callback);
    void FetchSoldNFTsDuringLastSession(std::function<void(const Items&)> onResponse, CodeCallback callback);
};

}
