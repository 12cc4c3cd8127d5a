#pragma once

#include <memory>
#include <string>

#include "engine/scene/SceneObject.h"
#include "engine/tween/TweenHandle.h"
#include "game/Namespaces.h"

namespace character {
struct CharacterModelInfoData;
}
namespace engine {
class CanvasGroup;
class Label;
}

namespace ui {

/// Tells why a tab of a champ's screen is closed to this champ.
class TabUnavailableTooltip : public Component {
public:
    /// What scales; its own object when the scene sets none.
    Ref<SceneObject> tooltipRoot;
    Ref<Label> descriptionText;
    std::string boldDescriptionFont;
    std::shared_ptr<character::CharacterModelInfoData> infoData;
    Ref<CanvasGroup> canvasGroup;
    /// What the derived kind shows, for analytics.
    std::string ErrorMessageDisplayedForBI;

    void Show(std::shared_ptr<character::CharacterModelInfoData> champ);
    /// It is switched off when it has shrunk.
    void Hide();

    void OnCreated() override;

protected:
    /// Fills `descriptionText` for `infoData`.
    virtual void SetDescriptionText() = 0;

private:
    Ref<SceneObject> Root() const { return tooltipRoot ? tooltipRoot : Ref(&Owner()); }

    TweenHandle motion_;
};

}
