#pragma once

#include <vector>

#include "engine/content/ContentReference.h"
#include "game/match/lesson/GameplayFtue.h"
#include "game/match/scene/SceneParts.h"

namespace fue {

/// Brings the lesson's template into the match's scene: for the lesson itself, and for a new player's first match.
class GameplayFtueLoader : public Component, public match::ITutorial {
public:
    ContentReference<> gameplayFtue;
    Ref<SceneObject> gameplayFtueInsertPoint;

    /// Calls back at once when the template is there. A template that can't be loaded calls back too.
    void AddFtue(const match::Done& onAddComplete) override;
    void RemoveFtue() override;
    /// Begins the lesson when the template has come; without one it is over.
    void Init(const Callbacks& callbacks) override;

    void OnDestroyed() override { RemoveFtue(); }

private:
    Routine Load();
    Routine Begin(Callbacks callbacks);

    bool loaded_ = false;
    Running loading_;
    std::vector<match::Done> waiting_;
    Ref<GameplayFtue> ftue_;
};

}
