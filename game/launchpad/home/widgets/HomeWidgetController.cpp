/*
 * Reads a list of widgets from the remote settings and clones an original for each entry whose
 * kind and side are known. `Make` builds the two columns and the inactive originals; `OnStart`
 * places the right column and starts the routine that does the cloning. The clones are kept by
 * side, so that `Initialize` can refresh them later.
 */
#include "game/launchpad/home/widgets/HomeWidgetController.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/launchpad/home/widgets/AdsWidgetUi.h"
#include "game/launchpad/home/widgets/MonetizationWidgetUi.h"
#include "game/ui/build/Build.h"
#include "game/ui/lobby/HomeHooks.h"

namespace launchpad {

namespace {

constexpr float ColumnWidth = 160;

template <class T>
Ref<WidgetSlotUi> MakeOriginal(SceneObject& parent, const std::string& picture) {
    // The slot is switched off before the widget is added to it, since the original serves only
    // for cloning.
    SceneObject& slot = Column(parent, {.gap = 0, .inset = 8, .align = Align::Center});
    slot.SetActive(false);
    return slot.Add<T>([&](T& widget) { widget.Build(picture); });
}

// `side` is 0 for left and 1 for right. The offsets run from 0 to 160 at the left edge and from
// -160 to 0 at the right one, so both columns lie inside the area.
SceneObject& SideColumn(SceneObject& area, float side) {
    SceneObject& column = Column(area, {.gap = 8});
    Rect& rect = *column.Get<Rect>();
    rect.anchorMin = {side, 0};
    rect.anchorMax = {side, 1};
    rect.SetOffsets({-side * ColumnWidth, 0}, {(1 - side) * ColumnWidth, 0});
    return column;
}

std::vector<WidgetDto> ReadWidgets() {
    try {
        return GameServices::RemoteConfig().GetData<std::vector<WidgetDto>>(RemoteConfig::HOME_WIDGETS_DATA);
    } catch (const JsonError& error) {
        // Settings that can't be parsed cost the page its widgets but don't stop it: the error is
        // logged and the list is empty.
        CustomLogger::LogError(std::string("Error while parsing widgets data: ") + error.what());
        return {};
    }
}

}

Ref<HomeWidgetController> HomeWidgetController::Make(SceneObject& area) {
    return area.Add<HomeWidgetController>([&](HomeWidgetController& made) {
        made.leftParent = &SideColumn(area, 0);
        made.rightParent = &SideColumn(area, 1);
        made.adsSlotTemplate = MakeOriginal<AdsWidgetUi>(*made.leftParent, "gift");
        made.monetizationSlotTemplate = MakeOriginal<MonetizationWidgetUi>(*made.leftParent, "money_bag");
    });
}

void HomeWidgetController::OnStart() {
    bool makesRoom =
        GameServices::RemoteConfig().GetBool(Constant::ENABLE_ANNOUNCEMENT_IN_STORY) && HomeHooks::IsStoryMode();
    // Sets the right column's offsets again with the same width, but lowers its top by 150 when
    // the announcement setting is on and story mode is active.
    rightParent->Get<Rect>()->SetOffsets({-ColumnWidth, 0}, {0, makesRoom ? -150.0f : 0});
    // The player may leave the page before the nudges are ready.
    StartPersistent(CreateWidgets(ReadWidgets()));
}

// `Make` sets no original for events, so unless one is assigned from elsewhere, that kind yields
// null and `CreateWidgets` passes over it.
Ref<WidgetSlotUi> HomeWidgetController::GetSlotTemplate(WidgetType type) const {
    if (type == WidgetType::Ads) return adsSlotTemplate;
    if (type == WidgetType::Events) return eventsSlotTemplate;
    return type == WidgetType::Monetization ? monetizationSlotTemplate : nullptr;
}

// The list is taken by value because the routine outlives the call that starts it: a reference to
// the caller's temporary would dangle after the first wait.
Routine HomeWidgetController::CreateWidgets(std::vector<WidgetDto> widgetsList) {
    co_await Until(&HomeHooks::AreNudgesReady);
    for (const WidgetDto& dto : widgetsList) {
        Ref<WidgetSlotUi> original = GetSlotTemplate(dto.WidgetType());
        // One entry that can't be placed is left out without holding up those after it.
        if (!original || dto.WidgetPlacement() == WidgetPlacement::None) continue;
        bool isLeft = dto.WidgetPlacement() == WidgetPlacement::Left;
        Ref<WidgetSlotUi> widget = Clone(original, isLeft ? leftParent : rightParent);
        widget->Initialize(dto);
        (isLeft ? leftSlots_ : rightSlots_).push_back(widget);
    }
}

void HomeWidgetController::Initialize() {
    // Until the nudges are ready both lists are empty, and a refresh does nothing.
    for (const auto* slots : {&leftSlots_, &rightSlots_})
        for (const Ref<WidgetSlotUi>& widget : *slots) widget->RefreshData();
}

}
