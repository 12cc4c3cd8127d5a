/*
 * Runs a panel with two tabs, of which one part is visible at a time. ShowStats selects the first
 * tab and stores the champ; later taps arrive in OnTabSelected and use that stored champ, so the
 * looks can't open before a champ was set. Each opening of a tab is reported through SendViewOpen.
 * ShowPopup fades the panel while it slides the object around it.
 */
#include "game/inventory/champ/stats/CharacterStatHandler.h"

#include "engine/input/Screen.h"
#include "engine/tween/Tween.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/inventory/champ/bi/CharacterInfoBi.h"
#include "game/inventory/champ/stats/CharacterCosmeticsInfo.h"
#include "game/inventory/champ/stats/CharacterStatsInfo.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace character {

Ref<CharacterStatHandler> CharacterStatHandler::Make(SceneObject& parent) {
    constexpr float width = 290;
    // The width is fixed; the height follows from the content.
    SceneObject& place = FitHeight(Pin(Column(parent), {1, 0.5f}, {width, -1}));
    place.name = "ChampStats";
    return place.Add<CharacterStatHandler>([&](CharacterStatHandler& view) {
        SceneObject& card = Column(place, {.gap = 8, .inset = 14, .color = Tone::Card()});
        view.uiHolder = &card;
        view.uiHolderGroup = card.Add<CanvasGroup>();
        view.statsPopupParent = card.Get<Rect>();
        view.tabController = TabBar(card);
        AddTab(view.tabController, STATS_TAB);
        AddTab(view.tabController, COSMETICS_TAB);
        view.statsInfo = CharacterStatsInfo::Make(card);
        view.layoutGroup = view.statsInfo->Get<VerticalLayout>();
        view.cosmeticsInfo = CharacterCosmeticsInfo::Make(card);
    });
}

// A straight line from -2 at a ratio of 1.8 to 18 at 2.1, held at its ends. A ratio of 1.95 gives
// -2 + 0.15 * 20 / 0.3 = 8; 16:9, about 1.78, would fall below the line's start and gets -2.
float CharacterStatHandler::SpacingFor(float heightOverWidth) {
    constexpr float Wide = 1.8f, Tall = 2.1f;
    float spacing = MIN_SPACING + (heightOverWidth - Wide) * (MAX_SPACING - MIN_SPACING) / (Tall - Wide);
    return std::clamp(spacing, MIN_SPACING, MAX_SPACING);
}

void CharacterStatHandler::OnCreated() {
    // Stays hidden until ShowPopup(true).
    SetVisible(uiHolder, false);
    tabController->IsInitialized = false;
    const Screen& screen = *Screen::Current;
    if (layoutGroup) layoutGroup->spacing = SpacingFor(float(screen.height) / float(screen.width));
}

void CharacterStatHandler::OnEnabled() {
    tabController->Initialize(Text());
    // Emptied first because the component can be enabled many times; otherwise each tap would be
    // handled once for every time. Listeners added by others are dropped as well.
    tabController->OnTabSelected = {};
    tabController->OnTabSelected.Add(this, &CharacterStatHandler::OnTabSelected);
}

// ---- tabs

void CharacterStatHandler::OnTabSelected(int, Text tabName, bool) {
    if (ContainsIgnoreCase(tabName.Str(), STATS_TAB))
        InitializeStatsTab(selectedModelData_, "");
    else if (ContainsIgnoreCase(tabName.Str(), COSMETICS_TAB))
        InitializeCosmeticsTab();
}

void CharacterStatHandler::ShowStats(const Item& champ, const std::string& triggerSource) {
    // Must come first: InitializeStatsTab gives up while the other tab is selected. Index 0 is the
    // stats tab because Make adds it first.
    tabController->SetSelected(0);
    InitializeStatsTab(champ, triggerSource);
}

void CharacterStatHandler::InitializeStatsTab(const Item& record, const std::string& triggerSource) {
    // Leaving here changes nothing: the champ, the source and the visible part stay as they were.
    if (!record || !tabController->IsTabSelected(STATS_TAB)) return;
    triggerViewSource_ = triggerSource;
    SetVisible(statsInfo, true);
    SetVisible(cosmeticsInfo, false);
    // Before the report, which carries the stored champ.
    SetCharacter(record);
    SendViewOpen("stats");
}

void CharacterStatHandler::InitializeCosmeticsTab() {
    if (!selectedModelData_ || !tabController->IsTabSelected(COSMETICS_TAB)) return;
    SetVisible(statsInfo, false);
    SetVisible(cosmeticsInfo, true);
    // Always asks for movement; the rows' own flag decides whether the icons still have one to
    // make.
    if (cosmeticsInfo) cosmeticsInfo->Initialize(selectedModelData_, true);
    SendViewOpen("cosmetics");
}

void CharacterStatHandler::SendViewOpen(const char* tab) const {
    CharacterInfoBi().SendCharacterInfoBi({.type = "view_open",
                                           .value = tab,
                                           .triggerSource = triggerViewSource_,
                                           .section = "info",
                                           .champ = selectedModelData_});
}

// Needs a champ. InitializeStatsTab has tested for one; any other caller has to do so itself.
void CharacterStatHandler::SetCharacter(const Item& record) {
    selectedModelData_ = record;
    auto config = record->CharacterConfig();
    if (config && config->display) SetText(description, config->display->Description.Str());
    statsInfo->Initialize(record, true);
}

void CharacterStatHandler::ResetStatsTabsInfo() { statsInfo->Reset(); }

// ---- coming and going

void CharacterStatHandler::ShowPopup(bool show) {
    // Ends a fade still under way, so that a quick change between showing and hiding doesn't leave
    // two at work.
    Tween::Kill(uiHolderGroup);
    if (show) SetVisible(uiHolder, true);
    // A hidden panel stays active but transparent, so it has to let touches through from the start
    // of the fade.
    uiHolderGroup->interactable = uiHolderGroup->blocksTouches = show;
    Tween::Fade(uiHolderGroup, show ? 1 : 0, panelSlideDuration);
    Tween::MoveAnchoredX(this, show ? 0 : uiTweenTarget, panelSlideDuration);
}

void CharacterStatHandler::Hide() {
    ShowPopup(false);
    // Taken out before it is called, so it runs once and may itself set a new one.
    if (auto callback = std::exchange(OnCloseCallback, nullptr)) callback();
}

void CharacterStatHandler::Show(bool show, bool withAnim) {
    Rect& rect = *uiHolder->Get<Rect>();
    Tween::Kill(uiHolder);
    // Shown, the panel spans its parent from 0 to 1; hidden, it spans -1 to 0, one full width to
    // the left.
    Vec2 from(show ? 0 : -1, 0), to(show ? 1 : 0, 1);
    if (!withAnim) {
        rect.anchorMin = from, rect.anchorMax = to;
        return;
    }
    Tween::AnchorMin(uiHolder, from, 0.2);
    Tween::AnchorMax(uiHolder, to, 0.2);
    // The panel grows from nothing only at its first animated showing. Hiding ends the test before
    // the flag is touched, and showing without animation has returned above.
    if (!show || std::exchange(areCharactersStatsShowing_, true) || !statsPopupParent) return;
    statsPopupParent->Place().SetLocalScale({0, 0, 1});
    Tween::Scale(statsPopupParent, 1, panelSlideDuration);
}

}
