/*
 * Builds the "nft_view" events and sends them. Most senders start from texts of their own and
 * merge in what the static builders derive from the champ, his upgrade costs and his progress. The
 * builders keep no state, so other events can use them too. Where a merged value doesn't suit an
 * event, the sender writes its own after the merge, which makes the order of those lines matter.
 */
#include "game/inventory/champ/bi/CharacterInfoBi.h"

#include "game/bi/BiTables.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/EnumExtensions.h"
#include "game/character/bi/ItemFacts.h"
#include "game/wallet_and_xp/UserWalletUseCase.h"

namespace character {

using wallet_and_xp::UserWalletUseCase;

namespace {

// Without a fee the field still goes out, as the JSON word null.
std::string AsJson(const ItemFees::Fee& list) { return list ? WriteJson(*list) : "null"; }

}

CharacterInfoBi::CharacterInfoBi() : BiEvent("nft_view") {}

// Unlike the common texts below, these have neither number 23 nor the upgrade's fee and rewards.
StrParams CharacterInfoBi::GetNftBiStringDictionary(const Item& champ) {
    StrParams texts = ItemFacts::Champ(*champ);
    texts.Erase(Str23);
    return texts;
}

StrParams CharacterInfoBi::GetCommonCharacterInfoStringBi(const Item& champ, bool isActive) {
    StrParams texts = ItemFacts::Champ(*champ, isActive);
    // A champ without an NFT id is reported as "0" here. The recruitment senders put the plain id
    // back after merging.
    if (champ->GetNftId().empty()) texts[Str10] = "0";
    // An index of "0" is sent as "-1"; a "3" stays "3".
    if (texts[Str23] == "0") texts[Str23] = "-1";
    const UserWalletUseCase& wallet = *UserWalletUseCase::Instance();
    texts[Str16] = AsJson(wallet.FetchCharacterUpgradeFee(*champ));
    texts[Str17] = AsJson(wallet.FetchCharacterUpgradeRewards(champ, "-1"));
    return texts;
}

FloatParams CharacterInfoBi::GetCommonCharacterInfoFloatBi(const Item& champ) {
    FloatParams numbers = ItemFacts::Progress(*champ);
    numbers[Float13] = static_cast<float>(champ->grade);
    return numbers;
}

void CharacterInfoBi::SendCharacterInfoBi(const ChampAction& action) {
    // An action without a champ sends nothing, since everything below reads him.
    if (!action.champ) return;
    const Item& champ = action.champ;
    StrParams texts = {{Str0, action.type},
                       {Str3, action.triggerSource},
                       {Str4, action.section},
                       {Str9, EnumExtensions::GetEquippedGearIds(*champ)}};
    StrParams given = NonEmpty({{Str1, action.value},
                                {Str2, action.context},
                                {Str5, action.message},
                                {Str18, action.rewardsJson},
                                {Str8, action.eventId}});
    SendWith(*this, {.texts = Merged(Merged(texts, given),
                                     GetCommonCharacterInfoStringBi(champ, ItemFacts::IsSelected(champ))),
                     .integers = {{Int5, EnumExtensions::GetEquippedGearCount(*champ)},
                                  {Int16, CharacterModelUtility::GetRarityAsInt(*champ)}},
                     .floats = GetCommonCharacterInfoFloatBi(champ)});
}

void CharacterInfoBi::SendRecruitmentInfoBi(const std::string& eventType, const std::string& triggerSource,
                                            const std::string& sectionName, const Item& champ, bool isActive) {
    StrParams texts = {{Str0, eventType}, {Str3, triggerSource}, {Str4, sectionName}};
    // Other event types go out without a value in field 1.
    if (eventType == "click") texts[Str1] = "recruit";
    texts = Merged(texts, GetCommonCharacterInfoStringBi(champ, isActive));
    // Must follow the merge, which brings "0" for a champ without an NFT id. Here the id is sent
    // as it is, even when empty.
    texts[Str10] = champ->GetNftId();
    SendWith(*this, {.texts = texts, .floats = GetCommonCharacterInfoFloatBi(champ)});
}

void CharacterInfoBi::SendRecruitmentSuccessViewOpenBi(const std::string& triggerSource, const std::string& sectionName,
                                                       const Item& champ, bool isActive) {
    StrParams texts = {{Str0, "view_open"}, {Str1, "recruitment_success"}, {Str3, triggerSource}, {Str4, sectionName}};
    texts = Merged(texts, GetCommonCharacterInfoStringBi(champ, isActive));
    // Set after the merge for the same reason as in SendRecruitmentInfoBi. This event carries no
    // numbers.
    texts[Str10] = champ->GetNftId();
    SendWith(*this, {.texts = texts});
}

void CharacterInfoBi::SendRecruitPassInfoClickBi(const Item& champ, bool isActive) {
    // Field 15 is filled here because GetNftBiStringDictionary isn't told whether the champ is
    // active.
    StrParams texts = {{Str0, "click"}, {Str1, "recruit_pass_info"}, {Str15, ItemFacts::ActiveText(isActive)}};
    SendWith(*this, {.texts = Merged(texts, GetNftBiStringDictionary(champ))});
}

void CharacterInfoBi::SendRecruitInfoPopUpBi(const std::string& popUpContext) {
    SendWith(*this, {.texts = {{Str0, "popup"}, {Str1, "recruit_pass_info"}, {Str5, popUpContext}}});
}

}
