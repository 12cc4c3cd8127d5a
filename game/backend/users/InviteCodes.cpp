/*
 * Decides who gets into an invite-only game, and hands out and redeems the codes for it. Validate
 * looks a code up through Find, which also limits wrong tries, and marks it with the user who
 * entered it. MayPlay reads that mark back through FindEnteredBy, and its result goes into the
 * sign-in answer. ListOwn makes a player's own codes when he first asks for them.
 */
#include "game/backend/users/InviteCodes.h"

#include "game/backend/users/SignIn.h"

namespace backend {

using enum onboarding::AccessCodeState;

InviteCodes::InviteCodes(Backend& backend) : backend_(backend), accounts_(backend.Get<Accounts>()) {
    codes_.TakeOver("invites.json");
    const std::string user = "user-management/apps/{app}/users/{user}/";
    Router& routes = backend.Routes();
    routes.Add("GET", user + "fetchAccessCodes", std::bind_front(&InviteCodes::ListOwn, this));
    routes.Add("GET", user + "fetchAccessCodeFlag",
               [this](const Call&) { return Reply(backend_.GetRules().inviteOnly); });
    routes.Add("POST", user + "validateAccessCode", std::bind_front(&InviteCodes::Validate, this));

    backend.Get<SignIn>().AddToAnswer([this](const std::string& userId, Json& answer) {
        const Code* entered = FindEnteredBy(userId);
        answer.Set("accessCodeFeatureFlag", backend_.GetRules().inviteOnly)
            .Set("whitelistedUser", accounts_.IsWhitelisted(userId))
            .Set("allowGameplay", MayPlay(userId))
            .Set("userAccessCodeDto", entered ? ToJson(*entered) : Json());
    });
}

std::string InviteCodes::Issue(bool isOfWaitlist) { return Make({}, isOfWaitlist ? WAITLIST : ACTIVE).AccessCode; }

// One of the three reasons is enough. An entered code of the waitlist is none, because its state
// never becomes USED.
bool InviteCodes::MayPlay(const std::string& userId) {
    const Code* entered = FindEnteredBy(userId);
    return !backend_.GetRules().inviteOnly || accounts_.IsWhitelisted(userId) || (entered && entered->State == USED);
}

WebResponse InviteCodes::ListOwn(const Call& call) {
    const std::string& userId = call.session.userId;
    std::vector<Code> own;
    // These are copies, so the ACTIVE set below is seen in the reply only. Stored states USED,
    // AVAILABLE, AVAILABLE are answered as USED, ACTIVE, AVAILABLE.
    for (const Code* code : std::as_const(codes_).AllBy("owner", userId)) own.push_back(*code);
    // Used codes still count as his own, so the list isn't empty again and nobody gets a second
    // set.
    if (own.empty() && MayPlay(userId))
        while (own.size() < CodesPerUser) own.push_back(Make(userId, AVAILABLE));
    if (auto next = std::ranges::find(own, AVAILABLE, &Code::State); next != own.end()) next->State = ACTIVE;
    return Reply(own);
}

WebResponse InviteCodes::Validate(const Call& call) {
    const std::string& userId = call.session.userId;
    if (!backend_.GetRules().inviteOnly)
        throw Refusal{400, "access_code_feature_disabled", "No access code is needed any more."};
    // Also for one who asks again because the answer got lost. He takes no second code.
    if (const Code* entered = FindEnteredBy(userId); entered && entered->State == USED) return Reply(*entered);

    Code& code = Find(call);
    // A waitlist code keeps its state but gets its user, which closes it to others. He can still
    // enter a better one later, as only a USED code ends the search above.
    if (code.State != WAITLIST) code.State = USED;
    code.UsedBy = userId;
    code.UpdatedAt = NowInMilliseconds();
    return Reply(code);
}

// There are so many codes that whoever could go on trying would find one. An address has its limit, too: anybody can be
// one new guest after the other.
InviteCodes::Code& InviteCodes::Find(const Call& call) {
    struct Limit {
        std::string whose;
        int wrongTries;
        /// Until one of them comes back.
        int64_t seconds;
    };
    const std::string& userId = call.session.userId;
    // Both allowances come back whole within an hour: 10 times 360 seconds for the user, 100 times
    // 36 for the address.
    const Limit limits[] = {{userId, 10, 360}, {call.Peer(), 100, 36}};
    int64_t now = NowInSeconds();
    tries_.EraseUpTo("full_at", now);
    for (const auto& [whose, wrongTries, seconds] : limits) {
        if (tries_.Get(whose) > now + wrongTries * seconds) tries_.Erase(whose); // the clock was ahead
        // Each wrong try moves the stored time on by `seconds`. For a user, nine at once make it
        // now + 3240, which still allows a tenth; that makes it now + 3600, and he is refused
        // until 360 seconds have passed.
        if (tries_.Get(whose) > now + (wrongTries - 1) * seconds)
            throw Refusal{400, "too_many_codes", "Too many wrong codes. Please try again in a few minutes."};
    }

    Code* code = codes_.Find(call.Query("accessCode"));
    if (code && code->UserId != userId && (code->UsedBy.IsNone() || code->UsedBy == userId)) return *code;
    // The refusal undoes the call, but not that it was a try.
    for (const auto& [whose, wrongTries, seconds] : limits)
        TheBooks().WhenUndone(
            [this, whose, fullAt = std::max(tries_.Get(whose), now) + seconds] { tries_[whose] = fullAt; });
    // His own code counts as invalid even when somebody has used it. What is left for the last
    // line is a code that another user has entered.
    if (!code || code->UserId == userId) throw Refusal{400, "code_invalid", "Access code invalid"};
    throw Refusal{400, "code_already_used", "Access code already used"};
}

InviteCodes::Code& InviteCodes::Make(const Text& owner, onboarding::AccessCodeState state) {
    std::string text;
    // The text is the key, so a repeated one would overwrite somebody's code.
    do text = OneTimeCodes::NewCode();
    while (codes_.Contains(text));
    Code code{.Id = static_cast<int32_t>(codes_.LastNumber() + 1),
              .AppId = backend_.AppId(),
              .UserId = owner,
              .AccessCode = text,
              .State = state,
              .UpdatedAt = NowInMilliseconds(),
              .CreatedAt = NowInMilliseconds()};
    return codes_[text] = code;
}

const InviteCodes::Code* InviteCodes::FindEnteredBy(const std::string& userId) const {
    const Code* found = nullptr;
    // He may have entered waitlist codes before the one that let him in. The first code found
    // stands until a USED one replaces it, whatever their order.
    for (const Code* code : codes_.AllBy("used_by", userId))
        if (!found || code->State == USED) found = code;
    return found;
}

}
