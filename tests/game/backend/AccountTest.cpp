/*
 * Checks the rules for money and invitations by calling the back end over HTTP as several players.
 * Ann is signed in before each test; prizes are booked straight into the back end's wallets, while
 * withdrawals and referral codes go the way of a phone. The outcome is compared as "ok" or an
 * error code, and balances are read afterwards to see what was really moved. Restarts and jumps of
 * the clock in between show which rules rest on stored data and which on time.
 */
#include "engine/text/Strings.h"
#include "game/backend/users/Accounts.h"
#include "game/backend/wallet/Wallets.h"
#include "tests/game/backend/BackendCalls.h"

using namespace engine;

namespace {

class AccountCalls : public BackendCalls {
protected:
    void Win(int amount) {
        server([&](backend::Backend& backend) {
            // The counter gives each prize a booking text of its own. The deposit of 100 comes
            // along so that a test can tell winnings from the whole balance.
            backend.Get<backend::Wallets>().Book(ann.Id(), ToText(++prizes), {.deposit = 100, .winnings = amount},
                                                 "Prize");
        });
    }
    /// "ok", or why not.
    static std::string Outcome(const WebResponse& answer) { return answer.IsSuccess() ? "ok" : ErrorCode(answer); }
    // The amount travels as text, so that "much" or "NaN" reach the back end as they are.
    WebResponse AskForMoney(const char* amount, const char* id, const char* email) {
        Json body = Json()
                        .Set("withdrawAmount", amount)
                        .Set("withdrawToId", id)
                        .Set("withdrawTo", "PayPal")
                        .Set("emailId", email);
        return Ask(ann, "POST", "unclassified/email/{user}/sendWithdrawEmail", body.ToString());
    }
    std::string Withdraw(const char* amount, const char* id = "ann", const char* email = "Ann@mail.example") {
        return Outcome(AskForMoney(amount, id, email));
    }
    std::string Refer(const Player& player, const std::string& code) {
        return Outcome(Ask(player, "POST", "user-management/users/{user}/apps/{app}/updateReferralCode",
                           Json().Set("referralCode", code).ToString()));
    }
    int Winnings() {
        return Read(Ask(ann, "GET", "wallet/users/{user}/walletSummary"))["realWallet"]["winningsAmount"].AsInt();
    }

    int Coins(const Player& player) {
        return server([&](backend::Backend& backend) {
            return backend.Get<backend::Wallets>().Of(player.Id()).Virtual("COINS").Amount;
        });
    }

    // Runs when the fixture is built, after the base class has connected the server, which the
    // sign-in needs.
    Player ann = SignIn(Ann);
    int prizes = 0;
};

TEST_F(AccountCalls, OnlyWinningsArePaidOutOnceADayAlsoAcrossARestart) {
    Win(40);
    for (const char* amount : {"24.99", "-30", "much", "NaN", "1e99"}) EXPECT_EQ(Withdraw(amount), "amount_too_low");
    // The wallet also holds a deposit of 100, yet one cent more than the 40 won is refused.
    EXPECT_EQ(Withdraw("40.01"), "insufficient_balance");
    // Above the minimum, but with a fraction of a cent.
    EXPECT_EQ(Withdraw("25.005"), "invalid_amount");
    EXPECT_EQ(Withdraw("40", " "), "invalid_recipient");
    EXPECT_EQ(Withdraw("40", "ann", "nowhere"), "invalid_recipient");
    EXPECT_EQ(Withdraw("40"), "ok");
    Restart();
    // The same request sent again after a restart, as by a phone that missed the answer, is
    // granted again although nothing is left to pay. A different recipient is refused.
    EXPECT_EQ(Withdraw("40"), "ok");
    EXPECT_EQ(Withdraw("40", "bob"), "daily_limit");
    EXPECT_EQ(Winnings(), 0);

    Win(40);
    // Now there is money for it, so only the limit of the day stands in the way.
    EXPECT_EQ(Withdraw("40"), "daily_limit");
    Pass(24 * 3600);
    // Signs in anew because the clock has jumped a whole day since the last token was issued. Of
    // the 40 won, 25 are paid and 15 stay.
    ann = SignIn(Ann);
    EXPECT_EQ(Withdraw("25"), "ok");
    EXPECT_EQ(Winnings(), 15);
}

TEST_F(AccountCalls, APaymentGoesToTheAddressThatATurkishKeyboardHasWrittenWithItsCapital) {
    Win(40);
    // The usual Unicode lower case of "İ" is an "i" followed by a combining dot, which would be
    // another address. The recipient must come out with a plain "i", while the contact address
    // keeps its capital.
    Json paid = Read(AskForMoney("40", "İrem@mail.example", "Ann@mail.example"));
    EXPECT_EQ(paid["withdrawToId"], "irem@mail.example");
    EXPECT_EQ(paid["emailId"], "Ann@mail.example");
}

TEST_F(AccountCalls, InvitationsFormNoCircle) {
    Player bob = SignIn(Bob), eve = SignIn("+15550100003");
    EXPECT_EQ(Refer(bob, ann.appUser->referralCode), "ok");
    EXPECT_EQ(Refer(eve, "@" + bob.appUser->user->userName), "ok");
    // Ann invited Bob and Bob invited Eve, so Eve's code would close the circle over two steps.
    // Looking at the direct inviter alone would miss it.
    EXPECT_EQ(Refer(ann, eve.appUser->referralCode), "invalid_referral_code");
}

TEST_F(AccountCalls, ANewUserNamesOneInviterWhoIsNotHisOwnGuest) {
    Player bob = SignIn(Bob), eve = SignIn("+15550100003");
    // No code, a code of nobody and his own code are all refused, and none of them uses up his one
    // choice.
    for (std::string code : {std::string(), std::string("nobody"), bob.appUser->referralCode.Str()})
        EXPECT_EQ(Refer(bob, code), "invalid_referral_code");
    EXPECT_EQ(Refer(bob, ann.appUser->referralCode), "ok");
    Restart();
    EXPECT_EQ(Refer(bob, eve.appUser->referralCode), "referral_code_used");
    EXPECT_EQ(Refer(ann, bob.appUser->referralCode), "invalid_referral_code");
    Pass(72 * 3600);
    // Ann's only attempt so far was refused, so it is her account's age of 72 hours that counts
    // here and not a code already used.
    EXPECT_EQ(Refer(SignIn(Ann), eve.appUser->referralCode), "referral_too_late");
}

// Guests cost nothing, and whoever has his account removed can come back.
TEST_F(AccountCalls, AnInviterIsPaidOnceForEachPhoneNumber) {
    int before = Coins(ann);
    RegisterDevice("one");
    Player guest = SignIn(AsGuest("one"));
    int own = Coins(guest);
    EXPECT_EQ(Refer(guest, ann.appUser->referralCode), "ok");
    // The guest has his 250 at once; the inviter gets nothing until a phone number stands behind
    // the account.
    EXPECT_EQ(Coins(guest), own + 250) << "as his phone says";
    EXPECT_EQ(Coins(ann), before);
    // Signing in by phone on the same device keeps the guest's account, and this is the moment
    // that pays Ann her 100.
    EXPECT_EQ(SignIn(Bob, "one").Id(), guest.Id());
    EXPECT_EQ(Coins(ann), before + 100);

    // With the number taken off the old account, Bob's next sign-in can enter a code again. Ann
    // must still not be paid a second time for his number.
    server([&](backend::Backend& backend) {
        backend.Get<backend::Accounts>().Find(guest.Id())->User().phone = Text::None();
    });
    EXPECT_EQ(Refer(SignIn(Bob), ann.appUser->referralCode), "ok");
    EXPECT_EQ(Coins(ann), before + 100);
}

TEST_F(AccountCalls, AnAddressForALogTakesOneFile) {
    std::string url = Read(Ask(ann, "GET", "user-management/user/{user}/getLogsUploadUrl"))["preSignedUrl"].AsText();
    // Send puts its own base address in front, so only the part from "logs/" on is kept. If that
    // is missing, substr throws and the test fails.
    std::string path = url.substr(url.find("logs/"));
    // The upload carries no token: the address alone is the permission, and it is used up by the
    // first file.
    EXPECT_EQ(Send("PUT", "logs/guessed", "", "text").status, 403);
    EXPECT_EQ(Send("PUT", path, "", "text").status, 200);
    EXPECT_EQ(Send("PUT", path, "", "text").status, 403);
}

}
