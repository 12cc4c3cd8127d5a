/*
 * Plays the reward clip when its button is clicked, through a listener that OnStart adds and
 * OnDisabled removes.
 */
#include "game/match/stage/RewardBtn.h"

namespace match {

namespace {

// The declared type picks the overload without parameters.
constexpr void (RewardBtn::*OnClick)() = &RewardBtn::PlayClickSound;

}

void RewardBtn::OnStart() {
    button = Get<Button>();
    if (!button) return;
    button->onClick.Add(this, OnClick);
    LogLine("listner added");
}

void RewardBtn::OnDisabled() {
    if (button) button->onClick.Remove(this, OnClick);
}

void RewardBtn::PlayClickSound() {
    LogLine("clip set play click called");
    ButtonBase::PlayClickSound(rewardclip, sfxdelay);
}

}
