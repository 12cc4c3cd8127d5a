#pragma once

#include "game/backend/users/Accounts.h"

namespace backend {

class ProfilePictures;
class ProfileRewards;

/// What a user may say about himself: his names, his birthday, his picture and the champ that he shows.
class Profiles : public Service {
public:
    explicit Profiles(Backend& backend);

private:
    WebResponse Update(const Call& call);
    WebResponse SuggestName(const Call& call);

    Accounts& accounts_;
    ProfilePictures& pictures_;
    ProfileRewards& rewards_;
};

}
