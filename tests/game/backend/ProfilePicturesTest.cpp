/*
 * Uploads profile pictures to the addresses that the back end gives out, while the background work
 * that checks them is held up on purpose. So a test can decide what happens between an upload and
 * its answer: another upload, another call, or the end of the back end. Answers are collected in
 * the order they come, which isn't the order of sending, and arrive as the test steps the server.
 */
#include <future>

#include "engine/app/Background.h"
#include "engine/picture/Png.h"
#include "game/api/AppModule.h"
#include "game/profile/picture/GetImageUploadUrlResponse.h"
#include "tests/game/backend/BackendCalls.h"

using namespace engine;
using backend::Backend;

namespace {

class PictureCalls : public BackendCalls {
protected:
    using Place = profile::GetImageUploadUrlResponse;

    Place NewPlace() {
        return FromJson<Place>(Read(Ask(ann, "GET", "user-management/user/{user}/getImageUploadUrl?imageType=png")));
    }
    static std::string PathOf(const std::string& url) { return url.substr(api::AppModule::GetBaseAPIUrl("").size()); }
    /// Without waiting for the answer, whose status goes to `answers`.
    void Put(const Place& place, const std::string& body) {
        WebRequest request{.method = "PUT", .url = "/" + PathOf(place.preSignedUrl), .body = body};
        server([&](Backend& backend) {
            backend.Server().onRequest(request,
                                       [this](const WebResponse& answer) { answers.push_back(answer.status); });
        });
    }
    /// No picture is checked until `release`.
    void HoldChecks() {
        // The job blocks the background work until the promise is kept, so checks given later wait
        // behind it. Call it once per test, since a promise gives out its future a single time.
        server([&](Backend&) { Background::Current->Do([&] { release.get_future().wait(); }, [] {}); });
    }
    int StatusOf(const Place& place) { return Send("GET", PathOf(place.imagePath)).status; }

    Player ann = SignIn(Ann);
    const std::string png = AsText(EncodePng({8, 8}));
    std::promise<void> release;
    std::vector<int> answers;
};

TEST_F(PictureCalls, APictureThatIsBeingCheckedHoldsUpNobodyAndTheLastOneStays) {
    HoldChecks();
    Place first = NewPlace();
    Put(first, png);
    // This one is refused with 403 at once, though the first picture hasn't been checked yet.
    Put(first, png);
    Place second = NewPlace();
    Put(second, "no picture");
    EXPECT_EQ(StatusFor(ann), 200);
    EXPECT_THAT(answers, testing::ElementsAre(403)) << "an address takes one picture";

    release.set_value();
    while (answers.size() < 3) server.Step(0);
    // The refused text, answered with 415, hasn't used up the address, so a real picture may still
    // follow there.
    Put(second, png);
    while (answers.size() < 4) server.Step(0);
    EXPECT_THAT(answers, testing::ElementsAre(403, 200, 415, 200));
    // An accepted picture replaces the one before, whose address then finds nothing.
    EXPECT_EQ(StatusOf(first), 404);
    EXPECT_EQ(StatusOf(second), 200);
}

TEST_F(PictureCalls, ABackEndThatHasGoneMeanwhileIsLeftAlone) {
    HoldChecks();
    Put(NewPlace(), png);
    server.Kill();
    // The check ends after the back end has gone. Its result must be dropped, as the one that
    // would send the answer no longer exists.
    release.set_value();
    while (server.GetApp()([] { return Background::Current->IsBusy(); })) server.Step(0);
    EXPECT_THAT(answers, testing::IsEmpty());
}

}
