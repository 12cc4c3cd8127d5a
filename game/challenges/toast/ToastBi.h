#pragma once

#include "game/bi/BiEvent.h"
#include "game/challenges/toast/QuestToastData.h"

namespace challenges {

/// A quest's toast has come into view.
class ToastBi : public BiEvent {
public:
    ToastBi() : BiEvent("toast_messages") {}

    void SendShowToastBi(const QuestToastData& toast);
};

}
