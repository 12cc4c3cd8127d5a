/*
 * Builds the result panel's objects in code and hooks its buttons to ResultsScreenPanel.
 * MakeResultsScreen hands FillScreen to MakePanel; it adds the player cards, the reward, the
 * progress and the buttons to the page in that order. Each part is stored in the panel's fields as
 * it is made, and some steps read fields that earlier ones have set. The texts left empty here are
 * filled when a result is shown.
 */
#include "engine/ui/Widgets.h"
#include "game/battle/matchmaking/scripts/OthersProfilePicUpdater.h"
#include "game/challenges/spare/results/ClassicParts.h"
#include "game/challenges/spare/results/ResultsScreenPanel.h"
#include "game/ui/build/Build.h"

namespace battle::scripts {

namespace {

const Vec2 Middle{0.5f, 0.5f};

Ref<OthersProfilePicUpdater> Picture(SceneObject& row, float size) {
    return FixSize(MakeWidget<RawImage>("Picture", row)->Owner(), Vec2(size)).Add<OthersProfilePicUpdater>();
}

// Both players' cards are made here, so the two sides have the same parts. The card object itself
// carries the view, whose fields are set as the parts are created.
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
        // Starts at 450 above the floor, 100 below the place where it comes to rest.
        view.crown = &Pin(Icon(floor, "crown")->Owner(), Middle, Vec2(90), {0, 450});
        view.crownShine = &Pin(Icon(*view.crown, "sparkles")->Owner(), {1, 1}, Vec2(50));
    });
}

void AddCollectButton(SceneObject& room, ResultsScreenPanel& panel) {
    auto collect = Tappable(room, "COLLECT REWARD", Tone::Gold());
    collect->onClick.Add(&panel, &ResultsScreenPanel::OnChallengeClicked);
    // The button is handed to the challenge view, so MakeChallengeView must have run before this.
    panel.challengeProgressView->collectRewardBtnHolder = &Pin(collect->Owner(), Middle, {400, 96});
}

void FillButtons(ResultsScreenPanel& panel, SceneObject& column) {
    panel.insufficientBalanceUI = &Write(Centered(column), "Insufficient balance", Normal, Tone::Bad())->Owner();
    panel.reMatchBtnView = MakeButtonView(column, "RE-MATCH", Tone::Accent());
    // Wraps the button made in the line above, so the order of the two matters.
    panel.rematchLoader = WithLoading(panel.reMatchBtnView.button);
    panel.newMatchView = MakeNewMatchView(column);
    // Gets no handler below, because the panel disables this button whenever it shows it.
    panel.addfundsBtnView = MakeButtonView(column, "ADD FUNDS", Tone::Good());
    panel.homeBtnView = MakeButtonView(column, "HOME", Tone::Quiet());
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
    // The currency label is placed inside this container, so hiding the container takes the whole
    // reward away when the player hasn't won.
    panel.rewardContainer = &Centered(page.body);
    panel.currencyView =
        panel.rewardContainer->Add<wallet_and_xp::CurrencyView>([&](wallet_and_xp::CurrencyView& view) {
            view.currentLabel = WriteLine(*panel.rewardContainer, "", Title, Tone::Gold());
        });
    SceneObject& room = Grow(MakeWidget<Rect>("Progress", page.body)->Owner());
    // The two views share one room because they are told one after the other. The panel's
    // OnCreated subscribes to both, so they must be set by the time it runs.
    panel.resultProgressView = MakeProgressView(room);
    panel.challengeProgressView = MakeChallengeView(room);
    AddCollectButton(room, panel);
    FillButtons(panel, Column(page.body, {.gap = 16}));
}

}

Ref<ResultsScreenPanel> MakeResultsScreen() {
    return MakePanel<ResultsScreenPanel>(PanelType::ResultsScreenPanel, {.order = SortingOrder::Overlay}, &FillScreen);
}

}
