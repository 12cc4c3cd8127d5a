/*
 * Picks a champ in the lobby and checks that he is the one who plays and is still chosen after a
 * restart. Choose() has no button to confirm with: whoever is in the middle when the player goes
 * back is taken.
 */
#include "engine/device/Device.h"
#include "engine/scene/Scenes.h"
#include "engine/storage/DataFolder.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/match/network/MatchSetup.h"
#include "tests/support/PlayEvent.h"

using namespace engine;

static void Choose(TestPhone& phone, const std::string& champ) {
    phone.Tap("Change champ");
    phone.WaitForButton("Info");
    phone.Tap("Champs");
    phone.Tap(champ);
    // The champ needs a moment to reach the middle before the screen is left.
    phone.Run(1);
    phone.PressBack();
    phone.WaitForButton("QUICK PLAY");
    EXPECT_TRUE(phone.Shows(champ));
}

TEST(ChampChoice, TheChampInTheMiddlePlaysAndIsThereTheNextTime) {
    TestPhone phone(TestPhone::Wire::Memory);
    phone.LaunchSignedIn();
    phone.WaitForText("Dadiz");
    phone.WaitFor("the portraits", [] { return Data().List("CharRender").size() == 2; });
    Choose(phone, "Korva");
    ExpectNoScreenFaults("launchpad-second-champ");
    TapEvent(phone, "Friendly Rally");
    WaitForCourt(phone);
    phone.Run(1);
    EXPECT_EQ(match::MatchSetup::Current->selectedChamp->GetCharacterDisplayName(false), "Korva");

    phone.Restart();
    phone.WaitForText("Korva");
    Choose(phone, "Dadiz");
}
