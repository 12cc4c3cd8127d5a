#pragma once

#include <functional>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Label.h"
#include "game/common/lifetime/Once.h"
#include "game/gameContent/data/LootBoxType.h"
#include "game/rewards/chest/ChestAnimationController.h"
#include "game/ui/panel/PanelType.h"
#include "game/ui/theme/CurveGradient.h"

namespace rewards {

struct LootBoxTypeData {
    LootBoxType lootBoxType{};
    /// Its first child has the `ChestAnimationController`.
    Ref<SceneObject> lootBoxObject;
};

/// The screen on which a chest drops in, is tapped open, and closes again. If it is destroyed before that, its
/// callbacks come all the same.
class LootBoxObject : public Component {
public:
    static constexpr const char* Template = "rewards/chest";
    /// A chest has gone from a page on which the toasts of quests may show.
    static inline Global<Event<>> OnToastsAllowed;

    std::vector<LootBoxTypeData> lootBoxTypeData;
    /// For kinds that aren't listed.
    Ref<SceneObject> chestObject;
    Ref<ChestAnimationController> chestAnimationController;
    Ref<SceneObject> tapToOpenTextSceneObject;
    Ref<Button> tapToOpenButton;
    Ref<Animator> bannerAnimator;
    /// With "{0}" for the box's name.
    Ref<Label> bannerText;
    /// From the drop until it can be tapped, and from then until it says so.
    float tapToOpenButtonDelay = 2, delayToEnableTapTextObject = 0;
    Ref<CanvasGroup> backgroundCanvasGroup;
    Ref<CurveGradient> backgroundGradient;
    /// Where the chest falls at the end.
    Vec3 chestDownPosition{0};
    float closingDuration = 0, lootFadeOutDuration = 0, lootFadeInDuration = 0;
    std::vector<PanelType> overlayPanelsToDisable{PanelType::LaunchpadPanel, PanelType::ChallengeLobbyPanel,
                                                  PanelType::BattlePassPanel};

    /// The first callback comes when the chest is open.
    void Show(LootBoxType kind, std::function<void()> onOpened, std::function<void(LootBoxType)> onLootboxTap);
    void Hide(std::function<void()> onHidden);
    void UpdateBackgroundGradient(const Gradient& gradient);
    void OnTap();

    void OnDestroyed() override;

private:
    void ChooseChest();
    void DropChest();
    Routine OfferTap();
    void FallAway();
    void OnClosed();
    void HideAllOverlayCanvas();
    void ShowDisabledOverlayCanvas();

    LootBoxType lootBoxType{};
    Once onShowComplete, onHideComplete;
    std::function<void(LootBoxType)> onLootboxTapCallback;
    std::vector<PanelType> disabledPanels;
    Running tapToOpenRoutine;
    Subscription tapping_;
    bool isBlockingInput_ = false;
};

}
