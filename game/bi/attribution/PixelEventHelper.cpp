/*
 * Reports an event by opening a web page whose address carries the event and its details, and
 * sends a matching record to our own analytics. SendPixelEvent gathers both sides in one Hit: the
 * caller's pairs go into the query only, while contacts and click ids that have a field also go
 * into the record. Load then opens the page in an invisible web view. Nothing happens where
 * TellsAdvertisers is false.
 */
#include "game/bi/attribution/PixelEventHelper.h"

#include "engine/crypto/Hash.h"
#include "game/authentication/UserService.h"
#include "game/bi/StrellBiIntegration.h"
#include "game/bi/attribution/AcquisitionEnvironments.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/core/configuration/LinkAttribution.h"
#include "game/core/remoteconfig/GameServices.h"
#include "game/core/storage/ReaderWriter.h"

namespace bi {

using api::QueryUtil;

namespace {

void Log(const std::string& message) { CustomLogger::Log("PixelEvent", message); }

/// What the pixel and our own analytics are told of one event.
struct Hit {
    QueryUtil::Pairs query;
    StrParams strParams;

    /// Without a field only the pixel gets it.
    void Add(const char* key, std::optional<StrField> field, const std::string& value) {
        query.emplace_back(key, value);
        if (field) strParams[*field] = value;
    }
};

void AddUserDetails(Hit& hit) {
    auto user = authentication::UserService::RetrieveUser();
    if (!user) return;
    // An empty contact is skipped, because the hash of an empty text would look like that of a
    // real one.
    if (!user->phone.IsEmpty()) hit.Add("phone", Str10, HexLower(Sha256(user->phone.Str())));
    if (!user->email.IsEmpty()) hit.Add("email", Str11, HexLower(Sha256(user->email.Str())));
}

void AddClickIds(Hit& hit) {
    // An id without a field goes to the page alone: fbc is also recorded as Str12, while gclid
    // isn't recorded at all.
    static constexpr std::pair<const char*, std::optional<StrField>> Fields[] = {{"fbclid", {}},
                                                                                 {"fbc", Str12},
                                                                                 {"fbp", Str13},
                                                                                 {"gclid", {}},
                                                                                 {"fbq", {}},
                                                                                 {"lead_id", Str14},
                                                                                 {"unique_event_id", Str15}};
    auto ids = ReaderWriter::GetData<DeepLinks::Values>(LinkAttribution::BRANCH_DATA);
    // Ids that the stored link data lacks are left out rather than sent empty.
    for (auto [key, field] : Fields)
        if (const std::string* id = ids.Find(key)) hit.Add(key, field, *id);
}

void AddPixelIds(StrParams& strParams, const std::string& baseUrl) {
    // These values come from the query of the configured address, not from the pairs of this
    // event.
    auto own = QueryUtil::GetQueryFromFinalUrl(baseUrl);
    strParams[Str3] = own.Get("fid");
    strParams[Str4] = own.Get("sid");
    if (const std::string* currency = own.Find("purchase - currency")) strParams[Str9] = *currency;
}

}

void PixelEventHelper::SendPixelEvent(const std::string& eventType, QueryUtil::Pairs additionalData) {
    if (!TellsAdvertisers()) return;
    std::string configured = GameServices::RemoteConfig().GetString(RemoteConfig::PIXEL_EVENT_WEBVIEW_URL);
    // Repeated keys are removed only from the address to be loaded; the record keeps the
    // configured text unchanged in Str8.
    std::string baseUrl = QueryUtil::StripDuplicateKeys(configured);
    Hit hit{std::move(additionalData),
            {{Str0, "webview_url"}, {Str1, eventType}, {Str2, "fb,snap"}, {Str8, configured}}};
    AddUserDetails(hit);
    AddClickIds(hit);
    // The event's name is itself a key, so a purchase adds Purchase with the value 1.
    hit.query.emplace_back(eventType, "1");
    AddPixelIds(hit.strParams, baseUrl);
    // The record goes out before the page is loaded, so it doesn't tell whether the page was
    // reached.
    StrellBiIntegration::LogCustomEventWithEventName("sr_web_pixel", hit.strParams, {}, {});
    Load(eventType, QueryUtil::AddQueries(baseUrl, hit.query));
}

/// The log never has the address: a hashed phone number is quickly guessed.
void PixelEventHelper::Load(const std::string& eventType, const std::string& url) {
    Log(eventType);
    // The callbacks are set before LoadURL, so that they hear of this load from its start. They
    // copy the event's name because they run after this method has returned.
    webViewObject = SceneObject::Make("WebViewObject")->Add<WebView>([&](WebView& view) {
        view.visible = false;
        view.onHttpError = [](const std::string& error) { Log("Callback Error : " + error); };
        view.onLoaded = [eventType] { Log(Fill("CallOnLoaded[{0}]", eventType)); };
        view.onStarted = [eventType] { Log(Fill("CallOnStarted[{0}]", eventType)); };
    });
    webViewObject->LoadURL(url);
}

}
