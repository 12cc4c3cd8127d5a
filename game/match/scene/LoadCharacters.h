#pragma once

#include <memory>

#include "engine/animation/Animator.h"
#include "engine/content/ContentReference.h"
#include "engine/scene/SceneObject.h"

namespace match {

class GameManager;
class Player;

/// Puts the two characters of a match on the court and takes them away again.
class LoadCharacters : public engine::Component {
public:
    /// Where they appear.
    engine::Ref<engine::SceneObject> playerRight, opponentRight;
    engine::ContentReference<> playerTemplate, opponentTemplate;
    /// Handed to the player.
    engine::Ref<engine::Animator> swipeLabel, startPanel;
    engine::Ref<engine::SceneObject> gamePanel, scoreTexts;
    /// Loads as soon as the scene has a match.
    bool loadOnCreate = false;

    /// Ends when both are there with their champs.
    engine::Routine Load();
    void Unload();

    void OnStart() override;

private:
    using Instance = std::shared_ptr<engine::ContentInstance>;
    void Introduce(GameManager& scene, engine::Ref<engine::SceneObject> player,
                   engine::Ref<engine::SceneObject> opponent) const;
    void AssignPlayerReferences(Player& player) const;
    static void PrepareBot(GameManager& scene);
    static Instance Place(engine::ContentReference<>& character, engine::Ref<engine::SceneObject> spot);

    Instance player_, opponent_;
};

}
