#pragma once

#include "game/backend/champs/Prices.h"
#include "game/backend/champs/Treasury.h"

namespace backend {

/// Champs and gear that their owner breaks up for shards.
class Scrapyard : public Service {
public:
    explicit Scrapyard(Backend& backend);

private:
    WebResponse Scrap(const Call& call);
    Json ScrapChamp(const std::string& userId, Json& champ);
    Json ScrapGear(const std::string& userId, const Json& gear);

    Collections& collections_;
    Prices& prices_;
    Treasury& treasury_;
    /// The answer about each item that is gone, for who asks again because none has come.
    Stored<Json> scrapped_{"scrapped"};
};

}
