#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/ui/popup/PopUpConfig.h"
#include "game/ui/widgets/LoadingButton.h"
#include "game/wallet_and_xp/boosters/IBoosterDriver.h"
#include "game/wallet_and_xp/boosters/StoredBoost.h"
#include "game/wallet_and_xp/data/VirtualWallet.h"

namespace wallet_and_xp {

/// The card that sells a boost of experience or of coins, and counts down while one runs. Only the server multiplies.
class Booster : public Component {
public:
    static constexpr const char* TICKET = "\"Icon Ticket\"";
    static constexpr const char* VIRTUALCOIN = "\"Icon Cash Coin\"";
    static constexpr const char* TIMER = "\"Icon Timer\"";

    std::function<void()> onTimerEnd;
    std::shared_ptr<Sprite> m_enableSprite, m_disableSprite;
    gameContent::RewardType m_type{};
    /// Says what the boost does.
    Ref<Label> m_activeText;
    Ref<SceneObject> m_BuyTitle;
    /// Also shows the countdown.
    Ref<Label> m_price;
    Ref<Label> m_duration;
    PopUpConfig _outOfCoins, _outOfTickets;
    Ref<LoadingButton> m_buttonLoading;
    Ref<Image> m_smallButtonImage;

    /// A whole card.
    static Ref<Booster> Make(SceneObject& parent, gameContent::RewardType type);

    void OnClick();
    void OnCreated() override;
    void OnEnabled() override;

private:
    bool IsXp() const { return m_type == gameContent::RewardType::XPMultiplier; }
    const char* BiValue() const { return IsXp() ? "xp_booster" : "coin_booster"; }
    const StoredBoost& Stored() const { return StoredBoost::Of(m_type); }

    void OnWallet(const std::vector<VirtualWallet>&) { Refresh(); }
    void Refresh();
    void ShowIdle();
    void ShowCountdown();
    void ApplyDailyWindow();
    BoosterData MakeRequest() const;
    Routine Purchase();
    void Report(const char* type, const char* value, const char* context, const char* source) const;

    Ref<IBoosterDriver> boosterDriver_;
    /// None when it isn't for sale.
    std::optional<BoosterPrice> priceData_;
    int64_t boosterDuration_ = 0;
    int32_t multiplier_ = 0;
    bool isBuying_ = false;
    Running countdown_;
};

}
