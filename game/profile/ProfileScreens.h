#pragma once

#include "game/profile/ProfilePanel.h"
#include "game/ui/build/Build.h"
#include "game/ui/popup/InOutAnimation.h"

// What the templates of the profile's screens share.

namespace profile {

void RegisterEditSteps();
void RegisterNameScreens();
void RegisterDateSelector();
void RegisterPictureScreens();
void RegisterOthersProfile();

/// A square for a player's picture, in a row.
SceneObject& AddPictureFrame(SceneObject& row, float size);
/// With the signed-in player's, whose changes it follows.
void AddOwnPicture(SceneObject& row, float size);
/// The card's wide green button.
Ref<Button> AddConfirmButton(PopupCard& card, std::string text);
Ref<InOutAnimation> AddInOutAnimation(PopupCard& card);

/// A panel that is a card over a shade, under the address that its row in content/settings/game.json names.
template <std::derived_from<ProfilePanel> T>
void RegisterCard(PanelType type, std::string address, CardStyle style, void (*fill)(T&, PopupCard&)) {
    Templates::Register(std::move(address), [=] {
        PopupCard card = MakeCard(std::string(EnumName(type)), style);
        card.root.Add<T>([&](T& panel) {
            panel.type = type;
            if (card.close) card.close->onClick.Add(&panel, &ProfilePanel::GoBack);
            fill(panel, card);
        });
        return Ref<SceneObject>(&card.root);
    });
}

}
