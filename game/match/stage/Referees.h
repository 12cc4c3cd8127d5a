/*
 * Turns each mood into a list of animation numbers, from which RandomAnim draws for the referees;
 * they start out idle.
 */
#pragma once

#include <vector>

#include "engine/animation/Animator.h"
#include "game/match/scene/SceneParts.h"

namespace match {

/// The referees beside the court, who feel with the local player.
class Referees : public engine::Component, public IReferees {
public:
    std::vector<engine::Ref<engine::Animator>> referees;

    void Idle() override { RandomAnim({1, 2, 3, 27}); }
    void Happy() override { RandomAnim({2, 10, 11, 28}); }
    void Disbelief() override { RandomAnim({4, 8, 9, 12, 13}); }
    // Acts on the owner, under which FillReferees puts the chair and the shadows too.
    void StepAside(bool aside) override { Owner().SetActive(!aside); }

    void OnStart() override { Idle(); }

private:
    void RandomAnim(const std::vector<int>& anims);
};

}
