/*
 * The contract between a tab controller and one tab of its row: the controller hands itself and an
 * index to the tab, then reads and sets its state, while selections come back through the event.
 */
#pragma once

#include "engine/data/Text.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"

namespace ui {

class TabController;

/// One tab of a row.
class ITabItem {
public:
    virtual ~ITabItem() = default;

    /// Index, name, and whether the tab was available.
    virtual Event<int, Text, bool>& OnTabSelected() = 0;
    virtual int TabIndex() const = 0;
    virtual bool IsSelected() const = 0;
    virtual void SetIsSelected(bool selected) = 0;
    // Separate from being selected: the event also carries this state, so a listener can turn down
    // a tab that isn't available.
    virtual bool TabAvailable() const = 0;
    virtual void SetTabAvailable(bool available) = 0;
    virtual Text TabName() const = 0;
    virtual void SetTabName(Text name) = 0;

    virtual void Initialize(Ref<TabController> controller, int tabIndex) = 0;
    virtual void Show() = 0;
    virtual void Hide() = 0;
    virtual void SetTabVisibility(bool visible) = 0;
    virtual void SetTabTitle(const std::string& title) = 0;
};

}
