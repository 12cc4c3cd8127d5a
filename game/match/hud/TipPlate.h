#pragma once

#include "engine/render/MeshRenderer.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace match {

/// Holds the text above a champ and keeps it within the screen, wherever the champ stands. A sentence wraps and stands
/// in white on a dark pill; a single word stands free.
class TipPlate : public Component {
public:
    /// The one above the player's champ that shows a text, where hints would stand.
    static inline Global<Ref<TipPlate>> Speaking;

    Ref<Label> label;
    Ref<MeshRenderer> pill;
    /// Short texts at the same champ, which are kept within the screen too.
    std::vector<Ref<Label>> others;
    bool isPlayer = false;

    void OnLateFrame() override;
    void OnDisabled() override { NoteSpeaking(false); }

private:
    void NoteSpeaking(bool speaks);
};

}
