/*
 * Gathers coins from the ad ladder, the profile gift and the lucky wheel, in that order. Each step
 * notes the balance before the tap that pays and waits until it has grown, so the told amounts are
 * differences and not fixed texts. GoHome comes last, since the steps before it don't go back
 * there themselves.
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "engine/scene/World.h"
#include "game/ads/ladder/AdRewardsInfoPopup.h"
#include "game/backend/spinner/Spinner.h"
#include "game/launchpad/home/widgets/AdsWidgetUi.h"

using namespace engine;
using launchpad::AdsWidgetUi;

namespace {

// Returns while the video is still on. The caller waits for whatever comes after it.
void Watch(ScriptedPhone& phone, const std::string& button) {
    phone.Tap(button);
    phone.WaitForText("Ad");
    phone.Picture("video", 1);
}

/// Answers how many it brings.
int WaitForCoins(ScriptedPhone& phone, int before) {
    // The count is taken at the first rise, so a payment has to arrive in one step.
    phone.WaitFor("his coins", [&] { return Coins() > before; });
    return Coins() - before;
}

void ClimbTheLadder(ScriptedPhone& phone) {
    Ref<Button> widget;
    phone.WaitFor("the ladder", [&] {
        // The variable outlives the condition, so the tap below can use the button found here. It
        // stays null, and the wait goes on, until a widget exists.
        for (const Ref<AdsWidgetUi>& one : FindAll<AdsWidgetUi>()) widget = one->button;
        return widget && CanBeReached(widget);
    });
    phone.TapAt(MiddleOf(widget));
    phone.WaitForButton("Watch");
    phone.Picture("ladder", 1);
    Tell("The home page offers \"{}\".", Read(FindAll<ads::AdRewardsInfoPopup>().at(0)->titleText));
    int coins = Coins();
    Watch(phone, "Watch");
    phone.Tap("Collect");
    Tell("It praises rackets for five seconds. Then he has {} more.", WaitForCoins(phone, coins));
    phone.Rest(4);
}

void TakeTheGift(ScriptedPhone& phone) {
    phone.Tap("Profile");
    phone.WaitForButton("CLAIM");
    phone.Picture("gift", 1);
    int coins = Coins();
    phone.Tap("CLAIM");
    Tell("On his profile waits a gift of {} coins, which comes back in eight hours.", WaitForCoins(phone, coins));
}

void DoubleAPrize(ScriptedPhone& phone) {
    // This is the value that pick answers, not a number of coins.
    static constexpr int FiftyCoins = 1;
    // The wheel's choice is fixed on the server before the spin, so the prize is the same in each
    // run.
    phone.Server()(
        [](backend::Backend& backend) { backend.Get<backend::Spinner>().pick = [](auto&) { return FiftyCoins; }; });
    phone.Tap("FREE SPIN");
    phone.WaitForButton("FREE");
    phone.Picture("wheel", 1);
    int coins = Coins();
    phone.Tap("FREE");
    phone.WaitForButton("Double it");
    phone.Picture("prize", 1);
    int prize = WaitForCoins(phone, coins);
    Watch(phone, "Double it");
    // With 100 coins before and a prize of 50, this waits for exactly 200. Other coins coming or
    // going meanwhile would keep it from ending.
    phone.WaitFor("the prize once more", [&] { return Coins() == coins + 2 * prize; });
    Tell("The lucky wheel stops at {} coins. One more video makes them {}.", prize, Coins() - coins);
    phone.Rest(4);
}

}

void TakeWhatIsFree(ScriptedPhone& phone) {
    ClimbTheLadder(phone);
    TakeTheGift(phone);
    DoubleAPrize(phone);
    GoHome(phone);
}
