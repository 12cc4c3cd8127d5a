#pragma once

#include "game/tournament/data/BattleSessionResult.h"
#include "game/tournament/lobby/OnEventStart.h"
#include "game/tournament/lobby/PlayState.h"
#include "game/tournament/lobby/TournamentLobbyPlayerLoadoutInfo.h"
#include "game/tournament/lobby/TournamentLobbyRequirementsInfo.h"
#include "game/ui/currency/CurrencyIconWithValue.h"
#include "game/ui/widgets/LoadingButton.h"

namespace tournament {

/// The Play button with its fee and the entries that are left. Both tabs of the screen before a match have it.
class TournamentLobbyCommonInfo : public Component {
public:
    Ref<TournamentLobbyPlayerLoadoutInfo> playerLoadoutInfo;
    /// May be absent.
    Ref<LoadingButton> playButton;
    Ref<Label> playButtonText;
    Ref<Image> attemptsBg;
    Ref<Label> attemptsText;
    /// With two entries or more left, and with fewer.
    Color attemptsBgColor, attemptsLowBgColor;
    /// The template, and where its copy stands.
    Ref<CurrencyIconWithValue> entryFeeIcon;
    Ref<SceneObject> entryFeeIconHolder;

    void Initialize(std::shared_ptr<launchpad::EventModeSelectData> data,
                    Ref<TournamentLobbyRequirementsInfo> lobbyRequirementsInfo, OnEventStart onEventStartClicked,
                    std::optional<TournamentSessionResponse> tournamentSessionResponse);
    /// Follows an event that has begun, ended or filled up since the last call, and a player who can pay by now.
    void UpdatePlayButtonStatus();
    Completion IsTournamentComplete() const;
    void PlayNow();
    void LoadTournamentCompleteInfoPopup();

    /// When it ends, the screen takes touches again and the button is as the event allows.
    void SetPlayButtonLoading(bool isLoading);
    bool IsPlayButtonLoading() const { return isLoading_; }
    void SetPlayButtonInteractable(bool interactable);
    bool IsPlayButtonInteractable() const { return playButton && playButton->IsInteractable(); }
    void InitializePlayButton();
    bool IsInsufficientFunds() const { return insufficientFunds_; }
    std::string GetPlayButtonText() const { return playButtonText->text; }

    void OnEnabled() override;
    void OnDisabled() override;

private:
    struct Phase {
        gameContent::EventDisplayStatus status;
        bool isFull;
        /// Of the player's.
        int32_t entries;
        bool operator==(const Phase&) const = default;
    };

    PlayState::Facts Facts(gameContent::EventDisplayStatus status) const;
    void ShowPlayState();
    bool CanPay() const;
    void CreateEntryFeeIcon(const gameContent::EntryFeeList& fee);
    void ShowAttempts();
    std::shared_ptr<BattleSessionResult> Standings() const;

    OnEventStart onEventStartClicked_;
    std::shared_ptr<gameContent::BattleEvent> battleEvent_;
    Ref<TournamentLobbyRequirementsInfo> requirementsInfo_;
    std::optional<TournamentSessionResponse> tournamentSessionResponse_;
    /// What the button was last set for.
    std::optional<Phase> phase_;
    PlayState state_;
    bool insufficientFunds_ = false, isLoading_ = false;
    Subscription taps_;
};

}
