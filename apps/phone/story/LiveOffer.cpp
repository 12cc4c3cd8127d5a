/*
 * Raises an account to the level for offers, then takes the offer on the phone. PlayForWeeks works
 * on the server alone, without a match being played, and must come first for TakeAnOffer to find
 * its popup. The visit to the contests and back is what the offer is then awaited after.
 */
#include "apps/phone/story/Chapters.h"
#include "apps/phone/story/Telling.h"
#include "game/backend/wallet/Progress.h"
#include "game/shop/offer/MerchandizeOfferPopup.h"
#include "game/wallet_and_xp/XP.h"

using backend::Progress;

namespace {

/// From which the live-ops network sends offers.
constexpr int Level = 6;

}

void PlayForWeeks(ScriptedPhone& phone, const std::string& userId) {
    phone.Server()([&](backend::Backend& backend) {
        auto& progress = backend.Get<Progress>();
        // The level is checked before each match, so an account already at 6 gets none. The number
        // gives each match an id of its own: "weeks 0", "weeks 1".
        for (int match = 0; progress.Of(userId).xp.level < Level; ++match)
            progress.NoteMatch(userId, fmt::format("weeks {}", match),
                               {.outcome = backend::MatchOutcome::Won, .score = 7});
    });
}

void TakeAnOffer(ScriptedPhone& phone) {
    WaitForLobby(phone);
    Tell("Many matches later he is at level {}. He looks at the contests, and comes home.", wallet_and_xp::XP::Level());
    phone.Rest(6);
    phone.Tap("Contests");
    phone.Rest(1);
    phone.Tap("Home");
    // This is a reference, so the waits below see the popup come and go. A copy would keep its
    // first state.
    auto& offer = *shop::MerchandizeOfferPopup::Shown;
    phone.WaitFor("an offer", [&] { return bool(offer); });
    phone.Picture("offer", 1);
    Tell("There a present waits for him alone. \"{}\": {}", Read(offer->bundleName), Read(offer->subtitle));
    int coins = Coins(), tickets = Tickets();
    phone.Tap("FREE");
    phone.WaitFor("his coins", [&] { return Coins() > coins && !offer; });
    phone.Picture("offer-taken", 1);
    phone.Tap("Collect");
    Tell("He takes its {} coins and {} tickets.", Coins() - coins, Tickets() - tickets);
}
