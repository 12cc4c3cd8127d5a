#include "game/backend/users/Accounts.h"

namespace backend {

namespace {

constexpr size_t FirstId = 100001;
constexpr size_t ShortestName = 3, LongestName = 20, LongestStem = 14;

constexpr std::array Qualities{"Swift", "Bold", "Lucky", "Mighty", "Clever", "Sunny", "Steady"};
constexpr std::array Animals{"Otter", "Falcon", "Lynx", "Panda", "Gecko", "Heron", "Bison", "Koala", "Marten"};

bool IsNameCharacter(unsigned char character) {
    return character < 128 && (std::isalnum(character) || character == '_');
}

}

Account* Accounts::FindIf(const std::function<bool(const Account&)>& fits) {
    for (auto& [id, account] : *accounts_)
        if (fits(account)) return &account;
    return nullptr;
}

Account* Accounts::FindByPhone(std::string_view phone) {
    return FindIf([&](const Account& account) { return account.User().phone == phone; });
}

Account* Accounts::FindGuest(int32_t deviceId) {
    return FindIf([&](const Account& account) { return deviceId != 0 && account.guestDeviceId == deviceId; });
}

Account* Accounts::FindByName(std::string_view userName) {
    return FindIf([&](const Account& account) { return EqualsIgnoreCase(account.User().userName, userName); });
}

Account& Accounts::Make() {
    std::string id = std::to_string(FirstId + accounts_->Size());
    Account& account = (*accounts_)[id];
    account.appUser.appId = backend_.AppId();
    account.appUser.referralCode = "R" + id;
    account.User().createdAt = account.appUser.createdAt = NowInMilliseconds();
    account.User().id = id;
    account.User().role = "REGULAR";
    account.User().userName = SuggestName(account, "");
    return account;
}

std::string Accounts::SuggestName(const Account& account, std::string_view personsName) {
    std::string stem;
    for (char character : personsName)
        if (IsNameCharacter(character) && stem.size() < LongestStem) stem += character;
    if (stem.size() < ShortestName) {
        size_t number = std::stoul(account.Id()) - FirstId;
        stem = std::string(Qualities[number % Qualities.size()]) + Animals[number % Animals.size()];
    }
    for (int number = 1;; ++number) {
        std::string name = number == 1 ? stem : stem + std::to_string(number);
        Account* owner = FindByName(name);
        if (!owner || owner == &account) return name;
    }
}

bool Accounts::IsValidName(std::string_view userName) {
    return userName.size() >= ShortestName && userName.size() <= LongestName &&
           std::ranges::all_of(userName, IsNameCharacter);
}

bool Accounts::IsListed(const std::set<std::string>& list, std::string_view userId) {
    const Account* account = Find(userId);
    return account && (list.contains(account->Id()) || list.contains(account->User().phone));
}

}
