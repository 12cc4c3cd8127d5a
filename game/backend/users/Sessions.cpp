/*
 * Opens, renews and ends sessions, and turns tokens back into the session that they were made for.
 * Open picks a new session id, and Grant stores the record with the encrypted shared key and signs
 * the tokens. Find accepts a token only while its signature, its expiry and the stored record all
 * hold; Authenticate also asks for an account without a ban. Tokens aren't stored, so erasing the
 * record is what makes a log-out work.
 */
#include "game/backend/users/Sessions.h"

#include "engine/crypto/Hash.h"
#include "engine/crypto/SecureRandom.h"
#include "engine/device/Device.h"
#include "engine/storage/Secrets.h"
#include "engine/storage/StorageError.h"
#include "engine/text/Unicode.h"
#include "game/authentication/JwtUser.h"
#include "game/authentication/RenewTokensRequest.h"
#include "game/authentication/UserEncryptedKey.h"

namespace backend {

using authentication::JwtUser;
using authentication::NewJwtDto;

namespace {

// Takes the key id's byte and the position off each character, as far as the key id reaches; the
// rest stays as it is. With the key id "7f", code point 120 gives 120 - 55 - 0 = 65, "A", and 169
// gives 169 - 102 - 1 = 66, "B". Sums above 127 take several bytes in UTF-8, so it has to read
// code points, and `i` counts these.
std::string Unscramble(std::string_view scrambled, std::string_view keyId) {
    std::string text;
    for (size_t i = 0; !scrambled.empty(); ++i) {
        char32_t character = TakeCodePoint(scrambled);
        if (i < keyId.size()) character -= static_cast<uint8_t>(keyId[i]) + i;
        text += static_cast<char>(character);
    }
    return text;
}

}

Sessions::Sessions(Backend& backend) : backend_(backend), accounts_(backend.Get<Accounts>()) {
    sessions_.TakeOver("sessions.json");
    Router& routes = backend.Routes();
    routes.authenticate = [this](const std::string& token) { return Authenticate(token, TokenUse::Calls); };
    backend.Server().whoSends = [this](const WebRequest& request) -> std::string {
        const std::string* token = request.headers.Find(Call::TokenHeader);
        // A renewal token names no sender. Nothing is refused here: without a valid token the
        // sender is just empty.
        for (TokenUse use : {TokenUse::Calls, TokenUse::Channel})
            if (std::optional<Session> session = token ? Find(*token, use) : std::nullopt) return session->userId;
        return "";
    };
    routes.AddOpen("POST", "user-management/newAccessAndRefreshToken", std::bind_front(&Sessions::Renew, this));
    routes.Add("POST", "user-management/users/{user}/logout", std::bind_front(&Sessions::LogOut, this));
}

NewJwtDto Sessions::Open(const std::string& userId, ByteView sharedKey) {
    sessions_.EraseUpTo("ends_at", NowInSeconds());
    return Grant({NewGuid(), userId}, sharedKey);
}

NewJwtDto Sessions::Grant(const Session& session, ByteView sharedKey) {
    std::optional<std::string> encrypted = Vault().Encrypt(session.id, Base64Encode(sharedKey));
    // Thrown before the record is written, so a renewal that fails here leaves the old key in
    // place.
    if (!encrypted) throw StorageError("The shared key can't be kept");
    const Rules& rules = backend_.GetRules();
    // The record has to outlast the longest token: with 3600 and 86400 seconds it stays for 86400.
    // A renewal writes to the same id, so the session's earlier tokens go on working, but with the
    // new shared key.
    sessions_[session.id] = {session.userId, *encrypted,
                             NowInSeconds() + std::max(rules.accessTokenSeconds, rules.refreshTokenSeconds)};
    return {MakeToken(session, TokenUse::Calls, rules.accessTokenSeconds),
            MakeToken(session, TokenUse::Channel, rules.accessTokenSeconds),
            MakeToken(session, TokenUse::Renewal, rules.refreshTokenSeconds)};
}

// Each use signs with a key of its own. The user's "key" names the session, not the shared key.
std::string Sessions::MakeToken(const Session& session, TokenUse use, int64_t seconds) const {
    JwtUser user{backend_.AppId(), session.userId, session.id, use == TokenUse::Renewal};
    // The user is JSON text inside the JSON, which is why Find parses twice.
    Json claims = Json().Set("exp", NowInSeconds() + seconds).Set("jwtUser", WriteJson(user));
    std::string token = Base64UrlEncode(R"({"alg":"HS256","typ":"JWT"})") + "." + Base64UrlEncode(claims.ToString());
    return token + "." + backend_.GetKeys().Sign(EnumName(use), token);
}

std::optional<Session> Sessions::Find(std::string_view token, TokenUse use) const {
    std::vector<std::string> parts = Split(token, ".");
    // The signature comes first, so only claims signed here get parsed. A token for another use
    // fails too, because its key differs.
    if (parts.size() != 3 || !IsSameSecret(parts[2], backend_.GetKeys().Sign(EnumName(use), parts[0] + "." + parts[1])))
        return {};
    Json claims = Json::Parse(AsText(Base64UrlDecode(parts[1])));
    auto user = FromJson<JwtUser>(claims["jwtUser"].AsText());
    // A token has expired in the very second of its "exp". After a log-out the missing record
    // stops it earlier.
    if (claims["exp"].AsInt64() <= NowInSeconds() || !sessions_.Contains(user.key)) return {};
    return Session{user.key, user.userId};
}

Session Sessions::Authenticate(const std::string& token, TokenUse use) const {
    std::optional<Session> session = Find(token, use);
    if (!session || !accounts_.Contains(session->userId)) throw Refusal{401, "invalid_token", "Sign in first."};
    if (accounts_.IsBanned(session->userId)) throw Accounts::Banned();
    return *session;
}

std::optional<Bytes> Sessions::SharedKeyOf(std::string_view sessionId) const {
    std::vector<std::string> parts = Split(sessions_.Get(sessionId).sharedKey, ",");
    // The vault's text has two parts with a comma between them. Decrypting needs the session id
    // under which Grant encrypted it.
    if (parts.size() != 2) return {};
    std::optional<std::string> key = Vault().Decrypt(sessionId, parts[0], parts[1]);
    return key ? std::optional(Base64Decode(*key)) : std::nullopt;
}

Bytes Sessions::Unwrap(const std::string& key, const std::string& keyId) const {
    try {
        // From the inside out: Base64, the wrapping key, the scrambling, and Base64 once more. A
        // result of the wrong length falls through to the same refusal as a failed decryption.
        Bytes shared = Base64Decode(Unscramble(AsText(backend_.GetKeys().wrapping.Decrypt(Base64Decode(key))), keyId));
        if (shared.size() == authentication::UserEncryptedKey::ENCRYPTED_KEY_LENGTH) return shared;
    } catch (const CryptoError&) { // one answer for all failures: telling them apart helps to break the wrapping
    }
    throw Refusal{400, "invalid_key", "The key could not be read.", "key"};
}

WebResponse Sessions::Renew(const Call& call) {
    Session session = Authenticate(call.Token(), TokenUse::Renewal);
    auto request = call.Body<authentication::RenewTokensRequest>();
    // Unwrap refuses a bad key before Grant runs, so the session then stays as it was.
    return Reply(Grant(session, Unwrap(request.key, request.keyId)));
}

WebResponse Sessions::LogOut(const Call& call) {
    // Erased first, so listeners find the session already closed.
    sessions_.Erase(call.session.id);
    OnLoggedOut(call.session);
    return {.status = 200};
}

}
