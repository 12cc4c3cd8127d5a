/*
 * Switches one player's place between empty, searching, failed and filled. The states share two
 * switches: the face, filled or empty, and the name plate, which is set separately. A player's
 * name and face appear together, once the picture updater calls back.
 */
#include "game/battle/matchmaking/MatchProfileEntity.h"

#include "engine/text/Strings.h"
#include "engine/tween/Tween.h"
#include "game/ui/OptionalParts.h"

namespace battle {

void MatchProfileEntity::UpdatePlayer(const authentication::LeanUser& user) {
    baseGO->SetActive(true);
    if (ShowsPictureOf(user)) return;
    // The name is copied, because the user may be gone when the callback runs, and WhileAlive ties
    // the callback to this place.
    profilePicUpdater->SetPic(&user, WhileAlive(this, [this, name = user.UserName] {
        ShowFilled(true);
        ShowName(name);
        SetVisible(throbber, false);
    }));
}

void MatchProfileEntity::SetEmpty() {
    ShowFilled(false);
    baseGO->SetActive(false);
    nameText->text = "";
    SetVisible(nameText, false);
    SetVisible(throbber, true);
}

void MatchProfileEntity::SetSearchFailed() {
    ShowFilled(false);
    baseGO->SetActive(true);
    ShowName("Not Found");
    SetVisible(throbber, false);
}

void MatchProfileEntity::SetSearching(Ref<Rect> marker) {
    ShowFilled(false);
    baseGO->SetActive(false);
    SetVisible(throbber, true);
    // As its child the marker stays over it, wherever a layout puts it later.
    marker->Owner().SetParent(&Owner());
    marker->FillParent();
    SetVisible(marker, true);
}

void MatchProfileEntity::OpponentFound() {
    // Swings around full size for 0.44 seconds and ends at exactly 1.
    TweenSequence()
        .Append(Tween::Scale(this, 1.1f, 0.14))
        .Append(Tween::Scale(this, 0.95f, 0.1))
        .Append(Tween::Scale(this, 1.03f, 0.1))
        .Append(Tween::Scale(this, 1, 0.1));
}

void MatchProfileEntity::ShowFilled(bool filled) {
    filledPlayerGO->SetActive(filled);
    emptyPlayerGO->SetActive(!filled);
}

void MatchProfileEntity::ShowName(const std::string& name) {
    nameText->text = StripTags(name);
    SetVisible(nameText, true);
}

bool MatchProfileEntity::ShowsPictureOf(const authentication::LeanUser& user) const {
    // A user without a picture never counts as shown, so each update goes through the updater
    // again.
    return !user.ProfileImage.IsNone() && profilePicUpdater->CurrentUrl() == user.ProfileImage;
}

}
