/*
 * Joins the session, the list of summaries and the tournament standings of one match into an
 * outcome, and answers the result screens from them. The constructor works the outcome out once,
 * and the getters for it only read what was stored. Session, list and standings may each be
 * absent, so the lookups check for null first. The ways out, such as a new game or a visit to the
 * shop, go on to resultClosure_ if there is one.
 */
#include "game/battle/results/ResultViewModelBase.h"

#include "engine/text/Parse.h"
#include "game/battle/flow/BattleSession.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/character/EnumExtensions.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/abtest/ABTestHandler.h"
#include "game/tournament/data/BattleSessionResult.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/data/UserXPResponse.h"
#include "game/wallet_and_xp/fees/WalletBalanceVerification.h"

namespace battle {

namespace {

// Null when there is no data for the test; the getters that use it turn that into 0 and -1.
const ServerABTestVariantData* AutoProceedTest() {
    return ABTestHandler::Instance()->GetDataFor(RemoteConfig::AUTO_PROCEED_NEW_GAME_ABTEST);
}

}

ResultViewModelBase::ResultViewModelBase(std::shared_ptr<gameContent::GameData> gameData,
                                         std::shared_ptr<BattleSession> session, std::optional<Summaries> resultList,
                                         std::shared_ptr<tournament::BattleSessionResult> sessionResult,
                                         Ref<messaging::IMessageService> messageService,
                                         std::shared_ptr<wallet_and_xp::IUserWalletService> walletService,
                                         Ref<IGameResultClosure> resultClosure)
    : battleSession(std::move(session)),
      battleSessionResult(std::move(sessionResult)),
      messageService(messageService),
      userResourceService(std::move(walletService)),
      gameData_(std::move(gameData)),
      resultList_(std::move(resultList)),
      resultClosure_(resultClosure) {
    UiManager::SetUiPage(UiPage::Result);
    // Has to come before SetupResultData, which looks for the player's own line in this list. The
    // list is copied, so it no longer follows the session.
    if (!resultList_ && battleSession && battleSession->ResultList()) resultList_ = *battleSession->ResultList();
    SetupResultData();
}

void ResultViewModelBase::SetupResultData() {
    // Later changes to the standings don't reach the outcome; that takes a new view model.
    const tournament::AsyncTournamentResult* standing = OwnStanding();
    outcome_ =
        ResultOutcome::Of(OwnSummary(), standing ? std::optional(standing->GameResult) : std::nullopt, IsAsyncMatch());
}

const UserPvpSessionSummary* ResultViewModelBase::OwnSummary() const {
    if (!resultList_) return nullptr;
    auto own = std::ranges::find_if(*resultList_, &UserPvpSessionSummary::IsSelf);
    // Points into resultList_, so it is good only as long as this view model lives.
    return own == resultList_->end() ? nullptr : &*own;
}

tournament::AsyncTournamentResult* ResultViewModelBase::OwnStanding() const {
    if (!battleSessionResult) return nullptr;
    // Lines without a UserModel are passed over. The pointer leads into the shared standings, so a
    // change made through it is seen by others who hold them.
    for (tournament::AsyncTournamentResult& line : battleSessionResult->PlayerResultDataList)
        if (line.UserModel && line.UserModel->IsSelf()) return &line;
    return nullptr;
}

std::shared_ptr<gameContent::BattleEvent> ResultViewModelBase::PlayedEvent() const {
    return battleSession ? battleSession->battleEvent : nullptr;
}

std::shared_ptr<gameContent::BattleEvent> ResultViewModelBase::FindEvent() const {
    // A session decides even when its event is null; BattleId is tried only without one.
    return battleSession ? battleSession->battleEvent : BattleUtility::GetBattleData(BattleId);
}

std::shared_ptr<const wallet_and_xp::UserXPResponse> ResultViewModelBase::MyXpResponse() const {
    return battleSession ? battleSession->userXpChange : nullptr;
}

bool ResultViewModelBase::IsAsyncMatch() const { return battleSession && battleSession->isAsyncSession; }
bool ResultViewModelBase::IsStoryMode() const { return battleSession && battleSession->IsStoryMode; }

bool ResultViewModelBase::InsufficientBalance() const {
    auto event = PlayedEvent();
    // Without an event there is no fee to check, and the balance counts as sufficient.
    return event && !wallet_and_xp::WalletBalanceVerification::HasSufficientBalance(event->entryFee(),
                                                                                    event->virtualEntryFees());
}

bool ResultViewModelBase::HasOpponentAbandoned() const {
    if (!resultList_ || !battleSession) return false;
    for (const UserPvpSessionSummary& line : *resultList_)
        if (line.UserId == battleSession->selfUserId) return line.GameAbandoned == true;
    return false;
}

bool ResultViewModelBase::HasLevelChanged() const {
    auto change = MyXpResponse();
    return change && change->IsLevelIncremented();
}

bool ResultViewModelBase::WillNextLevelPopupBeShown() const {
    // A rise from level 4 to 5 without prize entries answers false. HasLevelChanged comes first
    // because it proves that the response isn't null.
    return HasLevelChanged() && MyXpResponse()->oldLevel && !MyXpResponse()->levelRewardPopupDtos.empty();
}

std::string ResultViewModelBase::ResultState(std::optional<GameResult> result) {
    // The cast goes between two enums of the same name, so both must number their outcomes alike.
    return result ? EnumExtensions::GetResultState(static_cast<gameContent::GameResult>(*result)) : "";
}

void ResultViewModelBase::OnViewDidLoad() {
    if (!IsAsyncMatch()) return;
    // A match without an event is recorded as one for virtual currency.
    bool isCash = PlayedEvent() && PlayedEvent()->IsCashEntryBattle();
    ReaderWriter::SetBool(isCash ? "REAL_CURRENCY_ASYNC_GAME_PLAYED" : "VIRTUAL_CURRENCY_ASYNC_GAME_PLAYED", true);
}

void ResultViewModelBase::Cleanup() {
    if (resultClosure_) resultClosure_->OnBattleClose();
}

void ResultViewModelBase::OnNewGame() {
    // The opponent and the mode are read before the session's OnNewGame, so that the closure gets
    // those of the finished match whatever that call changes.
    Text opponent = battleSession ? battleSession->GetLastOpponentId() : Text::None();
    bool isStoryMode = IsStoryMode();
    if (battleSession) battleSession->OnNewGame();
    if (resultClosure_) resultClosure_->OnNewGame(opponent, isStoryMode);
}

void ResultViewModelBase::OnAddFund() {
    if (resultClosure_) resultClosure_->OnAddFundClicked("battleResultAddFund");
}

void ResultViewModelBase::OnVisitShop() {
    if (resultClosure_) resultClosure_->OnVisitShopClicked();
}

int ResultViewModelBase::GetAutoProceedNewGameAbTestVariant() const {
    return AutoProceedTest() ? AutoProceedTest()->VariantNo : 0;
}

int ResultViewModelBase::GetAutoProceedNewGameTime() const {
    const Json* time = AutoProceedTest() ? AutoProceedTest()->Data.Find("time") : nullptr;
    // A text of "12" gives 12; a missing test, a missing entry or a text that is no number gives
    // -1.
    return time ? Parse<int32_t>(time->AsText()).value_or(-1) : -1;
}

}
