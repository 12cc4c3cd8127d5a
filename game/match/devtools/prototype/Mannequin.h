#pragma once

#include "game/Namespaces.h"

namespace match {

/// A player of the old game as a template: a figure that `ModifyOutfit` dresses.
struct Mannequin {
    static constexpr const char* address = "Characters/Player";

    static void Register();
};

}
