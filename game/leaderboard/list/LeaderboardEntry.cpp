/*
 * Fills one row from a leaderboard item: rank or medal, rewards, name, amount, then colours. The
 * item is stored first, since the Show methods, Paint and the delayed picture load all read it
 * from the member. Pictures go another way: each scroll update checks whether the row is in sight,
 * and LoadProfilePicture then loads at once or after a short delay.
 */
#include "game/leaderboard/list/LeaderboardEntry.h"

#include "engine/routine/Calls.h"
#include "engine/text/Strings.h"
#include "game/authentication/pictures/OthersProfilePicUpdater.h"
#include "game/authentication/pictures/ProfilePic.h"
#include "game/leaderboard/LeaderboardRewardsManager.h"
#include "game/leaderboard/list/LeaderboardEntryReward.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/theme/UIGradient.h"
#include "game/ui/widgets/PinnedSelfList.h"

namespace leaderboard {

namespace {

constexpr float PictureDelay = 0.5f;

bool IsTopRank(int32_t rank) { return rank >= 1 && rank <= 3; }

}

void LeaderboardEntry::Initialize(const LeaderboardItem& item, Ref<Rect> itsViewPort, bool isUserEntry) {
    leaderboardItem = item;
    viewPort = itsViewPort;
    ShowRank();
    ShowRewards();
    nameText->text = StripTags(item.userModel.userName.Str());
    amountText->text = winningAmountSpriteData.GetFormat() + ToText(item.amount);
    if (playButton) {
        bool invites = isUserEntry && item.rank < 1;
        SetVisible(playButton, invites);
        // Has to follow ShowRewards, which may just have switched one of the reward objects on.
        if (invites) reward->DeactivateAllRewards();
    }
    Paint();
    ScrollUpdated(false);
}

void LeaderboardEntry::ShowRank() {
    int32_t rank = leaderboardItem.rank;
    bool hasMedal = useTopRankIcons && IsTopRank(rank);
    // A rank below 1 means unranked and reads "-". The text is set even when a medal hides it.
    rankText->text = rank < 1 ? "-" : ToText(rank);
    SetVisible(rankText, !hasMedal);
    SetVisible(rankBG, useRankBG && !hasMedal);
    SetVisible(topRankImage, hasMedal);
    if (hasMedal) SetSprite(topRankImage, topRankBGs[rank - 1]);
}

void LeaderboardEntry::ShowRewards() {
    auto event = LeaderboardRewardsManager::LoadedEvent();
    // Until an event is loaded the reward cell keeps what it showed.
    if (!event) return;
    size_t prizes = event->CountPrizes(leaderboardItem.rank);
    if (prizes > 1) return reward->SetChallengeEndRewards(leaderboardItem, *event);
    reward->SetSingleReward(leaderboardItem, *event);
    // Comes after SetSingleReward on purpose: it replaces the empty text with the hyphen and the
    // claim caption with the one for no rewards.
    if (prizes == 0) reward->SetNoReward();
}

void LeaderboardEntry::Paint() {
    bool isSelf = leaderboardItem.userModel.IsSelf();
    int32_t rank = leaderboardItem.rank;
    for (const auto& text : {rankText, nameText, amountText, reward->singleReward})
        text->color = isSelf ? selfTextColor : defaultTextColor;

    auto effect = background->Get<UIGradient>();
    // The player's own row is tinted at any real rank, other rows only at ranks 1 to 3. That test
    // also keeps the index rank - 1 below within 0 to 2, as the own row doesn't use it.
    if (!effect || !(isSelf ? rank > 0 : IsTopRank(rank))) return;
    const Gradient& gradient = isSelf ? selfColorGradient : topRankGradients[rank - 1];
    effect->SetEnabled(true);
    effect->m_color1 = gradient.top;
    effect->m_color2 = gradient.bottom;
    background->color = {1, 1, 1, 1};
    if (isSelf && useRankBG) SetColor(rankBG, selfEntryRankBgColor);
}

bool LeaderboardEntry::HasItsPicture() const {
    // loadPicture is true until the first load, so a new row loads even if both addresses are
    // empty. After that only a changed address counts.
    return !loadPicture && picture->CurrentUrl().Str() == leaderboardItem.userModel.profileUrl.Str();
}

void LeaderboardEntry::ScrollUpdated(bool isNormal) {
    normalLoad = isNormal;
    // One corner in the viewport is enough.
    if (CornersInSight(*this, viewPort) > 0) LoadProfilePicture(PictureDelay);
}

void LeaderboardEntry::LoadProfilePicture(float delay) {
    if (HasItsPicture()) return;
    loadPicture = false;
    auto load = [this] {
        // Read when the load runs, not when it is scheduled. A row that gets another item during
        // the delay asks for the new player's picture.
        const std::string& address = leaderboardItem.userModel.profileUrl.Str();
        picture->SetPic(address, false);
        // The player's own picture may be known locally although his item carries no address.
        if (address.empty() && leaderboardItem.userModel.IsSelf())
            picture->SetPic(profile::ProfilePic::Instance()->GetProfilePicInfo());
    };
    if (normalLoad || delay <= 0 || !ActiveAndEnabled()) return load();
    // Further scroll updates neither restart nor double a delay that is already running.
    if (!pictureDelay_.Active()) StartRoutine(pictureDelay_, CallAfter(delay, load));
}

}
