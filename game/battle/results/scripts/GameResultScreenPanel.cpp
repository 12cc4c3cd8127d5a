/*
 * Holds what the kinds of results have in common: choosing the champ to show, creating the
 * rewards, reporting to analytics and leaving the screen. Show settles the champ and the tier
 * section first and then hands over to the base. The view model decides nearly everything: with a
 * battleSession the result is live and is reported, while a past result is only displayed and left
 * again. On the ways out OnLeaving is called once the next screen is on its way, so that a kind of
 * result can add its own steps.
 */
#include "game/battle/results/scripts/GameResultScreenPanel.h"

#include "game/battle/bi/GameBattleBi.h"
#include "game/battle/bi/GameResultBi.h"
#include "game/battle/bi/NftGamePlayBi.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/battle/matchmaking/scripts/BroughtChamp.h"
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/portrait/CharacterRenderer.h"
#include "game/gameContent/StaticDataUseCase.h"
#include "game/gameContent/events/EventModeSelectHooks.h"
#include "game/tournament/pre/PreTourneyScreenPanel.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/panel/UiManager.h"

namespace battle {

using character::CharacterDataHandler;

namespace {

constexpr const char* TriggerSource = "resultscreen";

}

void GameResultScreenPanel::Show() {
    if (!gameResultViewModel) return;
    // A starting value, right for a battle just played; the last branch below replaces it where
    // the match itself tells more.
    characterModelInfoData = *CharacterDataHandler::SelectedCharacter;
    const UserPvpSessionSummary* own = gameResultViewModel->OwnSummary();
    if (const auto& session = gameResultViewModel->battleSession) {
        NftGamePlayBi().SendNftGameEndBi(*session, characterModelInfoData, *CharacterDataHandler::OpponentCharacter);
        if (HasTierSection()) PrepareTierSection();
    } else if (own && own->UserModel && !own->UserModel->CustomGameData.IsNone()) {
        // Without a live session the player may have selected another champ since, so the one of
        // the match is read from his user data. If that data is missing, the selected champ stays.
        characterModelInfoData = GetCharacterInMatch(*own->UserModel);
    }
    SetVisible(xpProgressContainer, HasTierSection() && !gameResultViewModel->IsResultOnlyView());
    // Comes last, so that the base finds the champ and the tier section ready.
    ResultScreenPanelBase::Show();
}

character::Item GameResultScreenPanel::GetCharacterInMatch(const authentication::LeanUser& user) {
    // Three sources in order: the champ brought to the match, then, if the user has no custom
    // data, the one his character model names, and at last the default champ when the result is
    // still empty.
    character::Item champ = scripts::BroughtChamp(user);
    if (user.CustomGameData.IsNone() && user.CharacterModel)
        champ = CharacterDataHandler::GetCharacterById(user.CharacterModel->characterId);
    return champ ? champ : CharacterDataHandler::GetDefaultCharacter();
}

std::string GameResultScreenPanel::GetCharacterBackgroundUrl(const character::CharacterModelInfoData& champ,
                                                             bool useTransparentImage) const {
    std::string portrait;
    // A rendered portrait goes first; the base's address is the fallback when there is none.
    if (character::CharacterRenderer::TryGetRenderUrl(champ, portrait, useTransparentImage)) return portrait;
    return ResultScreenPanelBase::GetCharacterBackgroundUrl(champ, useTransparentImage);
}

void GameResultScreenPanel::UpdateProgressOfMissionEvent() const {
    auto event = gameResultViewModel->PlayedEvent();
    // Only WIN counts. SINGLEPLAYER_COMPLETED, which ResultStage celebrates as well, does not
    // advance a mission here.
    if (gameResultViewModel->MyResult() == GameResult::WIN && event)
        gameContent::StaticDataUseCase::Instance()->OnMissionWon(event->id);
}

void GameResultScreenPanel::CreateOwnRewards() {
    const UserPvpSessionSummary* own = gameResultViewModel->OwnSummary();
    if (!own) return;
    // The real reward is optional and is tested before it is read, while the virtual ones are
    // passed on as they are.
    if (own->RealReward) CreateRealCurrencyReward(own->RealReward->AmountValue());
    CreateVirtualCurrencyReward(own->VirtualRewards);
}

// ---- analytics; both events tell of a session, so a past result sends none

void GameResultScreenPanel::SendViewOpenBi(bool isStoryMode) const {
    const auto& session = gameResultViewModel->battleSession;
    if (!session) return;
    // A story battle reports the result below but no popup.
    if (!isStoryMode) GameBattleBi().SendBattlePopUpShown("result_view", &session->battleBiData);
    bool isAbandoned = gameResultViewModel->MyResult() == GameResult::INTERNET_DISCONNECTED;
    GameResultBi().SendGameResultBi(*session, "view_open", gameResultViewModel->ResultState(), {},
                                    isAbandoned ? Text("match_abandoned") : Text(), isStoryMode);
}

void GameResultScreenPanel::SendNewGameBi(bool isStoryMode) const {
    const auto& session = gameResultViewModel->battleSession;
    if (!session) return;
    // Decides both words of the event: a player who cannot pay is reported as a popup about his
    // balance, another one as a click on a new match.
    bool cannotPay = gameResultViewModel->InsufficientBalance();
    GameResultBi().SendGameResultBi(*session, cannotPay ? "popup" : "click",
                                    cannotPay ? "insufficient_balance" : "match_other",
                                    ResultViewModelBase::ResultState(session->GetCurrentResult()), {}, isStoryMode);
}

// ---- the ways out

void GameResultScreenPanel::GoHome() {
    // Read before PrevPanel, so that the choice does not depend on what closing the panel leaves
    // of the view model.
    bool isPast = gameResultViewModel->IsResultOnlyView();
    PanelManager::PrevPanel();
    if (isPast) return;
    UiManager::TriggerSource = TriggerSource;
    ResultScreenPanelBase::OnHomeBack();
    (*OnHide)();
}

void GameResultScreenPanel::GoOn(bool isStory) {
    // A past result has no battle to close and no next one to choose, so going on means going
    // back.
    if (gameResultViewModel->IsResultOnlyView()) return GoHome();
    ResultExit::Way way = ResultExit::Of(gameResultViewModel->PlayedEvent().get(), isStory).Choose();
    if (way == ResultExit::Way::Lobby) {
        PanelManager::PrevPanel();
        UiManager::TriggerSource = TriggerSource;
        launchpad::EventModeSelectHooks::LastSelectedBattle = nullptr;
        OnLeaving();
        return (*OnHide)();
    }
    if (way == ResultExit::Way::TournamentLobby) return GoOnToTournament();
    // The mode selection may take a while to appear. OnLeaving waits for it, and is skipped if
    // this panel or its view model is gone by then.
    PanelManager::ShowContentPanel(PanelType::EventModeSelectPanel, true, {}, PanelManager::LastSibling,
                                   WhileAlive(this, [this](Ref<Panel>) {
                                       if (gameResultViewModel) OnLeaving();
                                   }));
}

void GameResultScreenPanel::GoOnToTournament() {
    using Screen = tournament::PreTourneyScreenPanel;
    // The screen outlives this panel, so its start keeps the standings itself, for the first entry.
    auto standings = std::make_shared<std::shared_ptr<tournament::BattleSessionResult>>(battleSessionResult);
    // The first entry that can be paid takes the standings and leaves null for later ones. An
    // attempt that cannot be paid leaves them where they are.
    auto start = [standings](auto, auto event, bool cannotPay) {
        if (!cannotPay) BattleUtility::StartTournament(std::exchange(*standings, nullptr), event);
    };
    // Unlike `start` this one uses the panel, hence WhileAlive around it below.
    auto fill = [this, start](Ref<Screen> screen) {
        if (!gameResultViewModel) return;
        auto data = std::make_shared<launchpad::EventModeSelectData>(
            gameContent::EventSelectModeType::BullseyeMultiEntry, nullptr, gameResultViewModel->PlayedEvent());
        screen->Initialize(data, start, false);
        // Only after PlayedEvent has been read from the view model and the new screen has its
        // data.
        OnLeaving();
    };
    PanelManager::ShowContentPanel<Screen>(PanelType::TournamentLobbyPanel, true, {}, PanelManager::LastSibling,
                                           WhileAlive(this, fill));
}

}
