#pragma once

#include <memory>
#include <string>

#include "engine/animation/Animator.h"
#include "engine/render/Sprite.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/match/scene/SceneParts.h"

namespace match {

/// The call of an umpire across the screen, in the look of the side that it is about.
class BannerMessage : public engine::Component, public IBannerMessage {
public:
    // Set by the scene.

    engine::Ref<engine::Animator> animator;
    engine::Ref<engine::Image> backgroundColor, dino;
    std::shared_ptr<engine::Sprite> playerMessage, opponentMessage;
    std::shared_ptr<engine::Sprite> playerDino, opponentDino;
    engine::Ref<engine::Label> bannerText;

    void ShowBanner(const std::string& message, bool playerCall);
    /// Battles have screens of their own for what this says.
    void ShowBanner(const MessageItem& item) override;
    /// In battles only.
    void ShowBattleWinBanner(bool playerWon) override;
    void Hide() override;
};

}
