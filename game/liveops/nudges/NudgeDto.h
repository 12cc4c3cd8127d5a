#pragma once

#include <string>
#include <vector>

#include "engine/data/Record.h"
#include "game/Namespaces.h"

namespace liveops {

/// An item that a nudge may offer. The limit and the end, in seconds from then, count for items that the shop hides.
struct NudgeProductDto {
    /// The store id of a shop's item.
    std::string ProductId;
    int32_t FakePurchaseLimit = 0, FakeExpiryTime = 0;
};
RECORD(NudgeProductDto, (ProductId, "productId"), (FakePurchaseLimit, "fakePurchaseLimit"),
       (FakeExpiryTime, "fakeExpiryTime"))

/// An offer that comes up by itself when its trigger holds. Times are in seconds.
struct NudgeDto {
    std::string NudgeId, TriggerId;
    /// The first that can be offered is.
    std::vector<NudgeProductDto> ProductList;
    /// The lobby's pages, as analytics call them; any page without one.
    std::vector<std::string> PlacementList;
    /// How often it comes in the player's whole life.
    int32_t LifetimeFrequency = 0;
    /// After it, until any nudge comes again, and until this one does.
    int32_t GlobalCoolDownPeriod = 0, LocalCoolDownPeriod = 0;
    /// Until a product that was bought is offered again.
    int32_t PauseTime = 0;
};
RECORD(NudgeDto, (NudgeId, "nudgeId"), (TriggerId, "triggerId"), (ProductList, "product"), (PlacementList, "placement"),
       (LifetimeFrequency, "lifetimeFrequency"), (GlobalCoolDownPeriod, "globalCoolDownPeriod"),
       (LocalCoolDownPeriod, "localCoolDownPeriod"), (PauseTime, "pauseTime"))

struct NudgeTriggerDto {
    std::string TriggerId;
    /// A rule over the player's figures.
    std::string TriggerCriteria;
    /// What analytics get in its place.
    std::string TriggerStringForBi;
};
RECORD(NudgeTriggerDto, (TriggerId, "triggerId"), (TriggerCriteria, "triggerCriteria"),
       (TriggerStringForBi, "triggerStringForBi"))

}
