/*
 * Builds the results screen in code and stores its widgets in the view fields that the panel works
 * with. MakeResultsScreen hands FillScreen to MakePanel, and FillScreen stacks the page from top
 * to bottom: the two players, the currency, the progress and the buttons. Rows and columns take
 * their children in the order of creation, so moving a call also moves its widget on the screen.
 * Clicks go to methods of ResultsScreenPanel.
 */
#include "engine/ui/Widgets.h"
#include "game/battle/matchmaking/scripts/OthersProfilePicUpdater.h"
#include "game/battle/results/classic/ResultsScreenPanel.h"
#include "game/ui/build/Build.h"

namespace battle::scripts {

namespace {

const Vec2 Middle{0.5f, 0.5f};

// Pinned to the middle of its parent; with a size of zero it is only a point that carries its
// children along.
SceneObject& Place(SceneObject& parent, Vec2 size, Vec2 at = {0, 0}) {
    return Pin(MakeWidget<Rect>("Place", parent)->Owner(), Middle, size, at);
}

Ref<OthersProfilePicUpdater> Picture(SceneObject& row, float size) {
    return FixSize(MakeWidget<RawImage>("Picture", row)->Owner(), Vec2(size)).Add<OthersProfilePicUpdater>();
}

Ref<WinnerPlayerView> MakePlayer(SceneObject& row) {
    SceneObject& card = Share(Column(row, {.inset = 16, .color = Tone::Card(), .align = Align::Center}));
    return card.Add<WinnerPlayerView>([&](WinnerPlayerView& view) {
        view.winnerLabel = &Write(FixSize(Centered(card), {-1, 48}), "WINNER", Large, Tone::Gold())->Owner();
        view.modelPicUpdater = Picture(Centered(card), 200);
        SceneObject& plate = FixSize(Centered(card), {-1, 72});
        view.profilePicUpdater = Picture(plate, 48);
        view.nameLabel = WriteLine(plate, "");
        view.scoreText = Write(card, "", 72);
        // The crown comes to rest 550 above its floor, which is the card's upper edge.
        SceneObject& floor = Pin(MakeWidget<Rect>("Floor", card)->Owner(), {0.5f, 1}, {0, 0}, {0, -530});
        // Measured from the card's upper edge, the crown starts at 450 - 530 = -80 and comes to
        // rest at 550 - 530 = 20, so it has 100 left to rise.
        view.crown = &Pin(Icon(floor, "crown")->Owner(), Middle, Vec2(90), {0, 450});
        view.crownShine = &Pin(Icon(*view.crown, "sparkles")->Owner(), {1, 1}, Vec2(50));
    });
}

Ref<SizeSlider> MakeBar(SceneObject& parent, Ref<SceneObject>& holder) {
    holder = &FixSize(MakeWidget<Rect>("Bar", Centered(parent))->Owner(), {400, 28});
    RoundGround(*holder, Tone::Shade);
    // The fill starts at the left edge with no width. Its maxVector repeats the holder's 400 by
    // 28, so the two sizes have to change together, or a full bar would stop short of the holder
    // or stick out of it.
    SceneObject& fill = Pin(MakeWidget<Rect>("Fill", *holder)->Owner(), {0, 0.5f}, {0, 28});
    RoundGround(fill, Tone::Good());
    return fill.Add<SizeSlider>([](SizeSlider& bar) { bar.maxVector = {400, 28}; });
}

Ref<ResultProgressView> MakeProgress(SceneObject& room) {
    return room.Add<ResultProgressView>([&](ResultProgressView& view) {
        // The label hangs from a point 60 below the middle, so its own position is counted from
        // there, and moving the holder moves the label.
        view.resultLabelHolder = &Place(room, {0, 0}, {0, -60});
        view.resultLabel = Write(*view.resultLabelHolder, "", Title);
        view.resultLabel->alignment = Align::Center;
        // Takes the position that the view itself holds, so the place isn't written down twice.
        Pin(view.resultLabel->Owner(), Middle, {700, 170}, view.resultTextAnchoredPosition);
        view.noInternetIconSceneObject = &Pin(Icon(room, "BadPing")->Owner(), Middle, Vec2(90), {0, 100});
        view.noInternetIconSceneObject->SetActive(false);
        SceneObject& block = Pin(Row(room, {.align = Align::Center}), Middle, {680, 60}, {0, -58});
        view.xpCanvasGroup = block.Add<CanvasGroup>();
        view.lowerLevelLabel = Write(block, "");
        view.sizeSlider = MakeBar(block, view.sizeSliderHolder);
        view.upperLevelLabel = Write(block, "");
    });
}

// Shares the room with MakeProgress. Each of the two has a CanvasGroup on its own block, so one
// can be faded without the other.
Ref<results::ChallengeProgressView> MakeChallenge(SceneObject& room, ResultsScreenPanel& panel) {
    return room.Add<results::ChallengeProgressView>([&](results::ChallengeProgressView& view) {
        SceneObject& block = Pin(Column(room, {.align = Align::Center}), Middle, {680, 140});
        view.levelCanvasGroup = block.Add<CanvasGroup>();
        view.challengeLabel = WriteLine(block, "", Large);
        view.sizeSlider = MakeBar(block, view.sizeSliderHolder);
        view.progressValueLabel = Write(block, "");
        auto collect = Tappable(room, "COLLECT REWARD", Tone::Gold());
        collect->onClick.Add(&panel, &ResultsScreenPanel::OnChallengeClicked);
        // Lies in the same middle as the block with the bar, so the two would overlap if shown
        // together.
        view.collectRewardBtnHolder = &Pin(collect->Owner(), Middle, {400, 96});
    });
}

ButtonView MakeButton(SceneObject& parent, const char* text, Color color) {
    auto button = Tappable(parent, text, color);
    // The last field starts empty; FillButtons gives a buttonFillSlider to newMatchView alone.
    return {&button->Owner(), LabelOf(button), button, {}};
}

void FillButtons(ResultsScreenPanel& panel, SceneObject& column) {
    panel.insufficientBalanceUI = &Write(Centered(column), "Insufficient balance", Normal, Tone::Bad())->Owner();
    panel.reMatchBtnView = MakeButton(column, "RE-MATCH", Tone::Accent());
    panel.rematchLoader = WithLoading(panel.reMatchBtnView.button);
    panel.newMatchView = MakeButton(column, "NEW MATCH", Tone::Good());
    panel.newMatchView.buttonFillSlider = ProgressBar(*panel.newMatchView.sceneObject, Tone::Text(), 10);
    Pin(panel.newMatchView.buttonFillSlider->Owner(), {0.5f, 0}, {600, 10}, {0, 6});
    panel.addfundsBtnView = MakeButton(column, "ADD FUNDS", Tone::Good());
    panel.homeBtnView = MakeButton(column, "HOME", Tone::Quiet());
    panel.reMatchBtnView.button->onClick.Add(&panel, &ResultsScreenPanel::RematchAction);
    panel.newMatchView.button->onClick.Add(&panel, &ResultsScreenPanel::NewGameClick);
    panel.homeBtnView.button->onClick.Add(&panel, &ResultsScreenPanel::OnBack);
}

void FillScreen(ResultsScreenPanel& panel, Page& page) {
    Spacer(page.body, 40);
    SceneObject& players = Row(page.body, {.gap = 20});
    panel.battle2PlayerResultView = players.Add<Battle2PlayerResultView>([&](Battle2PlayerResultView& view) {
        view.player1View = MakePlayer(players);
        view.player2View = MakePlayer(players);
    });
    panel.rewardContainer = &Centered(page.body);
    panel.currencyView =
        panel.rewardContainer->Add<wallet_and_xp::CurrencyView>([&](wallet_and_xp::CurrencyView& view) {
            view.currentLabel = WriteLine(*panel.rewardContainer, "", Title, Tone::Gold());
        });
    // Takes the height that the other parts leave, which keeps the buttons at the bottom.
    SceneObject& room = Grow(MakeWidget<Rect>("Progress", page.body)->Owner());
    panel.resultProgressView = MakeProgress(room);
    panel.challengeProgressView = MakeChallenge(room, panel);
    FillButtons(panel, Column(page.body, {.gap = 16}));
}

}

// The panel's views are filled when MakePanel calls FillScreen with the panel and its page.
Ref<ResultsScreenPanel> MakeResultsScreen() {
    return MakePanel<ResultsScreenPanel>(PanelType::ResultsScreenPanel, {.order = SortingOrder::Overlay}, &FillScreen);
}

}
