#pragma once

#include "game/backend/champs/ItemKinds.h"
#include "game/backend/champs/Training.h"
#include "game/backend/market/Market.h"

namespace backend {

/// Simulated sellers and buyers, so that the market is never empty. Where `Rules::hasTraders` lets them, they come when
/// somebody first looks at it. Once it doesn't, players can still buy what they have left there.
class Traders : public Service {
public:
    static constexpr int Champs = 40, Passes = 15;
    /// How often one of their offers is sold to one of them, and another one gets dearer.
    static constexpr int64_t SecondsBetweenChanges = 45;

    explicit Traders(Backend& backend);

    /// What one of them would take for it at most when he buys; sellers ask for less.
    static Decimal MostFor(const Json& item);

private:
    void Turn();
    void FillMarket();
    void BuyFromPlayers();
    void ChangeOffers();
    void Sell(Json item);
    Json NewChamp() const;
    std::vector<const Sale*> Offers(bool byTraders) const;

    Backend& backend_;
    Collections& collections_;
    ItemKinds& kinds_;
    Market& market_;
    Training& training_;
    int64_t nextTurnAt_ = 0, nextChangeAt_ = 0;
    /// They have looked at what players offered before then.
    int64_t seenUntil_ = 0;
};

}
