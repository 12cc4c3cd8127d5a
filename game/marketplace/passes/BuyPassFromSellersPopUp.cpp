/*
 * Runs a popup that lists the sellers of one pass type and category and hands the choice to the
 * purchase popup. Open makes it from the registered template, ShowSellersOf stores what is wanted
 * and starts the pages, and each answer is sieved into sellers_, from which RowAt fills the rows.
 * The chosen pass waits in buyingFromSellerInfo_ until hiding has completed and OnHideComplete
 * sends it on.
 */
#include "game/marketplace/passes/BuyPassFromSellersPopUp.h"

#include "engine/ui/Widgets.h"
#include "game/character/CharacterModelInfo.h"
#include "game/character/CharactersModelInfoUseCase.h"
#include "game/character/NftExtensions.h"
#include "game/marketplace/bi/MarketplaceBuyFlowBi.h"
#include "game/marketplace/buy/MarketplaceItemPurchasePopupBase.h"
#include "game/marketplace/page/MarketplaceTabs.h"
#include "game/marketplace/passes/SellerPassInfoItem.h"
#include "game/rewards/popups/PopupChain.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/theme/CollectionHue.h"
#include "game/wallet_and_xp/currency/PassConfig.h"

namespace marketplace {

using character::CharacterModelInfo;
using character::CharactersModelInfoUseCase;

namespace {

std::string TitleOf(const std::string& type) {
    if (!CharacterModelInfo::IsPassType(type)) return "BUY Unknown Pass?";
    // Reached only by known pass types, and each of them other than MINT_PASS gets the gear
    // wording.
    return type == "MINT_PASS" ? "BUY CHAMP\nRECRUIT PASS?" : "BUY GEAR\nRECRUIT PASS?";
}

}

void BuyPassFromSellersPopUp::Register() {
    Templates::Register(Template, [] {
        AreaHue hue(inventory::CollectionHue::Market);
        auto made = MakeFeaturePopup<BuyPassFromSellersPopUp>(
            "PassSellers", {.title = " ", .close = true},
            [](BuyPassFromSellersPopUp& popup, PopupCard& card) { popup.Fill(card); });
        return Ref<SceneObject>(&made->Owner());
    });
}

void BuyPassFromSellersPopUp::Fill(PopupCard& card) {
    title = card.title;
    cardBackground = Icon(Centered(card.body), "", 140);
    SceneObject& room = FixSize(Column(card.body), {-1, 620});
    list = LongList(room, {.itemHeight = 150, .item = {.gap = 12, .inset = 14, .color = Tone::Back()}},
                    SellerPassInfoItem::Fill);
    pages = room.Add<ListingPages>([&](ListingPages& made) { made.scrollRect = list->Get<ScrollView>(); });
    toast =
        character::Toast::MakeTemplate(Pin(MakeWidget<Rect>("Remarks", room)->Owner(), {0.5f, 0}, {420, Touchable}));
}

void BuyPassFromSellersPopUp::Open(const std::string& type, const std::string& category) {
    auto popup = rewards::InstantiatePopup<BuyPassFromSellersPopUp>(Template);
    // If no popup could be made, the call ends quietly and nothing opens.
    if (popup) popup->ShowSellersOf(type, category);
}

void BuyPassFromSellersPopUp::OnCreated() {
    list->Init(0, WhileAlive(this, &BuyPassFromSellersPopUp::RowAt));
    // Reads passType_ at each request rather than now, since ShowSellersOf sets it only after the
    // popup has been made.
    pages->request = [this](int page, ListingPages::Answer onAnswer) {
        CharactersModelInfoUseCase::Instance()->FetchMarketplaceData(std::move(onAnswer), page, passType_,
                                                                     ListingPages::PageSize);
    };
    pages->OnLoading.Add(this, &BuyPassFromSellersPopUp::OnLoading);
    pages->OnLoaded.Add(this, &BuyPassFromSellersPopUp::PopulateMarketplaceData);
    // The event is shared by all seller rows and not tied to this popup's list, so the handler
    // checks for itself whether it should still react.
    SellerPassInfoItem::BuyButtonClicked->Add(this, &BuyPassFromSellersPopUp::OnSellerPassInfoItemBuyClicked);
}

void BuyPassFromSellersPopUp::ShowSellersOf(const std::string& type, const std::string& category) {
    // Type and category must be in place before the pages begin: the request reads the one and the
    // sieving of its answer the other.
    passType_ = type;
    passCategory_ = category;
    title->text = TitleOf(type);
    SetSprite(cardBackground, wallet_and_xp::PassConfig::SharedIcon(type));
    Show(0);
    pages->Begin();
}

void BuyPassFromSellersPopUp::OnLoading(int) {
    // While an earlier toast is still there, a further page does not put up a second one.
    if (loadingToast_) return;
    character::Toast::ShowOnce(loadingToast_, toast, toast->Owner().Parent(), "Loading");
    loadingToast_->SetDuration(1);
}

void BuyPassFromSellersPopUp::PopulateMarketplaceData(const character::Items& listings) {
    if (listings.empty()) return;
    // The request names only the type, so the category is picked out here. A page of 20 listings
    // with 3 of the wanted category adds 3 rows, and a page without a match adds none.
    std::ranges::copy_if(listings, std::back_inserter(sellers_),
                         [this](const auto& pass) { return pass->GetNftCategory() == passCategory_; });
    // The total over all pages, as in the report below: 4 sellers from before and 3 new ones make
    // 7.
    list->SetCount(static_cast<int>(sellers_.size()));
    MarketplaceBuyFlowBi().SendMarketplaceViewOpen(MarketplaceTabs::ToUIString(MarketplaceTabs::PASSES),
                                                   NftExtensions::GetNftIds(sellers_),
                                                   static_cast<int>(sellers_.size()));
}

Ref<ListItem> BuyPassFromSellersPopUp::RowAt(int index) {
    auto item = list->NewItem(LongListItem);
    item->Get<SellerPassInfoItem>()->Initialize(sellers_[index]);
    return item;
}

void BuyPassFromSellersPopUp::OnSellerPassInfoItemBuyClicked(const character::Item& record) {
    // Once hiding has begun, another tap must not open a second purchase popup or change the
    // choice.
    if (isLeaving_) return;
    // Kept before Hide is called, because OnHideCompleted reads it.
    buyingFromSellerInfo_ = record;
    MarketplaceItemPurchasePopupBase::Open(record, MarketplacePurchaseState::Unowned);
    Hide(0);
}

void BuyPassFromSellersPopUp::Hide(float delay) {
    // The first call sets the flag and starts the hiding; later ones do nothing, so a tap on a
    // seller followed by the close button hides the popup once.
    if (!std::exchange(isLeaving_, true)) PopupBase::Hide(delay);
}

void BuyPassFromSellersPopUp::OnHideCompleted() {
    // Copied into a local so that the event after Close does not depend on a member of the popup.
    character::Item chosen = buyingFromSellerInfo_;
    Close();
    (*OnHideComplete)(chosen);
}

}
