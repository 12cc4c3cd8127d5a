/*
 * Turns the pages of the battle pass guide at each continue, and starts the offer of the pass
 * after the last one.
 */
#include "game/battlepass/guide/FueBattlePass.h"

#include "game/challenges/guide/Conditions.h"

namespace fue {

bool FueBattlePass::IsWanted() { return !IsBelowSeasonLevel() && !IsSeasonOver(); }

// The first settings must have an entry more than there are further pages.
void FueBattlePass::OnContinue() {
    const size_t pages = StepData.CustomData.empty() ? 0 : StepData.CustomData.front().Size();
    // With three entries in the first settings, two continues show dialog_1 and dialog_2, and the
    // third ends the guide. An empty text ends it earlier.
    const std::string next = Setting(DIALOG_KEY_PREFIX + ToText(++currentHintIndex_));
    if (static_cast<size_t>(currentHintIndex_) < pages && !next.empty())
        return Say(StepData.DialogBoxes.front().Title, next);
    StartRoutine(OfferPass());
    Complete();
}

Routine FueBattlePass::OfferPass() {
    co_await Seconds(1);
    if (milestoneHandler) milestoneHandler->ShowBuyPopup(-1, "fue");
}

}
