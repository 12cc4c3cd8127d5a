/*
 * Turns a finished match into the heading and message of one popup. A result that carries
 * standings goes through OfTournament, any other through OfMatch, and both hand back an Outcome:
 * its result picks the heading, its lines become the message. ShowResultPopUp then adds the XP
 * gain, puts in a fallback line if nothing was gathered, and queues the popup. The session is read
 * for XP in both cases, so it must be there even when standings are.
 */
#include "game/launchpad/plain/ResultPopUp.h"

#include "game/battle/flow/BattleResult.h"
#include "game/battle/flow/BattleSession.h"
#include "game/core/utilities/Utility.h"
#include "game/match/scene/PellmarRalvanto.h"
#include "game/tournament/data/BattleSessionResult.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/InlineTextSpriteData.h"
#include "game/wallet_and_xp/data/UserXPResponse.h"

namespace launchpad {

using namespace battle;

namespace {

struct Outcome {
    std::optional<GameResult> result;
    std::vector<std::string> lines;
};

std::string Heading(std::optional<GameResult> result) {
    switch (result.value_or(GameResult::unknown)) {
        case GameResult::WIN:
            return "You won!";
        case GameResult::LOSE:
            return "You lost";
        case GameResult::TIE:
            return "A draw";
        case GameResult::SINGLEPLAYER_COMPLETED:
            return "Well played!";
        case GameResult::INTERNET_DISCONNECTED:
            return "Connection lost";
        case GameResult::ASYNC_CANCELLED:
            return "Called off";
        default:
            return "Result pending";
    }
}

void AddPrizes(Outcome& outcome, Decimal cash, const std::vector<gameContent::VirtualEntryFee>& others) {
    InlineTextSpriteData sprite;
    if (cash > 0) outcome.lines.push_back(Fill("{0} +{1}", sprite.GetFormat(CurrencyType::RealCurrency), cash));
    for (const auto& prize : others)
        outcome.lines.push_back(
            Fill("{0} +{1}", sprite.ConvertStringToFormat(prize.CurrencyType), prize.GetFormattedAmount()));
}

/// In an asynchronous match of the usual kind the player's score holds the points of both sides.
std::string ScoreText(const BattleSession& session, const UserPvpSessionSummary& own) {
    // Without an event the mode stays empty and isUsual is false, so the scores are listed one by
    // one.
    const auto& event = session.battleEvent;
    Text mode = event ? event->GetGameMode() : Text();
    bool isUsual =
        event && event->IsPvpMatch() && mode != "racket_battle" && mode != "RoundBased" && mode != "TimeBased";
    if (session.isAsyncSession && isUsual)
        return Replace(match::PellmarRalvanto::GetDecodedScore(session.GetMyScore()), "-", ":");
    std::string score = ToText(session.GetMyScore());
    // The player's own row is told apart by address, so own must be the list's element and not a
    // copy. An opponent with an equal score still shows: 12 against 12 gives "12 : 12". A missing
    // final score counts as 0.
    for (const UserPvpSessionSummary& other : *session.ResultList())
        if (&other != &own) score += " : " + ToText(other.FinalScore.value_or(0));
    return score;
}

Outcome OfMatch(const BattleSession& session) {
    const UserPvpSessionSummary* own = session.GetMyResultSummary();
    if (!own) return {};
    Outcome outcome{own->Result, {"Score " + ScoreText(session, *own)}};
    // A missing reward counts as zero, so both can be summed unchecked; AddPrizes leaves out the
    // cash line when the sum is zero.
    auto amount = [](const auto& reward) { return reward ? reward->AmountValue() : Decimal(); };
    AddPrizes(outcome, amount(own->RealReward) + amount(own->BonusReward), own->VirtualRewards);
    return outcome;
}

/// Its prizes are paid when all have played.
Outcome OfTournament(const tournament::BattleSessionResult& standings) {
    for (const tournament::AsyncTournamentResult& line : standings.PlayerResultDataList) {
        if (!line.UserModel || !line.UserModel->IsSelf()) continue;
        if (!line.Score || line.Rank == line.NoRank) return {line.GameResult};
        return {
            line.GameResult,
            {Fill("Score {0}", *line.Score), Fill("Place {0} of {1}", line.Rank, standings.ForcedAsyncPlayerCount)}};
    }
    return {};
}

}

void ShowResultPopUp(const BattleResult& result) {
    Utility::SetFueMatchCompleted();
    Outcome outcome = result.standings ? OfTournament(*result.standings) : OfMatch(*result.session);
    // The gain is the difference from the old points, 120 after 100 giving +20, so nothing is
    // added when those are unknown.
    if (const auto& xp = result.session->userXpChange; xp && xp->oldPoints)
        outcome.lines.push_back(Fill("<sprite=star> +{0} XP", xp->points - *xp->oldPoints));
    if (outcome.lines.empty()) outcome.lines = {"The result will reach your wallet."};
    PopUpRequest request{.type = PopUpTypes::YES,
                         .heading = Heading(outcome.result),
                         .message = Join(outcome.lines, "\n"),
                         .yesString = "Continue",
                         .isBackAllowed = false,
                         .yesCallBack = WhileAlive(result.closure, &IGameResultClosure::OnBattleClose)};
    // The request is captured by value because the popup may open after this function has
    // returned.
    PopUp::WhenFree([request] { PopUp::Show(request); });
}

}
