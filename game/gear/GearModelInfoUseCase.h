#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>

#include "engine/data/OrderedMap.h"
#include "engine/event/Event.h"
#include "game/Namespaces.h"
#include "game/api/NetworkResponse.h"
#include "game/character/ItemList.h"
#include "game/common/lifetime/Singleton.h"

namespace gear {

struct GearModelInfoData;

/// The server calls for gear.
class GearModelInfoUseCase : public Singleton<GearModelInfoUseCase> {
public:
    /// The player got these gear items as a reward.
    static inline Global<Event<const character::Items&>> GearRewardDataReceived;

    using ResponseCallback = std::function<void(const api::NetworkResponse&)>;
    using Templates = OrderedMap<std::string, std::shared_ptr<GearModelInfoData>>;

    // The store has taken the answer to these three when the callback gets it.

    /// From the grade that the player was shown: whoever has paid for the next one already gets it for nothing. Gets
    /// the item as it is now; null on failure.
    void UpgradeGear(const std::string& gearId, int shownGrade, std::function<void(const character::Item&)> onResponse);
    void EquipGearOnCharacter(const std::string& characterId, const std::string& characterType,
                              const std::string& gearId, const std::string& gearSlotId, ResponseCallback onResponse);
    void UnEquipGearFromCharacter(const std::string& characterId, const std::string& characterType,
                                  const std::string& gearId, const std::string& gearSlotId,
                                  ResponseCallback onResponse);

    /// All templates with what has changed since the last time. Gets the HTTP status, and what is on the device when
    /// the fetch failed; 200 without a call when nothing has changed.
    void FetchNftTemplates(std::function<void(int64_t, const Templates&)> callback);

    /// The highest grade that any of the player's gear can reach; none without gear.
    std::optional<int> GetMaxGearGradeCount() const;
};

}
