#pragma once

#include <memory>

#include "engine/app/Global.h"
#include "game/Namespaces.h"

namespace core {

/// The phone's back key does nothing as long as one of these lives: in a routine's frame, or in a `std::optional`.
class BackKeyBlock {
public:
    static bool AnyHeld() { return (*shared_).use_count() > 1; }

private:
    static inline Global<std::shared_ptr<bool>> shared_{[] { return std::make_shared<bool>(); }};

    std::shared_ptr<bool> share_ = *shared_;
};

}
