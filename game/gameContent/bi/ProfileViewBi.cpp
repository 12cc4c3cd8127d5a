/*
 * Builds and sends the analytics events of the profile page. Each method takes its first words
 * from Opened or Clicked, which fill Str0, Str1 and Str3, and merges its own slots into them.
 * OfSelf and OfOther add whose profile it is and what is known about that user, while the last
 * three methods fill their slots by hand. The finished slots go to SendWith together with this
 * event.
 */
#include "game/gameContent/bi/ProfileViewBi.h"

#include "game/authentication/UserService.h"
#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"
#include "game/character/EnumExtensions.h"
#include "game/ui/panel/UiManager.h"
#include "game/wallet_and_xp/XP.h"

namespace profile {

namespace {

// Str1 names the page here but the button in Clicked, so Str0 has to be read first to know which
// of the two it is.
StrParams Opened(const Text& trigger) {
    return {
        {Str0, StrellBiConstants::BI_VIEW_OPEN}, {Str1, EnumExtensions::ToBiString(UiPage::Profile)}, {Str3, trigger}};
}

// The default trigger is read anew at each call that leaves it out, so it is the one set at the
// moment of the click.
StrParams Clicked(const char* button, const Text& trigger = *UiManager::TriggerSource) {
    return {{Str0, StrellBiConstants::BI_CLICK}, {Str1, button}, {Str3, trigger}};
}

// Without a user, both the picture flag and the completeness flag are false, and the event is
// still sent.
BiSlots OfSelf(const StrParams& words, std::optional<int32_t> wins, std::optional<int32_t> matches) {
    auto user = authentication::UserService::RetrieveUser();
    BiSlots slots{Merged(words, {{Str2, "self"},
                                 {Str5, LowerText(user && user->HasProfilePicture())},
                                 {Str7, ToText(user && user->IsProfileComplete())}}),
                  {{Int2, wallet_and_xp::XP::Points()}}};
    // These test whether a count is there, not its value: a count of 0 is sent, and an absent one
    // leaves its slot out.
    if (wins) slots.integers[Int1] = *wins;
    if (matches) slots.integers[Int4] = *matches;
    return slots;
}

// Another player's event carries his id in Str8 and has no points or counts, which OfSelf adds for
// the player himself.
BiSlots OfOther(const StrParams& words, bool hasPicture, const Text& userId) {
    return {Merged(words, {{Str2, "other"}, {Str5, LowerText(hasPicture)}, {Str8, userId}})};
}

}

void ProfileViewBi::SendSelfProfileOpenEvent(const Text& triggerSource, int32_t winCount, int32_t matchHistoryCount) {
    SendWith(*this, OfSelf(Opened(triggerSource), winCount, matchHistoryCount));
}

void ProfileViewBi::SendSelfProfileCameraClickEvent(const Text& triggerSource, int32_t winCount,
                                                    int32_t matchHistoryCount) {
    SendWith(*this, OfSelf(Clicked("update_profile_picture", triggerSource), winCount, matchHistoryCount));
}

void ProfileViewBi::SendCompleteProfileClickEvent(const Text& triggerSource, std::optional<int32_t> winCount,
                                                  std::optional<int32_t> matchHistoryCount) {
    SendWith(*this, OfSelf(Clicked("complete_profile", triggerSource), winCount, matchHistoryCount));
}

void ProfileViewBi::SendOthersProfileOpenEvent(const Text& triggerSource, bool hasProfilePicture, const Text& userId) {
    SendWith(*this, OfOther(Opened(triggerSource), hasProfilePicture, userId));
}

void ProfileViewBi::SendOthersProfileCloseEvent(const Text& triggerSource, bool hasProfilePicture, const Text& userId) {
    SendWith(*this, OfOther(Clicked("back", triggerSource), hasProfilePicture, userId));
}

// Str5 holds the game's result here, not the picture flag that it holds in the events of OfSelf
// and OfOther.
void ProfileViewBi::SendTryAgainClickEvent(const Text&, const Text& gameResult, const Text& gameSessionId) {
    SendWith(*this, {Merged(Clicked("try_again"), {{Str5, gameResult}, {Str10, gameSessionId}})});
}

void ProfileViewBi::SendEarnSectionFreeSpinClickEvent(const Text& title, const Text& subTitle) {
    SendWith(*this, {Merged(Clicked("free_spin"), {{Str2, "earn_more"}, {Str4, title}, {Str5, subTitle}})});
}

// The currency goes into Str10, where SendTryAgainClickEvent puts the session, so the button in
// Str1 decides how that slot is read.
void ProfileViewBi::SendEarnSectionClaimClickEvent(const Text& rewardCurrency, float rewardAmount, const Text& title,
                                                   const Text& subTitle) {
    SendWith(*this, {.texts = Merged(Clicked("claim_currency"),
                                     {{Str2, "earn_more"}, {Str4, title}, {Str5, subTitle}, {Str10, rewardCurrency}}),
                     .floats = {{Float0, rewardAmount}}});
}

}
