/*
 * Looks up the clip for an announcement or a number of points and hands it to the audio manager.
 */
#include "game/match/hud/AnnouncerSFX.h"

#include "game/core/audio/AudioManager.h"

namespace match {

void AnnouncerSFX::Announce(AnnounceType type) {
    if (type == AnnounceType::NoAnnouncement) return;
    auto call = calls.find(type);
    PlayClip(call != calls.end() ? call->second : nullptr);
}

void AnnouncerSFX::AnnounceScore(int points) {
    // The sign is checked before the cast, which would turn -1 into a huge index.
    if (points >= 0 && static_cast<size_t>(points) < count.size()) PlayClip(count[static_cast<size_t>(points)]);
}

void AnnouncerSFX::PlayClip(const Clip& clip) { AudioManager::Instance()->PlaySfxType(clip, false); }

}
