/*
 * Lets a signed-in user change his own profile and get a user name proposed. Update checks the
 * request, copies the permitted fields into the account, hands the picture and the reward to their
 * services and answers with the account as phones see it. The account comes from the session, not
 * from the path of the request.
 */
#include "game/backend/users/Profiles.h"

#include "engine/date/Now.h"
#include "game/backend/profile/ProfilePictures.h"
#include "game/backend/profile/ProfileRewards.h"
#include "game/onboarding/controller/UserData.h"

namespace backend {

using authentication::AppUser;
using authentication::User;

namespace {

// 65536 bytes for the whole body. The custom game data has no other limit here.
constexpr size_t LargestProfile = 64 << 10;

/// Who he is, and what he may do, is not among them.
constexpr Text User::* Editable[] = {&User::firstName, &User::lastName,       &User::gender,
                                     &User::birthDate, &User::customGameData, &User::customGameLeaderboardData};

// Runs before the account is touched. An empty gender or birth date passes, so both can be left
// out or cleared. The name limit counts bytes, so letters of several bytes make it shorter.
void CheckPerson(const User& user) {
    constexpr size_t LongestName = 200;
    if (user.firstName->size() > LongestName || user.lastName->size() > LongestName)
        throw Refusal{400, "invalid_name", "The name is too long.", "firstName"};
    if (!user.gender.IsEmpty() && !ParseEnum<onboarding::GenderType>(user.gender))
        throw Refusal{400, "invalid_gender", "There is no such choice.", "gender"};
    // Somewhere it is tomorrow already.
    if (!user.birthDate.IsEmpty() && (!user.GetDOB() || user.GetDOB() > UtcNow().AddDays(1)))
        throw Refusal{400, "invalid_birth_date", "That is no date of birth.", "birthDate"};
}

}

Profiles::Profiles(Backend& backend)
    : accounts_(backend.Get<Accounts>()),
      pictures_(backend.Get<ProfilePictures>()),
      rewards_(backend.Get<ProfileRewards>()) {
    backend.Routes().Add("PATCH", "user-management/users/{user}", std::bind_front(&Profiles::Update, this));
    backend.Routes().Add("GET", "user-management/users/{user}/userNameSuggestion",
                         std::bind_front(&Profiles::SuggestName, this));
}

WebResponse Profiles::Update(const Call& call) {
    if (call.request.body.size() > LargestProfile) throw Refusal{413, "too_large", "The profile is too large."};
    auto wish = call.Body<AppUser>();
    if (!wish.user) throw Refusal{400, "invalid_body", "The request names no user.", "user"};
    CheckPerson(*wish.user);

    // The token check in Sessions has already refused users without an account, so there is one
    // here.
    Account& account = *accounts_.Find(call.session.userId);
    if (!wish.user->userName.IsEmpty()) {
        std::string name = Trim(wish.user->userName.Str()); // keyboards put a blank behind a word that they complete
        Account* owner = accounts_.FindByName(name);
        // The owner may be the user himself: whoever changes "anna" to "Anna" finds his own
        // account, as the search ignores case.
        if (!Accounts::IsValidName(name) || (owner && owner != &account))
            throw Refusal{400, "invalid_username", "User name not available.", "userName"};
        account.User().userName = name;
    }
    // A field that wasn't sent is none and keeps its old value, while an empty one is written and
    // clears it. An empty user name, by contrast, is ignored above.
    for (Text User::* field : Editable)
        if (const Text& value = *wish.user.*field; !value.IsNone()) account.User().*field = value;
    if (wish.user->characterModel) account.User().characterModel = wish.user->characterModel;
    pictures_.Adopt(account, wish.user->profileImage);
    // Has to follow the changes above, so that it gets the user with what this call has filled in.
    rewards_.PayIfComplete(account.User());

    // The phone decides by this mark whether to show its first steps, at every save: choosing a name mustn't end them.
    AppUser answer = account.appUser;
    answer.isNew = wish.isNew;
    // The copied AppUser still points to the stored User. Without a new one, the next line and the
    // picture's address would end up in the account.
    answer.user = std::make_shared<User>(accounts_.Shown(account));
    answer.user->isNew = wish.user->isNew;
    return Reply(answer);
}

WebResponse Profiles::SuggestName(const Call& call) {
    const Account& account = *accounts_.Find(call.session.userId);
    // First and last name are joined without a blank: "Ann" and "Lee" are passed on as "AnnLee".
    return Reply(Json().Set("userName", accounts_.SuggestName(account, call.Query("fName") + call.Query("lName"))));
}

}
