#pragma once

#include <memory>

#include "game/gameContent/EventList.h"
#include "game/launchpad/spare/home/PGTopCarousel.h"
#include "game/ui/tabs/LaunchpadtabBase.h"

namespace launchpad {
struct LobbyPage;
}

namespace launchpad::platform {

/// The platform's home page, for a game without one of its own: a carousel of offers and featured events above a list
/// of events.
class PlayGroundTab : public LaunchpadtabBase {
public:
    Ref<SceneObject> topContent, bottomContent;
    Ref<PGTopCarousel> topCarousel;
    /// The background is as high as the room between these two.
    Ref<SceneObject> topReference, bottomReference;
    Ref<Rect> bottomBackground;

    static void Fill(LobbyPage& page);

    LaunchpadTabType GetLaunchpadTabType() const override { return LaunchpadTabType::Tab1; }
    UiPage GetUiPage() const override { return UiPage::Playground; }
    void ShowTab(const std::string& triggerSource) override;

    void OnFrame() override;

private:
    void InitView();
    void AddTopElement(PGTopType type, std::shared_ptr<gameContent::BattleEvent> event = nullptr);
    void OnTopElementClicked(int index);
    void OnEventClick(int index) { StartBattle(bottomEvents_.at(index), index); }
    void StartBattle(const std::shared_ptr<gameContent::BattleEvent>& event, int index);

    gameContent::EventList bottomEvents_;
    bool isInitialised_ = false;
};

}
