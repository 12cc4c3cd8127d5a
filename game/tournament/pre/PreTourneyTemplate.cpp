// How the screen before a match is put together.

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Widgets.h"
#include "game/character/attributes/CharacterInfoNameAttributeView.h"
#include "game/character/attributes/CharacterInfoPlayStyleAttributeView.h"
#include "game/character/attributes/CharacterInfoRarityAttributeView.h"
#include "game/tournament/icons/ModeIcons.h"
#include "game/tournament/pre/PreTourneyScreenPanel.h"
#include "game/tournament/pre/PreTourneyUiHandler.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/ChampsBelow.h"
#include "game/ui/tabs/TabController.h"
#include "game/ui/tabs/TabItem.h"

namespace tournament {

namespace {

using Mode = gameContent::EventSelectModeType;

// The widths are shared by the rows and the heads above them, which keeps the columns in line.
// PlayerHeight sizes the list's items and the player's own row and sets the list's distances.
constexpr float IconSize = 96, RankWidth = 84, FaceSize = 64, PlayerHeight = 100;

constexpr Color OwnRow{0.04f, 0.36f, 0.40f};

/// The top of the page, by mode.
constexpr std::pair<Mode, Color> Skies[] = {
    {Mode::OneVsOne, {0.10f, 0.22f, 0.50f}},        {Mode::BullseyeOneVsOne, {0.05f, 0.32f, 0.38f}},
    {Mode::BullseyeFFA, {0.05f, 0.32f, 0.38f}},     {Mode::BullseyeSolo, {0.08f, 0.34f, 0.26f}},
    {Mode::FuePractice, {0.08f, 0.34f, 0.26f}},     {Mode::Mission, {0.38f, 0.25f, 0.10f}},
    {Mode::Battle, {0.42f, 0.13f, 0.20f}},          {Mode::PvpMultiEntry, {0.28f, 0.16f, 0.52f}},
    {Mode::BattleMultiEntry, {0.42f, 0.13f, 0.34f}}};

// ---- the overview

Ref<TournamentLobbyRequirementsInfo> MakeRequirements(SceneObject& column) {
    SceneObject& card = Column(column, {.gap = 8, .inset = 20, .color = Tone::Card()});
    return card.Add<TournamentLobbyRequirementsInfo>([&](TournamentLobbyRequirementsInfo& info) {
        SceneObject& players = Row(card);
        // The title takes the spare width, which pushes the count to the far side of the card.
        info.numOfPlayersTitleText = Grow(Write(players, "", Small, Tone::Dim()));
        info.playerCountText = Write(players, "");
        info.playerCountText->bold = true;
        info.eventRequirementsView = launchpad::EventRequirementsView::Make(card);
    });
}

Ref<TournamentLobbyPlayerLoadoutInfo> MakeLoadout(SceneObject& column) {
    using namespace character;
    SceneObject& card = Row(column, {.gap = 16, .inset = 16, .color = Tone::Card()});
    card.name = "Loadout";
    return card.Add<TournamentLobbyPlayerLoadoutInfo>([&](TournamentLobbyPlayerLoadoutInfo& info) {
        info.cardButton = MakeTappable(card);
        const Vec2 portrait(216, 288);
        // Both portraits get the same 216 by 288 box, so the champ has one size whether he is fit
        // or not.
        info.characterImage = FixSize(Icon(card, "player"), portrait);
        info.characterImageBlocker = FixSize(Icon(card, "player"), portrait);
        // An unfit champ stands in the shade, behind a lock.
        info.characterImageBlocker->color = {0.5f, 0.54f, 0.7f};
        Pin(Icon(info.characterImageBlocker->Owner(), "lock")->Owner(), {1, 0}, Vec2(72), {6, -6});
        info.characterImage->preserveAspect = info.characterImageBlocker->preserveAspect = true;

        SceneObject& facts = Grow(Column(card, {.gap = 10}));
        info.loadoutTitleText = Write(facts, "", Small, Tone::Dim());
        info.characterAttributeViews.push_back(MakeAttributeRow<CharacterInfoNameAttributeView>(facts, Normal));
        SceneObject& kinds = Row(facts, {.gap = 6});
        info.characterAttributeViews.push_back(Share(MakeAttributeRow<CharacterInfoRarityAttributeView>(kinds, 20)));
        info.characterAttributeViews.push_back(Share(MakeAttributeRow<CharacterInfoPlayStyleAttributeView>(kinds, 20)));
        info.gradesInfo = CharacterGradesInfo::Make(facts, 32);

        constexpr float slot = 88, gap = 8;
        // Room for one line of four slots: 4 * 88 + 3 * 8 + 1 = 377, one unit more than they need.
        // A fifth would need 472 and doesn't fit, so a change in the number of slots has to change
        // this width too.
        info.gearSlots =
            inventory::MakeGearSlots(FixSize(Grid(facts, Vec2(slot), gap), {4 * slot + 3 * gap + 1, slot}), slot);
        // Made after the card's other parts so that it lies over them. It starts switched off,
        // which leaves the card clear until an event forbids its use.
        info.disableCardUI = &Cover(card, Tone::Shade)->Owner();
        info.disableCardUI->SetActive(false);
    });
}

// The play block stands in the footer and the loadout card among the scrolling cards, so the card
// is built first and handed in.
Ref<TournamentLobbyCommonInfo> MakePlayBlock(SceneObject& footer, Ref<TournamentLobbyPlayerLoadoutInfo> loadout) {
    SceneObject& block = Grow(Column(footer, {.gap = 10}));
    return block.Add<TournamentLobbyCommonInfo>([&](TournamentLobbyCommonInfo& info) {
        info.playerLoadoutInfo = loadout;
        info.attemptsBgColor = Tone::Quiet();
        info.attemptsLowBgColor = Tone::Bad();
        info.attemptsText = Pill(Centered(block), "", Tone::Quiet(), Small);
        // Pill returns the label, and the coloured shape is the label's parent. If Pill nests its
        // parts differently, this lookup has to follow.
        info.attemptsBg = info.attemptsText->Owner().Parent()->Get<Image>();

        // Bright, since its caption is black or red.
        Ref<Button> button = FixSize(Tappable(block, "Play", Color{1, 0.88f, 0.45f}), {-1, 128});
        info.playButton = WithLoading(button);
        // The dots are darkened to stand out against the bright button.
        for (const auto& dot : info.playButton->loadingGO->GetAllInChildren<Image>(true)) dot->color = Tone::Ink();
        info.playButtonText = LabelOf(button);
        info.playButtonText->wrapping = true;
        SceneObject& caption = Row(button->Owner(), {.gap = 20, .align = Align::Center});
        // The label moves into the caption before the icon's holder is made there, so the fee icon
        // comes after the words.
        info.playButtonText->Owner().SetParent(&caption);
        // It says why the button is blocked, so it doesn't fade with it.
        caption.Add<CanvasGroup>()->ignoreParentGroups = true;
        // The whole caption counts as the button's text, so the fee icon is handled together with
        // the words while loading.
        info.playButton->buttonTextGO = &caption;
        info.entryFeeIconHolder = &Row(caption);
        // Built under the block and hidden at first; entryFeeIconHolder is the place kept for it
        // inside the caption.
        info.entryFeeIcon = CurrencyIconWithValue::Make(block);
        SetVisible(info.entryFeeIcon, false);
    });
}

Ref<TournamentLobbyOverviewInfo> MakeOverview(Page& page) {
    SceneObject& tab = Grow(Column(page.body));
    tab.name = "Overview";
    SceneObject& cards = List(tab, {.gap = 16});
    return tab.Add<TournamentLobbyOverviewInfo>([&](TournamentLobbyOverviewInfo& info) {
        info.backButton = page.back;
        info.prizePoolInfo = TournamentLobbyPrizePoolInfo::Make(cards, page.root);
        info.requirementsInfo = MakeRequirements(cards);
        // MakeLoadout runs first, as an argument, and adds its card below the requirements. The
        // play block goes to the page's footer, outside this tab, so switching the tab's content
        // doesn't switch it.
        info.PreTourneyCommonInfo = MakePlayBlock(page.footer, MakeLoadout(cards));
    });
}

// ---- the table

Box PlayerBox(Color color) { return {.gap = 12, .inset = 12, .color = color}; }

// Serves both the rows of the long list and the player's own row, so a change here reaches both.
// It returns the component, with the texts empty until Initialize fills them.
Ref<TournamentLobbyPlayerStatusInfo> FillPlayerRow(SceneObject& row) {
    return row.Add<TournamentLobbyPlayerStatusInfo>([&](TournamentLobbyPlayerStatusInfo& info) {
        SceneObject& badge = FixSize(Row(row, {.inset = 4, .color = Color(), .align = Align::Center}), {RankWidth, 56});
        // Fetched from the badge, which was given a colour and so has an Image. The gradient is
        // added to the same object and tints that image.
        info.backGround = badge.Get<Image>();
        info.gradient = badge.Add<TwoColorGradient>();
        // From the first place to the third, each as top and bottom colour: yellow, pale grey,
        // brown.
        info.topRankGradients = {{{{1, 0.90f, 0.40f}, {0.98f, 0.68f, 0.10f}},
                                  {{0.86f, 0.90f, 0.96f}, {0.58f, 0.64f, 0.74f}},
                                  {{0.96f, 0.72f, 0.48f}, {0.80f, 0.48f, 0.24f}}}};
        info.rankText = WriteLine(badge, "", 28, Tone::Ink());
        info.rankText->bold = true;

        auto face = FixSize(MakeWidget<RawImage>("Picture", row), Vec2(FaceSize));
        info.otherProfilePicUpdater = face->Owner().Add<profile::OthersProfilePicUpdater>();
        // Grows to fill the row, which pushes the prizes to its end.
        SceneObject& texts = Grow(Column(row, {.gap = 0}));
        info.nameText = WriteLine(texts, "");
        info.nameText->bold = true;
        info.bestScoreText = WriteLine(texts, "", Normal, Tone::Gold());
        info.MakePrizeGrid(row);
    });
}

Ref<TournamentLobbyLeaderboardInfo> MakeLeaderboard(SceneObject& body) {
    SceneObject& tab = Grow(Column(body));
    tab.name = "Leaderboard";
    return tab.Add<TournamentLobbyLeaderboardInfo>([&](TournamentLobbyLeaderboardInfo& info) {
        SceneObject& heads = Row(tab, {.gap = 0});
        // With the next head this makes 24 + 84 + 64 + 12 = 184, the place where a row's texts
        // begin: inset 12, badge 84, gap 12, face 64, gap 12. The heads have no gap of their own
        // for that reason. A new inset or gap in PlayerBox has to be matched here.
        Spacer(heads, 24);
        FixSize(Write(heads, "Rank", Small, Tone::Dim()), {RankWidth + FaceSize + 12, -1});
        info.bestScoreTitleText = Grow(Write(heads, "", Small, Tone::Dim()));
        Write(heads, "Prize", Small, Tone::Dim());
        Spacer(heads, 36);

        // The list is built inside this column, so switching the column off takes the list with
        // it.
        info.loadingLeaderboard = &Grow(Column(tab));
        info.list = LongList(*info.loadingLeaderboard,
                             {.itemHeight = PlayerHeight, .item = PlayerBox(Tone::Card()), .gap = 8}, &FillPlayerRow);
        // Faces come over the network and aren't kept: rows wait for theirs out of sight, and stay for a while.
        info.list->buildDistance = 10 * PlayerHeight;
        // 3000 units against the 1000 at which rows are built. With 108 for a row and its gap that
        // is about 27 rows against 9. It has to stay the larger of the two, or rows would be given
        // up as soon as they were made.
        info.list->recycleDistance = 30 * PlayerHeight;
        info.emptyLeaderboard = &Grow(Column(tab, {.align = Align::Center}));
        // This spacer and the one at the end share the free height, which holds the message in the
        // middle.
        Spacer(*info.emptyLeaderboard);
        Icon(*info.emptyLeaderboard, "trophy", 120);
        Write(*info.emptyLeaderboard, "No standings yet", Large, Tone::Dim());
        Spacer(*info.emptyLeaderboard);
        // Uses the same box as the list's items, so its columns line up with theirs. It stands
        // below the list, outside the scrolling part, and is hidden at first.
        info.selfStatusInfo = FillPlayerRow(FixSize(Row(tab, PlayerBox(OwnRow)), {-1, PlayerHeight}));
        SetVisible(info.selfStatusInfo, false);
    });
}

// ---- the frame

void FillHeader(PreTourneyUiHandler& handler, Page& page) {
    SceneObject& titles = Grow(Column(page.header, {.gap = 0}));
    handler.titleText = WriteLine(titles, "", 48);
    handler.subtitleText = Write(titles, "", Small, Tone::Dim());
    // As large as the icons themselves, so the header keeps its layout whichever icon is shown.
    handler.modeIconParent = &FixSize(Row(page.header, {.align = Align::Center}), Vec2(IconSize));
    handler.backgroundGradient = page.sheet.Get<TwoColorGradient>();
    // An icon and a gradient are prepared for each mode in Skies, with the icons switched off. A
    // new mode needs an entry there, or it gets neither.
    for (auto [mode, sky] : Skies) {
        SceneObject& icon = launchpad::MakeModeIcon(*handler.modeIconParent, mode, IconSize);
        icon.SetActive(false);
        handler.modeIcons.push_back({mode, &icon});
        handler.eventGradients.push_back({mode, sky, Tone::Back()});
    }

    // Added to the body before the tab bar and the tabs, so it stands above them.
    handler.timerRoot = &Centered(page.body);
    handler.timerText = Pill(*handler.timerRoot, "", Tone::Back(), Small);
    handler.timerSpriteData = {.spriteIndexOrName = "clock", .formatWithSize = false};
}

void FillPanel(PreTourneyScreenPanel& panel, Page& page) {
    panel.isPersistent = true;
    panel.preTourneyUiHandler = page.sheet.Add<PreTourneyUiHandler>([&](PreTourneyUiHandler& handler) {
        using Tabs = TournamentLobbyPanelTabs;
        // The order of these calls is the order on the page: the timer that FillHeader puts in the
        // body, the tab bar, then the two tabs.
        FillHeader(handler, page);
        handler.tabController = TabBar(page.body);
        handler.overviewInfo = MakeOverview(page);
        handler.leaderboardInfo = MakeLeaderboard(page.body);
        // Needs both tabs to be built, since it reaches into the requirements card of one and the
        // list of the other.
        handler.champs = {ChampsBelow::Make(handler.overviewInfo->requirementsInfo->Owner()),
                          ChampsBelow::Make(handler.leaderboardInfo->list->Owner())};
        AddTab(handler.tabController, Tabs::ToUIString(Tabs::Enum::OVERVIEW))->tabContent =
            &handler.overviewInfo->Owner();
        AddTab(handler.tabController, Tabs::ToUIString(Tabs::Enum::LEADERBOARD))->tabContent =
            &handler.leaderboardInfo->Owner();
        // Comes last, when both tabs have been added and have their contents.
        handler.tabController->Initialize({});
    });
}

}

void PreTourneyScreenPanel::Register() {
    // The page is asked for with a back button because MakeOverview hands page.back to the
    // overview.
    RegisterPanel<PreTourneyScreenPanel>(PanelType::TournamentLobbyPanel, "panels/pre_tourney", {.back = true},
                                         &FillPanel);
}

}
