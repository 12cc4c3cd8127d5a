/*
 * Fills the row of a finished match and handles taps on it. ShowEntry() writes rewards, fees,
 * event name and outcome, then leaves the figures to the subclass in UpdateUserDetails(). A tap
 * switches the button off and has the subclass open the result; EnableViewButton() switches it on
 * again. The player's own summary may be null, and the row then shows no rewards and leaves its
 * title alone.
 */
#include "game/profile/history/MatchHistoryUIEntity.h"

#include "game/ui/OptionalParts.h"

namespace profile {

using enum battle::GameResult;
using gameContent::RewardType;

void MatchHistoryUIEntity::OnCreated() {
    if (auto button = Get<Button>()) button->onClick.Add(this, &MatchHistoryUIEntity::OnTapped);
}

void MatchHistoryUIEntity::ShowEntry() {
    CreateRewards();
    CreateEntryFees();
    SetEventName(ToText(entry_->EventId));
    SetResultValues();
    UpdateUserDetails();
}

void MatchHistoryUIEntity::Hide() {
    // Hiding drops the listeners, so whoever shows the row again has to add its own anew.
    OnPlayAgainClicked.RemoveAll();
    HistoryRow::Hide();
}

bool MatchHistoryUIEntity::ShowAmounts(SceneObject& container, const std::optional<gameContent::EntryFee>& real,
                                       const std::vector<gameContent::VirtualEntryFee>& virtuals) const {
    // The answer below counts children, so those of an earlier entry must be gone first.
    DestroyChildren(&container);
    // Amounts of zero or less get no item: a real fee of 0 without virtual fees leaves the
    // container empty, and the match counts as free.
    if (real && real->AmountValue() > 0)
        rewardItemTemplate(container, real->AmountValue().ToString(), RewardType::DepositCurrency, real->Currency);
    for (const auto& amount : virtuals)
        if (amount.AmountValue() > 0)
            rewardItemTemplate(container, amount.AmountValue().ToString(), RewardType::VirtualCurrency,
                               amount.CurrencyType);
    return container.ChildCount() > 0;
}

void MatchHistoryUIEntity::CreateEntryFees() {
    bool hasFee = ShowAmounts(*entryFeeContainer, entry_->EntryFee, entry_->VirtualEntryFees);
    SetText(freeEntryText, "Free");
    SetVisible(freeEntryText, !hasFee);
}

void MatchHistoryUIEntity::CreateRewards() {
    // Without an own summary a default one takes its place. The conditional yields a temporary,
    // which the const reference keeps alive until the end of the method.
    const Summary& own = selfSummary ? *selfSummary : Summary();
    SetVisible(rewardContainer, ShowAmounts(*rewardContainer, own.RealReward, own.VirtualRewards));
}

void MatchHistoryUIEntity::SetResultValues() {
    SetVisible(playAgainObject, false);
    if (!titleText || !OwnResult()) return;
    auto write = [this](const char* title, Color color) {
        titleText->text = ToUpper(title);
        titleText->color = color;
    };
    constexpr Color White{1, 1, 1};
    switch (*OwnResult()) {
        case GAME_STARTED:
        case AWAITING_RESULT:
        case unknown:
            // Passing the title's present colour back leaves it unchanged.
            return write("Result Pending", titleText->color);
        case ASYNC_AWAITING:
            return write("Awaiting Challenger", White);
        case ASYNC_CANCELLED:
            return write("Failed to Find Players", White);
        case LOSE:
            // selfSummary can't be null here, since OwnResult() had a value.
            if (selfSummary->GameAbandoned == true) return write("Match Abandoned", abandonedColor);
            return write("You Lost", loseColor);
        case TIE:
            return write("You Tied", White);
        case WIN:
            return write("You Won", winColor);
        case INTERNET_DISCONNECTED:
        case SINGLEPLAYER_COMPLETED:
            // The title stays as it is, which is "COMPLETED" in a row just built by AddTexts().
            return;
    }
}

void MatchHistoryUIEntity::OnTapped() {
    // A cancelled match has no result to open, so the tap makes no sound and the button stays on.
    if (!entry_ || OwnResult() == ASYNC_CANCELLED) return;
    PlayTapSound();
    // Switched off before loading, so that a second tap can't open the result twice.
    SetInteractable(Get<Button>(), false);
    LoadResultScreen();
}

void MatchHistoryUIEntity::PlayAgain() {
    OnPlayAgainClicked(entry_);
    EnableViewButton();
}

void MatchHistoryUIEntity::EnableViewButton() { SetInteractable(Get<Button>(), true); }

}
