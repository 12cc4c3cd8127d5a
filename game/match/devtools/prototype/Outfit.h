#pragma once

#include <memory>
#include <string>

#include "engine/render/Material.h"
#include "game/Namespaces.h"

namespace match {

/// What a player of the old game wears.
struct Outfit {
    /// Which of the hats and hair styles that there are; any other number is none.
    int hatType = 0;
    bool glasses = false;
    bool female = false;
    int hairType = 0;
    std::shared_ptr<Material> skin, hatMat, shirt, pants, shoes, racket, hair;

    /// "Player_0" and so on are the mannequins of the shop; "Outfit_0" and so on never end. Null for any other name.
    static std::shared_ptr<const Outfit> Load(const std::string& name);
};

}
