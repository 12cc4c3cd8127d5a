#pragma once

#include "engine/animation/AnimatorController.h"
#include "engine/render/Camera.h"
#include "engine/ui/PointerEvent.h"
#include "engine/ui/RawImage.h"
#include "game/character/carousel/CharacterSpawner.h"

namespace story {

/// A champ in 3D as a widget. He stands in a booth of his own, far from all else, whose camera paints into an image.
/// The booth is awake while the widget is, and ends with it.
class ChampWindow : public Component, public IPointerClick {
public:
    struct Style {
        /// Of the picture.
        int pixelsHigh = 600;
        /// Degrees by which the champ looks to the screen's left.
        float turn = 0;
        /// The container's x axis leads away from the player (1) or to him (-1).
        float depthAxis = 1;
    };
    /// How the story's champs move.
    static std::shared_ptr<const AnimatorController> Clips();
    /// One that only makes single champs.
    static Ref<character::CharacterSpawner> AddSpawner(SceneObject& panel);

    /// As high as the parent, around this part of its width. It catches no touches unless its image is told to.
    static Ref<ChampWindow> Make(SceneObject& parent, float x, const Style& style);

    Ref<RawImage> image;
    /// The champ's parent. It is there once the widget has been active.
    Ref<SceneObject> container;

    /// In place of who stands there. The answer is null for a champ that can't be shown. None comes when the window is
    /// cleared or switched off meanwhile.
    void Spawn(Ref<character::CharacterSpawner> spawner, character::Item champ,
               character::CharacterSpawner::OnSpawned onSpawned);
    /// Out of another window.
    void Take(const character::SpawnedChamp& champ);
    void Clear();

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnLateFrame() override;
    void OnDestroyed() override;

private:
    Routine SpawnChamp(Ref<character::CharacterSpawner> spawner, character::Item champ,
                       character::CharacterSpawner::OnSpawned onSpawned);
    /// Goes on to the collider under the finger.
    void OnPointerClick(const PointerEvent& event) override;

    Style style_;
    int boothNumber_ = 0;
    Ref<SceneObject> booth_, dressingRoom_;
    Ref<Camera> camera_;
    Running spawning_;
};

}
