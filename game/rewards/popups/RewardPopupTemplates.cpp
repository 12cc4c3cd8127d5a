/*
 * Builds in code the popups for recruit passes and new gear slots, and the stage for a slot's
 * unlock animation. RegisterPopup stores a maker under the address that the popup's type names in
 * Template. When run, the maker builds a card, sets the title and the collect button, and leaves
 * the body to the fill function of that type. The animation takes another way: it is built at
 * once, inside the parent that the caller hands over.
 */
#include "game/rewards/popups/RewardPopupTemplates.h"

#include "engine/ui/Widgets.h"
#include "game/rewards/Glitter.h"
#include "game/rewards/popups/GearSlotUnlockAnimation.h"
#include "game/rewards/popups/MintPassRewardPopup.h"
#include "game/rewards/popups/NewGearSlotRewardPopup.h"
#include "game/ui/build/Build.h"

namespace rewards {

namespace {

void FillPass(MintPassRewardPopup& popup, PopupCard& card) {
    popup.popupHeader = &card.header;
    popup.popupLabelText = Write(card.body, "You have earned", Normal, Tone::Dim());
    ShiningIcon(card.body, "recruit_pass", 220, Tone::Gold());
    // Starts empty, because the amount isn't known while the card is built; the popup keeps the
    // label so that it can be filled in.
    popup.amountText = WriteLine(card.body, "", Large, Tone::Gold());
}

// Of the body the popup gets only the image to work with; the two lines of text are fixed.
void FillGearSlot(NewGearSlotRewardPopup& popup, PopupCard& card) {
    Write(card.body, "Your champ can wear more", Normal, Tone::Dim());
    popup.rewardImage = ShiningIcon(card.body, "backpack", 220, Tone::Accent());
    WriteLine(card.body, "NEW GEAR SLOT", Large, Tone::Gold());
}

template <class Popup>
void RegisterPopup(void (*fill)(Popup&, PopupCard&)) {
    // The maker runs after this function has returned, so it copies the pointer to the fill
    // function instead of referring to the parameter.
    Templates::Register(Popup::Template, [fill] {
        const CardStyle style{.title = "REWARD", .order = SortingOrder::Rewards};
        auto made = MakeFeaturePopup<Popup>(std::string(TypeName<Popup>()), style, [&](Popup& popup, PopupCard& card) {
            popup.titleText = card.title;
            popup.collectButton = Share(Tappable(card.buttons, "Collect", Tone::Good()));
            // Comes last, so a fill function finds the title and the button already set.
            fill(popup, card);
        });
        return Ref<SceneObject>(&made->Owner());
    });
}

}

void RegisterRewardPopupTemplates() {
    // The popup's type is deduced from the first parameter of the fill function, so another popup
    // needs a fill function, a Template in its class and a line here.
    RegisterPopup(FillPass);
    RegisterPopup(FillGearSlot);
}

Ref<GearSlotUnlockAnimation> MakeGearSlotUnlockAnimation(SceneObject& parent) {
    SceneObject& stage = Stretch(MakeWidget<Rect>("SlotUnlock", parent)->Owner());
    return stage.Add<GearSlotUnlockAnimation>([&](GearSlotUnlockAnimation& animation) {
        animation.blocker = &Cover(stage, Tone::Shade, "Blocker")->Owner();
        animation.sunBurstImage = Sunburst(stage, 620, Tone::Gold());
        const Spray confetti{.count = 40, .size = 22, .speed = 450, .rise = 800, .gravity = 900, .motley = true};
        animation.confetti = &Sparks(stage, "", confetti, 2)->Owner();
        animation.unlockText = Write(stage, "", Large + 4);
        animation.unlockText->alignment = Align::Center;
        // Above the middle: the slot comes from below and returns there.
        Pin(animation.unlockText->Owner(), Vec2(0.5f), {660, 180}, {0, 370});
        for (SceneObject* part :
             {animation.blocker.Get(), &animation.sunBurstImage->Owner(), &animation.unlockText->Owner()})
            part->SetActive(false);
    });
}

}
