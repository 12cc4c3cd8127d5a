#pragma once

#include <string>

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace engine {
class Label;
class LayoutGroup;
}

namespace ui {

/// Base of the banners that mark a card as new. Each kind decides what counts as new.
class NewBannerInfo : public Component {
public:
    Ref<SceneObject> newBanner;
    Ref<Label> bannerText;
    Ref<LayoutGroup> layoutGroup;

    bool IsActive() const { return newBanner && newBanner->ActiveSelf(); }
    Ref<SceneObject> NewBanner() const { return newBanner; }

    virtual void Initialize(bool conditionsToMeet);
    virtual void MarkSeen();

    void SetBannerVisibility(bool visible);
    /// The card's layout follows at the end of the frame.
    void SetBannerText(const std::string& text);

protected:
    NewBannerInfo() = default;

private:
    Routine RebuildLayout();
};

}
