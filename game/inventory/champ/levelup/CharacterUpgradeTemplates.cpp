// What the offer of a champ's next grade and its popup are made of.

#include "engine/ui/LayoutGroup.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/inventory/champ/levelup/CharacterLevelInfoView.h"
#include "game/inventory/champ/levelup/CharacterUpgradeConfirmPopup.h"
#include "game/inventory/champ/levelup/CharacterUpgradeInfoView.h"
#include "game/rewards/Glitter.h"
#include "game/ui/build/Build.h"
#include "game/ui/effects/ButtonEffects_JumpStretchSqueeze.h"
#include "game/ui/theme/CollectionHue.h"

namespace character {

namespace {

using rewards::Sparks;
using rewards::UpgradeRewardsUITemplate;

/// Switched off, to be copied.
Ref<UpgradeRewardsUITemplate> MakeRow(SceneObject& parent) {
    SceneObject& row = Row(parent, {.gap = 12, .inset = 12, .color = Tone::Back(), .align = Align::MiddleLeft});
    row.SetActive(false);
    return row.Add<UpgradeRewardsUITemplate>([&](UpgradeRewardsUITemplate& view) {
        view.background = row.Get<Image>();
        view.background->catchesTouches = false;
        view.RewardTypeIcon = Icon(row, "gift", 48);
        view.rewardAmount = WriteLine(row, "", Normal);
    });
}

// Builds the upper part: the champ's name, his picture and beside it a column with his level and
// next grade. It must run before anything that uses popup.levelInfoView, which is made here.
void FillChamp(CharacterUpgradeConfirmPopup& popup, PopupCard& card) {
    popup.titleText = card.title;
    popup.champNameText = FixSize(WriteLine(card.body, "", Large, Tone::Gold()), {-1, 48});
    SceneObject& row = Row(card.body, {.gap = 24, .align = Align::Center});
    popup.characterImage = Icon(row, "champs", 200);
    popup.characterImage->preserveAspect = true;
    SceneObject& column = Grow(Column(row, {.gap = 14}));
    // The view is made without its own stars, tiers and reward line; the popup lays out labels
    // itself and hands them over through nextLevelText, gradesInfo and, in FillConfirmPopup,
    // rewardText.
    popup.levelInfoView = CharacterLevelInfoView::Make(column, {.stars = false, .tiers = false, .reward = false});
    popup.levelInfoView->nextLevelText = WriteLine(column, "", Small, Tone::Dim());
    popup.nextTierText = &popup.levelInfoView->nextLevelText->Owner();
    SceneObject& grade = Row(column, {.gap = 12});
    WriteLine(grade, "Next grade", Small, Tone::Dim());
    popup.levelInfoView->gradesInfo = CharacterGradesInfo::Make(grade, 36);
    popup.levelInfoView->showNextAvailableGrade = true;
    // The whole row is kept, not just the grades, so that the caption goes too when the row is
    // hidden.
    popup.gradesParent = &grade;
}

void FillConfirmPopup(CharacterUpgradeConfirmPopup& popup, PopupCard& card) {
    card.root.SetActive(false);
    // Parts are added to the body in the order they are to stand: champ, reward line, rewards,
    // costs.
    FillChamp(popup, card);
    popup.levelInfoView->rewardText = WriteLine(card.body, "", Small, Tone::Dim());
    popup.upgradeRewardsViewHolder = &popup.levelInfoView->rewardText->Owner();
    SceneObject& rewards = Column(card.body, {.gap = 8});
    popup.upgradeRewardsContentParent = &rewards;
    // The template sits in the same column that is kept as the parent for rewards, so clearing
    // that column of all its children would remove the template too. The costs row below is built
    // the same way.
    popup.upgradeRewardsTemplate = MakeRow(rewards);
    SceneObject& costs = Row(card.body, {.gap = 12, .align = Align::Center});
    popup.upgradeCostsContentParent = &costs;
    popup.upgradeCostTemplate = MakeRow(costs);
    // Text keeps its usual tone when funds fall short; it is the background that turns to the bad
    // one.
    popup.insufficientFundsUpdateCostColor = Tone::Text();
    popup.insufficientFundsCostBGColor = Tone::Bad();
    popup.closeButton = card.close;
    popup.upgradeButton = Share(Tappable(card.buttons, "CONFIRM", Tone::Gold()));
    popup.upgradeButtonText = LabelOf(popup.upgradeButton);
}

}

void CharacterUpgradeConfirmPopup::Register() {
    Templates::Register(Template, [] {
        // The hue has to be a named local: it lives until the lambda returns, so it covers the
        // Tone colours picked while the popup is filled.
        AreaHue hue(inventory::CollectionHue::Champs);
        const CardStyle style{.title = "UPGRADE", .close = true};
        return Ref<SceneObject>(
            &MakeFeaturePopup<CharacterUpgradeConfirmPopup>("ChampUpgrade", style, FillConfirmPopup)->Owner());
    });
}

Ref<CharacterUpgradeInfoView> CharacterUpgradeInfoView::Make(SceneObject& parent) {
    SceneObject& box = Column(parent, {.gap = 0});
    box.name = "Upgrade";
    return box.Add<CharacterUpgradeInfoView>([&](CharacterUpgradeInfoView& view) {
        SceneObject& offer = Column(box, {.gap = 12});
        // The offer is a child of the box that carries the view, so it can be switched off while
        // the view itself stays on.
        view.content = &offer;
        // The sparks come out from behind the button.
        SceneObject& place = Column(offer, {.gap = 0});
        view.upgradeButtonConfettiParent =
            &Sparks(place, "star", {.count = 6, .size = 30, .speed = 420, .rise = 160, .gravity = 200}, 1.4f, true)
                 ->Owner();
        view.upgradeButtonConfettiVFX =
            Sparks(place, "confetti", {.count = 40, .size = 40, .speed = 700, .rise = 300, .gravity = 900}, 1.2f);
        view.upgradeButtonConfettiVFXParent = &view.upgradeButtonConfettiVFX->Owner();
        // Added after both sparks to the same parent, which is what puts it in front of them.
        view.upgradeButton = Tappable(place, "UPGRADE", Tone::Gold());
        view.upgradeFeeText = LabelOf(view.upgradeButton);
        view.upgradeButtonEffects = view.upgradeButton->Owner().Add<ButtonEffects_JumpStretchSqueeze>([](auto& hops) {
            hops.activeOnStartup = false;
            hops.loopDelay = 2.5f;
            hops.jumpPower = 12;
        });
        // The results screen hides this line and empties the reference, so code that writes to it
        // must bear with there being none.
        view.upgradeToEarnMoreText = WriteLine(offer, "", Small, Tone::Dim());
        view.upgradeToEarnMoreText->alignment = Align::Center;
    });
}

}
