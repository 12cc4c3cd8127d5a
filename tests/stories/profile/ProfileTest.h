/*
 * Puts the app and its back end on an in-memory wire, so that a story can tap through the profile
 * page and then compare what the app shows with what the server has stored. Web answers can be
 * replaced call by call, and the analytics events that were sent can be counted.
 */
#pragma once

#include "game/authentication/UserService.h"
#include "game/backend/users/Accounts.h"
#include "game/bi/FakeStrellBi.h"
#include "game/profile/tab/MyProfileTab.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/support/PlayEvent.h"

namespace profile {

using authentication::UserService;
using testing::HasSubstr;

/// The whole app beside its back end.
class ProfileTest : public testing::Test {
protected:
    explicit ProfileTest(backend::Rules rules = {}) : phone(TestPhone::Wire::Memory, std::move(rules)) {}

    void OpenProfile() {
        phone.Tap("Profile");
        phone.Run(1);
    }
    static MyProfileTab& Page() { return **MyProfileTab::InScene; }
    static authentication::User& Self() { return *UserService::RetrieveUser(); }
    // Finds the account by the id of the app's current user, so somebody must be signed in and
    // known to the server.
    authentication::User OnServer() {
        return phone.Server()([id = Self().id](backend::Backend& server) {
            auto& accounts = server.Get<backend::Accounts>();
            return accounts.Shown(*accounts.Find(id.Str()));
        });
    }
    /// The next calls of this kind get this answer, until `PassOn` is said for them.
    void Answer(const char* method, const char* url, int status, std::string body = "") {
        phone.Web().On(method, url, {.status = status, .body = std::move(body)});
    }
    void PassOn(const char* method, const char* url) {
        phone.Web().On(method, url, [this](const WebRequest& request) { return phone.PassOn(request); });
    }
    // An event counts once, however often the words occur in it.
    size_t Reported(const std::string& words) const {
        return std::ranges::count_if(analytics->Sent(), [&](const auto& event) { return Contains(event, words); });
    }

    TestPhone phone;
    std::shared_ptr<FakeStrellBi> analytics = FakeStrellBi::Use();
};

}
