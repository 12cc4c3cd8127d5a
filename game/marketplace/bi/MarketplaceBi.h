#pragma once

#include "engine/data/Decimal.h"
#include "game/bi/BiTables.h"
#include "game/character/bi/ItemFacts.h"

namespace marketplace {

/// Base of what the market reports: what all its events say of an item.
class MarketplaceBi : public BiEvent {
public:
    using Record = character::CharacterModelInfoData;
    using ItemFacts = character::ItemFacts;

    MarketplaceBi();

    /// Of a champ; the flag is for the one in use. What he lacks reads "-1".
    static StrParams GetCommonStringParams(const Record& record, bool nftState);

    // Fees as texts with six decimals.

    static std::string GetCommissionFee(const Decimal& price, const Decimal& feePercentage);
    // These take a price that has both fees in it.
    static std::string CalculateMarketplaceFeeFromSellPrice(const Decimal& price, const Decimal& marketplaceFee,
                                                            const Decimal& creatorFee);
    static std::string CalculateCreatorFeeFromSellPrice(const Decimal& price, const Decimal& marketplaceFee,
                                                        const Decimal& creatorFee);

protected:
    /// The event of that name, with what is given.
    void Send(std::string_view name, BiSlots slots);

    static bool IsPasses(const Text& sectionName);
    /// The kind that the section shows.
    static StrParams CommonStringsOf(const Record& record, const Text& sectionName);
    /// Passes have their number set to -1.
    static IntParams CommonIntsOf(const Record& record, const Text& sectionName);
    /// Passes have none.
    static FloatParams FloatsOfChamps(const Record& record, const Text& sectionName);
    static Decimal PriceOf(const Record& record);
    /// Currency and price, with the fees that come on top of it.
    static StrParams SellerPrice(const Record& record, const Decimal& price);
    /// The same for a price with the fees in it.
    static StrParams BuyerPrice(const Record& record);
};

}
