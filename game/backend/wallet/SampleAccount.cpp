#include "game/backend/wallet/SampleAccount.h"

#include "game/backend/users/SignIn.h"
#include "game/backend/wallet/Wallets.h"

namespace backend {

SampleAccount::SampleAccount(Backend& backend) {
    backend.Get<SignIn>().WhenEntered([&wallets = backend.Get<Wallets>()](Account& account) {
        if (account.User().phone != Phone || account.User().GetDOB()) return;
        wallets.Book(account.Id(), "sample", {.deposit = 50, .bonus = 10, .winnings = 15}, "Opening balance");
        account.User().birthDate = "1990-05-17 00:00:00+0000";
    });
}

}
