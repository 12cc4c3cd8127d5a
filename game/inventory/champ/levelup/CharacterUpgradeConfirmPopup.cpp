/*
 * Asks whether a champ should be upgraded and sends the request. ShowPopup stores the record,
 * shows the popup and fills title, rewards, costs and progress from it. A press on the button
 * leads to the flow for missing funds or to the request. Success may come as the answer or as the
 * level-up event, and both end in Succeed, but only the answer opens the CharacterUpgradeView.
 * While champUpgradeRequestRunning_ is set, neither another press nor Hide gets through.
 */
#include "game/inventory/champ/levelup/CharacterUpgradeConfirmPopup.h"

#include "engine/routine/Calls.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/character/ChampEvents.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/inventory/champ/bi/CharacterInfoBi.h"
#include "game/inventory/champ/bi/CharacterUpgradeBi.h"
#include "game/inventory/champ/levelup/CharacterLevelInfoView.h"
#include "game/inventory/champ/levelup/CharacterUpgradeView.h"
#include "game/inventory/champ/levelup/StatGains.h"
#include "game/marketplace/ItemPicture.h"
#include "game/rewards/RewardHelper.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/UiManager.h"
#include "game/ui/widgets/Patience.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"
#include "game/wallet_and_xp/fees/CostRows.h"
#include "game/wallet_and_xp/fees/InsufficiencyHelper.h"

namespace character {

using gameContent::RewardsList;
using gameContent::RewardType;
using rewards::RewardHelper;
using spinner::RewardsConfig;
using wallet_and_xp::CurrencyIconConfig;

namespace {

constexpr const char *CONFIRM = "CONFIRM", *UPGRADE_FAILED = "UPGRADE FAILED";

// If this is on, the button can be pressed even though the balance is too small, and the press
// leads to the insufficiency flow.
bool LeadsToMoney() { return GameServices::RemoteConfig().GetBool(RemoteConfig::ENABLE_INSUFFICIENCY_FLOW); }

// Gear is looked up under "Gear" instead of its reward type, a loot box by its display name, and
// the rest by type, currency and kind. The result may be null, which callers have to check.
spinner::RewardData* LookOf(const RewardsList& reward) {
    Text type = EnumName(reward.rewardType), kind = EnumName(reward.CharacterType);
    auto& config = *RewardsConfig::Shared();
    if (reward.rewardType == RewardType::NFT && reward.CharacterType == gameContent::RewardCharacterType::GEAR)
        return config.GetRewardData("Gear", reward.currencyType, kind);
    if (reward.rewardType == RewardType::LootBox) return config.GetRewardData(type, "", "", reward.DisplayName);
    return config.GetRewardData(type, reward.currencyType, kind);
}

/// What the row says: the kind, and the amount where that makes the difference.
std::string TextOf(const RewardsList& reward, const spinner::RewardData* look) {
    const auto& currencies = *CurrencyIconConfig::Instance();
    std::string text = look ? look->currencyType : "";
    // Only a text that names a shard type is replaced by that type's name.
    if (auto shard = ParseEnum<wallet_and_xp::ShardType>(text); shard && currencies.ShardsConfig)
        text = currencies.ShardsConfig->GetShardTypeName(*shard).Str();
    std::string amount = RewardHelper::AmountText(reward.amount);
    // Collectible currencies put the amount before the name. Multipliers put it behind with an x,
    // so an amount of "2" ends in "2x". For the rest the amount is left out.
    if (reward.rewardType == RewardType::VirtualCurrency && currencies.IsCurrencyTypeCollectible(reward.currencyType)) {
        const auto& remote = currencies.CurrencyData;
        std::string name = remote ? remote->GetDisplayName(reward.currencyType.Str()) : "";
        return Fill("{0} {1}", amount, name);
    }
    if (reward.rewardType == RewardType::VirtualCurrencyMultiplier || reward.rewardType == RewardType::XPMultiplier)
        return Fill("{0} {1}x", text, amount);
    return text;
}

}

void CharacterUpgradeConfirmPopup::ShowPopup(std::shared_ptr<CharacterUpgradeInfo> record,
                                             const std::string& triggerSource, bool displayCurrencyHeader,
                                             CharacterUpgradeInfo::OnRewardsLeft onUpgradeFlowCompleted) {
    // The record must not be null. The stat gains are added to the shared record itself, so the
    // upgrade view, which gets the same record later, has them too.
    info_ = std::move(record);
    triggerViewSource_ = triggerSource;
    displayHeader_ = displayCurrencyHeader;
    onUpgradeFlowCompleted_ = std::move(onUpgradeFlowCompleted);
    // Before anything else on the screen is filled.
    for (RewardsList& gain : StatGains()) info_->rewardsLists.push_back(std::move(gain));
    // Has to come before Initialize: InitializeUpgradeRewards adds no rows while its holder is
    // inactive in the hierarchy.
    Show(0);
    Initialize();
}

void CharacterUpgradeConfirmPopup::Initialize() {
    // Stays hidden until the popup has fully come in; OnShowCompleted then shows it if it was
    // asked for.
    SetVisible(launchpadHeader, false);
    ShowTitle();
    if (characterImage) marketplace::ShowItemPicture(characterImage, *Champ());
    InitializeUpgradeRewards();
    InitializeCostToUpgrade();
    SetText(upgradeButtonText, CONFIRM);
    SetUpgradeInteractability(!info_->InsufficientBalance || LeadsToMoney());
    // On the last tier of a grade the upgrade leads to a new grade, so the grades take the place
    // of the next tier's text.
    bool isLastTier = Champ()->HasReachedCurrentGradeMaxTier();
    SetVisible(nextTierText, !isLastTier);
    SetVisible(gradesParent, isLastTier);
    // Without the intro, but the bar fills from the earlier points instead of snapping.
    levelInfoView->Show(Champ(), false, false);
}

void CharacterUpgradeConfirmPopup::ShowTitle() {
    SetText(titleText, info_->InsufficientBalance ? "INSUFFICIENT FUNDS" : "UPGRADE");
    SetVisible(champNameText, !info_->InsufficientBalance);
    SetText(champNameText, Champ()->GetCharacterDisplayName(true).Str());
}

// ---- rows

void CharacterUpgradeConfirmPopup::AddRow(RewardType type, std::shared_ptr<Sprite> icon, const std::string& text,
                                          const Text& currencyType) {
    auto row = Clone(upgradeRewardsTemplate, upgradeRewardsContentParent);
    // The copy is switched on here, so the template itself may stay inactive.
    row->Owner().SetActive(true);
    row->Owner().name = Fill("Reward_{0}", EnumName(type));
    row->InitializeView({std::move(icon), text, ""}, currencyType, true);
}

void CharacterUpgradeConfirmPopup::InitializeUpgradeRewards() {
    if (!upgradeRewardsViewHolder || !upgradeRewardsViewHolder->ActiveInHierarchy()) return;
    int newGearSlots = AddGearSlotRow();
    const auto& all = info_->rewardsLists;
    auto isGain = [](const RewardsList& reward) { return reward.rewardType == RewardType::StatPointAttribute; };
    // all_of is true for an empty list, so that case is tested apart: a list with nothing but stat
    // gains hides the holder, an empty one doesn't.
    SetVisible(upgradeRewardsViewHolder, newGearSlots < 1 && (all.empty() || !std::ranges::all_of(all, isGain)));
    // Stat gains stay in the record but get no row here.
    for (const RewardsList& reward : all)
        if (!isGain(reward)) AddRewardRow(reward);
    if (Champ()->IsNewRecruitAvailable())
        AddRow(RewardType::Slots, RewardsConfig::SharedIcon(RewardType::Slots),
               RewardsConfig::Shared()->GetRewardDisplayName(RewardType::Slots).Str(), {});
}

int CharacterUpgradeConfirmPopup::AddGearSlotRow() {
    int count = int(GameConfigManager::GetGearLockList(*Champ(), false).size());
    // The row appears only on the last tier of the grade, as "1 New Gear Slot unlocked" or "2 New
    // Gear Slots unlocked".
    if (count > 0 && Champ()->HasReachedCurrentGradeMaxTier())
        AddRow(RewardType::GearSlot, RewardsConfig::SharedIcon(RewardType::GearSlot),
               Fill("{0} New Gear {1} unlocked", count, count > 1 ? "Slots" : "Slot"), {});
    // The count goes back even if no row was added; a fully maxed grade gives 0.
    return Champ()->IsGradeFullyMaxed() ? 0 : count;
}

void CharacterUpgradeConfirmPopup::AddRewardRow(const RewardsList& reward) {
    const spinner::RewardData* look = LookOf(reward);
    // A reward without a look still gets its row, only without an icon.
    AddRow(reward.rewardType, look ? look->icon : nullptr, TextOf(reward, look), reward.currencyType);
}

void CharacterUpgradeConfirmPopup::InitializeCostToUpgrade() {
    for (const wallet_and_xp::CostRow& cost :
         wallet_and_xp::CostRows(&info_->upgradeFees, *wallet_and_xp::Wallet::Instance())) {
        // Costs of nothing get no row.
        if (cost.amount <= 0) continue;
        auto row = Clone(upgradeCostTemplate, upgradeCostsContentParent);
        row->Owner().SetActive(true);
        row->Owner().name = Fill("Cost_{0}", EnumName(cost.type));
        row->InitializeView({RewardsConfig::SharedIcon(cost.type, cost.currencyType), cost.AmountText(), ""},
                            cost.currencyType, true);
        // Only a cost that the wallet can't cover gets the two warning colours.
        if (cost.IsEnough()) continue;
        row->HighlightRewardText(insufficientFundsUpdateCostColor);
        row->HighlightBackground(insufficientFundsCostBGColor);
    }
}

// ---- the request

void CharacterUpgradeConfirmPopup::OnEnabled() {
    PopupBase::OnEnabled();
    upgradeButton->onClick.Add(this, &CharacterUpgradeConfirmPopup::OnUpgradeButtonClicked);
    // The event is static and outlives the popup, so OnDisabled has to take the handler off again.
    // Adding and removing stay in pairs, or a popup that is enabled twice would react twice.
    CharactersModelInfoUseCase::CharacterLevelUpSuccessEvent->Add(this,
                                                                  &CharacterUpgradeConfirmPopup::OnLevelUpSuccess);
}

void CharacterUpgradeConfirmPopup::OnDisabled() {
    PopupBase::OnDisabled();
    upgradeButton->onClick.Remove(this, &CharacterUpgradeConfirmPopup::OnUpgradeButtonClicked);
    CharactersModelInfoUseCase::CharacterLevelUpSuccessEvent->Remove(this,
                                                                     &CharacterUpgradeConfirmPopup::OnLevelUpSuccess);
}

void CharacterUpgradeConfirmPopup::SendConfirmBi() const {
    std::string type = info_->InsufficientBalance ? "popup" : "click",
                context = info_->InsufficientBalance ? "insufficient_balance" : "confirm";
    // The result page has its own message, which needs the battle session. Without a session
    // nothing is sent from there.
    if (*UiManager::CurrentUiPage != UiPage::Result)
        return CharacterInfoBi().SendCharacterInfoBi({.type = type,
                                                      .value = "upgrade",
                                                      .context = context,
                                                      .triggerSource = triggerViewSource_,
                                                      .section = "info",
                                                      .champ = Champ()});
    if (info_->BattleSession)
        CharacterUpgradeBi::SendUpgradeConfirmClickBI("result_view", *info_->BattleSession, Champ(), type, context);
}

void CharacterUpgradeConfirmPopup::OnUpgradeButtonClicked() {
    if (champUpgradeRequestRunning_ || isHiding_) return;
    SendConfirmBi();
    if (info_->InsufficientBalance) {
        using namespace wallet_and_xp;
        // Comes before any request is marked as running, since Hide refuses while one is.
        Hide(0);
        std::optional<InsufficientData> source;
        // The champ upgrade is named as the source only outside a battle. With a battle session
        // the flow starts without a source.
        if (!info_->BattleSession) source = {.source = InsufficiencySource::CHAMP_UPGRADE};
        return InsufficiencyHelper::Instance()->CheckAndStartFlow(source);
    }
    SetUpgradeInteractability(false);
    champUpgradeRequestRunning_ = true;
    // If no answer comes within this time, the popup can be closed again. The button stays off,
    // and the level-up event is no longer heeded, but a late answer still is.
    StartRoutine(CallAfter(Patience, [this] { champUpgradeRequestRunning_ = false; }));
    CharactersModelInfoUseCase::Instance()->CharacterLevelUpdate(
        Champ()->characterId, Champ()->characterType, WhileAlive(this, &CharacterUpgradeConfirmPopup::OnAnswer));
}

/// The event comes for every champ, also for tiers that rise by themselves.
void CharacterUpgradeConfirmPopup::OnLevelUpSuccess(const std::string& text) {
    CharacterModelInfoData champ;
    // The text is parsed only while a request runs. It must also name this champ, or the rise of
    // another would close the popup.
    if (champUpgradeRequestRunning_ && TryReadJson(text, champ) && champ.characterId == Champ()->characterId) Succeed();
}

void CharacterUpgradeConfirmPopup::Succeed() {
    // Has to be cleared before Hide, which would otherwise return without doing anything.
    champUpgradeRequestRunning_ = false;
    upgradeSuccessful_ = true;
    Hide(0);
}

void CharacterUpgradeConfirmPopup::OnAnswer(int64_t status) {
    // Any status from 200 to 299 counts as success: 204 goes on, 304 shows the failure.
    if (status < 200 || status > 299) {
        StartRoutine(ShowUpgradeFailed());
        return;
    }
    Succeed();
    auto view = rewards::InstantiatePopup<CharacterUpgradeView>(CharacterUpgradeView::Template);
    // Takes over the record and the callback for the end of the whole flow, which this popup never
    // calls itself.
    if (view) view->Initialize(info_, onUpgradeFlowCompleted_);
}

Routine CharacterUpgradeConfirmPopup::ShowUpgradeFailed() {
    SetUpgradeBtnText(UPGRADE_FAILED);
    // The failure stands for one second. Only then do the old text, the button and the flag come
    // back, ready for another try.
    co_await Seconds(1);
    SetUpgradeBtnText(CONFIRM);
    SetUpgradeInteractability(true);
    champUpgradeRequestRunning_ = false;
}

void CharacterUpgradeConfirmPopup::SetUpgradeBtnText(const std::string& text) {
    if (upgradeButtonTextTweener)
        upgradeButtonTextTweener->Tween(text);
    else
        SetText(upgradeButtonText, text);
}

// ---- coming and going

void CharacterUpgradeConfirmPopup::Show(float delay) {
    Owner().SetActive(true);
    PopupBase::Show(delay);
}

void CharacterUpgradeConfirmPopup::Hide(float delay) {
    // The order matters: while a request runs, isHiding_ isn't set, so a refused Hide can be
    // repeated later. After that only the first call gets through.
    if (champUpgradeRequestRunning_ || std::exchange(isHiding_, true)) return;
    PopupBase::Hide(delay);
}

void CharacterUpgradeConfirmPopup::OnShowCompleted() { SetVisible(launchpadHeader, displayHeader_); }

void CharacterUpgradeConfirmPopup::OnHideCompleted() {
    // Listeners hear of a closing without an upgrade too, with false. CharacterLevelInfoView shows
    // its champ anew only on true.
    Destroy(&Owner());
    (*ChampEvents::OnUpgradePopupHide)(upgradeSuccessful_);
}

}
