#pragma once

#include "engine/ui/Label.h"
#include "game/tournament/data/AsyncTournamentResult.h"
#include "game/ui/currency/CurrencyTextSpriteData.h"

namespace profile {
class OthersProfilePicUpdater;
}

namespace tournament {

/// One place of a tournament's standings, taken or not.
class TournamentResultListItem : public Component {
public:
    static constexpr const char* noRewardString = "--";
    static constexpr int MAX_PODIUM_PLAYER = 3;

    struct PlaceColors {
        Color bgGradientTop, bgGradientBottom;
    };

    Ref<Label> userName, placeText, score, winnings;
    Ref<profile::OthersProfilePicUpdater> profilePicture;
    Ref<SceneObject> unknownPlayerImage;
    // These may be absent.
    Ref<Label> bonusWinnings, virtualWinnings, ticketWinnings;
    Ref<SceneObject> virtualHolder, ticketHolder;
    /// Of the word before the score.
    std::string scoreLabelFont;
    /// By the place's index, for a `UIGradient` on the row.
    std::vector<PlaceColors> placeColors;
    CurrencyTextSpriteData currencySpriteData;

    /// Null for a place that nobody has taken. Where everybody can win, places are plain numbers.
    void Initialize(const AsyncTournamentResult* tournamentResult, int placeIndex, Ref<Rect> itsViewPort,
                    bool isAsyncWin, bool isPodium);
    void CleanUp();
    /// Asks for the picture if the row has come into sight.
    void ScrollUpdated();
    void LoadProfilePicture();

protected:
    virtual void FinalInitialize(int /*place*/, bool /*hasBonusReward*/) {}
    virtual std::string GetScore() const;

    std::optional<AsyncTournamentResult> m_tournamentResult;

private:
    void ShowPlayer(int placeIndex);
    void ShowEmptyPlace(int placeIndex);
    /// Answers whether they include a bonus.
    bool ShowWinnings(bool isPodium);
    std::string StateText() const;
    std::string LabelledScore(const std::string& value) const;
    void Paint(int placeIndex);

    Ref<Rect> viewPort;
    bool loadPicture = false, isGotTheRank = false;
};

}
