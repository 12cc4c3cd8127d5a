/*
 * Shows, hides or relabels a button whose parts may be missing: a setter whose part is null does
 * nothing.
 */
#pragma once

#include <string>

#include "engine/ui/Button.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace ui {

/// A button and its label.
struct ButtonTextPair {
    Ref<Button> button;
    Ref<Label> text;

    void SetActive(bool value) const {
        if (button) button->Owner().SetActive(value);
    }
    void SetText(const std::string& val) const {
        if (text) text->text = val;
    }
};

}
