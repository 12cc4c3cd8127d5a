/*
 * Shows one requirement as a line of text with an icon, both of which tell whether it is met. Make
 * supplies the sprites and colours, and Initialize picks between them after putting display names
 * in place of the play styles' enum names.
 */
#include "game/tournament/requirements/EventRequirementText.h"

#include "engine/text/Strings.h"
#include "game/character/CharacterDisplayConfig.h"
#include "game/character/CharacterPlayStyle.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"

namespace launchpad {

Ref<EventRequirementText> EventRequirementText::Make(SceneObject& column) {
    SceneObject& row = FixSize(Row(column, {.gap = 10}), {-1, Height});
    return row.Add<EventRequirementText>([&](EventRequirementText& view) {
        view.requirementMetStatusIcon = Icon(row, "tick", 26);
        view.requirementText = Grow(WriteLine(row, "", Small + 2));
        view.requirementMetSprite = NamedPicture("tick");
        view.requirementNotMetSprite = NamedPicture("lock");
        // Replaces the black and pure red defaults of the fields, which would be hard to read on a
        // dark card.
        view.originalRequirementTextColor = Tone::Text();
        view.notMetRequirementTextColor = {1, 0.52f, 0.5f};
    });
}

void EventRequirementText::Initialize(const std::string& requirement, bool requirementMet) {
    // A row hidden for an earlier event comes back as soon as it gets a requirement.
    SetVisible(true);
    requirementText->text = ReplacePlayStyle(requirement);
    requirementText->color = requirementMet ? originalRequirementTextColor : notMetRequirementTextColor;
    SetSprite(requirementMetStatusIcon, requirementMet ? requirementMetSprite : requirementNotMetSprite);
}

std::string EventRequirementText::ReplacePlayStyle(std::string requirement) {
    using enum character::CharacterPlayStyle;
    // Each pass works on the result of the one before, so the order counts if a display name
    // contains the enum name of a later style. A name is matched anywhere in the text, and a text
    // without any comes back unchanged.
    for (auto style : {Baseliner, Balanced, Pusher, Server, None}) {
        std::string name = EnumName(style);
        if (Contains(requirement, name))
            requirement =
                Replace(requirement, name, character::CharacterDisplayConfig::GetPlayStyleDisplayName(name).Str());
    }
    return requirement;
}

}
