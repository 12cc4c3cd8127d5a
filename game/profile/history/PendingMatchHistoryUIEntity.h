#pragma once

#include "game/authentication/pictures/OthersProfilePicUpdater.h"
#include "game/profile/history/HistoryRow.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"

namespace profile {

namespace matchhistory {

/// The row of an asynchronous match that waits: for its opponent's result, or for a challenger until the fee comes
/// back.
class PendingMatchHistoryUIEntity : public HistoryRow {
public:
    Ref<Label> scoreText, entryFeeText;
    /// The fee's text has its own pictures, so these are hidden.
    Ref<SceneObject> coinIcon, ticketIcon, tokenIcon;
    Ref<SceneObject> pendingChallengerPic;
    Ref<OthersProfilePicUpdater> opponentPic;
    CurrencyTextSpriteData currencySpriteData;

    void OnOpponentDetailsMapUpdated();
    void OnTapped();

private:
    void ShowEntry() override;
    void AwaitChallenger();
    /// The last of them; null while there is none.
    const Summary* Opponent() const;
};

}

/// The game's own, which reads both sides' points out of an asynchronous score.
class PendingMatchHistoryUIEntity : public matchhistory::PendingMatchHistoryUIEntity {
public:
    std::string GetScore(const Summary* summary) const override;
};

}
