/*
 * Fills the popup with a title and a list of steps, both read from the remote settings anew at
 * each Show.
 */
#include "game/inventory/champ/recruit/RecruitmentHowToPopup.h"

#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/text/StringExtensions.h"

namespace character {

void RecruitmentHowToPopup::InitializeData() {
    std::string title = GameServices::RemoteConfig().GetString(RemoteConfig::RECRUITMENT_INFO_TOOL_TIP_TITLE);
    std::string text = GameServices::RemoteConfig().GetString(RemoteConfig::RECRUITMENT_INFO_TOOL_TIP);
    std::vector<std::string> lines = Split(StringExtensions::ReplaceOldBoldWithNewBoldFormat(text), "\n");
    // An empty line would otherwise become a step of its own: "A", "", "B" leaves the two steps A
    // and B.
    std::erase(lines, "");
    // Only the title has a text to fall back on when the setting is empty.
    InitializeData(title.empty() ? "HOW TO RECRUIT CHAMPS" : title,
                   StringExtensions::BuildBulletedList(lines, "{0}.", IndentPercentage, DoubleDigitIndentPercentage));
}

}
