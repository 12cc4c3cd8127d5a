/*
 * Opens gear popups one by one while it waits for each item to turn up in the player's collection.
 * PopupChain asks NextPopup for each popup; NextPopup takes the next reward when the last one is
 * used up, starts its wait and builds a popup. Waits run beside the popups and share
 * hasApologised_, so the first late item ends the chain and the other waits have nothing left to
 * wait for.
 */
#include "game/rewards/popups/GearRewardsHandler.h"

#include "game/character/CharacterModelInfo.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/gear/GearModelInfo.h"
#include "game/gear/GearStatsUpdateBi.h"
#include "game/rewards/RewardHelper.h"
#include "game/rewards/WaitForPush.h"

namespace rewards {

namespace {

constexpr const char* Tag = "Gear Data Error";

// Finds the first item in the player's collection made from this template, or null.
character::Item OwnedGear(const Text& templateName) {
    for (const character::Item& item : character::CharacterModelInfo::Instance()->GearModelInfoDatas)
        if (item->nftTemplateName == templateName) return item;
    return nullptr;
}

// Only the first reward is looked at: it must be an NFT with an amount of at least one.
bool BeginsWithGear(const std::vector<gameContent::Reward>& rewards) {
    return !rewards.empty() && rewards.front().RewardType == gameContent::RewardType::NFT &&
           rewards.front().Amount >= 1;
}

}

void GearRewardsHandler::Show(std::string popupTemplate, std::vector<gameContent::Reward> rewards,
                              std::string popupTitle, std::function<void()> onHideCallback, std::string labelText,
                              bool hidesSubHeader) {
    // Otherwise the list stays empty, the chain ends at its first step, and the caller still gets
    // its callback.
    if (!popupTemplate.empty() && BeginsWithGear(rewards)) gearRewards = std::move(rewards);
    gearRewardPopup = std::move(popupTemplate);
    title = std::move(popupTitle);
    popupLabelText = std::move(labelText);
    hideSubHeader = hidesSubHeader;
    // The chain holds this handler through the lambda, so the handler keeps only a weak reference
    // to the chain; a shared one would keep both alive for good.
    chain_ = PopupChain::Run([self = shared_from_this()] { return self->NextPopup(); }, std::move(onHideCallback));
}

Ref<CollectPopup> GearRewardsHandler::NextPopup() {
    // Amounts of 2, 0 and 1 give two popups for the first reward, none for the second and one for
    // the third. The wait starts once for each reward, not for each popup.
    while (gearPopupCount == 0) {
        if (gearRewards.empty()) return {};
        gearReward = std::move(gearRewards.front());
        gearRewards.erase(gearRewards.begin());
        gearPopupCount = RewardHelper::WholeCount(gearReward.Amount);
        if (gearPopupCount > 0) WaitForGearLSResponse(gearReward.TemplateName);
    }
    --gearPopupCount;
    return InstantiateGearPopup();
}

// An empty result ends the whole chain, not just this popup.
Ref<CollectPopup> GearRewardsHandler::InstantiateGearPopup() {
    auto gear = gear::GearModelInfo::Instance()->FindGear(gearReward.TemplateName);
    if (!gear) {
        CustomLogger::LogError(Tag, "Gear " + gearReward.TemplateName.Str() + " not found!");
        return {};
    }
    gear->Grade = static_cast<int>(gearReward.Grade.value_or(0));
    auto popup = InstantiatePopup<GearRewardPopupBase>(gearRewardPopup);
    if (popup)
        popup->Initialize(gear, title, false, popupLabelText, hideSubHeader);
    else
        CustomLogger::LogError(Tag, "Gear Reward Popup not initialized!");
    return popup;
}

// One apology does for all that is missing.
void GearRewardsHandler::WaitForGearLSResponse(const Text& templateName) {
    auto self = shared_from_this();
    // The wait also counts as arrived once another one has apologised, so the item is looked up
    // again and its stats are sent only if it is there.
    auto onEnd = [self, templateName](bool arrived) {
        if (!arrived) {
            if (auto chain = self->chain_.lock()) chain->End();
        } else if (character::Item item = OwnedGear(templateName)) {
            gear::GearStatsUpdateBi().SendGearStatsBi(*item, true);
        }
    };
    RoutineRunner::IStartRoutine(
        WaitForPush({.hasArrived = [self, templateName] { return self->hasApologised_ || OwnedGear(templateName); },
                     .seconds = WAIT_TIME_FOR_LS_RESPONSE,
                     .showsLoader = false,
                     .onLate = [self] { self->hasApologised_ = true; },
                     .onEnd = onEnd}));
}

}
