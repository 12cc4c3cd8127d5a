/*
 * Puts the spinner's driver, models, presenters and wheel together on one page and checks them as
 * a whole, with web answers supplied by each test. A test edits the shared config and calls Load,
 * which passes it through the driver as JSON into the models; the labels, buttons, bar and slices
 * are then read back from the screen. Spins follow the same path through Call. Time moves only
 * through app.Run, so a test must run the app before it expects a routine, a countdown or an
 * animation to have got anywhere.
 */
#include "game/backend/Backend.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/spinner/LoadSpinner.h"
#include "game/spinner/models/LocalTestDriver.h"
#include "game/spinner/models/SpinnerDriver.h"
#include "game/spinner/models/SpinnerRecords.h"
#include "game/spinner/presenters/FreeSpinButtonPresenter.h"
#include "game/spinner/presenters/FreeSpinCounterPresenter.h"
#include "game/spinner/presenters/PaidSpinButtonPresenter.h"
#include "game/spinner/presenters/ProgressBarPresenter.h"
#include "game/spinner/presenters/RemainingDaysCounterPresenter.h"
#include "game/spinner/wheel/Slot.h"
#include "game/spinner/wheel/SpinWheelManager.h"
#include "game/ui/build/Build.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"

namespace spinner {
namespace {

class WheelParts : public SignedInPlayer {
protected:
    // The paid button is made before the driver because the driver is handed it while being added.
    // The models are looked up last, starting from the finished driver.
    WheelParts() {
        config.spinnerRewardDto = FromJson<SpinnerRewardDto>(backend::Backend::ReadContent("backend/Spinner.json"));
        page.root.Add<ModelLocator>();
        Present<RemainingDaysCounterPresenter>(Write(page.body, "Days left: {VALUE}"));
        Present<FreeSpinCounterPresenter>(Write(page.body, "Free spins: {VALUE}"));
        bar = ProgressBarPresenter::Make(page.body);
        wheel = SpinWheelManager::Make(page.body, 660);
        SceneObject& buttons = Row(page.body);
        FreeSpinButtonPresenter::Make(buttons);
        paid = PaidSpinButtonPresenter::Make(buttons);
        driver = page.root.Add<SpinnerDriver>([&](SpinnerDriver& made) { made.paidSpinButtonPresenter = paid; });
        models = SpinnerModels::Above(*driver);
    }
    // The answer is registered before the routine starts, so the request already finds it. Running
    // for 0.1 seconds gives the routine time to finish before the caller looks at the results.
    void Call(Routine call, std::string answer, int status = 200) {
        app.web.On("", "/placement/", {.status = status, .body = std::move(answer)});
        StartPersistent(std::move(call));
        app.Run(0.1);
    }
    // Serialises config as it stands now, so changes to it take effect only with the next Load.
    // The slices are built afterwards because they come from the slots that GetConfig has put into
    // the wheel model.
    void Load() {
        Call(driver->GetConfig("lp"), WriteJson(config));
        std::vector<SpinWheelManager::SpinItem> items;
        for (const auto& slot : models.wheel->Slots) items.push_back({slot});
        wheel->AddSlice(items, true);
    }
    /// The slice whose middle is highest on the screen.
    int UnderThePointer() const {
        // The result is a position in the order of the page's Slot children, which the tests
        // compare with slot numbers. The height is taken from the icon, since that moves around
        // the wheel as it turns.
        auto slices = page.root.GetAllInChildren<Slot>();
        auto height = [](const Ref<Slot>& slice) { return slice->_currencyIcon->Place().Position().y; };
        return static_cast<int>(std::ranges::max_element(slices, {}, height) - slices.begin());
    }
    // Server time is in seconds and the config's dates are in milliseconds. The cast drops any
    // fraction of a second before the sum is multiplied; a negative argument gives a time in the
    // past.
    static int64_t InSeconds(double seconds) { return (TimeUtility::GetServerTime() + int64_t(seconds)) * 1000; }

    Page page = MakePage("Wheel", {.title = "Wheel"});
    WheelConfigServerModel config;
    Ref<ProgressBarPresenter> bar;
    Ref<SpinWheelManager> wheel;
    Ref<PaidSpinButtonPresenter> paid;
    Ref<SpinnerDriver> driver;
    SpinnerModels models;
};

TEST_F(WheelParts, AFeeIsEitherRealMoneyOrNot) {
    PaidSpin& fee = config.spinnerRewardDto.paidSpin;
    // The third round goes back to a virtual fee, which shows that a later load clears the real
    // currency flag set by the second.
    for (bool isReal : {false, true, false}) {
        fee.realCurrencyFee.reset();
        if (isReal) fee.realCurrencyFee = {2, "QEL"};
        Load();
        EXPECT_EQ(models.paidSpin->IsRealCurrency.Value(), isReal);
        EXPECT_EQ(models.paidSpin->IsVirtualCurrency.Value(), !isReal);
    }
}

TEST_F(WheelParts, TheCampaignShowsAndItsCountdownsRun) {
    config.rewardStartDate = InSeconds(-2.9 * 86400);
    Load();
    EXPECT_THAT(LastCall(),
                testing::StartsWith("GET placement/lp/platform/Android/userSpinnerRewardStatus?countryIso"));
    EXPECT_TRUE(LabelReading("Days left: 7") && LabelReading("Free spins: 1") && ButtonReading("FREE"));

    // The start date stays as it was, so the fall from 7 to 5 days comes from the fields changed
    // here. The one free spin counts as used, which takes the counter to 0 and the FREE text off
    // the button.
    config.slotProgression = 3;
    config.todayFreeSpinConsumed = 1;
    config.nextFreeRewardCollectionDate = InSeconds(60);
    Load();
    // The wheel has eight slots, and with an offset of 8 slice 0 is the one at the top.
    wheel->WheelRotationOffset(8);
    EXPECT_EQ(UnderThePointer(), 0);
    EXPECT_TRUE(LabelReading("Days left: 5") && LabelReading("Free spins: 0") && !ButtonReading("FREE"));
    EXPECT_NEAR(LoadSpinner::GetRemainingTimeToUnlockFreeSpin(), 60, 1);
    ExpectNoScreenFaults("wheel");
    wheel->WheelRotationOffset(1);
    ExpectNoScreenFaults("wheel-turned");

    // The page is inactive while midnight passes, so its labels have to catch up once it is active
    // again. Two minutes beyond midnight also outlasts the 60 seconds set above for the next free
    // reward.
    page.root.SetActive(false);
    app.Run(static_cast<double>(TimeUtility::GetSecondsToMidNight()) + 120, 60);
    page.root.SetActive(true);
    app.Run(0.1);
    EXPECT_TRUE(LabelReading("Days left: 4") && LabelReading("Free spins: 1") && ButtonReading("FREE"));
}

TEST_F(WheelParts, AnswersThatCannotBeUsedAreFailuresAndChangeNothing) {
    Load();
    // Nine slots make a well-formed config that is still refused, as the third answer below. The
    // first is not JSON and the second is JSON without any content.
    config.spinnerRewardDto.slots.resize(9);
    for (const std::string& answer : {std::string("<html>"), std::string("{}"), WriteJson(config)}) {
        Call(driver->GetConfig("lp"), answer);
        // Call answers with status 200 here, so the 502 is the driver's own code for a body it
        // can't use.
        EXPECT_EQ(driver->NetworkResponse.responseCode, 502);
        EXPECT_EQ(models.wheel->Slots.size(), 8u);
    }
    // Slots count from 0, so of eight slots 7 is the last and 8 is already outside. The rows after
    // the first expect 0 and not the 3 left by the first, so a failed spin resets the index. Only
    // the first row expects success, which is why slot != 0 can stand for it below.
    for (auto [answer, status, slot] : {std::tuple(R"({"slotNumber": 3})", 200, 3),
                                        {R"({"slotNumber": 8})", 200, 0},
                                        {"rubbish", 200, 0},
                                        {R"({"slotNumber": 3})", 500, 0}}) {
        Call(driver->Spin("lp", false, false), answer, status);
        EXPECT_EQ(models.result->index, slot);
        EXPECT_EQ(driver->NetworkResponse.isSuccess, slot != 0);
    }
    // Only the address of the request matters here, so the body of the answer is left empty of
    // fields.
    Call(driver->Spin("lp", true, true), "{}");
    EXPECT_THAT(LastCall(), testing::HasSubstr("getSelectedSpinSlot?is_paid=False&countryIsoCode=US&is_ad=True"));
}

TEST_F(WheelParts, ThePaidSpinIsComparedWithTheWalletOfItsFee) {
    auto& wallets = wallet_and_xp::Wallet::Instance()->virtualWalletsData;
    // Both fees are 100. Exactly 100 coins are enough, while 99 tickets fall one short, so the
    // button has to look at the wallet of the fee's own currency and accept an equal amount.
    wallets["COINS"].Amount = 100;
    wallets["TICKETS"].Amount = 99;
    for (auto [currency, canPay] : {std::pair("COINS", true), {"TICKETS", false}}) {
        config.spinnerRewardDto.paidSpin.virtualCurrencyFee = {{100, currency}};
        Load();
        paid->SetInteractable();
        EXPECT_EQ(paid->Get<Button>()->interactable, canPay);
    }
    // A real fee of 2.5 reaches the model as 2, because amount doesn't keep the fraction.
    config.spinnerRewardDto.paidSpin.realCurrencyFee = {2.5f, "QEL"};
    Load();
    EXPECT_EQ(models.paidSpin->amount, 2);
}

TEST_F(WheelParts, TheWheelTurnsUntilItHasAResultAndStopsThereAtAnyFrameRate) {
    Load();
    // Covers the first and last slice and frames from a sixtieth to almost a third of a second,
    // where a long frame could carry the wheel past its stop.
    for (auto [slice, frame] : {std::pair(2, 1.0 / 60), {7, 0.1}, {0, 0.3}}) {
        std::vector<int> heard;
        wheel->SpinWheel([&](int result) { heard.push_back(result); });
        // A second spin during the first must be ignored: its callback fails the test if it is
        // ever called.
        wheel->SpinWheel([](int) { ADD_FAILURE(); });
        // No result is set during these 12 seconds, so the wheel has to go on turning. After
        // SetResult it gets 7 seconds to come to rest.
        app.Run(12, frame);
        EXPECT_TRUE(wheel->IsWheelSpinning());
        wheel->SetResult(slice);
        app.Run(7, frame);
        EXPECT_EQ(heard, std::vector{slice});
        EXPECT_EQ(UnderThePointer(), slice);
        // -1 means that no result is set, so the next round can't stop at the slice of this one.
        EXPECT_EQ(wheel->Result(), -1);
    }
    app.Expect("Minimum Spin Count Is 3.");
    // Two rounds are below the minimum of three, so the click only brings the message announced
    // above and starts no spin.
    wheel->spinRounds = 2;
    wheel->OnSpinButtonClick();
    EXPECT_FALSE(wheel->IsWheelSpinning());
}

TEST_F(WheelParts, SlicesKeepTheirColoursAndDifferFromTheOneBefore) {
    // Loads afresh on each call, so comparing two calls shows whether the colours survive a
    // rebuild of the slices.
    auto colours = [&] {
        Load();
        std::vector<Color> all;
        for (const auto& slice : page.root.GetAllInChildren<Slot>()) all.push_back(slice->_backgroundImage->color);
        return all;
    };
    ReaderWriter::SetInt("1VirtualCurrency", 99);
    std::vector<Color> first = colours();
    // adjacent_find returns the end when no two neighbours in the list are equal.
    EXPECT_EQ(std::ranges::adjacent_find(first), first.end());
    EXPECT_EQ(colours(), first);
}

TEST_F(WheelParts, TheBarCountsAtOnceAndTellsWhenItHasSlid) {
    config.slotProgression = 6;
    Load();
    int told = 0;
    Subscription listening = bar->OnSliderTransitionComplete.Add([&] { ++told; });
    // The model goes from 6 to 7 at once, while the event waits for the slide to end; hence no
    // call is counted before the app has run. A progression of 7 fills the slider completely.
    bar->Increment();
    EXPECT_EQ(models.user->CurrentProgression.Value(), 7);
    EXPECT_EQ(told, 0);
    app.Run(0.6);
    EXPECT_EQ(told, 1);
    EXPECT_EQ(bar->Owner().GetInChildren<Slider>()->Normalized(), 1);
}

TEST_F(WheelParts, TheLocalDriverNeedsNoServer) {
    auto local = page.root.Add<LocalTestDriver>();
    // The two spin numbers differ so that the label shows which one it reads: 2, the remaining
    // spins, and not the 3 per day.
    local->spinnerModel = {.slots = {{}, {}, {}}, .freeSpinPerDay = 3, .RemainingSpinCounter = 2};
    Call(local->GetConfig(""), "");
    EXPECT_TRUE(local->NetworkResponse.isSuccess && LabelReading("Free spins: 2"));
    local->m_ShowFixedResult = true;
    local->m_ResultIndex = 2;
    Call(local->Spin("", true, false), "");
    EXPECT_EQ(models.result->index, 2);
    // With three slots the highest index is 2, so a fixed result of 3 can't be used and the spin
    // must still end on an existing slot.
    local->m_ResultIndex = 3;
    Call(local->Spin("", true, false), "");
    EXPECT_LT(models.result->index, 3);
}

}
}
