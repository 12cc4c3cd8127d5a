#pragma once

#include "engine/object/Ref.h"
#include "game/Namespaces.h"

namespace launchpad {

/// What a sub-tab shows.
class ITabInfo {
public:
    virtual ~ITabInfo() = default;
    virtual void Reset() = 0;
};

/// Knows the content of the open sub-tab, and resets the one that is left.
class ITabInfoChanger {
public:
    Ref<ITabInfo> PreviousTabInfo, CurrentTabInfo;

    virtual ~ITabInfoChanger() = default;
    virtual void ChangeTab(Ref<ITabInfo> tabInfo) = 0;
};

}
