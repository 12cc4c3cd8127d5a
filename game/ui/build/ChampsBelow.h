#pragma once

#include <memory>

#include "engine/ui/Image.h"
#include "engine/ui/ScrollView.h"
#include "game/Namespaces.h"

namespace ui {

/// Fills the room that a list leaves below its last row, and hides where that is small.
class ChampsBelow : public Component {
public:
    static constexpr float MostHeight = 540;

    Ref<ScrollView> list;

    /// For a list that `List` has made.
    static Ref<Image> Make(SceneObject& list, std::shared_ptr<Sprite> champs = nullptr);

    void OnLateFrame() override;
};

}
