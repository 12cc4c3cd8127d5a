/*
 * Holds one payload for each category, with a version made from its hash, and serves it by GET.
 * Publish stores a payload and adds its route; Replace swaps the payload, and the route answers
 * with the new one because it refers to the entry in the map. Entries must therefore never be
 * erased. The version list covers all categories, also the variants, which have no data route here
 * but go out with the sign-in answer and a call of their own.
 */
#include "game/backend/content/StaticData.h"

#include "engine/crypto/Hash.h"
#include "game/backend/users/SignIn.h"

namespace backend {

using gameContent::StaticDataTypes;
using enum StaticDataTypes;

namespace {

/// Above the versions of what ships with the app, and within 32 bits, which is all that some readers have.
int32_t VersionOf(const Json& data) {
    Bytes digest = Sha256(data.ToString());
    // Bit 30 is always set and 30 bits of the hash fill the rest, so versions run from 0x40000000
    // to 0x7fffffff and stay positive. The same data gives the same version after a restart.
    return 1 << 30 | (digest[0] & 0x3f) << 24 | digest[1] << 16 | digest[2] << 8 | digest[3];
}

}

StaticData::StaticData(Backend& backend) : backend_(backend) {
    PublishShipped();
    SetVariants(Json::Array());

    // The variants must be set before this, since at() throws for a category that isn't there. The
    // reference stays good when SetVariants is called later, so both lambdas hand out the current
    // list.
    const Json& variants = documents_.at(AB_TEST_VARIANT_DATA).data;
    Router& routes = backend.Routes();
    routes.AddOpen("GET", "unclassified/apps/{app}/dataVersions", [this](const Call&) { return ListVersions(); });
    routes.Add("GET", "unclassified/user/{user}/userABVariantDetail",
               [&variants](const Call&) { return Reply(variants); });
    backend.Get<SignIn>().AddToAnswer(
        [&variants](const std::string&, Json& answer) { answer.Set("abTestVariantData", variants); });
}

void StaticData::PublishShipped() {
    Publish(GAME_DATA, "game-content/gameData", Backend::ReadContent("backend/GameData.json"));
    Publish(SALE, "game-content/events/SALE", Backend::ReadContent("backend/Sales.json"));
    Publish(REMOTE_CONFIG_KEY_VALUE_PAIRS, "unclassified/staticValues",
            Backend::ReadContent("StaticData/KeyValuePairs.json"));
    PublishTable(NFT_TEMPLATE, "character/apps/{app}/nftTemplateData", "NftTemplate/ProdNftTemplate.json");
}

// A phone asks for what has changed. All of the table is a right answer to that, whichever version it holds.
void StaticData::PublishTable(StaticDataTypes category, std::string_view pattern, std::string_view file) {
    Publish(category, pattern,
            Json().Set("positiveDiff", Backend::ReadContent(file)["data"]).Set("negativeDiff", Json::Array()));
}

void StaticData::Publish(StaticDataTypes category, std::string_view pattern, Json data) {
    // Creates the entry that at() needs in the next statement.
    Replace(category, std::move(data));
    backend_.Routes().AddOpen("GET", pattern, [category, &document = documents_.at(category)](const Call&) {
        return Reply(
            Json().Set("version", document.version).Set("dataCategory", EnumName(category)).Set("data", document.data));
    });
}

void StaticData::Replace(StaticDataTypes category, Json data) {
    data = backend_.WithOwnAssets(data);
    // The version is computed after the asset addresses are put in, so it fits what phones
    // receive. Braces evaluate from left to right, so the data is hashed before it is moved.
    documents_[category] = {VersionOf(data), std::move(data)};
}

void StaticData::SetValue(const char* key, const Json& value) {
    // Edits a copy and hands it to Replace, which gives it a new version. Changing the stored
    // payload directly would leave the old version in the list, and phones wouldn't fetch it.
    Json data = Payload(REMOTE_CONFIG_KEY_VALUE_PAIRS);
    Json::Array& pairs = data.EditMembers()["KeyValuePairs"].EditItems();
    // Removes an earlier pair first, so that the key comes once. The value travels as JSON within
    // a text.
    std::erase_if(pairs, [&](const Json& pair) { return pair["key"] == key; });
    pairs.push_back(Json().Set("key", key).Set("value", value.ToString()));
    Replace(REMOTE_CONFIG_KEY_VALUE_PAIRS, std::move(data));
}

WebResponse StaticData::ListVersions() const {
    Json versions;
    for (const auto& [category, document] : documents_) versions.Set(EnumName(category), document.version);
    return Reply(Json()
                     .Set("staticDataVersions", versions)
                     .Set("publicKey", Base64Encode(backend_.GetKeys().wrapping.PublicKey())));
}

}
