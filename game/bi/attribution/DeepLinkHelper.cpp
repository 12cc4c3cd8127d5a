/*
 * Reports the campaign stored on the device to the analytics server, and writes the invitations
 * that players share. GetInviteLink puts the message together, fills its placeholders and ends it
 * with a link from GetBranchLink. That link's address is made locally from an alias, while the
 * service is asked to register the same alias in the background. Both requests are sent without
 * waiting, and their answers are only logged.
 */
#include "game/bi/attribution/DeepLinkHelper.h"

#include "engine/crypto/Hash.h"
#include "game/api/NetworkManager.h"
#include "game/api/QueryUtil.h"
#include "game/authentication/ReferralRewards.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/Links.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/core/configuration/LinkAttribution.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"

namespace bi {

using gameContent::RewardType;

namespace {

constexpr const char* Tag = "DeepLinkHelper";
constexpr const char* AppShareChannel = "app_share";
constexpr const char* AliasSeparator = "_DZ_";

// Replaces each reward placeholder with its amount and label. A reward of 0 or less leaves nothing
// in its place, label included.
std::string FillRewards(std::string text, const authentication::ReferralRewards& rewards) {
    // Read ahead of the table because it is used twice, as the amount and to choose between
    // "Ticket" and "Tickets".
    float tickets =
        rewards.GetRefereeReward(RewardType::VirtualCurrency, GameConfigManager::Instance->GetTicketCurrency());
    const std::tuple<const char*, float, const char*> placeholders[] = {
        {"{C}", rewards.GetRefereeReward(RewardType::DepositCurrency), "${0} Cash, "},
        {"{BC}", rewards.GetRefereeReward(RewardType::BonusCurrency), "${0} Bonus Cash, "},
        {"{VC}", rewards.GetRefereeReward(RewardType::VirtualCurrency, "TCOIN"), "{0} Coins, "},
        {"{VT}", tickets, tickets > 1 ? "{0} Tickets" : "{0} Ticket"}};
    for (auto [placeholder, amount, format] : placeholders)
        text = Replace(text, placeholder, amount > 0 ? Fill(format, amount) : "");
    return text;
}

}

void DeepLinkHelper::SendUTMData() {
    auto data = ReaderWriter::GetData<std::optional<UTMData>>(Constant::UTM_DATA);
    // Nothing is sent without stored data or while the device's id is still 0 or below.
    if (!data || DeviceUtils::GetZandorDeviceId() <= 0) return;
    const BiConfig& config = GameConfigManager::Instance->configData->GetBiConfig();
    // An analytics address in Links takes precedence over the one in the configuration.
    const std::string& host = Links::Current->analytics.empty() ? config.url : Links::Current->analytics;
    std::string url =
        api::QueryUtil::AddQueries(fmt::format("{}/app/{}/adjust/app/attributionCallback", host, config.appId),
                                   {{"utmSource", data->utmSource.Str()},
                                    {"utmCampaign", data->utmCampaign.Str()},
                                    {"utmMedium", data->utmMedium.Str()},
                                    {"utmContent", data->utmContent.Str()},
                                    {"strellAppId", config.appId},
                                    {"strellAppToken", config.appToken},
                                    {"strellAppSpecificIdentifier", DeviceUtils::GetDeviceID()},
                                    {"utmInstallSource", data->utmInstallSource.Str()},
                                    {"utmBranchMatchId", data->utmBranchMatchId.Str()},
                                    {"utmLinkClickId", data->utmLinkClickId.Str()}});
    auto log = [](const api::NetworkResponse& answer) {
        CustomLogger::Log(Tag, Fill("Attribution sent: {0} {1}", answer.isSuccess, answer.data));
    };
    api::NetworkManager::Instance->StartWebRequest(url, api::WebRequestMethod::GET, nullptr, log, {}, {},
                                                   api::Privacy::Sensitive);
}

std::string DeepLinkHelper::GetInviteLink(const std::string& userid, const std::string& username,
                                          const std::string& referMsg, int64_t challengeTimeRemaining,
                                          bool shareAccessCode, const std::string& accessCode) {
    const IRemoteConfigService& settings = GameServices::RemoteConfig();
    std::string text =
        shareAccessCode ? Fill(settings.GetString(RemoteConfig::SHARE_ACCESS_CODE_MESSAGE), accessCode) : "";
    // A given referMsg replaces the usual text but not the access code's message, which stays in
    // front.
    text += referMsg.empty() ? settings.GetString(RemoteConfig::INVITE_TEXT) : referMsg;
    auto rewards = authentication::UserService::GetReferralRewardData();
    // Placeholders are filled only now, so they work in the usual text, in a given message and in
    // the access code's message alike.
    text = FillRewards(Replace(text, "{R}", username), rewards);
    // {T} is filled with whole hours from milliseconds: 172,800,000 / 3,600,000 gives 48. With at
    // least one second remaining, the text opens with the time left instead.
    if (challengeTimeRemaining < 1)
        text = Replace(text, "{T}", std::to_string(rewards.allowedTimeToAddReferralCode / 3'600'000));
    else
        text = "Valid for " + getDayOrHourString(challengeTimeRemaining) + text;
    // The user's id serves as the link's content too, which makes the alias depend on the player.
    // The username is appended after "?" as it is.
    return text + GetBranchLink("invites", "InviteTrigger", userid, AppShareChannel, userid, username) + "?" + username;
}

// Takes seconds and rounds down to the largest unit that fits: 7,199 gives "1 hours!", as units
// are not put in the singular.
std::string DeepLinkHelper::getDayOrHourString(int64_t remainingTime) {
    constexpr int64_t Minute = 60, Hour = 60 * Minute;
    // Days begin at 73 hours, not 72: 262,800 seconds give "3 days!", while one second less gives
    // "72 hours!".
    if (remainingTime >= 73 * Hour) return fmt::format("{} days!", remainingTime / (24 * Hour));
    if (remainingTime >= Hour) return fmt::format("{} hours!", remainingTime / Hour);
    if (remainingTime >= Minute) return fmt::format("{} mins!", remainingTime / Minute);
    return fmt::format("{} secs!", remainingTime);
}

// The address comes back at once, whether or not the service accepts the link; its reply doesn't
// change the result.
std::string DeepLinkHelper::GetBranchLink(const std::string& feature, const std::string& campaign,
                                          const std::string& content, const std::string& channel,
                                          const std::string& userid, const std::string& username) {
    // Made once and used for both the request and the address. A second call could draw another
    // number, and the address would then not match the registered link.
    std::string alias = CreateCanonicalString({content, feature, campaign, channel}, userid);
    DeepLinks::NewLink link{.canonicalIdentifier = alias,
                            .metadata = {{"utm_source", feature},
                                         {"utm_campaign", campaign},
                                         {"utm_medium", channel},
                                         {"utm_content", content},
                                         {"referral_code", username}},
                            .alias = alias,
                            .feature = feature,
                            .channel = channel};
    (*DeepLinks::Current)->RequestShortUrl(link, [](const std::string& url) {
        CustomLogger::Log(Tag, "Branch URL = " + url);
    });
    return CreateBranchLink(alias);
}

std::string DeepLinkHelper::CreateCanonicalString(const std::vector<std::string>& parts, const std::string& userid) {
    // For user "42" and parts "a" and "b" the hash is taken of "42_DZ_a_DZ_b". Equal texts give
    // the same first five digits, so only the number at the end tells their links apart.
    return CreateMD5(userid + AliasSeparator + Join(parts, AliasSeparator)).substr(0, 5) +
           std::to_string(Chance().Range(1, 100));
}

// Joins the two without a separator, so the configured address has to bring its own final slash.
std::string DeepLinkHelper::CreateBranchLink(const std::string& alias) {
    return GameConfigManager::Instance->GetShareLinkUrl() + alias;
}

// 32 hexadecimal digits in capitals, of which the alias uses the first five.
std::string DeepLinkHelper::CreateMD5(const std::string& input) { return HexUpper(Md5(input)); }

}
