/*
 * Shows a ledger entry as a row with logo, description, time, signed amount and wallet type. Fill
 * builds the empty parts; Initialize writes an entry into them and may do so again with another
 * entry, so it sets every text anew.
 */
#include "game/settings/cash/TransactionItemRow.h"

#include "engine/text/Strings.h"
#include "game/common/images/Pixvane.h"
#include "game/common/remoteconfig/Links.h"
#include "game/core/text/StringExtensions.h"
#include "game/core/time/DateTimeExtensions.h"
#include "game/settings/cash/Cash.h"
#include "game/ui/build/Build.h"

namespace settings {

using wallet_and_xp::WalletLedgerEntry;

void TransactionItemRow::Fill(SceneObject& item) {
    FitHeight(item).Add<TransactionItemRow>([&](TransactionItemRow& row) {
        row.imageUrlLink = Links::Current->staticContent + "/{0}/squareLogo.png";
        row.image = Icon(item, "Racket", 68);
        SceneObject& what = Share(Column(item, {.gap = 4}));
        row.categoryText = Write(what, "");
        row.timestampText = WriteLine(what, "", Small, Tone::Dim());
        SceneObject& sum = FixSize(Column(item, {.gap = 0, .align = Align::MiddleRight}), {180, -1});
        SceneObject& amount = Row(sum, {.gap = 4, .align = Align::MiddleRight});
        row.additionText = Write(amount, "", Large);
        row.amountText = WriteLine(amount, "", Large);
        row.typeText = WriteLine(sum, "", Small, Tone::Dim());
    });
}

void TransactionItemRow::Initialize(const WalletLedgerEntry& entry) {
    additionText->text = entry.amount > 0 ? "+" : "-";
    amountText->text = CashText(Decimal::From(entry.amount), entry.currencyCode);
    additionText->color = amountText->color = entry.amount > 0 ? Tone::Gold() : Tone::Text();
    // "Challenge IAP" becomes "Quest". The overrides build on this text, so they come after it.
    categoryText->text = Replace(Replace(entry.description.Str(), "Challenge", "Quest"), " IAP", "");
    ApplyCategoryTextOverrides(entry);
    typeText->text = StringExtensions::ToFirstLetterUpper(EnumName(entry.walletType));
    // The timestamp is in milliseconds and the conversion takes seconds: 1500 becomes 1.
    DateTime time = DateTimeExtensions::GetDateTimeFromUnixTimestamp(entry.timestamp / 1000);
    timestampText->text = DateTimeExtensions::PreferredDateAndTimeFormat(DateTimeExtensions::UTC_TO_Local(time));
    // The logo is loaded only when the app changes, so whatever has to be set for each entry
    // belongs above this line.
    if (std::exchange(appId_, entry.appId) == entry.appId) return;
    // Qualified, because the class's own Fill would be found first.
    Pixvane::Get(&image->Owner()).load(engine::Fill(imageUrlLink, entry.appId)).into(image).setCached(false).start();
}

// Looks for the words in the raw description, where capitals don't matter. "Gear Marketplace" with
// an amount of -5 becomes "Gear bought from Marketplace"; a mention of nft replaces the whole text
// with "Champ" and the phrase.
void TransactionItemRow::ApplyCategoryTextOverrides(const WalletLedgerEntry& entry) {
    std::string phrase = entry.amount > 0 ? " sold on Marketplace" : " bought from Marketplace";
    auto mentions = [&](std::string_view word) { return ContainsIgnoreCase(entry.description.Str(), word); };
    if (mentions("nft"))
        categoryText->text = "Champ" + phrase;
    else if (mentions("Pass") || mentions("Gear"))
        categoryText->text = Replace(categoryText->text, " Marketplace", "") + phrase;
}

}
