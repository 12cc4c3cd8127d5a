#pragma once

#include "game/authentication/UserAccessCodeDto.h"
#include "game/backend/users/Accounts.h"

namespace backend {

/// The gate of an invite-only game. Who may play has three codes to give away, of which one at a time is on offer.
class InviteCodes : public Service {
public:
    static constexpr int CodesPerUser = 3;

    explicit InviteCodes(Backend& backend);

    /// A code of the house. One of the waitlist is taken, but lets nobody in.
    std::string Issue(bool isOfWaitlist = false);
    bool MayPlay(const std::string& userId);

private:
    using Code = onboarding::UserAccessCodeDto;

    WebResponse ListOwn(const Call& call);
    WebResponse Validate(const Call& call);
    /// The code that he has entered. Refuses one that isn't for him, and after many of them any.
    Code& Find(const Call& call);
    Code& Make(const Text& owner, onboarding::AccessCodeState state);
    /// The used one before one of the waitlist; null when he has entered none.
    const Code* FindEnteredBy(const std::string& userId) const;

    Backend& backend_;
    Accounts& accounts_;
    Stored<Code> codes_{"invites",
                        {{"owner", [](const Code& code) { return code.UserId.Str(); }},
                         {"used_by", [](const Code& code) { return code.UsedBy.Str(); }}}};
    /// When a user or an address has all tries again, in seconds since 1970.
    Stored<int64_t> tries_{"invite_tries", {{"full_at", &Stored<int64_t>::Sortable}}};
};

}
