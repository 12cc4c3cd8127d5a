#pragma once

#include "engine/ui/LayoutElement.h"
#include "game/Namespaces.h"

namespace launchpad {

/// Switches its object's own size wish on when the object has come out wider than that. It looks once.
class LimitUIItemWidth : public Component {
public:
    Ref<LayoutElement> layoutElement;
    bool isReady = false;

    void OnFrame() override {
        if (std::exchange(isReady, true) || !layoutElement) return;
        auto rect = Get<Rect>();
        auto own = Get<LayoutElement>();
        if (rect && own && own->preferredWidth < rect->Width()) own->SetEnabled(true);
    }
};

}
