/*
 * Slides or fades a panel of champ details in and out and fills it with the stats of one champ.
 * `SelectCharacter` first raises `ShowDetails`, then stores the champ and starts the bars.
 * `Choose` raises `ShowDetails` again to close, then reports the stored champ as the new
 * selection, so a champ has to be set before either button is used.
 */
#include "game/launchpad/home/selector/CharacterSelector.h"

#include "engine/input/Input.h"
#include "engine/tween/Tween.h"
#include "engine/ui/CanvasGroup.h"
#include "game/battle/bi/PlaygroundBi.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/NftExtensions.h"
#include "game/gear/GearAbilityManager.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/lobby/ILaunchpadPanel.h"

namespace launchpad {

using gear::GearAbilityManager;

void CharacterSelector::OnFrame() {
    if (!hidePopupOnClickOut_ || !Input::Current->Held() || !uiHolder->ActiveSelf()) return;
    if (!uiHolder->Get<Rect>()->Contains(Input::Current->Position())) ShowPopup(false);
}

void CharacterSelector::ShowPopup(bool show) {
    Ref<CanvasGroup> group = Owner().GetOrAdd<CanvasGroup>();
    Tween::Kill(group);
    if (show) uiHolder->SetActive(true);
    // The holder is switched on before the fade in, but switched off only once the fade out has
    // ended.
    Tween::Fade(group, show ? 1 : 0, 0.1).OnComplete([holder = uiHolder, show] { SetVisible(holder, show); });
}

void CharacterSelector::Show(bool show, bool withAnim) {
    constexpr double SlideSeconds = 0.2;
    Ref<Rect> panel = uiHolder->Get<Rect>();
    Trigger(anim, show ? "Show" : "Hide");
    Tween::Kill(panel);
    confirmButton->SetActive(!IsCharacterFilterRequired);
    selectAndPlayButton->SetActive(IsCharacterFilterRequired);
    if (auto lobby = ILaunchpadPanel::Registered()) show ? lobby->HideFooter(false) : lobby->ShowFooter(false);

    // The anchors span exactly one parent width: x runs from 0 to 1 when shown and from -1 to 0
    // when hidden, just beyond the left edge.
    Vec2 min(show ? 0 : -1, 0), max = min + Vec2(1);
    if (!withAnim) {
        panel->anchorMin = min;
        panel->anchorMax = max;
        // Without animation the view event is not sent and the stats popup is left as it is.
        return;
    }
    Tween::AnchorMin(panel, min, SlideSeconds);
    Tween::AnchorMax(panel, max, SlideSeconds);
    if (!show) return;
    if (const auto& champ = SelectedCharacterModelInfoData)
        PlaygroundNftInfoBI("view_open", "nft_options", NftExtensions::GetNftBiStringDictionary(*champ)).Send();
    // Only the first animated show after a `Choose` lets the stats grow from zero width and
    // height; later ones find the flag set and stop here.
    if (std::exchange(areCharactersStatsShowing_, true)) return;
    statsPopupParent->Place().SetLocalScale({0, 0, 1});
    Tween::Scale(statsPopupParent, 1, panelSlideDuration);
}

void CharacterSelector::SetCharacter(const character::Item& champ) {
    SelectedCharacterModelInfoData = champ;
    // The stat getters below take no champ, so the abilities must be set up for this one before
    // they are read.
    GearAbilityManager::Instance->InitializeGearAbilities(champ, true, true, false, false);
    auto config = champ->CharacterConfig();
    SetText(description, config && config->display ? config->display->Description.Str() : "");
    CountUp(movement, GearAbilityManager::Mobility());
    CountUp(stamina, GearAbilityManager::Stamina());
    CountUp(power, GearAbilityManager::Power());
    CountUp(accuracy, GearAbilityManager::Accuracy());
    CountUp(crit, GearAbilityManager::Crit());
}

// A value of 45 ends with the right anchor at 45 / 60 = 0.75. The tween runs on a plain number, so
// `Target` ties it to the fill; that is how `Kill` finds it when another champ is picked midway.
void CharacterSelector::CountUp(const Stat& stat, float value) {
    Tween::Kill(stat.fill);
    Tween::Value(0, value, panelSlideDuration, [stat](float reached) {
        stat.fill->anchorMax = {reached / FullBar, 1};
        stat.text->text = Fill("{0:0}", reached);
    }).Target(stat.fill);
}

void CharacterSelector::SelectCharacter(const character::Item& champ) {
    ShowDetails(true, false);
    SetCharacter(champ);
}

void CharacterSelector::Choose(bool play) {
    ShowDetails(false, play);
    character::CharacterDataHandler::CharacterSelectionChanged(SelectedCharacterModelInfoData);
    areCharactersStatsShowing_ = false;
}

}
