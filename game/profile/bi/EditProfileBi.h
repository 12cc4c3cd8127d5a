#pragma once

#include "game/bi/BiEvent.h"

namespace profile {

/// One of the steps in which a player completes his profile.
class EditProfileBi : public BiEvent {
public:
    explicit EditProfileBi(std::string viewName) : BiEvent("profile_details"), viewName_(std::move(viewName)) {}

    void SendPopupShownEvent(const Text& triggerSource);
    void SendPopupClickEvent(const Text& triggerSource, bool isNextClicked);
    void SendAddPictureEvent(const Text& triggerSource);
    /// What his profile has so far.
    static StrParams GetCommonStringParams();

private:
    void SendWords(const StrParams& words);

    std::string viewName_;
};

}
