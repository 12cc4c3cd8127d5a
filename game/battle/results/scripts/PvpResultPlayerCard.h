#pragma once

#include "game/battle/results/views/PlayerCard.h"

namespace battle {

/// A card that writes "WINNER!" into its winner's label.
class PvpResultPlayerCard : public PlayerCard {
public:
    Ref<Label> winnerText;

    void SetWinnerDisplayedImmediately(bool displayImmediately) override;
    void SetWinnerTextEnabled() override;
};

/// The card of a player who has played alone, with his best score of the season.
class SinglePlayPvpResultPlayerCard : public PvpResultPlayerCard {
public:
    /// For a new best score.
    Ref<SceneObject> highscoreBG;
    Ref<Label> seasonHighscoreText;

    using PvpResultPlayerCard::UpdatePlayerCardView;
    void UpdatePlayerCardView(const std::string& characterImageURL, const UserPvpSessionSummary& summary,
                              const std::string& battleId, bool showWinnerImmediately) override;
    void LoadNftProfilePic(const authentication::LeanUser* user) override;
    void CleanUp() override;
    void SetHighscoreBgVisibility(bool enabled);
};

}
