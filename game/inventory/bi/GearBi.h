#pragma once

#include "game/bi/BiConstants.h"
#include "game/bi/BiEvent.h"
#include "game/gear/GearSubType.h"

namespace character {
struct CharacterModelInfoData;
}

namespace inventory {

/// What the gear screens tell analytics. The event's name says where they stand: on the champ's screen, or, as
/// "inventory_view", in the inventory.
///
///     GearBi().SendGearSlotClickBi(gear::GearCategory::HEAD, *champ);
class GearBi : public BiEvent {
public:
    using Record = character::CharacterModelInfoData;

    explicit GearBi(std::string eventName = BiConstants::NFT_VIEW) : BiEvent(std::move(eventName)) {}

    // The champ's slots.

    void SendGearSlotClickBi(gear::GearCategory slot, const Record& champ);
    /// "popup", "confirm" or "success".
    void SendGearSlotUnlockBi(const Text& eventType, gear::GearSubType slot, const Record& champ);

    // The lists of gear. Empty buttons and an empty event are left out.

    void SendGearTabClickBi(gear::GearCategory currentTab, gear::GearCategory targetTab);
    void SendGearCardClickBi(const Text& eventValue, const Record& gear, const Text& ctaButtons = {},
                             const Text& eventId = {});

    // The popups of one piece.

    void SendManagePopupBi(const Text& triggerSource, const Record& gear, const Text& ctaButtons);
    void SendManagePopupCtaClickBi(const Text& triggerSource, const Record& gear, const Text& ctaButton);
    void SendGearUpgradeBi(const Text& eventType, const Text& eventValue, const Text& triggerSource,
                           const Record& gear);
    void SendGearScrapBi(const Text& eventType, const Text& eventValue, const Text& triggerSource, const Record& gear);

private:
    bool IsOfChampScreen() const { return eventName == BiConstants::NFT_VIEW; }
    const char* Section() const { return IsOfChampScreen() ? "details" : "gear"; }
    /// With what every event of a piece tells of it.
    void SendOfGear(const Record& gear, StrParams texts);
    StrParams UpgradeTexts(const Record& gear) const;
};

}
