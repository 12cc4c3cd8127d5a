/*
 * Takes phones through registration, sign-in by code or as a guest, renewal of tokens, logout and
 * invite codes, all by requests to a backend inside the test. Rules() changes what the backend
 * allows, Pass moves its clock and Restart shows what it remembers on disk. Many tests stand
 * exactly on a limit, with one step that still works and the next that doesn't. The limits are
 * counted separately for numbers, users and addresses, so several tests also check that others
 * aren't shut out along with the one who reached his.
 */
#include "engine/storage/Database.h"
#include "game/authentication/DeviceRegistrationResponse.h"
#include "game/authentication/JwtUser.h"
#include "game/authentication/UserEncryptedKey.h"
#include "game/backend/users/InviteCodes.h"
#include "game/backend/users/Sessions.h"
#include "tests/game/backend/BackendCalls.h"

using namespace engine;
using backend::Backend;

using BackendSignIn = BackendCalls;

// Ids are given in order of registration, and the same vendor id finds its old one again. The last
// request sends the data of device 1 to the path of device 2 and gets 404, so it doesn't even
// learn whether it may exist.
TEST_F(BackendSignIn, ADeviceKeepsItsIdAndOnlyItMayUpdateItself) {
    auto first = FromJson<authentication::DeviceRegistrationResponse>(Read(RegisterDevice("one")));
    EXPECT_EQ(first.device.id, 1);
    EXPECT_EQ(first.device.idForVendor, "one");
    EXPECT_EQ(Read(RegisterDevice("two"))["device"]["id"].AsInt(), 2);
    EXPECT_EQ(Read(RegisterDevice("one"))["device"]["id"].AsInt(), 1);

    Player guest = SignIn(AsGuest("one"));
    first.appVersion = "1.1.0";
    Json updated = Read(Send("PATCH", "user-management/devices/1", "", WriteJson(first)));
    EXPECT_EQ(updated["appVersion"].AsText(), "1.1.0");
    EXPECT_EQ(updated["currentUserId"].AsText(), guest.Id());
    EXPECT_EQ(Send("PATCH", "user-management/devices/2", "", WriteJson(first)).status, 404);
}

TEST_F(BackendSignIn, ANewNumberGetsAnAccountThatMayPlayAndFindsItAgain) {
    Player first = SignIn(Ann);
    EXPECT_THAT(server.sms.back().text, testing::MatchesRegex("[0-9]{6} is your .*"));
    const authentication::User& user = *first.appUser->user;
    EXPECT_TRUE(first.appUser->isNew && first.allowGameplay && first.userLocation);
    EXPECT_EQ(user.phone, Ann);
    EXPECT_EQ(user.countryIsoCode, "DE");
    EXPECT_TRUE(user.IsUserNameSet());
    EXPECT_EQ(user.userName, first.suggestedUserName);
    EXPECT_EQ(first.userXPDto.value().points, 0);

    Player again = SignIn(Ann), other = SignIn(Bob);
    EXPECT_EQ(again.Id(), first.Id());
    EXPECT_FALSE(again.appUser->isNew);
    EXPECT_NE(other.Id(), first.Id());
    EXPECT_NE(other.appUser->user->userName, user.userName);
}

TEST_F(BackendSignIn, TheIdOfADeletedAccountGoesToNobody) {
    Player deleted = SignIn(Ann);
    // The backend has to be down while the test opens its database and removes the row. Ann had
    // the newest account, so an id derived from the rows that are left would go to Bob next, and
    // her old token would open his account.
    server.Kill();
    Database(server.Folder() + "/data/" + backend::Books::File, 1)
        .Run("DELETE FROM accounts WHERE key = ?", {deleted.Id()});
    Restart();
    EXPECT_NE(SignIn(Bob).Id(), deleted.Id());
    EXPECT_EQ(StatusFor(deleted), 401);
}

TEST_F(BackendSignIn, WhenACodeHolds) {
    auto guess = [&](int times) {
        for (int i = 0; i < times; ++i) EXPECT_EQ(Post(WithCode(Ann, "wrong")).status, 401);
    };
    // What happens between sending a code and using it, and the status that the right code then
    // gets. A new code is asked for in each case, so the wrong guesses of one don't count in the
    // next.
    struct Case {
        const char* what;
        std::function<void(const std::string& code)> meanwhile;
        int status;
    };
    // The limits are tried from both sides: 599 seconds are in time and 600 too late; four wrong
    // guesses leave a try and five don't. In the case of a second code the loop asks until the new
    // one differs, as a random code may happen to equal the old one and would then rightly be
    // accepted.
    const Case cases[] = {
        {"just in time", [&](auto&) { Pass(599); }, 200},
        {"after ten minutes", [&](auto&) { Pass(600); }, 401},
        {"after four wrong ones", [&](auto&) { guess(4); }, 200},
        {"after five", [&](auto&) { guess(5); }, 401},
        {"after a second one",
         [&](auto& code) {
             while (AskForCode(Ann) == code) continue;
         },
         401},
        {"used already", [&](auto& code) { SignIn(WithCode(Ann, code)); }, 401},
        {"tried for another number", [&](auto& code) { EXPECT_EQ(Post(WithCode(Bob, code)).status, 401); }, 200},
        {"after a restart", [&](auto&) { Restart(); }, 200},
        {"after a sign-in with a broken key",
         [&](auto& code) {
             // The code is right but the key isn't. The request fails without using up the code,
             // so the phone can repeat it with a proper key.
             Request request = WithCode(Ann, code);
             request.key = "AAAA";
             EXPECT_EQ(ErrorCode(Post(request)), "invalid_key");
         },
         200},
    };
    for (const auto& [what, meanwhile, status] : cases) {
        SCOPED_TRACE(what);
        std::string code = AskForCode(Ann);
        meanwhile(code);
        EXPECT_EQ(Post(WithCode(Ann, code)).status, status);
    }
}

// Else a thief, who has five tries for each, would soon have tried them all.
TEST_F(BackendSignIn, ANumberWithoutSignInGetsTenCodesAnHour) {
    auto ask = [&] {
        return Send("POST", "user-management/users/sendSignUpOtpOnPhone", "", Json().Set("phone", Ann).ToString());
    };
    // The code for this sign-in isn't held against her: ten more are sent afterwards before the
    // eleventh is refused.
    SignIn(Ann);
    for (int hour = 0; hour < 2; ++hour) {
        for (int i = 0; i < 10; ++i) EXPECT_EQ(ask().status, 200);
        EXPECT_EQ(ErrorCode(ask()), "too_many_codes");
        EXPECT_TRUE(SignIn(Bob).appUser);
        // The same number asked for from another address still gets its code, so nobody can keep
        // Ann out by using up her ten.
        WebRequest fromElsewhere{.method = "POST",
                                 .url = "/user-management/users/sendSignUpOtpOnPhone",
                                 .headers = {{WebServer::PeerHeader, "10.0.0.2"}},
                                 .body = Json().Set("phone", Ann).ToString()};
        EXPECT_EQ(server([&](Backend& backend) { return backend.Routes().Answer(fromElsewhere).body; }), "");
        Pass(3600);
    }
}

TEST_F(BackendSignIn, AnAddressSendsAHundredCodesToStrangersAndThenOneEach36Seconds) {
    int numbers = 0;
    // Asks for codes until one is refused and returns how many were sent. Every request has a new
    // number, so the limit for a single number plays no part; 200 just ends the loop should there
    // be no limit.
    auto sendAll = [&](const char* address) {
        int sent = 0;
        WebRequest request{.method = "POST",
                           .url = "/user-management/users/sendSignUpOtpOnPhone",
                           .headers = {{WebServer::PeerHeader, address}}};
        auto isSent = [&](Backend& backend) {
            request.body = Json().Set("phone", fmt::format("+1555{}", 1000 + ++numbers)).ToString();
            return backend.Routes().Answer(request).IsSuccess();
        };
        while (sent < 200 && server(isSent)) ++sent;
        return sent;
    };
    // This code comes from the same address as the first sendAll and takes one of its hundred,
    // which leaves 99.
    std::string code = AskForCode(Ann);
    EXPECT_EQ(sendAll("127.0.0.1"), 99);
    EXPECT_EQ(sendAll("10.0.0.2"), 100);
    // Signing in gives back the one that Ann's code had taken. After that the allowance grows by
    // one each 3600 / 100 = 36 seconds, so 72 seconds bring two.
    SignIn(WithCode(Ann, code));
    EXPECT_EQ(sendAll("127.0.0.1"), 1) << "who signs in is no stranger";
    Pass(2 * 36);
    EXPECT_EQ(sendAll("127.0.0.1"), 2);
}

TEST_F(BackendSignIn, NobodyGetsInWithoutAProof) {
    SignIn(Ann);
    // The phone number is known and the code is not a code, so each medium would have to let her
    // in on its name alone. NO_OTP does so once the rule allows it, and the others are never
    // accepted here.
    Request request = WithCode(Ann, "no_Otp");
    for (const char* medium : {"NO_OTP", "FIREBASE_PHONE_OTP", "FIREBASE_APPLE", "", "GUEST"}) {
        request.signupMediumType = medium;
        EXPECT_FALSE(Post(request).IsSuccess()) << medium;
    }
    Rules().allowsSignInWithoutCode = true;
    request.signupMediumType = "NO_OTP";
    EXPECT_EQ(SignIn(request).appUser->user->phone, Ann);
}

TEST_F(BackendSignIn, AGuestKeepsHisIdWithANewNumberAndHisAccountBesideAKnownOne) {
    Player ann = SignIn(Ann);
    RegisterDevice("one");
    Player guest = SignIn(AsGuest("one"));
    EXPECT_TRUE(guest.appUser->user->phone.IsEmpty());

    // Ann's number already has an account, so signing in on the guest's device opens hers and
    // leaves the guest's untouched beside it.
    EXPECT_EQ(SignIn(Ann, "one").Id(), ann.Id());
    EXPECT_EQ(StatusFor(guest), 200);
    EXPECT_EQ(SignIn(AsGuest("one")).Id(), guest.Id());

    // Bob's number is new, so the guest's account becomes his, with the same id. From then on the
    // device alone gets a different account, or whoever holds it could enter without the number.
    Player bob = SignIn(Bob, "one");
    EXPECT_EQ(bob.Id(), guest.Id());
    EXPECT_TRUE(bob.appUser->isGuestUserConversion);
    EXPECT_FALSE(bob.appUser->isNew);
    EXPECT_NE(SignIn(AsGuest("one")).Id(), bob.Id()) << "the device alone no longer opens it";
}

// Their accounts stay for good, and would fill the disk.
TEST_F(BackendSignIn, AnAddressMakesSoManyGuestsAnHour) {
    Rules().guestsPerHour = 2;
    auto enter = [&](const std::string& device) { return RegisterDevice(device), Post(AsGuest(device)); };
    Read(enter("a")), Read(enter("b"));
    EXPECT_EQ(ErrorCode(enter("c")), "too_many_guests");
    // Neither a guest who comes back nor a sign-in by number counts as a new guest. Two an hour
    // means one each 1800 seconds, so after half an hour there is room for c but not for d.
    Read(enter("a")), SignIn(Ann);
    Pass(1800);
    Read(enter("c"));
    EXPECT_EQ(ErrorCode(enter("d")), "too_many_guests");
}

TEST_F(BackendSignIn, AClockThatWasAheadForAWhileKeepsNobodyOut) {
    Rules().inviteOnly = true;
    // Goes a year ahead and then back again. In the second round whatever the limits noted lies a
    // year in the future; a wait reckoned from it would last that long, for codes, invite codes
    // and guests alike.
    for (int years : {1, -1}) {
        Pass(years * 365 * 86400);
        Player bob = SignIn(Bob);
        EXPECT_EQ(
            ErrorCode(Ask(bob, "POST", "user-management/apps/{app}/users/{user}/validateAccessCode?accessCode=x")),
            "code_invalid");
        std::string device = ToText(years);
        RegisterDevice(device);
        Read(Post(AsGuest(device)));
    }
}

TEST_F(BackendSignIn, BansShutEveryDoor) {
    RegisterDevice("one");
    Player ann = SignIn(Ann);
    // The first device registered has the id 1. The ban stops everything that names this device,
    // but Ann's session was opened without it and goes on.
    Rules().bannedDevices = {1};
    EXPECT_EQ(RegisterDevice("one").status, 403);
    EXPECT_EQ(Post(AsGuest("one")).status, 403);
    EXPECT_EQ(Post(WithCode(Ann, AskForCode(Ann), "one")).status, 403);
    EXPECT_EQ(StatusFor(ann), 200);

    // The list takes ids as well as phone numbers. Bob has no account yet, so only his number can
    // stop him. For Ann both the running token and its renewal have to fail.
    Rules().bannedUsers = {ann.Id(), Bob};
    EXPECT_EQ(StatusFor(ann), 403);
    EXPECT_EQ(Renew(ann.refreshToken).status, 403);
    for (const char* phone : {Ann, Bob}) EXPECT_EQ(Post(WithCode(phone, AskForCode(phone))).status, 403);
}

TEST_F(BackendSignIn, TokensExpireAndAreRenewed) {
    Player ann = SignIn(Ann);
    EXPECT_TRUE(authentication::GetJwtUserData(ann.refreshToken).value().user.rt);
    EXPECT_FALSE(authentication::GetJwtUserData(ann.accessTokenWithKey).value().user.rt);
    // The access token lasts 3600 seconds and is refused at the last of them.
    Pass(3599);
    EXPECT_EQ(StatusFor(ann), 200);
    Pass(1);
    EXPECT_EQ(StatusFor(ann), 401);

    // The phone never sees the new tokens, so it will come again with the old refresh token. That
    // one has to stay valid after a renewal, or a lost answer would sign her out.
    Renew(ann.refreshToken); // its answer gets lost
    Pass(20 * 24 * 3600);
    Json renewed = Read(Renew(ann.refreshToken));
    ann.jwtToken = renewed["jwtToken"].AsText();
    EXPECT_EQ(StatusFor(ann), 200);

    // Makes thirty days since the sign-in but ten since the renewal: the old refresh token is over
    // and the new one isn't. Bob's sign-in in between must not tidy away the session that was
    // renewed.
    Pass(10 * 24 * 3600);
    SignIn(Bob); // tidies the sessions
    EXPECT_EQ(Renew(ann.refreshToken).status, 401);
    EXPECT_EQ(Renew(renewed["refreshToken"].AsText()).status, 200);
}

TEST_F(BackendSignIn, ATokenIsGoodForItsUserAndItsUseOnly) {
    Player ann = SignIn(Ann), bob = SignIn(Bob);
    // A token has three parts joined by dots, the last being the signature. The cases below put
    // Bob's signature, or none, under Ann's content.
    auto annParts = Split(ann.jwtToken, "."), bobParts = Split(bob.jwtToken, ".");
    // Bob's token is genuine but belongs to someone else, hence 403. The others prove nothing for
    // this use and give 401, including Ann's own refresh and channel tokens, which are signed but
    // meant for other purposes.
    const std::pair<std::string, int> cases[] = {
        {bob.jwtToken, 403},
        {"", 401},
        {ann.refreshToken, 401},
        {ann.accessTokenWithKey, 401},
        {annParts[0] + "." + annParts[1] + "." + bobParts[2], 401},
        {annParts[0] + "." + annParts[1] + ".", 401},
    };
    for (const auto& [token, status] : cases) {
        Player impostor = ann;
        impostor.jwtToken = token;
        EXPECT_EQ(StatusFor(impostor), status) << token;
    }
    EXPECT_EQ(Renew(ann.jwtToken).status, 401);
}

TEST_F(BackendSignIn, EachPhoneHasItsOwnSharedKeyAndLogsOutAlone) {
    // The key that the backend holds for this phone's session, or "none" once the session is gone.
    auto keyOf = [&](const Player& player) {
        return server([&](Backend& backend) {
            auto& sessions = backend.Get<backend::Sessions>();
            auto session = sessions.Find(player.accessTokenWithKey, backend::TokenUse::Channel);
            return session ? AsText(sessions.SharedKeyOf(session->id).value()) : "none";
        });
    };
    // Sets the key that the next sign-in sends along, so it has to come before each SignIn. Both
    // sessions are Ann's, and the later one must not replace the key of the earlier.
    authentication::UserEncryptedKey::CreateBase64Key("the first's key!");
    Player first = SignIn(Ann);
    authentication::UserEncryptedKey::CreateBase64Key("zzzzzzzzzzzz$$**");
    Player second = SignIn(Ann);
    EXPECT_EQ(keyOf(first), "the first's key!");
    EXPECT_EQ(keyOf(second), "zzzzzzzzzzzz$$**");

    EXPECT_EQ(Ask(first, "POST", "user-management/users/{user}/logout").status, 200);
    EXPECT_EQ(StatusFor(first), 401);
    EXPECT_EQ(Renew(first.refreshToken).status, 401);
    EXPECT_EQ(keyOf(first), "none");
    EXPECT_EQ(StatusFor(second), 200);
}

TEST_F(BackendSignIn, ACodeIsSentToWholeNumbersOnly) {
    // No plus, too short, a letter in it, too long, and lastly a 1 too many after the country
    // code, which looks whole at first glance.
    for (const char* phone : {"5550100001", "+1555", "+1555010000x", "+155501000012345678", "+115550100001"}) {
        Json body = Json().Set("phone", phone);
        auto answer = Send("POST", "user-management/users/sendSignUpOtpOnPhone", "", body.ToString());
        EXPECT_EQ(ErrorCode(answer), "invalid_phone_number") << phone;
    }
}

TEST_F(BackendSignIn, AUserChangesHisProfileButNotWhoHeIs) {
    Player ann = SignIn(Ann), bob = SignIn(Bob);
    auto update = [&](const Player& player, const std::string& name) {
        // Id, phone and role are sent along but must have no effect. The sign-in at the end finds
        // her by the old number, with the old id and the role REGULAR.
        Json user = Json()
                        .Set("userName", name)
                        .Set("firstName", "Ann")
                        .Set("id", "7")
                        .Set("phone", "+100")
                        .Set("role", "ADMIN");
        return Ask(player, "PATCH", "user-management/users/{user}", Json().Set("user", user).ToString());
    };
    auto suggestion = [&](const Player& player) {
        return Read(Ask(player, "GET",
                        "user-management/users/{user}/userNameSuggestion?fName=Ann%20&lName=O%27Lee"))["userName"]
            .AsText();
    };
    // The blank and the apostrophe are dropped from "Ann " and "O'Lee". Once the name is taken,
    // Bob is offered it with a 2.
    EXPECT_EQ(suggestion(ann), "AnnOLee");
    Read(update(ann, "AnnOLee"));
    EXPECT_EQ(suggestion(bob), "AnnOLee2");
    // Her own name in other letters isn't taken by somebody else, so she may have it; the blank at
    // the end is cut off before it is kept.
    EXPECT_EQ(update(ann, "annolee ").status, 200);
    // Taken but for upper and lower case, too short, blank, with markup, and with 21 characters
    // too long.
    for (const char* name : {"ANNOLEE", "ab", "   ", "<b>bold</b>", "twenty_one_characters"}) {
        WebResponse answer = update(bob, name);
        EXPECT_EQ(answer.status, 400) << name;
        EXPECT_EQ(Json::Parse(answer.body)["invalidParams"][0]["errorCode"].AsText(), "invalid_username");
    }

    authentication::User user = *SignIn(Ann).appUser->user;
    EXPECT_EQ(fmt::format("{} {} {} {}", user.id, user.userName, user.firstName, user.role),
              ann.Id() + " annolee Ann REGULAR");
}

TEST_F(BackendSignIn, WhoEntersManyWrongInviteCodesHasToWait) {
    Rules().inviteOnly = true;
    Player bob = SignIn(Bob), cy = SignIn("+15550100003");
    std::vector<std::string> codes;
    // Both codes are issued before the restart and used after it, so they have to be kept on disk,
    // as the count of wrong tries is.
    server([&](Backend& backend) {
        while (codes.size() < 2) codes.push_back(backend.Get<backend::InviteCodes>().Issue());
    });
    auto enter = [&](const Player& player, const std::string& code) {
        return ErrorCode(
            Ask(player, "POST", "user-management/apps/{app}/users/{user}/validateAccessCode?accessCode=" + code));
    };
    for (int times = 0; times < 10; ++times) EXPECT_EQ(enter(bob, "x"), "code_invalid");
    Restart();
    // Even the right code is refused now, without being used up. The refusals don't count as
    // tries, else the wait of six minutes below wouldn't be enough.
    for (int times = 0; times < 3; ++times) EXPECT_EQ(enter(bob, codes[0]), "too_many_codes");
    EXPECT_EQ(enter(cy, codes[1]), "") << "others don't wait for him";
    // Ten tries an hour make one each six minutes. The first that comes back is spent on a wrong
    // code, so the right one has to wait another six.
    Pass(6 * 60);
    EXPECT_EQ(enter(bob, "x"), "code_invalid");
    EXPECT_EQ(enter(bob, codes[0]), "too_many_codes");
    Pass(6 * 60);
    EXPECT_EQ(enter(bob, codes[0]), "");
}

TEST_F(BackendSignIn, AnAddressTriesAHundredInviteCodesHoweverManyGuestsItMakes) {
    Rules().inviteOnly = true;
    int tries = 0;
    // Each guest has ten tries of his own, so twelve could make 120. The address stops them at
    // 100, which the first ten guests use up; the loop ends for each as soon as the answer is no
    // longer code_invalid.
    for (int number = 0; number < 12; ++number) {
        std::string device = fmt::format("phone {}", number);
        RegisterDevice(device);
        Player guest = SignIn(AsGuest(device));
        auto isTried = [&] {
            return ErrorCode(
                       Ask(guest, "POST", "user-management/apps/{app}/users/{user}/validateAccessCode?accessCode=x")) ==
                   "code_invalid";
        };
        while (isTried()) ++tries;
    }
    EXPECT_EQ(tries, 100);
}

TEST_F(BackendSignIn, AnInviteOnlyGameLetsInWhoHasACode) {
    const std::string user = "user-management/apps/{app}/users/{user}/";
    // Gives the state of the code after a success, such as USED, or else the error, so both can be
    // compared as text.
    auto enter = [&](const Player& player, const std::string& code) {
        WebResponse answer = Ask(player, "POST", user + "validateAccessCode?accessCode=" + code);
        return answer.IsSuccess() ? EnumName(FromJson<onboarding::UserAccessCodeDto>(answer.body).State)
                                  : ErrorCode(answer);
    };
    auto codesOf = [&](const Player& player) {
        return FromJson<std::vector<onboarding::UserAccessCodeDto>>(
            Read(Ask(player, "GET", user + "fetchAccessCodes")));
    };
    EXPECT_EQ(enter(SignIn(Ann), "123456"), "access_code_feature_disabled");

    Rules().inviteOnly = true;
    Rules().whitelisted = {Ann};
    Player ann = SignIn(Ann), bob = SignIn(Bob), cy = SignIn("+15550100003");
    EXPECT_TRUE(ann.whitelistedUser && ann.allowGameplay && bob.accessCodeFeatureFlag);
    EXPECT_FALSE(bob.whitelistedUser || bob.allowGameplay);
    EXPECT_EQ(Ask(bob, "GET", user + "fetchAccessCodeFlag").body, "true");
    EXPECT_TRUE(codesOf(bob).empty());

    // A code issued with true puts Bob on the waiting list: it is accepted but doesn't let him
    // play.
    std::string waiting = server([](Backend& backend) { return backend.Get<backend::InviteCodes>().Issue(true); });
    EXPECT_EQ(enter(bob, waiting), "WAITLIST");
    EXPECT_FALSE(SignIn(Bob).allowGameplay);

    // Ann may play, so she has codes to hand out; Bob, who may not yet, had none.
    std::string code = codesOf(ann).at(0).AccessCode;
    EXPECT_EQ(enter(bob, "x"), "code_invalid");
    EXPECT_EQ(enter(bob, code), "USED");
    // The same user may send his code again, as after a lost answer. For anybody else it is spent.
    EXPECT_EQ(enter(bob, code), "USED");
    EXPECT_EQ(enter(cy, code), "code_already_used");
    EXPECT_TRUE(SignIn(Bob).allowGameplay);
    EXPECT_EQ(codesOf(ann).at(1).State, onboarding::AccessCodeState::ACTIVE);
}
