/*
 * Runs a shop in which mannequins stand in a row along the x axis and the camera glides to the one
 * in view. `OnStart` builds the row first, because the arrow buttons depend on `mannequinCount`.
 * Swipes and arrows both go through `ChangeCharacter`, which moves `current` and has
 * `UpdateCamera` refresh the target, labels and buttons; `OnFrame` then brings the camera holder
 * closer. Diamonds, purchases and the choice are kept in the preferences.
 */
#include "game/match/devtools/prototype/PlayerShop.h"

#include "engine/animation/Animator.h"
#include "engine/animation/ParticleSystem.h"
#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/Templates.h"
#include "engine/storage/Preferences.h"
#include "game/match/devtools/prototype/Mannequin.h"
#include "game/match/devtools/prototype/ModifyOutfit.h"
#include "game/match/devtools/prototype/Outfit.h"
#include "game/match/devtools/prototype/PrototypeKeys.h"
#include "game/match/scene/Player.h"
#include "game/ui/OptionalParts.h"

namespace match {

namespace {

std::string UnlockedKey(int mannequin) { return PrototypeKeys::Unlocked + ToText(mannequin); }

}

void PlayerShop::OnStart() {
    LineUp();
    current = Prefs().GetInt(PrototypeKeys::Player);
    UpdateCamera();
    // Starts right at the chosen mannequin; otherwise `OnFrame` would glide there from wherever
    // the holder was made.
    cameraHolder->transform.SetPosition(camTarget_);
    UpdateDiamondsLabel();
}

/// As many as there are outfits.
void PlayerShop::LineUp() {
    if (!Templates::Has(Mannequin::address)) {
        CustomLogger::LogWarning("PlayerShop", "The player template is missing from the resources");
        return;
    }
    // Ends at the first number without an outfit. The count is raised only once the position has
    // been worked out, so with a `dist` of 2.4 mannequin 0 stands at 0 and mannequin 2 at 4.8.
    while (auto outfit = Outfit::Load(Fill("Player_{0}", mannequinCount))) {
        auto mannequin = Instantiate(Mannequin::address);
        mannequin->transform.SetPosition({dist * static_cast<float>(mannequinCount++), 0, 0});
        mannequin->GetInChildren<Animator>()->controller = idle;
        mannequin->GetInChildren<Player>()->SetEnabled(false);
        mannequin->GetInChildren<ParticleSystem>()->Stop();
        auto clothes = mannequin->GetInChildren<ModifyOutfit>();
        clothes->outfit = outfit;
        clothes->SetOutfit(false);
    }
}

// Null when the mannequin in view has no entry in `characters`: `UpdateCamera` then leaves the
// labels alone, and `Unlock` sells nothing.
const Character* PlayerShop::Entry() const {
    return current >= 0 && current < std::ssize(characters) ? &characters[static_cast<size_t>(current)] : nullptr;
}

void PlayerShop::ChangeCharacter(bool left) {
    // With an empty row the upper limit would be -1, below the lower one, which `std::clamp` does
    // not allow; hence the `std::max`.
    current = std::clamp(current + (left ? 1 : -1), 0, std::max(mannequinCount - 1, 0));
    UpdateCamera();
}

void PlayerShop::UpdateCamera() {
    camTarget_ = {dist * static_cast<float>(current), 0, 0};
    if (const Character* entry = Entry()) {
        nameLabel->text = entry->name;
        priceLabel->text = ToText(entry->price);
    }
    // Mannequins 0 to 3 are open to all; from 4 on, the stored mark decides.
    bool isLocked = current > lastFree && Prefs().GetInt(UnlockedKey(current)) != 1;
    unlockButton->SetActive(isLocked);
    SetVisible(selectButton, !isLocked);
    leftButton->SetActive(current > 0);
    rightButton->SetActive(current < mannequinCount - 1);
}

void PlayerShop::UpdateDiamondsLabel() { diamonds->text = ToText(Prefs().GetInt(PrototypeKeys::Diamonds)); }

void PlayerShop::Unlock() {
    const Character* entry = Entry();
    int owned = Prefs().GetInt(PrototypeKeys::Diamonds);
    // Having exactly the price is enough: 50 diamonds buy a mannequin for 50 and leave 0.
    if (!entry || owned < entry->price) return;
    Prefs().SetInt(PrototypeKeys::Diamonds, owned - entry->price);
    Prefs().SetInt(UnlockedKey(current), 1);
    Prefs().SetInt(PrototypeKeys::Player, current);
    // Reads the mark again, so it has to follow the writes above for the select button to replace
    // the price.
    UpdateCamera();
    UpdateDiamondsLabel();
}

void PlayerShop::Select() {
    Prefs().SetInt(PrototypeKeys::Player, current);
    Scenes::Load(0);
}

void PlayerShop::OnFrame() {
    Transform& holder = cameraHolder->transform;
    holder.SetPosition(MoveTowards(holder.Position(), camTarget_, transitionSpeed * Time().FrameTime()));
    CheckSwipe();
}

void PlayerShop::CheckSwipe() {
    const Input& input = *Input::Current;
    float x = input.Position().x;
    double now = Time().GameTime();
    if (input.Pressed()) {
        startPos_ = x;
        startTime_ = now;
        canSwitch_ = true;
        return;
    }
    if (!input.Held() || !canSwitch_) return;
    bool isQuick = now - startTime_ <= maxDragTime, isFar = std::abs(x - startPos_) > dragDistance;
    // Dragging to the left brings in the next mannequin: with the default limits, 100 pixels
    // within 0.2 seconds will do.
    if (isQuick && isFar) ChangeCharacter(x < startPos_);
    // Cleared by a swipe or once the time is up, so a press moves the row by one mannequin at
    // most, until the next press.
    canSwitch_ = isQuick && !isFar;
}

}
