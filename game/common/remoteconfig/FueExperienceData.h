/*
 * Holds the settings for new players as a list of records and reads that list as one set of
 * answers. RECORD ties each member to its key, and the getters hand a pointer to member to Any or
 * First, so the rule for combining entries stands in one place for flags and one for texts. A
 * further setting needs a member, a pair in RECORD and a getter.
 */
#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"

namespace common {

struct FueExperience {
    bool ProfilePictureUpload = false;
    std::string ExistingAccountTitle;
    std::string ExistingAccountContent;
    std::string ExistingAccountCta;
    bool GuestLoginAtStart = false;
    std::string UsernameTitleText;
    std::string UsernameConfirmText;
    std::string RelaunchAppTitle;
    std::string RelaunchAppText;
};
RECORD(FueExperience, (ProfilePictureUpload, "profile_picture_upload"),
       (ExistingAccountTitle, "existing_account_title"), (ExistingAccountContent, "existing_account_content"),
       (ExistingAccountCta, "existing_account_cta"), (GuestLoginAtStart, "guest_login_at_start"),
       (UsernameTitleText, "username_title_text"), (UsernameConfirmText, "username_confirm_text"),
       (RelaunchAppTitle, "relaunch_app_title"), (RelaunchAppText, "relaunch_app_text"))

/// What new players see at first. A flag holds when any entry sets it; texts are those of the first entry.
class FueExperienceData {
public:
    // The getters compute from this list on each call, so a change to it shows at once.
    std::vector<FueExperience> fueExperienceData;

    // Entries with false and true give true: an entry can switch the flag on, but none can veto
    // it.
    bool GetProfilePictureUploadValue() const { return Any(&FueExperience::ProfilePictureUpload); }
    bool EnableGuestLoginAtStart() const { return Any(&FueExperience::GuestLoginAtStart); }
    // An empty title in the first entry is returned as it is; a title in the second does not
    // replace it.
    std::string GetExistingAccountTitle() const { return First(&FueExperience::ExistingAccountTitle); }
    std::string GetExistingAccountContent() const { return First(&FueExperience::ExistingAccountContent); }
    std::string GetExistingAccountCta() const { return First(&FueExperience::ExistingAccountCta); }
    std::string GetUsernameTitleText() const { return First(&FueExperience::UsernameTitleText); }
    std::string GetUsernameConfirmText() const { return First(&FueExperience::UsernameConfirmText); }
    std::string GetRelaunchAppTitle() const { return First(&FueExperience::RelaunchAppTitle); }
    std::string GetRelaunchAppText() const { return First(&FueExperience::RelaunchAppText); }

private:
    bool Any(bool FueExperience::* flag) const;
    std::string First(std::string FueExperience::* text) const;
};
RECORD(FueExperienceData, (fueExperienceData, "fue_experience"))

}
