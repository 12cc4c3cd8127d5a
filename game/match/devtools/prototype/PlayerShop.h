#pragma once

#include <memory>
#include <vector>

#include "engine/animation/AnimatorController.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"
#include "game/match/devtools/prototype/Character.h"

namespace match {

/// The old game's shop: a row of dressed mannequins, of which the user buys and chooses one to play with.
class PlayerShop : public Component {
public:
    /// Those up to this one are free.
    static constexpr int lastFree = 3;

    std::vector<Character> characters;
    std::shared_ptr<const AnimatorController> idle;
    Ref<Label> nameLabel;
    /// Between two mannequins.
    float dist = 2.4f;
    /// A swipe is quicker than so many seconds, and longer than so many pixels.
    float maxDragTime = 0.5f, dragDistance = 80;
    /// Carries the camera along the row, at so many units a second.
    Ref<SceneObject> cameraHolder;
    float transitionSpeed = 12;
    Ref<Label> diamonds, priceLabel;
    /// The last one may be absent; it gives way to `unlockButton`.
    Ref<SceneObject> rightButton, leftButton, unlockButton, selectButton;
    /// In view.
    int current = 0;
    int mannequinCount = 0;

    /// The next one, else the one before; stays at either end.
    void ChangeCharacter(bool left);
    void ShowNext() { ChangeCharacter(true); }
    void ShowPrevious() { ChangeCharacter(false); }
    void UpdateCamera();
    void UpdateDiamondsLabel();
    void Unlock();
    void Select();

    void OnStart() override;
    void OnFrame() override;

private:
    void LineUp();
    void CheckSwipe();
    const Character* Entry() const;

    Vec3 camTarget_{0, 0, 0};
    float startPos_ = 0;
    double startTime_ = 0;
    bool canSwitch_ = false;
};

}
