#pragma once

#include "game/core/data/RewardsList.h"
#include "game/profile/history/HistoryRow.h"

namespace profile {

/// The row of a finished match: how it ended, what it cost and what it brought. Its object has the button.
class MatchHistoryUIEntity : public HistoryRow {
public:
    Event<Entry> OnPlayAgainClicked;
    Ref<Label> freeEntryText;
    Ref<SceneObject> entryFeeContainer, rewardContainer, playAgainObject;
    /// Puts one amount into a container.
    void (*rewardItemTemplate)(SceneObject& container, const std::string& value, gameContent::RewardType type,
                               const std::string& currency) = nullptr;
    Color winColor{1, 1, 0}, loseColor{1, 1, 1}, abandonedColor{1, 0, 0};

    void Hide() override;
    void PlayAgain();

    void OnCreated() override;

protected:
    virtual void CreateEntryFees();
    virtual void CreateRewards();
    virtual void SetResultValues();
    virtual void UpdateUserDetails() {}
    /// The button is switched off until this gives it back.
    virtual void LoadResultScreen() {}

    std::optional<battle::GameResult> OwnResult() const { return selfSummary ? selfSummary->Result : std::nullopt; }
    void EnableViewButton();

private:
    void ShowEntry() override;
    /// Answers whether there is any.
    bool ShowAmounts(SceneObject& container, const std::optional<gameContent::EntryFee>& real,
                     const std::vector<gameContent::VirtualEntryFee>& virtuals) const;
    void OnTapped();
};

}
