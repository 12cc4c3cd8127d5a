// What the lobby's footer looks like.

#include "engine/ui/ToggleGroup.h"
#include "engine/ui/Widgets.h"
#include "game/inventory/badges/InventoryBadges.h"
#include "game/launchpad/badges/HomeBadges.h"
#include "game/launchpad/footer/FooterToggleEnableHelper.h"
#include "game/launchpad/footer/FooterToggleHelper.h"
#include "game/launchpad/footer/LaunchpadFooter.h"
#include "game/launchpad/lobby/LaunchpadPanel.h"
#include "game/spinner/ProfileBadges.h"
#include "game/ui/badges/Badge.h"
#include "game/ui/badges/ShopBadges.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/ControlLook.h"
#include "game/ui/lobby/DestinationGate.h"
#include "game/ui/lobby/LobbyPage.h"
#include "game/ui/panel/PanelManager.h"

namespace launchpad {

using inventory::CharacterInventoryTabNotification;
using inventory::MarketplaceTabNotification;

namespace {

// Turns a carrier type and its badge id into a plain function, so that the constexpr table below
// can hold a pointer to it.
template <class Carrier, NewNotificationId Id, bool ValidateOnEnable = false>
void Carry(SceneObject& button) {
    AddBadge<Carrier>(button, Id, ValidateOnEnable);
}

// A null addBadge means that the button never carries a badge.
struct PageButton {
    UiPage page;
    const char *picture, *title;
    void (*addBadge)(SceneObject&) = nullptr;
};

// The order here is the order of the footer's toggles. Their number also sets the marker's width,
// through TabCount, so a new entry makes the marker narrower.
constexpr PageButton Buttons[] = {
    {UiPage::SeasonalShop, "shop", "Shop", Carry<SeasonalShopTabNotification, NewNotificationId::SHOP>},
    {UiPage::CharacterInventory, "champs", "Champs",
     Carry<CharacterInventoryTabNotification, NewNotificationId::INVENTORY, true>},
    {UiPage::EventSelection, "events", "Contests"},
    {UiPage::Playground, "home", "Home", Carry<PlaygroundTabNotification, NewNotificationId::HOME>},
    {UiPage::Wallet, "purse", "Cash"},
    {UiPage::Marketplace, "money_bag", "Market", Carry<MarketplaceTabNotification, NewNotificationId::MARKETPLACE>},
    {UiPage::Profile, "player", "Profile", Carry<ProfileTabNotification, NewNotificationId::PROFILE, true>},
};

// The bar is centred in the footer and 16 lower than it, which leaves 8 free above and 8 below.
constexpr Vec2 BarSize{750, LobbyPage::FooterHeight - 16};
/// Enough to reach from the safe area to the screen's lower edge.
constexpr float Beyond = 400;

// The bar must have its ToggleGroup before this is called, since the toggle joins it here.
Ref<Toggle> MakeButton(SceneObject& bar, const PageButton& entry, const LaunchpadPanel& lobby) {
    SceneObject& box = Share(Column(bar, {.gap = 2, .inset = 4, .align = Align::Center}));
    box.name = entry.title;
    box.Add<Image>()->color = Tone::None;
    Spacer(box, 8);
    Ref<Image> icon = Icon(box, entry.picture, 60);
    Ref<Label> title = FixSize(WriteLine(box, entry.title, Small - 2), {-1, 34});
    title->bold = true;

    auto toggle = box.Add<Toggle>([&](Toggle& made) { made.group = bar.Get<ToggleGroup>(); });
    box.Add<ControlLook>([&](ControlLook& look) { look.control = toggle; });
    // Has to follow the Toggle, because the helper looks for one on the same object as soon as it
    // is created.
    box.Add<FooterToggleHelper>([&](FooterToggleHelper& helper) {
        helper.uiPage = entry.page;
        helper.graphics = icon;
        helper.unselectedColor = {0.85f, 0.85f, 0.9f};
        helper.title = title;
        helper.selectedTitleColor = Tone::Text();
        helper.unselectedTitleColor = title->color = Tone::Dim();
    });
    // Every button gets this, not just Champs, so the whole footer stays switched off until the
    // champs are loaded.
    box.Add<CharactersLoadingToggleEnableHelper>();
    // Champs opens a panel of its own instead of a tab of the lobby, so both its link and the test
    // for its badge differ from the others.
    bool isChamps = entry.page == UiPage::CharacterInventory;
    if (isChamps)
        LeadsTo(toggle, PanelType::CharacterInfoPanel);
    else
        LeadsTo(toggle, entry.page);
    // Nobody could take a badge off a button that leads nowhere.
    bool opens = isChamps ? PanelManager::CanOpen(PanelType::CharacterInfoPanel) : lobby.HasTab(entry.page);
    if (entry.addBadge && opens) entry.addBadge(box);
    return toggle;
}

// The marker first covers the whole bar, with its centre 375 from the left edge; the
// transitioner's OnStart then narrows it to one button. The pivot is in the middle so that
// anchoredPosition.x means the centre, which is what gets moved to the selected button.
Ref<LaunchpadFooterTransitioner> MakeMarker(SceneObject& bar) {
    Ref<Rect> marker =
        Pin(MakeWidget<Rect>("Marker", bar)->Owner(), {0, 0.5f}, BarSize, {BarSize.x / 2, 0}).Get<Rect>();
    marker->pivot.x = 0.5f;
    RoundGround(marker->Owner(), Tone::Accent())->catchesTouches = false;
    return bar.Add<LaunchpadFooterTransitioner>(
        [&](LaunchpadFooterTransitioner& made) { made.transitionerRect = marker; });
}

}

// Builds the ground, the bar, the marker and then the buttons. The characterSpawner and
// LaunchpadPanelInstance are not set here and must be there before the first tap.
Ref<LaunchpadFooter> LaunchpadFooter::Make(SceneObject& parent, const LaunchpadPanel& lobby) {
    SceneObject& root = MakeWidget<Rect>("Footer", parent)->Owner();
    Rect& rect = *Pin(root, {0.5f, 0}, {0, LobbyPage::FooterHeight}).Get<Rect>();
    // Stretches the footer over the parent's width: the size of 0 given above is added to the
    // distance between the anchors.
    rect.anchorMin.x = 0;
    rect.anchorMax.x = 1;

    // The toggles are filled in here because OnCreated subscribes just to those that are in the
    // list by then.
    return root.Add<LaunchpadFooter>([&](LaunchpadFooter& footer) {
        footer.bgImage = Cover(root, Tone::Card(), "Ground")->Get<Rect>();
        footer.bgImage->SetOffsets({0, -Beyond}, {0, 0});
        SceneObject& bar = Pin(Row(root, {.gap = 0}), {0.5f, 0.5f}, BarSize);
        bar.Add<ToggleGroup>();
        footer.footerTransitioner = MakeMarker(bar);
        for (const PageButton& entry : Buttons) footer.toggles.push_back(MakeButton(bar, entry, lobby));
    });
}

}
