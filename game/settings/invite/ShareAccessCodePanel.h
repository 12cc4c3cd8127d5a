#pragma once

#include <string>
#include <vector>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/settings/AccountPanel.h"

namespace ui {
struct Page;
}
namespace api {
struct NetworkResponse;
}

namespace settings {

/// While the game is for invited players only: the code that the player can give away next, and how many he has.
class ShareAccessCodePanel : public AccountPanel {
public:
    /// A cell and its label for each character.
    std::vector<Ref<Image>> charactersImages;
    std::vector<Ref<Label>> currentCharacters;
    Ref<Label> codesAvailableAndTotalCount, descriptionText, buttonText;
    Ref<Button> shareButton;
    Ref<SceneObject> discordLinkSceneObject;

    static void Register();

    void Show() override;
    void Hide() override;
    void Share();
    void OpenDiscordLink();

private:
    struct Codes {
        int total = 0, available = 0;
        std::string active;
    };

    void Build(Page& page);
    void OnCodes(const api::NetworkResponse& response);
    void Render();
    void OnButton() { codes_.available < 1 ? OpenDiscordLink() : Share(); }

    Codes codes_;
};

}
