#pragma once

#include <memory>
#include <vector>

#include "engine/animation/MeshAnimator.h"
#include "engine/animation/ParticleSystem.h"
#include "game/match/scene/SceneParts.h"

namespace match {

/// The crowd: it fills the stands with figures that idle, cheer and despair. Weak devices have empty stands.
class VisitorSpawner : public engine::Component, public IVisitors {
public:
    /// A block of seats; the object's axes span it.
    struct VisitorSection {
        engine::Ref<engine::SceneObject> transform;
        int rows = 0, columns = 0;
        /// How much higher and further back each row is.
        float rowUp = 0, rowBack = 0;
    };
    using Looks = std::vector<std::shared_ptr<engine::Material>>;

    /// For developers: each is carried out in the next frame.
    bool idle = false, happy = false, sad = false, flash = false;
    std::vector<VisitorSection> visitorSections;
    /// One figure, with a mesh animator and a flash below it.
    engine::Ref<engine::SceneObject> visitorAM;
    std::vector<int> idleAnims{4}, sadAnims{0, 5, 6}, happyAnims{1, 2, 3};
    float space = 1, randomPos = 0, sizeVariance = 0, kidSize = 1;
    /// One seat in so many stays empty.
    int visitorChance = 1;
    Looks bodyMaterialList, faceMaterialList, happyFaceMaterialList, sadFaceMaterialList;

    void SpawnVisitors();
    void ClearVisitors();
    const std::vector<engine::Ref<engine::SceneObject>>& Visitors() const { return visitors_; }

    void SetEnabled(bool enabled) override { Component::SetEnabled(enabled); }
    void Cheer(bool flashCameras = false, float endDelay = 3.5f) override;
    void Disbelief() override;

    void OnEnabled() override;
    void OnDisabled() override { ClearVisitors(); }
    void OnFrame() override;

private:
    void SpawnRow(const VisitorSection& section, engine::Vec3 start);
    void SpawnVisitor(const VisitorSection& section, engine::Vec3 position);
    void PlayRandomAnim(const std::vector<int>& anims, bool randomDelay);
    void SetRandomFace(const Looks& faces);
    engine::Routine PlayAnim(engine::Ref<engine::MeshAnimator> figure, std::vector<int> anims, float delay);
    engine::Routine GoIdle(float delay);
    engine::Routine FlashCameras(float flashFrequency);

    std::vector<engine::Ref<engine::SceneObject>> visitors_;
    std::vector<engine::Ref<engine::MeshAnimator>> meshAnimators_;
    std::vector<engine::Ref<engine::ParticleSystem>> particleSystems_;
};

}
