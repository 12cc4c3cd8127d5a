#pragma once

#include "game/authentication/NewJwtDto.h"
#include "game/backend/users/Accounts.h"

namespace backend {

/// A token is good for one of these only.
ENUM(TokenUse, Calls, Channel, Renewal)

struct StoredSession {
    std::string userId;
    /// As `Vault()` has encrypted it.
    std::string sharedKey;
    /// Seconds since 1970.
    int64_t endsAt = 0;
};
RECORD(StoredSession, userId, sharedKey, endsAt)

/// Who is signed in, with which tokens and which shared key. Tokens are signed, not kept. They hold until they expire,
/// a renewal whose answer got lost does no harm, and a log-out ends all of its session.
class Sessions : public Service {
public:
    explicit Sessions(Backend& backend);

    authentication::NewJwtDto Open(const std::string& userId, ByteView sharedKey);
    /// None for a token that is forged, expired, logged out or made for another use. It doesn't ask about bans.
    std::optional<Session> Find(std::string_view token, TokenUse use) const;
    /// The 16 bytes under which this phone encrypts its messages.
    std::optional<Bytes> SharedKeyOf(std::string_view sessionId) const;

    /// Undoes `UserEncryptedKey::GetEncryptedKeyAndId`, or refuses.
    Bytes Unwrap(const std::string& key, const std::string& keyId) const;

    Event<const Session&> OnLoggedOut;

private:
    Session Authenticate(const std::string& token, TokenUse use) const;
    authentication::NewJwtDto Grant(const Session& session, ByteView sharedKey);
    std::string MakeToken(const Session& session, TokenUse use, int64_t seconds) const;
    WebResponse Renew(const Call& call);
    WebResponse LogOut(const Call& call);

    Backend& backend_;
    Accounts& accounts_;
    Stored<StoredSession> sessions_{
        "sessions",
        {{"ends_at", [](const StoredSession& session) { return Stored<StoredSession>::Sortable(session.endsAt); }}}};
};

}
