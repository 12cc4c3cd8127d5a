#pragma once

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace engine {
class Label;
}

namespace ui {

/// Lets the text of the same object appear character by character.
///
///     StartRoutine(title->FadeInText(0.5f));
class TextFadeIn : public Component {
public:
    /// Any of them has shown its whole text.
    static inline Global<Event<>> OnComplete;

    Ref<Label> m_TextComponent;

    Routine FadeInText(float delay);

    void OnCreated() override;

private:
    /// Without the blanks at the end, which never appear.
    int CharacterCount() const;
    /// True when the character is there entirely.
    bool FadeIn(int character) const;
};

}
