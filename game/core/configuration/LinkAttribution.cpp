/*
 * Turns an opened deep link into stored campaign data. `Keep` reads the campaign fields from the
 * link's metadata, stores the click ids from its control parameters, and stores the campaign and
 * raises `OnKept` only when a source was found.
 */
#include "game/core/configuration/LinkAttribution.h"

#include "engine/crypto/SecureRandom.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/core/storage/ReaderWriter.h"

namespace core {

namespace {

UTMData ReadCampaign(const DeepLinks::Values& metadata) {
    struct Source {
        Text UTMData::* field;
        const char* key;
        const char* otherKey = "";
    };
    static constexpr Source Sources[] = {
        {&UTMData::utmSource, "utm_source", "~channel"}, {&UTMData::utmMedium, "utm_medium", "~feature"},
        {&UTMData::utmContent, "utm_content"},           {&UTMData::utmCampaign, "utm_campaign"},
        {&UTMData::utmReferralCode, "referral_code"},    {&UTMData::utmInstallSource, "install_source"},
        {&UTMData::utmLinkClickId, "~click_id"},         {&UTMData::utmBranchMatchId, "~id"},
    };
    UTMData data;
    for (const Source& source : Sources) {
        const std::string* value = metadata.Find(source.key);
        if (!value) value = metadata.Find(source.otherKey);
        // A field whose keys are both missing keeps the default that `UTMData` gives it.
        if (value) data.*source.field = *value;
    }
    // Runs after the table so that it can overrule `utm_campaign`. With utm_campaign=a and
    // ~campaign=b the result is b, but a when ~id is there too.
    if (const std::string* campaign = metadata.Find("~campaign"); campaign && !metadata.Contains("~id"))
        data.utmCampaign = *campaign;
    return data;
}

void KeepClickIds(const DeepLinks::Values& controlParameters) {
    DeepLinks::Values kept;
    for (const char* key : {"fbclid", "fbc", "fbp", "gclid", "fbq", "lead_id"})
        if (const std::string* value = controlParameters.Find(key)) kept[key] = *value;
    // Added even when no click id was found, so what is stored is never empty.
    kept["unique_event_id"] = NewGuid();
    ReaderWriter::SaveData(LinkAttribution::BRANCH_DATA, kept);
}

}

bool LinkAttribution::Keep(const DeepLinks::Link& link) {
    UTMData data = ReadCampaign(link.metadata);
    if (link.controlParameters) KeepClickIds(*link.controlParameters);
    if (data.utmSource.IsEmpty()) return false;
    // Stored before the event, so that a listener can already read it back.
    ReaderWriter::SaveData(Constant::UTM_DATA, data);
    (*OnKept)();
    return true;
}

}
