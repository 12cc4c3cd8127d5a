/*
 * Fills the row of a match that isn't settled yet and answers a tap on it. ShowEntry writes the
 * fee, the player's score and then either the opponent's details or a countdown to the refund;
 * Opponent decides which of the two. A tap opens the result of a plain match at once, while a
 * tournament entry has to fetch its standings first. The game's own subclass changes only how a
 * score becomes text.
 */
#include "game/profile/history/PendingMatchHistoryUIEntity.h"

#include "engine/text/Parse.h"
#include "game/battle/flow/BattleUtility.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/scene/PellmarRalvanto.h"
#include "game/tournament/TournamentSessionUseCase.h"
#include "game/tournament/data/BattleSessionResult.h"
#include "game/ui/OptionalParts.h"

namespace profile {

using battle::BattleUtility;

namespace matchhistory {

void PendingMatchHistoryUIEntity::ShowEntry() {
    for (const auto& icon : {coinIcon, ticketIcon, tokenIcon}) SetVisible(icon, false);
    SetEventName(BattleUtility::GetBattleIdFrom(entry_->GameSessionId));
    SetText(entryFeeText, BattleUtility::GetEntryFeeText(entry_->EntryFee ? &*entry_->EntryFee : nullptr,
                                                         entry_->VirtualEntryFees, &currencySpriteData));
    // The qualified call bypasses the virtual GetScore, so an async pending match shows the base
    // class's text. The other matches go through the subclass's decoding.
    SetText(scoreText, entry_->IsAsyncPendingMatch() ? HistoryRow::GetScore(selfSummary) : GetScore(selfSummary));
    SetVisible(opponentPic, Opponent() != nullptr);
    SetVisible(pendingChallengerPic, !Opponent());
    if (!Opponent()) return AwaitChallenger();
    // This title stays only while the opponent's UserModel is absent; the next call puts the name
    // in its place.
    SetText(titleText, "Awaiting ");
    OnOpponentDetailsMapUpdated();
}

// The id of such a match ends with the second at which it was played.
void PendingMatchHistoryUIEntity::AwaitChallenger() {
    SetText(titleText, "Awaiting Challenger");
    const std::string& id = entry_->GameSessionId;
    // An id "ab-12-1700000000" gives 1700000000. Without a dash, npos + 1 wraps to 0 and the whole
    // id is tried; if that is no number, no countdown starts. The sum is made in 64 bits, as a
    // late second plus the refund time could overflow an int32.
    if (auto played = Parse<int32_t>(id.substr(id.rfind('-') + 1)))
        CountDownToRefund(int64_t(*played) + GameServices::RemoteConfig().GetInt(RemoteConfig::async_refund_time));
}

const HistoryRow::Summary* PendingMatchHistoryUIEntity::Opponent() const {
    if (!entry_ || entry_->UserSummaries.size() < 2) return nullptr;
    const std::vector<Summary>& players = entry_->UserSummaries;
    // The search runs from the back, so of [self, A, B] it finds B. The pointer leads into
    // entry_'s own vector and must not be kept beyond that entry.
    auto other = std::find_if_not(players.rbegin(), players.rend(), std::mem_fn(&Summary::IsSelf));
    return other == players.rend() ? nullptr : &*other;
}

void PendingMatchHistoryUIEntity::OnOpponentDetailsMapUpdated() {
    const Summary* opponent = Opponent();
    if (!opponent || !opponent->UserModel) return;
    if (opponentPic) opponentPic->SetPic(opponent->UserModel->ProfileImage.Str(), false);
    SetText(titleText, StripTags(opponent->UserModel->UserName.Str()));
}

void PendingMatchHistoryUIEntity::OnTapped() {
    PlayTapSound();
    if (!entry_) return;
    if (!entry_->IsTournamentHistory()) return OpenResult(entry_->GameSessionId);
    // The row may hold another entry by the time the standings come. The answer is used only if
    // the entry is still the one it was asked for.
    auto onStandings = [this, asked = entry_](const tournament::TournamentSessionResponse& answer) {
        if (asked == entry_) OpenResult(asked->BattleSessionGroupId, answer.BattleSessionResult);
    };
    tournament::TournamentSessionUseCase::Instance()->FetchResultSessionData(entry_->BattleSessionGroupId,
                                                                             WhileAlive(this, onStandings));
}

}

std::string PendingMatchHistoryUIEntity::GetScore(const Summary* summary) const {
    // The null test has to come first, as the session type is read from the summary. Sync scores
    // need no decoding.
    if (!summary || summary->PvpSessionType == battle::PvPSessionType::SYNC) return HistoryRow::GetScore(summary);
    return match::PellmarRalvanto::GetDecodedScore(summary->FinalScore);
}

}
