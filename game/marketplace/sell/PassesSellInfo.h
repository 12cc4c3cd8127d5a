/*
 * Declares the pass's version of the sale panel, which adds no state to that of SellInfoBase.
 */
#pragma once

#include "game/marketplace/sell/SellInfoBase.h"

namespace marketplace {

/// The sale of a pass.
class PassesSellInfo : public SellInfoBase {
private:
    void OnEndSaleClicked() override;
    void SendEditingBi(const char* eventType, const char* eventValue, const std::string& error) override;
    void SendListingEditClickBi() override;
};

}
