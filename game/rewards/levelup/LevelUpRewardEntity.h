#pragma once

#include "engine/render/Texture.h"
#include "engine/ui/CanvasGroup.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/wallet_and_xp/data/UserXPResponse.h"

namespace profile {

/// The card of one prize of a new level.
class LevelUpRewardEntity : public Component {
public:
    Ref<Image> icon;
    Ref<Label> title, subTitle;
    bool showSubTitle = true;
    Ref<engine::CanvasGroup> CanvasGroup;
    Vec2 defaultIconSize{80, 80}, ticketIconSize{88, 88}, lootBoxIconSize{96, 96};

    /// The placeholder shows until the prize's own picture has come.
    void UpdateUI(const wallet_and_xp::LevelReward& levelReward, std::shared_ptr<Texture> placeHolder);
    void SetTitle(std::string text) { title->text = std::move(text); }
    /// An empty one is hidden.
    void SetSubtitle(std::string text);

private:
    void ShowItem(const wallet_and_xp::LevelReward& levelReward);
    void ShowCurrency(const wallet_and_xp::LevelReward& levelReward);
};

}
