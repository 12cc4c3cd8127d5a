/*
 * Builds the cheat card, the bot card and the stats panel in code and connects them to their
 * components. The fields are filled in the setup function passed to Add. Handlers that are bound
 * to the finished component are added afterwards, through the reference that Add returns.
 */
#include "game/match/devtools/overlays/Overlays.h"

#include "game/character/model/References.h"
#include "game/match/devtools/Picker.h"
#include "game/match/devtools/ToolLook.h"
#include "game/match/devtools/overlays/CheatHUD.h"
#include "game/match/devtools/overlays/DebugBotConfigUI.h"
#include "game/match/devtools/overlays/DebugOptions.h"
#include "game/match/devtools/overlays/FPSDisplay.h"

namespace match {

namespace {

/// In the order in which the match counts them, after "nothing".
const std::vector<std::string> questCounters{"Choose a counter", "Clean wins",    "Serve and volley wins",
                                             "Long rallies",     "Risky affairs", "Service aces",
                                             "Crit shots",       "Slam shots",    "Deuce wins",
                                             "Baseline winners", "Ball hits",     "Lob winners",
                                             "Bullseye centres"};

// The name takes the spare width, so that the values, all 56 wide, line up at the right. Only the
// value is returned, since the name stays as it is.
Ref<Label> MakeStat(SceneObject& card, const char* name) {
    SceneObject& row = Row(card);
    Grow(WriteLine(row, name, Small, Tone::Dim()));
    Ref<Label> value = FixSize(WriteLine(row, "0", Small), {56, -1});
    value->alignment = Align::MiddleRight;
    return value;
}

}

Ref<CheatHUD> MakeCheats() {
    AreaHue hue(ToolHue);
    ToolCard card = MakeToolCard("Cheats");
    // CheatHUD adds its click handlers when enabled and skips buttons that aren't set, so they
    // have to be filled in here.
    auto cheats = card.root.Add<CheatHUD>([&](CheatHUD& made) {
        made.closeButton = card.close;
        made.opponentBotIdText = Write(card.body, "", Small, Tone::Dim());
        Write(card.body, "End the match as", Small);
        SceneObject& results = Row(card.body);
        made.forceWinButton = Share(Tappable(results, "Won", Tone::Good()));
        made.forceLoseButton = Share(Tappable(results, "Lost", Tone::Bad()));
        made.forceTieButton = Share(Tappable(results, "It stands", Tone::Quiet()));
        Write(card.body, "Count one more for quests", Small);
        SceneObject& quests = Row(card.body);
        // The position in the list is what counts: "Long rallies" is entry 3 and goes out as 2.
        made.debugQuestDropdown = Picker::Make(Grow(Column(quests)), questCounters);
        made.debugQuestProgressApplyButton = Tappable(quests, "Count");
        made.forceResyncButton = Tappable(card.body, "Ask the match server for its state", Tone::Quiet());
    });
    card.root.SetLayerBelow(ToolLayer);
    return cheats;
}

Ref<DebugBotConfigUI> MakeBotChoice(const Ref<Button>& openButton) {
    AreaHue hue(ToolHue);
    ToolCard card = MakeToolCard("Opponent");
    auto choice = card.root.Add<DebugBotConfigUI>([&](DebugBotConfigUI& made) {
        // On the card's root, so that closing hides and blocks the whole card.
        made._uiRoot = card.root.Add<CanvasGroup>();
        made._openButton = openButton;
        Write(card.body, "For the coming matches against bots", Small, Tone::Dim());
        // Empty until InitializeBotConfigDropdown has the bots.
        made._botConfigDropdown = Picker::Make(card.body);
        made._adaptiveBotToggle = CheckBox(card.body, "Changes with the score");
        // Shows the stored setting without passing for a change.
        made._adaptiveBotToggle->SetSilently(character::References::Instance->debugAdaptiveBots);
    });
    choice->_adaptiveBotToggle->onChanged.Add(choice, &DebugBotConfigUI::AdaptiveBotValueChanged);
    card.close->onClick.Add(choice, &DebugBotConfigUI::CloseMenu);
    card.root.SetLayerBelow(ToolLayer);
    return choice;
}

Ref<DebugOptions> MakeStats(SceneObject& parent, const Ref<Button>& toggle) {
    SceneObject& card = Column(parent, {.gap = 4, .inset = 16, .color = Tone::Card().WithAlpha(0.9f)});
    // Sits on the parent and not on the card, so that it still runs while the card is inactive.
    auto stats = parent.Add<DebugOptions>([&](DebugOptions& made) {
        made.debugMenu = &card;
        // Only the label inside the button is turned, not the button.
        made.toggleButton = &LabelOf(toggle)->Owner();
        made.forehandVal = MakeStat(card, "Power");
        made.backhandVal = MakeStat(card, "Stamina");
        made.agilityVal = MakeStat(card, "Mobility");
        made.accuracyVal = MakeStat(card, "Accuracy");
        // FPSDisplay looks for a label on its own object, hence it goes on the value's.
        MakeStat(card, "Frames a second")->Owner().Add<FPSDisplay>();
    });
    // Has to agree with DebugOptions::show, which starts as false; otherwise the first click would
    // change nothing.
    card.SetActive(false);
    toggle->onClick.Add(stats, &DebugOptions::ToggleShow);
    return stats;
}

}
