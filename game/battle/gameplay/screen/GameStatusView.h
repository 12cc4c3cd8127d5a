#pragma once

#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/battle/flow/GameResult.h"

namespace battle {

/// The strip that tells how the match has ended, or what it waits for.
class GameStatusView : public Component {
public:
    Ref<Label> statusText;
    Ref<Image> bgImage;
    Color winColor, generalColor;

    /// An empty one changes nothing.
    void ShowMessage(const std::string& message) {
        if (message.empty()) return;
        Show(generalColor);
        statusText->text = message;
    }
    void ShowResult(GameResult result) { Show(result == GameResult::WIN ? winColor : generalColor); }
    void Hide() { Owner().SetActive(false); }

private:
    void Show(Color ground) {
        Owner().SetActive(true);
        bgImage->color = ground;
    }
};

}
