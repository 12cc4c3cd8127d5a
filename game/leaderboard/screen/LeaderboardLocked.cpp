/*
 * Shows the level that opens the board and, when asked, plays the unlocking once as a routine:
 * animation, sound, hiding, then the stored flag and the callback.
 */
#include "game/leaderboard/screen/LeaderboardLocked.h"

#include "engine/device/Device.h"
#include "engine/storage/Preferences.h"
#include "game/core/audio/AudioManager.h"

namespace leaderboard {

void LeaderboardLocked::Show(int32_t level, bool unlock, std::function<void()> onComplete) {
    Owner().SetActive(true);
    unlockLevel->text = Fill("Level {0}", level);
    // A routine needs an active object, and a second call during the animation must not start
    // another; its callback is dropped.
    if (unlock && Owner().ActiveInHierarchy() && !unlocking_.Active())
        StartRoutine(unlocking_, Unlock(std::move(onComplete)));
}

Routine LeaderboardLocked::Unlock(std::function<void()> onComplete) {
    co_await Seconds(0.1);
    animator->SetTrigger(unlockAnimation);
    co_await Seconds(0.32);
    AudioManager::Instance()->PlaySFX("Leaderboard_Unlock");
    co_await Until([this] { return animator->NormalizedTime() >= 1; });
    Hide();
    // There is no wait after Hide, so the flag and the callback still follow in the same step
    // although the object is now inactive.
    Prefs().SetInt(HAS_UNLOCKED_LEADERBOARD_PREF, 1);
    if (onComplete) onComplete();
}

}
