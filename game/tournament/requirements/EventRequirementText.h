#pragma once

#include <string>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace launchpad {

/// One requirement of an event, and whether the player meets it.
class EventRequirementText : public Component {
public:
    Ref<Label> requirementText;
    /// May be absent.
    Ref<Image> requirementMetStatusIcon;
    std::shared_ptr<Sprite> requirementMetSprite, requirementNotMetSprite;
    Color originalRequirementTextColor{0, 0, 0}, notMetRequirementTextColor{1, 0, 0};

    static constexpr float Height = 34;
    /// For a dark ground.
    static Ref<EventRequirementText> Make(SceneObject& column);

    void Initialize(const std::string& requirement, bool requirementMet);
    void SetVisible(bool visible) { Owner().SetActive(visible); }
    bool IsActive() const { return Owner().ActiveSelf(); }
    /// With the names by which players know the play styles.
    static std::string ReplacePlayStyle(std::string requirement);
};

}
