#pragma once

#include "game/character/attributes/CharacterInfoAttributeView.h"
#include "game/inventory/champ/cards/ExpandableInfoCard.h"
#include "game/inventory/champ/cards/Toast.h"

namespace inventory {
class NewNftBannerInfo;
}

namespace character {

class CharacterGradesInfo;
class CharacterLevelInfoView;

/// Base of a champ's card in the inventory and on the market. Any of its parts may be absent.
class CharacterInfoCardBase : public ExpandableInfoCard {
public:
    Ref<CharacterGradesInfo> gradesInfo;
    Ref<CharacterLevelInfoView> levelInfoView;
    /// The bar doesn't fill before the player's eyes.
    bool snapToProgress = false;
    Ref<Button> endSaleButton;
    Ref<Image> characterImage, rarityBGImage;
    std::vector<Ref<CharacterInfoAttributeView>> characterAttributeViews;
    /// Tells that the champ is for sale.
    Ref<SceneObject> bannerSceneObject;
    Ref<Label> bannerText;
    Ref<inventory::NewNftBannerInfo> newNftBannerInfo;
    /// In place of a picture that there is none of.
    std::shared_ptr<Sprite> comingSoonSprite;
    /// The template of its remarks.
    Ref<Toast> toast;

    void Initialize(const Item& record) override;
    void Reset() override;
    void RegisterEvents() override;
    void UnregisterEvents() override;
    void OnCardButtonClicked() override;

    virtual void UpdateUI();
    virtual void HandleEndSaleButtonClick() = 0;
    virtual void UpdateBanner() = 0;
    virtual void HandleCharacterDeListedOnMarketplace();
    /// Empty when the champ has no picture.
    virtual std::string GetCardBackgroundUrl(bool allowLocalRender, bool useTransparentImage) const;
    /// Only its owner has that button.
    virtual void UpdateEndSaleButtonVisibility(bool enabled);

    /// The champ belongs to the player.
    bool IsSelf() const { return isSelf_; }
    /// The names are for analytics.
    void ShowEndSellPopup(const std::string& eventName, const std::string& context = "");
    /// Of the champ's owner; shortened, it has its first and last three characters.
    std::string GetWalletAddress(bool truncateAddress) const;
    /// One at a time.
    void ShowToast(const Ref<SceneObject>& parent, const std::string& message);
    void HideToast();

    /// A rarity that the game doesn't know leaves the ground as it is.
    static void ShowRarity(const Ref<Image>& ground, const CharacterModelInfoData& champ);

private:
    Ref<Toast> toastInstance_;
    bool isSelf_ = false;
};

}
