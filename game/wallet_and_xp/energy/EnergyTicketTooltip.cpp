/*
 * Builds and fills the tooltip that explains tickets. Being enabled decides whether the refill
 * part and its bar are shown, and moves the card clear of the header's own bar. Show opens the
 * card and writes the texts, and from then on each frame renews the countdown. The texts come from
 * remote config and are read once, in OnCreated.
 */
#include "game/wallet_and_xp/energy/EnergyTicketTooltip.h"

#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/time/TimeUtility.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/HeaderTooltipCard.h"
#include "game/wallet_and_xp/Wallet.h"

namespace wallet_and_xp {

Ref<EnergyTicketTooltip> EnergyTicketTooltip::Make(SceneObject& counter, Ref<EnergyTicketProgress> headerBar,
                                                   float side) {
    SceneObject& card = MakeHeaderTooltipCard(counter, side);
    return card.Add<EnergyTicketTooltip>([&](EnergyTicketTooltip& tooltip) {
        tooltip.headerEnergyTicketProgress = headerBar;
        tooltip.DescriptionText = Write(card, "");
        SceneObject& next = Column(card, {.inset = 20, .color = Tone::Card()});
        tooltip.tooltipTicketProgressionContainer = &next;
        tooltip.RegenInfoText = Write(next, "", Normal, Tone::Gold());
        auto bar = tooltip.tooltipEnergyTicketProgress = EnergyTicketProgress::Make(next);
        // The tooltip writes the time itself, so the bar's own text is off. The seconds still
        // matter, since GetTimeRemainingText uses that flag. Make leaves the bar inactive, so
        // updateUiOnly is set before enabling it could send a call.
        bar->shouldShowEnergyTimer = false;
        bar->showEnergyWithSeconds = bar->updateUiOnly = true;
        tooltip.TipsText = Write(card, "", Small, Tone::Dim());
    });
}

void EnergyTicketTooltip::OnCreated() {
    HeaderTooltip::OnCreated();
    // Taken before OnEnabled moves the card, as the fixed point for each later placement.
    initialPosOffset_ = rectTransform->OffsetMax();
    energyTicketTipData_ = ReadTexts<EnergyTicketTipData>(RemoteConfig::ENERGY_REGEN_TIP_DATA);
}

void EnergyTicketTooltip::OnEnabled() {
    if (!tooltipEnergyTicketProgress) return;
    auto tickets = Wallet::Instance()->GetVirtualWallet(GameConfigManager::Instance->GetTicketCurrency());
    // Full tickets, or no ticket wallet at all, hide the refill part.
    bool refills = tickets && tickets->IsBelowCapacity();
    SetVisible(tooltipTicketProgressionContainer, refills);
    if (refills && ShowProgressBar)
        tooltipEnergyTicketProgress->BeginRecharge();
    else
        tooltipEnergyTicketProgress->StopRecharge();

    bool isBelowBar = headerEnergyTicketProgress && headerEnergyTicketProgress->IsRegenActive();
    Vec2 corner = initialPosOffset_ + Vec2(0, isBelowBar ? OFFSET_WHEN_ENERGY_BAR_DISPLAYED : 0);
    // Moves by the difference to the wanted corner, so reopening doesn't add up: from -10 to a
    // wanted -50 it moves -40, and the next time 0.
    rectTransform->anchoredPosition += corner - rectTransform->OffsetMax();
}

void EnergyTicketTooltip::OnDisabled() {
    HeaderTooltip::OnDisabled();
    if (tooltipEnergyTicketProgress) tooltipEnergyTicketProgress->StopRecharge();
}

void EnergyTicketTooltip::Show(int64_t currentRegenRate, int capacity) {
    Open();
    // Filled by OnCreated, which has to have run before the texts are used.
    const EnergyTicketTipData& texts = energyTicketTipData_;
    SetText(DescriptionText, Prepare(texts.generalInfo) + "\n\n" + Fill(Prepare(texts.capacityInfo), capacity));
    // A rate of 0 counts as unknown and leaves the placeholder's place empty.
    std::string rate = currentRegenRate ? TimeUtility::SecondToSecOrMinOrHrStringWithSpace(int(currentRegenRate)) : "";
    SetText(TipsText, Fill(Prepare(texts.toolTips), rate));
    // Written here too, so the countdown is there before the card animates in.
    WriteTime();
    AnimateIn();
}

void EnergyTicketTooltip::WriteTime() {
    if (!tooltipEnergyTicketProgress) return;
    SetText(RegenInfoText,
            Fill(Prepare(energyTicketTipData_.timeInfo), tooltipEnergyTicketProgress->GetTimeRemainingText()));
}

}
