/*
 * Reports the steps of completing a profile. The public senders describe the event in `Str0` to
 * `Str3`, and `SendWords` adds the state of the stored profile in `Str5` to `Str8`, so the two
 * sets don't collide when they are merged.
 */
#include "game/profile/bi/EditProfileBi.h"

#include "game/authentication/UserService.h"
#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"

namespace profile {

void EditProfileBi::SendPopupShownEvent(const Text& triggerSource) {
    SendWords({{Str0, StrellBiConstants::BI_POPUP}, {Str1, viewName_}, {Str3, triggerSource}});
}

void EditProfileBi::SendPopupClickEvent(const Text& triggerSource, bool isNextClicked) {
    // For a click the button comes in `Str1` and the view in `Str2`, whereas the shown event has
    // the view in `Str1`.
    SendWords({{Str0, StrellBiConstants::BI_CLICK},
               {Str1, isNextClicked ? "next" : "cancel"},
               {Str2, viewName_},
               {Str3, triggerSource}});
}

void EditProfileBi::SendAddPictureEvent(const Text& triggerSource) {
    SendWords({{Str0, StrellBiConstants::BI_CLICK},
               {Str1, "add_picture"},
               {Str2, "add_profile_picture"},
               {Str3, triggerSource}});
}

StrParams EditProfileBi::GetCommonStringParams() {
    auto stored = authentication::UserService::RetrieveUser();
    // Without a stored user an empty one stands in, so the event still goes out.
    authentication::User user = stored ? *stored : authentication::User();
    // Missing values are sent as the word "null" and not left out.
    auto orNull = [](const Text& text) { return text.IsNone() ? Text("null") : text; };
    // `Str8` is true only when both names are filled; a first name alone gives false.
    return {{Str5, LowerText(user.HasProfilePicture())},
            {Str6, orNull(user.birthDate)},
            {Str7, orNull(user.gender)},
            {Str8, LowerText(!user.firstName.IsEmpty() && !user.lastName.IsEmpty())}};
}

void EditProfileBi::SendWords(const StrParams& words) { SendWith(*this, {Merged(words, GetCommonStringParams())}); }

}
