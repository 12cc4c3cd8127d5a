#pragma once

#include "game/battle/flow/BattleSession.h"
#include "game/battle/results/MultiPlayerGameResultViewModel.h"
#include "game/battle/results/ResultScreenPanelBase.h"
#include "tests/support/TestPhone.h"

namespace battle {

/// Of a player whose test counts down for ten seconds.
struct CountingDown : MultiPlayerGameResultViewModel {
    using MultiPlayerGameResultViewModel::MultiPlayerGameResultViewModel;
    int GetAutoProceedNewGameAbTestVariant() const override { return 1; }
    int GetAutoProceedNewGameTime() const override { return 10; }
};

/// A player in the lobby, over which a test shows the result of a match that was never played.
class ShownResult : public testing::Test {
protected:
    /// Notes where the player has gone.
    struct Flow : Object, IGameResultClosure {
        std::vector<std::string> exits;

        void OnRematch() override { exits.push_back("rematch"); }
        void OnNewGame(const Text& lastUserId, bool isStoryMode) override;
        void OnBattleClose() override;
        void OnAddFundClicked(const std::string&) override { exits.push_back("funds"); }
        void OnVisitShopClicked() override { exits.push_back("shop"); }
    };

    ShownResult();

    /// A new session of a copy of this event, which ended 7 : 4 or the other way round. It has brought 30 XP, and a win
    /// 180 coins.
    void Play(GameResult result, int eventId = 102);
    /// With `lines` as the session's result.
    void Show(PanelType type = PanelType::ResultsScreenPanel);
    void ShowPast();
    /// The same, and lets its intro pass.
    void ShowWhole(PanelType type = PanelType::ResultsScreenPanel);
    void Leave();
    void ReachLevel();
    static authentication::LeanUser Me();

    TestPhone phone;
    std::shared_ptr<Flow> flow = std::make_shared<Flow>();
    std::shared_ptr<gameContent::BattleEvent> event;
    std::shared_ptr<BattleSession> session;
    Summaries lines;
    std::shared_ptr<tournament::BattleSessionResult> standings;
    Ref<ResultScreenPanelBase> panel;

private:
    void Open(PanelType type, std::shared_ptr<BattleSession> shown);
};

}
