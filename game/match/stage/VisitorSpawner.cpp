/*
 * Fills the stands with clones of one visitor and plays the crowd's moods on them. OnEnabled
 * spawns section by section, row by row and seat by seat, and SpawnVisitor records each figure and
 * its flashes in lists. Cheer and Disbelief go through those lists to change animations and faces,
 * then start GoIdle, which calms the crowd after a delay. The flags idle, happy and sad start the
 * same moods from OnFrame.
 */
#include "game/match/stage/VisitorSpawner.h"

#include "engine/app/Random.h"
#include "engine/routine/Waits.h"
#include "engine/scene/Clone.h"
#include "game/core/device/PerformanceManager.h"
#include "game/match/scene/GameManager.h"

namespace match {

using core::DevicePerformanceLevel;

void VisitorSpawner::OnEnabled() {
    // On a low device the lists stay empty, and the moods then move nobody.
    if (core::PerformanceManager::PerformanceLevel() > DevicePerformanceLevel::Low) SpawnVisitors();
}

void VisitorSpawner::OnFrame() {
    // The exchange clears the flag, so that setting it once acts once.
    if (std::exchange(idle, false)) StartRoutine(GoIdle(0));
    if (std::exchange(happy, false)) Cheer(flash);
    if (std::exchange(sad, false)) Disbelief();
}

// The figures.

void VisitorSpawner::SpawnVisitors() {
    // Or enabling the crowd again would put a second visitor on each seat.
    ClearVisitors();
    if (!visitorAM) return;
    for (const VisitorSection& section : visitorSections) {
        if (!section.transform) continue;
        const Transform& block = section.transform->transform;
        Vec3 start = block.Position();
        for (int row = 0; row < section.rows; ++row) {
            SpawnRow(section, start);
            // Up and back along the stand's own axes, so it also works for the stand that is
            // turned round.
            start += section.rowUp * block.Up() - section.rowBack * block.Forward();
        }
    }
}

void VisitorSpawner::SpawnRow(const VisitorSection& section, Vec3 start) {
    Vec3 right = section.transform->transform.Right();
    for (int column = 0; column < section.columns; ++column) {
        // A draw of 0 leaves the seat empty, so a larger visitorChance gives fuller stands.
        if (Chance().Range(0, visitorChance) == 0) continue;
        float along = -space * static_cast<float>(column) + Chance().Range(-randomPos, randomPos);
        SpawnVisitor(section, start + along * right);
    }
}

void VisitorSpawner::SpawnVisitor(const VisitorSection& section, Vec3 position) {
    bool isKid = Chance().Range(0, 2) == 0;
    auto visitor = Clone(visitorAM, section.transform);
    Transform& place = visitor->transform;
    place.SetPosition(position);
    Vec3 seen = Chance().InUnitSphere();
    // A point on the ground with x from -10 to 10 and z from -16 to 4, so that the visitors don't
    // all look the same way.
    place.LookAt({10 * seen.x, 0, 10 * seen.z - 6});
    visitor->SetActive(true);

    if (auto figure = visitor->GetInChildren<MeshAnimator>()) {
        figure->speed = Chance().Range(0.75f, 1.2f);
        // The idle number, at which VisitorMotion sways.
        figure->Play(4);
        meshAnimators_.push_back(figure);
        if (figure->meshRenderer) {
            auto& looks = figure->meshRenderer->materials;
            // Slot 0 is the body and slot 1 the face. SetRandomFace writes to slot 1 without
            // checking the size.
            looks.resize(2);
            if (!bodyMaterialList.empty()) looks[0] = Chance().Pick(bodyMaterialList);
            if (!faceMaterialList.empty()) looks[1] = Chance().Pick(faceMaterialList);
        }
    }
    if (auto flashes = visitor->GetInChildren<ParticleSystem>()) particleSystems_.push_back(flashes);
    float size = 1 + (Chance().Range(0, 2) == 0 ? -sizeVariance : sizeVariance);
    // With a variance of 0.05 and a kidSize of 0.85, grown-ups get 0.95 or 1.05 and kids about
    // 0.81 or 0.89.
    place.SetLocalScale(place.LocalScale() * size * (isKid ? kidSize : 1));
    visitors_.push_back(visitor);
}

void VisitorSpawner::ClearVisitors() {
    for (const auto& visitor : visitors_) Destroy(visitor);
    visitors_.clear();
    meshAnimators_.clear();
    particleSystems_.clear();
}

// What they do. An earlier mood still ends at its own time.

void VisitorSpawner::Cheer(bool flashCameras, float endDelay) {
    if (!Enabled()) return;
    // The random delay of up to 0.15 seconds keeps the crowd from moving as one.
    PlayRandomAnim(happyAnims, true);
    SetRandomFace(happyFaceMaterialList);
    StartRoutine(GoIdle(endDelay));
    if (flashCameras) StartRoutine(FlashCameras(0.4f));
}

void VisitorSpawner::Disbelief() {
    if (!Enabled()) return;
    PlayRandomAnim(sadAnims, true);
    SetRandomFace(sadFaceMaterialList);
    StartRoutine(GoIdle(2.8f));
}

Routine VisitorSpawner::GoIdle(float delay) {
    if (delay > 0) co_await Seconds(delay);
    PlayRandomAnim(idleAnims, false);
    SetRandomFace(faceMaterialList);
}

void VisitorSpawner::PlayRandomAnim(const std::vector<int>& anims, bool randomDelay) {
    if (anims.empty()) return;
    for (const auto& figure : meshAnimators_)
        StartRoutine(PlayAnim(figure, anims, randomDelay ? Chance().Range(0.0f, 0.15f) : 0));
}

// The list is taken by value, since the routine can outlive the caller's one while it waits.
Routine VisitorSpawner::PlayAnim(Ref<MeshAnimator> figure, std::vector<int> anims, float delay) {
    if (delay > 0) co_await Seconds(delay);
    if (figure) figure->Crossfade(Chance().Pick(anims), 0.2f);
}

void VisitorSpawner::SetRandomFace(const Looks& faces) {
    if (faces.empty()) return;
    for (const auto& figure : meshAnimators_)
        if (figure->meshRenderer) figure->meshRenderer->materials[1] = Chance().Pick(faces);
}

Routine VisitorSpawner::FlashCameras(float flashFrequency) {
    (*GameManager::Instance)->environmentSfx->CamerasFlashing();
    // A frequency of 0.4 needs a draw above 0.6, so about two visitors in five flash.
    for (const auto& flashes : particleSystems_)
        if (Chance().Value() > 1 - flashFrequency) flashes->Play();
    co_await Seconds(Chance().Range(1.5f, 3.0f));
    for (const auto& flashes : particleSystems_) flashes->Stop();
}

}
