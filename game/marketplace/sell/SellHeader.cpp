/*
 * Changes a header to a state's text and colour, at once or by a fade.
 */
#include "game/marketplace/sell/SellHeader.h"

#include "engine/tween/Tween.h"
#include "game/ui/widgets/TextExtensions.h"

namespace marketplace {

void ShowHeader(const Ref<Label>& header, const SellState& state, bool fades) {
    if (fades && header->text == state.header) return;
    // A fade still under way would otherwise write its older header over this one.
    Tween::Kill(header);
    if (!fades) {
        header->text = state.header;
        header->color = state.headerColor;
        return;
    }
    TextExtensions::FadeOutAnimation(header, [header, state] {
        header->text = state.header;
        // Starts invisible, for the fade-in to bring it up.
        header->color = state.headerColor.WithAlpha(0);
        TextExtensions::FadeInAnimation(header);
    });
}

}
