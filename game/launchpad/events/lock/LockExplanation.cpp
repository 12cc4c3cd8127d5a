/*
 * Builds the text that tells a player which conditions an event still sets and how to meet them.
 * `ReadTips` fetches the tips from the remote config into a map that the caller keeps. `Of` then
 * goes through the event's locks, finds each kind's row in `Wordings`, and adds its condition, a
 * question and its tips. The table decides how a kind reads, so a kind without a row is passed
 * over. The caller supplies the highlighting, and learns from `hasLink` whether the description
 * needs link handling.
 */
#include "game/launchpad/events/lock/LockExplanation.h"

#include "engine/text/Strings.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/IRemoteConfigService.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/gameContent/data/BattleEvent.h"
#include "game/ui/widgets/OpenTextHyperlink.h"

namespace launchpad {

using gameContent::BattleEvent;
using gameContent::EventLockData;
using gameContent::LockType;
using enum LockType;

namespace {

constexpr const char* HOW_TO_GET_TEXT_FORMAT = "How to get {0}";
constexpr const char* BULLET_TEXT_FORMAT = "<indent=5%>-<indent=10%>{0}</indent></indent>";
constexpr std::string_view LINK_TEXT = "Buy from ";
constexpr const char* Or = "\n or \n";

// `header` takes the accepted value for {0}. An empty one gives the kind tips but no question.
struct Wording {
    LockType kind;
    const char* header;
    const char* tipsKey;
    bool emptyLine = false;
    /// For the kinds that may accept several values: what is asked for then.
    const char* several = nullptr;
};
constexpr Wording Wordings[] = {
    {XP, "Account Level {0}", RemoteConfig::LEVEL_LOCK_TIPS},
    {GENESIS_NFT, "Dedarev Azoro", RemoteConfig::NFT_GENERATION_LOCK_TIPS},
    {NFT, "", RemoteConfig::NFT_GENERATION_LOCK_TIPS},
    {NFT_TRAIT, "Playstyle {0}", RemoteConfig::NFT_METADATA_LOCK_TIPS, false, "playstyle NFT"},
    {CHAMP_GENERATION, "Gen {0} Champ", RemoteConfig::CHAMP_GENERATION_LOCK_TIPS},
    {ChampGrade, "Grade {0} Champ", RemoteConfig::CHAMP_GRADE_LOCK_TIPS, true},
    {ChampRarity, "{0} Champ", RemoteConfig::CHAMP_RARITY_LOCK_TIPS, true, "rarity NFT"},
    {GearGrade, "Grade {0} Gear", RemoteConfig::GEAR_GRADE_LOCK_TIPS, true},
    {GearRarity, "{0} Gear", RemoteConfig::GEAR_RARITY_LOCK_TIPS, true, "rarity gear"},
    {GearPlayStyle, "{0} Gear", RemoteConfig::GEAR_PLAYSTYLE_LOCK_TIPS, true, "playstyle gear"},
    {GearSet, "{0} Gear Set", RemoteConfig::GEAR_SET_LOCK_TIPS, true, "set gear"},
};

/// Rules count grades from 0.
std::string GradeText(BattleEvent& event, const EventLockData& lock) {
    std::string words = BattleEvent::GetOperationStringForEventLock(
        event.GetOperationSymbolFromUnlockLogic(lock.UnlockExpression.ToString(true), false));
    // Level 2 in the rule reads as grade 3. It is widened before adding 1, so the largest level
    // can't overflow.
    return ToText(int64_t(lock.UnlockLevel) + 1) + (words.empty() ? "" : " " + words);
}

/// What would meet the event's first condition of that kind.
std::vector<std::string> ValuesFor(BattleEvent& event, const Wording& wording) {
    const EventLockData& lock = *event.GetUnlockDataByLockType(wording.kind);
    if (wording.kind == XP) return {ToText(event.GetUnlockLevel())};
    if (wording.kind == ChampGrade || wording.kind == GearGrade) return {GradeText(event, lock)};
    // Kinds without a `several` text have a single number. The others list their accepted values
    // as the keys of `UnlockData`, whose counts aren't used here.
    if (!wording.several) return {ToText(lock.UnlockLevel)};
    std::vector<std::string> keys;
    for (const auto& [key, count] : lock.UnlockData) keys.push_back(key);
    return keys;
}

// A trait repeats the whole header, as in "Playstyle A or Playstyle B", with the "or" on its own
// line. The other kinds join the values inside one header: "A or B Gear".
std::string Header(const Wording& wording, std::vector<std::string> values) {
    if (wording.kind != NFT_TRAIT) return Fill(wording.header, Join(values, Or));
    for (std::string& value : values) value = Fill(wording.header, value);
    return Join(values, Or);
}

// The tip must start with `LINK_TEXT`, which `AddTips` checks. That part and the rest are handed
// over separately, with the collection's address between them.
std::string AsLink(const std::string& tip) {
    std::string collection = Fill(Constant::OPENSEA_COLLECT_LINK(), Constant::OPENSEA_RALVANTO_GENESIS);
    return Fill(OpenTextHyperlink::LINK_FORMAT, std::string(LINK_TEXT), collection, tip.substr(LINK_TEXT.size()));
}

void AddCondition(LockExplanation& texts, BattleEvent& event, const Wording& wording,
                  const LockExplanation::Highlight& highlight) {
    std::vector<std::string> values = ValuesFor(event, wording);
    // A kind that accepts several values may list none, and then neither a condition nor a
    // question is written.
    if (values.empty()) return;
    std::string header = Header(wording, values);
    texts.conditions += header + "\n";
    if (header.empty()) return;
    // Two rarities of champ give "How to get required rarity NFT?", while a single one names the
    // highlighted header. More than one value comes only from kinds with a `several` text, so it
    // isn't null here.
    std::string wanted = values.size() > 1 ? Fill("required {0}?", wording.several) : highlight(header);
    texts.description += Fill(HOW_TO_GET_TEXT_FORMAT, wanted) + "\n";
}

void AddTips(LockExplanation& texts, const std::vector<std::string>& tips) {
    for (const std::string& tip : tips) {
        bool isLink = tip.starts_with(LINK_TEXT);
        // One link among all the tips is enough, and later plain tips mustn't clear the flag.
        texts.hasLink |= isLink;
        texts.description += Fill(BULLET_TEXT_FORMAT, isLink ? AsLink(tip) : tip) + "\n";
    }
}

}

LockExplanation LockExplanation::Of(BattleEvent& event, const Tips& tips, const Highlight& highlight) {
    LockExplanation texts;
    for (const EventLockData& lock : event.EventLockDataList) {
        // Conditions that the player already meets are left out.
        if (lock.IsUnlocked) continue;
        // A champ's level isn't explained, but later readers find it in the lock.
        if (lock.LockTypeEnum == CHARACTER_LEVEL) event.GetCharacterUnlockLevel();
        auto wording = std::ranges::find(Wordings, lock.LockTypeEnum, &Wording::kind);
        if (wording == std::end(Wordings)) continue;
        AddCondition(texts, event, *wording, highlight);
        if (wording->emptyLine) texts.description += "\n";
        // Tips that couldn't be read are skipped, and the condition still stands in the text.
        if (auto own = tips.find(wording->tipsKey); own != tips.end()) AddTips(texts, own->second);
    }
    return texts;
}

// Can be called again at each opening: keys already in the map are kept, and those that gave
// nothing are tried again. Two rows share a key, which is read only once when it succeeds.
void LockExplanation::ReadTips(Tips& tips) {
    for (const Wording& wording : Wordings) {
        if (tips.contains(wording.tipsKey)) continue;
        std::optional<std::vector<std::string>> lines;
        Guarded(wording.tipsKey,
                [&] { lines = GameServices::RemoteConfig().GetData<decltype(lines)>(wording.tipsKey); });
        if (lines) tips[wording.tipsKey] = std::move(*lines);
    }
}

}
