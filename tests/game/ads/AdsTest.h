/*
 * Sets up what the tests of video ads share: a scripted report endpoint, audio players, a fake
 * video network and an initialised AdsHandler. Watch starts an ad and ends collects its outcome
 * once the app has run.
 */
#pragma once

#include "engine/ui/Label.h"
#include "game/ads/AdsHandler.h"
#include "game/ads/video/FakeVideoNetwork.h"
#include "game/core/audio/AudioManager.h"
#include "tests/game/rewards/RewardsTest.h"

namespace ads {

/// A player whose lobby has just opened the video network.
class AdsTest : public rewards::RewardsTest {
protected:
    AdsTest() {
        // Scripted before the app runs; a test can override it with a later line.
        app.web.On("POST", "/rewardedVideo", {.status = 200});
        SceneObject::Make()->Add<AudioManager>([](AudioManager& audio) {
            audio.sfxPlayer = SceneObject::Make("Sounds", &audio.Owner())->Add<AudioSource>();
            audio.musicSource = SceneObject::Make("Music", &audio.Owner())->Add<AudioSource>();
        });
        AdsHandler::Instance()->Initialise();
        app.Run(1);
    }

    /// Asks for one, and notes how it ends.
    void Watch(VideoNetwork::Parameters extra = {}) {
        AdsHandler::Instance()->ShowAdd(
            "shop_item", "shop_item_purchase", [this](EAdFinishedState state) { ends.push_back(state); },
            std::move(extra));
    }
    // Counts the reports sent since the start of the test, answered or not.
    size_t Reports() const {
        return std::ranges::count_if(app.web.requests,
                                     [](const auto& request) { return Contains(request.url, "/rewardedVideo"); });
    }

    // A member initialiser runs before the constructor's body, so the fake is in use before
    // AdsHandler is initialised.
    std::shared_ptr<FakeVideoNetwork> videos = FakeVideoNetwork::Use();
    std::vector<EAdFinishedState> ends;
};

}
