/*
 * Keeps the last known refill times of the tickets and fetches new ones when the next ticket is
 * due. UpdateEnergy decides whether to ask, Ask sends the call, and a good answer goes through
 * SetRegenInfo into the player's wallet before the caller hears of it. The stored info and the
 * flag of a call under way are shared by all who use the service.
 */
#include "game/wallet_and_xp/energy/EnergyService.h"

#include "game/api/CallServer.h"
#include "game/authentication/UserService.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/time/TimeUtility.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/Wallet.h"

namespace wallet_and_xp {

namespace {

constexpr const char* Tag = "EnergyService";
constexpr const char* RefreshTag = "EnergyRefresh";
/// The end of the year 9999, and of all dates.
constexpr int64_t LastSecond = 253'402'300'799;

}

std::optional<int64_t> EnergyService::NextRegenTime() const {
    if (!regenInfo_ || !regenInfo_->NextRegenTime) return std::nullopt;
    // The clamp keeps the later date conversion and subtraction in range: -5 becomes 0, and
    // anything past the year 9999 becomes its last second.
    return std::clamp<int64_t>(*regenInfo_->NextRegenTime, 0, LastSecond);
}

void EnergyService::SetRegenInfo(std::optional<EnergyRegenInfo> regenInfo) {
    regenInfo_ = std::move(regenInfo);
    std::optional<int64_t> next = NextRegenTime();
    if (!next) return CustomLogger::Log(RefreshTag, regenInfo_ ? "Next regen time is null" : "regenInfo data is null");
    std::string left = TimeUtility::GetShortEndTimeString(DateTime::FromUnixSeconds(*next), false);
    CustomLogger::Log(Tag, fmt::format(" Next regen time: {} {}", *next, left));
    CustomLogger::Log(Tag,
                      " Regen rate: " + (regenInfo_->CurrentRegenRate ? ToText(*regenInfo_->CurrentRegenRate) : ""));
}

int64_t EnergyService::GetTimeLeftInSeconds() const {
    if (std::optional<int64_t> next = NextRegenTime()) return *next - TimeUtility::GetServerTime();
    CustomLogger::Log(RefreshTag, "Regen info is null");
    return 0;
}

void EnergyService::UpdateEnergy(std::function<void(int64_t)> callback) {
    // An empty optional compares as less than any number, so with no known time the server is
    // asked at once.
    if (NextRegenTime() > TimeUtility::GetServerTime())
        return CustomLogger::Log(Tag, "Not yet time to request for energy tickets.");
    if (!requestSent_ && authentication::UserService::IsRegisteredUser()) Ask(std::move(callback));
}

// An answer that a push has overtaken may tell of the tickets before a fee.
void EnergyService::Ask(std::function<void(int64_t)> callback) {
    // Stays set while Ask repeats itself, so UpdateEnergy can't start a second call in between.
    requestSent_ = true;
    auto pushes = [] { return UserWalletUseCase::Instance()->pushes; };
    api::UserCall call("character", fmt::format("platform/{}/refreshTickets", DeviceUtils::GetPlatformCode()),
                       Constant::API_SOURCE_TICKET_MECHANIC);
    api::CallServer<EnergyRegenInfo>(call, nullptr, [=, this, before = pushes()](int64_t code, const auto& regenInfo) {
        // The count of pushes was taken when the call was made. If it has moved, this answer is
        // dropped and a new call takes a new count.
        if (regenInfo && pushes() != before) return Ask(callback);
        if (regenInfo)
            Guarded(Tag, [&] {
                SetRegenInfo(regenInfo);
                UpdateTicketWallet();
            });
        // Cleared before the callback, which may then call UpdateEnergy again, and also after a
        // failed answer, or no later call would be sent.
        requestSent_ = false;
        if (callback) callback(code);
    });
}

void EnergyService::UpdateTicketWallet() const {
    // Without both numbers the wallet keeps the tickets it has.
    if (!regenInfo_ || !regenInfo_->Amount || !regenInfo_->Capacity) return;
    Wallet::Instance()->SetVirtualWallet({.Amount = int32_t(*regenInfo_->Amount),
                                          .Capacity = int32_t(*regenInfo_->Capacity),
                                          .CurrencyType = regenInfo_->CurrencyType},
                                         true);
}

}
