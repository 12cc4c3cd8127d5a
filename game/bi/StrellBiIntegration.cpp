/*
 * Passes the game's calls on to whichever library StrellBi::Current holds. Each call first writes
 * a log line if logs are on, then goes through CallLibrary, which skips it when there is no
 * library and guards it when there is. Events are first converted from enum fields to the
 * library's named parameters by ByName.
 */
#include "game/bi/StrellBiIntegration.h"

#include "engine/app/ErrorLog.h"
#include "engine/date/Now.h"
#include "game/bi/StrellBi.h"
#include "game/common/utilities/ArrayExtensions.h"

namespace bi {

namespace {

constexpr const char* kTAG = "[StrellBi]";

template <class F>
void CallLibrary(F call) {
    // The local shared_ptr keeps the library alive for the whole call, even if Current is replaced
    // meanwhile.
    if (std::shared_ptr<StrellBi> library = *StrellBi::Current) Guarded(kTAG, [&] { call(*library); });
}

// The result is sorted by name and no longer in the order of insertion.
template <class Field, class Value>
std::map<std::string, Value> ByName(const OrderedMap<Field, Value>& params) {
    std::map<std::string, Value> named;
    for (const auto& [field, value] : params) named[FieldName(field)] = value;
    return named;
}

// Chosen over the template for texts, since a plain function wins when both fit. It is needed
// because the library takes std::string, and absent texts have to be left out.
std::map<std::string, std::string> ByName(const StrParams& params) {
    std::map<std::string, std::string> named;
    for (const auto& [field, value] : params)
        if (!value.IsNone()) named[FieldName(field)] = value.Str();
    return named;
}

}

void StrellBiIntegration::Initialise(const std::string& appId, const std::string& appToken, bool adTracking,
                                     bool debugEnabled) {
    // The line names the app id and the two switches but leaves out appToken.
    if (*shouldShowLogs_) LogLine("{}: Initialise {} {} {}", kTAG, appId, adTracking, debugEnabled);
    CallLibrary([&](StrellBi& library) { library.Initialise(appId, appToken, adTracking, debugEnabled); });
}

void StrellBiIntegration::SetAppSpecificIdentifier(const std::string& identifier) {
    if (*shouldShowLogs_) LogLine("{}: SetAppSpecificIdentifier {}", kTAG, identifier);
    CallLibrary([&](StrellBi& library) { library.SetAppSpecificIdentifier(identifier); });
}

void StrellBiIntegration::SetStrellUserId(const std::string& userId) {
    if (*shouldShowLogs_) LogLine("{}: SetStrellUserId {}", kTAG, userId);
    CallLibrary([&](StrellBi& library) { library.SetStrellUserId(userId); });
}

void StrellBiIntegration::SetPartnerDeviceId(const std::string& deviceId) {
    if (*shouldShowLogs_) LogLine("{}: SetPartnerDeviceId {}", kTAG, deviceId);
    CallLibrary([&](StrellBi& library) { library.SetPartnerDeviceId(deviceId); });
}

void StrellBiIntegration::AddCommonParamsWithKey(const std::string& key, const std::string& value, bool sendToServer) {
    if (*shouldShowLogs_) LogLine("{}: AddCommonParamsWithKey {} {} {}", kTAG, key, value, sendToServer);
    CallLibrary([&](StrellBi& library) { library.AddCommonParam(key, value, sendToServer); });
}

void StrellBiIntegration::LogCustomEventWithEventName(const std::string& eventName, const StrParams& strParams,
                                                      const IntParams& intParams, const FloatParams& floatParams) {
    // Converted before the log check because both the log and the library use it, so the line
    // shows just what is sent.
    StrellBi::Event event{eventName, ByName(strParams), ByName(intParams), ByName(floatParams)};
    if (*shouldShowLogs_) {
        using common::IDictionaryExtensions;
        LogLine("{}: LogCustomEventWithEventName {} {} {} {}", kTAG, eventName,
                IDictionaryExtensions::ToDebugString(event.strParams),
                IDictionaryExtensions::ToDebugString(event.intParams),
                IDictionaryExtensions::ToDebugString(event.floatParams));
    }
    CallLibrary([&](StrellBi& library) { library.LogCustomEvent(event); });
}

int64_t StrellBiIntegration::GetCurrentTime() {
    // Stays 0 when there is no library, when the call fails, or when the library doesn't know the
    // time yet; each case ends in the device's clock.
    int64_t time = 0;
    CallLibrary([&](StrellBi& library) { time = library.GetCurrentTime(); });
    return time != 0 ? time : UtcNow().UnixMilliseconds();
}

// The flag is kept even without a library. A library put in place later isn't told of it until
// this is called again.
void StrellBiIntegration::SetShouldShowLogs(bool show) {
    shouldShowLogs_ = show;
    CallLibrary([&](StrellBi& library) { library.EnableLogs(show); });
}

}
