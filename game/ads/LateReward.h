#pragma once

#include "game/ui/popup/PopUp.h"

namespace ads {

/// After a video that ended out of the server's reach.
inline void ShowRewardIsLate() {
    PopUp::Show({.type = PopUpTypes::YES,
                 .heading = "Still Processing",
                 .message = "Don't worry. Your reward comes as soon as you are online again.",
                 .yesString = "OK"});
}

}
