/*
 * Builds a popup with one line of text and a link, and without buttons. Make leaves the link's
 * label empty; OnStart fills it from the configured address, and OnHideCompleted tells the caller
 * once the popup is gone.
 */
#include "game/marketplace/spare/SellOnOpenSeaPopUp.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/ui/build/Build.h"
#include "game/ui/widgets/OpenTextHyperlink.h"

namespace marketplace {

Ref<SellOnOpenSeaPopUp> SellOnOpenSeaPopUp::Make() {
    return MakeFeaturePopup<SellOnOpenSeaPopUp>("SellOnOpenSeaPopUp", {.title = "SELL THIS CHAMP", .close = true},
                                                [](SellOnOpenSeaPopUp& popup, PopupCard& card) {
                                                    Write(card.body, "This champ is sold outside the game.", Normal,
                                                          Tone::Dim());
                                                    auto link = Write(card.body, "", Large);
                                                    link->catchesTouches = true;
                                                    popup.openSeaLink = link->Owner().Add<OpenTextHyperlink>();
                                                    card.buttons.SetActive(false);
                                                });
}

void SellOnOpenSeaPopUp::OnStart() {
    // Two fills in a row: the collection goes into the address first, and the finished address
    // then goes into the link text.
    std::string address = Fill(Constant::OPENSEA_COLLECT_LINK(), Constant::OPENSEA_RALVANTO_GENESIS);
    openSeaLink->SetText(Fill(OpenTextHyperlink::LINK_FORMAT, LINK_TEXT, address, LINK_DESC));
}

void SellOnOpenSeaPopUp::OnHideCompleted() {
    // Goes first, so OnHide finds the popup already inactive.
    Owner().SetActive(false);
    if (OnHide) OnHide();
}

}
