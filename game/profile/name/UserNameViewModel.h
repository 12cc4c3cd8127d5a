#pragma once

#include "game/api/NetworkResponse.h"

namespace profile {

class UserNameScreen;

/// Saves the name that a screen was given, and tells the screen how that ended.
class UserNameViewModel : public Object {
public:
    const std::string SuggestedUserName;

    explicit UserNameViewModel(Ref<UserNameScreen> screen);

    virtual void OnConfirm(const std::string& userName);

protected:
    virtual void OnSaved() {}

private:
    void OnResponse(const api::NetworkResponse& response);

    Ref<UserNameScreen> screen_;
};

/// The user-name popup's.
class UserNameSelectionViewModel : public UserNameViewModel {
public:
    using UserNameViewModel::UserNameViewModel;
    void OnConfirm(const std::string& userName) override;
};

/// The sign-up panel's: with the name saved, the log-in's screens aren't needed any more.
class UserNameLoginViewModel : public UserNameViewModel {
public:
    using UserNameViewModel::UserNameViewModel;

private:
    void OnSaved() override;
};

}
