/*
 * Plays the recruiting of a new champ from the champs page: the successful way, a champ that can't
 * recruit, a lost connection, and the popups for new slots and for missing means. The fixture
 * signs in and opens the champs page, and the tests page to the champ they need before they tap.
 * They compare the screen with the game's own model, such as the number of revealed champs and of
 * passes. The last two tests show their popups directly, without recruiting.
 */
#include "game/character/CharacterDataHandler.h"
#include "game/character/CharacterModelInfo.h"
#include "game/inventory/champ/info/CharacterInfo.h"
#include "game/inventory/champ/panel/CharacterInfoPanel.h"
#include "game/inventory/champ/recruit/NewRecruitSlotRewardPopup.h"
#include "game/inventory/champ/recruit/RecruitStatus.h"
#include "game/inventory/champ/recruit/RecruitmentInfo.h"
#include "game/inventory/spare/RecruitmentResultPopup.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/support/PlayEvent.h"

namespace character {
namespace {

using ui::PanelManager;
using ui::PanelType;

/// Two champs of the first generation, and what recruiting costs.
constexpr const char* Rich = "5550100097";

class Recruiting : public testing::Test {
protected:
    // The phone is declared last in the class but is built before this body runs. The steps wait
    // for the lobby and then for the champ's buttons, so a test can tap at once.
    Recruiting() {
        phone.LaunchSignedIn(Rich);
        phone.WaitForButton("Contests");
        phone.Run(1);
        phone.Tap("Champs");
        phone.WaitForPanel(PanelType::CharacterInfoPanel);
        phone.WaitForButton("Info");
        phone.Run(1);
    }
    static Ref<CharacterInfoPanel> Screen() {
        return PanelManager::GetRegisteredPanel<CharacterInfoPanel>(PanelType::CharacterInfoPanel);
    }
    static std::string Shown() {
        return Screen()->characterInfo->GetSelectedCharacter()->GetCharacterDisplayName(false).Str();
    }
    void PageTo(const std::string& name) {
        // The name is compared by its beginning only, and six steps are the limit, so an absent
        // champ can't make this loop forever. A failed ASSERT leaves just this helper; the test
        // itself goes on.
        for (int tries = 0; tries < 6 && !Shown().starts_with(name); ++tries) phone.Tap("›"), phone.Run(1);
        ASSERT_TRUE(Shown().starts_with(name)) << Shown();
    }
    static size_t Champs() { return CharacterModelInfo::Instance()->Revealed().size(); }

    TestPhone phone{TestPhone::Wire::Memory};
};

TEST_F(Recruiting, AChampOfTheFirstGenerationBringsANewOne) {
    PageTo("Aurora");
    phone.Tap("Recruit");
    phone.WaitForText(RecruitStatus::Available);
    phone.Run(1);
    ExpectNoScreenFaults("recruit-ready");
    phone.Tap("?");
    phone.Run(1);
    ExpectNoScreenFaults("recruit-how-to");
    phone.PressBack();
    phone.Run(1);

    // Both counts are taken before the tap, because recruiting must add exactly one champ and use
    // up exactly one pass.
    size_t before = Champs();
    int passes = CharacterModelInfo::Instance()->GetMintPassCount();
    phone.Tap("RECRUIT A NEW CHAMP");
    phone.WaitForText("Activating Recruit Pass");
    phone.Run(1.5);
    SavePictureIfAsked("recruit-pass");
    phone.WaitForText("CONGRATULATIONS!");
    // The place of the button is remembered, so the second tap can land there even if the first
    // has already taken the button away.
    Vec2 skip = phone.WaitForButton("Tap to Skip");
    ExpectNoScreenFaults("recruit-new-champ");
    for (int taps = 0; taps < 2; ++taps) phone.TapAt(skip), phone.Run(0.2);
    phone.Run(2);
    EXPECT_TRUE(phone.Shows("Play with this champ")) << "nobody has asked for that yet";
    EXPECT_EQ(Champs(), before + 1);
    EXPECT_EQ(CharacterModelInfo::Instance()->GetMintPassCount(), passes - 1);
    // The page must have turned to the new champ, which is the last one in the model.
    EXPECT_EQ(Shown(), CharacterModelInfo::Instance()->Revealed().back()->GetCharacterDisplayName(false).Str());
    SavePictureIfAsked("recruit-done");

    // Aurora's next recruit is still to be earned.
    for (int tries = 0; tries < 6 && !Shown().starts_with("Aurora"); ++tries) phone.Tap("‹"), phone.Run(1);
    phone.Tap("Recruit");
    phone.WaitForText("UNLOCK NEXT RECRUIT:");
    phone.Run(1);
    ExpectNoScreenFaults("recruit-no-slot");
    // With no slot free the button is still on the page but can't be pressed.
    EXPECT_FALSE(ControlReading("RECRUIT A NEW CHAMP")->interactable);
}

TEST_F(Recruiting, AChampOfALaterGenerationIsOfferedNoRecruit) {
    // No paging is needed: the page opens on a champ of a later generation.
    phone.Tap("Recruit");
    phone.WaitForText("Recruits are coming soon");
    EXPECT_FALSE(phone.Shows("RECRUIT A NEW CHAMP"));
    phone.Run(4);
    SavePictureIfAsked("recruit-coming-soon-after");
    EXPECT_FALSE(phone.Shows("Recruits are coming soon"));
    EXPECT_TRUE(phone.Shows("You play with him")) << "nothing else is left on the page";
}

TEST_F(Recruiting, AFailureIsTold) {
    PageTo("Aurora");
    phone.Tap("Recruit");
    phone.WaitForText(RecruitStatus::Available);
    // The connection is cut only after recruiting is shown as available, so it is the recruiting
    // itself that fails.
    phone.SetOffline(true);
    phone.Tap("RECRUIT A NEW CHAMP");
    phone.WaitForText(RecruitStatus::Failed);
    EXPECT_FALSE(phone.Shows("Activating Recruit Pass"));
}

TEST_F(Recruiting, EachNewSlotIsAnnouncedAndTheEndIsToldOnce) {
    int ends = 0;
    auto show = [&](double amount) {
        // Each amount is rounded down by itself: 0.5 gives no popup and 2.7 gives two. Adding
        // first would make 3.2 and so three popups.
        NewRecruitSlotRewardPopup::ShowAll(NewRecruitSlotRewardPopup::Template, {{.Amount = 0.5}, {.Amount = amount}},
                                           "NEW\nRECRUIT SLOT", [&] { ++ends; });
    };
    show(0);
    // With nothing to announce, the end is told at once.
    EXPECT_EQ(ends, 1);
    show(2.7);
    for (int popup = 0; popup < 2; ++popup) {
        phone.WaitForButton("Collect");
        phone.Run(1);
        ExpectNoScreenFaults("recruit-slot");
        // The end must not be told while a popup still waits. Only collecting the second one
        // brings the count to 2.
        EXPECT_EQ(ends, 1);
        phone.Tap("Collect");
        phone.Run(2);
    }
    EXPECT_EQ(ends, 2);
}

TEST_F(Recruiting, TheResultPopupListsWhatIsMissing) {
    auto popup = RecruitmentResultPopup::Make(Screen()->Owner());
    // The popup is given no callback, so closing it with the back key must work without one.
    popup->ShowPopup(false, {"RECRUIT PASS", "COINS"}, nullptr);
    phone.Run(1);
    SavePictureIfAsked("recruit-missing");
    EXPECT_THAT(popup->descriptionText->text, testing::HasSubstr("COINS"));
    phone.PressBack();
    phone.Run(1);
    EXPECT_FALSE(popup->Owner().ActiveSelf());
}

}
}
