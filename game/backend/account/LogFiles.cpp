/*
 * Takes a phone's log in two steps. A signed-in call gets an address with a fresh ticket, and a
 * PUT to that address stores the body as the user's file, over an earlier one. Both routes share
 * owners_, which maps each ticket to its user.
 */
#include "game/backend/account/LogFiles.h"

#include "engine/crypto/SecureRandom.h"
#include "engine/device/Device.h"
#include "engine/storage/DataFolder.h"

namespace backend {

namespace {

constexpr size_t MostOpenAddresses = 1000;

std::string FileOf(const std::string& userId) { return "logs/" + userId + ".txt"; }

}

LogFiles::LogFiles(Backend& backend) {
    backend.Routes().Add("GET", "user-management/user/{user}/getLogsUploadUrl", [this, &backend](const Call& call) {
        std::string ticket = NewGuid();
        // Makes room before adding, so the map stays within its limit. Erase gets a copy of the
        // key, because the original goes with its entry.
        if (owners_.Size() >= MostOpenAddresses) owners_.Erase(std::string(owners_.begin()->first));
        owners_[ticket] = call.session.userId;
        return Reply(
            Json().Set("preSignedUrl", backend.Url() + "/logs/" + ticket).Set("imagePath", FileOf(owners_[ticket])));
    });
    // Open, because the ticket alone tells whose log it is.
    backend.Routes().AddOpen("PUT", "logs/{ticket}", std::bind_front(&LogFiles::Store, this));
}

WebResponse LogFiles::Store(const Call& call) {
    std::string userId = owners_.Get(call.path.At("ticket"));
    if (userId.empty()) throw Refusal{403, "invalid_address", "This address isn't valid."};
    Data().Write(FileOf(userId), call.request.body);
    // Spent only after writing, so the ticket still works if Write throws.
    owners_.Erase(call.path.At("ticket"));
    return {.status = 200};
}

}
