#pragma once

#include "engine/ui/Label.h"
#include "game/authentication/User.h"
#include "game/profile/ProfilePanel.h"

namespace profile {

class OthersProfilePicUpdater;

/// Another player's names and picture, and a menu to report him.
class OthersProfilePanel : public ProfilePanel {
public:
    /// The second one is the title.
    Ref<Label> fullNameText, fullNameText_h;
    Ref<Label> userNameText;
    Ref<OthersProfilePicUpdater> othersProfilePicUpdater;
    Ref<SceneObject> reportGO;

    /// The trigger source as a std::string, and the `User`.
    void ReceiveMessage(const std::vector<std::any>& args) override;
    void OnMenuClick() { reportGO->SetActive(true); }
    void ReportUser();

    void Show() override;
    void Hide() override;
    /// Closes the menu first.
    void OnBack() override;

private:
    std::optional<authentication::User> user;
    std::string triggerSource = "match_history";
};

}
