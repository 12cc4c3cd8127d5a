/*
 * Builds the lobby page and passes its event on to the UI handler. Register names FillPanel as the
 * builder, which creates the handler and lets MakeFacts, MakePrizes and MakeRules put each widget
 * they make into its fields. The panel keeps its own copy of the event and the start callback,
 * since Hide clears the handler and a later Show has to fill it again.
 */
#include "game/tournament/lobby/TournamentLobbyPanel.h"

#include "game/ui/build/Build.h"

namespace tournament {

namespace {

using Handler = TournamentLobbyUIHandler;

SceneObject& Card(SceneObject& column) { return Column(column, {.gap = 10, .inset = 20, .color = Tone::Card()}); }

// Returns the label alone. Its owner's parent is the row with the picture, and callers go up that
// way when they need to hide both.
Ref<Label> Fact(SceneObject& row, const std::string& picture, float size = Normal, Color color = Tone::Text()) {
    SceneObject& fact = Row(row, {.gap = 8});
    Icon(fact, picture, size + 6);
    return WriteLine(fact, "", size, color);
}

void MakeFacts(Handler& lobby, SceneObject& card) {
    SceneObject& row = Row(card, {.gap = 20});
    Icon(row, "trophy", 100);
    SceneObject& texts = Share(Column(row, {.gap = 6}));
    lobby.tournamentTitle = WriteLine(texts, "", Large);
    lobby.tournamentSubTitle = WriteLine(texts, "Reach the goal to get a prize", Small, Tone::Dim());
    lobby.timeDisplay = Fact(texts, "clock");
    // The whole row, so that the clock vanishes with the time. It starts hidden, as there is no
    // time to show yet.
    lobby.timeHolder = lobby.timeDisplay->Owner().Parent();
    lobby.timeHolder->SetActive(false);
    Divider(card);
    SceneObject& entry = Row(card);
    Write(entry, "Entry", Normal, Tone::Dim())->wrapping = false;
    lobby.entryFeesText = Grow(WriteLine(entry, "", Normal, Tone::Gold()));
    lobby.playerCountText = Write(entry, "", Normal, Tone::Dim());
    lobby.playerCountText->wrapping = false;
    // This label has no picture beside it, so its own object is the holder, not the parent as with
    // the time.
    lobby.playerCountHolder = &lobby.playerCountText->Owner();
}

// The order of the calls is the order on the card: heading, hint, prize table, totals. The table
// is made by the handler itself and has to come between the hint and the totals.
void MakePrizes(Handler& lobby, SceneObject& card) {
    SceneObject& heading = Row(card, {.gap = 20});
    lobby.prizePoolTitleText = Write(heading, "", 34);
    lobby.prizePoolTitleText->bold = true;
    lobby.prizePoolTitleText->wrapping = false;
    lobby.prizePoolText = Grow(WriteLine(heading, "", Large, Tone::Gold()));
    lobby.singlePlayerRewardsTitle = WriteLine(card, "Reach a score to win its prize", Normal, Tone::Dim());
    lobby.MakePrizeTable(card);

    SceneObject& totals = Row(card, {.gap = 10, .align = Align::Center});
    lobby.totalsHolder = &totals;
    WriteLine(totals, "All places together", Small, Tone::Dim());
    lobby.virtualPrizePoolText = Fact(totals, "coin", Small, Tone::Gold());
    // As with the time, the holder is the row around picture and label, so either kind of prize
    // can be hidden without leaving its icon behind.
    lobby.pricePoolVirtualHolder = lobby.virtualPrizePoolText->Owner().Parent();
    lobby.ticketPrizePoolText = Fact(totals, "ticket", Small, Tone::Gold());
    lobby.pricePoolTicketHolder = lobby.ticketPrizePoolText->Owner().Parent();
}

void MakeRules(Handler& lobby, SceneObject& card) {
    // The holder is the whole card, so hiding it takes the headline, the text and the info button
    // along.
    lobby.rulesHolder = &card;
    SceneObject& row = Row(card);
    SceneObject& texts = Share(Column(row, {.gap = 6}));
    lobby.rulesHeadline = WriteLine(texts, "");
    lobby.rulesHeadline->bold = true;
    SceneObject& rules = List(FixSize(Column(texts), {-1, 150}));
    lobby.rulesText = Write(rules, "", Small, Tone::Dim());
    SignButton(row, "i", Tone::Quiet())->onClick.Add(&lobby, &Handler::InfoButtonPressed);
}

void FillPanel(TournamentLobbyPanel& panel, Page& page) {
    panel.isPersistent = true;
    FixSize(page.header, {-1, Touchable});
    panel.tournamentLobbyUiHandler = page.root.Add<scripts::TournamentLobbyUIHandler>([&](Handler& lobby) {
        lobby.tournamentName = page.title;
        lobby.backButton = &page.back->Owner();
        MakeFacts(lobby, Card(page.body));
        // Of the three cards only this one grows, so the prizes get the height that facts and
        // rules leave over.
        MakePrizes(lobby, Grow(Card(page.body)));
        MakeRules(lobby, Card(page.body));
        auto play = FixSize(Share(Tappable(page.footer, "PLAY NOW", Tone::Good())), {-1, 108});
        play->onClick.Add(&lobby, &Handler::PlayNow);
        // The fee text is the button's own label, so whatever is written there replaces PLAY NOW.
        lobby.playNowFeesText = LabelOf(play);
        lobby.PlayButton = WithLoading(play);
    });
}

}

void TournamentLobbyPanel::Register() {
    RegisterPanel<TournamentLobbyPanel>(PanelType::TournamentLobbyPanel, "panels/tournament_lobby",
                                        {.title = "Tournament", .back = true}, &FillPanel);
}

void TournamentLobbyPanel::Initialize(std::shared_ptr<gameContent::BattleEvent> event,
                                      ITournamentLobby::OnStart onStart) {
    event_ = std::move(event);
    onStart_ = std::move(onStart);
    // The handler is filled at once, even if the panel isn't up yet; the members are kept for
    // Show.
    tournamentLobbyUiHandler->Initialize(event_, onStart_);
}

void TournamentLobbyPanel::Show() {
    // A repeated Show skips the base call but still activates the object and shows the loading
    // symbol.
    if (!std::exchange(isUp_, true)) Panel::Show();
    Owner().SetActive(true);
    // After a Hide the handler is empty and gets the kept event again. Before the first Initialize
    // event_ is null, and nothing is filled.
    if (event_ && !tournamentLobbyUiHandler->IsFilled()) tournamentLobbyUiHandler->Initialize(event_, onStart_);
    tournamentLobbyUiHandler->ShowLoadingSymbol();
}

void TournamentLobbyPanel::Hide() {
    // The base is told only once for each Show, while the handler is cleared on every call.
    if (std::exchange(isUp_, false)) Panel::Hide();
    tournamentLobbyUiHandler->Clear();
}

// While a match is starting this answers true without asking the base panel, so the key closes
// nothing.
bool TournamentLobbyPanel::OnDeviceBack() {
    // The match is on its way, and would come up over the contests.
    return tournamentLobbyUiHandler->IsStarting() || Panel::OnDeviceBack();
}

}
