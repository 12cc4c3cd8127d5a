#pragma once

#include <string_view>

#include "engine/data/Enum.h"
#include "engine/render/Mesh.h"
#include "engine/render/Renderer.h"
#include "game/Namespaces.h"

namespace character {

/// What a face shows. The names are those of expressions.
ENUM(Mood, Happy, Sad, Angry, Surprised, Dizzy)

/// What plain champs are made of and what they can wear and hold: heads, hair, clothes, shoes, rackets and the crown.
class PlainWardrobe {
public:
    /// Makes a template of each known.
    static void Register();
    /// The piece with the champ's face; none before it has come, and while he is a silhouette.
    static Ref<Renderer> FindFace(const SceneObject& champ);
    static void ShowMood(Renderer& face, Mood mood);

    // For figures that are no champs.

    /// A plain champ in one piece; its renderer's materials are those of trousers, shirt, skin and shoes.
    static std::shared_ptr<Mesh> Figure();
    /// The shape of something to wear or to hold, as seen from its bone. Null when there is none.
    static std::shared_ptr<Mesh> MeshOf(std::string_view id);
    static std::shared_ptr<Material> MakeMaterial(Color main, Color trim);
};

}
