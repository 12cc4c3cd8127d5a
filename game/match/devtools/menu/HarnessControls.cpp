/*
 * Builds the harness's button bar and links the menu, the cheats and the bot settings with the
 * match scene. `Make` creates the parts; `Begin` waits for the menu, hands the cheats and the
 * server address to the `GameManager`, and opens the menu. `Return` ends what is left of a match
 * or a lesson and opens it again.
 */
#include "game/match/devtools/menu/HarnessControls.h"

#include "game/match/devtools/ToolLook.h"
#include "game/match/devtools/menu/CharacterSelector.h"
#include "game/match/devtools/overlays/CheatHUD.h"
#include "game/match/devtools/overlays/DebugBotConfigUI.h"
#include "game/match/devtools/overlays/Overlays.h"
#include "game/match/hud/PlayerHUD.h"
#include "game/match/lesson/GameplayFtue.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/DarizePlayer.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

namespace {

void Toggle(SceneObject& object) { object.SetActive(!object.ActiveSelf()); }

Ref<Button> AddTab(SceneObject& bar, const char* picture, const char* name) {
    return FixSize(Tab(bar, picture, name), {104, HarnessControls::height});
}

}

/// On both sides of the speedometer.
Ref<HarnessControls> HarnessControls::Make(const Ref<CharacterSelector>& menu) {
    AreaHue hue(ToolHue);
    SceneObject& root = MakeLayer("HarnessControls", order);
    SceneObject& column = SafeColumn(root);
    Spacer(column, above);
    SceneObject& bar = Row(column);
    auto controls = root.Add<HarnessControls>([&](HarnessControls& made) {
        made.menu = menu;
        made.bar = &bar;
    });
    menu->OnPracticeComplete.Add(controls, &HarnessControls::ReturnToMenu);
    AddTab(bar, "home", "Menu")->onClick.Bind(controls, &HarnessControls::ToggleMenu);
    AddTab(bar, "bolt", "Cheats")->onClick.Bind(controls, &HarnessControls::ToggleCheats);
    Spacer(bar);
    controls->cheats = MakeCheats();
    controls->bots = MakeBotChoice(AddTab(bar, "opponent", "Bot"));
    MakeStats(column, SignButton(bar, "▼"));
    root.SetLayerBelow(ToolLayer);
    return controls;
}

Routine HarnessControls::Begin() {
    // The menu's root is built inactive, so nothing below happens until it has been activated.
    co_await Until([this] { return menu->ActiveAndEnabled(); });
    JoinMatchScene();
    bots->InitializeDebugButton();
    bots->StartRoutine(bots->InitializeBotConfigDropdown());
    // The menu's `OnCreated` calls `Show`, which hides the holder after 0.2 seconds; opening it
    // after 0.3 comes later than that.
    co_await OpenMenu(0.3);
}

void HarnessControls::JoinMatchScene() {
    GameManager& scene = **GameManager::Instance;
    scene.cheatHud = Ref<ICheatHud>(cheats);
    if (auto hud = scene.playerHud.As<PlayerHUD>()) hud->cheatHud = &cheats->Owner();
    // Passes on the value that is already selected, since `onChanged` reports only later changes
    // and gets its listener only after the champs are listed.
    menu->OnServerSelected(menu->serverSelectorDropdown->Value());
}

/// The menu hides itself first.
Routine HarnessControls::Return() {
    co_await NextFrame();
    (*GameManager::Instance)->StopAllRoutines(); // what follows a point needs both sides
    // Without a match, or with one that has no `player`, there is nothing to end, and the return
    // goes on to the lesson and the menu.
    if (Ref<GameInstance> match = GameManager::CurrentGame(); match && match->player) match->EndMatch();
    if (auto lesson = Find<fue::GameplayFtue>()) { // else it stays over the next match
        Destroy(lesson->overlayCanvas);
        Destroy(Ref(&lesson->Owner()));
    }
    co_await OpenMenu(0.4);
}

void HarnessControls::OnFrame() {
    Ref<GameInstance> match = GameManager::CurrentGame();
    // Checked each frame, so the bar comes back by itself. It is hidden only while a match with a
    // player is a tutorial game.
    bar->SetActive(!match || !match->player || !match->tutorialGame());
}

Routine HarnessControls::OpenMenu(double delay) {
    co_await Seconds(delay);
    menu->uiHolder->SetActive(true);
}

void HarnessControls::ToggleMenu() { Toggle(*menu->uiHolder); }
void HarnessControls::ToggleCheats() { Toggle(cheats->Owner()); }

}
