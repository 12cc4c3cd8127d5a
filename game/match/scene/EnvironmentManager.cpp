/*
 * Applies a court's materials, bounce and friction to the scene and hands its option to the
 * running match. Options arrive once the game services are up; until then the courts hold the ones
 * they were set up with.
 */
#include "game/match/scene/EnvironmentManager.h"

#include "engine/text/Strings.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/match/scene/GameManager.h"
#include "game/match/simulation/CourtCharacteristics.h"
#include "game/match/simulation/GameInstance.h"

namespace match {

void EnvironmentManager::OnStart() { StartRoutine(LoadCharacteristics()); }

Routine EnvironmentManager::LoadCharacteristics() {
    if (!*GameServices::Initialized) co_await Until([] { return *GameServices::Initialized; });
    std::vector<CourtOption> options = CourtCharacteristics::Load();
    // Matched by index; surplus options or courts are left alone. Writing in place keeps
    // courtOption valid if a court was chosen earlier.
    for (size_t i = 0; i < std::min(options.size(), courts.size()); ++i) courts[i].option = options[i];
    CustomLogger::Log("Court characteristics loaded");
    // A court chosen during the wait is not overruled.
    if (!courtOption) SetCourt(defaultCourt);
}

bool EnvironmentManager::SetCourt(int index) {
    if (index < 0 || static_cast<size_t>(index) >= courts.size()) return false;
    const Court& chosen = courts[static_cast<size_t>(index)];
    courtIndex = index;
    // Points into the vector of courts, which must therefore not grow or shrink while a court is
    // in use.
    courtOption = &chosen.option;
    if (Ref<GameInstance> match = GameManager::CurrentGame()) match->court = courtOption;

    if (court) court->materials = {chosen.courtMat};
    if (courtSurroundings) courtSurroundings->materials = {chosen.courtSurroundingsMat};
    if (netBanner) netBanner->materials = {chosen.netBannerMat, chosen.netBannerFlipMat};
    if (groundCollider) groundCollider->material = {chosen.option.bounceValue, chosen.option.frictionValue};
    return true;
}

void EnvironmentManager::UpdateAdBannerMaterial() {
    std::string currency = (*GameConfigManager::Instance)->GetRealCurrencyCode();
    auto map = std::ranges::find(adBannerMaterialMaps, currency, &AdBannerMaterialMap::currency);
    if (map == adBannerMaterialMaps.end()) return;
    for (const auto& banner : adBanners) {
        if (!banner) continue;
        auto isAd = [](const auto& material) { return material && Contains(material->name, "ad_"); };
        auto& slots = banner->materials;
        // Replaces the last slot whose material has "ad_" in its name. The new material needs that
        // in its name too, or a later call will not find the slot.
        if (auto last = std::find_if(slots.rbegin(), slots.rend(), isAd); last != slots.rend()) *last = map->material;
    }
}

}
