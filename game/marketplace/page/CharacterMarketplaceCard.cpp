/*
 * Turns a list row into a champ card with picture, attributes, grades, price and banners, and fits
 * the shared card to the market. In Initialize, UpdateUI and the event registration the base class
 * does the common part first, then this class deals with its buy button. A tap on that button goes
 * out through the static BuyButtonClicked event, while a tap on the player's own card leads on to
 * the end of its sale.
 */
#include "game/marketplace/page/CharacterMarketplaceCard.h"

#include "engine/web/WebRequest.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/attributes/CharacterInfoNameAttributeView.h"
#include "game/character/attributes/CharacterInfoPlayStyleAttributeView.h"
#include "game/character/attributes/CharacterInfoRarityAttributeView.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/marketplace/buy/GuestBlock.h"
#include "game/marketplace/buy/PriceButton.h"
#include "game/marketplace/page/MarketplaceNewNftBannerInfo.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/UiPage.h"

namespace marketplace {

using namespace character;

void CharacterMarketplaceCard::Fill(SceneObject& row) {
    row.Add<CharacterMarketplaceCard>([&](CharacterMarketplaceCard& card) {
        constexpr float PictureSize = 170;
        card.expandable = false;
        card.transitionButton = MakeTappable(row);
        SceneObject& frame = FixSize(Row(row, {.color = Tone::Back()}), Vec2(PictureSize));
        // The frame's own coloured background serves as the rarity image, and the champ's picture
        // is placed inside that frame.
        card.rarityBGImage = frame.Get<Image>();
        card.characterImage = Icon(frame, "", PictureSize);
        card.comingSoonSprite = NamedPicture("champs");

        SceneObject& texts = Grow(Column(row, {.gap = 6}));
        auto name = MakeAttributeRow<CharacterInfoNameAttributeView>(texts, Normal);
        SceneObject& facts = Row(texts, {.gap = 8});
        card.characterAttributeViews = {name, MakeAttributeRow<CharacterInfoRarityAttributeView>(facts),
                                        MakeAttributeRow<CharacterInfoPlayStyleAttributeView>(facts)};
        card.gradesInfo = CharacterGradesInfo::Make(texts, 26);
        SceneObject& banner = Centered(texts);
        card.bannerText = Pill(banner, "", Tone::Accent(), Small);
        card.bannerSceneObject = &banner;
        card.buyButton = FixSize(Tappable(row, "", Tone::Gold()), {210, -1});
        card.endSaleButton = FixSize(Tappable(row, "END SALE", Tone::Bad()), {210, -1});
        card.newNftBannerInfo = MarketplaceNewNftBannerInfo::Make(frame);
    });
}

void CharacterMarketplaceCard::Initialize(const Item& record) {
    CharacterInfoCardBase::Initialize(record);
    // Set both ways for each record, because a row that showed the player's own champ may next
    // show somebody else's and then needs its button back.
    SetVisible(buyButton, !IsSelf());
}

void CharacterMarketplaceCard::UpdateUI() {
    CharacterInfoCardBase::UpdateUI();
    ShowPrice(buyButton, *CharacterInfoData);
}

void CharacterMarketplaceCard::UpdateBanner() {
    // Both conditions count: the player's own champ without a listing shows no banner, and neither
    // does another player's listed one.
    SetVisible(bannerSceneObject, IsSelf() && CharacterInfoData->listed);
    SetText(bannerText, "YOUR LISTING");
}

std::string CharacterMarketplaceCard::GetCardBackgroundUrl(bool, bool useTransparentImage) const {
    // Passes false whatever the caller allows, so a local render is not asked for. An address that
    // is still not a web address becomes an empty string.
    std::string url = CharacterInfoCardBase::GetCardBackgroundUrl(false, useTransparentImage);
    return IsWebAddress(url) ? url : "";
}

// ---- taps

void CharacterMarketplaceCard::RegisterEvents() {
    CharacterInfoCardBase::RegisterEvents();
    buyButton->onClick.Add(this, &CharacterMarketplaceCard::OnBuyButtonClicked);
}

void CharacterMarketplaceCard::UnregisterEvents() {
    CharacterInfoCardBase::UnregisterEvents();
    // Must name the same object and method as the Add in RegisterEvents, or the handler would stay
    // connected.
    buyButton->onClick.Remove(this, &CharacterMarketplaceCard::OnBuyButtonClicked);
}

void CharacterMarketplaceCard::OnBuyButtonClicked() {
    // When AskGuestToLogin answers true the tap ends here, and listeners of the event hear nothing
    // of it.
    if (!AskGuestToLogin()) (*BuyButtonClicked)(CharacterInfoData);
}

void CharacterMarketplaceCard::OnCardButtonClicked() {
    CharacterInfoCardBase::OnCardButtonClicked();
    // The base reaction runs for each card; only the player's own goes on to the popup that ends
    // the sale.
    if (IsSelf()) HandleEndSaleButtonClick();
}

void CharacterMarketplaceCard::HandleEndSaleButtonClick() {
    ShowEndSellPopup(std::string(EnumText(UiPage::Marketplace)));
}

}
