/*
 * Plays the confetti blast at a pitch drawn between min and max.
 */
#include "game/match/stage/RandomPitch.h"

#include "game/core/audio/AudioManager.h"

namespace match {

void RandomPitch::Set() { AudioManager::Instance()->PlaySFX(CONFETTI_BLAST_SFX, Chance().Range(min, max)); }

}
