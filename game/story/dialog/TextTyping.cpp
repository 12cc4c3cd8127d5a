/*
 * Reveals a label's text by raising its count of visible characters, at most one a frame, and
 * reports when all are shown.
 */
#include "game/story/dialog/TextTyping.h"

#include "engine/ui/Layout.h"

namespace story {

void TextTyping::OnCreated() {
    label_ = Get<Label>();
    label_->maxVisibleCharacters = 0;
}

void TextTyping::ResetTyping() {
    typing = false;
    currentMaxVisibleCharacters = 0;
    if (label_) label_->maxVisibleCharacters = 0;
}

void TextTyping::OnLateFrame() {
    if (typing) Type();
    label_->maxVisibleCharacters = currentMaxVisibleCharacters;
}

void TextTyping::Type() {
    int length = label_->CharacterCount();
    if (Time().GameTime() >= nextUpdate_ && currentMaxVisibleCharacters < length) {
        ++currentMaxVisibleCharacters;
        ForceRebuild(Ref<SceneObject>(Owner().ParentObject()));
        // At speed 40 the next character is due after 0.025 seconds.
        nextUpdate_ = Time().GameTime() + 1 / speed;
    }
    // An empty text passes here with 0 of 0 and completes in its first frame.
    if (currentMaxVisibleCharacters < length) return;
    // Cleared before the callback, which may therefore start the typing again.
    typing = false;
    if (OnTypingComplete) OnTypingComplete();
}

}
