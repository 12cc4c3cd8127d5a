#pragma once

#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/data/Json.h"
#include "game/common/lifetime/ComponentSingleton.h"
#include "game/liveops/nudges/NudgeDto.h"
#include "game/liveops/nudges/ShownProductData.h"
#include "game/liveops/nudges/TriggeredNudgeData.h"

namespace gameContent {
struct ShopItemDto;
}

namespace liveops {

/// Offers an item of the shop by itself when the player's figures meet a rule of the remote settings. An item that the
/// shop hides then shows there for a while, also after a restart.
class NudgeSystemManager : public PersistentComponentSingleton<NudgeSystemManager> {
public:
    /// What is to be known of the player has been loaded.
    bool NudgeSystemReady = false;
    /// Its offer is on the screen.
    bool isNMSPopupVisible = false;

    /// Listens to the lobby, the wallet and the purchases. Once in an app.
    static void Register();

    /// One at most, and only when it is time for it.
    void ShowNudge();
    /// Most figures count on by the value; the number of matches is the value.
    void UpdateTriggerValues(const std::string& key, int64_t value);
    /// The player's figures have changed.
    void SaveUserDataForNudgeJsonLogicData();
    /// A shop's item was bought, by its store id and in seconds of the server's clock.
    void UpdatePauseTime(const std::string& productId, int64_t purchaseTime);
    /// The figures that the rules ask for, by name.
    const Json& UserResourcesForJsonLogic();

protected:
    void Init() override;

private:
    static void ForgetUser(const std::string& nextUserId);

    using Item = std::shared_ptr<gameContent::ShopItemDto>;
    struct Choice {
        NudgeProductDto product;
        Item item;
    };

    void LoadSettings();
    Routine LoadData();
    void ReapplyShownProducts();
    std::vector<const NudgeTriggerDto*> SatisfiedTriggers();
    bool IsDue(const NudgeDto& nudge, int64_t now) const;
    std::optional<Choice> GetNudgeProductDto(const NudgeDto& nudge, int64_t now) const;
    bool CanOffer(const NudgeDto& nudge, const NudgeProductDto& product, const Item& item, int64_t now) const;
    void Show(const NudgeDto& nudge, const NudgeTriggerDto& trigger, const Choice& choice, int64_t now);
    void OnPopupClosed();

    std::vector<NudgeDto> nudgesList_;
    std::vector<NudgeTriggerDto> nudgeTriggersList_;
    /// By nudge, and by product.
    OrderedMap<std::string, TriggeredNudgeData> shownNudgeData_;
    OrderedMap<std::string, ShownProductData> shownStoreProductIds_;
    int64_t globalCooldownTime_ = 0;
    OrderedMap<std::string, int32_t> counters_;
    Json userResources_;
};

}
