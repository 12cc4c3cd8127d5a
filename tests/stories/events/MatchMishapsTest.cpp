#include "engine/device/Device.h"
#include "game/battle/flow/BattleFlowCoordinator.h"
#include "game/battle/flow/BattleSession.h"
#include "tests/support/PlayEvent.h"

using namespace engine;
using namespace testing;
using battle::GameResult;

namespace {

/// The real game against a bot of the real back end.
class MatchMishaps : public Test {
protected:
    MatchMishaps() {
        phone.LaunchSignedIn();
        TapEvent(phone, "Friendly Rally");
        WaitForCourt(phone);
    }

    void SetOnline(bool online) {
        phone.SetOffline(!online);
        Device::Current->reachability = online ? Reachability::LocalNetwork : Reachability::NotReachable;
    }
    static std::optional<GameResult> Result() {
        return battle::BattleFlowCoordinator::Instance()->battleSession->GetMyResult();
    }

    TestPhone phone{TestPhone::Wire::Memory};
};

TEST_F(MatchMishaps, AShortTunnelCostsNothing) {
    phone.Run(3);
    SetOnline(false);
    phone.WaitForText("Abandoning in 12s");
    SavePictureIfAsked("match-countdown");
    SetOnline(true);
    phone.WaitForText("Reconnecting...");
    PlayUntilResult(phone);
    EXPECT_THAT(Result(), Optional(AnyOf(GameResult::WIN, GameResult::LOSE)));
}

TEST_F(MatchMishaps, ALongOneEndsTheMatchAndTheNextOneStarts) {
    SetOnline(false);
    WaitForResult(phone);
    EXPECT_EQ(Result(), GameResult::INTERNET_DISCONNECTED);
    SavePictureIfAsked("match-forfeited");
    phone.Run(45);
    SetOnline(true);
    phone.Run(10);
    LeaveResult(phone);
    TapEvent(phone, "Friendly Rally");
    WaitForCourt(phone);
}

TEST_F(MatchMishaps, AnAppThatWasPutAsideForTooLongShowsAResultAndThenTheLobby) {
    phone.App().Focus(false);
    Time().realTime += 60;
    phone.App().Focus(true);
    WaitForResult(phone);
    SavePictureIfAsked("match-put-aside");
    LeaveResult(phone);
}

}
