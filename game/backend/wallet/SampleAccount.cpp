/*
 * Fills the wallets and collections of a few fixed phone numbers when their owners sign in. It
 * runs as a listener of SignIn, before the answer is made, so that the first answer can already
 * show the gifts. The birth date serves as the mark that an account has been filled.
 */
#include "game/backend/wallet/SampleAccount.h"

#include "game/backend/users/SignIn.h"

namespace backend {

namespace {

constexpr int CollectedChamps = 100, CollectedGear = 500;

}

SampleAccount::SampleAccount(Backend& backend)
    : wallets_(backend.Get<Wallets>()),
      treasury_(backend.Get<Treasury>()),
      collections_(backend.Get<Collections>()),
      kinds_(backend.Get<ItemKinds>()) {
    backend.Get<SignIn>().WhenEntered([this](Account& account) {
        // Gifts to a collection carry no key that would stop a second helping, as bookings do, so
        // this check alone keeps them from coming with each sign-in.
        if (account.User().GetDOB()) return;
        const Text& phone = account.User().phone;
        if (phone != Phone && phone != Recruiter && phone != Collector) return;
        if (phone != Collector)
            wallets_.Book(account.Id(), "sample", {.deposit = 50, .bonus = 10, .winnings = 15}, "Opening balance");
        if (phone == Recruiter) LetRecruit(account.Id());
        if (phone == Collector) FillCollection(account.Id());
        // Set after the gifts, and closes the check above for the next sign-in.
        account.User().birthDate = "1990-05-17 00:00:00+0000";
    });
}

void SampleAccount::LetRecruit(const std::string& userId) {
    Booking money{.virtuals = {{"COINS", 10000}, {"TICKETS", 10}}};
    for (const char* shard : {"BALANCE_S", "SERVE_S", "BASELINE_S", "PUSH_S"}) money.virtuals[shard] = 20;
    wallets_.Book(userId, "recruiting", money, "Opening balance");
    for (const char* champ : {"Aurora", "Mystery"}) collections_.Give(userId, kinds_.Champ(champ));
    // Somebody else holds this one for a time, and only he could sell it.
    Collections::EditConfigOf(collections_.Give(userId, kinds_.Champ("Caspian"))).Set("tempOwnerUserId", "trader-1");
    // A name stands once for each pass: three, two and one.
    for (const char* pass : {"founders", "founders", "founders", "clubhouse", "clubhouse", "grand_tour"})
        collections_.Give(userId, kinds_.Pass(pass));
}

void SampleAccount::FillCollection(const std::string& userId) {
    for (int i = 0; i < CollectedChamps; ++i) collections_.Give(userId, kinds_.AnyChamp());
    for (int i = 0; i < CollectedGear; ++i) collections_.Give(userId, kinds_.AnyGear());
}

}
