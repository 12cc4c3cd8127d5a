#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/ui/popup/PopupBase.h"

namespace settings {

/// Says that nobody needs an access code now, and offers a plain invitation. It is made for one showing.
class AccessCodeUnavailablePopup : public PopupBase {
public:
    static constexpr const char* Heading = "OPEN ACCESS";

    Ref<Button> shareButton;
    Ref<Label> descriptionText;

    static Ref<AccessCodeUnavailablePopup> Make();

    void Show(float delay) override;
    void OnHideCompleted() override { Destroy(&Owner()); }

private:
    void OnShareButtonClicked();
};

}
