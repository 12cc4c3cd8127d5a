#pragma once

namespace core {

/// Layers of scene objects, by which cameras choose what they show.
struct Layer {
    /// Champs that stand on a screen, not on a court.
    static constexpr int UICharacter = 11;
    /// The champ whose portrait is being made.
    static constexpr int CharacterRender = 12;
    /// The icons that fly when a popup's rewards are collected.
    static constexpr int FlyingRewards = 13;
    /// Particles that a screen shows in an image.
    static constexpr int Confetti = 14;
};

}
