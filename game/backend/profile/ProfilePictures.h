#pragma once

#include "game/backend/Backend.h"
#include "game/backend/Stored.h"
#include "game/backend/users/Accounts.h"

namespace backend {

/// Takes the pictures that users upload, and serves them to anybody. It keeps two of each user at most: the one that
/// his profile names, and the last one that he has sent.
class ProfilePictures : public Service {
public:
    static constexpr size_t MostBytes = 1 << 20;
    static constexpr uint32_t LongestSide = 1024;
    /// An address for an upload holds so long, for one picture, and until the user asks for the next.
    static constexpr int64_t UploadSeconds = 600;

    explicit ProfilePictures(Backend& backend);

    /// The account gets the picture at this address if that is the one which its user has sent last; every other
    /// address changes nothing.
    void Adopt(Account& account, const std::string& address);

private:
    struct Upload {
        std::string ticket, file;
        int64_t until = 0;
    };

    WebResponse GiveAddress(const Call& call);
    Later Take(const Call& call);
    WebResponse Keep(const std::string& userId, const std::string& file, const Bytes& png);
    std::string AddressOf(const std::string& file) const;

    Backend& backend_;
    Accounts& accounts_;
    // By user.
    std::map<std::string, Upload> expected_;
    Stored<std::string> lastSent_{"pictures"};
};

}
