/*
 * Builds the leaderboard's screen, its two popups and the parts they share, and ties their buttons
 * to the handlers. MakeEntry makes the row that MakeScroller uses both as the list's template and
 * as the player's pinned row. MakeScreen joins a scroller with its banner, lock and hourglass,
 * while the last round's popup takes a scroller alone. RegisterTemplates only files builders under
 * their addresses, so it must run before one of those is asked for; MakeLeaderboardPage builds its
 * page at once.
 */
#include "game/leaderboard/LeaderboardTemplates.h"

#include "engine/ui/CanvasGroup.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Widgets.h"
#include "game/authentication/pictures/OthersProfilePicUpdater.h"
#include "game/core/presentation/HourGlass.h"
#include "game/leaderboard/LeaderboardRewardsManager.h"
#include "game/leaderboard/list/LastRoundReward.h"
#include "game/leaderboard/list/LeaderboardEntryReward.h"
#include "game/leaderboard/screen/LeaderboardBestPanel.h"
#include "game/leaderboard/screen/LeaderboardLastRoundPanel.h"
#include "game/leaderboard/screen/LeaderboardLocked.h"
#include "game/leaderboard/spare/LeaderboardPanel.h"
#include "game/rewards/flight/DisplayReward.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/build/ChampsBelow.h"
#include "game/ui/build/OwnLayer.h"
#include "game/ui/theme/UIGradient.h"

namespace leaderboard {

namespace {

constexpr float RowHeight = 104, BadgeSize = 64, NoticeInset = 40;

// ---- rows

LeaderboardEntry::Gradient Glow(Color color) {
    // From 30% of the colour down to 12% over the card's tone, so a medal's row stays close to the
    // plain ones.
    return {Lerp(Tone::Card(), color, 0.3f), Lerp(Tone::Card(), color, 0.12f)};
}

void MakeRank(LeaderboardEntry& entry, SceneObject& row) {
    // Ground, medal and number are stacked in this one square, so a row keeps its layout whichever
    // of them is shown.
    SceneObject& place = FixSize(MakeWidget<Rect>("Rank", row)->Owner(), Vec2(BadgeSize));
    entry.rankBG = RoundGround(Stretch(MakeWidget<Rect>("Ground", place)->Owner()), Tone::Quiet());
    entry.topRankImage = Icon(place, "medal_gold", BadgeSize);
    entry.rankText = WriteLine(place, "");
    entry.rankText->alignment = Align::Center;
    entry.rankText->bold = true;
    Stretch(entry.topRankImage->Owner());
    Stretch(entry.rankText->Owner());
    // In the order of the ranks, first to third, as are the gradients in topRankGradients; the two
    // lists have to stay in step.
    entry.topRankBGs = {NamedPicture("medal_gold"), NamedPicture("medal_silver"), NamedPicture("medal_bronze")};
}

Ref<LeaderboardEntryReward> MakeRewardCell(SceneObject& row) {
    // The cell has no object of its own: the component sits on the row and its labels are the
    // row's direct children.
    return row.Add<LeaderboardEntryReward>([&](LeaderboardEntryReward& cell) {
        cell.rewards = WriteLine(row, "", Small, Tone::Gold());
        // This is the label's own object, so hiding it takes away the text for several rewards and
        // leaves the single one.
        cell.multipleRewards = &cell.rewards->Owner();
        cell.singleReward = WriteLine(row, "");
        cell.separatorColor = Tone::Dim();
    });
}

Ref<LeaderboardEntry> MakeEntry(SceneObject& parent, Color ground) {
    SceneObject& row = FixSize(Row(parent, {.gap = 14, .inset = 8, .color = ground}), {-1, RowHeight});
    row.name = "Entry";
    // Built hidden, as both a template and a pinned row must be filled before they are seen.
    row.SetActive(false);
    // Present but off, so a plain row shows its flat ground until the gradient is switched on.
    row.Add<UIGradient>()->SetEnabled(false);
    return row.Add<LeaderboardEntry>([&](LeaderboardEntry& entry) {
        entry.background = row.Get<Image>();
        MakeRank(entry, row);
        SceneObject& face = FixSize(MakeWidget<RawImage>("Picture", row), Vec2(BadgeSize))->Owner();
        face.Get<RawImage>()->color = Tone::Quiet();
        entry.picture = face.Add<profile::OthersProfilePicUpdater>();
        SceneObject& texts = Grow(Column(row, {.gap = 2}));
        entry.nameText = WriteLine(texts, "");
        entry.nameText->bold = true;
        entry.amountText = WriteLine(texts, "", Small);
        entry.winningAmountSpriteData.spriteIndexOrName = "coin";
        entry.reward = MakeRewardCell(row);
        // Has no width, yet as a child of the row it earns one more gap of 14. That sets the
        // reward apart from what is added later, such as the pinned row's PLAY button.
        Spacer(row, 0);
        entry.topRankGradients = {Glow(Tone::Gold()), Glow(Tone::Text()), Glow({0.9f, 0.5f, 0.25f, 1})};
        entry.selfColorGradient = {Lerp(Tone::Card(), Tone::Accent(), 0.7f), Lerp(Tone::Card(), Tone::Accent(), 0.45f)};
        entry.selfEntryRankBgColor = Tone::Back();
        entry.defaultTextColor = Tone::Text();
    });
}

// ---- the list

/// A picture above a few words, in the middle of all of its parent.
SceneObject& MakeNotice(SceneObject& parent, const std::string& picture, Color ground = Tone::None) {
    // This frame is what gets shown and hidden, while the answer is the column inside it. Callers
    // add their texts to the column and reach the frame through Parent().
    SceneObject& frame = Stretch(Column(parent, {.gap = 0, .inset = NoticeInset, .color = ground}));
    frame.SetActive(false);
    // One spacer above and one below share the free height, which keeps the notice in the middle.
    Spacer(frame);
    SceneObject& notice = Column(frame, {.gap = 24, .align = Align::Center});
    Spacer(frame);
    Icon(Centered(notice), picture, 160);
    return notice;
}

/// In the middle of the room above the champs.
SceneObject& MakeListNotice(SceneObject& list, const std::string& picture) {
    SceneObject& notice = MakeNotice(list, picture);
    // The frame's inset already leaves 40 at the bottom and its gap is 0, so both together keep
    // exactly MostHeight free for the champs.
    Spacer(*notice.Parent(), ChampsBelow::MostHeight - NoticeInset);
    return notice;
}

void MakePinnedRow(LeaderboardScroller& list, SceneObject& area, Color ground) {
    list.userEntryOverlay = MakeEntry(area, ground);
    SceneObject& row = list.userEntryOverlay->Owner();
    row.name = "Pinned";
    // The row and its PLAY button have separate actions: a tap on the row goes to the player's own
    // rank, one on the button to a contest.
    MakeTappable(row)->onClick.Add(&list, &LeaderboardScroller::ClickSelfRank);
    list.userEntryOverlay->playButton = Tappable(row, "PLAY", Tone::Good());
    list.userEntryOverlay->playButton->onClick.Add(&list, &LeaderboardScroller::ChooseContest);
}

Ref<LeaderboardScroller> MakeScroller(SceneObject& parent, Color rowGround) {
    SceneObject& area = Column(parent);
    area.name = "Standings";
    return area.Add<LeaderboardScroller>([&](LeaderboardScroller& list) {
        // What is put in holder scrolls; what is put in area stays in place.
        list.holder = &List(area, {.gap = 8, .inset = 4});
        // List answers the inner object, so the scroll view around it has to be looked up from
        // there.
        list.scrollView = list.holder->GetInParents<ScrollView>();
        list.scrollView->viewport = list.scrollView->Get<Rect>();
        ChampsBelow::Make(*list.holder, PackagedPicture("scenes/welcome.png"));
        // Sits in the holder, hidden, beside the rows that are made from it.
        list.entryTemplate = MakeEntry(*list.holder, rowGround);
        // Goes into area and not into the holder, so the player's row stays in sight while the
        // list scrolls beneath.
        MakePinnedRow(list, area, Tone::Quiet());

        SceneObject& empty = MakeListNotice(area, "trophy");
        // The whole frame is stored, not the column with the texts, so that switching it also
        // takes its picture and spacers along.
        list.emptyView = empty.Parent();
        list.instructionText = Write(empty, "", Large);
        Tappable(Centered(empty), "PLAY NOW", Tone::Good())->onClick.Add(&list, &LeaderboardScroller::ChooseContest);

        SceneObject& soon = MakeListNotice(area, "rocket");
        list.comingSoonOverlay = soon.Parent();
        list.comingSoonText = Write(soon, "The next round is coming soon", Large);
    });
}

// ---- the screen

/// Shows how far its object's clip has played.
class ClipPose : public Component {
public:
    std::function<void(const Animator&)> pose;

    // Runs late in the frame to read how far the clip has come. An Animator must be on the same
    // object, since the result is used unchecked.
    void OnLateFrame() override { pose(*Get<Animator>()); }
};

Ref<Animator> Animated(SceneObject& object, std::vector<AnimationClip> clips,
                       std::function<void(const Animator&)> pose) {
    auto animator = object.Add<Animator>([&](Animator& made) {
        // The clips carry just a name, a length and whether they loop; all movement comes from the
        // pose function.
        made.controller = std::make_shared<AnimatorController>(AnimatorController{.clips = std::move(clips)});
    });
    // Added after the Animator, which the pose needs from its first frame on.
    object.Add<ClipPose>([&](ClipPose& made) { made.pose = std::move(pose); });
    return animator;
}

Ref<HourGlass> MakeHourGlass(SceneObject& area) {
    SceneObject& glass = Pin(Icon(area, "hourglass", 120)->Owner(), {0.5f, 0.5f}, Vec2(120));
    glass.SetActive(false);
    auto turn = [&glass](const Animator& animator) {
        // Half a turn per clip: a quarter of a second in, the angle is -90 degrees. The clip ends
        // at -180, where the glass looks as it did at the start, so the loop shows no jump.
        glass.transform.SetLocalRotation(glm::angleAxis(glm::radians(-180 * animator.NormalizedTime()), Vec3(0, 0, 1)));
    };
    return glass.Add<HourGlass>([&](HourGlass& made) {
        made.animator = Animated(glass, {{.name = "Turn", .length = 0.5f, .loop = true}}, turn);
    });
}

/// Keeps the board out of sight and reach while its own object is active.
class Veil : public Component {
public:
    Ref<CanvasGroup> board;

    void OnEnabled() override { ShowBoard(false); }
    void OnDisabled() override { ShowBoard(true); }

private:
    // The board is made transparent and not switched off, so its components go on running under
    // the lock.
    void ShowBoard(bool show) {
        // The board can be gone already when the cover is disabled, for example while the screen
        // is torn down.
        if (!board) return;
        board->alpha = show ? 1 : 0;
        board->interactable = show;
    }
};

Ref<LeaderboardLocked> MakeLock(SceneObject& area, SceneObject& board) {
    SceneObject& notice = MakeNotice(area, "lock", Tone::Card());
    SceneObject& cover = *notice.Parent();
    // The cover starts inactive, so the board stays visible until the lock is shown for the first
    // time.
    cover.Add<Veil>([&](Veil& veil) { veil.board = board.Add<CanvasGroup>(); });
    auto open = [&notice, group = cover.Add<CanvasGroup>()](const Animator& animator) {
        // A clip other than the unlocking one counts as part 0, which shows the notice at its
        // normal size and fully opaque.
        float part = animator.Clip()->name == LeaderboardLocked::unlockAnimation ? animator.NormalizedTime() : 0;
        notice.transform.SetLocalScale(1 + 0.3f * Clamp01(part));
        // Stays opaque for the first half and fades in the second: at part 0.75 the scale is 1.225
        // and the alpha 0.5, at 1 they are 1.3 and 0.
        group->alpha = Clamp01(2 - 2 * part);
    };
    return cover.Add<LeaderboardLocked>([&](LeaderboardLocked& lock) {
        Write(notice, "The leaderboard opens at", Normal, Tone::Dim());
        lock.unlockLevel = Write(notice, "", Title, Tone::Gold());
        lock.animator =
            Animated(cover, {{"Locked"}, {.name = LeaderboardLocked::unlockAnimation, .length = 0.9f}}, open);
    });
}

template <class Handler>
Ref<Handler> MakeScreen(SceneObject& root, SceneObject& header, SceneObject& body) {
    // Handler must be LeaderboardUIHandler or derive from it, as the info button is tied to that
    // class's ShowBestPanel.
    return root.Add<Handler>([&](Handler& screen) {
        screen.leaderboardInfoButton = SignButton(header, "i", Tone::Quiet());
        screen.leaderboardInfoButton->onClick.Add(&screen, &LeaderboardUIHandler::ShowBestPanel);
        // Hidden from the start; the handler keeps the button to bring it up.
        SetVisible(screen.leaderboardInfoButton, false);

        SceneObject& banner = Row(body, {.gap = 20, .inset = 20, .color = Tone::Card()});
        Icon(banner, "crown", 96);
        SceneObject& texts = Grow(Column(banner, {.gap = 6}));
        Write(texts, "Who wins the most coins?", Normal, Tone::Dim());
        Ref<Label> pool = WriteLine(texts, "", Large, Tone::Gold());
        // The component goes onto the label's own object and writes to that same label.
        screen.singleReward = pool->Owner().Add<DisplayReward>([&](DisplayReward& line) { line.rewards = pool; });
        screen.countdownTimer = WriteLine(texts, "");
        screen.countdownSpriteData.spriteIndexOrName = "clock";

        SceneObject& area = Grow(Column(body));
        screen.leaderboardScroller = Grow(MakeScroller(area, Tone::Card()));
        // The scroller must exist by now, as the lock takes its object for the board to veil. The
        // hourglass follows last and so lies over both.
        screen.leaderboardLocked = MakeLock(area, screen.leaderboardScroller->Owner());
        screen.hourGlass = MakeHourGlass(area);
    });
}

// ---- popups

template <class T>
void RegisterPopup(PanelType type, std::string address, CardStyle style, void (*fill)(T&, PopupCard&)) {
    // Nothing is built yet: the builder keeps copies of the type, the style and the fill function,
    // and makes a new card each time it runs.
    Templates::Register(std::move(address), [=] {
        PopupCard card = MakeCard(std::string(EnumName(type)), style);
        card.root.Add<T>([&](T& panel) {
            // Type and popup are set before fill runs, so the fill functions find them in place.
            panel.type = type;
            panel.popup = card.card.Get<Rect>();
            fill(panel, card);
        });
        return Ref<SceneObject>(&card.root);
    });
}

Ref<Label> MakeRankLine(SceneObject& body) {
    SceneObject& line = Centered(body);
    WriteLine(line, "Your rank", Large, Tone::Dim());
    return WriteLine(line, "", Title, Tone::Gold());
}

Ref<LastRoundReward> MakeClaimArea(SceneObject& body, const Ref<Button>& claim) {
    return body.Add<LastRoundReward>([&](LastRoundReward& area) {
        area.singleReward = WriteLine(body, "", Title, Tone::Gold());
        // The panel here is just the line for no prize, so that it can be shown when there is
        // nothing to claim.
        area.rewardPanel = &Write(body, "No prize this time. Try the next round!", Normal, Tone::Dim())->Owner();
        area.giftBox = &Centered(body);
        Icon(*area.giftBox, "gift", 72);
        area.giftBoxReward = WriteLine(*area.giftBox, "", Large, Tone::Gold());
        // Holds the button's label and not the button, so the area can change its wording; the
        // click is tied in FillLastRound.
        area.claimButton = LabelOf(claim);
        area.separatorColor = Tone::Dim();
    });
}

void FillLastRound(LeaderboardLastRoundPanel& panel, PopupCard& card) {
    panel.rankText = MakeRankLine(card.body);
    // 5.5 * 104 + 40 = 612 high. The last row is cut in half, which shows that the list can be
    // scrolled.
    panel.scroller = FixSize(MakeScroller(card.body, Tone::Back()), {-1, 5.5f * RowHeight + 40});
    // Made before the claim area, which needs its label; since it goes into the card's buttons, it
    // still stands below the body.
    Ref<Button> claim = Share(Tappable(card.buttons, LeaderboardEntryReward::NO_REWARDS, Tone::Good()));
    claim->onClick.Add(&panel, &LeaderboardLastRoundPanel::Claim);
    panel.claimArea = MakeClaimArea(card.body, claim);
    // Ties the reward cell of the player's own row to the claim area, so both scroller and area
    // must be complete by here.
    panel.scroller->userEntryOverlay->reward->lastRoundReward = panel.claimArea;
}

void FillBest(LeaderboardBestPanel& panel, PopupCard& card) {
    Icon(Centered(card.body), "crown", 120);
    panel.lastRoundRankText = MakeRankLine(card.body);
    panel.descriptionText = Write(card.body, "");
    Share(Tappable(card.buttons, "GOT IT"))->onClick.Add(&panel, &LeaderboardPopup::Close);
}

}

void RegisterTemplates() {
    // This panel and the lobby's page share MakeScreen but use different handlers: the plain one
    // here, the one from scripts there.
    RegisterPanel<LeaderboardPanel>(
        PanelType::LeaderboardPanel, "panels/leaderboard",
        {.title = "Leaderboard", .back = true, .hue = AreaHue::Leaderboard, .emblem = "crown"},
        [](LeaderboardPanel& panel, Page& page) {
            panel.leaderboardUIHandler = MakeScreen<LeaderboardUIHandler>(page.root, page.header, page.body);
        });
    RegisterPopup(PanelType::LeaderboardLastRoundPanel, "panels/leaderboard_last_round",
                  {.title = "Final standings", .width = 710}, &FillLastRound);
    RegisterPopup(PanelType::LeaderboardBestPanel, "panels/leaderboard_best", {.title = "GLOBAL LEADERBOARD"},
                  &FillBest);
}

Ref<LeaderboardTab> MakeLeaderboardPage(SceneObject& lobby) {
    AreaHue hue(AreaHue::Leaderboard);
    // Sits on an object of its own under the lobby and not on the page, so it can fetch while the
    // page is still inactive.
    SceneObject::Make("LeaderboardRewards", &lobby)->Add<LeaderboardRewardsManager>();
    SceneObject& root = OwnLayer(Stretch(MakeWidget<Rect>("Leaderboard", lobby)->Owner()));
    // Switched off before its parts are added, so they aren't enabled until the page is opened.
    root.SetActive(false);
    PageGround(root);
    AreaBanner(root, "crown");
    SceneObject& body = SafeColumn(root);
    SceneObject& header = Row(body, {.gap = 16});
    return root.Add<scripts::LeaderboardTab>([&](LeaderboardTab& tab) {
        SignButton(header, "‹", Tone::Quiet())->onClick.Add(&tab, &LeaderboardTab::OnClose);
        Grow(WriteLine(header, "Leaderboard", Title));
        // Last, as the screen needs the header and the body, and its info button has to follow the
        // title in the header.
        tab.leaderboardUIHandler = MakeScreen<scripts::LeaderboardUIHandler>(root, header, body);
    });
}

}
