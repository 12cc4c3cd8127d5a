/*
 * Nests two templates: the collection goes into the address, and the address goes into the link
 * format with both texts.
 */
#include "game/marketplace/spare/BuyMoreChampsHyperlink.h"

#include "game/common/remoteconfig/Constant.h"
#include "game/ui/widgets/OpenTextHyperlink.h"

namespace marketplace {

void BuyMoreChampsHyperlink::OnCreated() {
    std::string collection = Fill(Constant::OPENSEA_COLLECT_LINK(), Constant::OPENSEA_RALVANTO_GENESIS);
    Get<OpenTextHyperlink>()->SetText(Fill(OpenTextHyperlink::LINK_FORMAT, LINK_TEXT, collection, LINK_DESC));
}

}
