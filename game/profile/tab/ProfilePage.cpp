// What the profile page looks like.

#include "engine/ui/ScrollView.h"
#include "engine/ui/Widgets.h"
#include "game/ads/claim/EarnedMoreRewards.h"
#include "game/profile/ProfileScreens.h"
#include "game/profile/history/MatchHistoryUIHandler.h"
#include "game/profile/tab/DarizeProfileTab.h"
#include "game/profile/tab/StatsGraph.h"
#include "game/spinner/LoadSpinner.h"
#include "game/spinner/ProfileBadges.h"
#include "game/ui/badges/Badge.h"
#include "game/ui/build/Build.h"
#include "game/ui/lobby/DestinationGate.h"
#include "game/ui/lobby/LobbyPage.h"
#include "game/wallet_and_xp/boosters/Booster.h"

namespace profile {

namespace {

SceneObject& CardRow(SceneObject& list) { return Row(list, {.gap = 20, .inset = 22, .color = Tone::Card()}); }
SceneObject& CardColumn(SceneObject& list) { return Column(list, {.gap = 16, .inset = 22, .color = Tone::Card()}); }

// The pill keeps its own width and the bar takes the rest of the row. Texts and bar start empty
// until ShowLevel fills them. No size slider is set here, which is why ShowLevel checks for one.
void AddLevel(MyProfileTab& tab, SceneObject& card) {
    SceneObject& row = Row(card, {.gap = 16});
    tab.levelText = Pill(row, "-", Tone::Gold(), Large);
    SceneObject& bar = Share(Column(row, {.gap = 6}));
    SceneObject& texts = Row(bar);
    tab.levelTitleText = Grow(WriteLine(texts, ""));
    tab.xpRangeText = WriteLine(texts, "", Small, Tone::Dim());
    tab.xpSlider = ProgressBar(bar, Tone::Good(), 22);
}

void AddPlayer(MyProfileTab& tab, SceneObject& list) {
    SceneObject& card = CardColumn(list);
    SceneObject& row = Row(card, {.gap = 22});
    AddOwnPicture(row, 150);
    SceneObject& names = Share(Column(row, {.gap = 2}));
    tab.fullNameText = WriteLine(names, "", Large);
    tab.userNameText = WriteLine(names, "", Normal, Tone::Dim());
    // The button gets a row of its own because ShowNames hides the button's parent. Placed
    // directly in the column, it would take both names with it.
    tab.userIdButton = LinkButton(Row(names), "", Small);
    Ref<Button> camera = IconButton(row, "camera", Tone::Quiet());
    // The tab keeps no reference to the camera button, so it is wired here. The login and id
    // buttons are kept in fields and wired in OnCreated.
    camera->onClick.Add(&tab, &MyProfileTab::ChangeProfilePic);
    AddLevel(tab, card);
    tab.loginButton = Tappable(card, "Log in to keep your progress", Tone::Good());
}

void AddCompletion(MyProfileTab& tab, SceneObject& list) {
    SceneObject& card = CardRow(list);
    // The field holds the whole card, so UpdateEditProfile hides text, reward and button together.
    tab.editProfileGO = &card;
    SceneObject& texts = Share(Column(card, {.gap = 4}));
    WriteLine(texts, "Complete your profile")->bold = true;
    SceneObject& reward = Row(texts, {.gap = 8});
    WriteLine(reward, "and get <sprite=coin>", Normal, Tone::Dim());
    // A label apart from the sentence, so that the amount can be replaced on its own and stand out
    // in gold.
    tab.editProfileRewardText = WriteLine(reward, "coins", Normal, Tone::Gold());
    tab.customizeProfileButton = Tappable(card, "Edit profile", Tone::Good());
    tab.customizeProfileButton->onClick.Add(&tab, &MyProfileTab::EditProfile);
}

// Puts the value above its name and returns only the value's label, as the name never changes. The
// dash stands until the first figures arrive.
Ref<Label> AddFigure(SceneObject& row, const char* name) {
    SceneObject& figure = Share(Column(row, {.gap = 0, .align = Align::Center}));
    Ref<Label> value = WriteLine(figure, "-", Large, Tone::Gold());
    WriteLine(figure, name, Small, Tone::Dim());
    return value;
}

// Builds everything the graph may need: the scale, the area for the points, a hint for no matches
// and a wide bar for a single day. Hint and bar start hidden, and DrawGraph decides which of them
// is seen.
Ref<StatsGraph> AddGraph(SceneObject& card) {
    Write(card, "Matches won, day by day", Small, Tone::Dim());
    SceneObject& well = Row(card, {.gap = 20, .inset = 18, .color = Tone::Back()});
    SceneObject& scale = FixSize(Column(well, {.gap = 0, .align = Align::MiddleRight}), {50, 130});
    WriteLine(scale, "100%", 22, Tone::Dim());
    // Takes up the free height, which pushes "100%" to the top and "0%" to the bottom of the
    // scale.
    Spacer(scale);
    WriteLine(scale, "0%", 22, Tone::Dim());
    Ref<Rect> area = FixSize(Grow(MakeWidget<Rect>("Graph", well)), {-1, 104});
    Ref<Label> hint = WriteLine(area->Owner(), "No matches in the last days", Small, Tone::Dim());
    hint->alignment = Align::Center;
    Stretch(hint->Owner()).SetActive(false);
    Ref<Slider> onlyDay = ProgressBar(area->Owner(), Tone::Good(), 64);
    // The bar begins with no width at the left edge. Moving its right anchor to 1 stretches it
    // over the whole area, at a height of 64.
    Pin(onlyDay->Owner(), {0, 0.5f}, {0, 64}).Get<Rect>()->anchorMax.x = 1;
    // Must stay inside the bar, since ShowOnlyDay reaches it through LabelOf(onlyDay).
    Ref<Label> share = WriteLine(onlyDay->Owner(), "");
    share->alignment = Align::Center;
    share->bold = true;
    Stretch(share->Owner());
    onlyDay->Owner().SetActive(false);
    // The graph sits on the well, while its points and lines are made inside the area, which is
    // also the size they are scaled to.
    return well.Add<StatsGraph>([&](StatsGraph& graph) {
        graph.onlyDay = onlyDay;
        graph.scale = &scale;
        graph.emptyHint = &hint->Owner();
        graph.graphContainer = area;
        graph.nodeSprite = Rounded();
        graph.nodePositiveColor = Tone::Good();
        graph.nodeNegativeColor = Tone::Bad();
    });
}

void AddStatistics(MyProfileTab& tab, SceneObject& list) {
    SceneObject& card = CardColumn(list);
    SceneObject& row = Row(card);
    // The first two figures can be filled from statistics already known; the two after them wait
    // for the fetch in UpdateStats.
    tab.winsText = AddFigure(row, "Win streak");
    tab.allTimeWinsText = AddFigure(row, "Best streak");
    tab.totalWinsText = AddFigure(row, "Wins");
    tab.totalMatchesText = AddFigure(row, "Matches");
    tab.statsGraph = AddGraph(card);
}

void AddTickets(MyProfileTab& tab, SceneObject& list) {
    SceneObject& card = Row(list, {.gap = 14, .inset = 14, .color = Tone::Card()});
    Icon(card, "ticket", 60);
    Share(WriteLine(card, "Tickets"));
    // A holder around the number alone, so that UpdateTicketBalance can lay out this small part
    // without the rest of the page.
    tab.ticketValueHolder = &Row(card, {.inset = 12});
    tab.ticketBalance = WriteLine(*tab.ticketValueHolder, "0", Large, Tone::Gold());
    tab.ticketInfoButton = SignButton(card, "i", Tone::Quiet());
    // Hidden until CheckTicketInfoButtonStatus finds a season whose tickets expire.
    tab.ticketInfoButton->Owner().SetActive(false);
}

// Takes no tab, because nothing on these cards is filled in by it; the launcher, the rewards and
// the boosters are made by their own classes.
void AddEarnMore(SceneObject& list) {
    SceneObject& card = Row(list, {.gap = 14, .inset = 14, .color = Tone::Card()});
    Icon(card, "star", 60);
    Share(WriteLine(card, "Daily Spinner"));
    Ref<spinner::LoadSpinner> launcher = FixSize(spinner::LoadSpinner::Make(card), {260, -1});
    launchpad::LeadsTo(launcher, PanelType::FortuneWheelPanel);
    launchpad::AddBadge<launchpad::ProfileDailySpinnerNotification>(launcher->Owner(),
                                                                    launchpad::NewNotificationId::DAILY_SPINNER, true);
    ads::EarnedMoreRewards::Make(list);
    using gameContent::RewardType;
    // One card for each kind of boost, XP first. Refresh fetches the wallet summary on their
    // account.
    for (RewardType boost : {RewardType::XPMultiplier, RewardType::VirtualCurrencyMultiplier})
        wallet_and_xp::Booster::Make(list, boost);
}

}

// The order of the calls is the order of the cards on the page. The fields must be filled before
// OnCreated runs, because it uses the login button, the history and the scroll view without
// checking them.
void DarizeProfileTab::Fill(launchpad::LobbyPage& page) {
    page.root.Add<DarizeProfileTab>([&](DarizeProfileTab& tab) {
        SceneObject& list = List(page.body, {.gap = 16});
        // Looked up only after List has built the body's content.
        tab.scrollRect = page.body.GetInChildren<ScrollView>(true);
        tab.contentRT = &tab.scrollRect->content->Owner();
        AddPlayer(tab, list);
        AddCompletion(tab, list);
        AddEarnMore(list);
        AddStatistics(tab, list);
        AddTickets(tab, list);
        tab.matchHistoryUIHandler = MatchHistoryUIHandler::Make(list, tab);
        // The history's own object is the inner part that HandleLayoutRebuild lays out before
        // contentRT.
        tab.bottomSectionRT = &tab.matchHistoryUIHandler->Owner();
    });
}

}
