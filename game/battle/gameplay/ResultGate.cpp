/*
 * Brings together a result and two reward updates that may come in any order. Hold stores the
 * result, the listeners set the flags, and each arrival calls Try; Force opens the gate as soon as
 * a result is there, whatever the flags say.
 */
#include "game/battle/gameplay/ResultGate.h"

#include "game/character/CharactersModelInfoUseCase.h"
#include "game/wallet_and_xp/XP.h"

namespace battle {

using wallet_and_xp::UserXPResponse;

namespace {

constexpr float GraceSeconds = 2;

}

void ResultGate::ListenForRewards() {
    // Dropping the old subscriptions keeps a second call from hearing each update twice.
    listeners_.clear();
    listeners_.push_back(wallet_and_xp::XP::OnXPChangedEvent->Add(WhileAlive(this, &ResultGate::OnXpChanged)));
    listeners_.push_back(character::CharactersModelInfoUseCase::CharacterXpValueUpdateEvent->Add(
        WhileAlive(this, [this](const std::string&) { OnChampPointsChanged(); })));
}

void ResultGate::Hold(std::function<void()> showResult) {
    if (isClosed_) return;
    showResult_ = std::move(showResult);
    // Set before Try, so that a gate which opens at once also ends the timer.
    resultTimer.After(GraceSeconds, WhileAlive(this, &ResultGate::Force));
    Try();
}

void ResultGate::OnXpChanged(const UserXPResponse& xp) {
    if (xp.trigger != wallet_and_xp::UserXPUpdateReason::GAME_END) return;
    xpReceived = true;
    Try();
}

void ResultGate::OnChampPointsChanged() {
    cpReceived = true;
    Try();
}

void ResultGate::Try() {
    if (xpReceived && cpReceived) Force();
}

bool ResultGate::Force() {
    std::function<void()> showResult = showResult_;
    if (!showResult) return false;
    // Closed before the call, so that showResult can't open the gate again from within.
    Close();
    showResult();
    return true;
}

void ResultGate::Close() {
    isClosed_ = true;
    showResult_ = nullptr;
    listeners_.clear();
    resultTimer.End();
}

}
