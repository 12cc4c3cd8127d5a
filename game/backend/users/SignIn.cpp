/*
 * Signs a user in, as the guest of a device or with a phone number, and makes his account if he
 * has none. Handle leads through it: Prove establishes device and number, FindAccount looks for
 * their account, Enter writes them into it, and Welcome builds the answer, to which the tokens are
 * added. Bans, the shared key and the limit for guests are checked before an account is made.
 * Other services join in through listeners and answer parts.
 */
#include "game/backend/users/SignIn.h"

#include "game/authentication/UserLocation.h"

namespace backend {

namespace {

// With at most 2, "de" stays, while "deu", "d" and "d1" give the fallback. The letter is unsigned
// because std::isalpha is undefined for negative values.
std::string LettersOr(const Text& text, size_t most, const char* otherwise) {
    bool fits = text->size() >= 2 && text->size() <= most &&
                std::ranges::all_of(text.Str(), [](unsigned char letter) { return std::isalpha(letter); });
    return fits ? text.Str() : otherwise;
}

}

SignIn::SignIn(Backend& backend)
    : backend_(backend),
      accounts_(backend.Get<Accounts>()),
      devices_(backend.Get<Devices>()),
      codes_(backend.Get<OneTimeCodes>()),
      sessions_(backend.Get<Sessions>()) {
    backend.Routes().AddOpen("POST", "user-management/users", std::bind_front(&SignIn::Handle, this));
}

WebResponse SignIn::Handle(const Call& call) {
    auto request = call.Body<Request>();
    Proof proof = Prove(request);
    Account* known = FindAccount(proof);
    // The list of banned users is searched for the number as well, which also stops a number that
    // has no account yet.
    if (backend_.GetRules().bannedUsers.contains(proof.phone) || (known && accounts_.IsBanned(known->Id())))
        throw Accounts::Banned();
    Bytes sharedKey = sessions_.Unwrap(request.key, request.keyId);

    // Phone numbers don't count here, and neither do guests who come back.
    if (!known && proof.phone.empty()) CountNewGuest(call.Peer());
    Account& account = known ? *known : accounts_.Make();
    if (!known && !proof.phone.empty() && backend_.GetRules().asksForUserName) account.User().userName = "";
    Enter(account, proof, request);
    // After Enter, so that listeners see device and number, and before Welcome, so that their
    // changes to the account get into the answer.
    for (const auto& listener : listeners_) listener(account);
    Json answer = Welcome(account, !known);
    for (const auto& [name, token] : ToJson(sessions_.Open(account.Id(), sharedKey)).Members()) answer.Set(name, token);
    codes_.Spend(proof.phone);
    return Reply(answer);
}

SignIn::Proof SignIn::Prove(const Request& request) {
    using enum authentication::SignupMediumType;
    auto medium = ParseEnum<authentication::SignupMediumType>(request.signupMediumType);
    if (medium == GUEST) {
        if (int32_t deviceId = devices_.Identify(request.authToken)) return {deviceId};
        throw Refusal{401, "unknown_device", "This device isn't registered."};
    }

    // The device is optional here: an unknown one gives 0 and the sign-in goes on, but a banned
    // one is still refused. `authToken` holds the code now, while for a guest it was the device's
    // credential.
    Proof proof{devices_.Identify(request.mainGuestAuthToken), request.signupMediumId};
    if (medium == ZANDOR_PHONE_OTP || medium == PHONE_OTP)
        codes_.Check(proof.phone, request.authToken);
    else if (medium == NO_OTP && backend_.GetRules().allowsSignInWithoutCode)
        OneTimeCodes::CheckNumber(proof.phone);
    else
        throw Refusal{400, "unsupported_medium", "This way of signing in isn't offered.", "signupMediumType"};
    return proof;
}

// A number that nobody has goes to the guest of the device, if it has one.
Account* SignIn::FindAccount(const Proof& proof) {
    // Guests have no number, so an empty one isn't searched for.
    Account* owner = proof.phone.empty() ? nullptr : accounts_.FindByPhone(proof.phone);
    return owner ? owner : accounts_.FindGuest(proof.deviceId);
}

void SignIn::CountNewGuest(const std::string& address) {
    constexpr int64_t Hour = 3'600'000;
    int64_t now = NowInMilliseconds();
    guestBudgets_.EraseUpTo("full_at", now);
    int64_t& fullAt = guestBudgets_[address];
    if (fullAt > now + Hour) fullAt = now; // the clock was ahead
    // With 20 guests an hour each costs 180,000 milliseconds; 20 at once just reach now + Hour,
    // and the next is refused. The rule must not be 0, as it is a divisor.
    fullAt = std::max(fullAt, now) + Hour / backend_.GetRules().guestsPerHour;
    if (fullAt > now + Hour)
        throw Refusal{400, "too_many_guests", "Too many new players come from your network. Please try again later."};
}

void SignIn::Enter(Account& account, const Proof& proof, const Request& request) {
    if (proof.phone.empty())
        account.guestDeviceId = proof.deviceId;
    else if (account.User().phone.IsEmpty()) {
        // Takes the device off the account and tells whether there was one: 7 becomes 0 and gives
        // true, a new account gives false. From then on the guest credential no longer opens this
        // account.
        account.appUser.isGuestUserConversion = std::exchange(account.guestDeviceId, 0) != 0;
        account.User().phone = proof.phone;
        // Clears the guest's country, so that the next step takes it from this request. Later
        // sign-ins keep it.
        account.User().countryIsoCode = Text::None();
    }
    if (account.User().countryIsoCode.IsNone())
        account.User().countryIsoCode = ToUpper(LettersOr(request.countryIsoCode, 2, "US"));
    account.appUser.languageCode = LettersOr(request.languageCode, 3, "en");
    account.appUser.deviceId = proof.deviceId;
    // NoteUser needs a known device, and 0 is none.
    if (proof.deviceId) devices_.NoteUser(proof.deviceId, account.Id());
}

Json SignIn::Welcome(const Account& account, bool isNew) const {
    authentication::AppUser appUser = account.appUser;
    // A User of its own, as the copied AppUser shares the stored one: the mark for new users and
    // the picture's address belong in the answer only.
    appUser.user = std::make_shared<authentication::User>(accounts_.Shown(account));
    appUser.user->isNew = appUser.isNew = isNew;

    Json answer;
    answer.Set("appUser", ToJson(appUser))
        .Set("suggestedUserName",
             account.User().IsUserNameSet() ? account.User().userName.Str() : accounts_.SuggestName(account, ""))
        .Set("userLocation", ToJson(authentication::UserLocation{.countryIsoCode = account.User().countryIsoCode}));
    // The parts run last, so they can build on an answer that already has its user.
    for (const AnswerPart& part : parts_) part(account.Id(), answer);
    return answer;
}

}
