#pragma once

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/profile/date/wheel/Context.h"

namespace profile::wheel {

/// One entry of a wheel in view. The further from the middle, the smaller and fainter.
class Cell : public Component {
public:
    Ref<Label> message;
    Ref<Button> button;
    std::shared_ptr<const Context> context;

    void UpdateContent(ItemData itemData);
    /// From 0 at the top to 1 at the bottom.
    void UpdatePosition(float position);

    void OnStart() override;

private:
    void OnClicked();
};

}
