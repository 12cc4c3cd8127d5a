#pragma once

#include <array>
#include <memory>
#include <string>
#include <vector>

#include "engine/physics/BoxCollider.h"
#include "engine/render/MeshRenderer.h"
#include "game/match/simulation/CourtOption.h"

namespace match {

/// Chooses the court to play on: its looks, and how the ball and the players do there.
class EnvironmentManager : public engine::Component {
public:
    struct Court {
        std::shared_ptr<engine::Material> courtMat, courtSurroundingsMat, netBannerMat, netBannerFlipMat;
        CourtOption option;
    };
    struct AdBannerMaterialMap {
        std::string currency;
        std::shared_ptr<engine::Material> material;
    };
    static constexpr int defaultCourt = 5;

    engine::Ref<engine::MeshRenderer> court, courtSurroundings, netBanner;
    engine::Ref<engine::BoxCollider> groundCollider;
    std::vector<Court> courts;
    std::vector<engine::Ref<engine::MeshRenderer>> adBanners;
    std::vector<AdBannerMaterialMap> adBannerMaterialMaps;

    /// The one in play; null before one was chosen.
    const CourtOption* courtOption = nullptr;
    int courtIndex = defaultCourt;

    /// False, and nothing changes, for an index that no court has.
    bool SetCourt(int index);
    /// The boards around the court advertise the real currency of the build.
    void UpdateAdBannerMaterial();

    void OnStart() override;

private:
    engine::Routine LoadCharacteristics();
};

}
