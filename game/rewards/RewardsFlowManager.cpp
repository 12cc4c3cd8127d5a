/*
 * Hands out lists of rewards one after another, each as a chain of chests and popups.
 * CollectRewards puts a list into the queue of the one Flow object, which sorts the entries by
 * kind and then shows them step by step. When a step is done, StartRewardCollection picks the
 * next, until nothing is left, the list's callback runs and the next list begins. The contents of
 * chests come separately through OnLootBoxLSMessageReceived, before or after a chest opens, and
 * are kept until a chest has shown them.
 */
#include "game/rewards/RewardsFlowManager.h"

#include <deque>
#include <ranges>

#include "engine/text/Strings.h"
#include "game/character/CharacterModelInfo.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/device/BackKeyBlock.h"
#include "game/rewards/LootBoxBi.h"
#include "game/rewards/RewardHelper.h"
#include "game/rewards/WaitForPush.h"
#include "game/rewards/chest/LootBoxHandler.h"
#include "game/rewards/popups/RewardPopupManager.h"
#include "game/wallet_and_xp/currency/CurrencyIconConfig.h"

namespace rewards {

using gameContent::Reward;
using gameContent::RewardCharacterType;
using gameContent::RewardsList;
using gameContent::RewardType;

namespace {

constexpr const char* Tag = "Lootbox Reward";
// In seconds, for a single wait. A chest can need two: first for contents of whatever box, then
// for its own.
constexpr double WAIT_TIME_FOR_LOOTBOX_LS_MESSAGE = 10;

struct RewardQueueItem {
    Rewards RewardsList;
    std::function<void()> OnCompleteCallback;
    std::string PopupTitle;
    RewardsFlowManager::OnLootboxTap OnLootboxTap;
};

// Virtual currency counts by its type, which must be collectible or one of the app's own. Anything
// else counts only if its code is the configured real currency; an empty type or code never
// counts.
bool IsShownCurrency(const RewardsList& entry) {
    if (RewardHelper::Is(entry, RewardType::VirtualCurrency))
        return !entry.currencyType.IsEmpty() &&
               (wallet_and_xp::CurrencyIconConfig::Instance()->IsCurrencyTypeCollectible(entry.currencyType) ||
                RewardHelper::IsAppCurrency(entry.currencyType));
    return !entry.currencyCode.IsEmpty() && entry.currencyCode == GameConfigManager::Instance->GetRealCurrencyCode();
}

bool IsGear(const RewardsList& entry) {
    constexpr auto Gear = RewardCharacterType::GEAR;
    return RewardHelper::Is(entry, RewardType::NFT) &&
           (entry.CharacterType == Gear || (entry.Reward && entry.Reward->CharacterType == Gear));
}

Reward GearOf(const RewardsList& entry) {
    // If there is an inner reward, all five fields come from it, even those it leaves empty; the
    // two records are never mixed. The amount loses its fraction.
    const std::optional<Reward>& inner = entry.Reward;
    return {.RewardType = inner ? inner->RewardType : entry.rewardType,
            .Amount = std::trunc(inner ? inner->Amount : entry.amount),
            .CharacterType = inner ? inner->CharacterType : entry.CharacterType,
            .TemplateName = inner ? inner->TemplateName : entry.TemplateName,
            .Grade = inner ? inner->Grade : entry.Grade};
}

std::optional<LootBoxType> ChestKindOf(const RewardsList& box) {
    // The inner display name helps out only when the box has none itself. A name that isn't one of
    // LootBoxType gives no kind, and StartLootboxCollection then passes over the chest.
    const Text& name = box.DisplayName.IsNone() && box.Reward ? box.Reward->DisplayName : box.DisplayName;
    return IsEnumName<LootBoxType>(name) ? ParseEnum<LootBoxType>(name) : std::nullopt;
}

std::string NameOf(const RewardsList& box) {
    return (box.Name.IsEmpty() && box.Reward ? box.Reward->Name : box.Name).Str();
}

/// The queue's state and steps. Every step ends in `StartRewardCollection`, which goes on with what is left.
class Flow {
public:
    // Stays true from the first Enqueue until the queue is empty and the last callback has run.
    bool inProgress = false;

    void Enqueue(RewardQueueItem item);
    void Store(LootBoxRewardData contents);

private:
    void StartDequeue();
    void Sort(const RewardsList& entry);
    void StartRewardCollection();
    void OnAllRewardsCollected();

    void StartLootboxCollection();
    void OnChestOpened();
    void WaitForContents(std::function<bool()> haveArrived, std::function<void()> onLate, void (Flow::*next)());
    void CollectLootBoxReward();
    void ShowContents();
    void OnLSDataNotReceived();
    void SkipChest();
    const LootBoxRewardData* GetLootBoxRewardData() const;
    std::function<void()> GoOn() {
        return [this] { StartRewardCollection(); };
    }

    std::deque<RewardQueueItem> rewardQueue;
    // The list being shown. Its title, tap handler and callback are needed until its last step is
    // done.
    RewardQueueItem current;
    /// One element for each chest.
    std::deque<RewardsList> lootBoxRewards;
    Rewards currencyRewards, shardsRewards, mintPassRewards;
    std::vector<Reward> gearRewards;
    /// In the order of arrival; they outlive the lists.
    std::vector<LootBoxRewardData> lootBoxRewardData;
    std::shared_ptr<LootBoxHandler> activeLootBox;
    RewardsList lootboxRewardToCollect;
    std::optional<BackKeyBlock> backKeyBlock;
};

Global<Flow> flow;

void Flow::Enqueue(RewardQueueItem item) {
    rewardQueue.push_back(std::move(item));
    // Only the call that finds the flow idle starts it. Later lists wait until
    // OnAllRewardsCollected takes them up.
    if (!std::exchange(inProgress, true)) StartDequeue();
}

void Flow::Store(LootBoxRewardData contents) {
    // A box "Gold" in message "17" gets the id "Gold17". If the same one arrives again, it
    // replaces its contents instead of adding them twice.
    contents.LootBoxRewardId = contents.LootBoxData.Name + contents.LsMessageId;
    auto same = std::ranges::find(lootBoxRewardData, contents.LootBoxRewardId, &LootBoxRewardData::LootBoxRewardId);
    if (same == lootBoxRewardData.end())
        lootBoxRewardData.push_back(std::move(contents));
    else
        *same = std::move(contents);
}

void Flow::StartDequeue() {
    current = std::move(rewardQueue.front());
    rewardQueue.pop_front();
    for (const RewardsList& entry : current.RewardsList) Sort(entry);
    StartRewardCollection();
}

void Flow::Sort(const RewardsList& entry) {
    // The order matters: a shard is also a virtual currency and would otherwise land among the
    // currencies. An entry that fits no kind is dropped.
    if (RewardHelper::IsLootBox(entry)) {
        // A box with the amount 3 goes in three times, so it takes three turns as a chest.
        lootBoxRewards.insert(lootBoxRewards.end(), RewardHelper::Copies(entry), entry);
    } else if (RewardHelper::IsShard(entry)) {
        shardsRewards.push_back(entry);
    } else if (RewardHelper::Is(entry, RewardType::VirtualCurrency) ||
               RewardHelper::Is(entry, RewardType::DepositCurrency)) {
        if (IsShownCurrency(entry)) currencyRewards.push_back(entry);
    } else if (IsGear(entry)) {
        gearRewards.push_back(GearOf(entry));
    } else if (RewardHelper::IsPass(entry)) {
        mintPassRewards.push_back(entry);
    }
}

void Flow::StartRewardCollection() {
    activeLootBox.reset();
    backKeyBlock.reset();
    // Chests come first, then currencies, shards, gear and passes. A call starts one of these and
    // returns. The popup's list is emptied as it is handed over, so the next call moves on to the
    // next kind.
    if (!lootBoxRewards.empty()) return StartLootboxCollection();
    for (Rewards* amounts : {&currencyRewards, &shardsRewards})
        if (!amounts->empty())
            return RewardPopupManager::Instance()->ShowCurrencyRewards(std::exchange(*amounts, {}), GoOn(),
                                                                       Replace(current.PopupTitle, "\n", " "));
    if (!gearRewards.empty())
        return RewardPopupManager::Instance()->ShowGearRewards(std::exchange(gearRewards, {}), current.PopupTitle,
                                                               GoOn());
    if (!mintPassRewards.empty())
        return RewardPopupManager::Instance()->ShowMintPassRewards(std::exchange(mintPassRewards, {}),
                                                                   current.PopupTitle, GoOn());
    CustomLogger::Log(Tag, "OnAllRewardsCollected");
    OnAllRewardsCollected();
}

void Flow::OnAllRewardsCollected() {
    // The flow still counts as running during the callback. If that calls CollectRewards, the new
    // list only joins the queue, and the next line starts it.
    if (auto onComplete = std::exchange(current, {}).OnCompleteCallback) Guarded("rewards collected", onComplete);
    if (!rewardQueue.empty()) return StartDequeue();
    if (character::CharacterModelInfo::HasInstance())
        character::CharacterModelInfo::Instance()->ChampsReceivedFromLS.clear();
    inProgress = false;
}

void Flow::StartLootboxCollection() {
    lootboxRewardToCollect = std::move(lootBoxRewards.front());
    lootBoxRewards.pop_front();
    std::optional<LootBoxType> kind = ChestKindOf(lootboxRewardToCollect);
    if (!kind) {
        CustomLogger::LogWarning(Tag, "LootBox Type is not available");
        return StartRewardCollection();
    }
    backKeyBlock.emplace();
    activeLootBox = std::make_shared<LootBoxHandler>();
    activeLootBox->InstantiateLootBox(*kind, [this] { OnChestOpened(); }, current.OnLootboxTap);
}

// A chest that went with its scene isn't waited for, but uses its contents up: they aren't the next one's.
void Flow::OnChestOpened() {
    if (!activeLootBox->IsShowing()) return GetLootBoxRewardData() ? ShowContents() : SkipChest();
    // Here contents of whatever box end the wait; CollectLootBoxReward then looks for this chest's
    // own.
    WaitForContents([this] { return !lootBoxRewardData.empty(); }, [this] { OnLSDataNotReceived(); },
                    &Flow::CollectLootBoxReward);
}

void Flow::WaitForContents(std::function<bool()> haveArrived, std::function<void()> onLate, void (Flow::*next)()) {
    // Both outcomes keep the flow going: arrival leads to the next step, and a wait that ends
    // without it to SkipChest, which goes on with the remaining rewards.
    RoutineRunner::IStartRoutine(
        WaitForPush({.hasArrived = std::move(haveArrived),
                     .seconds = WAIT_TIME_FOR_LOOTBOX_LS_MESSAGE,
                     .onLate = std::move(onLate),
                     .onEnd = [this, next](bool arrived) { arrived ? (this->*next)() : SkipChest(); }}));
}

void Flow::CollectLootBoxReward() {
    std::string name = NameOf(lootboxRewardToCollect);
    // Nothing is ever found for an empty name, so a second wait would be in vain.
    if (name.empty()) {
        CustomLogger::LogWarning(Tag, "LootBox Reward Name is Empty");
        return SkipChest();
    }
    auto onLate = [this, name] {
        CustomLogger::LogWarning(Tag, "LootBox Data is not available for " + name);
        OnLSDataNotReceived();
    };
    WaitForContents([this] { return GetLootBoxRewardData() != nullptr; }, onLate, &Flow::ShowContents);
}

void Flow::ShowContents() {
    // This is a copy, because Store may move or overwrite the kept elements while the chest shows
    // them. Both callers have made sure that there are contents, so the pointer isn't null here.
    LootBoxRewardData contents = *GetLootBoxRewardData();
    auto onShown = [this, id = contents.LootBoxRewardId] {
        // Used contents go by their id, so a later chest of the same name doesn't show them again.
        std::erase_if(lootBoxRewardData, [&](const LootBoxRewardData& kept) { return kept.LootBoxRewardId == id; });
        StartRewardCollection();
    };
    activeLootBox->Show(contents, onShown, current.PopupTitle);
}

void Flow::OnLSDataNotReceived() {
    CustomLogger::LogWarning(Tag, "LootBox LS not received for " + lootboxRewardToCollect.Name.Str());
    LootBoxBi().SendLootBoxReceiveFailedBi("OK", ApologyTitle, ApologyText);
}

void Flow::SkipChest() { activeLootBox->HideLootbox(GoOn()); }

// Its own name goes first: "Gold" is also a part of "Gear_Gold". Of several the latest: older ones may be of a chest
// that was never opened.
const LootBoxRewardData* Flow::GetLootBoxRewardData() const {
    // The returned pointer leads into `lootBoxRewardData` and holds only until the next Store or
    // erase.
    std::string name = NameOf(lootboxRewardToCollect);
    if (name.empty()) return nullptr;
    auto latestFirst = std::views::reverse(lootBoxRewardData);
    for (const LootBoxRewardData& contents : latestFirst)
        if (contents.LootBoxData.Name == name) return &contents;
    for (const LootBoxRewardData& contents : latestFirst)
        if (Contains(contents.LootBoxRewardId, name)) return &contents;
    return nullptr;
}

}

void RewardsFlowManager::CollectRewards(const Rewards& rewardsList, std::function<void()> onCompleteCallback,
                                        std::string popupTitle, OnLootboxTap onLootboxTap) {
    // The other overload writes into the list it gets, so a constant one is copied first.
    Rewards copy = rewardsList;
    CollectRewards(copy, std::move(onCompleteCallback), std::move(popupTitle), std::move(onLootboxTap));
}

void RewardsFlowManager::CollectRewards(Rewards& rewardsList, std::function<void()> onCompleteCallback,
                                        std::string popupTitle, OnLootboxTap onLootboxTap) {
    if (rewardsList.empty()) {
        // This runs at once, even while earlier lists are still being shown.
        if (onCompleteCallback) onCompleteCallback();
        return CustomLogger::LogWarning(Tag, "LootBox Reward List Is Null or Empty");
    }
    // An entry without a type of its own takes over the daily one. The caller's list changes too,
    // while the queue below gets a copy.
    for (RewardsList& entry : rewardsList)
        if (entry.rewardType == RewardType::NoReward) entry.rewardType = entry.dailyRewardType;
    flow->Enqueue({rewardsList, std::move(onCompleteCallback), std::move(popupTitle), std::move(onLootboxTap)});
}

bool RewardsFlowManager::IsRewardCollectionInProgress() { return flow->inProgress; }

void RewardsFlowManager::OnLootBoxLSMessageReceived(const LootboxRewardLSResponseV2& lootBoxLsData) {
    if (lootBoxLsData.LootboxRewardResponses.empty()) return CustomLogger::Log(Tag, "LootBox Response is null");
    // Contents are stored whether or not a chest is open, so early ones are already there when its
    // wait begins.
    for (const LootBoxRewardData& contents : lootBoxLsData.LootboxRewardResponses) flow->Store(contents);
}

}
