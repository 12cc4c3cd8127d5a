#pragma once

#include <memory>

#include "engine/scene/SceneObject.h"
#include "game/Namespaces.h"

namespace engine {
class Button;
class Label;
}
namespace gameContent {
struct BattleEvent;
}

namespace launchpad {

/// One event in the lobby's list. A tap on it starts its battle.
class EventRow : public Component {
public:
    static constexpr float Height = 136;

    Ref<Label> name, reward, status, fee;
    Ref<Button> button;

    static void Fill(SceneObject& row);

    /// Nothing can be played without a champ.
    void Show(std::shared_ptr<gameContent::BattleEvent> event, bool hasChamp);
    void OnCreated() override;

private:
    void Play();

    std::shared_ptr<gameContent::BattleEvent> event_;
};

}
