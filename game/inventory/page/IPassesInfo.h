#pragma once

#include "game/launchpad/tabs/ITabInfoChanger.h"

namespace inventory {

/// The inventory's list of passes.
class IPassesInfo : public launchpad::ITabInfo {
public:
    virtual void Initialize() = 0;
};

}
