/*
 * Checks how the transition into a single game ends when the match is refused twice. The model is
 * given a closure that counts its closings, and the test calls the refusals itself.
 */
#include "game/battle/flow/SinglePlayViewLoadModel.h"
#include "game/battle/matchmaking/IMatchmakingClosure.h"
#include "game/battle/spare/SinglePlayGameTransitionScreen.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/game/battle/results/ShownResult.h"

namespace battle {
namespace {

struct Search : Object, IMatchmakingClosure {
    int closings = 0;

    void OnMatchmakingNextStep(std::shared_ptr<EmbeddedGameHandler>) override {}
    void OnMatchmakingClosed() override { ++closings; }
};

using SinglePlayTransition = ShownResult;

TEST_F(SinglePlayTransition, TwoRefusalsCloseTheMatchOnceFiveSecondsAfterTheSecond) {
    Play(GameResult::unknown, 106);
    // Keeps web answers from arriving, so that the two refusals below decide what happens.
    phone.Web().Hold();
    auto search = std::make_shared<Search>();
    auto model = std::make_shared<SinglePlayViewLoadModel>(session->gameData, session, search, flow);
    PanelManager::ShowContentPanel<SinglePlayGameTransitionScreen>(
        PanelType::SinglePlayGameTransitionScreenPanel, false, {}, PanelManager::LastSibling,
        [&](Ref<SinglePlayGameTransitionScreen> screen) { screen->Init(model); });
    phone.WaitForPanel(PanelType::SinglePlayGameTransitionScreenPanel);
    model->matchFailed();
    ExpectNoScreenFaults("single-play-refused");
    model->matchFailed();
    // Just short of five seconds after the second refusal. A delay still counted from the first
    // one would have closed the match by now or soon count twice.
    phone.Run(4.9);
    EXPECT_EQ(search->closings, 0);
    // Leads well past the five seconds, so that a second closing would be counted too.
    phone.Run(6);
    EXPECT_EQ(search->closings, 1);
    EXPECT_EQ(PanelManager::TopPanel(), PanelType::LaunchpadPanel);
}

}
}
