#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/battle/flow/IGameResultClosure.h"
#include "game/battle/flow/UserMatchHistoryResponse.h"

namespace tournament {
struct BattleSessionResult;
}

namespace profile {

/// What the rows of finished and of pending matches share. No way leads on from a result that a row has opened.
class HistoryRow : public Component, public battle::IGameResultClosure {
public:
    using Entry = std::shared_ptr<const UserMatchHistoryResponse>;
    using Summary = battle::UserPvpSessionSummary;

    Ref<Label> titleText, subtitleText, refundText;

    /// The entry that it shows already changes nothing.
    void Show(Entry entry);
    virtual void Hide();
    virtual std::string GetScore(const Summary* summary) const;
    /// Writes what is left until the fee comes back.
    void SetRefundTime();

    void OnRematch() override {}
    void OnNewGame(const Text&, bool) override {}
    void OnBattleClose() override {}
    void OnAddFundClicked(const std::string&) override {}
    void OnVisitShopClicked() override {}

    void OnFrame() override;

protected:
    virtual void ShowEntry() = 0;

    void SetEventName(const std::string& eventId);
    void CountDownToRefund(int64_t unixSeconds);
    /// Of a match against others; with standings, of a tournament. Nothing for an id that names no game.
    void OpenResult(const std::string& sessionId, std::shared_ptr<tournament::BattleSessionResult> standings = nullptr);
    static void PlayTapSound();

    Entry entry_;
    /// In the entry; may be null.
    const Summary* selfSummary = nullptr;

private:
    std::string eventName_;
    /// The unit in which the match's age was told last.
    std::optional<int> timeBucket_;
    std::optional<int64_t> refundTime_;
};

}
