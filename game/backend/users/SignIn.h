#pragma once

#include "game/authentication/UserRegistrationRequest.h"
#include "game/backend/users/Devices.h"
#include "game/backend/users/OneTimeCodes.h"
#include "game/backend/users/Sessions.h"

namespace backend {

/// The one call by which a player becomes a user, or comes back as one: with a phone number and its code, or as the
/// guest of his device.
class SignIn : public Service {
public:
    /// Sets members of the answer, an `authentication::UserRegistrationResponse`.
    using AnswerPart = std::function<void(const std::string& userId, Json& answer)>;

    explicit SignIn(Backend& backend);

    /// For what other services have to tell a user who signs in.
    void AddToAnswer(AnswerPart part) { parts_.push_back(std::move(part)); }
    /// Called before the answer is made.
    void WhenEntered(std::function<void(Account& account)> listener) { listeners_.push_back(std::move(listener)); }

private:
    using Request = authentication::UserRegistrationRequest;

    /// What a request has proved; a guest has no phone.
    struct Proof {
        int32_t deviceId = 0;
        std::string phone;
    };

    WebResponse Handle(const Call& call);
    Proof Prove(const Request& request);
    Account* FindAccount(const Proof& proof);
    /// A guest costs nothing, and stays in the books for good. The phones of one carrier share an address.
    void CountNewGuest(const std::string& address);
    void Enter(Account& account, const Proof& proof, const Request& request);
    Json Welcome(const Account& account, bool isNew) const;

    Backend& backend_;
    Accounts& accounts_;
    Devices& devices_;
    OneTimeCodes& codes_;
    Sessions& sessions_;
    /// When an address may have as many new guests as ever, in milliseconds since 1970.
    Stored<int64_t> guestBudgets_{"guest_budgets", {{"full_at", &Stored<int64_t>::Sortable}}};
    std::vector<AnswerPart> parts_;
    std::vector<std::function<void(Account& account)>> listeners_;
};

}
