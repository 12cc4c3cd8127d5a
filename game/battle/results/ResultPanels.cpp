/*
 * Builds the three result panels in code and shows one for a view model. `RegisterResult` gives
 * them a common page of header, cards, tier section, rewards and buttons, and each type adds only
 * its cards and the events of its intro. The fill functions store the widgets they make in the
 * panel's fields, which the panel's own code then drives. Their order matters, both for the layout
 * and because later ones use fields that earlier ones set.
 */
#include "game/battle/results/ResultPanels.h"

#include "engine/ui/HorizontalLayout.h"
#include "engine/ui/VerticalLayout.h"
#include "engine/ui/Widgets.h"
#include "game/battle/results/screen/Entrance.h"
#include "game/battle/results/screen/ResultCards.h"
#include "game/battle/results/screen/ResultCounters.h"
#include "game/battle/results/screen/ResultStage.h"
#include "game/battle/results/scripts/PvpResultScreenPanel.h"
#include "game/battle/results/scripts/SinglePlayResultScreenPanel.h"
#include "game/battle/results/scripts/TournamentResultsPanel.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"

namespace battle {

namespace {

using Result = ResultScreenPanelBase;

// Stands between a button and the panel's method, so that a tap is checked before it acts.
class WayOn : public Component {
public:
    Ref<Result> panel;
    void (Result::*action)() = nullptr;

    // A way whose screen has to be loaded leaves the panel as it is, and its cover comes too late for this frame.
    void Take() {
        int64_t now = Time().Frame();
        // `TakesTaps` is asked first, so a refused tap doesn't use up the frame. If frame 500 is
        // stored, a second tap in frame 500 gets 500 back and is dropped, while one in frame 501
        // goes through. Before the first tap the optional is empty, which differs from any number.
        if (panel->TakesTaps() && std::exchange(*lastTapFrame, now) != now) ((*panel).*action)();
    }

private:
    // Static, so one value serves the buttons of all result panels; one for each button would let
    // two different buttons act in the same frame.
    static inline Global<std::optional<int64_t>> lastTapFrame;
};

// Keeps the way on the button's own object and returns the button, so the caller can store it
// directly. The actions passed here are virtual, so the pointer to the base's method still runs a
// derived panel's override.
Ref<Button> Leading(Ref<Button> button, Result& panel, void (Result::*action)()) {
    auto way = button->Owner().Add<WayOn>([&](WayOn& made) { made.panel = &panel, made.action = action; });
    button->onClick.Add(way, &WayOn::Take);
    return button;
}

/// Of a fixed height, so that nothing moves when what stands in it comes.
SceneObject& Room(SceneObject& parent, float height) {
    return FixSize(MakeWidget<Rect>("Room", parent)->Owner(), {-1, height});
}

void FillHeader(Result& panel, SceneObject& header) {
    header.Get<HorizontalLayout>()->spacing = 10;
    panel.homeButton = Leading(IconButton(header, "home", Tone::Quiet()), panel, &Result::OnHomeBack);
    panel.homeBtnRect = &panel.homeButton->Owner();
    panel.challengeNotificationText = Pill(*panel.homeBtnRect, "", Tone::Bad(), 20);
    panel.challengeNotificationIcon =
        &Pin(*panel.challengeNotificationText->Owner().Parent(), {1, 1}, {46, 38}, {10, 10});
    // What has no counter here goes home.
    RewardCurrencyDestinations& to = panel.rewardAnimDestinationSelector->rewardCurrencyDestinations;
    to.CpPointsDestinationSceneObject = to.ShardDestinationSceneObject = to.SeasonalCurrencyDestinationSceneObject =
        panel.homeBtnRect;
    ResultCounters::Make(header, panel);
}

/// The champ's screens fill it.
void FillTierSection(GameResultScreenPanel& panel, SceneObject& body) {
    SceneObject& section = Row(Room(body, 112), {.gap = 20, .inset = 12, .color = Tone::Shade});
    panel.xpProgressContainer = &Stretch(section);
    (*ChampProgressNews::OnTierSectionWanted)(panel, section);
}

void FillRewards(Result& panel, Page& page) {
    // One object plays both parts: the panel hides it as the container and uses it as the parent
    // of the reward items.
    panel.rewardsContainer = panel.rewardParent = &Stretch(Row(Room(page.body, 170), {.align = Align::Center}));
    // The layer belongs to the sheet and not to the row of rewards, so it isn't bound to that
    // row's room.
    SceneObject& sky = Stretch(MakeWidget<Rect>("Flights", page.sheet)->Owner());
    panel.rewardUITemplate = MakeRewardItem(*panel.rewardParent, sky);
}

void FillButtons(Result& panel, SceneObject& parent) {
    // The parts need 46 for the attempts, 108 for the buttons, 34 for the balance line and two
    // gaps of 6, which makes 200 of the 204. Something taller has to raise this height too.
    SceneObject& block = Entrance::Give(Stretch(Column(Room(parent, 204), {.gap = 6})), 0.85f);
    panel.buttonsContainer = &block;
    panel.attemptsText = Pill(FixSize(Centered(block), {-1, 46}), "", Tone::Quiet(), Small);
    panel.attemptsBg = panel.attemptsText->Owner().Parent()->Get<Image>();
    panel.attemptsBgColor = Tone::Quiet();
    panel.attemptsLowBgColor = Tone::Bad();

    SceneObject& row = Row(block, {.gap = 20});
    auto wide = [&](const char* text, Color color) { return FixSize(Share(Tappable(row, text, color)), {-1, 108}); };
    panel.doneButton = Leading(wide("CONTINUE", Tone::Accent()), panel, &Result::OnContinue);
    panel.newMatchButton = Leading(wide("NEW MATCH", Tone::Gold()), panel, &Result::NewGameClick);

    // The line has a room of its own, so the buttons keep their place whether it shows or not.
    panel.insufficientBalanceUI = WriteLine(Room(block, 34), "Insufficient balance", Small, Tone::Bad());
    panel.insufficientBalanceUI->alignment = Align::Center;
    Pin(panel.insufficientBalanceUI->Owner(), Vec2(0.5f), {340, 32}, {180, 0});
}

void FillIntro(Result& panel, SceneObject& sheet, std::vector<ClipEvent> events) {
    // The panel finds the length of each intro step by its clip's name and starts a step by its
    // trigger, "Intro" with a number. Names and states must therefore match what
    // `SetAnimationDurations` and `PlayAnimation` use. A longer clip also lengthens the wait for
    // that step.
    panel.animController = sheet.Add<Animator>([&](Animator& animator) {
        animator.controller = std::make_shared<AnimatorController>(AnimatorController{
            .clips = {
                {"Idle"},
                {.name = Result::ANIM_INTRO_1_NAME, .length = 0.6f, .events = std::move(events), .state = "Intro1"},
                {.name = Result::ANIM_INTRO_2_NAME, .length = 0.1f, .state = "Intro2"},
                {.name = Result::ANIM_INTRO_3_NAME, .length = 0.35f, .state = "Intro3"}}});
    });
}

/// `fillCards` puts the players into their row.
template <class T>
void RegisterResult(PanelType type, const char* address, void (*fillCards)(Result&, SceneObject& row),
                    const std::vector<ClipEvent>& introEvents = {}) {
    RegisterPanel<T>(type, address, {.order = SortingOrder::Overlay}, [=](T& panel, Page& page) {
        panel.isPersistent = true;
        // Has to exist before `FillHeader`, which writes the destinations into it.
        panel.rewardAnimDestinationSelector = page.sheet.Add<RewardAnimDestinationSelector>();
        page.footer.SetActive(false);
        page.body.Get<VerticalLayout>()->spacing = 8;
        // Comes before the cards, because `FillPvp` hangs its "Winner" handler on the animator
        // made here.
        FillIntro(panel, page.sheet, introEvents);
        FillHeader(panel, page.header);
        Spacer(page.body);
        // The stage learns of each new result through this event, so the panel needn't know of it.
        panel.OnResultShown.Add(ResultStage::Make(page), &ResultStage::Show);
        fillCards(panel, FixSize(Row(page.body, {.gap = 30, .align = Align::Center}), {-1, 506}));
        FillTierSection(panel, page.body);
        FillRewards(panel, page);
        Spacer(page.body);
        FillButtons(panel, page.body);
    });
}

void FillPvp(Result& panel, SceneObject& row) {
    // The player's own card comes first, as `UpdatePlayerCard` puts his summary at place 0 and any
    // other at place 1.
    panel.resultPlayerCards = {MakePvpCard(row, true), MakePvpCard(row, false)};
    panel.animController->On("Winner", &panel, &Result::SetPlayerCardsWinnerVisibility);
}

// With a single card, summaries of other players find no place and are skipped.
void FillSinglePlay(Result& panel, SceneObject& row) { panel.resultPlayerCards = {MakeSinglePlayCard(row)}; }

void FillTournament(Result& panel, SceneObject& row) {
    panel.resultPlayerCards = {MakeTournamentCard(row, true), MakeTournamentCard(Row(Row(row)), false)};
}

}

void RegisterResultPanels() {
    // Only this intro carries the "Winner" event, which `FillPvp` answers by showing the winner on
    // the cards.
    RegisterResult<PvpResultScreenPanel>(PanelType::ResultsScreenPanel, "panels/result", FillPvp, {{0.5f, "Winner"}});
    RegisterResult<DarizeSinglePlayResultScreenPanel>(PanelType::SinglePlayResultScreenPanel, "panels/result_alone",
                                                      FillSinglePlay);
    RegisterResult<DarizeTournamentResultsPanel>(PanelType::TournamentResultsPanel, "panels/result_tournament",
                                                 FillTournament);
}

void ShowResult(PanelType type, std::shared_ptr<ResultViewModelBase> viewModel, bool hidePreviousPanel) {
    PanelManager::GetOrInstantiatePanel<Result>(type, [=](Ref<Result> panel) {
        // Without a panel nobody would ever clean the model up, so it is done here.
        if (!panel) return viewModel->Cleanup();
        panel->SetViewModel(viewModel);
        // Read before `ShowPanel`, after which the last shown panel could be the result itself.
        Ref<Panel> previous = PanelManager::LastShownPanel();
        PanelManager::ShowPanel(type, hidePreviousPanel && previous && previous->IsShowing);
    });
}

}
