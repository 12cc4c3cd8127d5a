#pragma once

#include "game/backend/Backend.h"

namespace backend {

/// Keeps the latest log that each user has sent, as "logs/{user}.txt". The address for it is good for one file.
class LogFiles : public Service {
public:
    explicit LogFiles(Backend& backend);

private:
    WebResponse Store(const Call& call);

    /// By the secret end of an address that wasn't used yet.
    OrderedMap<std::string, std::string> owners_;
};

}
