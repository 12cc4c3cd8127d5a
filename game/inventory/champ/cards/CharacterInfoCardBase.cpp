/*
 * Fills a champ's card and keeps its sale button, banner and picture in step with the record.
 * Initialize settles ownership, lets the base class store the record and register events, then
 * fills the parts and ends with UpdateUI, which can be called again when the record changes.
 * Registration goes through virtual methods, so this class's handlers are added and removed
 * together with those of the base. What the banner says and what the sale button does is left to
 * derived cards.
 */
#include "game/inventory/champ/cards/CharacterInfoCardBase.h"

#include "game/authentication/UserService.h"
#include "game/bi/BiConstants.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/RarityColorData.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/character/portrait/CharacterRenderer.h"
#include "game/inventory/cards/NewNftBannerInfo.h"
#include "game/inventory/champ/levelup/CharacterLevelInfoView.h"
#include "game/marketplace/bi/MarketplaceDeListingBi.h"
#include "game/marketplace/page/MarketplaceTabs.h"
#include "game/marketplace/sell/ConfirmEndSellPopUp.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/widgets/ShowPicture.h"

namespace character {

void CharacterInfoCardBase::Initialize(const Item& record) {
    // Must come before the base call: that one runs RegisterEvents, which adds the end-sale
    // handler only if isSelf_ is already set.
    isSelf_ = record->userId == authentication::UserService::GetUserId();
    ExpandableInfoCard::Initialize(record);
    // A card may be filled before its list appears.
    if (gradesInfo && gradesInfo->Owner().ActiveSelf()) gradesInfo->Initialize(record, false, 0);
    if (levelInfoView && levelInfoView->Owner().ActiveSelf()) levelInfoView->Show(record, false, snapToProgress);
    // Provisional, as it looks at ownership alone. UpdateUI below calls it again with the listed
    // flag, so an owner's unlisted champ ends up without the button.
    UpdateEndSaleButtonVisibility(isSelf_);
    // Set before UpdateUI asks for the real picture; afterwards it could cover one that is already
    // there.
    SetSprite(characterImage, comingSoonSprite);
    ShowRarity(rarityBGImage, *CharacterInfoData);
    UpdateUI();
    for (const auto& view : characterAttributeViews) view->SetAttributeData(record);
}

void CharacterInfoCardBase::UpdateUI() {
    // Tested here, so UpdateBanner can count on the banner object.
    if (bannerSceneObject) UpdateBanner();
    UpdateEndSaleButtonVisibility(CharacterInfoData->listed);
    ui::ShowPicture(characterImage, GetCardBackgroundUrl(true, true));
    if (!newNftBannerInfo) return;
    newNftBannerInfo->Initialize(CharacterInfoData, true);
    // Clears the mark only if the banner is visible by now. For a card filled in a hidden list,
    // the tap in OnCardButtonClicked does it.
    newNftBannerInfo->MarkSeen();
}

void CharacterInfoCardBase::UpdateEndSaleButtonVisibility(bool enabled) {
    // Ownership is checked here for all callers: passing true for another player's champ still
    // hides the button.
    SetVisible(endSaleButton, isSelf_ && enabled);
}

void CharacterInfoCardBase::Reset() {
    // The base calls the virtual UnregisterEvents, so the handlers of this class go too.
    // CharacterInfoData keeps its record.
    ExpandableInfoCard::Reset();
    ui::ShowPicture(characterImage, "");
}

void CharacterInfoCardBase::RegisterEvents() {
    ExpandableInfoCard::RegisterEvents();
    if (isSelf_ && endSaleButton) endSaleButton->onClick.Add(this, &CharacterInfoCardBase::HandleEndSaleButtonClick);
    CharactersModelInfoUseCase::NftDeListedOnMarketplaceEvent->Add(
        this, &CharacterInfoCardBase::HandleCharacterDeListedOnMarketplace);
}

void CharacterInfoCardBase::UnregisterEvents() {
    ExpandableInfoCard::UnregisterEvents();
    if (endSaleButton) endSaleButton->onClick.Remove(this, &CharacterInfoCardBase::HandleEndSaleButtonClick);
    CharactersModelInfoUseCase::NftDeListedOnMarketplaceEvent->Remove(
        this, &CharacterInfoCardBase::HandleCharacterDeListedOnMarketplace);
}

void CharacterInfoCardBase::HandleCharacterDeListedOnMarketplace() {
    // The event doesn't say which champ it is about, so each card looks at its own record. The
    // listed flag must therefore be cleared before the event is raised.
    if (CharacterInfoData->listed) return;
    SetVisible(bannerSceneObject, false);
    UpdateEndSaleButtonVisibility(false);
}

void CharacterInfoCardBase::OnCardButtonClicked() {
    ExpandableInfoCard::OnCardButtonClicked();
    if (newNftBannerInfo) newNftBannerInfo->MarkSeen();
}

// ---- picture

void CharacterInfoCardBase::ShowRarity(const Ref<Image>& ground, const CharacterModelInfoData& champ) {
    const CharacterRarityColorData colors;
    if (auto look = colors.GetRarityColor(CharacterModelUtility::GetRarityAsString(champ)))
        SetColor(ground, look->bgColor);
}

std::string CharacterInfoCardBase::GetCardBackgroundUrl(bool allowLocalRender, bool useTransparentImage) const {
    std::string url;
    // A local render is preferred to the configured picture. The url is used only when the call
    // succeeds.
    if (allowLocalRender && CharacterRenderer::TryGetRenderUrl(*CharacterInfoData, url, useTransparentImage))
        return url;
    auto config = CharacterInfoData->CharacterConfig();
    // Each test protects the next one, and any gap on the way to the thumbnail gives an empty
    // address.
    if (!config || !config->display || config->display->thumbnail.IsEmpty()) return "";
    return config->display->GetNFTCardUrl(useTransparentImage);
}

// ---- sale

void CharacterInfoCardBase::ShowEndSellPopup(const std::string& eventName, const std::string& context) {
    using marketplace::MarketplaceTabs;
    // The same section name goes to analytics and to the pop-up, so that both name the champs tab.
    std::string section = MarketplaceTabs::ToUIString(MarketplaceTabs::CHAMPS);
    marketplace::MarketplaceDeListingBi().EndSaleBi(eventName, bi::BiConstants::CLICK, "end_sale", *CharacterInfoData,
                                                    section, context);
    marketplace::ConfirmEndSellPopUp::Open(CharacterInfoData, eventName, section);
}

std::string CharacterInfoCardBase::GetWalletAddress(bool truncateAddress) const {
    constexpr size_t Shown = 3;
    auto config = CharacterInfoData ? CharacterInfoData->CharacterConfig() : nullptr;
    std::string address = config ? config->ownerAddress.Str() : "";
    // Up to six characters stay whole, since the two ends would already cover them. "abcdefgh"
    // becomes "abc...fgh", while "abcdef" is returned unchanged.
    if (!truncateAddress || address.size() <= 2 * Shown) return address;
    return address.substr(0, Shown) + "..." + address.substr(address.size() - Shown);
}

void CharacterInfoCardBase::ShowToast(const Ref<SceneObject>& parent, const std::string& message) {
    // Handing over toastInstance_ lets HideToast later reach the toast that was put up.
    Toast::ShowOnce(toastInstance_, toast, parent, message);
}

void CharacterInfoCardBase::HideToast() {
    if (toastInstance_) toastInstance_->Delete();
}

}
