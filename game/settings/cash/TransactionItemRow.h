#pragma once

#include <string>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/wallet_and_xp/data/WalletLedgerEntry.h"

namespace settings {

/// One line of the ledger.
class TransactionItemRow : public Component {
public:
    Ref<Label> amountText, categoryText, timestampText, typeText, additionText;
    /// The logo of the app that booked it, and its address with "{0}" for the app's id.
    Ref<Image> image;
    std::string imageUrlLink;

    /// Builds it into an item of a list.
    static void Fill(SceneObject& item);

    void Initialize(const wallet_and_xp::WalletLedgerEntry& entry);
    /// The wording for what was traded on the marketplace.
    virtual void ApplyCategoryTextOverrides(const wallet_and_xp::WalletLedgerEntry& entry);

private:
    /// Of the logo that is shown.
    Text appId_;
};

}
