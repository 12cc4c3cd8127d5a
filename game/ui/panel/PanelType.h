#pragma once

#include "engine/data/Enum.h"
#include "game/Namespaces.h"

namespace ui {

/// The full-screen views. Scenes and the content's panel list name them by their members' exact names.
ENUM(PanelType, None, SplashPanel, OnBoardingOverlay, LoginSelectionPanel, NumberInputPanel, OTPPanel,
     UserAdditionalInfoPanel, UsernameSelectonPanel, LaunchpadPanel, ChooseProfilePicPanel, CropPicturePanel,
     OthersProfilePanel, MatchMakingPanel, GameDowloadPanel, ResultsScreenPanel, SettingsPanel, TransactionsPanel,
     WalletPanel, GamePlayPanel, DeductionBreakupPopup, DateSelectorPanel, LevelUpPopup, UserNameSelectionPopup,
     FirstAndLastNamePopup, GenderSelectionPopup, TutorialPanel, StarterPackPopup, LeaderboardPanel,
     LeaderboardBestPanel, LeaderboardLastRoundPanel, ProfilePicSelectionPanel, ProfileRewardPanel, FortuneWheelPanel,
     FortuneLaunchWheelPanel, TournamentLobbyPanel, TournamentResultsPanel, ChallengeLobbyPanel, QELWallet,
     ReferralPanel, TicketInfoPanel, SinglePlayResultScreenPanel, SinglePlayGameTransitionScreenPanel,
     CharacterInfoPanel, CharacterLevelUpPopup, CharacterUpgradePanel, CharacterInventoryPanel, AccessCodeInputPanel,
     ShareAccessCodePanel, SeasonNotificationPanel, BattlePassPanel, EventModeSelectPanel, UserSignUpPanel, StoryPanel,
     StoryDialogPanel)

}
