/*
 * Gets the back end's keys from the vault and makes those it lacks, so that later starts work with
 * the same ones. Load compares the books with the signing key first, then gets the server key, the
 * certificate made from it, and last the wrapping and signing keys. Sign needs nothing but the
 * signing key.
 */
#include "game/backend/Keys.h"

#include "engine/crypto/Hash.h"
#include "engine/crypto/SecureRandom.h"
#include "engine/device/Device.h"
#include "engine/storage/Secrets.h"
#include "engine/storage/StorageError.h"
#include "game/backend/books/Books.h"

namespace backend {

namespace {

constexpr const char* SigningKey = "signing.key";
constexpr std::string_view LocalHost = "localhost";

bool IsAddress(std::string_view host) { return host.find_first_not_of("0123456789.") == host.npos; }

// A new value is stored before it is returned, so no key comes into use that the next start
// wouldn't find.
std::string Kept(const std::string& name, const std::function<std::string()>& make) {
    if (std::optional<std::string> kept = Vault().Get(name)) return *kept;
    std::string made = make();
    if (!Vault().Set(name, made)) throw StorageError("The back end can't keep its keys");
    return made;
}

PrivateKey RsaKey(const std::string& name, const std::string& sharedFolder) {
    return PrivateKey::FromPem(Kept(name, [&] {
        if (sharedFolder.empty()) return PrivateKey::NewRsa().ToPem();
        DataFolder shared(sharedFolder);
        // The first back end to come writes the key, and those after it read the same one. A key
        // already in the vault never gets this far.
        if (!shared.HasFile(name)) shared.Write(name, PrivateKey::NewRsa().ToPem());
        return shared.ReadText(name).value_or("");
    }));
}

// With new keys it would be another one: no phone would trust it, and no guest could prove who he is.
void RefuseBooksWithoutKeys() {
    if (Data().HasFile(Books::File) && !Vault().Get(SigningKey))
        throw StorageError(
            fmt::format("the keys that belong to \"{}\" are missing or damaged. Put back the folder \"{}\"",
                        Data().PathOf(Books::File), Device::Current->home + "/secrets"));
}

}

Keys Keys::Load(const std::string& host, const std::string& sharedFolder) {
    // Has to come first: once Kept has made a new signing key, the check can't tell any more that
    // the old one is gone.
    RefuseBooksWithoutKeys();
    PrivateKey server = RsaKey("server.key", sharedFolder);
    // The same at every start: a running phone goes on trusting it.
    Json certificate = Json::Parse(Kept(host == LocalHost ? "certificate" : "certificate of " + host, [&] {
        Certificate made = MakeCertificate(server, host, IsAddress(host) ? host : "127.0.0.1");
        return Json().Set("der", Base64Encode(made.der)).Set("pem", made.pem).ToString();
    }));
    return {.server = server,
            .certificate = {Base64Decode(certificate["der"].AsText()), certificate["pem"].AsText()},
            .wrapping = RsaKey("wrapping.key", sharedFolder),
            .signing = Base64Decode(Kept(SigningKey, [] { return Base64Encode(SecureBytes(32)); }))};
}

std::string Keys::Sign(std::string_view purpose, std::string_view text) const {
    // The purpose first turns the signing key into a key of its own, so a signature for one
    // purpose doesn't fit the same text under another.
    return Base64UrlEncode(HmacSha256(text, HmacSha256(purpose, signing)));
}

}
