#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace ui {

/// Sums up to three rewards up in one line.
class DisplayReward : public Component {
public:
    Ref<Label> rewards;

    /// An empty text or "0" is no reward. A count that doesn't fit the three leaves the line as it is.
    void SetRewardValues(const std::string& reward1, const std::string& reward2, const std::string& reward3,
                         int noOfRewards);

    void OnCreated() override { rewards->text = ""; }
};

}
