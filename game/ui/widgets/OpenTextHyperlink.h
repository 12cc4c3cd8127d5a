#pragma once

#include <string>

#include "engine/app/Global.h"
#include "engine/event/Event.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/PointerEvent.h"
#include "game/Namespaces.h"

namespace engine {
class Label;
}

namespace ui {

/// A text whose links open when they are tapped.
///
///     terms->SetText(Fill(OpenTextHyperlink::LINK_FORMAT, "Read our ", url, "terms"));
class OpenTextHyperlink : public Component, public IPointerClick {
public:
    /// The plain text before the link, its address, and what is seen of it.
    static constexpr const char* LINK_FORMAT = "{0}<u><link=\"{1}\">{2}</link></u>";

    void SetText(const std::string& text);
    void OpenIfMouseOverTextLink();
    bool IsMouseOverTextLink(int& linkIndex) const;

    void OnPointerClick(const PointerEvent&) override { OpenIfMouseOverTextLink(); }
};

}
