#pragma once

#include <memory>
#include <vector>

#include "engine/render/Sprite.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/character/ItemList.h"
#include "game/rewards/pages/MarqueeRewardBase.h"

namespace rewards {

/// A part of a card that tells something about a champ: its attributes, stars or level.
class IChampView {
public:
    virtual ~IChampView() = default;
    virtual void ShowChamp(const character::Item& champ) = 0;
};

/// The card of a champ. The box names only its traits; the champ itself comes with another push, and is waited for.
class LootboxChampReward : public MarqueeRewardBase {
public:
    static constexpr double WAIT_TIME_FOR_LS_RESPONSE = 10;

    Ref<Image> characterImage, rarityBGImage;
    Ref<Label> characterNameText;
    std::vector<Ref<IChampView>> views;
    std::shared_ptr<Sprite> comingSoonSprite;
    std::shared_ptr<Texture> loadingTexture;
    /// From common to legendary.
    std::vector<std::shared_ptr<Sprite>> rarityBgs;
    std::vector<Ref<Rect>> layoutsToRebuild;
    Ref<CanvasGroup> canvasGroup;

    void OnRewardCollected() override;

protected:
    void PopulateRewardData() override;

private:
    character::Item FindChamp() const;
    void PopulateChampData();
    void LoadPicture();

    character::Item characterData;
};

}
