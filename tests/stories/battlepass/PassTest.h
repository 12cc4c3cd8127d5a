/*
 * Puts a signed-in player into a season on a test phone and reaches past the screen into the back
 * end, where his record can be read and changed. A test that pays calls UseStore before Launch;
 * Launch then fills in me, by which Push and Coins find the player, so both come after it.
 * OpenPass starts in the lobby, and Leave returns there.
 */
#pragma once

#include "engine/scene/World.h"
#include "engine/ui/Label.h"
#include "game/authentication/UserService.h"
#include "game/backend/seasons/Seasons.h"
#include "game/backend/store/StandInReceipts.h"
#include "game/backend/store/StorePurchases.h"
#include "game/backend/wallet/Wallets.h"
#include "game/challenges/flow/ChallengeFlowCoordinator.h"
#include "game/shop/store/FakeAppStore.h"
#include "game/ui/panel/PanelManager.h"
#include "tests/support/PlayEvent.h"

/// A player in the shipped season, against the real back end.
class PassTest : public testing::Test {
protected:
    using Record = challenges::UserChallengesResponseData;

    static challenges::ChallengeFlowCoordinator& Flow() { return *challenges::ChallengeFlowCoordinator::Instance(); }

    void Launch(int points = 0, bool hasPass = false) {
        LaunchAsRegular(phone);
        me = authentication::UserService::GetUserId();
        Push([&](Record& record) {
            record.totalCp = points;
            record.BattlePassStatus = hasPass;
        });
    }
    // Changes the player's record where the back end keeps it, then has it sent to the phone; the
    // half second lets it arrive before the test looks at the screen.
    void Push(const std::function<void(Record&)>& change) {
        phone.Server()([&](backend::Backend& backend) {
            change(backend.Get<backend::Seasons>().Of(me).progress);
            backend.Get<backend::Seasons>().PushProgress(me);
        });
        phone.Run(0.5);
    }
    /// Before the launch: a store whose receipts the back end believes.
    std::shared_ptr<shop::FakeAppStore> UseStore() {
        phone.Server()([](backend::Backend& backend) {
            backend.Get<backend::StorePurchases>().CheckReceiptsWith(std::make_unique<backend::StandInReceipts>());
        });
        // Lets a booking through unchanged and only notes its source first, so sources stays empty
        // while none is asked for.
        phone.Web().On("POST", "storePurchase", [this](const engine::WebRequest& request) {
            sources.push_back(engine::Json::Parse(request.body)["source"].AsText());
            return phone.PassOn(request);
        });
        return shop::FakeAppStore::Use();
    }
    int Coins() {
        return phone.Server()(
            [&](backend::Backend& backend) { return backend.Get<backend::Wallets>().Of(me).Virtual("COINS").Amount; });
    }
    void OpenPass() {
        phone.WaitForButton("Events");
        phone.TapAt(engine::MiddleOf(engine::LabelReading(Flow().GetSeasonTitle())));
        phone.WaitForPanel(ui::PanelType::BattlePassPanel);
        phone.Run(0.6);
    }
    void Leave() {
        phone.PressBack();
        phone.WaitForPanel(ui::PanelType::LaunchpadPanel);
    }

    TestPhone phone{TestPhone::Wire::Memory};
    // Set by Launch. A test that signs in a second player has to set it again, or the back end is
    // asked about the first.
    std::string me;
    /// Of the purchases that the back end was asked to book.
    std::vector<std::string> sources;
};
