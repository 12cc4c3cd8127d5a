#pragma once

#include <string>

#include "engine/ui/Button.h"
#include "game/spinner/models/SpinnerModels.h"
#include "game/ui/widgets/InlineTextSpriteData.h"
#include "game/ui/widgets/TaggedTextView.h"

namespace launchpad {
class LoadCurrencyIcon;
}

namespace spinner {

/// On the button of the paid spin: shows its fee, and whether the player can pay it.
class PaidSpinButtonPresenter : public Component {
public:
    Ref<Label> displayText;
    InlineTextSpriteData spriteData;
    /// May be absent.
    Ref<SceneObject> PaidButtonShineMover;
    /// For `SetView`; the last two may be absent.
    Ref<TaggedTextView> _text;
    Ref<Component> layoutGroup;
    Ref<launchpad::LoadCurrencyIcon> loadCurrency;
    /// As `SetInteractable` has last found it.
    bool insufficientCurrency = false;

    /// For a row. Its button is `Get<Button>()`.
    static Ref<PaidSpinButtonPresenter> Make(SceneObject& row);
    void SetInteractable();
    void SetAmount(const std::string& currencyType, int amount);
    /// For a button whose currency is an image beside its text.
    void SetView();

    void OnEnabled() override { SetInteractable(); }

private:
    Routine UpdateSpacingForPaidButton();

    Running spacing_;
};

}
