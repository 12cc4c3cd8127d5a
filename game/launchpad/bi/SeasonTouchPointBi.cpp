/*
 * Reports what the player does with the season in the lobby. The two touch points send at once,
 * while ChallengeSelectedEvent only fills its parameters in the constructor and leaves the sending
 * to its user.
 */
#include "game/launchpad/bi/SeasonTouchPointBi.h"

#include "game/bi/StrellBiConstants.h"
#include "game/ui/panel/UiManager.h"

namespace launchpad {

void SeasonTouchPointBi::SendSeasonTouchPointBi(const Text& actionType, const Text& actionName, const Text& seasonState,
                                                const Text& cardText, const Text& announcementTitle,
                                                const Text& announcementDescription, bool sendNftDetails) {
    // Only the optional texts pass through NonEmpty; the action's type and name and the trigger
    // source are merged in afterwards.
    StrParams given =
        NonEmpty({{Str12, seasonState}, {Str13, cardText}, {Str5, announcementTitle}, {Str6, announcementDescription}});
    // Without the champ's details the object's own intParams are the base; the counts and the
    // milestone are added either way.
    SendWith(*this, {Merged(given, {{Str0, actionType}, {Str1, actionName}, {Str3, *UiManager::TriggerSource}}),
                     Merged(sendNftDetails ? ChampOwnershipAndGear() : intParams, CountsAndMilestone())});
}

void CtaTouchPointBi::SendCtaTouchPointBi() {
    SendWith(*this, {{{Str0, StrellBiConstants::BI_CLICK},
                      {Str1, "go_to_season_milestone_view"},
                      {Str2, "annoucements_popup"},
                      {Str3, *UiManager::TriggerSource}}});
}

ChallengeSelectedEvent::ChallengeSelectedEvent(const Text& seasonState, const Text& cardText, int32_t milestoneLevel) {
    strParams = {{Str0, StrellBiConstants::BI_CLICK},
                 {Str1, SEASON_CARD},
                 {Str2, LobbyView()},
                 {Str12, seasonState},
                 {Str13, cardText}};
    intParams = {{Int12, milestoneLevel}};
}

}
