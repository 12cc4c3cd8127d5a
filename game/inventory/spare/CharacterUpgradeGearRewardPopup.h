/*
 * Declares a popup for one piece of gear whose closing is announced by a static event, so that a
 * listener needs no reference to the popup itself.
 */
#pragma once

#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/character/ItemList.h"
#include "game/character/attributes/CharacterInfoAttributeView.h"
#include "game/ui/popup/PopupBase.h"

namespace character {

// Naming the class is enough here, as this header holds just a reference to it.
class CharacterGearStatsInfo;

/// Presents a piece of gear that came with an upgrade.
class CharacterUpgradeGearRewardPopup : public PopupBase {
public:
    // Carries no gear, so a listener has to know by itself which one was shown.
    static inline Global<Event<>> OnHide;

    Ref<SceneObject> launchpadHeader;
    std::vector<Ref<CharacterInfoAttributeView>> gearAttributeViews;
    Ref<Image> gearImage;
    Ref<Button> collectButton;
    Ref<Label> gearNameText;
    Ref<CharacterGearStatsInfo> gearStatsInfo;

    /// Inactive until it is shown.
    static Ref<CharacterUpgradeGearRewardPopup> Make();

    void ShowPopup(const Item& gear, bool displayCurrencyHeader);

    void OnEnabled() override;
    void OnDisabled() override;
    void OnShowCompleted() override;
    void OnHideCompleted() override;

private:
    void Collect() { Hide(0); }

    // Kept from ShowPopup until the opening has ended, when the header may appear.
    bool displayHeader_ = false;
};

}
