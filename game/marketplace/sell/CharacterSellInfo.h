/*
 * Declares the champ's version of the sale panel: SellInfoBase leads through the sale and calls
 * the private overrides, while the spawner tells which champ was chosen.
 */
#pragma once

#include "engine/ui/Label.h"
#include "game/marketplace/sell/SellInfoBase.h"

namespace character {
class CharacterSpawner;
}

namespace marketplace {

/// The sale of a champ.
class CharacterSellInfo : public SellInfoBase {
public:
    Ref<Label> characterIdText;

    void Initialize(Ref<character::CharacterSpawner> spawner, const character::Item& champ,
                    const std::string& triggerSource);
    void Reset() override;

private:
    void OnCharacterSelected(const character::Item& champ, bool initialSnap, bool prevCharacterSold);
    // The base calls this after an accepted price change as well as after a new listing.
    void UnequipOnListingComplete(const character::Item& champ) override;
    void OnEndSaleClicked() override;

    void SendViewOpenBi() override;
    void SendListingBi(const char* eventType, const char* eventValue) override;
    void SendEditingBi(const char* eventType, const char* eventValue, const std::string& error) override;
    void SendListingEditClickBi() override;
    void SendPriceTypedBi() override { SendBi("update", "price", "price"); }
    bool IsSelected() const;

    // May be null; then no selection is followed and no champ is unequipped.
    Ref<character::CharacterSpawner> characterSpawner_;
};

}
