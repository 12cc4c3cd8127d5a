#pragma once

#include "game/battle/results/scripts/PvpResultPlayerCard.h"
#include "game/battle/results/scripts/TournamentRank.h"

namespace battle {

/// A player of a tournament: his place, the score of this entry and the one that counts.
class TournamentResultPlayerCard : public PvpResultPlayerCard {
public:
    // Both may be absent.
    Ref<TournamentRank> tournamentRank;
    Ref<Label> highScoreText;

    using PvpResultPlayerCard::UpdatePlayerCardView;
    void UpdatePlayerCardView(const std::string& characterImageURL, const tournament::AsyncTournamentResult& result,
                              const std::string& battleId, const EntryResults& entryResults,
                              bool showWinnerImmediately) override;
    void SetScore(std::optional<int32_t>) override {}
    void CleanUp() override;

    /// "Best score: 340"; empty for an event that doesn't say how it counts.
    static std::string CountingScoreText(const std::string& winScoreLogic, const EntryResults& entries,
                                         std::optional<int32_t> standingScore);

private:
    void UpdateCurrentScore(const EntryResults& entryResults, const tournament::AsyncTournamentResult& result);
};

}
