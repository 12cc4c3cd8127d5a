#pragma once

#include "engine/ui/Label.h"
#include "game/authentication/pictures/OthersProfilePicUpdater.h"

namespace battle {

/// One player's place on the matchmaking screen.
class MatchProfileEntity : public Component {
public:
    Ref<SceneObject> filledPlayerGO, emptyPlayerGO;
    /// The name plate.
    Ref<SceneObject> baseGO;
    Ref<profile::OthersProfilePicUpdater> profilePicUpdater;
    Ref<Label> nameText;
    /// May be absent.
    Ref<SceneObject> throbber;

    virtual void SetActive(bool active) { Owner().SetActive(active); }
    /// The place is filled once the picture is there.
    virtual void UpdatePlayer(const authentication::LeanUser& user);
    virtual void SetEmpty();
    virtual void SetSearchFailed();
    /// Puts the marker over this place.
    virtual void SetSearching(Ref<Rect> marker);
    virtual void OpponentFound();

protected:
    void ShowFilled(bool filled);
    void ShowName(const std::string& name);
    bool ShowsPictureOf(const authentication::LeanUser& user) const;
};

}
