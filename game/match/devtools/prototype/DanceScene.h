#pragma once

#include <memory>
#include <string>
#include <vector>

#include "engine/animation/Animator.h"
#include "engine/render/RenderTexture.h"
#include "engine/render/Renderer.h"
#include "engine/sound/AudioSource.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "engine/ui/RawImage.h"
#include "engine/ui/Shadow.h"
#include "game/Namespaces.h"
#include "game/match/devtools/prototype/TournamentTitle.h"

namespace match {

/// What follows a match of the old game: both players dance, the winner gladly, and the tournament goes on. Three
/// matches win one, a lost one ends it. Without a result in the scene nothing happens.
class DanceScene : public Component {
public:
    static constexpr int matchesToWin = 3;

    /// These take on the colours of the result.
    std::vector<Ref<Renderer>> renderers;
    std::shared_ptr<Material> winMat, loseMat;
    Color winFog, loseFog;
    Ref<Label> title, score;
    Ref<Animator> titleAnim;
    Ref<AudioSource> winAudio, loseAudio;
    /// Fills in so many seconds; then a tap leads on.
    Ref<Image> bar;
    float duration = 3;
    std::string nextScene;
    Ref<Animator> transition;
    Ref<SceneObject> bonusButton;
    /// The dancers.
    Ref<Animator> player, opponent;

    Ref<Label> tournamentTitle, tournamentSmallLabel;
    Ref<Shadow> tournamentShadow;
    std::vector<TournamentTitle> tournamentNames;

    // The bracket.

    Ref<SceneObject> tournamentInfo;
    /// Of its characters, by slot.
    std::vector<std::shared_ptr<RenderTexture>> characterTextures;
    /// The player, his second opponent, the winners of the other half, and the two of the final.
    std::vector<Ref<RawImage>> images;
    /// Where the player's sign may stand: from the fourth on his first round, his second one, and the final.
    std::vector<Ref<SceneObject>> targets;
    Ref<SceneObject> playerIndicator;
    float indicatorSpeed = 300, revealDelay = 0.4f;
    /// The sign is on its way, and a tap leads on.
    bool moveIndicator = false;

    bool won = true;
    bool wonTournament = false;

    void Show();
    /// Draws who else plays in the tournament.
    static void SetCharacterData();
    /// Reveals the bracket of that match, from 0.
    Routine AssignTextures(int tournamentMatch);
    Routine Continue();
    /// There is no bonus scene yet: the next one comes in its place.
    Routine LoadScene(bool bonus);
    void LoadBonus() { StartRoutine(LoadScene(true)); }

    void OnCreated() override;
    void OnFrame() override;

private:
    Routine Begin();
    void ShowWin();
    void ShowLoss();
    void Recolor(const std::shared_ptr<Material>& material, Color fog) const;

    bool hasResult_ = false;
    Vec3 indicatorTarget_{0, 0, 0};
};

}
