/*
 * Looks for a push, waits once if it is missing and looks again, then reports success or queues an
 * apology whose end reports failure.
 */
#include "game/rewards/WaitForPush.h"

#include "game/common/lifetime/Once.h"
#include "game/ui/popup/CommonPopUps.h"
#include "game/ui/popup/PopUp.h"
#include "game/ui/widgets/LoadingScreen.h"

namespace rewards {

namespace {

struct ShownLoader {
    ShownLoader() { LoadingScreen::ShowUnicornLoading(); }
    ShownLoader(const ShownLoader&) = delete;
    ~ShownLoader() { LoadingScreen::HideUnicornLoading(); }
};

void Apologise(const Once& done) {
    PopUp::WhenFree([done] {
        CommonPopUps::ShowGenericPopup(ApologyTitle, ApologyText, done);
        PopUp::WhenFree(done);
    });
}

}

Routine WaitForPush(AwaitedPush push) {
    auto arrived = std::make_shared<bool>(false);
    // The flag is shared because it is read when the callback runs, not when it is made.
    Once end([arrived, onEnd = std::move(push.onEnd)] { onEnd(*arrived); });
    *arrived = push.hasArrived();
    if (!*arrived) {
        // Its destructor hides the loader, also when the routine is destroyed during the wait.
        std::optional<ShownLoader> loader;
        if (push.showsLoader) loader.emplace();
        co_await Seconds(push.seconds);
        *arrived = push.hasArrived();
    }
    if (*arrived) {
        end();
        co_return;
    }
    if (push.onLate) push.onLate();
    Apologise(end);
}

}
