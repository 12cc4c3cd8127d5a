/*
 * Offers a champ the step to his next grade and sees it through to the rewards. Initialize works
 * out whether there is an offer and what it costs and brings, and Show then puts it on screen, so
 * Initialize has to come first. A tap hands a snapshot of all this to the confirmation popup,
 * which answers in two ways: an event tells whether the upgrade succeeded, and a callback brings
 * the rewards still to be shown. Rewards of an automatic upgrade take their own path: loot boxes,
 * then a recruit slot, then gear slots. The paths meet in OnUpgradeFlowCompleted, which tells the
 * listeners and sets the button anew.
 */
#include "game/inventory/champ/levelup/CharacterUpgradeInfoView.h"

#include "engine/tween/Tween.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/results/ResultViewModelBase.h"
#include "game/character/ChampEvents.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/grades/CharacterGradeTierInfo.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gear/GearAbilityManager.h"
#include "game/inventory/champ/bi/CharacterInfoBi.h"
#include "game/inventory/champ/bi/CharacterUpgradeBi.h"
#include "game/inventory/champ/levelup/CharacterUpgradeConfirmPopup.h"
#include "game/inventory/champ/panel/CharacterInfoPanel.h"
#include "game/rewards/RewardHelper.h"
#include "game/rewards/RewardsFlowManager.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/rewards/popups/RewardPopupManager.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/effects/ButtonEffects_JumpStretchSqueeze.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/LoadingScreen.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/fees/WalletBalanceVerification.h"

namespace character {

using battle::BattleUtility;
using gameContent::Costs;
using gameContent::RewardType;
using rewards::LootBoxType;
using rewards::RewardHelper;
using rewards::RewardPopupManager;
using rewards::RewardsFlowManager;
using wallet_and_xp::UserWalletUseCase;
using wallet_and_xp::WalletBalanceVerification;

namespace {

// The {0} marks are filled in by Fill. FREE is never shown from here: it is compared with the fee
// text, so it must match that text letter for letter.
constexpr const char *UPGRADE = "UPGRADE", *UPGRADE_FEE_FORMAT = "UPGRADE {0}",
                     *UPGRADE_REWARD_FORMAT = "UPGRADE REWARDS: {0}",
                     *UPGRADE_TO_EARN_MORE_CHAMP_POINTS = "You must upgrade to continue earning Champ Points",
                     *COLLECTION_TITLE = "UPGRADE\nREWARDS", *POPUP_TEXT = "UPGRADE REWARDS",
                     *REWARD_POPUP = "upgrade_reward_popup", *TAP_TO_OPEN = "Tap To Open", *FREE = "FREE";

// A missing list becomes an empty one, so the popup's info holds its own lists and needs no null
// checks.
Costs Copied(const ItemFees::Fee& list) { return list ? *list : Costs(); }

/// The rewards belong to the level that he has left.
Item BeforeTheUpgrade(const Item& champ) {
    // Works on a clone, because lowering the level on the champ himself would change him for
    // everyone who holds him. Level 7 becomes 6, and level 0 stays 0.
    Item before = champ->Clone();
    if (before->level > 0) --before->level;
    return before;
}

}

void CharacterUpgradeInfoView::OnCreated() {
    // The resting place is taken once, before any animation has moved the text. AnimateRewardText
    // reckons both of its ends from it, so repeated runs do not drift.
    if (rewardText) initialRewardTextLocalPosition_ = rewardText->Place().LocalPosition();
    SetUpgradeButtonConfettiVisibility(false);
    SetVisible(upgradeButtonConfettiVFXParent, false);
    SetVisible(content, false);
    upgradeButton->onClick.Add(this, &CharacterUpgradeInfoView::OnUpgradeButtonClick);
}

const std::shared_ptr<battle::BattleSession>& CharacterUpgradeInfoView::Session() const {
    // The function returns a reference, so the empty answer needs an object that outlives the
    // call.
    static const std::shared_ptr<battle::BattleSession> None;
    return result_ ? result_->battleSession : None;
}

// ---- the offer

void CharacterUpgradeInfoView::Initialize(const Item& champ,
                                          std::shared_ptr<battle::ResultViewModelBase> resultViewModel) {
    champ_ = champ;
    if (resultViewModel) result_ = std::move(resultViewModel);
    // VerifyUpgradeEligibility can return early without touching these, so the answers for the
    // previous champ have to be wiped here.
    insufficientBalance_ = upgradeNotAvailable_ = false;
    rewardMessage_.clear();
    upgradeAvailable_ = UpgradeAvailable();
    if (champ_) VerifyUpgradeEligibility();
    // The button stays off even when there is an offer; Show turns it on once the content is
    // visible.
    SetButtonInteractable(false);
    SetUpgradeButtonConfettiVisibility(false);
    SetVisible(upgradeToEarnMoreText, false);
}

bool CharacterUpgradeInfoView::UpgradeAvailable() const {
    if (!champ_) return false;
    auto fee = UserWalletUseCase::Instance()->FetchCharacterUpgradeFee(*champ_);
    // A champ without a price has no offer, even if rewards are listed for him.
    if (!fee || fee->empty() || champ_->IsLevelProgressionFullyMaxed()) return false;
    // Both conditions must hold. On tier 5 of 5 with 300 of 300 xp he qualifies; on tier 4 of 5,
    // or with 299 xp, he does not.
    return champ_->GetCurrentTier() == champ_->GetCurrentGradeMaxTier() && champ_->xp >= champ_->nextLevelXp;
}

void CharacterUpgradeInfoView::VerifyUpgradeEligibility() {
    // Until the xp is filled, flags and texts keep what they had. The tier is not looked at here;
    // UpgradeAvailable does that.
    if (champ_->xp < champ_->nextLevelXp) return;
    auto wallet = UserWalletUseCase::Instance();
    auto fee = wallet->FetchCharacterUpgradeFee(*champ_);
    Decimal cash, coin, ticket;
    // The check also gives the cash, coin and ticket amounts from which the fee text below is
    // built, so it must run first.
    insufficientBalance_ = !WalletBalanceVerification::HasSufficientBalance(fee.get(), cash, coin, ticket);
    if (showUpgradeFee) {
        upgradeMessage_ = BattleUtility::GetEntryFeeText(cash, ticket, coin, true, 0, &upgradeFeeTextSpriteData);
        // Emptied so that the button does not read "UPGRADE FREE". The popup gets the same empty
        // text.
        if (upgradeMessage_ == FREE) upgradeMessage_.clear();
    }
    SetText(upgradeFeeText, showUpgradeFee ? Fill(UPGRADE_FEE_FORMAT, upgradeMessage_) : UPGRADE);

    auto rewards = wallet->FetchCharacterUpgradeRewards(champ_, "-1");
    if (!rewards || rewards->empty()) return;
    // Reached only when there are rewards, so the flag means rewards without a price; a champ with
    // neither leaves it as it was.
    upgradeNotAvailable_ = !fee || fee->empty();
    rewardMessage_ = BattleUtility::GetRewardText(*rewards, " ", &upgradeRewardTextSpriteData, true);
    SetText(rewardText, Fill(UPGRADE_REWARD_FORMAT, rewardMessage_));
}

void CharacterUpgradeInfoView::Show(const Item& champ, const std::string& triggerSource, bool animateIn) {
    isDisplayed_ = true;
    Owner().SetActive(true);
    triggerSource_ = triggerSource;
    // The panel can close without calling Hide on this view. Killing the sequence runs its OnKill,
    // which puts the reward text at its end position instead of leaving it halfway.
    panelHides_ = CharacterInfoPanel::OnHide->Add([this](UiPage, bool) {
        isDisplayed_ = false;
        rewardTextAnimSequence_.Kill();
    });
    if (gradeTierInfo)
        gradeTierInfo->Initialize(champ, int(champ->GetCurrentTier()), int(champ->GetCurrentGradeMaxTier()), true);
    SetVisible(rewardParent, showRewardSection);
    SetVisible(content, upgradeAvailable_);
    // The grade tiers above are shown for any champ. Without an offer the button and the confetti
    // stay off, as Initialize left them.
    if (!upgradeAvailable_) return;
    SetButtonInteractable(true);
    ShowHint(animateIn);
    SetUpgradeButtonConfettiVisibility(true);
}

void CharacterUpgradeInfoView::ShowHint(bool animateIn) {
    SetText(upgradeToEarnMoreText, UPGRADE_TO_EARN_MORE_CHAMP_POINTS);
    // A player who cannot pay is not told that he must upgrade.
    SetVisible(upgradeToEarnMoreText, showUpgradeToEarnMoreText && !insufficientBalance_);
    if (!upgradeToEarnMoreText || !showUpgradeToEarnMoreText) return;
    // A fade still running from an earlier Show would go on overwriting the alpha set below.
    Tween::Kill(upgradeToEarnMoreText);
    upgradeToEarnMoreText->SetAlpha(animateIn ? 0 : 1);
    // Waits one second and fades for one, so the hint is fully visible two seconds after Show.
    if (animateIn) Tween::Fade(upgradeToEarnMoreText, 1, 1).Delay(1);
}

// The content goes at once, whatever the argument. The subscription to the confirmation popup is
// kept, so an upgrade under way still reports its end.
void CharacterUpgradeInfoView::Hide(bool) {
    isDisplayed_ = false;
    panelHides_ = {};
    SetVisible(content, false);
}

void CharacterUpgradeInfoView::SetButtonInteractable(bool interactable) {
    upgradeButton->interactable = interactable;
    if (!upgradeButtonEffects) return;
    interactable ? upgradeButtonEffects->StartAnimation() : upgradeButtonEffects->StopAnimation();
}

void CharacterUpgradeInfoView::SetUpgradeButtonConfettiVisibility(bool show) {
    SetVisible(upgradeButtonConfettiParent, show);
}

// ---- the upgrade

void CharacterUpgradeInfoView::OnUpgradeButtonClick() {
    // The button is switched off while a confirmation is open, so a second tap ends here and opens
    // no second popup.
    if (!upgradeButton->interactable || !champ_) return;
    VerifyUpgradeEligibility(); // he may have spent or won coins since
    if (auto engine = *gear::GearAbilityManager::Instance)
        engine->InitializeGearAbilities(champ_, true, false, true, false);
    auto popup = rewards::InstantiatePopup<CharacterUpgradeConfirmPopup>(CharacterUpgradeConfirmPopup::Template);
    // Leaves before the button is switched off, so the player can try again.
    if (!popup) return CustomLogger::LogError("characterUpgradeConfirmPopup is null!");

    auto wallet = UserWalletUseCase::Instance();
    // A snapshot: prices and rewards are copied, and a later Initialize of this view does not
    // change what the popup shows.
    auto info = std::make_shared<CharacterUpgradeInfo>(
        CharacterUpgradeInfo{.CharacterInfoData = champ_,
                             .InsufficientBalance = insufficientBalance_,
                             .UpgradeNotAvailable = upgradeNotAvailable_,
                             .RewardAmountText = rewardMessage_,
                             .UpgradeAmountText = upgradeMessage_,
                             .rewardsLists = Copied(wallet->FetchCharacterUpgradeRewards(champ_, "-1")),
                             .upgradeFees = Copied(wallet->FetchCharacterUpgradeFee(*champ_)),
                             .BattleSession = Session()});
    // It stays off until OnUpgradeFlowCompleted decides afresh.
    SetButtonInteractable(false);
    upgradeSuccessful_ = false;
    // Subscribed before the popup is shown, so that its end cannot be missed.
    confirmationHides_ = ChampEvents::OnUpgradePopupHide->Add([this](bool success) { OnConfirmationHidden(success); });
    upgradeConfirmPopup_ = popup;
    popup->ShowPopup(info, triggerSource_, showCurrencyHeaderInUpgradeFlow,
                     WhileAlive(this, &CharacterUpgradeInfoView::OnRewardFlowFinished));
    SendClickBi();
}

void CharacterUpgradeInfoView::SendClickBi() const {
    if (const auto& session = Session()) {
        // True when he cannot pay and the remote setting offers no way on from there; such a tap
        // is reported as a different event.
        bool leadsNowhere =
            insufficientBalance_ && !GameServices::RemoteConfig().GetBool(RemoteConfig::ENABLE_INSUFFICIENCY_FLOW);
        (leadsNowhere ? CharacterUpgradeBi::SendUpgradeInsufficientFundsPopupBI
                      : CharacterUpgradeBi::SendChampUpgradeClickBI)(triggerSource_, *session, champ_);
    }
    // Independent of the session: what decides is the page on screen, so a tap outside the result
    // page is reported here even if a match result is held.
    if (*UiManager::CurrentUiPage != UiPage::Result)
        CharacterInfoBi().SendCharacterInfoBi(
            {.type = "click", .value = "upgrade", .triggerSource = triggerSource_, .section = "info", .champ = champ_});
}

void CharacterUpgradeInfoView::OnConfirmationHidden(bool upgradeSuccess) {
    // Listens for one popup only; the next tap subscribes again.
    confirmationHides_ = {};
    // Must be set before OnUpgradeFlowCompleted, which passes it on to the listeners.
    upgradeSuccessful_ = upgradeSuccess;
    // Any end without success is reported as a cancel, whether the player closed the popup or the
    // upgrade failed.
    if (Session() && !upgradeSuccess)
        CharacterUpgradeBi::SendUpgradeConfirmClickBI(triggerSource_, *Session(), champ_, "click", "cancel");
    OnUpgradeFlowCompleted();
    if (!upgradeSuccess || !champ_) return;
    const Items& champs = CharacterModelInfo::Instance()->Revealed();
    // Looked up by id, since the roster may hold a different object for him than the one kept
    // here. If he is not found, the view stays as it is.
    auto found = std::ranges::find(champs, champ_->id, [](const Item& champ) { return champ->id; });
    if (found == champs.end()) return;
    Item champ = *found;
    // Passing the held result keeps the session. The pair runs in this order because Show relies
    // on the offer that Initialize has just worked out.
    Initialize(champ, result_);
    Show(champ, triggerSource_, false);
}

void CharacterUpgradeInfoView::OnCharacterUpgradeSuccessful() {
    if (upgradeConfirmPopup_) upgradeConfirmPopup_->Hide(0);
}

// Both the end of the confirmation and the end of the rewards lead here, so listeners may hear of
// one upgrade more than once.
void CharacterUpgradeInfoView::OnUpgradeFlowCompleted() {
    (*OnUpgradeFlowComplete)(upgradeSuccessful_);
    // Asks again instead of using the stored answer: after a cancel the champ still qualifies and
    // the button comes back.
    SetButtonInteractable(UpgradeAvailable());
    SendNotification(launchpad::NewNotificationId::INVENTORY_CHAMP, true, "", 0,
                     launchpad::NewNotificationType::NOTIFICATION_DEFAULT, false);
}

// ---- what it brings

void CharacterUpgradeInfoView::OnRewardFlowFinished(const Costs& remaining) {
    // The popup's flow has shown everything already, so there is nothing to collect.
    if (remaining.empty()) return OnUpgradeFlowCompleted();
    if (Session())
        CharacterUpgradeBi::SendResultsUpgradeRewardBI(
            triggerSource_, *Session(), champ_,
            {.type = "popup",
             .value = REWARD_POPUP,
             .popupText = POPUP_TEXT,
             .popupSubText = "Check your inventory to equip and manage the new gear",
             .message = "COLLECT"});
    else
        CharacterUpgradeBi::SendInventoryUpgradeRewardBI(triggerSource_, champ_, POPUP_TEXT);
    // No further step follows this collection, hence the null where ShowAutoUpgradeRewards passes
    // its next one.
    RewardsFlowManager::CollectRewards(remaining, nullptr, COLLECTION_TITLE,
                                       WhileAlive(this, &CharacterUpgradeInfoView::OnLootBoxTapped));
}

void CharacterUpgradeInfoView::OnLootBoxTapped(LootBoxType box) {
    // By now he may have risen, so a champ at level 7 is reported with level 6.
    Item champ = BeforeTheUpgrade(champ_);
    std::string kind(EnumName(box));
    if (Session())
        return CharacterUpgradeBi::SendResultsUpgradeRewardBI(triggerSource_, *Session(), champ,
                                                              {.type = "click",
                                                               .value = "lootbox",
                                                               .popupText = REWARD_POPUP,
                                                               .message = TAP_TO_OPEN,
                                                               .lootBoxType = kind});
    CharacterUpgradeBi::SendLootBoxBi(champ, {.context = REWARD_POPUP,
                                              .triggerSource = triggerSource_,
                                              .section = "info",
                                              .lootBoxType = kind,
                                              .message = TAP_TO_OPEN});
}

void CharacterUpgradeInfoView::ShowAutoUpgradeRewards(
    ItemFees::Fee rewards, std::function<void(LootBoxType, const std::string&)> onLootBoxTap) {
    // Without a loot box nothing starts at all, not even the slot pages or the report of
    // completion.
    if (!rewards || RewardHelper::GetLootBoxRewards(*rewards).empty()) return;
    // Kept in a member because ShowNewRecruitSlot runs later, from a callback that carries no
    // rewards.
    newRecruitSlotAvailable_ =
        std::ranges::any_of(*rewards, [](const auto& reward) { return RewardHelper::Is(reward, RewardType::Slots); });
    // Takes the trigger by value, so a later Show with another source does not alter what these
    // taps report.
    auto tell = [onLootBoxTap = std::move(onLootBoxTap), trigger = triggerSource_](LootBoxType box) {
        if (onLootBoxTap) onLootBoxTap(box, trigger);
    };
    RewardsFlowManager::CollectRewards(*rewards, WhileAlive(this, &CharacterUpgradeInfoView::ShowNewRecruitSlot),
                                       COLLECTION_TITLE, tell);
}

void CharacterUpgradeInfoView::ShowNewRecruitSlot() {
    // Reads and clears the flag in one go, so the page appears once. Either way the gear slots
    // come next.
    if (!std::exchange(newRecruitSlotAvailable_, false)) return ShowNewGearSlots();
    RewardPopupManager::Instance()->ShowRecruitSlotRewards(
        {{.RewardType = RewardType::Slots, .Amount = 1}}, "NEW\nRECRUIT SLOT",
        WhileAlive(this, &CharacterUpgradeInfoView::ShowNewGearSlots));
}

void CharacterUpgradeInfoView::ShowNewGearSlots() {
    // Tier 1 after a successful upgrade means that he has just entered a grade, the moment at
    // which slots open. In any other case the list is empty and the flow ends below.
    std::vector<std::string> slots = champ_ && upgradeSuccessful_ && champ_->GetCurrentTier() == 1
                                         ? GameConfigManager::GetGearLockList(*champ_, true)
                                         : std::vector<std::string>();
    if (slots.empty()) return OnUpgradeFlowCompleted();
    RewardPopupManager::Instance()->ShowGearSlotRewards(
        slots, "NEW\nGEAR SLOT", WhileAlive(this, &CharacterUpgradeInfoView::OnUpgradeFlowCompleted));
}

// ---- effects

Routine CharacterUpgradeInfoView::LevelUpSuccessVFXRoutine(float delay) {
    if (delay > 0) co_await Seconds(delay);
    SetVisible(upgradeButtonConfettiVFXParent, true);
    // Holds off input during the effect. It must be matched by the HideBlocker at the end, or the
    // screen stays blocked.
    LoadingScreen::ShowScreenBlocker();
    // A particle born at the very end still lives its full lifetime: 2 seconds of emitting and 1.5
    // of life need 3.5.
    if (upgradeButtonConfettiVFX)
        co_await Seconds(upgradeButtonConfettiVFX->lifetime + upgradeButtonConfettiVFX->duration);
    SetVisible(upgradeButtonConfettiVFXParent, false);
    co_await Seconds(0.2);
    LoadingScreen::HideBlocker();
}

// Switches off the whole object, where Hide only takes the content away. Show switches it on
// again.
Routine CharacterUpgradeInfoView::DelayHide(float duration) {
    co_await Seconds(duration);
    Owner().SetActive(false);
}

void CharacterUpgradeInfoView::AnimateRewardText(bool animateIn) {
    if (!rewardText) return;
    // Must precede the placing below, since killing the old run moves the text to that run's end.
    rewardTextAnimSequence_.Kill();
    // With a resting y of 40 the lower end is at -85. Coming in, the text rises from there while
    // it fades in; going out, it takes the same way down.
    Vec3 above = initialRewardTextLocalPosition_, below = above - Vec3(0, REWARD_TEXT_ANIM_POS_Y_OFFSET, 0);
    auto place = [text = rewardText](Vec3 position, float alpha) {
        text->Place().SetLocalPosition(position);
        text->SetAlpha(alpha);
    };
    place(animateIn ? below : above, animateIn ? 0 : 1);
    Vec3 end = animateIn ? above : below;
    float alpha = animateIn ? 1 : 0;
    // Only the way in waits first. OnKill sets the final place and alpha, so a run cut short ends
    // like a full one.
    rewardTextAnimSequence_ = TweenSequence()
                                  .AppendInterval(animateIn ? REWARD_TEXT_ANIMATE_DELAY : 0)
                                  .Append(Tween::MoveLocalY(rewardText, end.y, REWARD_TEXT_ANIM_DURATION))
                                  .Join(Tween::Fade(rewardText, alpha, REWARD_TEXT_ANIM_DURATION))
                                  .Target(rewardText)
                                  .OnKill([place, end, alpha] { place(end, alpha); });
}

float CharacterUpgradeInfoView::GetAnimatorClipLength(bool animatingIn) const {
    if (!animator || !animator->controller) return 0;
    // The first clip whose name contains the word in any case counts, so "panel_INTRO" is found
    // too.
    for (const auto& clip : animator->controller->clips)
        if (ContainsIgnoreCase(clip.name, animatingIn ? "Intro" : "Outro")) return clip.length;
    return 0;
}

}
