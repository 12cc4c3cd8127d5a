/*
 * Builds the progress bar of one tier, lays up to two reward icons over its end and fills it.
 * `Make` creates the parts and sets the colours. `Initialize` can then be called again on the same
 * bar, since it empties the bar and decides about the icons anew. It reads `IsLastTier`, so that
 * has to be set before. The colour is separate and changes only through `SetSliderSprite`.
 */
#include "game/inventory/champ/levelup/TierSliderUI.h"

#include "engine/tween/Tween.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/layout/RebuildAtEndOfFrame.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace character {

namespace {

constexpr int MostIcons = 2;
constexpr float IconSize = 34;

}

Ref<TierSliderUI> TierSliderUI::Make(SceneObject& row) {
    SceneObject& place = Share(Column(row, {.gap = 0}));
    place.name = "Tier";
    return place.Add<TierSliderUI>([&](TierSliderUI& tier) {
        tier.slider = ProgressBar(place, Tone::Accent(), 14);
        tier.sliderImage = tier.slider->fill->Get<Image>();
        tier.regularTierColor = Tone::Accent();
        tier.completedTierColor = Tone::Gold();
        // It lies over the bar's end and takes no room.
        SceneObject& icons = Row(place, {.gap = 0, .align = Align::MiddleRight});
        // The strip has room for both icons, 2 * 34 = 68 wide, and is shifted by one icon's width.
        tier.rewardParent = &Pin(icons, {1, 0.5f}, {IconSize * MostIcons, IconSize}, {-IconSize, 0});
        for (int i = 0; i < MostIcons; ++i) tier.rewardImages.push_back(Icon(icons, "gift", IconSize));
    });
}

void TierSliderUI::Initialize(float value, double tweenDuration, double tweenDelay, const gameContent::Costs* rewards) {
    slider->Set(0);
    bool hasRewards = rewards && !rewards->empty() && !IsLastTier;
    SetRewardParentVisibility(hasRewards);
    if (hasRewards) {
        for (size_t i = 0; i < rewardImages.size(); ++i) {
            // One reward shows the first icon and hides the second; a third reward gets no icon.
            SetVisible(rewardImages[i], i < rewards->size());
            if (i < rewards->size())
                wallet_and_xp::CurrencyIconConfig::Instance()->LoadCurrencyIcon((*rewards)[i], rewardImages[i]);
        }
        RebuildAtEndOfFrame(*this, {rewardParent});
    }
    // A tween left from an earlier call would go on moving the bar. For 0 none is started, as the
    // bar is already empty.
    Tween::Kill(slider);
    if (value != 0) Tween::To(slider, &Slider::Value, &Slider::Set, value, tweenDuration).Delay(tweenDelay);
}

void TierSliderUI::SetSliderSprite(bool isCompleted) {
    SetColor(sliderImage, isCompleted ? completedTierColor : regularTierColor);
}

void TierSliderUI::SetRewardParentVisibility(bool visible) { SetVisible(rewardParent, visible); }

}
