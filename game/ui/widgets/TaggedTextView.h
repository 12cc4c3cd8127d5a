/*
 * Pairs a tag with the label of the same object, looked up at each call; without one, reading
 * gives an empty text and writing does nothing.
 */
#pragma once

#include <string>

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace ui {

/// A text that others find by its tag.
class TaggedTextView : public Component {
public:
    std::string m_Tag;

    const std::string& Tag() const { return m_Tag; }
    std::string GetText() const {
        auto label = Get<Label>();
        return label ? label->text : "";
    }
    void SetText(const std::string& value) {
        if (auto label = Get<Label>()) label->text = value;
    }
};

}
