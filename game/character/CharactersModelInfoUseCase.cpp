/*
 * Sends the calls about the player's champs, gear slots and marketplace trades to the server and
 * spreads what comes back. A method builds a UserCall, adds its parameters and hands over a
 * function for the answer, which may run long after the method has returned and so owns its
 * callbacks. Fetches and level-ups raise events with the raw text, whereas trades first change the
 * store through CharacterModelInfo and then raise an event. When a trade's outcome is unclear, the
 * store is told to fetch what it missed.
 */
#include "game/character/CharactersModelInfoUseCase.h"

#include "game/api/CallServer.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/MarketplaceRecords.h"
#include "game/character/ScrapResponseModel.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/utilities/Reporter.h"

namespace character {

using api::NetworkResponse;
using api::UserCall;

namespace {

UserCall CharacterCall(std::string_view endpoint) { return {"character", endpoint, Constant::API_SOURCE_CHARACTER}; }
UserCall TradeCall(std::string_view endpoint) { return {"character", endpoint, Constant::API_SOURCE_MARKETPLACE}; }

/// Skips an empty callback.
template <class... Params, class... Args>
void Tell(const std::function<void(Params...)>& callback, Args&&... args) {
    // Calling an empty std::function throws std::bad_function_call, so this check is what lets
    // callers leave a callback out.
    if (callback) callback(std::forward<Args>(args)...);
}

std::string RealMoney() { return GameConfigManager::Instance->GetRealCurrencyDisplayName(false); }

/// Null when the answer is a failure or holds no T.
template <class T>
std::shared_ptr<T> ReadAnswer(const NetworkResponse& response) {
    std::shared_ptr<T> answer;
    if (response.isSuccess) TryReadJson(response.data, answer);
    return answer;
}

/// What a failed call tells. An answer that can't be read is the server's fault.
int64_t FailureOf(const NetworkResponse& response) { return response.isSuccess ? 500 : response.responseCode; }

/// The server may have done it all the same. That comes with the collection.
void TellFailedTrade(const NetworkResponse& response, const CharactersModelInfoUseCase::CodeCallback& callback) {
    // The caller hears first, then the fetch starts. A successful answer with status 200 that
    // can't be read is told as 500, while a 404 stays 404.
    Tell(callback, FailureOf(response));
    CharacterModelInfo::Instance()->FetchWhatWasMissed();
}

/// Raises the event with a good answer's text, then tells the status.
UserCall::Callback Announce(Global<CharactersModelInfoUseCase::TextEvent>& event,
                            CharactersModelInfoUseCase::CodeCallback callback) {
    // The event is held by reference, so it must outlive the answer.
    return [&event, callback = std::move(callback)](const NetworkResponse& response) {
        // Raised before the callback is told. The text isn't checked here; reading it is up to the
        // listeners.
        if (response.isSuccess) (*event)(response.data);
        Tell(callback, response.responseCode);
        CharacterModelInfo::Instance()->CatchUpAfter(response);
    };
}

/// For calls that answer with a record, or else with their status.
template <class T>
UserCall::Callback RecordOrCode(std::function<void(const T&)> onResponse,
                                CharactersModelInfoUseCase::CodeCallback callback) {
    // One of the two callbacks is told, not both. A successful answer that can't be read also ends
    // in callback, with its own status such as 200, so a call there means that no record came.
    return [onResponse = std::move(onResponse), callback = std::move(callback)](const NetworkResponse& response) {
        if (auto answer = ReadAnswer<T>(response))
            Tell(onResponse, *answer);
        else
            Tell(callback, response.responseCode);
    };
}

}

/// An answer that a change has overtaken would undo it, so it is asked for again.
void CharactersModelInfoUseCase::FetchCharacterWithMetadata(CodeCallback callback) {
    auto changes = [] { return CharacterModelInfo::Instance()->changes; };
    CharacterCall("fetchUserCharactersMetadata")
        .With("appVersion", DeviceUtils::GetAppVersion())
        .Get([=, this, before = changes(), callback = std::move(callback)](const NetworkResponse& response) {
            // The value in before was taken when the call was made. If changes was 4 then and is 5
            // now, the answer is dropped and the same callback goes into a new call, without being
            // told yet. A failed answer isn't asked for again.
            if (response.isSuccess && changes() != before) return FetchCharacterWithMetadata(callback);
            Json items;
            // JSON that is no array counts as unreadable too, so the event raised here carries an
            // array.
            bool isRead = response.isSuccess && TryReadJson(response.data, items) && items.IsArray();
            if (isRead) (*CharactersModelInfoEvent)(response.data);
            // A success that can't be used must not look like one, so its status gives way to
            // UnreadableAnswer; a failure keeps its code.
            Tell(callback, response.isSuccess && !isRead ? api::UnreadableAnswer : response.responseCode);
            if (!isRead) Reporter::SaveAutoLogs(Reporter::FETCH_NFT_FAILED);
        });
}

// Unlike FetchCharacterWithMetadata(), this doesn't ask again when something has changed in the
// meantime.
void CharactersModelInfoUseCase::FetchCharactersWithoutMetadata(CodeCallback callback) {
    CharacterCall("fetchUserCharacters")
        .With("appVersion", DeviceUtils::GetAppVersion())
        .Get(Announce(CharactersModelInfoWithoutMetaDataEvent, std::move(callback)));
}

void CharactersModelInfoUseCase::CharacterLevelUpdate(const std::string& characterId, const std::string& characterType,
                                                      CodeCallback callback) {
    CharacterCall("characterLevelUpdate")
        .With("characterId", characterId)
        .With("characterType", characterType)
        .WithPlatform()
        .WithEconomyVariant()
        .Post(Announce(CharacterLevelUpSuccessEvent, std::move(callback)));
}

void CharactersModelInfoUseCase::ScrapNFT(const std::string& characterId, const std::string& characterType,
                                          std::function<void(const std::shared_ptr<ScrapResponseModel>&)> onResponse) {
    CharacterCall("scrap")
        .With("characterId", characterId)
        .WithPlatform()
        .With("characterType", characterType)
        .WithEconomyVariant()
        .Post([onResponse = std::move(onResponse)](const NetworkResponse& response) {
            // A null model tells the caller that the call failed or its answer couldn't be read;
            // no status comes with it.
            Tell(onResponse, ReadAnswer<ScrapResponseModel>(response));
            CharacterModelInfo::Instance()->CatchUpAfter(response);
        });
}

void CharactersModelInfoUseCase::UnlockGearSlot(const std::string& characterId, const std::string& characterType,
                                                const std::string& gearSubType, ResponseCallback onResponse) {
    CharacterCall("unlockGearSlot")
        .With("characterId", characterId)
        .WithPlatform()
        .With("characterType", characterType)
        .With("gearSubType", gearSubType)
        .WithEconomyVariant(0)
        .Post([onResponse = std::move(onResponse)](const NetworkResponse& response) {
            // The event wants exactly 200, so another successful status doesn't raise it. The
            // caller gets the whole response in either case.
            if (response.isSuccess && response.responseCode == 200) (*OnGearSlotUnlocked)();
            Tell(onResponse, response);
            CharacterModelInfo::Instance()->CatchUpAfter(response);
        });
}

void CharactersModelInfoUseCase::ListNFTOnMarketplace(const std::string& characterId, const std::string& characterType,
                                                      Decimal price, const std::string& blockchain,
                                                      CodeCallback callback) {
    auto onAnswer = [callback = std::move(callback)](const NetworkResponse& response) {
        // The list is parsed here just as a check; the store is given the raw text.
        if (!ReadAnswer<Items>(response)) {
            TellFailedTrade(response, callback);
            return Reporter::SaveAutoLogs(Reporter::LIST_NFT_FAILED);
        }
        // The store changes before the event, so listeners already find the new listing. The event
        // carries true for a new listing and false for the price update below.
        CharacterModelInfo::Instance()->ListNFTOnMarketplace(response.data);
        (*NftListedOnMarketplaceEvent)(true);
        Tell(callback, response.responseCode);
    };
    TradeCall("listNftV1")
        .With("characterId", characterId)
        .With("characterType", characterType)
        .WithPlatform()
        .With("blockchain", blockchain)
        .Post(onAnswer, ListNftDto{.currency = RealMoney(), .price = price});
}

void CharactersModelInfoUseCase::UpdateListingOnMarketplace(int userMarketplaceListingId, Decimal price,
                                                            const std::string& currency, CodeCallback callback) {
    // An empty currency stands for the real-money one from the game's configuration.
    TradeCall("updateNftListing")
        .With("userMarketplaceListingId", std::to_string(userMarketplaceListingId))
        .With("price", price.ToString())
        .With("currency", currency.empty() ? RealMoney() : currency)
        .WithPlatform()
        .Post([callback = std::move(callback)](const NetworkResponse& response) {
            // The callback hears only of failures; a success is told by the event, after the store
            // has changed.
            if (!ReadAnswer<NftMarketplaceListingDto>(response)) return TellFailedTrade(response, callback);
            CharacterModelInfo::Instance()->UpdateCharacterPriceOnMarketplace(response.data);
            (*NftListedOnMarketplaceEvent)(false);
        });
}

void CharactersModelInfoUseCase::DeListNFTOnMarketplace(const std::string& userMarketplaceListingId,
                                                        CodeCallback callback) {
    TradeCall("delistNft")
        .With("userMarketplaceListingId", userMarketplaceListingId)
        .WithPlatform()
        .Post([callback = std::move(callback)](const NetworkResponse& response) {
            // As with a price update, the callback is for failures, and the store is changed
            // before the event is raised.
            if (!ReadAnswer<NftMarketplaceListingDto>(response)) return TellFailedTrade(response, callback);
            CharacterModelInfo::Instance()->DeListNFTOnMarketplace(response.data);
            (*NftDeListedOnMarketplaceEvent)();
        });
}

void CharactersModelInfoUseCase::FetchMarketplaceData(ResponseCallback onResponse, int pageNumber,
                                                      const std::string& characterType, int pageSize) {
    // Nothing is stored; the caller gets the response as it came. The pageNumber goes out as
    // startId and the pageSize as ps.
    TradeCall("listings")
        .With("ps", std::to_string(pageSize))
        .With("startId", std::to_string(pageNumber))
        .With("characterType", characterType)
        .Get(std::move(onResponse));
}

void CharactersModelInfoUseCase::BuyNFT(const std::string& userMarketplaceListingId,
                                        const std::string& buyerListingPrice, const std::string& currency,
                                        PurchaseCallback callback) {
    auto onAnswer = [callback = std::move(callback)](const NetworkResponse& response) {
        std::shared_ptr<ResponseData> said;
        // Read whatever the status, so that the details of a failure also reach the event and the
        // callback. The same text is then read again as the bought item.
        TryReadJson(response.data, said);
        auto bought = ReadAnswer<CharacterModelInfoData>(response);
        if (bought) {
            // From here on bought is what the store returned, not the parsed record, and the
            // events pass that on.
            bought = CharacterModelInfo::Instance()->BuyNFTOnMarketplace(bought);
            (*NftPurchasedEvent)(bought);
            (*NftDeListedOnMarketplaceEvent)();
        } else if (!response.IsRefused()) {
            // With neither an item nor a refusal, the purchase may still have gone through, so the
            // store fetches what it missed.
            CharacterModelInfo::Instance()->FetchWhatWasMissed();
        }
        (*NftPurchasedResponseEvent)(response.responseCode, said, bought ? bought->characterType : "");
        // Told for success and failure alike, after the events.
        Tell(callback, response.responseCode, said);
        if (!bought) Reporter::SaveAutoLogs(Reporter::BUY_NFT_FAILED);
    };
    TradeCall("buyNftInVM")
        .With("userMarketplaceListingId", userMarketplaceListingId)
        .WithPlatform()
        .With("buyerListingPrice", buyerListingPrice)
        .With("currency", currency)
        .Post(std::move(onAnswer));
}

void CharactersModelInfoUseCase::FetchMarketplaceTransactionHistory(
    std::function<void(const std::vector<NftMarketplaceTransactionDto>&)> onResponse, CodeCallback callback) {
    TradeCall("transactions").Get(RecordOrCode(std::move(onResponse), std::move(callback)));
}

void CharactersModelInfoUseCase::FetchSoldNFTsDuringLastSession(std::function<void(const Items&)> onResponse,
                                                                CodeCallback callback) {
    // Leaves the store as it is; what happens with the sold items is up to onResponse.
    TradeCall("soldCharacters").Get(RecordOrCode(std::move(onResponse), std::move(callback)));
}

}
