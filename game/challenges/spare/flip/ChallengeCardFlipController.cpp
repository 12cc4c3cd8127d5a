/*
 * Runs an endless relay of cards on one spot. HideCurrent fades the current card out, its
 * completion calls ShowNext, which moves the index and fades the next card in, and that completion
 * calls HideCurrent again. IsFlipping only keeps a second chain from starting; the chain itself
 * ends when StopFlip kills the cards' tweens. Initialize finishes with StopFlip, so the relay has
 * to be started anew after it.
 */
#include "game/challenges/spare/flip/ChallengeCardFlipController.h"

namespace challenges {

void ChallengeCardFlipController::OnCreated() {
    IsFlipping = false;
    if (!challengeCards.empty()) return;
    challengeCards.push_back(seasonProgressCard);
    challengeCards.insert(challengeCards.end(), dailyChallengeCards.begin(), dailyChallengeCards.end());
}

void ChallengeCardFlipController::Initialize(const std::vector<UserChallengeDetailsDto>& challengesToFlip) {
    seasonProgressCard->PrepareShow(nullptr);
    PrepareRewardsViewForSeasonCard();
    // Quests beyond the number of cards are left out.
    for (size_t i = 0; i < dailyChallengeCards.size(); ++i)
        dailyChallengeCards[i]->PrepareShow(rewardViewTemplate,
                                            i < challengesToFlip.size() ? &challengesToFlip[i] : nullptr);
    StopFlip();
}

void ChallengeCardFlipController::PrepareRewardsViewForSeasonCard() {
    if (const auto* milestone = SeasonProgressFlipCard::NextMilestone())
        seasonProgressCard->ShowRewards(rewardViewTemplate, milestone->giftbox, milestone->rewardsList);
}

void ChallengeCardFlipController::StartFlipThroughCards() {
    if (!std::exchange(IsFlipping, true)) HideCurrent();
}

void ChallengeCardFlipController::HideCurrent() {
    challengeCards.at(currentFlipIndex)
        ->Hide(true, WhileAlive(this, &ChallengeCardFlipController::ShowNext), HIDE_DELAY_DURATION);
}

void ChallengeCardFlipController::ShowNext() {
    // With three cards the index runs 0, 1, 2, 0; the previous one is the card just hidden.
    previousFlipIndex = std::exchange(currentFlipIndex, (currentFlipIndex + 1) % challengeCards.size());
    challengeCards[currentFlipIndex]->Show(true, WhileAlive(this, &ChallengeCardFlipController::HideCurrent));
}

void ChallengeCardFlipController::StopFlip() {
    // The fades are killed before the reset, since a running one could still call back and carry
    // the chain on.
    for (const auto& card : challengeCards) card->StopFlip();
    ResetFlip();
}

void ChallengeCardFlipController::ResetFlip() {
    IsFlipping = false;
    currentFlipIndex = previousFlipIndex = 0;
    OnFlipIndexChanged();
}

void ChallengeCardFlipController::OnFlipIndexChanged() {
    for (size_t i = 0; i < challengeCards.size(); ++i)
        i == currentFlipIndex ? challengeCards[i]->Show(false) : challengeCards[i]->Hide(false);
}

}
