/*
 * Holds the table of filter kinds, through which other code can read, change, test and show a
 * choice without knowing its type. A template makes each entry from a list member of FilterSet and
 * a test for records, and converts between the list's own type and int. The table is built at the
 * first call of All() and stays for the whole run, so the pointers that Find() returns remain
 * valid.
 */
#include "game/character/filter/FilterKind.h"

#include "engine/text/Strings.h"
#include "game/character/CharacterModelInfoData.h"
#include "game/character/CharacterModelUtility.h"
#include "game/character/filter/FilterConfig.h"

namespace inventory {

namespace {

using Record = character::CharacterModelInfoData;

template <class To, class From>
std::vector<To> Convert(const std::vector<From>& values) {
    std::vector<To> converted;
    for (From value : values) converted.push_back(static_cast<To>(value));
    return converted;
}

// `List` is a template argument, so the lambdas capture nothing and fit into plain function
// pointers. Lists of plain numbers, such as grades, skip the enum part and keep `configuredLook`
// null and `values` empty; LookOf and IsEverything depend on both.
template <auto List>
FilterKind Kind(FilterType type, bool (*matches)(const Record&, int)) {
    using Value = typename std::remove_reference_t<decltype(FilterSet().*List)>::value_type;
    FilterKind kind{
        .type = type,
        .chosen = [](const FilterSet& set) { return Convert<int>(set.*List); },
        .choose = [](FilterSet& set, const std::vector<int>& values) { set.*List = Convert<Value>(values); },
        .matches = matches,
        .nameOf = [](int value) { return ToText(value); }};
    if constexpr (std::is_enum_v<Value>) {
        kind.nameOf = [](int value) { return EnumName(Value(value)); };
        kind.configuredLook = [](int value) { return FilterConfig::Shared().EntryOf(Value(value)); };
        kind.values = Convert<int>(EnumValues<Value>());
        // Leaves just the real choices, so that the size of `values` can be compared with the
        // number of chosen ones.
        std::erase(kind.values, int(Value::All));
    }
    return kind;
}

bool HasPlayStyle(const Record& record, int style) {
    return record.GetNftPlayStyle() == EnumName(PlayStyleFilterType(style));
}
bool HasGrade(const Record& record, int grade) { return record.grade == grade; }
bool HasRarity(const Record& record, int rarity) {
    // `All` takes number 0 in the enum, while the rarity of a record starts at 0: Common is 1 and
    // matches 0, Legendary is 5 and matches 4.
    return character::CharacterModelUtility::GetRarityAsInt(record) == rarity - 1;
}
bool IsAvailable(const Record& record, int value) {
    // Compares two truths: a listed record passes for Unavailable, an unlisted one for any other
    // value.
    return record.listed == (AvailabilityFilterType(value) == AvailabilityFilterType::Unavailable);
}
bool HasStatus(const Record& record, int value) {
    return record.IsDefault() == (NftStatusFilterType(value) == NftStatusFilterType::NonNft);
}
bool IsOfSet(const Record& record, int set) {
    // Sets are matched by name, so the enum's spelling matters: Gam looks for "GAM". None finds
    // the items without a set.
    return record.nftSetId.Str() == (GearSetId(set) == GearSetId::None ? "" : ToUpper(EnumName(GearSetId(set))));
}
bool IsOfSeason(const Record& record, int season) { return record.seasonId == season; }

}

const std::vector<FilterKind>& FilterKind::All() {
    // The order shapes the result of filtering: each kind that restricts regroups the list by its
    // values, so the last of them sets the outermost groups.
    static const std::vector<FilterKind> kinds{
        Kind<&FilterSet::PlayStyleFilter>(FilterType::PlayStyle, &HasPlayStyle),
        Kind<&FilterSet::Grades>(FilterType::Grade, &HasGrade),
        Kind<&FilterSet::RarityFilter>(FilterType::Rarity, &HasRarity),
        Kind<&FilterSet::AvailabilityFilter>(FilterType::Availability, &IsAvailable),
        Kind<&FilterSet::NftStatusFilter>(FilterType::NftStatus, &HasStatus),
        Kind<&FilterSet::GearSets>(FilterType::GearSet, &IsOfSet),
        Kind<&FilterSet::SeasonIds>(FilterType::Season, &IsOfSeason)};
    return kinds;
}

const FilterKind* FilterKind::Find(FilterType type) {
    auto found = std::ranges::find(All(), type, &FilterKind::type);
    return found != All().end() ? &*found : nullptr;
}

FilterCommonUiData FilterKind::LookOf(int value) const {
    // Grades and seasons have no entry in the settings, so their look is made from the type's name
    // and counted from 1: grade 2 becomes "Grade 3" with "G3" on the icon.
    if (!configuredLook) {
        std::string name = EnumName(type);
        return {.Name = Fill("{0} {1}", name, value + 1), .SubIconText = Fill("{0}{1}", name[0], value + 1)};
    }
    FilterCommonUiData look = configuredLook(value);
    if (type == FilterType::PlayStyle) {
        Text shown = character::CharacterDisplayConfig::GetPlayStyleDisplayName(nameOf(value));
        // A display name for the play style goes before the one from the settings, which stays if
        // there is none.
        if (!shown.IsEmpty()) look.Name = shown.Str();
    }
    return look;
}

bool FilterKind::IsEverything(const std::vector<int>& chosenValues) const {
    // 0 is the number of `All` in every enum used here. Otherwise sizes alone are compared, so the
    // chosen values must be distinct. A kind without values is never everything.
    return !values.empty() && (std::ranges::count(chosenValues, 0) > 0 || chosenValues.size() == values.size());
}

}
