#pragma once

#include "game/ui/widgets/TaggedTextView.h"

namespace spinner {

/// A numbered notch of the campaign's bar.
class NotchView : public Component {
public:
    Ref<TaggedTextView> m_Text;

    void SetCounter(int value) { m_Text->SetText(ToText(value)); }
};

}
