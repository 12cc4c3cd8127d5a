/*
 * Reads a live-ops message as an offer. Small helpers find texts, images, extra fields and buttons
 * by the names of the enums, and the getters add the fallback for what is absent. The constructor
 * settles the action, the package ids and the link once, while rewards, fees and price are worked
 * out from the resources of the `cta_text` button on each call. A null message or one without a
 * template reads as one whose parts are absent.
 */
#include "game/shop/offer/MerchandizeOfferPopupData.h"

#include "game/bi/BiEventService.h"
#include "game/character/EnumExtensions.h"
#include "game/core/utilities/Utility.h"
#include "game/gameContent/data/ShopItemDto.h"
#include "game/liveops/service/InAppMessage.h"
#include "game/shop/IStorePurchases.h"
#include "game/ui/panel/UiManager.h"

namespace shop {

using gameContent::Reward;
using liveops::MessageButton;
using liveops::MessageClick;

namespace {

// The names by which messages call their parts.
ENUM(TextKeys, title, subtitle, top_tag, info_title, info_text, placement, ribbon_hex_color, ribbon_text,
     terms_and_condition, card_type)
ENUM(ButtonKeys, cta_text, close)
ENUM(ImageKeys, image_main, shop_card_image, shop_small_image, widget_image)
ENUM(ExtraFields, none, iapProductType, productCategory, force_invisible, trigger_criteria, trigger_reason)

using Message = MerchandizeOfferPopupData::Message;

// The pointer leads into the message and is valid only as long as that lives. Null stands for both
// a missing message and a missing template, so the helpers below need just one test.
const liveops::CustomTemplate* LookOf(const Message& message) {
    return message && message->CustomTemplate ? &*message->CustomTemplate : nullptr;
}

// Without a given fallback a missing text is none and not empty. `GetTopTagText` depends on the
// difference.
Text TextIn(const Message& message, TextKeys key, const Text& absent = {}) {
    const auto* look = LookOf(message);
    return look ? look->Texts.Get(EnumName(key), absent) : absent;
}

Text ImageIn(const Message& message, ImageKeys key) {
    const auto* look = LookOf(message);
    return look ? look->Images.Get(EnumName(key), "") : "";
}

Text ExtraIn(const Message& message, ExtraFields key, const Text& absent = "") {
    if (!message) return absent;
    // Names must match exactly. If a name occurs twice, the first entry counts.
    auto found = std::ranges::find(message->ExtraFields, EnumName(key), &liveops::MessageExtra::Name);
    return found == message->ExtraFields.end() ? absent : Text(found->Value);
}

const MessageButton* ButtonIn(const Message& message, ButtonKeys key) {
    const auto* look = LookOf(message);
    return look ? look->Buttons.Find(EnumName(key)) : nullptr;
}

// A missing button and a missing list both give an empty vector, so callers can loop without a
// test.
std::vector<liveops::MessageResource> ResourcesOf(const Message& message) {
    const MessageButton* button = ButtonIn(message, ButtonKeys::cta_text);
    return button && button->Resources ? *button->Resources : std::vector<liveops::MessageResource>();
}

// Looks for the word anywhere in the key, so whatever stands before or after it doesn't matter.
// Resources that fail this test are rewards.
bool IsFee(const liveops::MessageResource& resource) { return Contains(resource.Key, "DEBIT_CURRENCY"); }

std::optional<Reward> RewardOf(const liveops::MessageResource& resource) {
    Reward reward;
    // A body that isn't an object or can't be read gives nothing. `RewardList` and `FeeList` treat
    // that differently.
    if (!resource.Body.IsObject() || !TryReadJson(resource.Body, reward)) return std::nullopt;
    // The resource's own amount replaces one that the body may have brought.
    reward.Amount = static_cast<double>(resource.Amount);
    return reward;
}

ClickActionType ActionOf(MessageClick click) {
    switch (click) {
        case MessageClick::None:
            return ClickActionType::none;
        case MessageClick::ShowAd:
            return ClickActionType::ads;
        case MessageClick::CollectResource:
            return ClickActionType::collectionResource;
        case MessageClick::Deeplink:
            return ClickActionType::deeplink;
        case MessageClick::Billing:
            return ClickActionType::billing;
        case MessageClick::Close:
            return ClickActionType::close;
    }
    // Reached only by a value that no case names, such as a number cast to the enum.
    return ClickActionType::none;
}

}

MerchandizeOfferPopupData::MerchandizeOfferPopupData(Message message, PopupType type, Callback callback)
    : inAppMessage(std::move(message)), popupType(type), OnKinoaPopupCallback(std::move(callback)) {
    const MessageButton* button = ButtonIn(inAppMessage, ButtonKeys::cta_text);
    // Without the button the action, ids and link keep their initial values.
    if (!button) return;
    clickActionType = ActionOf(button->Click);
    if (IsIapEvent()) {
        iosPackagedId = button->IosPackageId;
        androidPackagedId = button->AndroidPackageId;
    }
    // The link is that of the message's first button.
    const MessageButton& first = LookOf(inAppMessage)->Buttons.begin()->second;
    // Both buttons must be deeplinks, the `cta_text` one and the first; otherwise the link stays
    // as it was. As `cta_text` was found above, the template has at least one button.
    if (clickActionType == ClickActionType::deeplink && first.Click == MessageClick::Deeplink) deeplinkUrl = first.Link;
}

std::string MerchandizeOfferPopupData::KinoaMessageId() const {
    return inAppMessage ? inAppMessage->MessageId.Str() : "";
}
std::string MerchandizeOfferPopupData::KinoaUuid() const { return inAppMessage ? inAppMessage->Uuid.Str() : ""; }

Text MerchandizeOfferPopupData::GetTitle() const { return TextIn(inAppMessage, TextKeys::title, ""); }
Text MerchandizeOfferPopupData::GetSubTitle() const { return TextIn(inAppMessage, TextKeys::subtitle, ""); }
Text MerchandizeOfferPopupData::GetInfoTitle() const { return TextIn(inAppMessage, TextKeys::info_title); }
Text MerchandizeOfferPopupData::GetInfoText() const { return TextIn(inAppMessage, TextKeys::info_text); }
Text MerchandizeOfferPopupData::GetShopCardPlacement() const { return TextIn(inAppMessage, TextKeys::placement); }
Text MerchandizeOfferPopupData::GetRibbonHexColor() const { return TextIn(inAppMessage, TextKeys::ribbon_hex_color); }
Text MerchandizeOfferPopupData::GetRibbonText() const { return TextIn(inAppMessage, TextKeys::ribbon_text); }
Text MerchandizeOfferPopupData::GetTermsAndConditionText() const {
    return TextIn(inAppMessage, TextKeys::terms_and_condition);
}
Text MerchandizeOfferPopupData::GetCardType() const {
    // A message that names no card type gets the small card.
    return TextIn(inAppMessage, TextKeys::card_type, EnumName(gameContent::ShopItemCardType::Small));
}
std::vector<std::string> MerchandizeOfferPopupData::GetTopTagText() const {
    Text tags = TextIn(inAppMessage, TextKeys::top_tag);
    // "NEW,HOT" gives two tags. A missing text gives an empty list without being split.
    return tags.IsNone() ? std::vector<std::string>() : Split(tags, ",");
}

Text MerchandizeOfferPopupData::GetOfferImageUrl() const { return ImageIn(inAppMessage, ImageKeys::image_main); }
Text MerchandizeOfferPopupData::GetShopCardImageUrl() const {
    return ImageIn(inAppMessage, ImageKeys::shop_card_image);
}
Text MerchandizeOfferPopupData::GetShopSmallImageUrl() const {
    return ImageIn(inAppMessage, ImageKeys::shop_small_image);
}
Text MerchandizeOfferPopupData::GetWidgetImageUrl() const { return ImageIn(inAppMessage, ImageKeys::widget_image); }

Text MerchandizeOfferPopupData::GetProductType() const {
    return ExtraIn(inAppMessage, ExtraFields::iapProductType, "Consumable");
}
Text MerchandizeOfferPopupData::GetProductCategory() const {
    return ExtraIn(inAppMessage, ExtraFields::productCategory);
}
Text MerchandizeOfferPopupData::GetForceInvisible() const {
    return ExtraIn(inAppMessage, ExtraFields::force_invisible, "False");
}
Text MerchandizeOfferPopupData::triggerReason() const { return ExtraIn(inAppMessage, ExtraFields::trigger_reason); }
Text MerchandizeOfferPopupData::triggerCriteria() const { return ExtraIn(inAppMessage, ExtraFields::trigger_criteria); }

bool MerchandizeOfferPopupData::IsBattlePassProduct() const {
    return GetProductCategory() == EnumName(gameContent::RewardType::BattlePass);
}

bool MerchandizeOfferPopupData::ShouldShowTimer() const {
    if (!inAppMessage) return false;
    const auto& [timer, schedule] = std::tie(inAppMessage->CountdownTimer, inAppMessage->Scheduling);
    // A visible countdown is enough, and so is a schedule that has an end time, whatever its
    // value.
    return (timer && timer->IsVisible) || (schedule && schedule->EndTimeMs);
}

// Only the presence of the button counts; its label and click aren't looked at.
bool MerchandizeOfferPopupData::ShouldShowCloseButton() const { return ButtonIn(inAppMessage, ButtonKeys::close); }

bool MerchandizeOfferPopupData::IsFreeEvent() const {
    // A single fee makes the offer a paid one. With no resources at all it counts as free, since
    // `none_of` holds for an empty list.
    return !IsIapEvent() && std::ranges::none_of(ResourcesOf(inAppMessage), IsFee);
}

// Keeps the order of the message and leaves out a reward that can't be read, so the others are
// still shown.
MerchandizeOfferPopupData::Rewards MerchandizeOfferPopupData::RewardList() const {
    Rewards rewards;
    for (const auto& resource : ResourcesOf(inAppMessage))
        if (!IsFee(resource))
            if (auto reward = RewardOf(resource)) rewards.push_back(std::move(*reward));
    return rewards;
}

std::optional<MerchandizeOfferPopupData::Rewards> MerchandizeOfferPopupData::FeeList() const {
    Rewards fees;
    for (const auto& resource : ResourcesOf(inAppMessage)) {
        if (!IsFee(resource)) continue;
        auto fee = RewardOf(resource);
        // One unreadable fee voids the whole list, or the offer would seem cheaper than it is. An
        // empty list means that there are no fees, and nullopt that they aren't known.
        if (!fee) return std::nullopt;
        fees.push_back(std::move(*fee));
    }
    return fees;
}

std::string MerchandizeOfferPopupData::GetCTAText() const {
    CustomLogger::Log("GetCTAText: " + androidPackagedId);
    const MessageButton* button = ButtonIn(inAppMessage, ButtonKeys::cta_text);
    // Label and price are joined with nothing between them. If no price is known, the label stands
    // alone.
    return (button ? button->Label.Str() : "") + GetPriceText(androidPackagedId);
}

std::string MerchandizeOfferPopupData::GetPriceText(const std::string& packageId) const {
    if (IsIapEvent()) {
        const auto& store = *IStorePurchases::Current;
        // With no store yet, or a product that it doesn't know, the price is left empty.
        auto product = store ? store->GetProduct(packageId) : std::nullopt;
        return product ? product->localizedPriceString : "";
    }
    auto fees = FeeList();
    // Only the first fee is shown, and only its number: with fees of 100 and 5 the price is that
    // of the 100.
    return fees && !fees->empty() ? ToText(fees->front().Amount) : "";
}

int64_t MerchandizeOfferPopupData::GetStartTimeInMs() const {
    // -1 means that there is no schedule, whereas `GetStartTimeInSeconds` says 0 for that.
    return inAppMessage && inAppMessage->Scheduling ? inAppMessage->Scheduling->StartTimeMs : -1;
}

int64_t MerchandizeOfferPopupData::GetStartTimeInSeconds() const {
    // The division drops the rest, so 1500 milliseconds become 1 second.
    return inAppMessage && inAppMessage->Scheduling ? GetStartTimeInMs() / 1000 : 0;
}

int64_t MerchandizeOfferPopupData::GetEndTimeInMs() const {
    if (!inAppMessage) return 0;
    const auto& [timer, schedule] = std::tie(inAppMessage->CountdownTimer, inAppMessage->Scheduling);
    int64_t end = schedule ? schedule->EndTimeMs.value_or(-1) : -1;
    // The schedule wins when its end is at least 1; 0, a negative or a missing end leaves it to
    // the countdown, which counts in seconds. Without a scheduled end, a timestamp of 1700 gives
    // 1700000. With neither, the result is 0.
    return end >= 1 ? end : timer ? timer->EndTimestamp * 1000 : 0;
}

std::string MerchandizeOfferPopupData::GetSourceForServerBI(bool userInitiated) const {
    std::string source = EnumExtensions::ToBiString(*UiManager::CurrentUiPage) + "_merchandizing_popup";
    // The player's own opening outweighs a trigger reason, which is then left out of the source.
    if (userInitiated) return source + "_user_initiation";
    return triggerReason().IsEmpty() ? source : source + "_" + triggerReason();
}

std::string MerchandizeOfferPopupData::GetBuyRequestId() {
    // The random characters keep apart two requests made at the same server time.
    return fmt::format("kinoaPopup-{}-{}", BiEventService::GetServerTime(), Utility::CreateRandomString(5));
}

}
