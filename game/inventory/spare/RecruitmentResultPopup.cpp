/*
 * Chooses between two messages after an attempt to recruit a champ. ShowPopup stores the outcome,
 * and InitializeData turns it into a title and a text, which it hands to the overload inherited
 * from the base.
 */
#include "game/inventory/spare/RecruitmentResultPopup.h"

#include "game/core/text/StringExtensions.h"

namespace character {

void RecruitmentResultPopup::ShowPopup(bool requirementsMet, std::vector<std::string> unfulfilledRequirementsList,
                                       std::function<void()> onResultCallback) {
    // Stored before Show, so that InitializeData finds the new outcome and not that of an earlier
    // showing.
    requirementsMet_ = requirementsMet;
    unfulfilled_ = std::move(unfulfilledRequirementsList);
    Show(std::move(onResultCallback));
}

void RecruitmentResultPopup::InitializeData() {
    // Returns at once, or the message of failure would replace this one.
    if (requirementsMet_)
        return InitializeData("Your new Champ is being minted!",
                              "You can use your new recruit right away. But it may take several minutes for data to "
                              "propagate on the blockchain.");
    InitializeData(
        "Unable to recruit a new Champ",
        Fill("The following requirements have not been met:\n{0}",
             StringExtensions::BuildBulletedList(unfulfilled_, "{0}.", IndentPercentage, DoubleDigitIndentPercentage)));
}

}
