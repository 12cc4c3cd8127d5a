#pragma once

#include "game/backend/Backend.h"

namespace backend {

/// Whoever signs in with this number is grown up and has money, so that contests for cash can be tried.
class SampleAccount : public Service {
public:
    static constexpr const char* Phone = "+15550100099";

    explicit SampleAccount(Backend& backend);
};

}
