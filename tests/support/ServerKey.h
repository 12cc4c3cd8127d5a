#pragma once

#include <memory>
#include <string>

struct evp_pkey_st;

/// The server's side of the session key.
class ServerKey {
public:
    ServerKey();

    /// As the server announces it.
    std::string PublicKey() const;
    /// The session key that the app wrapped.
    std::string Unwrap(const std::string& key, const std::string& keyId) const;

private:
    std::shared_ptr<evp_pkey_st> key_;
};
