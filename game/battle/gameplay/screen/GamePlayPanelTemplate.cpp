/*
 * Builds the panel's object tree and hands each piece to the field through which the views reach
 * it later. Register names FillPanel as the builder, which puts the top bar into the page's header
 * and the connection, status and result-wait strips into its body, in that order. The bar and the
 * strips start inactive, so nothing shows until a view or the panel switches its part on.
 */
#include "engine/ui/RawImage.h"
#include "engine/ui/Widgets.h"
#include "game/battle/gameplay/screen/ConnectionStatusView.h"
#include "game/battle/gameplay/screen/GamePlayPanel.h"
#include "game/battle/gameplay/screen/GamePlayTopView.h"
#include "game/battle/gameplay/screen/GameStatusView.h"
#include "game/ui/build/Build.h"

namespace battle {

namespace {

/// The strips stand between the game's own score board and the far end of the court.
constexpr float RoomForScoreBoard = 70;

// Callers get the updater and not the picture, since the views change a face through SetPic alone.
Ref<profile::OthersProfilePicUpdater> MakePicture(SceneObject& parent) {
    Ref<RawImage> picture = FixSize(MakeWidget<RawImage>("Picture", parent), {72, 72});
    return picture->Owner().Add<profile::OthersProfilePicUpdater>();
}

Ref<ProfileView> MakeProfile(SceneObject& parent) {
    SceneObject& card = Share(Row(parent, {.inset = 12, .color = Tone::Card()}));
    return card.Add<ProfileView>([&](ProfileView& view) {
        view.othersProfilePicUpdater = MakePicture(card);
        SceneObject& texts = Grow(Column(card, {.gap = 0}));
        view.nameText = WriteLine(texts, "", Small);
        view.scoreText = WriteLine(texts, "0", Large, Tone::Gold());
    });
}

SceneObject& MakeScoreTile(SceneObject& parent) {
    SceneObject& tile = Share(Column(parent, {.gap = 4, .inset = 8, .color = Tone::Card(), .align = Align::Center}));
    // Stays inactive, because ShowTiles clones it and switches on the copies. If it were active,
    // it would stand beside the players as an extra tile.
    tile.SetActive(false);
    tile.Add<ScoreView>([&](ScoreView& view) {
        // Lets ShowLeft dim the whole tile, picture and score together, with one alpha.
        view.canvasGroup = tile.Add<CanvasGroup>();
        view.othersProfilePicUpdater = MakePicture(Centered(tile));
        view.scoreText = WriteLine(tile, "0", Normal, Tone::Gold());
    });
    return tile;
}

SceneObject& MakeCounter(SceneObject& parent, const std::string& picture) {
    SceneObject& counter = Row(parent, {.inset = 12, .color = Tone::Card()});
    Icon(counter, picture);
    return counter;
}

Ref<GamePlayTopView> MakeTopView(SceneObject& parent) {
    SceneObject& bar = Grow(Column(parent));
    bar.SetActive(false);
    return bar.Add<GamePlayTopView>([&](GamePlayTopView& view) {
        view.twoUserViewHolder = &Row(bar);
        view.myProfile = MakeProfile(*view.twoUserViewHolder);
        view.opponentProfile = MakeProfile(*view.twoUserViewHolder);
        view.multipleUserViewHolder = &Row(bar);
        view.scoreViewTemplate = &MakeScoreTile(*view.multipleUserViewHolder);
        // ShowPlayers later turns on one of the two by the number of players, and leaves both as
        // they are for fewer than two.
        view.twoUserViewHolder->SetActive(false);
        view.multipleUserViewHolder->SetActive(false);

        SceneObject& middle = Centered(bar);
        // Both counters are built, and UpdateBattleInfo shows the one that suits the game.
        view.timerHolder = &MakeCounter(middle, "clock");
        // The fill is the Image on the holder itself, so fillAmount acts on the counter's own
        // ground.
        view.timerFill = view.timerHolder->Get<Image>();
        view.timerText = Write(*view.timerHolder, "", Large);
        view.roundHolder = &MakeCounter(middle, "hourglass");
        view.roundText = Write(*view.roundHolder, "1", Large);
    });
}

SceneObject& MakeStrip(SceneObject& parent, Color color) {
    SceneObject& strip = Column(parent, {.inset = 12, .color = color, .align = Align::Center});
    strip.SetActive(false);
    return strip;
}

SceneObject& MakeResultWaitView(SceneObject& parent) {
    SceneObject& view = MakeStrip(parent, Tone::Card());
    Write(view, "Waiting for the result", Large);
    LoadingDots(Centered(view));
    return view;
}

void FillPanel(GamePlayPanel& panel, Page& page) {
    panel.isPersistent = true;
    // Goes with OnDeviceBack, which takes the key and does nothing with it.
    panel.isBackAllowed = false;
    panel.gamePlayTopView = MakeTopView(page.header);
    Spacer(page.body, RoomForScoreBoard);

    SceneObject& connection = MakeStrip(page.body, Tone::Back());
    panel.connectionStatusView = connection.Add<ConnectionStatusView>();
    panel.connectionStatusView->statusText = Write(connection, "", Large);

    SceneObject& status = MakeStrip(page.body, Tone::Card());
    panel.gameStatusView = status.Add<GameStatusView>([&](GameStatusView& view) {
        view.statusText = Write(status, "", Large);
        view.bgImage = status.Get<Image>();
        view.winColor = Tone::Good();
        // The same tone the strip is built with, so only a win changes its ground.
        view.generalColor = Tone::Card();
    });
    panel.resultWaitView = &MakeResultWaitView(page.body);

    // A swipe that begins on a strip is still the match's.
    page.sheet.Add<CanvasGroup>()->blocksTouches = false;
}

}

void GamePlayPanel::Register() {
    // Above the match's displays, and below the matchmaking screen.
    RegisterPanel<GamePlayPanel>(PanelType::GamePlayPanel, "panels/game_play",
                                 {.ground = false, .order = SortingOrder::Overlay - 1}, FillPanel);
}

}
