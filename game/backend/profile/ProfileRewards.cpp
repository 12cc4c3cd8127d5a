#include "game/backend/profile/ProfileRewards.h"

#include "game/common/remoteconfig/RemoteConfig.h"

namespace backend {

ProfileRewards::ProfileRewards(Backend& backend) : wallets_(backend.Get<Wallets>()) {
    paid_.TakeOver("profile-rewards.json");
    Json settings = Backend::ReadContent(Backend::ReadContent("settings/game.json")["defaultRemoteConfig"].AsText());
    reward_ = FromJson<decltype(reward_)>(settings[RemoteConfig::profile_completion_reward]);
}

void ProfileRewards::PayIfComplete(const authentication::User& user) {
    if (!reward_ || user.profileImage.IsEmpty() || !user.IsProfileComplete() || paid_.Contains(user.id.Str())) return;
    wallets_.Book(user.id, "profile complete", {.virtuals = {{reward_->CurrencyType, reward_->Amount}}}, "Profile");
    paid_[user.id.Str()] = true;
}

}
