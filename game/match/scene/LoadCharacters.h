#pragma once

#include <memory>

#include "engine/content/ContentReference.h"
#include "engine/scene/SceneObject.h"

namespace match {

class GameManager;

/// Puts the two characters of a match on the court and takes them away again.
class LoadCharacters : public engine::Component {
public:
    /// Where they appear.
    engine::Ref<engine::SceneObject> playerRight, opponentRight;
    engine::ContentReference<> playerTemplate, opponentTemplate;

    /// Ends when both are there with their champs.
    engine::Routine Load();
    void Unload();

private:
    using Instance = std::shared_ptr<engine::ContentInstance>;
    static void Introduce(GameManager& scene, engine::Ref<engine::SceneObject> player,
                          engine::Ref<engine::SceneObject> opponent);
    static void PrepareBot(GameManager& scene);
    static Instance Place(engine::ContentReference<>& character, engine::Ref<engine::SceneObject> spot);

    Instance player_, opponent_;
};

}
