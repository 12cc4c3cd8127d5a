/*
 * Shows one reward, or a closed gift box, as an icon with texts for amount, factor and time. List
 * clones this view and fills the clones. Initialize makes the basic parts visible again, lets a
 * Show method write the texts by reward type, loads the icon and activates the view. The gift path
 * instead sets a box sprite, fills the tooltip and turns on the button that opens it. Initialize
 * also stores the type, currency and amount that CollectReward reads later, so it has to run
 * first.
 */
#include "game/challenges/screens/rewards/ChallengeRewardView.h"

#include "engine/scene/Clone.h"
#include "engine/tween/Tween.h"
#include "engine/ui/Layout.h"
#include "engine/ui/Widgets.h"
#include "game/challenges/screens/rewards/ChallengeRewardToolTip.h"
#include "game/challenges/screens/rewards/RewardLooks.h"
#include "game/core/text/StringExtensions.h"
#include "game/rewards/flight/RewardAnimDestinationSelector.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/effects/ClipSwell.h"
#include "game/ui/layout/RebuildAtEndOfFrame.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace challenges {

using namespace gameContent;
using spinner::RewardsConfig;

namespace {

bool HoldsGear(const RewardsList& reward) {
    return reward.Reward && reward.Reward->CharacterType == RewardCharacterType::GEAR;
}

Ref<Label> Line(SceneObject& parent, float size, Color color = Tone::Text()) {
    Ref<Label> line = WriteLine(parent, "", size, color);
    line->alignment = Align::Center;
    line->bold = true;
    line->fontSizeMin = 14;
    return line;
}

// The strength is keyed by clip name, so "Pulse" has to be spelled the same in the swell and in
// the controller.
Ref<Animator> AddPulse(SceneObject& object) {
    object.Add<launchpad::ClipSwell>([](launchpad::ClipSwell& swell) { swell.strengths = {{"Pulse", 0.12f}}; });
    return object.Add<Animator>([](Animator& made) {
        made.controller = std::make_shared<AnimatorController>(
            AnimatorController{.clips = {{"Reset"}, {.name = "Pulse", .loop = true}}});
    });
}

}

Ref<ChallengeRewardView> ChallengeRewardView::Make(SceneObject& parent, float size) {
    SceneObject& root = FixSize(MakeWidget<Rect>("Reward", parent, Vec2(size))->Owner(), Vec2(size));
    root.SetActive(false);
    return root.Add<ChallengeRewardView>([&](ChallengeRewardView& view) {
        const Vec2 line(size, size * 0.3f);
        float fontSize = size * 0.24f;
        // The cast drops the fraction: a size of 90 gives 21.6 and stores 21, which Initialize
        // then applies to the amount label.
        view.defaultRewardFontSize = static_cast<int>(fontSize);
        view.singleRewardIconSize = Vec2(size * 0.72f);
        view.rewardIcon = Icon(root, "gift");
        Pin(view.rewardIcon->Owner(), {0.5f, 0.5f}, Vec2(size * 0.62f), {0, size * 0.14f});
        view.animator = AddPulse(view.rewardIcon->Owner());

        SceneObject& amount = Pin(MakeWidget<Rect>("Amount", root)->Owner(), {0.5f, 0}, line);
        // Both fields hold the parent of the amount label, so hiding rewardAmountText hides the
        // label too, whatever the label's own state.
        view.rewardAmountParent = view.rewardAmountText = &amount;
        view.rewardAmountLabel = Line(amount, fontSize);
        Stretch(view.rewardAmountLabel->Owner());
        view.rewardDurationFooter = Line(root, fontSize, Tone::Dim());
        Pin(view.rewardDurationFooter->Owner(), {0.5f, 0}, line);
        view.rewardDurationLabel = Line(root, fontSize, Tone::Gold());
        Pin(view.rewardDurationLabel->Owner(), {1, 1}, {size * 0.4f, line.y});
        view.separator = &Pin(Divider(root), {0, 0.5f}, {2, size * 0.6f}, {-4, 0});
        view.separator->SetActive(false);

        view.giftIconBtn = MakeTappable(Stretch(MakeWidget<Rect>("Gift", root)->Owner()));
        // The bubble hangs beside the button under the root, not inside it, so switching the
        // button off does not take the bubble with it.
        view.toolTip = ChallengeRewardToolTip::Make(view.giftIconBtn->Owner());
        view.rewardAnimDestinationSelector = root.Add<RewardAnimDestinationSelector>(
            [&](RewardAnimDestinationSelector& selector) { selector._ui_Reward = root.Add<UI_Reward>(); });
    });
}

// This view is just the pattern; it is neither filled nor activated here. A gift box gives a
// single view, whatever the limit in the listing. Otherwise the rewards up to the limit get a view
// each: three rewards with a limit of 2 give two views, and the separator shows on the second.
std::vector<Ref<ChallengeRewardView>> ChallengeRewardView::List(const Ref<SceneObject>& holder, GiftBoxType giftbox,
                                                                const std::vector<RewardsList>& rewards,
                                                                const Listing& listing) {
    std::vector<Ref<ChallengeRewardView>> views;
    auto add = [&] { return views.emplace_back(Clone(&Owner(), holder)->Get<ChallengeRewardView>()); };
    if (giftbox != GiftBoxType::none) {
        add()->InitializeGiftView(ChallengeLevelsList{.giftbox = giftbox, .rewardsList = rewards});
        return views;
    }
    for (size_t i = 0; i < std::min(rewards.size(), listing.most); ++i) {
        add()->Initialize(rewards[i], 0, true, 0, "", listing.showDurationInFooter);
        views.back()->ToggleSeparator(i > 0);
    }
    // Counts the views made, not the rewards given, so a list cut down to one is enlarged as well.
    if (listing.enlargesSingle && views.size() == 1) views[0]->AdjustScaleForSingleReward();
    return views;
}

void ChallengeRewardView::OnCreated() {
    if (giftIconBtn) giftIconBtn->onClick.Add(this, &ChallengeRewardView::ShowGiftRewards);
}

// The order matters. The labels are made visible first, because the Show methods hide those they
// don't need. The amount's visibility is decided after them, because ShowAmount may replace
// rewardAmount. An NFT that holds gear is stored as Gear, which also picks the flight's
// destination, while the texts go by the type as given.
void ChallengeRewardView::Initialize(const RewardsList& rewardsList, float, bool bonusImageToUse, float,
                                     const std::string& animationToPlay, bool showDurationInFooter) {
    RewardType type = rewardsList.dailyRewardType;
    SetAmountFontSize(static_cast<float>(defaultRewardFontSize));
    rewardType = type == RewardType::NFT && HoldsGear(rewardsList) ? RewardType::Gear : type;
    CurrencyType = rewardsList.currencyType;
    rewardAmount = rewardsList.amount;
    if (rewardAnimDestinationSelector)
        rewardAnimDestinationSelector->SetRewardCurrencyDestination(EnumName(rewardType), CurrencyType);
    SetText(rewardDurationFooter, "");
    rewardDurationLabel->text = "";
    // It may have shown a gift or nothing before.
    SetVisible(rewardIcon, true);
    SetVisible(rewardAmountLabel, true);
    SetVisible(rewardDurationLabel, true);

    if (IsMoney(type))
        ShowMoney(rewardsList, bonusImageToUse);
    else if (IsMultiplier(type))
        ShowMultiplier(rewardsList, showDurationInFooter);
    else
        ShowAmount(rewardsList);
    if (type == RewardType::NoReward)
        ShowNoReward();
    else
        wallet_and_xp::CurrencyIconConfig::Instance()->LoadCurrencyIcon(rewardsList, rewardIcon);

    // An amount of 1 or less is not written out: a single ticket shows just its icon.
    UpdateAmountLabelVisibility(rewardAmount > 1);
    SetGiftTappable(false);
    Owner().SetActive(true);
    TriggerAnimation(animationToPlay);
}

// With the bonus image the icon stays and the sum goes in the amount label. Without it,
// depositAmountLabel takes the icon's place and reads "Bonus Cash" for bonus money or the sum for
// a deposit. A view that lacks this label keeps its icon.
void ChallengeRewardView::ShowMoney(const RewardsList& reward, bool bonusImageToUse) {
    SetRewardAmount(reward.amount);
    bool saysBonus = !bonusImageToUse && reward.dailyRewardType == RewardType::BonusCurrency;
    SetText(depositAmountLabel, saysBonus ? "Bonus\nCash" : MoneyText(reward.amount));
    SetVisible(depositAmountLabel, !bonusImageToUse);
    SetVisible(rewardIcon, bonusImageToUse || !depositAmountLabel);
}

// rewardDurationLabel gets the factor here, while the time goes to the amount label or the footer.
// An amount of 1.5 for 900 seconds gives "1.5x" and "15 min".
void ChallengeRewardView::ShowMultiplier(const RewardsList& reward, bool showDurationInFooter) {
    std::string duration =
        Fill("{0}{1}", MinutesOf(reward), StringExtensions::FormatUsingFont(" min", rewardAmountSecondaryFont));
    SetText(showDurationInFooter ? rewardDurationFooter : rewardAmountLabel, duration);
    SetVisible(rewardAmountLabel, !showDurationInFooter);
    rewardDurationLabel->text = Fill("{0}x", reward.amount);
    SetText(depositAmountLabel, Fill("{0}X", reward.amount));
}

void ChallengeRewardView::ShowAmount(const RewardsList& reward) {
    bool isPercent = reward.dailyRewardType == RewardType::PercentXP;
    // For loot boxes and gear the count lies in the nested Reward. Keeping it in rewardAmount
    // gives the visibility check in Initialize and the count-down in CollectReward the same
    // number.
    if (!isPercent && reward.Reward && (reward.dailyRewardType == RewardType::LootBox || HoldsGear(reward)))
        rewardAmount = static_cast<float>(reward.Reward->Amount);
    else
        SetVisible(depositAmountLabel, false);
    rewardAmountLabel->text = Fill(isPercent ? "{0}%" : "{0}", rewardAmount);
}

void ChallengeRewardView::ShowNoReward() {
    SetVisible(rewardIcon, false);
    SetVisible(rewardAmountLabel, false);
    Rect& rect = rewardAmountLabel->GetRect();
    rect.anchoredPosition = {0, 0};
    rect.SetSize({110, rect.Height()});
    rewardAmountLabel->alignment = Align::Center;
}

void ChallengeRewardView::InitializeGiftView(const MilestoneData& milestone) {
    InitializeGiftView(ChallengeLevelsList{.giftbox = milestone.giftbox, .rewardsList = milestone.rewardsList});
}

void ChallengeRewardView::InitializeGiftView(const ChallengeLevelsList& level) {
    ShowGiftIcon(level.giftbox);
    if (toolTip) toolTip->Populate(level.rewardsList);
}

// Box types other than gold get the silver sprite.
void ChallengeRewardView::ShowGiftIcon(GiftBoxType boxType) {
    rewardIcon->sprite =
        RewardsConfig::SharedIcon(boxType == GiftBoxType::gold ? RewardType::GoldenGift : RewardType::SilverGift);
    SetVisible(rewardIcon, true);
    ToggleSeparator(false);
    for (const auto& label : {rewardAmountLabel, rewardDurationLabel, depositAmountLabel}) SetVisible(label, false);
    SetText(rewardDurationFooter, "");
    SetGiftTappable(true);
    Owner().SetActive(true);
}

/// Otherwise touches go through to whatever the view stands on.
void ChallengeRewardView::SetGiftTappable(bool tappable) {
    if (!giftIconBtn) return;
    giftIconBtn->interactable = tappable;
    SetVisible(giftIconBtn, tappable);
}

void ChallengeRewardView::ShowGiftRewards() {
    if (toolTip) toolTip->Show();
}

void ChallengeRewardView::SetRewardAmount(float amount) { rewardAmountLabel->text = MoneyText(amount); }

void ChallengeRewardView::UpdateAmountLabelVisibility(bool state) {
    SetVisible(rewardAmountBg, state);
    SetVisible(rewardAmountText, state);
    if (rewardAmountBg && state) RebuildLayouts();
}

void ChallengeRewardView::RebuildLayouts() { RebuildAtEndOfFrame(*this, {rewardAmountParent}); }

void ChallengeRewardView::TriggerAnimation(const std::string& trigger) { Trigger(animator, trigger); }

void ChallengeRewardView::ResetTrigger(const std::string& trigger) {
    if (animator) animator->ResetTrigger(trigger);
}

void ChallengeRewardView::ToggleSeparator(bool show) { SetVisible(separator, show); }

void ChallengeRewardView::SetAmountFontSize(float size) {
    rewardAmountLabel->fontSize = rewardAmountLabel->fontSizeMax = size;
}

// Adds to the current size, 24 to 30 for example. Initialize sets the size back; a second call
// without it would reach 36.
void ChallengeRewardView::AdjustScaleForSingleReward() {
    SetAmountFontSize(rewardAmountLabel->fontSize + 6);
    rewardIcon->GetRect().sizeDelta = singleRewardIconSize;
}

void ChallengeRewardView::CollectReward() {
    if (!rewardAnimDestinationSelector) return CustomLogger::LogError("rewardAnimDestinationSelector is null!");
    // The flight gets the nearest canvas as its parent the first time; one that already has a
    // parent keeps it.
    if (auto flight = rewardAnimDestinationSelector->_ui_Reward; flight && !flight->parent)
        if (auto canvas = Owner().GetInParents<Canvas>()) flight->SetParent(&canvas->Owner());
    // Without a catalogue no icons fly, but the count-down still runs and ends in the callback.
    if (auto catalogue = RewardsConfig::Shared())
        rewardAnimDestinationSelector->AnimateToDestination(
            catalogue->GetRewardCollectionAnimTemplate(EnumName(rewardType), CurrencyType), nullptr, nullptr);

    // The count runs in whole numbers, so 2.5 starts at 2. Money goes through SetRewardAmount to
    // keep its format.
    auto show = [this](int64_t left) {
        IsMoney(rewardType) ? SetRewardAmount(static_cast<float>(left)) : SetText(rewardAmountLabel, ToText(left));
    };
    Tween::Value(static_cast<int64_t>(rewardAmount), 0, 1, show).Target(this).OnComplete(WhileAlive(this, [this] {
        // Called through a copy, so the handler may replace or clear OnRewardCollectAnimFinished
        // while it runs.
        if (auto finished = OnRewardCollectAnimFinished) finished();
    }));
}

}
