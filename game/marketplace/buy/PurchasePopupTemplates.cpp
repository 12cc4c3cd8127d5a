// What the popups of champs and passes for sale are made of.

#include "engine/ui/Widgets.h"
#include "game/character/attributes/CharacterInfoGenerationAttributeView.h"
#include "game/character/attributes/CharacterInfoNameAttributeView.h"
#include "game/character/attributes/CharacterInfoNftIdAttributeView.h"
#include "game/character/attributes/CharacterInfoPassIdAttributeView.h"
#include "game/character/attributes/CharacterInfoPassNameAttributeView.h"
#include "game/character/attributes/CharacterInfoPlayStyleAttributeView.h"
#include "game/character/attributes/CharacterInfoRarityAttributeView.h"
#include "game/character/grades/CharacterGradesInfo.h"
#include "game/inventory/champ/stats/CharacterCosmeticsInfo.h"
#include "game/inventory/champ/stats/CharacterStatsInfo.h"
#include "game/marketplace/buy/MarketplaceChampItemPopup.h"
#include "game/marketplace/buy/MarketplacePassItemPopup.h"
#include "game/rewards/Glitter.h"
#include "game/ui/build/Build.h"
#include "game/ui/theme/CollectionHue.h"

namespace marketplace {

using namespace character;

namespace {

// Widgets are added to the card's body in the order of the calls, so this has to run before the
// rows of the item and FillBottom after them.
void FillTop(MarketplaceItemPurchasePopupBase& popup, PopupCard& card) {
    constexpr float PictureSize = 200;
    popup.title = card.title;
    card.header.SetActive(true);
    SceneObject& banner = Centered(card.body);
    // The wrapper is kept beside the label inside it, so that ShowFace can hide the whole banner
    // when there is no text.
    popup.failedTransactionBanner = &banner;
    popup.failedTransactionBannerText = Pill(banner, "", Tone::Bad());
    SceneObject& frame = FixSize(Row(Centered(card.body), {.color = Tone::Back()}), Vec2(PictureSize));
    // The frame's own background image carries the rarity, and the item's picture lies inside it.
    popup.rarityBGImage = frame.Get<Image>();
    popup.image = Icon(frame, "champs", PictureSize);
}

// Sets the rest of what the base class uses without a check, such as the description, both buttons
// and the processing panel. A template that leaves this out would fail at the first change of
// state.
void FillBottom(MarketplaceItemPurchasePopupBase& popup, PopupCard& card) {
    popup.lineDividerGo = &Divider(card.body);
    popup.descriptionText = Write(card.body, "");
    SceneObject& warning = Centered(card.body);
    Pill(warning, "Insufficient funds to complete this transaction", Tone::Bad(), Small);
    popup.insufficientFundsView = &warning;
    popup.buyButton = Share(Tappable(card.buttons, "", Tone::Gold()));
    // The button starts without words; ShowFace writes them through this label for each state.
    popup.buyButtonText = LabelOf(popup.buyButton);
    // The card's own close button serves as cancel, so the card has to be made with close set, as
    // RegisterPopup does.
    popup.cancel = card.close;
    popup.transactionProcessingPanel = MarketplaceTransactionProcessingPanel::Make(card.content);
    popup.celebration = &rewards::Celebration(card.content);
    popup.celebration->SetSiblingIndex(1);
    // Stays hidden until PlayEffect shows it after a successful purchase.
    popup.celebration->SetActive(false);
}

// Gives the public method Fill the shape of a plain function, which RegisterPopup takes.
void FillChamp(MarketplaceChampItemPopup& popup, PopupCard& card) { popup.Fill(card); }

// Leaves gradesInfo unset, so InitializePopup skips the grades for a pass.
void FillPass(MarketplacePassItemPopup& popup, PopupCard& card) {
    FillTop(popup, card);
    popup.attributeViews = {MakeAttributeRow<CharacterInfoPassNameAttributeView>(Centered(card.body), Normal),
                            MakeAttributeRow<CharacterInfoPassIdAttributeView>(Centered(card.body))};
    FillBottom(popup, card);
}

template <class Popup>
void RegisterPopup(void (*fill)(Popup&, PopupCard&)) {
    // The function pointer is captured by value, because the builder runs long after RegisterPopup
    // has returned.
    Templates::Register(Popup::Template, [fill] {
        // Has to stay a named local: it lives until the popup is built, while a temporary would be
        // gone before the first widget.
        AreaHue hue(inventory::CollectionHue::Market);
        // The blank title is only a start, as ShowFace overwrites it.
        return Ref<SceneObject>(
            &MakeFeaturePopup<Popup>(std::string(TypeName<Popup>()), {.title = " ", .close = true}, fill)->Owner());
    });
}

}

void MarketplaceChampItemPopup::Fill(PopupCard& card) {
    FillTop(*this, card);
    gradesInfo = CharacterGradesInfo::Make(card.body, 36);
    auto name = MakeAttributeRow<CharacterInfoNameAttributeView>(Centered(card.body), Normal);
    SceneObject& facts = Centered(card.body);
    // The name has a line of its own, while rarity, play style and generation share one.
    // InitializePopup hands the item to each view in this list.
    attributeViews = {name, MakeAttributeRow<CharacterInfoRarityAttributeView>(facts),
                      MakeAttributeRow<CharacterInfoPlayStyleAttributeView>(facts),
                      MakeAttributeRow<CharacterInfoGenerationAttributeView>(facts)};
    SceneObject& stats = Column(card.body, {.gap = 8});
    // The seller's row goes into this column too, so hiding statsHolderGo takes the address and
    // its copy button along.
    statsHolderGo = &stats;
    SceneObject& rows = Row(stats, {.gap = 24});
    statsInfo = CharacterStatsInfo::Make(Share(Column(rows)));
    cosmeticsInfo = CharacterCosmeticsInfo::Make(Share(Column(rows)));
    SceneObject& seller = Row(stats, {.gap = 12});
    sellerLabelText = Grow(WriteLine(seller, "", Small, Tone::Dim()));
    copyAddressBtn = IconButton(seller, "copy", Tone::Quiet());
    // Only a template; OnCopyAddressClicked passes it on when there is something to tell.
    toast = Toast::MakeTemplate(card.card);
    FillBottom(*this, card);
}

void MarketplaceChampItemPopup::Register() { RegisterPopup(FillChamp); }
void MarketplacePassItemPopup::Register() { RegisterPopup(FillPass); }

}
