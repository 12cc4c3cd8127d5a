#pragma once

#include "engine/ui/Label.h"
#include "game/Namespaces.h"

namespace settings {

/// The address of the player's token wallet, with a button that copies it.
class WalletAddress : public Component {
public:
    Ref<Label> addressText;
    /// Takes the button's place for three seconds.
    Ref<SceneObject> copiedText, copyButton;

    static Ref<WalletAddress> Make(SceneObject& column);

    void Show(const std::string& address);
    void OnClickedCopy();
    void ResetCopyFeedback();

private:
    Routine EnableCopyAction(float seconds);

    Running timer_;
};

}
