#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace challenges {

/// The strip behind a quest's title. It lights up when there is something to claim or nothing left to do.
class QuestBackground : public Component {
public:
    Ref<Image> questHeaderImage;
    Ref<Label> questHeaderText;
    Color normalColor, completeColor;

    /// Behind all that stands in the row, of which the title is one.
    static Ref<QuestBackground> Make(SceneObject& row, const Ref<Label>& title);

    void EnableHeader(bool enable);
    void UpdateHeader(bool isClaimable, bool isCompleted);
};

}
