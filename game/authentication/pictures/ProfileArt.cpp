/*
 * Draws three busts that differ in their colours and hands out the same texture to every caller,
 * so whoever shows one must not destroy it.
 */
#include "game/authentication/pictures/ProfileArt.h"

#include "game/ui/build/Figure.h"

namespace profile {

namespace {

std::shared_ptr<Texture> Bust(const char* name, Color ground, Color figure) {
    // The first shape begins and ends at one point, 48/37, for the head; the wider second one runs
    // from 42 to 54 near the bottom edge, 92 of 96, for the shoulders.
    return DrawFigure(name, 96, 96, {{{48, 37}, {48, 37}, 19, figure}, {{42, 92}, {54, 92}, 30, figure}}, ground);
}

Global<std::shared_ptr<Texture>> usual{[] { return Bust("Art/DP", {0.25f, 0.5f, 0.9f, 1}, {0.9f, 0.95f, 1, 1}); }};
Global<std::shared_ptr<Texture>> unknown{
    [] { return Bust("Art/dpUnknown", {0.1f, 0.13f, 0.26f, 1}, {0.27f, 0.32f, 0.5f, 1}); }};
Global<std::shared_ptr<Texture>> unknownNft{
    [] { return Bust("Art/dpNftUnknown", {0.2f, 0.1f, 0.32f, 1}, {0.45f, 0.3f, 0.65f, 1}); }};

}

std::shared_ptr<Texture> ProfileArt::Default() { return *usual; }
std::shared_ptr<Texture> ProfileArt::UnknownPlayer() { return *unknown; }
std::shared_ptr<Texture> ProfileArt::UnknownNft() { return *unknownNft; }

}
