#pragma once

#include <array>
#include <optional>
#include <string>

#include "engine/event/Event.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/PointerEvent.h"
#include "game/Namespaces.h"

namespace fue {

/// Guides a new player on a screen: a dark shade that leaves one widget free, a few words, and a finger. Touches reach
/// only the free widget, wherever it moves, and the guide itself.
class Guide : public Component, public IPointerClick {
public:
    struct Words {
        std::string title, text;
        std::string button;
        bool canPressButton = true;
        /// A tap on the shade or the words goes on, too. At first, for so many seconds, it may have been meant for
        /// what the guide covers.
        bool goesOnAtAnyTap = false;
        double deafSeconds = 0;
        /// Says so where there is no button.
        std::string hint;
    };

    /// The one above all pages and their popups; made when it is first needed. It is inactive while nobody is guided.
    static Guide& Shared();

    /// Without a widget the whole screen is dark.
    void Show(const Words& words, const Ref<Rect>& free);
    /// The finger comes after so many seconds, and only to a free widget.
    void ShowFinger(float delay);
    void Hide();
    /// What a touch there would reach without the guide.
    static Ref<SceneObject> Below(Vec2 point);
    /// Where it asks the player to tap; none while it doesn't show.
    static std::optional<Vec2> WantedTap();

    /// Its button, or any tap that counts.
    Event<> OnContinue;

    void OnPointerClick(const PointerEvent&) override;
    void OnLateFrame() override;

private:
    class Builder;

    void Continue() { OnContinue(); }
    void Place();
    bool HasFingerAbove(Vec2 middle) const;
    void PlaceCard(Vec2 min, Vec2 max, Vec2 screen);
    Routine BringFinger(float delay);

    /// Below, above, left and right of the free widget.
    std::array<Ref<Rect>, 4> shades_;
    Ref<Rect> frame_, card_, finger_;
    Ref<Label> title_, text_, hint_;
    Ref<Button> button_;
    Ref<Rect> free_;
    /// Since when any tap counts.
    std::optional<double> listensFrom_;
    Running fingerComes_;
};

}
