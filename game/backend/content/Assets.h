#pragma once

#include "game/backend/Backend.h"

namespace backend {

/// Pictures and other files, from the content's folder "backend/assets".
class Assets : public Service {
public:
    explicit Assets(Backend& backend);

    static bool Has(const std::string& file);
};

}
