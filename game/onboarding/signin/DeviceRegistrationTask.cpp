/*
 * Registers the device with the server, or sends its stored record again once the app's version
 * has changed. Execute registers when it knows no device id above 0 and checks the version
 * otherwise; that check falls back to registering when no record is stored or the server answers
 * 404. Accepted answers go through the callback that KeepRecord builds, which saves the record
 * before it reports success. Execute doesn't wait for the answer, so the outcome arrives through
 * the completion and not through the routine's end.
 */
#include "game/onboarding/signin/DeviceRegistrationTask.h"

#include "engine/device/Device.h"
#include "game/api/AppModule.h"
#include "game/authentication/DeviceRegistrationRequest.h"
#include "game/authentication/DeviceRegistrationResponse.h"
#include "game/bi/StrellBiIntegration.h"
#include "game/bi/attribution/DeepLinkHelper.h"
#include "game/character/model/References.h"
#include "game/common/logging/TimeProfiler.h"
#include "game/common/remoteconfig/Constant.h"
#include "game/common/remoteconfig/RemoteConfig.h"
#include "game/common/threading/RoutineRunner.h"
#include "game/core/device/DeviceUtils.h"
#include "game/core/startup/FetchTask.h"
#include "game/ui/popup/PopUp.h"

namespace authentication {

namespace {

// The path is appended to the collection's address: an empty one means user-management/devices
// itself, "/42" the device with the id 42.
template <class Body>
void CallDevices(api::WebRequestMethod method, const std::string& path, const Body& body,
                 api::NetworkManager::Callback onAnswer) {
    api::NetworkManager::Instance->StartWebRequest(api::AppModule::GetBaseAPIUrl("user-management/devices" + path),
                                                   method, body, std::move(onAnswer), {},
                                                   Constant::API_SOURCE_DEVICE_CREATION, api::Privacy::Sensitive);
}

DeviceRegistrationRequest GetDeviceRegistrationRequest() {
    TimeProfiler profiler("GetDeviceRegistrationRequest");
    profiler.Start();
    auto [advertiserId, vendorId] = DeviceUtils::GetIdfaAIfvAsync();
    DeviceRegistrationRequest request{.appVersion = DeviceUtils::GetAppVersion(),
                                      .idForVendor = vendorId,
                                      .appId = api::AppModule::GetAppId(),
                                      .idForAdvertiser = advertiserId,
                                      .deviceModel = Device::Current->model,
                                      .osId = DeviceUtils::GetOSId(),
                                      .platform = DeviceUtils::GetPlatformCode()};
    profiler.End();
    return request;
}

// The remote settings may still be on their way.
void ShowDeviceBanned() {
    // The button and the closing of the popup both quit the app, so a banned player can't dismiss
    // it and go on.
    PopUp::Show({.type = PopUpTypes::YES,
                 .heading = "Device Banned",
                 .message = RemoteConfig::OnboardingErrorCustomMessages->Get("device_banned",
                                                                             "This device can't be used to play."),
                 .yesString = "Exit",
                 .yesCallBack = &DeviceUtils::Quit,
                 .closeCallBack = &DeviceUtils::Quit});
}

void IdentifyForAnalytics() { StrellBiIntegration::SetAppSpecificIdentifier(DeviceUtils::GetDeviceID()); }

}

Routine DeviceRegistrationTask::Execute(Completion OnComplete) {
    Completion report = Timed(std::move(OnComplete));
    if (DeviceUtils::GetZandorDeviceId() > 0) {
        IdentifyForAnalytics();
        ShouldUpdateDeviceInfoOnServer(report);
    } else {
        Register(report);
    }
    co_return;
}

void DeviceRegistrationTask::Register(Completion OnComplete) {
    DeviceRegistrationRequest request = GetDeviceRegistrationRequest();
    TimeProfiler profiler("Web request user-management/devices");
    profiler.Start();
    CallDevices(api::WebRequestMethod::POST, "", request, KeepRecord(OnComplete, [profiler]() mutable {
                    // The profiler is captured as a copy, because Register returns before the
                    // answer arrives. This block runs only after the record is saved, so a failed
                    // request sends no UTM data.
                    profiler.End();
                    IdentifyForAnalytics();
                    DeepLinkHelper::SendUTMData();
                }));
}

void DeviceRegistrationTask::ShouldUpdateDeviceInfoOnServer(Completion OnComplete) {
    std::optional<DeviceRegistrationResponse> record = DeviceRegistrationResponse::Load();
    // A known id isn't enough for an update: without the stored record there is no body to send.
    if (!record) return Register(OnComplete);
    if (record->appVersion == DeviceUtils::GetAppVersion()) return OnComplete(true);

    if (Ref<character::References> references = *character::References::Instance) references->IsAppUpdate = true;
    // Only the local copy changes here. The stored record keeps its version until KeepRecord saves
    // the server's answer, so after a failed update from 1.4 to 1.5 the next start still finds 1.4
    // and tries again.
    record->appVersion = DeviceUtils::GetAppVersion();
    // A record that the server doesn't know would end every start from now on.
    auto onAnswer = [self = std::static_pointer_cast<DeviceRegistrationTask>(shared_from_this()),
                     OnComplete](const api::NetworkResponse& response) {
        response.responseCode == 404 ? self->Register(OnComplete) : self->KeepRecord(OnComplete)(response);
    };
    CallDevices(api::WebRequestMethod::PATCH, "/" + DeviceUtils::GetDeviceID(), *record, onAnswer);
}

api::NetworkManager::Callback DeviceRegistrationTask::KeepRecord(Completion OnComplete, std::function<void()> onKept) {
    // The shared pointer keeps the task alive until the answer and a possible retry. A retry runs
    // Execute from the start, so it chooses afresh between registering and updating.
    auto retry = [self = std::static_pointer_cast<DeviceRegistrationTask>(shared_from_this()), OnComplete] {
        RoutineRunner::IStartRoutine(self->Execute(OnComplete));
    };
    return [=](const api::NetworkResponse& response) {
        DeviceRegistrationResponse record;
        // A successful status alone doesn't count: an answer that can't be read, or whose id is 0,
        // is handled as a failure below and isn't saved.
        if (response.isSuccess && TryReadJson(response.data, record) && record.device.id > 0) {
            record.Save();
            if (onKept) onKept();
            return OnComplete(true);
        }
        // A ban ends here without calling OnComplete, so the startup step stays open.
        if (response.responseCode == 403) return PopUp::Instead(&ShowDeviceBanned);
        splash::FetchTask::ShowFailure(response.responseCode, retry);
        if (response.responseCode == 0) return;
        // An answer that was meant as a record may hold the device's ids.
        CustomLogger::LogError("ERROR " + (response.isSuccess ? "The device record can't be read" : response.data));
        OnComplete(false);
    };
}

}
