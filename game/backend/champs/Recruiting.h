#pragma once

#include "game/backend/champs/Prices.h"
#include "game/backend/champs/Treasury.h"

namespace backend {

class RealTime;

/// Champs of the first generation bring new ones: one for each of their recruit slots.
class Recruiting : public Service {
public:
    explicit Recruiting(Backend& backend);

private:
    WebResponse Craft(const Call& call);

    RealTime& realTime_;
    Collections& collections_;
    ItemKinds& kinds_;
    Prices& prices_;
    Treasury& treasury_;
    /// By user and request, for who asks again because none has come.
    Stored<Json> answers_{"recruited"};
};

}
