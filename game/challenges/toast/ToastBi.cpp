/*
 * Reports a toast that has come into view, with the quest's texts, its level numbers and the page
 * on which it showed.
 */
#include "game/challenges/toast/ToastBi.h"

#include "game/bi/BiTables.h"
#include "game/challenges/bi/ChallengeBi.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/character/EnumExtensions.h"
#include "game/ui/panel/UiManager.h"

namespace challenges {

void ToastBi::SendShowToastBi(const QuestToastData& toast) {
    Quest quest = toast.AsQuest();
    // Str4 is the first word of the section's name in lower case, so "DAILY QUEST" gives "daily".
    // A name without a space would go in whole.
    StrParams texts{{Str0, "quest_toast"},
                    {Str1, quest.Description()},
                    {Str2, EnumExtensions::ToBiString(*UiManager::CurrentUiPage)},
                    {Str3, toast.status ? "quest_completion" : "quest_partial_progression"},
                    {Str4, ToLower(toast.sectionName.substr(0, toast.sectionName.find(' ')))},
                    {Str6, quest.data.challengeName},
                    {Str13, ChallengeFlowCoordinator::Instance()->GetSeasonId()},
                    {Str15, ToText(IsPremiumQuest(quest.data))}};
    // The quest's own key fields are merged into the texts, and the level numbers go along as
    // integers.
    SendWith(*this, {Merged(std::move(texts), ChallengeBi::QuestKey(quest.data)),
                     {{Int2, quest.progress->lastCompletedLevel},
                      {Int3, quest.progress->lastRedeemedLevel},
                      {Int4, quest.LevelCount() + 1}}});
}

}
