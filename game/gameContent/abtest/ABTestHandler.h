#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/data/Enum.h"
#include "engine/event/Event.h"
#include "engine/routine/Routine.h"
#include "game/common/lifetime/Singleton.h"
#include "game/gameContent/abtest/ServerABTestUseCase.h"

namespace core {

/// What a group of tests is about.
ENUM(ServerAbtestCategory, shop_items)

/// Knows in which variant of which test the player is, by the server and by the remote settings, and tells analytics.
///
///     if (auto* test = ABTestHandler::Instance()->GetDataForServerSideAbtest("BotTest")) Use(test->Data);
class ABTestHandler : public Singleton<ABTestHandler> {
public:
    /// The server's tests have come. The lookups below follow right after it.
    static inline Global<Event<const ServerABTestVariantDataList&>> OnAbTestConfigured;

    /// "baseline" or "Variant2" by the test's key.
    OrderedMap<std::string, std::string> ourABTestVariationsWithStringValue;
    ServerABTestUseCase serverABTestUseCase;

    ABTestHandler();

    /// A part of the start-up. Without a network it reports only when a retry has ended.
    Routine Configure(std::function<void(bool)> OnComplete);
    /// For a list that came with the sign-in.
    void SaveABTestVariantDataToDisk(const ServerABTestVariantDataList& list) {
        serverABTestUseCase.SaveABTestVariantDataToDisk(list);
    }
    void PopulateLocalDictAndUpdateBiDict(const ServerABTestVariantData& test, const char* source);

    /// Null when the player isn't in this test.
    const ServerABTestVariantData* GetDataForServerSideAbtest(const std::string& key) const {
        return serverABTestUseCase.serverAbTestData.Find(key);
    }
    /// Tests that the device itself would draw. There are none.
    const ServerABTestVariantData* GetDataFor(const std::string& /*key*/) const { return nullptr; }

    /// "7,9": what the shop offers to the player.
    std::string GetAllGroupIdsByCategory(const std::string& category) const;
    void SaveGroupIdsForShop(const std::string& groupids);
    /// Since the shop last saved its groups.
    bool CheckIfABTestVariantChanged(ServerAbtestCategory category) const;

private:
    void AddRemoteTests();
    void TellAnalytics() const;
    std::optional<int> GetEconomyVariant() const;
};

}
