#pragma once

#include "game/character/ItemList.h"
#include "game/inventory/champ/cards/Toast.h"
#include "game/ui/tabs/LaunchpadTabControllerBase.h"

namespace character {
struct NftMarketplaceListingDto;
}

namespace marketplace {

class CharacterMarketplaceChampsInfo;
class MarketplaceListInfo;
class MarketplacePassesInfo;

/// The lobby's page where players sell champs and passes to each other. It also tells the player what he has sold, and
/// how a purchase ended whose popup he had left: one item after the other.
class ChampsMarketplaceTab : public launchpad::LaunchpadTabControllerBase {
public:
    using Item = character::Item;

    Ref<CharacterMarketplaceChampsInfo> marketplaceChampsInfo;
    Ref<MarketplacePassesInfo> mintInfo;
    /// The template of its remarks, and where they stand.
    Ref<character::Toast> toast;
    Ref<SceneObject> bottomScreenToastParent;

    launchpad::LaunchpadTabType GetLaunchpadTabType() const override { return launchpad::LaunchpadTabType::Tab5; }
    UiPage GetUiPage() const override { return UiPage::Marketplace; }
    void ShowTab(const std::string& triggerSource) override;
    void HideTab() override;
    std::function<void()> GetTabInitializer(const Text& name) override;

    void OnCreated() override;

private:
    void InitializeView(const Ref<MarketplaceListInfo>& view, const std::string& section);
    void HandleBuyButtonClicked(const Item& record);
    void OnExpandableCardClicked(const Item& record, bool expandable);
    void OnMarketplaceItemPopupClosed(bool) { ShowNews(); }
    void OnItemSold(const character::NftMarketplaceListingDto&);
    void OnQELWalletClosed();
    void ShowNews();
    void ShowNFTSoldPopup(UiPage currentPage);
    void OnMarketplaceLoading(int page);
    void OnMarketplaceRefreshed();
    void DisplayBottomScreenToast(const std::string& text, float seconds);

    bool isShown_ = false;
};

}
