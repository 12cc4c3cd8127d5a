#pragma once

#include <functional>

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace story {

/// Shows the text of the label on its object letter by letter.
class TextTyping : public Component {
public:
    /// Set it to start; it is cleared when the whole text shows.
    bool typing = false;
    /// Characters in a second.
    float speed = 40;
    int currentMaxVisibleCharacters = 0;
    std::function<void()> OnTypingComplete;

    /// Stops, and shows nothing.
    void ResetTyping();

    void OnCreated() override;
    void OnLateFrame() override;

private:
    void Type();

    Ref<Label> label_;
    double nextUpdate_ = 0;
};

}
