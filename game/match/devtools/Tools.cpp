/*
 * Sets up the shared character data and then pairs each scene name from the header with the
 * function that fills that scene. A new scene needs both a name there and a line here, or it can't
 * be opened by name.
 */
#include "game/match/devtools/Tools.h"

#include "engine/scene/Scenes.h"
#include "game/character/ShippedData.h"
#include "game/character/model/References.h"
#include "game/character/portrait/CharacterRenderer.h"
#include "game/match/devtools/demo/DemoScene.h"
#include "game/match/devtools/menu/HarnessScene.h"
#include "game/match/devtools/playground/PlaygroundScene.h"
#include "game/match/devtools/prototype/BracketScene.h"
#include "game/match/devtools/prototype/Mannequin.h"
#include "game/match/devtools/prototype/ShopScene.h"
#include "game/match/scene/MatchScene.h"

namespace match {

void Tools::Register() {
    // The references may exist already, and a second object would compete with them for Instance.
    if (!*character::References::Instance) SceneObject::Make("References")->Add<character::References>();
    character::ShippedData::Load();
    character::CharacterRenderer::Register();
    MatchScene::Register();
    Mannequin::Register();
    constexpr int first = 0; // the old game's shop leads to the first scene of the app
    Scenes::Register(harness, &FillHarness, first);
    Scenes::Register(server, &FillHarnessServer);
    Scenes::Register(playground, &FillPlayground);
    Scenes::Register(shop, &FillMannequinShop);
    Scenes::Register(bracket, &FillBracket);
    Scenes::Register(champs, &FillChampDemo);
}

}
