/*
 * Runs the chest screen as a chain in which the end of one animation starts the next step. `Show`
 * blocks input, hides the overlay panels and fades in the background; `DropChest` then brings the
 * chest and the banner, and `OfferTap` enables the button for `OnTap`. `Hide` goes the other way
 * through `FallAway` to `OnClosed`. `disabledPanels` links the two halves: it remembers which
 * panels were hidden, so that just those return.
 */
#include "game/rewards/chest/LootBoxObject.h"

#include "engine/tween/Tween.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/currency/GetDisplayName.h"

namespace rewards {

namespace {

constexpr double GradientBlendTime = 0.15;
// While one of these pages is current, `OnClosed` doesn't raise `OnToastsAllowed`.
constexpr UiPage PagesWithoutToasts[] = {UiPage::Quests, UiPage::BattlePass, UiPage::Spinner, UiPage::SeasonalShop,
                                         UiPage::Profile};

// Whoever waits for a tween must hear of its end, so the app's tweens jump there.
TweenHandle FadeAlone(const Ref<CanvasGroup>& group, float from, float to, float seconds) {
    Tween::CompleteAll();
    group->alpha = from;
    return Tween::Fade(group, to, seconds);
}

void Activate(const std::vector<PanelType>& panels) {
    for (PanelType type : panels) SetVisible(PanelManager::GetRegisteredPanel(type), true);
}

}

void LootBoxObject::Show(LootBoxType kind, std::function<void()> onOpened,
                         std::function<void(LootBoxType)> onLootboxTap) {
    CustomLogger::Log("Toast", "Lootbox collection start");
    onShowComplete = Once(std::move(onOpened));
    lootBoxType = kind;
    onLootboxTapCallback = std::move(onLootboxTap);
    LoadingScreen::ShowScreenBlocker();
    isBlockingInput_ = true;
    tapping_ = tapToOpenButton->onClick.Add([this] { OnTap(); });
    ChooseChest();
    // Has to come before the background fade below: `FadeAlone` completes the running tweens, so a
    // fade started earlier would jump to its end.
    HideAllOverlayCanvas();

    SetVisible(bannerAnimator, false);
    SetVisible(tapToOpenTextSceneObject, false);
    tapToOpenButton->interactable = false;
    backgroundCanvasGroup->alpha = 0;
    Tween::Fade(backgroundCanvasGroup, 1, lootFadeInDuration).OnKill(WhileAlive(this, &LootBoxObject::DropChest));
}

// Goes through the whole list even after a match, so that the other chests are hidden too. If a
// kind is listed twice, the last one wins; if it isn't listed, the preset chest and controller
// stay.
void LootBoxObject::ChooseChest() {
    for (const LootBoxTypeData& model : lootBoxTypeData) {
        model.lootBoxObject->SetActive(false);
        if (model.lootBoxType != lootBoxType) continue;
        chestObject = model.lootBoxObject;
        chestAnimationController = chestObject->Children().front()->Get<ChestAnimationController>();
    }
}

void LootBoxObject::DropChest() {
    SetVisible(bannerAnimator, true);
    chestObject->SetActive(true);
    chestAnimationController->Initialize(WhileAlive(this, [this] { onShowComplete(); }));
    // Uses up the "{0}" in the label's own text, so the name can be filled in once per instance.
    bannerText->text = Fill(bannerText->text, wallet_and_xp::GetDisplayName::GetLootBoxDisplayName(lootBoxType));
    Trigger(bannerAnimator, "Intro");
    StartRoutine(tapToOpenRoutine, OfferTap());
    // Cleared together with the blocker, so that `OnDestroyed` doesn't release it a second time.
    isBlockingInput_ = false;
    LoadingScreen::HideBlocker();
}

Routine LootBoxObject::OfferTap() {
    co_await Seconds(tapToOpenButtonDelay);
    tapToOpenButton->interactable = true;
    // Counts from the moment the button became usable. With the defaults of 2 and 0 the button
    // works after 2 seconds and the text follows at once.
    co_await Seconds(delayToEnableTapTextObject);
    SetVisible(tapToOpenTextSceneObject, true);
}

void LootBoxObject::OnTap() {
    SetVisible(tapToOpenTextSceneObject, false);
    // A tap can come between the two delays; the routine would then still bring up the text over
    // an opening chest.
    tapToOpenRoutine.Stop();
    Trigger(bannerAnimator, "Outro");
    tapToOpenButton->interactable = false;
    chestAnimationController->PlayChestOpeningAnimation();
    if (onLootboxTapCallback) onLootboxTapCallback(lootBoxType);
}

void LootBoxObject::UpdateBackgroundGradient(const Gradient& gradient) {
    // Blends from the colours shown now, which may be halfway through an earlier blend. Only
    // colours change, and only for keys that both gradients have: from three keys to two, the
    // third stays as it is.
    auto blend = [effect = backgroundGradient, from = backgroundGradient->gradient, to = gradient](float part) {
        for (size_t key = 0; key < std::min(from.colorKeys.size(), to.colorKeys.size()); ++key)
            effect->gradient.colorKeys[key].color = Lerp(from.colorKeys[key].color, to.colorKeys[key].color, part);
    };
    // An earlier blend would go on writing to the same keys. It is ended before the new one gets
    // the same target, or the new one would be killed as well.
    Tween::Kill(backgroundGradient);
    Tween::Value(0, 1, GradientBlendTime, blend).Target(backgroundGradient);
}

void LootBoxObject::Hide(std::function<void()> onHidden) {
    onHideComplete = Once(std::move(onHidden));
    chestAnimationController->Close(WhileAlive(this, &LootBoxObject::FallAway));
}

void LootBoxObject::FallAway() {
    // Comes before the sequence for the same reason as in `Show`: its fade completes the tweens
    // that are already running.
    ShowDisabledOverlayCanvas();
    if (auto audio = chestAnimationController->chestAudioPlayer) audio->PlayChestFallAwaySfx();
    TweenSequence()
        .Append(Tween::MoveLocal(chestAnimationController, chestDownPosition, closingDuration).Ease(Ease::InSine))
        .Join(Tween::Fade(backgroundCanvasGroup, 0, lootFadeOutDuration))
        .OnKill(WhileAlive(this, &LootBoxObject::OnClosed));
}

void LootBoxObject::OnClosed() {
    if (std::ranges::count(PagesWithoutToasts, *UiManager::CurrentUiPage) == 0) (*OnToastsAllowed)();
    tapping_ = {};
    // Comes last, because the callback from `LootBoxHandler` destroys this object.
    onHideComplete();
}

void LootBoxObject::HideAllOverlayCanvas() {
    const PanelType top = PanelManager::TopPanel();
    for (PanelType type : overlayPanelsToDisable) {
        if (type == PanelType::LaunchpadPanel && top == PanelType::CharacterInfoPanel) continue;
        Ref<Panel> panel = PanelManager::GetRegisteredPanel(type);
        // Panels that are already hidden aren't noted, so closing the chest doesn't bring up
        // something the player hadn't open.
        if (!panel || !panel->Owner().ActiveInHierarchy()) continue;
        disabledPanels.push_back(type);
        // Only the top panel is seen to fade; the ones beneath it vanish at once.
        if (type != top) {
            SetVisible(panel, false);
            continue;
        }
        // It is opaque again for whoever shows it next, also if it isn't on top by then.
        auto group = panel->Owner().GetOrAdd<CanvasGroup>();
        FadeAlone(group, group->alpha, 0, lootFadeInDuration).OnKill([self = Ref(this), group] {
            group->alpha = 1;
            if (self) SetVisible(group, false);
        });
    }
}

void LootBoxObject::ShowDisabledOverlayCanvas() {
    // Empties the list while taking it, so that `OnDestroyed` finds nothing left to restore after
    // a normal close.
    std::vector<PanelType> panels = std::exchange(disabledPanels, {});
    Ref<Panel> top = PanelManager::LastShownPanel();
    // If the top panel isn't one of those hidden, there is nothing to fade in and they all return
    // at once. Otherwise the others wait until the top one is opaque, so they don't show through
    // it.
    if (!top || std::ranges::count(panels, PanelManager::TopPanel()) == 0) return Activate(panels);
    SetVisible(top, true);
    FadeAlone(top->Owner().GetOrAdd<CanvasGroup>(), 0, 1, lootFadeOutDuration).OnKill([panels] { Activate(panels); });
}

// When it goes before its time, the player isn't left before a blocked or empty screen.
void LootBoxObject::OnDestroyed() {
    if (isBlockingInput_) LoadingScreen::HideBlocker();
    if (std::ranges::count(disabledPanels, PanelManager::TopPanel()) > 0) Activate({PanelManager::TopPanel()});
}

}
