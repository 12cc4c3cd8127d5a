#pragma once

#include "game/authentication/User.h"
#include "game/common/lifetime/GetterBase.h"

namespace profile {

/// What a player can do about another one.
class OtherUserUseCase : public GetterBase<OtherUserUseCase> {
public:
    /// Opens a mail to the support, for the player to finish.
    void ReportCreator(const authentication::User& userData) const;
};

}
