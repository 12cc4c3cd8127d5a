#include "game/backend/champs/ItemKinds.h"

namespace backend {

namespace {

/// How often a champ of this rarity comes, against others.
int WeightOf(const Json& champ) {
    // The first generation isn't made anew, and nobody gets a secret by chance.
    if (!champ["nft"]["minted"].AsBool() || champ["nft"]["generation"].AsInt() == 0 ||
        champ["currentattributes"].Items().empty())
        return 0;
    std::string rarity = champ["nft"]["rarity"].AsText();
    return rarity == "COMMON" ? 8 : rarity == "UNCOMMON" ? 5 : rarity == "RARE" ? 3 : 1;
}

}

// From each of these lists something is drawn by chance.
ItemKinds::ItemKinds(Backend&) : document_(Backend::ReadContent("backend/Items.json")) {
    auto count = [this](const char* list) { return document_[list].Members().Size(); };
    bool hasRecruits = std::ranges::any_of(document_["champs"].Members(),
                                           [](const auto& champ) { return WeightOf(champ.second) > 0; });
    if (!hasRecruits || count("gear") == 0 || count("passes") == 0 || document_["surnames"].Items().empty())
        throw std::invalid_argument(
            "\"backend/Items.json\" lacks champs that can be recruited, gear, passes or surnames");
}

const Json& ItemKinds::Find(std::string_view list, std::string_view name) const {
    if (const Json* found = document_[list].Find(name)) return *found;
    throw std::invalid_argument(fmt::format("There is no \"{}\" among the {}", name, list));
}

const Json& ItemKinds::AnyChamp() const {
    std::vector<const Json*> choice;
    for (const auto& [name, champ] : document_["champs"].Members())
        choice.insert(choice.end(), static_cast<size_t>(WeightOf(champ)), &champ);
    return *Chance().Pick(choice);
}

const Json& ItemKinds::Any(std::string_view list) const {
    const auto& kinds = document_[list].Members();
    return (kinds.begin() + Chance().Range(0, static_cast<int>(kinds.Size())))->second;
}

// The first one needs no surname. Neighbours in the list don't follow each other, so that it doesn't look like one.
std::string ItemKinds::NameOfChamp(const std::string& kind, int32_t before) const {
    if (before == 0) return kind;
    constexpr size_t Step = 19;
    const auto& surnames = document_["surnames"].Items();
    auto place = static_cast<size_t>(before - 1);
    std::string name = kind + " " + surnames[place * Step % surnames.size()].AsText();
    size_t round = place / surnames.size();
    return round == 0 ? name : fmt::format("{} {}", name, round + 1);
}

}
