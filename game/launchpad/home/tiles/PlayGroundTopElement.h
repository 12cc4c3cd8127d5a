#pragma once

#include <cstdint>
#include <memory>
#include <vector>

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/Namespaces.h"
#include "game/gameContent/EventList.h"

namespace launchpad {

enum class PGTopType : uint8_t { FeaturedCash, FeaturedVirtual, Ad, Invite, AddMoney, Spinner };

/// A small card at the top of a home page: an event, an ad, an invitation, an offer or the daily spinner.
class PlayGroundTopElement : public Component {
public:
    /// For ad and spinner, money, invitation, a cash event, another event.
    std::vector<std::shared_ptr<Sprite>> bgSprites, iconSprites;
    Ref<Image> backgroundImage, iconImage;
    Ref<Label> title, timerText;
    Ref<SceneObject> timerGO;
    /// May be absent.
    Ref<SceneObject> timerIcon;
    int m_UpdateFrequency = 1;

    /// With its index.
    Event<int> OnClicked;
    Event<> onTimerEnd;

    static Ref<PlayGroundTopElement> Make(SceneObject& parent);

    void Initialize(int eventIndex, PGTopType type, std::shared_ptr<gameContent::BattleEvent> eventData = nullptr);
    void PopulateData();
    PGTopType Type() const { return type_; }
    const std::shared_ptr<gameContent::BattleEvent>& EventData() const { return eventData_; }
    void OnClick() { OnClicked(eventIndex_); }

    void SetSpinnerLauncher();
    /// In seconds.
    static int64_t GetRemainTimeToUnlockFreeSpin();
    /// "1h 2m 5s ", without the parts that are 0.
    void ShowTimer(double expirationTime);
    void OnTimerComplete();

private:
    void ShowLook(size_t sprite, std::string text);
    void CountDown(int64_t seconds);

    PGTopType type_{};
    int eventIndex_ = 0;
    std::shared_ptr<gameContent::BattleEvent> eventData_;
    Running timerRoutine_;
};

}
