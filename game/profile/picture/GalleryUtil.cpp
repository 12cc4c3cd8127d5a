/*
 * Takes a request for a picture from the permission to a decoded texture, in the same way for
 * gallery and camera. A Pick checks the permission, starts the source with a copy of itself as the
 * callback, and in OnPath turns the path into a texture or a failure reason. If the source doesn't
 * answer Granted, the player is offered the settings instead, and the caller's callback is not run
 * on that way. What differs between the two sources in wording lies in two constant Words.
 */
#include "game/profile/picture/GalleryUtil.h"

#include "engine/picture/Picture.h"
#include "engine/picture/PictureError.h"
#include "game/core/device/DeviceUtils.h"
#include "game/profile/picture/IDevicePictures.h"
#include "game/settings/bi/PermissionBI.h"
#include "game/settings/bi/SystemPopupBI.h"
#include "game/ui/popup/PopUp.h"

namespace profile {

using Permission = IDevicePictures::Permission;
using Source = IDevicePictures::Source;
using settings::PermissionBI;
using settings::SystemPopupBI;

namespace {

constexpr const char* TriggerSource = "user_profile";

struct Words {
    Source source;
    const char *context, *reason, *systemText, *title, *message;
};

constexpr Words Gallery{
    Source::Gallery,      "gallery",
    "gallery permission", "This app requires access to the photo library to set it as your profile photo.",
    "Gallery Permission", "Allow access to photos, media and files on your device?"};
constexpr Words Camera{
    Source::Camera,
    "camera",
    "camera permission",
    "This app requires this permission to allow you to capture a photo and set it as your profile picture",
    "Camera Permission",
    "Allow access to camera to take pictures and record video?"};

IDevicePictures& Pictures() { return **IDevicePictures::Current; }

const char* NameOf(Permission permission) {
    return permission == Permission::Granted ? "Granted" : permission == Permission::Denied ? "Denied" : "ShouldAsk";
}

// The try block spans the whole function, so a PictureError from reading, decoding or scaling ends
// as null. Other exceptions pass through.
std::shared_ptr<Texture> Load(const std::string& path, int maxSize) try {
    Bitmap picture = DecodePicture(Pictures().ReadFile(path));
    int longest = std::max(picture.Width(), picture.Height());
    // With maxSize 512, a picture of 4000 by 3000 becomes 512 by 384. A side of 5 beside one of
    // 4000 would come to 0, so it is raised to 1. The product is taken in 64 bits to keep it from
    // overflowing.
    auto shrunk = [&](int side) { return std::max(1, static_cast<int>(int64_t{side} * maxSize / longest)); };
    // Smaller pictures keep their size and are not stretched up to maxSize.
    if (longest > maxSize) picture = picture.Scaled(shrunk(picture.Width()), shrunk(picture.Height()));
    return std::make_shared<Texture>(std::move(picture));
} catch (const PictureError&) {
    return nullptr;
}

/// One wish for a picture.
struct Pick {
    // Stays valid in every copy of the Pick, because it refers to one of the constants above.
    const Words& words;
    GalleryUtil::Callback onComplete;
    int maxSize;
    /// The phone asks the player first.
    bool showPopup = false;

    void Begin() {
        Permission before = Pictures().CheckPermission(words.source);
        CustomLogger::Log(std::string("permission 00 :: ") + NameOf(before));
        // Has to be read before the source is started, as that may ask the player and change the
        // permission.
        showPopup = before == Permission::ShouldAsk;
        if (showPopup) SystemPopupBI::Instance->SendEvent(words.reason, TriggerSource, "", words.systemText, "");
        // Copied only after showPopup is set, since the copy reports the answer later. The Pick
        // itself is a temporary and is gone once Begin returns.
        auto onPath = [pick = *this](const std::string& path) { pick.OnPath(path); };
        Permission now = words.source == Source::Gallery ? Pictures().PickImage("Select Picture", "image/*", onPath)
                                                         : Pictures().TakePicture(maxSize, onPath);
        // From here on OnPath does the rest, including the report that the player allowed it.
        if (now == Permission::Granted) return;
        ReportAnswer("denied");
        OfferSettings();
    }

    // Does nothing if the permission was already settled before the pick, as the player was then
    // asked nothing.
    void ReportAnswer(const char* answer) const {
        if (showPopup)
            SystemPopupBI::Instance->SendEvent(true, answer, TriggerSource, "", words.systemText, words.context);
    }

    void OfferSettings() const {
        // Binds to the constant Words and not to the Pick, so the popup's buttons can still use it
        // after the Pick is gone.
        auto report = [&words = words](const char* action) {
            PermissionBI::Instance->SendEvent(action, words.reason, TriggerSource, words.title, words.message);
        };
        PopUp::Show({.type = PopUpTypes::YES_NO,
                     .heading = words.title,
                     .message = words.message,
                     .yesString = "Settings",
                     .isBackAllowed = false,
                     .noString = "Cancel",
                     .yesCallBack =
                         [report] {
                             DeviceUtils::OpenAndroidAppSettings();
                             report("allow");
                         },
                     .noCallBack = [report] { report("skip"); }});
        // Has no action, unlike the events of the two buttons: it records that the offer was made,
        // and they record what came of it.
        PermissionBI::Instance->SendEvent(words.reason, TriggerSource, words.title, words.message);
    }

    void OnPath(const std::string& path) const {
        // Asked anew, as the permission may have changed while the player was choosing.
        Permission permission = Pictures().CheckPermission(words.source);
        // An empty path has two meanings, and the permission tells them apart: without it the pick
        // was denied, with it the player chose nothing. A path that did arrive is used whatever
        // the permission says.
        if (path.empty() && permission != Permission::Granted) {
            ReportAnswer("denied");
            return Fail(FailureReason::PermissionDenied, Fill("Permission denied {0}", NameOf(permission)));
        }
        ReportAnswer("allow");
        if (path.empty()) return Fail(FailureReason::NotSelected, "No image selected");
        CustomLogger::Log("Image selected " + path);
        // Each way through OnPath ends in one call of onComplete, here with a texture and
        // otherwise through Fail with null.
        if (auto texture = Load(path, maxSize)) return onComplete(texture, FailureReason::None);
        Fail(FailureReason::TextureLoadingFailed, "Couldn't load texture from " + path);
    }

    void Fail(FailureReason reason, const std::string& logLine) const {
        CustomLogger::Log(logLine);
        onComplete(nullptr, reason);
    }
};

}

void GalleryUtil::ImageFromGallery(Callback OnComplete, int maxSize) {
    Pick{Gallery, std::move(OnComplete), maxSize}.Begin();
}

void GalleryUtil::ImageFromCamera(Callback OnComplete, int maxSize) {
    // Checked before the Pick begins, so a busy camera brings up no permission question and sends
    // no event. The callback then runs before this method returns.
    if (Pictures().IsCameraBusy()) return OnComplete(nullptr, FailureReason::CameraBusy);
    Pick{Camera, std::move(OnComplete), maxSize}.Begin();
}

}
