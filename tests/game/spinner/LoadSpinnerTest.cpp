/*
 * Follows the free spin on a simulated phone: the wait runs out, the badge appears, the wheel
 * opens, and closing it starts the next wait. The wait lives in stored values, so a test sets it
 * there.
 */
#include "game/spinner/LoadSpinner.h"

#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/ui/badges/StaticBadge.h"
#include "game/ui/build/Build.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/support/TestPhone.h"

namespace spinner {
namespace {

bool HasBadge() { return launchpad::StaticBadge::IsShown(launchpad::NewNotificationId::DAILY_SPINNER); }

void StoreWait(float seconds, int secondsAgo) {
    ReaderWriter::SetFloat("SPINNER_TIMER", seconds);
    // Holds the server time at which the wait began, not a duration.
    ReaderWriter::SetInt("SPINNER_TIME_ELAPSED", static_cast<int>(TimeUtility::GetServerTime()) - secondsAgo);
}

TEST(LoadSpinner, ItWaitsForTheFreeSpinOpensTheWheelAndWaitsAgain) {
    TestPhone phone;
    phone.LaunchSignedIn();
    EXPECT_EQ(LoadSpinner::GetRemainingTimeToUnlockFreeSpin(), 0);
    MakePanel<Panel>(PanelType::FortuneWheelPanel, {}, [](Panel&, Page&) {});
    // Leaves 3600.9 - 3595 = 5.9 seconds. The button is still locked after 4.5 and free after 6.1.
    StoreWait(3600.9f, 3595);
    Page page = MakePage("Earn", {.order = SortingOrder::Overlay});
    LoadSpinner::Make(page.body);
    phone.Run(4.5);
    EXPECT_FALSE(ButtonReading("SPIN")->interactable || HasBadge());
    phone.Run(1.6);
    EXPECT_TRUE(HasBadge());

    phone.Tap("FREE SPIN");
    phone.WaitForPanel(PanelType::FortuneWheelPanel);
    EXPECT_FALSE(HasBadge());
    // Stored before the closing is announced, so that the spinner finds a new wait.
    StoreWait(60, 0);
    (*LoadSpinner::OnSpinnerClosed)();
    phone.WaitForText("SPIN");
    Destroy(&page.root);
    phone.Run(0.1);
    EXPECT_FALSE(LoadSpinner::OnSpinnerClosed->HasListeners());
}

}
}
