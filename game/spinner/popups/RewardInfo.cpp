/*
 * Builds and fills a row with a slot's picture, details and chance. Make creates the empty parts,
 * and Set fills them from the slot and from its entry in the rewards config. A slot without an
 * entry still gets its texts, but no pictures.
 */
#include "game/spinner/popups/RewardInfo.h"

#include "game/core/configuration/GameConfigManager.h"
#include "game/core/time/TimeUtility.h"
#include "game/spinner/popups/RewardIcons.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/currency/RewardsConfig.h"

namespace spinner {

namespace {

constexpr Vec2 TicketSize{53, 40};

// The duration goes first: a booster with the amount 2 and the duration 900 shows its time, not
// the 2. Without either, the rewards config supplies the text.
std::string DetailsOf(const WheelConfigModel::Slot& slot) {
    if (slot.duration > 0) return TimeUtility::SecondToMinOrHrString(static_cast<int>(slot.duration));
    return slot.amount > 0 ? ToText(slot.amount) : RewardsConfig::Shared()->DetailsString(slot).Str();
}

}

Ref<RewardInfo> RewardInfo::Make(SceneObject& parent) {
    // The height of 88 and the list's gap of 10 make the 98 that RewardsInfoPopup reckons for a
    // slot, so change them together.
    SceneObject& row = FixSize(Row(parent, {.gap = 20, .inset = 16, .color = Tone::Back()}), {-1, 88});
    return row.Add<RewardInfo>([&](RewardInfo& info) {
        info.rewardIcon = Icon(row, "gift", 56);
        info.m_multiplierPanel = &Row(row);
        info.m_multiplierIcon = Icon(*info.m_multiplierPanel, "gift", 40);
        info._details = Grow(WriteLine(row, ""));
        info._winnigProbability = WriteLine(row, "", Normal, Tone::Gold());
    });
}

void RewardInfo::Set(const WheelConfigModel::Slot& slot) {
    const RewardData* entry = RewardsConfig::Shared()->GetRewardData(slot);
    bool isTimed = slot.duration != 0;
    RewardIcons icons = entry ? RewardIcons::Of(*entry, slot.amount, isTimed) : RewardIcons();
    rewardIcon->sprite = icons.main;
    // Switched off without a sprite, so that no empty image is drawn.
    rewardIcon->SetEnabled(icons.main != nullptr);
    m_multiplierIcon->sprite = icons.multiplied;
    m_multiplierPanel->SetActive(icons.multiplied != nullptr);
    _details->text = DetailsOf(slot);
    _winnigProbability->text = Fill("{0}%", slot.probability);
    if (entry && ContainsIgnoreCase(entry->displayName, GameConfigManager::Instance->GetTicketCurrencyDisplayName()))
        FixSize(rewardIcon, TicketSize);
}

}
