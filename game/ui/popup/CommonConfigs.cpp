/*
 * Fills the shared popups from one table when the object is built. A row names its popup by a
 * member pointer, and a single loop copies the row and adds the values that are the same for all.
 * Callers of CommonPopUps later write into these same objects, so a text from here lasts only
 * until code replaces it.
 */
#include "game/ui/popup/CommonConfigs.h"

namespace ui {

CommonConfigs::CommonConfigs() {
    struct Row {
        // A pointer to member, not an address: the table names a field, and `this->*` finds it in
        // the object being built.
        PopUpConfig CommonConfigs::* config;
        PopUpTypes type;
        const char* title;
        const char* message;
        const char* yesString;
    };
    constexpr auto YES = PopUpTypes::YES, YES_NO = PopUpTypes::YES_NO;
    const Row rows[] = {
        {&CommonConfigs::noInternet, YES, "No Connection", "Check your internet connection and try again.", "Retry"},
        {&CommonConfigs::generalPopup, YES, "", "", "Ok"},
        {&CommonConfigs::somethingWentWrong, YES, "Oops...", "Something went wrong. Please try again.", "Ok"},
        {&CommonConfigs::accountBanned, YES, "Account Banned",
         "This account was banned. Contact support if you think that this is a mistake.", "Exit"},
        {&CommonConfigs::removeAccount, YES_NO, "Remove Account",
         "All your progress will be lost. Do you really want to remove your account?", "Remove"},
        {&CommonConfigs::withdrawLimit, YES, "Withdrawal Limit", "You can withdraw once your winnings reach 25.", "Ok"},
        {&CommonConfigs::updateApp, YES, "Update", "A new version is available.", "Update"},
        {&CommonConfigs::insufficientBalancePopup, YES, "Not Enough Balance", "", "Ok"},
        {&CommonConfigs::noAttemptLeft, YES, "No Attempts Left", "You have used all your attempts for this event.",
         "Ok"},
        {&CommonConfigs::rewardAlreadyRedeemed, YES, "Already Claimed", "You have claimed this reward before.", "Ok"},
        {&CommonConfigs::incorrectRedeemOrder, YES, "Not Yet", "Claim the earlier rewards first.", "Ok"},
        {&CommonConfigs::challengeNotCompleted, YES, "Not Yet", "Complete the challenge to claim its reward.", "Ok"},
    };
    for (const Row& row : rows) {
        PopUpConfig& config = this->*row.config;
        // Runs before the assignments so that the values of the row have the last word.
        config.InitializeConfig();
        config.type = row.type;
        config.title = row.title;
        config.message = row.message;
        config.yesString = row.yesString;
        // Rows of type YES get it too; ShowUpdateAppPopUp can change the type later, and brings
        // its own text for this button.
        config.noString = "Cancel";
        config.hasCloseButton = false;
    }
}

}
