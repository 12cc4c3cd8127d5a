/*
 * Builds the harness's two scenes in code: one that leads into matches and one that runs a match
 * server. The order in the first follows from who needs whom: the menu takes the launcher and the
 * preloader, the controls take the menu, and the game-over screen takes the launcher and the
 * controls.
 */
#include "game/match/devtools/menu/HarnessScene.h"

#include "game/match/devtools/ToolLook.h"
#include "game/match/devtools/Tools.h"
#include "game/match/devtools/menu/CharacterSelector.h"
#include "game/match/devtools/menu/GameOverScreen.h"
#include "game/match/devtools/menu/HarnessControls.h"
#include "game/match/devtools/menu/HarnessHost.h"
#include "game/match/devtools/menu/HarnessMenu.h"
#include "game/match/devtools/menu/HarnessServer.h"
#include "game/match/devtools/menu/Launcher.h"
#include "game/match/devtools/menu/LoadingScreen.h"
#include "game/match/devtools/menu/Preloader.h"
#include "game/match/scene/MatchScene.h"
#include "game/ui/SharedViews.h"

namespace match {

void FillHarness() {
    ui::MakeSharedViews(); // a lesson asks whether it shall be skipped
    auto launcher = SceneObject::Make("Launcher")->Add<Launcher>();
    auto preloader = SceneObject::Make("Preloader")->Add<Preloader>([&](Preloader& made) {
        made.gameScene = MatchScene::name;
        made.serverScene = Tools::server;
        made.loadingScreen = LoadingScreen::Make();
    });
    // Set after the fact, since the menu itself needs the preloader. That is early enough: the
    // preloader first touches it in OpenMenu, after its loads.
    preloader->menu = MakeHarnessMenu(launcher, preloader);
    auto controls = HarnessControls::Make(preloader->menu);
    SceneObject::Make("Host")->Add<HarnessHost>(
        [&](HarnessHost& host) { host.gameOver = MakeGameOver(launcher, controls); });
}

void FillHarnessServer() {
    Page page = MakeToolPage("Match server");
    page.root.Add<HarnessServer>([&](HarnessServer& server) { server.sign = Write(page.body, ""); });
}

}
