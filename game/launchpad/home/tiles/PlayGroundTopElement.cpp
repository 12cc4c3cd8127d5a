/*
 * Shows one of six kinds of card, with a picture, a title and, for offers and the spinner, a
 * countdown. `Initialize` stores the kind and lets `PopulateData` choose the look, which
 * `ShowLook` applies by an index into the two sprite lists. Countdowns go through `CountDown`,
 * which calls `ShowTimer` with the seconds left. The spinner card also listens for the spinner's
 * closing and then works out its state anew.
 */
#include "game/launchpad/home/tiles/PlayGroundTopElement.h"

#include "engine/render/Camera.h"
#include "engine/text/Strings.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"
#include "game/core/time/ServerCountdown.h"
#include "game/core/time/TimeUtility.h"
#include "game/ui/OptionalParts.h"
#include "game/ui/build/Build.h"
#include "game/ui/lobby/HomeHooks.h"
#include "game/wallet_and_xp/cash/ProductCashUseCase.h"

namespace launchpad {

using wallet_and_xp::ProductCashUseCase;

namespace {

// The first product of the kind gives the title: an offer of 20 reads "20% BONUS CASH". While no
// products are loaded, or none is of that kind, the plain title is used.
std::string OfferTitle(CashProductType kind) {
    if (const auto& products = ProductCashUseCase::Instance()->productCash)
        for (const ProductCashItem& item : products->data.cashProductDtoList)
            if (item.type == kind) return Fill("{0}% BONUS CASH", item.offerPercent);
    return "ADD MONEY";
}

}

Ref<PlayGroundTopElement> PlayGroundTopElement::Make(SceneObject& parent) {
    SceneObject& card =
        FixSize(Column(parent, {.gap = 4, .inset = 12, .color = Tone::Card(), .align = Align::Center}), {210, -1});
    return card.Add<PlayGroundTopElement>([&](PlayGroundTopElement& element) {
        // `PopulateData` picks looks by their position here, so a changed order would give the
        // cards wrong icons.
        for (const char* icon : {"gift", "money_bag", "friends", "cash", "coin"}) {
            element.bgSprites.push_back(Rounded());
            element.iconSprites.push_back(NamedPicture(icon));
        }
        element.backgroundImage = card.Get<Image>();
        element.iconImage = Icon(Centered(card), "gift", 64);
        element.title = Write(card, "");
        element.timerGO = &Centered(card);
        element.timerIcon = &Icon(*element.timerGO, "clock", 24)->Owner();
        element.timerText = WriteLine(*element.timerGO, "", Small, Tone::Gold());
        element.timerGO->SetActive(false);
        MakeTappable(card)->onClick.Add(&element, &PlayGroundTopElement::OnClick);
    });
}

void PlayGroundTopElement::Initialize(int eventIndex, PGTopType type,
                                      std::shared_ptr<gameContent::BattleEvent> eventData) {
    eventIndex_ = eventIndex;
    type_ = type;
    eventData_ = std::move(eventData);
    PopulateData();
    // A very narrow screen gets the smaller title: 9:20 is 0.45 and gives 16, while 9:16 is about
    // 0.56 and gives 20. Without a main camera it is 20.
    title->fontSize = Camera::Main() && Camera::Main()->Aspect() < 0.5f ? 16 : 20;
}

// Both lists need an entry at this index, since `at` throws when there is none.
void PlayGroundTopElement::ShowLook(size_t sprite, std::string text) {
    backgroundImage->sprite = bgSprites.at(sprite);
    iconImage->sprite = iconSprites.at(sprite);
    title->text = std::move(text);
}

void PlayGroundTopElement::PopulateData() {
    switch (type_) {
        case PGTopType::FeaturedCash:
            return ShowLook(3, "WIN ");
        case PGTopType::FeaturedVirtual:
            return ShowLook(4, "GET ");
        case PGTopType::Ad:
            return ShowLook(0, ToUpper(GameServices::RemoteConfig().GetString(RemoteConfig::ad_text)));
        case PGTopType::Invite:
            return ShowLook(2, "INVITE FRIENDS!!!");
        case PGTopType::AddMoney: {
            // The time left also decides the offer: while it is above 0 the title comes from the
            // starter product, afterwards from the regular featured one.
            int64_t left = ProductCashUseCase::Instance()->GetOfferTimerValue();
            CountDown(left);
            return ShowLook(1, OfferTitle(left > 0 ? CashProductType::STARTER_FEATURED : CashProductType::FEATURED));
        }
        case PGTopType::Spinner:
            // Removing the handler first keeps it registered just once, however often the card is
            // populated.
            HomeHooks::OnSpinnerClosed->Remove(this, &PlayGroundTopElement::SetSpinnerLauncher);
            HomeHooks::OnSpinnerClosed->Add(this, &PlayGroundTopElement::SetSpinnerLauncher);
            return SetSpinnerLauncher();
    }
}

void PlayGroundTopElement::SetSpinnerLauncher() {
    ShowLook(0, "DAILY SPINNER");
    if (int64_t left = GetRemainTimeToUnlockFreeSpin(); left > 0) return CountDown(left);
    // No countdown runs in this case, so the row, which `Make` leaves hidden, must be shown here
    // for the "Free Spin" text.
    timerGO->SetActive(true);
    OnTimerComplete();
}

// A result of 0 or less means that a spin is free now. That holds too when no reset time has been
// stored yet.
int64_t PlayGroundTopElement::GetRemainTimeToUnlockFreeSpin() {
    if (!ReaderWriter::HasData(Constant::SPIN_RESET_TIME_KEY)) return 0;
    int64_t untilMidnight = TimeUtility::GetSecondsToMidNight();
    // With no spins left, only midnight brings a new one; a missing count is taken as 1.
    if (ReaderWriter::GetInt(Constant::SPIN_COUNT, 1) < 1) return untilMidnight;
    // Widened before adding, so the sum is made in 64 bits. With a last spin at 1000, a reset time
    // of 3600 and a server time of 2800, 1800 seconds remain, or fewer if midnight is nearer.
    int64_t reset = int64_t(ReaderWriter::GetInt(Constant::LAST_SPIN_TIME_KEY)) +
                    ReaderWriter::GetInt(Constant::SPIN_RESET_TIME_KEY);
    return std::min(reset - TimeUtility::GetServerTime(), untilMidnight);
}

// Turns the duration into an end on the server's clock, the same clock by which the waiting time
// for a spin is measured.
void PlayGroundTopElement::CountDown(int64_t seconds) {
    StartRoutine(timerRoutine_, CountDownTo(
                                    TimeUtility::GetServerTime() + seconds, [this](int left) { ShowTimer(left); },
                                    nullptr, m_UpdateFrequency));
}

void PlayGroundTopElement::ShowTimer(double expirationTime) {
    // At the end only the event is raised; the label keeps its last text until a listener or
    // another call changes it.
    if (expirationTime <= 0) return onTimerEnd();
    timerGO->SetActive(true);
    SetVisible(timerIcon, true);
    auto seconds = static_cast<int64_t>(expirationTime);
    timerText->text.clear();
    // 7260 seconds give 2 hours, 121 % 60 = 1 minute and 0 seconds, hence "2h 1m ".
    for (auto [amount, unit] : {std::pair(seconds / 3600, 'h'), {seconds / 60 % 60, 'm'}, {seconds % 60, 's'}})
        if (amount > 0) timerText->text += fmt::format("{}{} ", amount, unit);
}

void PlayGroundTopElement::OnTimerComplete() {
    SetVisible(timerIcon, false);
    timerText->text = "Free Spin";
    // The countdown is stopped so that no later tick writes over "Free Spin".
    timerRoutine_.Stop();
}

}
