#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/render/RenderTexture.h"
#include "game/character/carousel/CharacterSpawner.h"

namespace character {

/// Poses one champ before the background of its rarity, and writes what its camera sees into the champ's portrait file.
class CharacterRendererView : public Component {
public:
    struct RarityBG {
        /// In upper case.
        std::string name;
        Ref<SceneObject> background;
    };

    Ref<CharacterSpawner> spawner;
    /// Active only during a render.
    Ref<SceneObject> holder;
    std::shared_ptr<RenderTexture> renderTexture;
    Ref<SceneObject> characterParent;
    Ref<BlobBoneShadow_BoneTracker> blobBoneTracker;
    /// The first stands in for a rarity that has none.
    std::vector<RarityBG> rarityBGs;
    int renderWidth = 315, renderHeight = 512;

    /// Calls back in a later frame, also when no portrait came of it.
    void RenderCharacter(const Item& champ, std::function<void()> onComplete);
    void Prepare(const CharacterModelInfoData& champ);
    void SetBG(const CharacterModelInfoData& champ);

    void OnCreated() override;

private:
    Routine Render(Item champ, std::function<void()> onComplete);
    Routine Capture(SpawnedChamp champ);
    void Save(const std::string& file) const;
    Routine CleanUp(Item champ, SpawnedChamp spawned);
};

}
