#pragma once

#include "game/authentication/AppUser.h"
#include "game/backend/Backend.h"
#include "game/backend/StoredFile.h"

namespace backend {

struct Account {
    authentication::AppUser appUser;
    /// The device whose credential opens it, as long as it is a guest's; else 0.
    int32_t guestDeviceId = 0;

    authentication::User& User() const { return *appUser.user; }
    const std::string& Id() const { return appUser.user->id; }
};
RECORD(Account, appUser, guestDeviceId)

/// Every user there is. A pointer to an account holds until the next one is made.
class Accounts : public Service {
public:
    explicit Accounts(Backend& backend) : backend_(backend) {}

    // Null when there is none.
    Account* Find(std::string_view userId) { return accounts_->Find(userId); }
    Account* FindByPhone(std::string_view phone);
    Account* FindGuest(int32_t deviceId);
    /// In any case.
    Account* FindByName(std::string_view userName);

    /// With an id and a name, and not yet saved.
    Account& Make();
    void Save() { accounts_.Save(); }

    /// One that nobody else has: made of the person's name where that gives one.
    std::string SuggestName(const Account& account, std::string_view personsName);
    static bool IsValidName(std::string_view userName);

    bool IsBanned(std::string_view userId) { return IsListed(backend_.GetRules().bannedUsers, userId); }
    bool IsWhitelisted(std::string_view userId) { return IsListed(backend_.GetRules().whitelisted, userId); }
    /// What a banned user hears.
    static Refusal Banned() { return {403, "user_banned", "This account is banned."}; }

private:
    Account* FindIf(const std::function<bool(const Account&)>& fits);
    bool IsListed(const std::set<std::string>& list, std::string_view userId);

    Backend& backend_;
    StoredFile<OrderedMap<std::string, Account>> accounts_{"users.json"};
};

}
