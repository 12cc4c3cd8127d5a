/*
 * Builds a hidden column with a picture above a dimmed text. The label is returned, so showing the
 * note means activating the label's parent.
 */
#include "game/ui/build/EmptyNote.h"

#include "game/ui/build/Build.h"

namespace ui {

Ref<Label> EmptyNote(SceneObject& view, const std::string& text) {
    SceneObject& note = Pin(Column(view, {.gap = 28, .align = Align::Center}), {0.5f, 0.6f}, {620, 420});
    note.SetActive(false);
    Icon(Centered(note), "empty", 120);
    return Write(note, text, Normal, Tone::Dim());
}

}
