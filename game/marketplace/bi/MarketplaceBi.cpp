/*
 * Builds the tables that market events have in common, from the item's facts, price and fees, and
 * sends the finished event. Derived classes merge these tables with their own fields and give the
 * result to Send. The section name decides between pass and champ, so texts, ints and floats of
 * one event agree only when they are asked for with the same name.
 */
#include "game/marketplace/bi/MarketplaceBi.h"

#include "game/bi/BiConstants.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/marketplace/Listing.h"
#include "game/marketplace/SaleFees.h"
#include "game/marketplace/page/MarketplaceTabs.h"

namespace marketplace {

namespace {

/// Each by itself, also when the item names only one.
SaleFees FeesOf(const character::CharacterModelInfoData& record) {
    // A missing fee counts as 0 and the other is kept, where SaleFees::Of would drop both.
    return {record.marketplaceFeePercentage.value_or(0), record.creatorFeePercentage.value_or(0)};
}

}

MarketplaceBi::MarketplaceBi() : BiEvent(BiConstants::NFT_VIEW) {}

void MarketplaceBi::Send(std::string_view name, BiSlots slots) {
    // Replaces the name given by the constructor, so it has to happen before the event goes out.
    eventName = name;
    SendWith(*this, std::move(slots));
}

StrParams MarketplaceBi::GetCommonStringParams(const Record& record, bool nftState) {
    StrParams texts = ItemFacts::Champ(record, nftState);
    // Only these two are filled in; any other empty field stays as ItemFacts::Champ gave it.
    for (StrField field : {Str13, Str14})
        if (texts[field].IsEmpty()) texts[field] = BiConstants::INVALID_VALUE;
    return texts;
}

std::string MarketplaceBi::GetCommissionFee(const Decimal& price, const Decimal& feePercentage) {
    return ToText(price * feePercentage / 100, "N6");
}

// The percentage applies to the seller's share, so the fees are taken out first: 108 with fees of
// 5 and 3 leaves 100, and the fee is 5, not 5 per cent of 108.
std::string MarketplaceBi::CalculateMarketplaceFeeFromSellPrice(const Decimal& price, const Decimal& marketplaceFee,
                                                                const Decimal& creatorFee) {
    return GetCommissionFee(SaleFees{marketplaceFee, creatorFee}.SellerGets(price), marketplaceFee);
}

std::string MarketplaceBi::CalculateCreatorFeeFromSellPrice(const Decimal& price, const Decimal& marketplaceFee,
                                                            const Decimal& creatorFee) {
    return GetCommissionFee(SaleFees{marketplaceFee, creatorFee}.SellerGets(price), creatorFee);
}

bool MarketplaceBi::IsPasses(const Text& sectionName) {
    // Part of the name is enough, in upper or lower case.
    return ContainsIgnoreCase(sectionName.Str(), MarketplaceTabs::ToUIString(MarketplaceTabs::PASSES));
}

StrParams MarketplaceBi::CommonStringsOf(const Record& record, const Text& sectionName) {
    return IsPasses(sectionName) ? ItemFacts::Pass(record) : GetCommonStringParams(record, false);
}

IntParams MarketplaceBi::CommonIntsOf(const Record& record, const Text& sectionName) {
    IntParams numbers = ItemFacts::Rarity(record);
    if (IsPasses(sectionName)) numbers[Int0] = -1;
    return numbers;
}

FloatParams MarketplaceBi::FloatsOfChamps(const Record& record, const Text& sectionName) {
    return IsPasses(sectionName) ? FloatParams() : ItemFacts::Progress(record);
}

// An item without a price is reported as 0.
Decimal MarketplaceBi::PriceOf(const Record& record) { return ListedPrice(record).value_or(0); }

// Reckons the fees from the given price itself: 100 with fees of 5 and 3 reports 100, 5 and 3. It
// must not get a price that the buyer pays.
StrParams MarketplaceBi::SellerPrice(const Record& record, const Decimal& price) {
    SaleFees fees = FeesOf(record);
    return {{Str17, GameConfigManager::Instance->GetRealCurrencyCode()},
            {Float3AsText, price.ToString()},
            {Float4AsText, GetCommissionFee(price, fees.marketplace)},
            {Float5AsText, GetCommissionFee(price, fees.creator)}};
}

StrParams MarketplaceBi::BuyerPrice(const Record& record) {
    SaleFees fees = FeesOf(record);
    Decimal price = PriceOf(record);
    return {{Str17, GameConfigManager::Instance->GetRealCurrencyCode()},
            {Float3AsText, price.ToString()},
            {Float4AsText, CalculateMarketplaceFeeFromSellPrice(price, fees.marketplace, fees.creator)},
            {Float5AsText, CalculateCreatorFeeFromSellPrice(price, fees.marketplace, fees.creator)}};
}

}
