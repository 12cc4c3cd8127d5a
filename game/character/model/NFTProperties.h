#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace character {

/// The row of one trait on the card of an item.
class NFTProperties : public Component {
public:
    std::string traitType;
    Ref<Label> m_propertyValue;

    void SetProperty(const std::string& value) {
        if (m_propertyValue) m_propertyValue->text = value;
    }
};

}
