/*
 * Checks the exact fields of the analytics events sent by the profile, profile photo, match result
 * and level-up code. Each case pairs a call with the line it should produce, written with short
 * slot names. The loop sends the event, takes the last line from the fake analytics and compares
 * both sides after Slots has put them into the same form. Most senders are shared between cases,
 * so the order of the cases matters too.
 */
#include "game/gameContent/bi/ProfileViewBi.h"
#include "game/profile/bi/ChooseProfilePicBi.h"
#include "game/profile/bi/EditProfileBi.h"
#include "game/profile/bi/MatchResultBI.h"
#include "game/rewards/levelup/AccountLevelUpBi.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/XP.h"
#include "tests/support/ApiTest.h"

using namespace profile;

namespace {

using ProfileAnalytics = ApiTest;

/// With "s3" for "str_field3", and so on, in any order.
std::vector<std::string> Slots(std::string line) {
    // Turns "str_field3=t" into "s3=t". The expected lines are short already and pass through
    // unchanged.
    for (auto [name, letter] : {std::pair("str_field", "s"), {"int_field", "i"}, {"float_field", "f"}})
        line = Replace(line, name, letter);
    // A value with a space, such as "LEVEL UP!", falls into two pieces, but it does so on both
    // sides and still compares equal.
    std::vector<std::string> slots = Split(line, " ");
    std::ranges::sort(slots);
    return slots;
}

TEST_F(ProfileAnalytics, EachEventHasItsSlotsAndKeepsNoneOfTheLast) {
    SignIn();
    // These values come back without being passed to the calls: 250 points as i2 or f1, level 3 as
    // f3, and the trigger source "page" as s3.
    wallet_and_xp::XP::Instance()->Set({.level = 3, .points = 250});
    UiManager::TriggerSource = "page";
    // One object sends several events in a row. The self view fills i1, i2 and i4, which the view
    // of another player after it does not expect, so a slot left over would fail the comparison.
    ProfileViewBi view;
    ChooseProfilePicBi photo;
    AccountLevelUpBi level("game");
    EditProfileBi step("add_dob");
    // An entry such as "s5=" demands a slot that is sent empty, while a slot that is not listed
    // must be absent. The case of letters counts as well: "false" and "False" both occur.
    const std::pair<std::function<void()>, const char*> cases[] = {
        {[&] { view.SendSelfProfileOpenEvent("t", 4, 9); },
         "profile_view s0=view_open s1=profile_view s2=self s3=t s5=false s7=False i1=4 i2=250 i4=9"},
        {[&] { view.SendOthersProfileOpenEvent("t", true, "7"); },
         "profile_view s0=view_open s1=profile_view s2=other s3=t s5=true s8=7"},
        {[&] { view.SendOthersProfileCloseEvent("t", false, "7"); },
         "profile_view s0=click s1=back s2=other s3=t s5=false s8=7"},
        {[&] { view.SendSelfProfileCameraClickEvent("t", 4, 9); },
         "profile_view s0=click s1=update_profile_picture s2=self s3=t s5=false s7=False i1=4 i2=250 i4=9"},
        {[&] { view.SendEarnSectionClaimClickEvent("COINS", 5, "Claim", "now"); },
         "profile_view s0=click s1=claim_currency s2=earn_more s3=page s4=Claim s5=now s10=COINS f0=5"},
        {[&] { view.SendEarnSectionFreeSpinClickEvent("Spin", ""); },
         "profile_view s0=click s1=free_spin s2=earn_more s3=page s4=Spin s5="},
        {[&] { view.SendTryAgainClickEvent("t", "WIN", "m"); },
         "profile_view s0=click s1=try_again s3=page s5=WIN s10=m"},
        {[&] { photo.SendEvent(true, ProfilePicViewType::upload_view, "crop_photo"); },
         "profile_photo s0=view_open s1=crop_photo s2=upload_view s4=false"},
        {[&] { photo.SendEvent(false, ProfilePicViewType::camera_view, "set_as_profile_photo", true); },
         "profile_photo s0=click s1=set_as_profile_photo s2=camera_view s4=true"},
        {[] { MatchResultBI().SendEvent("show_details", "BATTLE", "profile", false, "WIN", "m", ""); },
         "match_result_card s0=click s1=show_details s2=BATTLE s3=profile s4=False s5=WIN s10=m s11="},
        {[&] { level.SendWelcomeScreenViewEvent("r", "m", "e", "[]"); },
         "level_up s0=popup s1=level_up s2=game s4=LEVEL UP! s6=True s8=e s9=r s10=m s22=[] f1=250 f3=3"},
        {[&] { level.SendConfirmClickEvent("COLLECT", "", "r", "m", "e"); },
         "level_up s0=click s1=COLLECT s2=level_up s3=game s4=LEVEL UP! s5= s6=false s8=e s9=r s10=m f1=250 f3=3"},
        {[&] { step.SendPopupClickEvent("t", false); },
         "profile_details s0=click s1=cancel s2=add_dob s3=t s5=false s6=null s7=null s8=false"},
        {[&] { step.SendAddPictureEvent("t"); },
         "profile_details s0=click s1=add_picture s2=add_profile_picture s3=t s5=false s6=null s7=null s8=false"},
    };
    for (const auto& [send, expected] : cases) {
        send();
        // Comparing whole lists also catches extra slots, which a search for single ones would
        // miss.
        EXPECT_EQ(Slots(analytics->Sent().back()), Slots(expected));
    }
}

}
