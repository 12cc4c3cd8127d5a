/*
 * Plays the card payment from the call the web view sends to the wallet, the popups and the
 * analytics. A call is JSON with a path and a body; the service posts the body, and the path and
 * the answer decide what follows. A fulfilled order changes the deposit, an unclear outcome shows
 * a pending message and leaves the wallet alone. The recording deposit, the fake analytics and the
 * done counter are shared by the steps of a test, so expectations add up from call to call.
 */
#include "game/core/payment/StripeService.h"

#include "game/bi/FakeStrellBi.h"
#include "game/core/payment/CashDeposit.h"
#include "game/core/payment/RealWallet.h"
#include "game/ui/SharedViews.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "tests/game/character/ChampTest.h"
#include "tests/support/Screens.h"

using namespace core;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// Writes each change into one story, so that a test can check their order as well as their
// content.
struct RecordingDeposit : CashDeposit {
    ProductCashItem CurrentItem() const override { return {"pack", "USD", 9.5f}; }
    bool IsNudgePack() const override { return isNudgePack; }
    void OnPaymentSuccessful() override { story.push_back("paid"); }
    void SaveConsumedPack(const ProductCashItem& item) override { story.push_back("consumed " + item.id); }
    void SetWallet(const RealWallet& wallet) override {
        story.push_back("wallet " + wallet.depositAmount.ToString() + " " + wallet.currencyCode);
    }

    bool isNudgePack = false;
    std::vector<std::string> story;
};

struct StripeServiceTest : ChampTest {
    StripeServiceTest() {
        ui::MakeSharedViews();
        app.Step(0);
        ui::CommonPopUps::instance->commonConfigs->noInternet.title = "No internet";
        CashDeposit::Current = deposit;
        service.OnStripeDone = [this] { ++done; };
        app.Expect("BACK");
    }

    /// Sends a call of the view and answers what the player is shown.
    std::string Call(const std::string& path, int status, const std::string& answer) {
        // Closes the popup of the call before, or its title would be read as the outcome of this
        // one.
        ui::PopUp::Close();
        app.web.On("POST", "", {.status = status, .body = answer});
        service.MakeServerCall(Json().Set("path", path).Set("body", Json().Set("order", "o1")).ToString());
        app.Run(0.1);
        return Shown();
    }
    // Asks first whether a popup is showing, because the last config outlives the popup it was
    // used for.
    static std::string Shown() { return ui::PopUp::IsPopUpShowing() ? ui::PopUp::lastUsedConfig->title : ""; }

    std::shared_ptr<bi::FakeStrellBi> analytics = bi::FakeStrellBi::Use();
    std::shared_ptr<RecordingDeposit> deposit = std::make_shared<RecordingDeposit>();
    StripeService& service = *StripeService::Instance();
    int done = 0;
};

constexpr const char* Fulfil = "/wallet/validateAndFulfilOrder";
// The credited amount and the new balance differ on purpose, 10 and 12.50, so a mix-up between
// popup and wallet would show.
constexpr const char* Order = R"({"creditedRealAmount": {"amount": 10, "currency": "GBP"},
                                  "userRealWallet": {"currencyCode": "GBP", "depositAmount": 12.50}})";

}

TEST_F(StripeServiceTest, AFulfilledOrderFillsTheWallet) {
    deposit->isNudgePack = true;
    service.StripePaymentOptionSelectedAndPaymentInitiated();
    EXPECT_TRUE(service.IsShowingStripePopup);
    // Amount and currency come from the server's answer, not from the item, which costs 9.5 in
    // USD.
    EXPECT_EQ(Call(Fulfil, 200, Order), "Cash £10 Added!");
    EXPECT_FALSE(service.IsShowingStripePopup);
    // The pack is marked as consumed only because isNudgePack is set, and the wallet comes last.
    EXPECT_THAT(deposit->story, ElementsAre("paid", "consumed pack", "wallet 12.50 GBP"));
    EXPECT_THAT(analytics->Sent(),
                ElementsAre("deposit_flow str_field0=click str_field1=confirm_payment str_field10=QEL "
                            "str_field2=add_payment_details str_field3=wallet_panel int_field1=0 float_field11=9.5",
                            "deposit_flow str_field0=popup str_field1=payment_successful str_field10=QEL "
                            "str_field4=wallet_panel int_field1=0 float_field11=9.5"));
    // Only the inner body is posted; the path serves to build the address.
    EXPECT_EQ(app.web.requests.back().body, R"({"order":"o1"})");
    // Neither the order sent nor the wallet received may end up in the log.
    EXPECT_FALSE(app.Logged("o1") || app.Logged("GBP"));

    EXPECT_EQ(done, 0);
    app.Run(0.3);
    // The flow is reported as done by the player's tap, not by the popup's appearance.
    TapButton("Let's go");
    EXPECT_EQ(done, 1);
}

TEST_F(StripeServiceTest, OtherCallsAndFailuresLeaveTheWallet) {
    // The same answer on another path does nothing: only the fulfil path may touch the wallet.
    EXPECT_EQ(Call("/wallet/createOrder", 200, Order), "");
    // A server error leaves the outcome open, so the flow isn't done yet. Status 0, where no
    // server was reached, ends it with the no-internet popup.
    EXPECT_EQ(Call(Fulfil, 500, ""), "Transaction Pending");
    EXPECT_EQ(done, 0);
    EXPECT_EQ(Call(Fulfil, 0, ""), "No internet");
    EXPECT_EQ(done, 1);
    // The money may have been taken.
    app.Expect("card order");
    EXPECT_EQ(Call(Fulfil, 200, "<html>"), "Transaction Pending");
    EXPECT_THAT(deposit->story, IsEmpty());
}

TEST_F(StripeServiceTest, CallsNoOtherServer) {
    app.Expect("without a path");
    // Joined to a host name, "@" would turn that host into user info and "." would lengthen it
    // into another domain. The other cases are a path that isn't text, broken JSON and no data;
    // all five must end without a request.
    for (const char* data : {R"({"path": "@evil.test/x"})", R"({"path": ".evil.test/x"})", R"({"path": 5})", "{", ""}) {
        ui::PopUp::Close();
        service.MakeServerCall(data);
        app.Run(0.1);
        EXPECT_EQ(Shown(), "Transaction Pending") << data;
    }
    EXPECT_THAT(app.web.requests, IsEmpty());
}

TEST_F(StripeServiceTest, OutcomesWaitForTheNextFrameAndComeInOrder) {
    service.UpdateCancelledMessage("");
    service.TogglePaymentFailed();
    service.UpdateErrorMessage("card declined");
    service.UpdateSuccessMessage(Order);
    EXPECT_THAT(analytics->Sent(), IsEmpty());
    app.Run(0.1);
    // The order is fixed and not that of the calls: success was reported last and comes first, the
    // cancellation was reported first and comes last, with two events of its own.
    EXPECT_THAT(analytics->Sent(),
                ElementsAre(HasSubstr("payment_successful"), HasSubstr("str_field3=payment_process_error"),
                            HasSubstr("str_field3=server_error"), HasSubstr("cancel_payment"),
                            HasSubstr("str_field3=user_cancelled")));
    // Four outcomes in one frame still end the flow only once.
    EXPECT_EQ(done, 1);
}
