#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/authentication/pictures/OthersProfilePicUpdater.h"
#include "game/battle/flow/UserPvpSessionSummary.h"
#include "game/tournament/data/AsyncTournamentResult.h"
#include "game/tournament/data/EntryResultData.h"

namespace battle {

using EntryResults = std::vector<tournament::EntryResultData>;

/// One player on a result screen: his champ, name and score, and whether he has won.
class PlayerCard : public Component {
public:
    static constexpr const char* ABANDONED_TEXT = "Abandoned";
    static constexpr const char* SEARCHING_OPPONENT = "Searching for opponent...";
    static constexpr const char* WAITING_FOR_RESULT = "Waiting for result...";
    static constexpr const char* WINNER = "WINNER!";

    Ref<Label> userName, scoreText;
    Ref<Image> characterBG;
    // These may be absent.
    Ref<SceneObject> userNameBG, winnerLabel, battlePlayerWinIndicator, battlePlayerLoseIndicator;
    Ref<profile::OthersProfilePicUpdater> nftProfilePicUpdater;

    bool isPlayerWinner = false, isWinnerDisplayedImmediately = false;
    std::string battleId;

    virtual void UpdatePlayerCardView(const std::string& characterImageURL, const UserPvpSessionSummary& summary,
                                      const std::string& battleId, bool showWinnerImmediately);
    virtual void UpdatePlayerCardView(const std::string& characterImageURL,
                                      const tournament::AsyncTournamentResult& tournamentResult,
                                      const std::string& battleId, const EntryResults& entryResultData,
                                      bool showWinnerImmediately);
    virtual void SetWinnerDisplayedImmediately(bool displayImmediately);
    /// The moment of the intro at which the winner is named.
    virtual void SetWinnerTextEnabled();
    /// "?" for none.
    virtual void SetScore(std::optional<int32_t> score);
    /// Null for a line without a player.
    virtual void LoadNftProfilePic(const authentication::LeanUser* user);
    /// Nothing of this match stays for the next.
    virtual void CleanUp();

    void SetUsername(const std::string& username);
    void SetUserNameBG(bool active);
    void LoadCharacterImage(const std::string& characterImageURL);
    void UpdateForPending(bool isAsync);
    void ShowBattleResultsLabel();
    void ShowSyncTournamentResultsLabel();

    /// Without tags; "Abandoned" for the player himself when he has lost his connection.
    static std::string NameOf(const std::optional<authentication::LeanUser>& user, bool isSelf,
                              std::optional<GameResult> result);

private:
    void ShowPlayer(const std::string& imageUrl, const std::optional<authentication::LeanUser>& user, bool isSelf,
                    std::optional<GameResult> result, bool showWinnerImmediately);
    void ClearImage();

    Ref<SceneObject> imageLoader_;
};

}
