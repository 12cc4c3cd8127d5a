/*
 * Asks the label which link lies under the pointer and opens that link's id as an address.
 */
#include "game/ui/widgets/OpenTextHyperlink.h"

#include "engine/input/Input.h"
#include "engine/ui/Label.h"
#include "game/core/device/UrlOpener.h"

namespace ui {

void OpenTextHyperlink::SetText(const std::string& text) {
    if (auto linkText = Get<Label>()) linkText->text = text;
}

bool OpenTextHyperlink::IsMouseOverTextLink(int& linkIndex) const {
    auto linkText = Get<Label>();
    // Written in every case, with -1 for no label, so callers may pass an uninitialised variable.
    linkIndex = linkText ? linkText->LinkAt(Input::Current->Position()) : -1;
    return linkIndex != -1;
}

void OpenTextHyperlink::OpenIfMouseOverTextLink() {
    int link;
    if (IsMouseOverTextLink(link)) UrlOpener::Open(Get<Label>()->LinkId(link));
}

}
