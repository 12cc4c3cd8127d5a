#pragma once

#include "game/backend/champs/Prices.h"
#include "game/backend/champs/Treasury.h"

namespace backend {

/// What champs wear: their slots, and the gear's grades.
class Wardrobe : public Service {
public:
    explicit Wardrobe(Backend& backend);

private:
    WebResponse Unlock(const Call& call);
    WebResponse Equip(const Call& call);
    WebResponse Unequip(const Call& call);
    WebResponse Upgrade(const Call& call);

    /// Unless he is for sale, when nothing about him may change.
    Json& ChampOf(const Call& call);
    /// His slot for this kind of gear. Refuses one that the champ lacks or may not use yet.
    Json& SlotFor(Json& champ, const std::string& gearSubType) const;
    WebResponse Changed(const std::vector<const Json*>& items) const;

    Collections& collections_;
    Prices& prices_;
    Treasury& treasury_;
};

}
