/*
 * Fills one arena card from its battle event, which gives fee, prize and lock, and from its card
 * data, which gives artwork, wins and reward. `Initialize` notes the template's positions and
 * draws everything once; `UpdateWidgets` later takes new data and redraws lock and progress. The
 * reward is drawn anew when the level's target has grown, so the last target is remembered between
 * the calls. Locking paints over the button's label colours, which is why the fee's colour is
 * noted beforehand.
 */
#include "game/launchpad/arena/ArenaItemView.h"

#include "engine/ui/Canvas.h"
#include "engine/ui/TouchReceiver.h"
#include "game/api/AppModule.h"
#include "game/api/ConnectionManager.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/launchpad/arena/ArenaUIHandler.h"
#include "game/launchpad/contest/EventUnlockHandler.h"
#include "game/launchpad/events/EventPrice.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/layout/RebuildAtEndOfFrame.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/theme/GradientExtensions.h"

namespace launchpad {

using gameContent::BattleEvent;

namespace {

// Holds when the event's rules name no text size.
constexpr float RulesTextSize = 26;

void ShowIcons(const ArenaItemView::CurrencyIcons& icons, bool coin, bool ticket, bool crypto) {
    SetVisible(icons.coin, coin);
    SetVisible(icons.ticket, ticket);
    SetVisible(icons.crypto, crypto);
}

Decimal PrizeOf(const BattleEvent& event) {
    // Cash is asked for first, then tickets; whatever is neither counts as a coin prize.
    if (event.IsCashRewardBattle()) return EventPrice::Normalize(event.GetRealReward(2));
    return event.IsTicketRewardBattle() ? EventPrice::TicketPrize(event) : EventPrice::CoinPrize(event);
}

}

void ArenaItemView::Initialize(std::shared_ptr<BattleEvent> battleEvent, std::shared_ptr<ArenaCardData> data) {
    battleEvent_ = std::move(battleEvent);
    cardData_ = std::move(data);
    itemId = cardData_->eventId;
    currentTotalMatchCount_ = cardData_->totalMatchCount;
    // These two have to be noted before `UpdateProgressBar` below, because `ShowOnlyReward` sets
    // its positions from them.
    originalRewardWidgetPos_ = rewardWidget->anchoredPosition;
    originalRewardTextPos_ = rewardAmount->GetRect().anchoredPosition;
    eventUnlockHandler_ = lockPanel->GetInChildren<EventUnlockHandler>(true);
    eventUnlockHandler_->Initialize(battleEvent_, {});

    SetText(winCount, ToText(cardData_->matchWon));
    SetText(lossCount, ToText(cardData_->matchLost));
    background->sprite = cardData_->background;
    tourIcon->sprite = cardData_->tourIcon;
    // The template's icon has no size of its own, so it takes that of its sprite.
    tourIcon->SetNativeSize();
    text->text = cardData_->tourName;
    GradientExtensions::GetGradient2AndUpdate(cardData_->effectGradient, &progressBar->fill->Owner());
    UpdateProgressBar(true);
    // Comes before the lock widgets, because it notes the fee's colour, which a locked card paints
    // white.
    UpdateEntryAndPrizeWidget();
    UpdateLockWidgets(IsLocked());
}

// The player may have reached the level that opens it anywhere else.
void ArenaItemView::OnEnabled() {
    // The card can be switched on before `Initialize` has given it an event and found its unlock
    // handler; there is nothing to ask then.
    if (battleEvent_) UpdateLockWidgets(IsLocked());
    RebuildAtEndOfFrame(*this, {entryFee->Owner().Parent(), prize->Owner().Parent()});
}

void ArenaItemView::UpdateWidgets(std::shared_ptr<ArenaCardData> data) {
    cardData_ = std::move(data);
    UpdateLockWidgets(IsLocked());
    UpdateProgressBar(false);
    // Set last, because `UpdateProgressBar` compares the old target with the new one. Set any
    // earlier, the two would be equal and the former level's reward would stay.
    currentTotalMatchCount_ = cardData_->totalMatchCount;
}

void ArenaItemView::UpdateProgressBar(bool init) {
    int32_t won = cardData_->matchWon, needed = cardData_->totalMatchCount;
    std::string count = Fill("{0}/{1}", won, needed);
    // Writes the new text and tells in the same step whether it differs from the old one.
    bool progressUpdated = std::exchange(progressCount->text, count) != count;
    // A level without a target shows an empty bar instead of dividing by zero.
    progressBar->Set(needed > 0 ? float(won) / float(needed) : 0);
    // When "2/3" becomes "0/5", the text has changed and the target has grown from 3 to 5, so the
    // next level's reward is drawn. Another win, from "1/3" to "2/3", leaves the reward as it is.
    if (init || (progressUpdated && currentTotalMatchCount_ < needed)) SetRewards();
    SetVisible(progressCompletedPanel, cardData_->isProgressCompleted());
}

void ArenaItemView::SetRewards() {
    std::vector<gameContent::RewardsList> rewards = cardData_->Rewards();
    // Kinds without an entry in the gallery go first, so that the count below is of what can be
    // shown. One reward gets the widget, several get the box, and with none left both are hidden.
    std::erase_if(rewards, [this](const auto& one) {
        return !manager->getSeasonRewardType(one.dailyRewardType, one.currencyType);
    });
    SetVisible(rewardWidget, rewards.size() == 1);
    SetVisible(rewardBox, rewards.size() > 1);
    if (rewards.size() == 1) ShowOnlyReward(rewards.front());
    if (rewards.size() > 1) rewardTooltip->Populate(rewards);
}

// A duration with minutes needs more room than an amount.
void ArenaItemView::ShowOnlyReward(const gameContent::RewardsList& reward) {
    // Can't be null here, since `SetRewards` has dropped the kinds without an entry.
    const auto& entry = *manager->getSeasonRewardType(reward.dailyRewardType, reward.currencyType);
    rewardIcon->GetRect().SetSize(entry.iconSize * manager->getIconScale(entry.iconSize.x));
    rewardIcon->sprite = entry.rewardImage;
    BoostDuration duration(reward.duration);
    // A multiplier has its factor on the icon and its duration as the text: amount 2 for an hour
    // gives "2x" and "01h". Other rewards show just their amount.
    rewardFactor->text = entry.IsMultiplier() ? ToText(reward.amount) + "x" : "";
    rewardAmount->text = entry.IsMultiplier() ? duration.text : ToText(reward.amount);
    // For "01h:30m" the widget goes 20 to the left and its text 10 more within it. Both start from
    // the noted places, so repeated calls don't add up, and a plain amount puts them back.
    Vec2 shift(entry.IsMultiplier() && !duration.isWholeHours ? -10 : 0, 0);
    rewardWidget->anchoredPosition = originalRewardWidgetPos_ + shift * 2.f;
    rewardAmount->GetRect().anchoredPosition = originalRewardTextPos_ + shift;
}

void ArenaItemView::UpdateEntryAndPrizeWidget() {
    const BattleEvent& event = *battleEvent_;
    entryFee->text =
        event.entryFee() ? EventPrice::Normalize(event.GetFeeValue()).ToString() : EventPrice::Fee(event).text;
    entryFeeTextColor_ = entryFee->color;
    ShowIcons(feeIcons, event.IsCoinEntryBattle(), event.IsTicketEntryBattle(), event.IsCryptoEntry());
    // Without reward lists the prize row stays as the template has it, with no text and its icons
    // hidden.
    if (event.playerCountToRewardList.IsEmpty()) return;
    if (!event.RewardList().empty()) prize->text = PrizeOf(event).ToString();
    ShowIcons(prizeIcons, event.IsCoinRewardBattle(), event.IsTicketRewardBattle(), event.IsCryptoRewardBattle());
}

bool ArenaItemView::IsLocked() const { return !eventUnlockHandler_->IsAllUnlocked(); }

void ArenaItemView::UpdateLockWidgets(bool locked) {
    SetVisible(lockPanel, locked);
    SetVisible(progressBarHolder, !locked);
    entryButtonParent->interactable = !locked;
    // Without a material of its own the image is drawn in its usual colours again.
    for (const auto& image : itemsForLockEffect) image->material = locked ? manager->grayScaleMaterial : nullptr;
    // This takes in the word PLAY as well as the fee; when unlocked, both get the fee's noted
    // colour.
    for (const auto& label : entryButtonParent->Owner().GetAllInChildren<Label>(true))
        label->color = locked ? Color{1, 1, 1, 1} : entryFeeTextColor_;
}

void ArenaItemView::UpdateProgress(float value, float linearValue) {
    // The gallery may report the same value again, and then there is nothing to tint. The value is
    // stored even when the colour transition is off.
    if (std::exchange(progress_, value) == value || !manager || !manager->hasColorTransition) return;
    Color from = manager->transitionColorStart, to = manager->transitionColorEnd;
    // With a start of 1 and an end of 0.55, a share of 0.5 gives 0.775 for that channel.
    float share = manager->linearColor ? linearValue : value;
    background->color = {std::lerp(from.r, to.r, share), std::lerp(from.g, to.g, share), std::lerp(from.b, to.b, share),
                         std::lerp(from.a, to.a, share)};
    if (colorEffectOnText) text->color = background->color;
}

// A guided step may have lifted the card above its shade.
void ArenaItemView::OnPlayButtonClicked() {
    if (!api::ConnectionManager::Instance()->IsInternetAvailable()) return CommonPopUps::ShowNoInternetPopup();
    manager->OnEventClicked(battleEvent_);
    Destroy(Get<TouchReceiver>());
    Destroy(Get<Canvas>());
}

void ArenaItemView::InfoButtonPressed() {
    CustomLogger::LogWarning("Info button pressed");
    const auto* game = battleEvent_->gameIdToGameDataMap.Find(api::AppModule::GetGameId());
    // Without an entry for this game, or without rules in it, no popup opens.
    if (!game || !game->bannerRulesText) return;
    const gameContent::BannerRulesText& rules = *game->bannerRulesText;
    CommonPopUps::ShowGenericPopup(rules.title.Str(), rules.ListRules(), CommonPopUps::Callback(), PopUpSize::Medium,
                                   PopupTextAlignment::Left, rules.messageTextSize.value_or(RulesTextSize), true);
}

}
