#pragma once

#include <optional>

#include "game/authentication/UserAccessCodeDto.h"
#include "game/onboarding/ui/AccessCodeInputHolder.h"
#include "game/onboarding/ui/OnBoardingScreen.h"

namespace onboarding {

/// Asks a signed-in player for an invite code, while the game isn't open to all.
class AccessCodeInputPanel : public OnBoardingScreen {
public:
    Ref<AccessCodeInputHolder> accessCodeInputHolder;
    /// Leads to the community; later it tells of the success.
    Ref<Label> discordURLText;
    Ref<Button> discordURlButton;
    Ref<Label> descriptionText;

    /// What the server says of a code that it knows.
    void ValidateAccessCode(const std::optional<UserAccessCodeDto>& userAccessCodeDto);

    void Show() override;
    void Hide() override;

private:
    void OpenDiscordLink();
    void OnAccepted(const std::string& code);
    void OnWaitListed(const std::string& code);
};

}
