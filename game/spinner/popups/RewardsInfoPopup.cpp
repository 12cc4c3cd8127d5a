/*
 * Builds the list of chances anew from the shared wheel model whenever it is shown, so it follows
 * a config that changed in between. Show and Hide also report to onInfoShow, with the listed slots
 * or with an empty text.
 */
#include "game/spinner/popups/RewardsInfoPopup.h"

#include "engine/ui/ContentSizeFitter.h"
#include "game/spinner/models/ComponentExtensions.h"
#include "game/spinner/models/ModelLocator.h"
#include "game/ui/build/Build.h"

namespace spinner {

Ref<RewardsInfoPopup> RewardsInfoPopup::Make(SceneObject& parent) {
    PopupCard card = MakeCard("RewardsInfoPopup", {.title = "Your chances", .close = true});
    card.root.SetActive(false);
    card.root.SetParent(&parent);
    card.buttons.SetActive(false);
    // The fitter would work against the height that UpdateBgSizeAccordingToRewards sets.
    card.card.Get<ContentSizeFitter>()->SetEnabled(false);
    Animate(card);
    return card.root.Add<RewardsInfoPopup>([&](RewardsInfoPopup& popup) {
        popup.bg = card.card.Get<Rect>();
        popup._content = &List(Grow(card.body), {.gap = 10});
        // The template stands in the button row that was switched off above, so only its clones in
        // the content are seen.
        popup._template = RewardInfo::Make(card.buttons);
        card.close->onClick.Add(&popup, &RewardsInfoPopup::Hide);
    });
}

void RewardsInfoPopup::Show() {
    const auto& slots = ModelLocator::Above(*this).GetOrCreate<WheelConfigModel>()->Slots;
    ComponentExtensions::ClearChildren(*_content);
    std::string list;
    for (int number = 1; const auto& slot : slots) {
        Clone(&_template->Owner(), _content)->Get<RewardInfo>()->Set(slot);
        // Adds an entry such as "1:VirtualCurrency-50-20," with number, type, amount and chance;
        // the last one keeps its comma too.
        list += Fill("{0}:{1}-{2}-{3},", number++, slot.rewardType.Str(), slot.amount, slot.probability);
    }
    UpdateBgSizeAccordingToRewards(slots.size());
    (*onInfoShow)(list, true);
    Owner().SetActive(true);
}

void RewardsInfoPopup::Hide() {
    (*onInfoShow)("", false);
    Owner().SetActive(false);
}

void RewardsInfoPopup::UpdateBgSizeAccordingToRewards(size_t slots) {
    // Three slots give 3 * 98 + 200 = 494; eight would give 984 and are held at 900.
    bg->sizeDelta.y = std::min(static_cast<float>(slots) * REWARD_TEMPLATE_HEIGHT + BG_DEFAULT_HEIGHT, BG_MAX_HEIGHT);
}

}
