/*
 * Reports a view or a click from the picture screens, together with whether the player has a
 * picture.
 */
#include "game/profile/bi/ChooseProfilePicBi.h"

#include "game/authentication/UserService.h"
#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"

namespace profile {

void ChooseProfilePicBi::SendEvent(bool isViewEvent, ViewType viewType, const Text& action,
                                   std::optional<bool> hasProfilePic) {
    // An explicit `hasProfilePic` wins over the stored user; with neither of them, false is sent.
    auto user = authentication::UserService::RetrieveUser();
    SendWith(*this, {{{Str0, isViewEvent ? StrellBiConstants::BI_VIEW_OPEN : StrellBiConstants::BI_CLICK},
                      {Str1, action},
                      {Str2, EnumName(viewType)},
                      {Str4, LowerText(hasProfilePic.value_or(user && user->HasProfilePicture()))}}});
}

}
