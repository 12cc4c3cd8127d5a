/*
 * One remote switch decides the button, the words and the ending together. With quick play a tap
 * completes the step at once; without it, completion is tied to the event selection page.
 */
#include "game/launchpad/guide/FueQuickPlay.h"

#include "game/challenges/guide/Conditions.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/remoteconfig/GameServices.h"

namespace fue {

namespace {

bool HasQuickPlay() { return GameServices::RemoteConfig().GetBool(Constant::ENABLE_QUICK_PLAY); }

}

bool FueQuickPlay::IsWanted() { return IsLobbyReady(); }

Ref<Rect> FueQuickPlay::Target() { return HasQuickPlay() ? quickPlayButton : playButton; }

size_t FueQuickPlay::Dialog() const { return HasQuickPlay() ? 0 : 1; }

void FueQuickPlay::OnTargetTapped() { HasQuickPlay() ? Complete() : CompleteAt(UiPage::EventSelection); }

}
