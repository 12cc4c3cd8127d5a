#pragma once

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace rewards {

/// One row of a history of rewards.
class RewardTransactionItem : public Component {
public:
    Ref<Label> label;
};

}
