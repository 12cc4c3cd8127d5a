#pragma once

#include "game/authentication/AppUser.h"
#include "game/backend/Backend.h"
#include "game/backend/Stored.h"

namespace backend {

struct Account {
    authentication::AppUser appUser;
    /// The device whose credential opens it, as long as it is a guest's; else 0.
    int32_t guestDeviceId = 0;

    authentication::User& User() const { return *appUser.user; }
    const std::string& Id() const { return appUser.user->id; }
};
RECORD(Account, appUser, guestDeviceId)

/// Every user there is.
class Accounts : public Service {
public:
    explicit Accounts(Backend& backend);

    // Null when there is none.
    Account* Find(std::string_view userId) { return accounts_.Find(userId); }
    Account* FindByPhone(std::string_view phone) { return accounts_.FindBy("phone", phone); }
    Account* FindGuest(int32_t deviceId) { return accounts_.FindBy("guest_device", std::to_string(deviceId)); }
    /// In any case.
    Account* FindByName(std::string_view userName) { return accounts_.FindBy("name", ToLower(userName)); }
    bool Contains(std::string_view userId) const { return accounts_.Contains(userId); }

    /// With an id and a name.
    Account& Make();
    /// The address of his picture; the account has only its path, since each start may have another port.
    Text PictureOf(const Account& account) const;
    /// As phones get him: with that address.
    authentication::User Shown(const Account& account) const;

    /// One that nobody else has: made of the person's name where that gives one.
    std::string SuggestName(const Account& account, std::string_view personsName);
    static bool IsValidName(std::string_view userName);

    bool IsBanned(std::string_view userId) const { return IsListed(backend_.GetRules().bannedUsers, userId); }
    bool IsWhitelisted(std::string_view userId) const { return IsListed(backend_.GetRules().whitelisted, userId); }
    /// What a banned user hears.
    static Refusal Banned() { return {403, "user_banned", "This account is banned."}; }

private:
    bool IsListed(const std::set<std::string>& list, std::string_view userId) const;

    Backend& backend_;
    Stored<Account> accounts_;
    Stored<int64_t> lastAccount_{"lastAccount"};
};

}
