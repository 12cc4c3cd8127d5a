/*
 * Keeps one history entry on screen. Show() stores it, finds the player's own summary, lets the
 * subclass fill its parts through ShowEntry() and calls OnFrame() for the time texts, which later
 * frames keep up to date. selfSummary points into the entry, so the two are set and cleared
 * together. OpenResult() turns the entry into a result screen for a match or a tournament.
 */
#include "game/profile/history/HistoryRow.h"

#include "game/battle/flow/BattleUtility.h"
#include "game/battle/results/MultiPlayerGameResultViewModel.h"
#include "game/battle/results/ResultPanels.h"
#include "game/core/audio/AudioManager.h"
#include "game/core/time/DateTimeExtensions.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/profile/bi/MatchResultBI.h"
#include "game/ui/OptionalParts.h"

namespace profile {

using battle::BattleUtility;

void HistoryRow::Show(Entry entry) {
    Owner().SetActive(true);
    // This compares pointers, so a new object with the same content is shown afresh. Hide() clears
    // entry_, so after it the same entry is filled in again.
    if (entry == entry_) return;
    entry_ = std::move(entry);
    auto own = std::ranges::find_if(entry_->UserSummaries, &Summary::IsSelf);
    selfSummary = own == entry_->UserSummaries.end() ? nullptr : &*own;
    // Both are cleared before ShowEntry(), because a subclass may call CountDownToRefund() there
    // and a later reset would wipe that out. With no bucket stored, OnFrame() is sure to write the
    // subtitle for the new entry.
    timeBucket_.reset();
    refundTime_.reset();
    SetVisible(refundText, false);
    ShowEntry();
    OnFrame();
}

void HistoryRow::Hide() {
    Owner().SetActive(false);
    entry_ = nullptr;
    selfSummary = nullptr;
}

std::string HistoryRow::GetScore(const Summary* summary) const {
    return summary && summary->FinalScore ? ToText(*summary->FinalScore) : "";
}

void HistoryRow::SetEventName(const std::string& eventId) {
    auto event = BattleUtility::GetBattleData(eventId);
    // An unknown event leaves the name empty, and the subtitle then shows the age without the
    // separator.
    eventName_ = event ? event->displayName.Str() : "";
}

void HistoryRow::OnFrame() {
    if (!entry_) return;
    SetRefundTime();
    if (!entry_->Timestamp) return;
    // Server time is scaled from seconds to milliseconds to match the timestamp: 1000 s against
    // 940000 ms gives an age of 60000 ms. A timestamp ahead of the server clock counts as age 0.
    int64_t age = std::max<int64_t>(0, TimeUtility::GetServerTime() * 1000 - *entry_->Timestamp);
    int bucket = DateTimeExtensions::GetTimeDiffIndex(age);
    // The text is built again only when the age moves into another bucket, not on every frame.
    if (std::exchange(timeBucket_, bucket) == bucket) return;
    SetText(subtitleText,
            DateTimeExtensions::GetRelativeTimeString(bucket, age) + (eventName_.empty() ? "" : " | " + eventName_));
}

void HistoryRow::CountDownToRefund(int64_t unixSeconds) { refundTime_ = unixSeconds; }

void HistoryRow::SetRefundTime() {
    if (!refundTime_) return;
    int left = SecondsUntil(*refundTime_);
    SetText(refundText,
            left < 1 ? "Refunded" : "Refund in " + TimeUtility::FormatIntoHHMMSS(Duration::FromSeconds(left)));
    SetVisible(refundText, true);
}

void HistoryRow::OpenResult(const std::string& sessionId, std::shared_ptr<tournament::BattleSessionResult> standings) {
    auto game = BattleUtility::GetGameData(BattleUtility::GetGameIdFrom(sessionId), gameContent::GameMode::BATTLE);
    if (!game || !entry_) return;
    std::string outcome(selfSummary && selfSummary->Result ? EnumName(*selfSummary->Result) : "");
    MatchResultBI::Instance->SendEvent("show_details", "BATTLE", "profile", false, outcome, sessionId, "");
    auto result = std::make_shared<battle::MultiPlayerGameResultViewModel>(
        game, nullptr, entry_->UserSummaries, standings, nullptr, nullptr, Ref<IGameResultClosure>(this));
    // Standings choose the tournament panel below; only a result without them gets its battle id
    // here.
    if (!standings) result->BattleId = BattleUtility::GetBattleIdFrom(sessionId);
    battle::ShowResult(standings ? PanelType::TournamentResultsPanel : PanelType::ResultsScreenPanel, result, true);
}

void HistoryRow::PlayTapSound() { AudioManager::Instance()->PlaySFX("Generic_Button"); }

}
