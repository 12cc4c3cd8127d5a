#pragma once

#include "game/shop/popups/DropRateDto.h"
#include "game/shop/popups/DropsInfoUI.h"
#include "game/ui/build/PopupCard.h"

namespace shop {

/// Lists the drop rates that an offer names. It is kept, and can be shown again.
class DropRatePopup : public PopupBase {
public:
    Ref<DropsInfoUI> dropsInfoTemplate;
    Ref<SceneObject> scrollArea, parentToInstantiate;

    static Ref<DropRatePopup> Make();

    using PopupBase::Show;
    void Show(const std::vector<DropRateDto>& dropsList);
    void OnHideCompleted() override;
};

}
