/*
 * Covers the daily card once the stored number of plays reaches the configured limit, and fills it
 * from the player's own entry in the match history. CheckDailyMissionStatus saves what was won
 * into the event, then chooses between the pending text and ShowMissionComplete; both write the
 * card through Show. The win or loss animation runs in a persistent routine, and a flag stored
 * under the event's daily id keeps it from playing twice. That routine reads isWin_ and
 * isPopUpClose_ from the component after its waits, so both may change while it sleeps.
 */
#include "game/launchpad/contest/EventMission.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/popup/PopUp.h"
#include "game/wallet_and_xp/WalletUtility.h"
#include "game/wallet_and_xp/cash/ProductCashUseCase.h"

namespace launchpad {

using battle::UserPvpSessionSummary;
using gameContent::BattleEvent;
using enum battle::GameResult;
using namespace wallet_and_xp;

namespace {

// The routine hides the animator after this time without looking at the clip, so a longer clip
// would be cut off.
constexpr double AnimationSeconds = 2;

// Gives null when no match has the event's session id. An empty id is refused, or it would match
// an entry whose own id is empty.
const UserPvpSessionSummary* LastResultOf(const BattleEvent& event, const profile::MatchHistory& history) {
    std::string sessionId = event.GetGameSessionList();
    for (const auto& match : history)
        if (!sessionId.empty() && match.GameSessionId == sessionId) return match.SelfSummary();
    return nullptr;
}

// A missing result equals none of these, so it counts as settled.
bool IsOpen(std::optional<battle::GameResult> result) {
    return result == GAME_STARTED || result == AWAITING_RESULT || result == ASYNC_AWAITING || result == unknown;
}

std::string PrizePicture(const BattleEvent& event) {
    if (event.IsCashRewardBattle()) return GameConfigManager::Instance->GetRealCurrencyCode();
    return event.IsTicketRewardBattle() ? "Crown" : "VirtualCoin";
}

/// Of the kind whose picture stands before it.
std::optional<Decimal> AmountWon(const BattleEvent& event, const UserPvpSessionSummary& own) {
    if (event.IsCashRewardBattle()) {
        if (!own.RealReward) return std::nullopt;
        // The bonus only adds to a real reward: 5 with a bonus of 2 gives 7, but a bonus alone
        // gives nothing.
        return own.RealReward->AmountValue() + (own.BonusReward ? own.BonusReward->AmountValue() : 0);
    }
    std::string tickets = GameConfigManager::Instance->GetTicketCurrency();
    // Both sides of the comparison are yes or no: a ticket event takes the first reward in the
    // ticket currency, another event the first that is not.
    for (const auto& reward : own.VirtualRewards)
        if (Contains(ToUpper(reward.CurrencyType), tickets) == event.IsTicketRewardBattle())
            return reward.AmountValue();
    return std::nullopt;
}

// Shows nothing itself. It only tells the animation whether an open pop-up is worth waiting for.
bool MayShowOffer() {
    return ProductCashUseCase::IsNudgeConsumedCoolDownCompleted() &&
           ProductCashUseCase::Instance()->GetOfferTimerValue() <= 0 &&
           ProductCashUseCase::IsNudgeCooldownDayCompleted();
}

bool IsPopUpOpen() {
    return PopUp::IsPopUpShowing() ||
           (*PanelManager::Instance && PanelManager::TopPanel() == PanelType::StarterPackPopup);
}

}

void EventMission::CheckDailyMissionStatus(const profile::MatchHistory& history, const BattleEvent& event) {
    // With a limit of 3, two plays hide the cover and three go on. The test for less than one
    // keeps it hidden at zero plays even if the limit is 0.
    int32_t plays = ReaderWriter::GetInt(event.DailyLimitId());
    // It may still tell of yesterday.
    if (plays < 1 || plays < GameServices::RemoteConfig().GetInt(Constant::EVENT_DAILY_LIMIT))
        return ShowEventMission(false);

    // Saving comes before GetWinAmount is read below, so a prize found just now already counts.
    const UserPvpSessionSummary* own = LastResultOf(event, history);
    if (own && (own->Result == WIN || own->Result == TIE))
        if (auto amount = AmountWon(event, *own)) event.SaveWinAmount(*amount);

    // The saved amount decides, not the result, so a tie with a prize is shown as won. An event
    // whose match isn't in the history is treated as finished, not pending.
    bool isWin = event.GetWinAmount() > 0;
    if (isWin || !own || !IsOpen(own->Result)) return ShowMissionComplete(isWin, event);
    Show(event, PENDING_RESULT_MESSAGE, PENDING_NOTIFICATION);
}

void EventMission::Show(const BattleEvent& event, std::string result, std::string hint) {
    // The object goes active first, as the animation routine gives up on an inactive one. The
    // sparkle is switched off here, so a caller that wants it must switch it on afterwards.
    ShowEventMission(true);
    SetText(headerName, event.displayName);
    SetText(resultMessage, std::move(result));
    SetText(notification, std::move(hint));
    SetVisible(winSparkle, false);
}

void EventMission::ShowMissionComplete(bool isWin, const BattleEvent& event) {
    isWin_ = isWin;
    std::string won =
        Fill(WIN_RESULT_MESSAGE, Fill("<sprite name=\"{0}\">", PrizePicture(event)),
             WalletUtility::ConvertPrizeToString(event.GetWinAmount(), false, WalletUtility::USD_CURRENCY, true, true));
    Show(event, isWin ? won : LOSE_RESULT_MESSAGE, RESULT_NOTIFICATION);

    std::string playedKey = event.DailyLimitId() + "_MissionComplete";
    if (ReaderWriter::GetBool(playedKey)) return SetVisible(winSparkle, isWin);
    StartPersistent(ShowCompleteAnimation(this));
    // Set as the routine starts, not when it ends, so another check during the animation doesn't
    // start a second one.
    ReaderWriter::SetBool(playedKey, true);
}

// Static and given a Ref because it can outlive the component: after each wait the reference is
// tested again before use.
Routine EventMission::ShowCompleteAnimation(Ref<EventMission> mission) {
    if (!mission->Owner().ActiveInHierarchy()) co_return;
    if (MayShowOffer()) co_await Until([mission] { return !mission || mission->isPopUpClose_ || !IsPopUpOpen(); });
    if (!mission) co_return;
    Ref<Animator> animation = mission->completeAnimation;
    SetPartEnabled(animation, true);
    SetVisible(animation, true);
    Trigger(animation, mission->isWin_ ? "Win" : "Loss");
    co_await Seconds(AnimationSeconds);
    if (!mission) co_return;
    SetVisible(animation, false);
    SetVisible(mission->winSparkle, mission->isWin_);
    SetPartEnabled(animation, false);
}

}
