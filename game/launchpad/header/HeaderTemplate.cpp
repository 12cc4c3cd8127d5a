// What the lobby's header looks like.

#include "engine/ui/RawImage.h"
#include "engine/ui/Widgets.h"
#include "game/authentication/pictures/ProfilePicUpdater.h"
#include "game/launchpad/header/LaunchpadHeader.h"
#include "game/ui/build/Build.h"
#include "game/ui/effects/SizeSlider.h"
#include "game/ui/lobby/DestinationGate.h"
#include "game/ui/lobby/LobbyPage.h"
#include "game/ui/panel/PanelManager.h"
#include "game/ui/widgets/UsernameUpdater.h"
#include "game/wallet_and_xp/energy/EnergyTicketTooltip.h"
#include "game/wallet_and_xp/shards/ShardCurrencyTooltip.h"

namespace launchpad {

using namespace wallet_and_xp;
using Action = void (LaunchpadHeaderBase::*)();

namespace {

// Shared by the track and its fill, so that a full bar covers the track exactly.
constexpr Vec2 BarSize{300, 20};
/// Enough to reach from the safe area to the screen's edges.
constexpr float Beyond = 400;

// Takes methods of the base class, so that one Action type serves the counters, the blockers and
// the player's row alike.
void Bind(const Ref<Button>& button, LaunchpadHeaderBase& header, Action action) {
    button->onClick.Bind(Ref<LaunchpadHeaderBase>(&header), action);
}

Ref<Image> Plate(const char* name, SceneObject& parent, Color color) {
    auto plate = RoundGround(MakeWidget<Rect>(name, parent)->Owner(), color);
    // Plates are decoration and often lie on a button, as the red dot does; they must let the tap
    // through to it.
    plate->catchesTouches = false;
    return plate;
}

void MakeLevel(LaunchpadHeader& header, SceneObject& row) {
    // The fixed width keeps the bar in place when the level gains a digit.
    header.levelText = FixSize(WriteLine(row, "", Normal, Tone::Gold()), {104, -1});
    header.levelText->bold = true;
    SceneObject& track = FixSize(Plate("Bar", row, {0, 0, 0, 0.45f})->Owner(), BarSize);
    // Pinned to the middle of the track's left edge, so that the bar fills from there.
    SceneObject& fill = Pin(Plate("Fill", track, Tone::Gold())->Owner(), {0, 0.5f}, BarSize);
    header.xpSizeSlider = fill.Add<SizeSlider>([&](SizeSlider& slider) {
        slider.rectTransform = fill.Get<Rect>();
        // Both limits have the bar's height of 20, so only the width changes, from 0 to 300.
        slider.minVector = {0, BarSize.y};
        slider.maxVector = BarSize;
    });
}

/// Shows the player's own picture.
Ref<Button> ProfileButton(SceneObject& row) {
    Ref<Button> button = IconButton(row, "player", Tone::Quiet());
    // Only the button itself is wanted: the icon it was made with gives way to the picture.
    DestroyChildren(&button->Owner());
    Ref<RawImage> face = MakeWidget<RawImage>("Picture", button->Owner());
    // Taps on the picture have to reach the button under it.
    face->catchesTouches = false;
    FixSize(face->Owner(), Vec2(72)).Add<profile::ProfilePicUpdater>();
    return button;
}

// Lays out the picture, the name above the level, and the settings button. The middle column
// grows, which leaves the settings button at the row's far end.
void MakePlayerRow(LaunchpadHeader& header, SceneObject& row) {
    Ref<Button> profile = ProfileButton(row);
    Bind(profile, header, &LaunchpadHeaderBase::OnProfileClick);
    LeadsTo(profile, UiPage::Profile);
    // {1, 1} is the button's top right corner, and the last argument moves the dot 4 units beyond
    // it. The header keeps the object so that the dot can be switched.
    header.m_redDot = &Pin(Plate("RedDot", profile->Owner(), Tone::Bad())->Owner(), {1, 1}, Vec2(22), Vec2(4));

    SceneObject& player = Grow(Column(row, {.gap = 0}));
    Ref<Label> name = WriteLine(player, "", Large);
    // The label starts empty; the updater is handed it to write the name.
    name->Owner().Add<UsernameUpdater>([&](UsernameUpdater& updater) { updater.userNameText = name; });
    MakeLevel(header, Row(player));

    header.settingButton = IconButton(row, "settings", Tone::Quiet());
    Bind(header.settingButton, header, &LaunchpadHeaderBase::OnSettingsClick);
    LeadsTo(header.settingButton, PanelType::SettingsPanel);
}

// Builds a counter in two layers: the outer cell carries the CurrencyHeaderView, and the inner box
// is the button with icon and number. The cell is what callers get through Owner(), to hang
// tooltips on. The order of calls is the order in the row and in `currencies`.
CurrencyHeaderView& AddCounter(LaunchpadHeader& header, CurrencyType type, const char* picture, Action action) {
    // A tooltip hangs below the counter, and is no part of its button.
    SceneObject& cell = Share(Row(header.currencyHeader->Owner()));
    cell.name = EnumName(type);
    SceneObject& box = Share(Row(cell, {.gap = 6, .inset = 12, .color = Tone::Card()}));
    auto counter = cell.Add<CurrencyHeaderView>([&](CurrencyHeaderView& view) {
        view.currencyType = type;
        // The picture passed in is only the first one; SetIcon() loads the icon for the type when
        // the button is switched.
        view.IsIconDynamic = true;
        view.loadCurrencyIcon = box.Add<LoadCurrencyIcon>();
        view.loadCurrencyIcon->currencyIcon = Icon(box, picture);
        view.currencyText = Grow(WriteLine(box, "0"));
        view.currencyText->bold = true;
        view.currencyText->alignment = Align::Center;
        view.currencyButton = MakeTappable(box);
    });
    // The button exists only after the callback above has run, so it is bound here.
    Bind(counter->currencyButton, header, action);
    header.currencyHeader->currencies.push_back(counter);
    return *counter;
}

/// A tap on it closes the tooltip.
Ref<SceneObject> MakeBlocker(LaunchpadHeader& header, SceneObject& parent, Action close) {
    SceneObject& blocker = Cover(parent, Tone::Shade, "Blocker")->Owner();
    // Hidden until a tooltip opens; otherwise it would catch the taps meant for the lobby.
    blocker.SetActive(false);
    // The header is only a strip at the top, so the blocker must reach far out of it: 400 to the
    // left, right and top, and 10 * 400 = 4000 down over the page.
    blocker.Get<Rect>()->SetOffsets({-Beyond, -10 * Beyond}, Vec2(Beyond));
    Bind(blocker.Add<Button>(), header, close);
    return &blocker;
}

// Fills the row with tickets, coins, cash and the seasonal currency, then adds the recharge bar
// and the two tooltips to their cells.
void MakeCounters(LaunchpadHeader& header, SceneObject& row) {
    using Base = LaunchpadHeaderBase;
    // Must come first, since AddCounter() puts its cells into this component's object and its
    // list.
    header.currencyHeader = row.Add<CurrencyHeader>();
    header.rectTransforms = {row.Get<Rect>()};
    SceneObject& tickets =
        AddCounter(header, CurrencyType::TicketCurrency, "ticket", &Base::OnEnergyBarClicked).Owner();
    auto& coins = AddCounter(header, CurrencyType::VirtualCurrency, "coin", &Base::OnVirtualWalletClick);
    auto& cash = AddCounter(header, CurrencyType::RealCurrency, "cash", &Base::OnRealWalletClick);
    // Where the wallet panel can't be opened, the flag keeps both buttons off even when the whole
    // header is enabled again. Tickets and the seasonal currency have handlers of their own and
    // keep the default, true.
    coins.allowCurrencyClickAction = cash.allowCurrencyClickAction = PanelManager::CanOpen(PanelType::QELWallet);
    SceneObject& seasonal =
        AddCounter(header, CurrencyType::SeasonalCurrency, "gem", &Base::OnShardButtonClicked).Owner();

    // Made before the ticket tooltip, which takes it as an argument.
    auto recharge = header.energyTicketProgress = EnergyTicketProgress::Make(tickets);
    // Hangs at the bottom middle of the ticket cell, outside the button's box.
    Pin(recharge->Owner(), {0.5f, 0}, {148, 22}, {0, 1});
    FixSize(recharge->energyProgressSlider, {-1, 10});
    Grow(recharge->energyProgressSlider);
    // The strip is only 22 high, so the timer's text is capped below that.
    recharge->energyTimerText->fontSizeMax = 18;

    header.energyTicketTooltip = EnergyTicketTooltip::Make(tickets, recharge, 0);
    header.shardTooltip = ShardCurrencyTooltip::Make(seasonal);
    // They are lifted with their counters.
    header.energyTicketTooltip->Get<Canvas>()->overrideSorting = false;
    header.shardTooltip->Get<Canvas>()->overrideSorting = false;
}

}

Ref<LaunchpadHeader> LaunchpadHeader::Make(SceneObject& parent) {
    SceneObject& root = MakeWidget<Rect>("Header", parent)->Owner();
    // Hung from the middle of the parent's top edge at first, with a width of 0.
    Rect& rect = *Pin(root, {0.5f, 1}, {0, LobbyPage::HeaderHeight}).Get<Rect>();
    // With the anchors moved out to 0 and 1, the width of 0 means no difference from the parent:
    // the header is as wide as the parent, whatever the screen.
    rect.anchorMin.x = 0;
    rect.anchorMax.x = 1;
    // Made before the rows so that it lies behind them. It runs 400 past both sides, as the header
    // itself may end at the safe area.
    Fading(root, Tone::Ink().WithAlpha(0.85f), Tone::Ink().WithAlpha(0), "Ground")
        ->GetRect()
        .SetOffsets({-Beyond, -8}, Vec2(Beyond, 120)); // over the tallest notch

    return root.Add<LaunchpadHeader>([&](LaunchpadHeader& header) {
        header.canvasGroup = root.Add<CanvasGroup>();
        SceneObject& rows = Stretch(Column(root, {.gap = 12}));
        // Leaves 24 free at the sides, 4 at the bottom and 8 at the top.
        rows.Get<Rect>()->SetOffsets({24, 4}, {-24, -8});
        MakePlayerRow(header, Row(rows, {.gap = 16}));
        MakeCounters(header, Row(rows, {.gap = 10}));
        // The blockers call the same methods as the counters' buttons, so those methods must
        // handle both opening and closing. They hang under the root, not in the counters' row,
        // where they would take up a cell.
        header.ticketTooltipBlocker = MakeBlocker(header, root, &LaunchpadHeaderBase::OnEnergyBarClicked);
        header.shardTooltipBlocker = MakeBlocker(header, root, &LaunchpadHeaderBase::OnShardButtonClicked);
        header.overrideBlockerSorting = true;
        header.overrideBlockerSortOrder = SortingOrder::Guide;
    });
}

}
