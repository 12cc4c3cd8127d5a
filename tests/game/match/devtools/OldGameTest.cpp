// The old game without a network: its shop and its tournament.

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/storage/Preferences.h"
#include "game/match/devtools/prototype/Cup.h"
#include "game/match/devtools/prototype/DanceScene.h"
#include "game/match/devtools/prototype/PlayerShop.h"
#include "game/match/devtools/prototype/RalvantoMatchInfo.h"
#include "tests/game/match/devtools/ToolApp.h"

using namespace engine;
using namespace match;

namespace {

// Progress lives in the preferences, which outlast the scenes. The tests prepare it there and read
// it back with Kept after a scene was changed.
struct OldGame : ToolApp {
    static int Kept(const char* key) { return Prefs().GetInt(key); }
    static bool Shows(std::string_view text) { return static_cast<bool>(LabelReading(text)); }

    // Leaves a result as a finished match would and only then opens the bracket, which takes the
    // result up when it begins. Waiting for the text makes sure that it was taken before the test
    // goes on.
    void EndMatch(bool won) {
        RalvantoMatchInfo::Leave(won, won ? "7-2" : "3-7");
        Open(Tools::bracket);
        RunUntil([&] { return Shows(won ? "Winner" : "Keep trying!"); });
    }
};

}

TEST_F(OldGame, AMannequinIsBoughtForAllDiamondsAndPlaysTheNextMatch) {
    Prefs().SetInt("Diamonds", 50);
    Open(Tools::shop);
    auto shop = Find<PlayerShop>();
    EXPECT_FALSE(shop->leftButton->ActiveSelf());
    ExpectNoScreenFaults("shop");
    for (int i = 0; i < 3; ++i) Press("›");
    // The shop starts at mannequin 0, so three presses lead to number 3, which has nothing to
    // unlock. Number 4 is the first one with a price.
    EXPECT_FALSE(shop->unlockButton->ActiveSelf());
    Press("›");
    app.Run(0.5);
    ExpectNoScreenFaults("shop-locked");
    // The button bears the price. 50 of 50 diamonds leave 0, and the purchase also makes number 4
    // the chosen player.
    Press("50");
    EXPECT_EQ(Kept("Diamonds"), 0);
    EXPECT_EQ(Kept("Unlocked4"), 1);
    EXPECT_EQ(Kept("Player"), 4);
    // More steps than there are mannequins: the choice stops at the last one and does not go round
    // to the first.
    for (int i = 0; i < 20; ++i) shop->ChangeCharacter(true);
    EXPECT_EQ(shop->current, shop->mannequinCount - 1);
    EXPECT_FALSE(shop->rightButton->ActiveSelf());
    shop->Unlock();
    EXPECT_EQ(Kept("Player"), 4) << "there are no diamonds left";
    shop->ChangeCharacter(false);
    // The new shop starts at the saved player, wherever the old one was left.
    Open(Tools::shop);
    EXPECT_EQ(Find<PlayerShop>()->current, 4);
    Press("Play with this one");
    EXPECT_EQ(Scenes::Active().name, Tools::harness);
}

TEST_F(OldGame, OnlyAQuickSwipeShowsTheNextMannequin) {
    Open(Tools::shop);
    auto shop = Find<PlayerShop>();
    // Holds the finger at x 540 for the given time, then jumps to the target and lets go 0.1
    // seconds later. The answer is the mannequin shown afterwards.
    auto swipe = [&](float to, double seconds) {
        Input::Current->Press({540, 1200});
        app.Run(seconds);
        Input::Current->Move({to, 1200});
        app.Run(0.1);
        Input::Current->Release({to, 1200});
        app.Run(0.1);
        return shop->current;
    };
    // 240 pixels to the left in about 0.2 seconds lead from 0 to 1. The same way in 0.9 seconds is
    // too slow, and 40 pixels are too short. To the right it goes back to 0, where a further swipe
    // changes nothing.
    EXPECT_EQ(swipe(300, 0.1), 1);
    EXPECT_EQ(swipe(300, 0.8), 1);
    EXPECT_EQ(swipe(500, 0.1), 1);
    EXPECT_EQ(swipe(800, 0.1), 0);
    EXPECT_EQ(swipe(800, 0.1), 0);
}

TEST_F(OldGame, ThreeWinsMakeATournamentAndALossEndsIt) {
    auto state = [] { return std::vector{Kept("Tournament"), Kept("Tournament Match Number"), Kept("Match")}; };
    EndMatch(true);
    EXPECT_EQ(state(), (std::vector{0, 1, 1}));
    int opponent = Kept("Middle Layer Player Opponent");
    EXPECT_TRUE(opponent == 2 || opponent == 3);
    EXPECT_EQ(Prefs().GetInt("Opponent " + std::to_string(opponent)), 1);
    Prefs().SetInt("Opponent 1", 99); // only a new tournament draws anew
    EndMatch(true);
    EXPECT_EQ(Kept("Opponent 1"), 99);
    EndMatch(true);
    EXPECT_TRUE(Find<DanceScene>()->wonTournament);
    // The third win raises the tournaments to 1 and sets the number within the tournament back to
    // 0, while the count of matches goes on to 3.
    EXPECT_EQ(state(), (std::vector{1, 0, 3}));
    EndMatch(true);
    EndMatch(true);
    EndMatch(false);
    // After two wins and a loss the match count is 3 again, as it was when this tournament began,
    // so the two wins are not kept.
    EXPECT_EQ(state(), (std::vector{1, 0, 3}));
}

TEST_F(OldGame, ATapLeadsOnWhenTheResultHasBeenSeen) {
    EndMatch(false);
    ExpectNoScreenFaults("bracket-lost");
    Open(Tools::bracket, 0.1);
    EXPECT_TRUE(Shows("I won")) << "the result was used up";

    EndMatch(false);
    // This tap comes too early and must be ignored. The same tap three seconds later leads to the
    // shop.
    Tap(Vec2(540, 900));
    app.Run(0.2);
    EXPECT_EQ(Scenes::Active().name, Tools::bracket);
    app.Run(3);
    Tap(Vec2(540, 900));
    app.Run(0.2);
    EXPECT_EQ(Scenes::Active().name, Tools::shop);
}

TEST_F(OldGame, AWinOpensTheBracket) {
    // Four tournaments are won already, so the fifth is on show, and with it the first cup again.
    Prefs().SetInt("Tournament", 4);
    Open(Tools::bracket);
    ExpectNoScreenFaults("bracket-ask");
    Press("I won");
    app.Run(2);
    ExpectNoScreenFaults("bracket-won");
    app.Run(6);
    EXPECT_TRUE(Shows("Sunrise Cup") && Shows("Tournament #5")) << "the names begin again";
    EXPECT_TRUE(Find<Cup>()->cups[0]->ActiveSelf());
    auto dance = Find<DanceScene>();
    // Holds dance by reference, so after dance is found anew below, the same lambda counts the
    // images of the new scene.
    auto shown = [&] { return std::ranges::count_if(dance->images, [](auto& image) { return image->Enabled(); }); };
    EXPECT_EQ(shown(), 4);
    EXPECT_EQ(dance->playerIndicator->transform.Position(), dance->targets[5]->transform.Position());
    ExpectNoScreenFaults("bracket-first");

    EndMatch(true);
    app.Run(8);
    dance = Find<DanceScene>();
    EXPECT_EQ(shown(), 6);
    ExpectNoScreenFaults("bracket-second");
    // Eight seconds after the win the bracket has been seen, so a tap leads on to the shop.
    Tap(Vec2(540, 300));
    app.Run(0.5);
    EXPECT_EQ(Scenes::Active().name, Tools::shop);
}
