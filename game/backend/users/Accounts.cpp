/*
 * Makes accounts with rising ids, finds free names for them and shows them to others. Names are
 * compared in lower case through an index, so two that differ only in case count as one. Pictures
 * are stored as paths and get the server's address only when they are shown.
 */
#include "game/backend/users/Accounts.h"

namespace backend {

namespace {

constexpr size_t FirstId = 100001;
constexpr size_t ShortestName = 3, LongestName = 20, LongestStem = 14;

constexpr std::array Qualities{"Swift", "Bold", "Lucky", "Mighty", "Clever", "Sunny", "Steady"};
constexpr std::array Animals{"Otter", "Falcon", "Lynx", "Panda", "Gecko", "Heron", "Bison", "Koala", "Marten"};

// Bytes from 128 on are refused first, so letters outside ASCII don't pass, whatever the locale.
bool IsNameCharacter(unsigned char character) {
    return character < 128 && (std::isalnum(character) || character == '_');
}

}

Accounts::Accounts(Backend& backend)
    : backend_(backend),
      accounts_("accounts", {{"phone", [](const Account& account) { return account.User().phone.Str(); }},
                             {"name", [](const Account& account) { return ToLower(account.User().userName.Str()); }},
                             {"guest_device", [](const Account& account) {
                                  return account.guestDeviceId ? std::to_string(account.guestDeviceId) : "";
                              }}}) {
    accounts_.TakeOver("users.json", [this](const Json& old) {
        for (const auto& [id, record] : old.Members()) {
            Account& account = accounts_[id] = FromJson<Account>(record);
            if (Text& picture = account.User().profileImage; !picture.IsEmpty())
                picture = picture->substr(std::min(picture->find("pictures/"), picture->size()));
        }
    });
}

// What a player had is booked under his id, so that of a deleted account never comes back.
Account& Accounts::Make() {
    int64_t& last = lastAccount_["all"];
    // The counter is kept apart from the accounts, so deleting the newest doesn't lower it. With 5
    // as the higher of the two, the next number is 6 and the id 100006.
    last = std::max(last, accounts_.LastNumber()) + 1;
    std::string id = std::to_string(FirstId + last - 1);
    Account& account = accounts_[id];
    account.appUser.appId = backend_.AppId();
    account.appUser.referralCode = "R" + id;
    account.User().createdAt = account.appUser.createdAt = NowInMilliseconds();
    account.User().id = id;
    account.User().role = "REGULAR";
    // Comes after the id is set, because a name without a person's is made from the id.
    account.User().userName = SuggestName(account, "");
    return account;
}

Text Accounts::PictureOf(const Account& account) const {
    const Text& path = account.User().profileImage;
    return path.IsEmpty() ? path : Text(backend_.Url() + "/" + path);
}

authentication::User Accounts::Shown(const Account& account) const {
    authentication::User user = account.User();
    user.profileImage = PictureOf(account);
    return user;
}

// Of a name that many have the small numbers are taken, so the steps become longer.
std::string Accounts::SuggestName(const Account& account, std::string_view personsName) {
    std::string stem;
    for (char character : personsName)
        if (IsNameCharacter(character) && stem.size() < LongestStem) stem += character;
    size_t number = 1;
    if (stem.size() < ShortestName) {
        size_t place = std::stoul(account.Id()) - FirstId;
        // 7 and 9 share no divisor, so 63 accounts in a row get different pairs. Id 100065 is
        // place 64: "Bold", "Falcon" and number 2, so "BoldFalcon2" is tried first.
        stem = std::string(Qualities[place % Qualities.size()]) + Animals[place % Animals.size()];
        number += place / (Qualities.size() * Animals.size());
    }
    for (int tries = 1;; ++tries) {
        std::string name = number == 1 ? stem : stem + std::to_string(number);
        const Account* owner = std::as_const(accounts_).FindBy("name", ToLower(name));
        // His own present name counts as free.
        if (!owner || owner == &account) return name;
        number += tries < 10 ? 1 : size_t(Chance().Range(1, 10 * tries));
    }
}

bool Accounts::IsValidName(std::string_view userName) {
    return userName.size() >= ShortestName && userName.size() <= LongestName &&
           std::ranges::all_of(userName, IsNameCharacter);
}

bool Accounts::IsListed(const std::set<std::string>& list, std::string_view userId) const {
    // The account is looked up because a list may name a user by id or by phone; an id without an
    // account is not listed, even if the list holds it.
    const Account* account = list.empty() ? nullptr : accounts_.Find(userId);
    return account && (list.contains(account->Id()) || list.contains(account->User().phone));
}

}
