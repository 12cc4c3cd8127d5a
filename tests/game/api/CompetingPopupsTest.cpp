// Several things want to be told at once, and the player has only the buttons on the screen.

#include "engine/device/Device.h"
#include "engine/web/WebClient.h"
#include "game/authentication/AccessAndRefreshTokenUseCase.h"
#include "game/authentication/UserService.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/payment/StripeService.h"
#include "game/core/startup/FetchTask.h"
#include "game/ui/SharedViews.h"
#include "game/ui/popup/PopUp.h"
#include "tests/support/ApiTest.h"
#include "tests/support/Screens.h"

using namespace engine;
using namespace authentication;

namespace {

// Passes on just the status of the answer. The address has no answer until a test sets one, so the
// first fetches fail as if the network were gone.
struct DataTask : splash::FetchTask {
    void Fetch(std::function<void(int64_t)> onAnswer) override {
        Web().Send({.url = "https://data.test"}, [onAnswer](const WebResponse& answer) { onAnswer(answer.status); });
    }
};

// Puts an offer on the screen before each test, so whatever the test brings up has to compete with
// it.
class CompetingPopups : public ApiTest {
protected:
    CompetingPopups() {
        ui::MakeSharedViews();
        app.Step(0);
        ui::PopUp::ShowPopUp("Offer", "Buy gear?", "Later");
    }
    void Press(std::string_view button) {
        // Gives a popup that is due the time to appear before its button is looked for.
        app.Run(0.5);
        TapButton(button);
    }
};

}

TEST_F(CompetingPopups, OneRetryRunsAllFetchesThatLostTheNetwork) {
    int ended = 0;
    for (int i = 0; i < 3; ++i)
        common::RoutineRunner::IStartRoutine(std::make_shared<DataTask>()->Execute([&](bool) { ++ended; }));
    Press("Later");
    Press("Retry");
    app.Run(0.5);
    // Three first tries and three repeats make six calls, although Retry was pressed once.
    EXPECT_EQ(CountCalls("data.test"), 6);
    // Closing the popup from code is no answer to it. The question has to come back, or the next
    // Press would find no Retry button.
    ui::PopUp::Close();
    app.web.On("GET", "https://data.test", {.status = 200});
    Press("Retry");
    app.Run(1);
    EXPECT_EQ(ended, 3);
    EXPECT_FALSE(ui::PopUp::IsPopUpShowing());
}

TEST_F(CompetingPopups, WhoIsSignedOutIsToldToLeave) {
    SignIn();
    // Every call is refused from here on, the renewal included, which ends the session.
    app.web.On("", "*", {.status = 401});
    AccessAndRefreshTokenUseCase::Instance()->NewAccessAndRefreshToken();
    // The offer was never answered, so the message about the lost session has to be reachable in
    // spite of it.
    Press("Exit");
    EXPECT_FALSE(UserService::IsRegisteredUser());
    EXPECT_TRUE(app.Quitting());
}

TEST_F(CompetingPopups, APaymentEndsWithItsOutcome) {
    int done = 0;
    core::StripeService& payments = *core::StripeService::Instance();
    payments.OnStripeDone = [&] { ++done; };
    payments.UpdateSuccessMessage(
        R"({"creditedRealAmount": {"amount": 10, "currency": "USD"}, "userRealWallet": {"currencyCode": "USD"}})");
    // The offer is answered first and the payment's message follows it. By the time its button has
    // been pressed, OnStripeDone must have run exactly once.
    Press("Later");
    Press("Let's go");
    EXPECT_EQ(done, 1);
}
