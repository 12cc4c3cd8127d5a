/*
 * Sets up what the wallet tests share: the registered wallet services, a panel manager, the shared
 * views and fake analytics, on top of a signed-in player. The helpers write balances straight into
 * the one shared wallet, answer web requests and tap buttons.
 */
#pragma once

#include "engine/text/Fill.h"
#include "game/bi/FakeStrellBi.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/TimeUtility.h"
#include "game/ui/SharedViews.h"
#include "game/ui/panel/PanelManager.h"
#include "game/wallet_and_xp/Register.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"
#include "game/wallet_and_xp/Wallet.h"
#include "tests/support/Screens.h"
#include "tests/support/SignedInPlayer.h"

namespace wallet_and_xp {

using namespace testing;

/// A signed-in player whose wallet hasn't come yet, with the popups and the panel manager.
class WalletFixture : public SignedInPlayer {
protected:
    WalletFixture() {
        Register();
        SceneObject::Make()->Add<PanelManager>();
        MakeSharedViews();
        app.Step(0);
    }

    static Wallet& Held() { return *Wallet::Instance(); }
    static void Hold(const char* type, int amount, Text kind = {}) {
        Held().SetVirtualWallet({.Amount = amount, .CurrencyType = type, .Type = kind}, true);
    }
    // Takes the bonus first, while the wallet's own row has the deposit before it. The whole row
    // for that code is replaced, so earlier amounts don't add up.
    static void HoldMoney(Decimal bonus, Decimal deposit, Decimal winnings, const char* code = "QEL") {
        Held().realWalletData[code] = {code, deposit, bonus, winnings};
    }
    static int64_t Now() { return TimeUtility::GetServerTime(); }
    void Serve(const char* url, std::string body, int status = 200) {
        app.web.On("", url, {.status = status, .body = std::move(body)});
    }
    // Time runs before the tap so that a popup can finish opening, and after it so that the
    // effects can play out.
    void Tap(std::string_view button) {
        app.Run(0.5);
        TapButton(button);
        app.Run(0.7);
    }

    // Set up before the constructor body, so the fake is already in place when Register() runs.
    std::shared_ptr<FakeStrellBi> analytics = FakeStrellBi::Use();
};

}
