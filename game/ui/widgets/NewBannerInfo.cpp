/*
 * Switches a banner and its text together and rebuilds the layout around them when the text
 * changes. Initialize looks up the layout group that the rebuild needs.
 */
#include "game/ui/widgets/NewBannerInfo.h"

#include "engine/ui/Label.h"
#include "engine/ui/Layout.h"
#include "engine/ui/LayoutGroup.h"
#include "game/ui/OptionalParts.h"

namespace ui {

void NewBannerInfo::Initialize(bool conditionsToMeet) {
    layoutGroup = Owner().GetInChildren<LayoutGroup>();
    SetBannerVisibility(conditionsToMeet);
}

void NewBannerInfo::SetBannerVisibility(bool visible) {
    SetVisible(newBanner, visible);
    SetVisible(bannerText, visible);
}

void NewBannerInfo::MarkSeen() {
    // A banner below an inactive parent hasn't been seen yet, so it stays on.
    if (newBanner && newBanner->ActiveInHierarchy()) SetBannerVisibility(false);
}

void NewBannerInfo::SetBannerText(const std::string& text) {
    if (!bannerText) return;
    bannerText->text = text;
    // Without a group, or while the card is inactive, the text still changes but no rebuild
    // starts.
    if (layoutGroup && Owner().ActiveInHierarchy()) StartRoutine(RebuildLayout());
}

Routine NewBannerInfo::RebuildLayout() {
    co_await EndOfFrame();
    ForceRebuild(layoutGroup);
}

}
