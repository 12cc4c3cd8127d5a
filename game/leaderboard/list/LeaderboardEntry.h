#pragma once

#include <array>

#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Label.h"
#include "game/leaderboard/data/Leaderboard.h"
#include "game/ui/widgets/InlineTextSpriteData.h"

namespace profile {
class OthersProfilePicUpdater;
}

namespace leaderboard {

class LeaderboardEntryReward;

/// One player's row. It asks for his picture only when it comes into sight.
class LeaderboardEntry : public Component {
public:
    struct Gradient {
        Color top, bottom;
    };

    /// It may carry a `UIGradient`.
    Ref<Image> background;
    bool useRankBG = true, useTopRankIcons = true;
    Ref<Image> rankBG, topRankImage;
    Ref<profile::OthersProfilePicUpdater> picture;
    Ref<Label> rankText, nameText, amountText;
    /// For the ranks 1 to 3.
    std::array<std::shared_ptr<Sprite>, 3> topRankBGs;
    std::array<Gradient, 3> topRankGradients;
    Gradient selfColorGradient;
    InlineTextSpriteData winningAmountSpriteData;
    /// Only the pinned row has one.
    Ref<Button> playButton;
    Ref<LeaderboardEntryReward> reward;
    Color selfEntryRankBgColor, defaultTextColor{0, 0, 0, 1}, selfTextColor{1, 1, 1, 1};

    /// The user entry is the row that stands in for a player who isn't listed.
    void Initialize(const LeaderboardItem& item, Ref<Rect> viewPort, bool isUserEntry);
    /// Normal: a picture is asked for without the delay.
    void ScrollUpdated(bool isNormal);
    void LoadProfilePicture(float delay);

private:
    void ShowRank();
    void ShowRewards();
    void Paint();
    bool HasItsPicture() const;

    LeaderboardItem leaderboardItem;
    Ref<Rect> viewPort;
    bool loadPicture = true, normalLoad = false;
    Running pictureDelay_;
};

}
