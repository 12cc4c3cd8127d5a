/*
 * Reports what a player does in the settings, together with the state of the wallets. The helpers
 * build on each other: InSettings gives the texts common to actions, WithCurrencies adds two
 * currency codes, and WithFigures adds the access code flag and the balances. Each sender takes as
 * many of these layers as its event needs. The two events about an inactive access code read no
 * wallet and pass on floatParams instead.
 */
#include "game/settings/bi/SettingsViewBi.h"

#include "game/authentication/UserService.h"
#include "game/bi/BiTables.h"
#include "game/bi/StrellBiConstants.h"
#include "game/core/configuration/GameConfigManager.h"
#include "game/wallet_and_xp/Wallet.h"
#include "game/wallet_and_xp/fees/UserWalletService.h"

namespace settings {

using wallet_and_xp::Wallet;

namespace {

constexpr const char *SettingsView = "settings_view", *TopMenu = "top_menu";

IntParams AccessCodeFlag() { return {{Int3, *authentication::UserService::AccessCodeFeatureFlag}}; }

StrParams InSettings(const char* action, const Text& name) {
    return {{Str0, action}, {Str1, name}, {Str2, SettingsView}, {Str3, TopMenu}};
}

// A missing wallet doesn't stop the event. Without the virtual one Int1 is not set, without the
// real one the floats stay empty, and Int3 with the flag is there in both cases.
BiSlots WithFigures(StrParams words) {
    BiSlots slots{std::move(words), AccessCodeFlag()};
    if (auto coins = Wallet::Instance()->GetVirtualWallet()) slots.integers[Int1] = coins->Amount;
    if (auto money = Wallet::Instance()->GetWallet()) slots.floats = money->GetBiData();
    return slots;
}

// Takes Str5 and Str6 for the currency codes, so texts passed in must not use these two.
BiSlots WithCurrencies(const StrParams& words) {
    return WithFigures(Merged(words, {{Str5, GameConfigManager::Instance->GetBiVirtualCurrency()},
                                      {Str6, wallet_and_xp::UserWalletService::GetUserRealCurrencyCode()}}));
}

}

void SettingsViewBi::SendViewOpenEvent(const Text& viewName) {
    SendWith(*this, WithCurrencies({{Str0, StrellBiConstants::BI_VIEW_OPEN}, {Str1, viewName}, {Str3, TopMenu}}));
}

void SettingsViewBi::SendViewGoneEvent(const Text& viewname) {
    SendWith(*this, WithCurrencies({{Str0, StrellBiConstants::BI_VIEW_CLOSE}, {Str1, viewname}}));
}

void SettingsViewBi::SendSettingOptionClicked(const Text& buttonName) {
    SendWith(*this, WithCurrencies(InSettings(StrellBiConstants::BI_CLICK, buttonName)));
}

void SettingsViewBi::SendPopupReceived(const Text& popupName) {
    SendWith(*this, WithCurrencies(InSettings(StrellBiConstants::BI_POPUP, popupName)));
}

void SettingsViewBi::SendSettingReferralClicked(const Text& buttonName) {
    // Goes straight to WithFigures, so this event has no currency codes. The tickets take Int2,
    // between the coins in Int1 and the flag in Int3.
    BiSlots slots = WithFigures(InSettings(StrellBiConstants::BI_CLICK, buttonName));
    slots.integers[Int2] = Wallet::Instance()->AmountOf(GameConfigManager::Instance->GetTicketCurrency());
    SendWith(*this, slots);
}

// Sends texts alone. Str6 holds the code's value here, the slot that WithCurrencies would fill
// with a currency code.
void SettingsViewBi::SendReferralEvents(const Text& action, const Text& viewname, const Text& codeStatus,
                                        const Text& codeValue) {
    SendWith(*this, {{{Str0, action}, {Str1, viewname}, {Str2, codeStatus}, {Str6, codeValue}}});
}

// Str5 and Str6 hold the popup's title and description here, not currencies, so WithCurrencies
// can't be used.
void SettingsViewBi::SendAccessCodeInactivePopupBi(const Text& title, const Text& description) {
    SendWith(*this,
             {{{Str0, StrellBiConstants::BI_POPUP}, {Str1, "access_code_inactive"}, {Str5, title}, {Str6, description}},
              AccessCodeFlag(),
              floatParams});
}

void SettingsViewBi::SendShareClickOnInactivePopupBi() {
    // Both lists set Str3, to the top menu and to the inactive code, so the order of the arguments
    // to Merged matters here. In WithCurrencies the keys don't overlap.
    SendWith(*this, {Merged(InSettings(StrellBiConstants::BI_CLICK, "share"), {{Str3, "access_code_inactive"}}),
                     AccessCodeFlag(), floatParams});
}

}
