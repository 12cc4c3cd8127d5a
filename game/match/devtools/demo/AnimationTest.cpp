/*
 * Ends idling, waits, fires the trigger and half a second later sets the bool for the exit idle.
 */
#include "game/match/devtools/demo/AnimationTest.h"

#include "engine/animation/Animator.h"

namespace match {

Routine AnimationTest::Play(float wait) {
    auto animator = Get<Animator>();
    animator->SetBool("Idling", false);
    co_await Seconds(wait);
    animator->SetTrigger(animation);
    co_await Seconds(0.5);
    animator->SetBool("Matchmaking_Exit_Idle", true);
}

}
